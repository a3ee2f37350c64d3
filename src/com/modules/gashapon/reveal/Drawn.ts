import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** From this quality on a result fills the screen. */
const RARE = 6;

/** The colour of a quality, for tinting white lights. */
export const tintOf = (quality: number): number => Number.parseInt(ColorHelper.GetColorStr(quality).slice(1), 16);

/** One result of a draw, as the reveal shows it. */
export class Drawn {
  readonly thing: ResourceValue;
  /** Its row, if it is a hero. */
  readonly hero;
  readonly name: string;
  readonly quality: number;

  constructor({ bid, id }: ResourceValue) {
    this.thing = new ResourceValue({ bid, id, num: 1 });
    this.hero = bid === ResourceType.HeroBid ? DataManager.getJsonItem("JsonHero", id) : null;
    const look = itemLook(this.thing);
    this.name = look?.name ?? "";
    this.quality = this.hero?.hero_quality ?? look?.quality ?? 1;
  }

  get isRare(): boolean {
    return this.quality >= RARE;
  }

  get tint(): number {
    return tintOf(this.quality);
  }
}
