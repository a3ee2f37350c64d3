import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { AttributeCell } from "@com/modules/controls/heroes/AttributeCell.ts";
import { LineupGrowingUpViewUI } from "@generated/ui/controls/preview/LineupGrowingUpViewUI.ts";
import { type CheckedHero, valueLines } from "./readings.ts";

const corners = [
  "leaderboard_sms",
  "leaderboard_wgs",
  "leaderboard_tgs",
  "leaderboard_wfs",
  "leaderboard_tfs",
  "leaderboard_sds",
] as const;

/** The preview's tab of base values and their growth. */
export class LineupGrowingUpView extends LineupGrowingUpViewUI<CheckedHero> {
  readonly #values = this.Values.of(AttributeCell, { setUp: (cell) => (cell.Value.color = ColorHelper.GreenString) });

  override commitData(): void {
    const hero = this.Data.heroValue;
    const [base, grown] = [hero.basevalue, hero.grownvalue].map((it) => (it ?? "").split(","));
    this.GrownImg.captions = corners.map((key) => text(key));
    this.GrownImg.calulatePoly(base, grown);
    // Growth counts in tenths of a percent.
    this.#values.array = valueLines(hero).map((line, i) => [line, `+${(Number.parseInt(grown[i], 10) || 0) / 10}%`]);
  }
}
