/*
 * Shows a halo's bonus as growth per level times its level.
 */
import { bonusText, readBonuses } from "@com/component/helper/bonuses.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BagIntroduction } from "./BagIntroduction.ts";

/** The picked halo and what it adds at its level. */
export class BagHaloBottomView extends BagIntroduction {
  override commitData(): void {
    const entry = this.Data.resourceValue;
    const level = DataManager.getHaloByPid(entry.tid)?.level ?? 1;
    // Takes the first bonus after the first "#"; a growth of 12 at level 5 shows 60.
    const [growth] = readBonuses(DataManager.getJsonItem("JsonZhenQi", entry.id)?.base_attrl.split("#")[1]);
    this.show(entry, { level, information: growth && bonusText([growth[0], growth[1] * level]) });
  }
}
