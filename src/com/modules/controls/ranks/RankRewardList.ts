import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Rewards } from "@com/modules/controls/items/RewardIcons.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { RankRewardRowUI } from "@generated/ui/controls/ranks/RankRewardRowUI.ts";
import { medalOf } from "./RankRow.ts";

/** What the places `from` to `to` get; without `to`, all from there on. */
export interface RankBand {
  from: number;
  to?: number;
  /** In place of the numbers, such as the name of a division. */
  label?: string;
  rewards: Rewards;
}

type MarkedBand = RankBand & { isOwn?: boolean };

/** A band as the tables write it: one place, or the first and the last. */
export function readBand(ranks: string, rewards: Rewards): RankBand {
  const [from = 0, to = from] = String(ranks).split(/[~,]/).map(Number);
  return { from, to, rewards };
}

/** The band that a place falls into. Where bands overlap, the later one counts. */
export const bandOf = <Band extends RankBand>(bands: readonly Band[], rank: number): Band | undefined =>
  bands.findLast(({ from, to = Number.POSITIVE_INFINITY }) => rank > 0 && rank >= from && rank <= to);

function bandText({ from, to }: RankBand): string {
  if (to === undefined) return text("rank_below", from);
  return from === to ? text("rank_place", from) : text("rank_band", from, to);
}

class RankRewardRow extends RankRewardRowUI<MarkedBand> {
  override commitData(): void {
    const { from, to, label, rewards, isOwn = false } = this.Data;
    const medal = !label && from === to ? medalOf(from) : "";
    this.Frame.skin = GameConfig.getImagePath("Common", isOwn ? "row_select" : "row");
    this.Mine.visible = isOwn;
    this.Medal.skin = medal;
    this.Band.text = medal ? "" : (label ?? bandText(this.Data));
    this.Rewards.show(rewards);
  }
}

/** The rewards of a ranking by place, with the player's own band marked. */
export class RankRewardList extends RowList<MarkedBand> {
  constructor() {
    super(RankRewardRow);
  }

  override show(bands: readonly RankBand[], ownRank = 0): void {
    const own = bandOf(bands, ownRank);
    super.show(bands.map((band) => ({ ...band, isOwn: band === own })));
  }
}
