import { emblemOf } from "@com/component/helper/emblems.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { Logger } from "@com/utils/Logger.ts";
import { UpgradePopupUI } from "@generated/ui/controls/progress/UpgradePopupUI.ts";
import { onOpenGui } from "./afterLevelUp.ts";

const SLIDE = 300;
const SHOWN_FOR = 3000;

/** Announces the function that the new level has opened, if there is one, and then starts what else the level brings. */
export class UpgradePopup extends popup("UpgradePopup", UpgradePopupUI, { effect: false }) {
  constructor() {
    super();
    this.listen(this, "removed", () => (GlobalModel.instance.isRedBool = true));
  }

  onShow(): void {
    const notice = DataManager.getRows("JsonOpenConditions").find(
      (it) => it.open_point === DataManager.userValue.level && it.display === 1 && it.point_out_desc,
    );
    if (!notice || this.isOpen) {
      this.close();
      return;
    }
    Logger.log("功能弹窗开启打开");
    GlobalModel.instance.isRedBool = false;
    this.Icon.skin = GameConfig.getImagePath("City", emblemOf(notice.icon));
    this.Name.text = notice.name;
    this.Point.text = notice.point_out_desc;
    const { x } = this.Name;
    this.tween(Object.assign(this.Name, { x: 640 }), { x }, SLIDE);
    this.tween(Object.assign(this.Point, { x: -550 }), { x }, SLIDE);
    this.after(SLIDE + SHOWN_FOR, this.close);
  }

  override close(): void {
    if (this.isOpen) Logger.log("功能弹窗开启关闭");
    super.close();
    onOpenGui();
  }
}
