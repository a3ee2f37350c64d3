import { popup } from "@com/modules/controls/popup.ts";
import type { RankBand } from "@com/modules/controls/ranks/RankRewardList.ts";
import { RankMatchRewardPopupUI } from "@generated/ui/rankMatch/RankMatchRewardPopupUI.ts";
import { levelRow, showLevel, TOP_LEVEL } from "./levels.ts";

/** The first level of each tier, from the top. */
function tiers(): RankBand[] {
  return Array.from({ length: TOP_LEVEL }, (_, i) => TOP_LEVEL - i).flatMap((level) => {
    const row = levelRow(level);
    return row && row.star <= 1 ? [{ from: level, label: row.name, rewards: row.rewards }] : [];
  });
}

/** What the player's level and each tier earn when the season ends. */
export class RankMatchRewardPopup extends popup("RankMatchRewardPopup", RankMatchRewardPopupUI, {
  module: "RankMatch",
}) {
  override initialize(): void {
    // It may be open while the matched battle begins, which it would cover.
    this.listen(this.model, "stateChanged", () => this.model.state === "fighting" && this.close());
  }

  onShow(): void {
    const { rankInfo } = this.model;
    const own = rankInfo && levelRow(rankInfo.rankLevel);
    this.RawardList.show(tiers());
    this.Current.visible = own !== null;
    if (!own) return;
    showLevel(own, this.Name, this.Emblem);
    this.CurrentRawardList.show(own.rewards);
  }
}
