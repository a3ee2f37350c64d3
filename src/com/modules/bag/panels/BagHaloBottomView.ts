import { HaloHelper } from "@com/component/helper/HaloHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BagIntroduction } from "./BagIntroduction.ts";

/** The picked halo and what it adds at its level. */
export class BagHaloBottomView extends BagIntroduction {
  override commitData(): void {
    const entry = this.Data.resourceValue;
    const level = DataManager.getHaloByPid(entry.tid)?.level ?? 1;
    this.show(entry, { level, information: HaloHelper.attributeText(entry.id, level) });
  }
}
