import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { WayIntroductionRanderUI } from "@generated/ui/controls/WayIntroductionRanderUI.ts";

/** One way to obtain something. */
export class WayIntroductionRander extends WayIntroductionRanderUI {
  override commitData(): void {
    const row = DataManager.getJsonItem("JsonAccessIcon", Number(this.dataSource));
    this.Name.text = StringHelper.unicodeDecode(row?.module_name);
  }
}
