import { emblemOf } from "@com/component/helper/emblems.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { WayIntroductionRanderUI } from "@generated/ui/controls/sources/WayIntroductionRanderUI.ts";

export const WAY_HEIGHT = 64;

/** One way to obtain something. */
export class WayIntroductionRander extends WayIntroductionRanderUI<number> {
  override commitData(): void {
    const row = DataManager.getJsonItem("JsonAccessIcon", this.Data);
    this.Emblem.skin = GameConfig.getImagePath("City", emblemOf(row?.module_ID ?? ""));
    this.Name.text = row?.module_name;
  }
}
