import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

export interface HandbookData {
  resourceValue: ResourceValue;
  /** Not collected yet. */
  ifGray: boolean;
  quality: number;
  god: number;
  race: number;
}

/** The catalogue of one kind, what the player has of it, and the milestone that is due. */
export class Collection {
  readonly bid: number;
  /** Null until the server tells. */
  collected: readonly number[] | null = null;
  /** The count that the next gift needs; 0 when none is due. */
  threshold = 0;

  constructor(bid: number) {
    this.bid = bid;
  }

  get count(): number {
    return this.collected?.length ?? 0;
  }

  get isClaimable(): boolean {
    return this.threshold > 0 && this.count >= this.threshold;
  }

  get gift(): string | null {
    const gifts = DataManager.getRows("JsonHandbookGift");
    return gifts.findLast((it) => it.major_type === this.bid && it.need_num === this.threshold)?.gift ?? null;
  }

  /** In ascending order of quality and god mark; none while it isn't known which of them the player has. */
  get entries(): HandbookData[] {
    const { bid } = this;
    if (!this.collected) return [];
    const collected = new Set(this.collected);
    return DataManager.getRows("JsonHandbook")
      .filter((it) => it.major_type === bid)
      .map(({ id }) => {
        const hero = bid === ResourceType.HeroBid ? DataManager.getJsonItem("JsonHero", id) : null;
        const piece = bid === ResourceType.EquipBid ? DataManager.getJsonItem("JsonItemArm", id) : null;
        return {
          resourceValue: new ResourceValue({ bid, id }),
          ifGray: !collected.has(id),
          quality: hero?.hero_quality ?? piece?.quality ?? 0,
          god: hero?.if_god ?? 0,
          race: Number(hero?.race_new),
        };
      })
      .sort((a, b) => a.quality - b.quality || a.god - b.god);
  }
}
