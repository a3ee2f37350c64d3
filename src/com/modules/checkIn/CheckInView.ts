import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { advanceTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setPrice } from "@engine";
import type { SignNormalValue } from "@generated/proto/com/modules/checkIn/data/vo.ts";
import { CheckInModuleUI } from "@generated/ui/checkIn/CheckInModuleUI.ts";
import { type CheckInModel, DayState, Patch } from "./CheckInModel.ts";
import { CheckInRender } from "./CheckInRender.ts";

/** The deluxe track above the grid of days. */
export class CheckInView extends CheckInModuleUI {
  declare readonly model: CheckInModel;
  readonly #days = this.CheList.of(CheckInRender, { tap: (day) => this.#onDay(day) });

  override initialize(): void {
    this.RechargeButton.notYet = text("checkin_RechargeButton");
    this.RechargeButton.ready = text("checkin_Bat");
    this.onTap(this.Recharge, () => openPopup("RechargePopup"));
    this.onTap(this.RechargeButton.Button, this.#claimTier);
    this.listen(this, "display", this.#enter);
    this.listen(GlobalModel.instance, "outdated", () => this.model.doCheckIn());
    this.listen(GlobalModel.instance, "monthlyBuyCard", () => this.model.doSignCharge());
    this.listen(this.model, "loaded", this.#onLoaded);
    this.listen(this.model, "claimed", this.commitData);
  }

  override commitData(): void {
    const { signData, signCharge } = this.model;
    this.GoldBox.visible = GameConfig.isPay && Boolean(signCharge?.value);
    this.ListBox.top = this.GoldBox.y + (GameConfig.isPay ? this.GoldBox.height + 8 : 0);
    this.#days.array = signData?.values;
    if (!signCharge?.value) return;
    const { id, state, rewards } = signCharge.value;
    this.ImgList.show(rewards);
    this.RechargeButton.state = state;
    this.mrc.text = text("checkin_mrc", signCharge.chargeNum);
    this.login.text = text("checkin_login", state === ClaimState.NotYet ? id - 1 : id);
  }

  #enter(): void {
    this.model.clean();
    this.commitData();
    this.Waiting.wait();
    this.model.doCheckIn();
  }

  #onLoaded(): void {
    if (!isTutorialPending()) this.CheList.scrollEnable = true;
    this.commitData();
    if (this.Waiting.visible) this.#showNextDay();
    this.Waiting.visible = false;
    this.after(200, () => advanceTutorialAt(TutorialStep.CheckInOpen));
  }

  #showNextDay(): void {
    const days = this.#days.array;
    const next = days.find((it) => it.state === DayState.Today) ?? days.find((it) => it.state !== DayState.Signed);
    if (next) this.CheList.scrollTo(days.indexOf(next));
    ControlsHelper.startListAnimation(this.CheList, 10);
  }

  #claimTier(): void {
    const tier = this.model.signCharge?.value;
    if (tier?.state === ClaimState.Ready) this.model.doSignChargeGet(tier.id);
  }

  #onDay({ id, state }: SignNormalValue): void {
    // The tutorial locks the list while it points at a day.
    this.CheList.scrollEnable = true;
    if (state === DayState.Today) this.model.doSignNorma(id, Patch.Today);
    else if (state === DayState.Missed) this.#offerMakeUp(id);
    else LabelAlert.Show(text(state === DayState.Signed ? "已领取" : "checkin_wddqd"));
  }

  #offerMakeUp(day: number): void {
    const { model } = this;
    const [all, one] = [model.costOf(Patch.AllMissed), model.costOf(Patch.OneMissed)];
    const question = CustomAlert.Show(text("checkin_blhf", all, one), {
      title: text("checkin_rentitle"),
      ask: true,
      quotes: true,
      needsPause: all > 0,
      yes: text("checkin_yjbq"),
      no: text("checkin_bq"),
      onClose: (yes) => {
        const patch = yes ? Patch.AllMissed : Patch.OneMissed;
        if (UseItemAlert.CheckShow(UseItemAlert.GOLD, model.costOf(patch))) model.doSignNorma(day, patch);
      },
    });
    if (!question) return;
    // It cancels nothing, but makes up for the one day.
    question.BtnCancel.skin = GameConfig.getImagePath("Common", "btn_blue");
    setPrice(question.BtnCancel, question.TxtLabel, () => one > 0);
  }
}
