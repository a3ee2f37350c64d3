import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { copyRecommendCode } from "@com/modules/controls/offers/recommendCode.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { ViewPart } from "@engine";
import type { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";

/** The time of a gift that never ends. */
export const NO_TIME_LIMIT = -1;

const FIRST_Y = 100;
const STEP = 78;

const recommendCode = (): number | null => ModuleManager.getModelByName("PuList")?.recommandInfo?.reCode ?? null;

/** The gifts and offers on the lineup screen, and the player's recommend code. */
export class OfferButtons extends ViewPart<FormationModuleUI> {
  readonly #countdown = new Countdown(
    this.view,
    (seconds) => (this.view.UpgradeGiftTime.text = StringHelper.formatTime1(seconds)),
    () => this.UpgradeGiftTimeLimit(0),
  );

  constructor(view: FormationModuleUI) {
    super(view);
    view.BtnUnlimited.visible = view.BtnSuper.visible = GameConfig.isPay && GameConfig.LOGIN_PLATFORM === "pellum_h5";
    view.BtnUpgradeGift.visible = view.BtnIncreasingGift.visible = view.RecommendBox.visible = false;
    this.onTap(view.BtnUpgradeGift, () => openPopup("UpgradeLimitedTimeGiftPopup"));
    this.onTap(view.BtnIncreasingGift, () => openPopup("IncreasingGiftPopup"));
    this.onTap(view.BtnSetUp, () => openPopup("CustomizedPopup"));
    this.onTap(view.BtnUnlimited, () => openPopup("RechargePopup"));
    this.onTap(view.BtnSuper, () => openPopup("SuperFirstRechargePopup"));
    this.onTap(view.MyRecommandNumber, this.onClickCopy);
    this.watch(GlobalModel.instance, ["IncreaseGiftSuccessEvent", "getUpgradeBuildSuccessEvent"], this.IncreaseGift);
    this.#pack();
  }

  /** The code may still be on its way, so it is read once more a little later. */
  show(): void {
    this.recommandNumber();
    this.after(300, this.recommandNumber);
  }

  recommandNumber(): void {
    const code = recommendCode();
    if (code === null) return;
    this.view.RecommendBox.visible = true;
    this.view.MyRecommandNumber.text = code;
  }

  async onClickCopy(): Promise<void> {
    const code = recommendCode();
    if (code !== null) await copyRecommendCode(code);
  }

  IncreaseGift(): void {
    if (isTutorialPending()) return;
    const gift = DataManager.getJsonItem("JsonChargeGift", DataManager.increaseGift);
    this.view.BtnIncreasingGift.visible = GameConfig.isPay && DataManager.increaseGift !== 0;
    if (gift) this.view.IncreasingGiftName.text = gift.name;
    this.#pack();
  }

  /** Shows the limited-time gift for so many seconds, or with `NO_TIME_LIMIT`; 0 hides it. */
  UpgradeGiftTimeLimit(seconds: number): void {
    this.view.BtnUpgradeGift.visible = GameConfig.isPay && seconds !== 0;
    this.view.UpgradeGiftTime.text = "";
    if (seconds > 0) this.#countdown.start(seconds);
    else this.#countdown.stop();
    this.#pack();
  }

  #pack(): void {
    const { BtnUpgradeGift, BtnIncreasingGift, BtnSetUp, BtnUnlimited, BtnSuper } = this.view;
    const shown = [BtnUpgradeGift, BtnIncreasingGift, BtnSetUp, BtnUnlimited, BtnSuper].filter((it) => it.visible);
    for (const [i, button] of shown.entries()) button.top = FIRST_Y + i * (shown.length > 4 ? STEP - 12 : STEP);
  }
}
