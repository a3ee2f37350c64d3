import { emblemOf } from "@com/component/helper/emblems.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { UpgradeRenderUI } from "@generated/ui/controls/progress/UpgradeRenderUI.ts";

/** A function that the new level has opened. */
export class UpgradeRender extends UpgradeRenderUI<Row<"JsonOpenConditions">> {
  override commitData(): void {
    this.Icon.skin = GameConfig.getImagePath("City", emblemOf(this.Data.icon));
    this.Name.text = this.Data.name;
  }
}
