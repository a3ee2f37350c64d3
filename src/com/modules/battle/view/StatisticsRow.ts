import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Label, ProgressBar } from "@engine";
import type { BattleHeroValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { StatisticsRowUI } from "@generated/ui/battle/itemRender/StatisticsRowUI.ts";

/** What one fighter has done so far, in hit points. */
export interface Tally {
  dealt: number;
  healed: number;
  taken: number;
}

function fill(bar: ProgressBar, label: Label, amount: number, total: number): void {
  bar.value = total > 0 ? amount / total : 0;
  label.text = StringHelper.formatNumber(amount);
}

/** One hero in the statistics. */
export class StatisticsRow extends StatisticsRowUI {
  show(hero: BattleHeroValue, tally: Tally, totals: Tally): void {
    this.Head.show(hero);
    this.Name.text = DataManager.getJsonItem("JsonHero", hero.heroId)?.name;
    this.Name.color = ColorHelper.GetColorStr(hero.quality);
    fill(this.NumPro, this.NumText, tally.dealt, totals.dealt);
    fill(this.TreatPro, this.TreatText, tally.healed, totals.healed);
    fill(this.DefPro, this.DefText, tally.taken, totals.taken);
  }
}
