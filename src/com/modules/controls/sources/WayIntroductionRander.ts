import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { WayIntroductionRanderUI } from "@generated/ui/controls/sources/WayIntroductionRanderUI.ts";

/** One way to obtain something. */
export class WayIntroductionRander extends WayIntroductionRanderUI<number> {
  override commitData(): void {
    const row = DataManager.getJsonItem("JsonAccessIcon", this.Data);
    this.Name.text = StringHelper.unicodeDecode(row?.module_name);
  }
}
