import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { CreateGiftPopupUI } from "@generated/ui/controls/offers/CreateGiftPopupUI.ts";

const CREATION_GIFT = 20001;

/** The gift for a new character. It stays until it is claimed, or until a claim has failed. */
export class CreateGiftPopup extends popup("CreateGiftPopup", CreateGiftPopupUI, {
  layer: "top",
  effect: false,
  keep: true,
}) {
  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.Receive, () => global.doCreatGift());
    this.onTap(this.Close, () => this.BtnClose.visible && this.close());
    this.listen(global, "getCreatGiftFailEvent", () => this.#allowClosing(true));
    this.listen(global, "getCreatGiftSuccessEvent", (rewards) => {
      RewardPopup.Show(rewards, text("shop_get"), text("shop_getreward"));
      this.close();
      // A quick player has claimed it before the guide to it began.
      this.#startGuide(TutorialStep.NewPlayerCloseGift);
    });
  }

  onShow(): void {
    this.#allowClosing(false);
    this.RewardList.show(DataManager.getJsonItem("JsonGifts", CREATION_GIFT)?.drop_fix);
    this.after(300, () => this.#startGuide(TutorialStep.NewPlayerShowGift));
  }

  #startGuide(step: TutorialStep): void {
    const isPending = isTutorialAt(TutorialStep.NewPlayerShowGift) && !hooks.tutorial.isShown();
    if (isPending) void startTutorial(step);
  }

  #allowClosing(allowed: boolean): void {
    this.BtnClose.visible = this.CloseTips.visible = allowed;
  }
}
