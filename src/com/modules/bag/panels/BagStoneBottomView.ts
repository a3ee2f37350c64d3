/*
 * Shows a stone's level with the first bonus of its main attribute, as name and value.
 */
import { attributeName, readBonuses } from "@com/component/helper/bonuses.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BagIntroduction } from "./BagIntroduction.ts";

/** The picked rune stone and its main attribute. */
export class BagStoneBottomView extends BagIntroduction {
  override commitData(): void {
    const entry = this.Data.resourceValue;
    const stone = DataManager.getStoneByPid(entry.tid);
    // If no stone has this pid, `show` leaves the level blank.
    const [main] = readBonuses(stone?.mainAttr);
    this.show(entry, { level: stone?.level, information: main && `${attributeName(main[0])}:${main[1]}` });
  }
}
