import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RechargePromptUI } from "@generated/ui/controls/offers/RechargePromptUI.ts";

/** A question whose answer leads to the recharge list. Without payments it only tells the player why not. */
class RechargePrompt extends RechargePromptUI {
  constructor() {
    super();
    this.Confirm.visible = GameConfig.isPay;
    if (!GameConfig.isPay) this.Cancel.centerX = 0;
    this.onTap(this.Confirm, () => {
      this.close();
      void openPopup("RechargePopup");
    });
  }
}

/** Today's purchases of silver are used up, and a higher VIP level has more. */
export class GoToRechargePopup extends popup("GoToRechargePopup", RechargePrompt) {
  onShow(): void {
    this.Tips.text = text(GameConfig.isPay ? "shop_ifrecharge" : "shop_nonetimes");
  }
}

/** A gift needs a higher VIP level. */
export class IfRechargePopup extends popup("IfRechargePopup", RechargePrompt, { effect: false }) {
  onShow(): void {
    this.Tips.text = text(GameConfig.isPay ? "recharge_viptoolow" : "puList_novip");
  }
}

/** The chat is only for those who have paid a certain sum. */
export class UnlockChatPopup extends popup("UnlockChatPopup", RechargePrompt) {
  onShow(yuan?: number | string | null): void {
    this.Title.text = text("recharge_unlockchat");
    this.Tips.text = yuan ? text("27_1_10", yuan) : text("recharge_chatlocked");
    this.Cancel.visible = false;
    this.Confirm.label = text("common_gochargelabel");
    this.Confirm.centerX = 0;
  }
}
