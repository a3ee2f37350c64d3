import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Logger } from "@com/utils/Logger.ts";
import { UpgradeMainPopupUI } from "@generated/ui/controls/progress/UpgradeMainPopupUI.ts";
import { PlotPopup } from "./PlotPopup.ts";
import { UpgradePopup } from "./UpgradePopup.ts";
import { UpgradeRender } from "./UpgradeRender.ts";

const LOCKED_FOR = 1000;
const ROW_HEIGHT = 76;

/**
 * The level-up screen. A tap leads on, in this order: the story that the server has announced, the notice of a new
 * function, and then a gift or a guide.
 */
export class UpgradeMainPopup extends popup("UpgradeMainPopup", UpgradeMainPopupUI, { effect: false }) {
  readonly #functions = this.UpgradeList.of(UpgradeRender);
  #wasTapped = false;

  constructor() {
    super();
    this.onTap(this.Close, this.#tapped);
    this.listen(this, "removed", () => (GlobalModel.instance.isRedBool = true));
  }

  onShow(oldLevel: number): void {
    // The rewards that brought the level may have arrived while this screen was being downloaded.
    if (!this.isOpen && RewardPopup.instance(oldLevel, true)) {
      this.close();
      return;
    }
    Logger.log("打开升级界面");
    GlobalModel.instance.isRedBool = false;
    hooks.tutorial.hide();
    const { level } = DataManager.userValue;
    const opened = DataManager.getRows("JsonOpenConditions").filter((it) => it.open_point === level && it.icon);
    this.SLevel.text = text("limitLevel_djpd", oldLevel);
    this.Xlevel.text = text("limitLevel_djpd", level);
    this.ImgList.visible = opened.length > 0;
    this.ImgList.height = 80 + ROW_HEIGHT * opened.length;
    this.#functions.array = opened;
    this.#enter();
  }

  override close(): void {
    const wasOpen = this.isOpen;
    super.close();
    if (!wasOpen) return;
    Logger.log("关闭升级界面");
    const next = this.#wasTapped ? () => UpgradePopup.Show() : undefined;
    if (GlobalConst.PlotId) PlotPopup.Show(GlobalConst.PlotId, next);
    else next?.();
  }

  #enter(): void {
    this.tween(Object.assign(this.Tips, { alpha: 0, centerY: -350 }), { alpha: 1, centerY: -230 }, 500, {
      ease: "strongOut",
    });
    this.tween(Object.assign(this.LevelFrame, { alpha: 0, centerX: -640 }), { alpha: 1, centerX: 0 }, 400, {
      ease: "quadOut",
    });
    this.tween(Object.assign(this.ImgList, { alpha: 0, y: 790 }), { alpha: 1, y: 640 }, 700, { ease: "quadOut" });
    this.tween(Object.assign(this.Tstext, { alpha: 0 }), { alpha: 1 }, LOCKED_FOR, { ease: "quadOut" });
    this.Close.locked = true;
    this.stopTimers();
    this.after(LOCKED_FOR, () => (this.Close.locked = false));
  }

  #tapped(): void {
    this.#wasTapped = true;
    this.close();
  }
}
