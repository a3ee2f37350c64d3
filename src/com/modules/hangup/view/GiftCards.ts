import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { HangupThreeStarRewardView } from "@com/modules/controls/home/HangupThreeStarRewardView.ts";
import { HomeCards } from "@com/modules/controls/home/HomeCards.ts";
import { STRAIGHT_PACKAGES } from "@com/modules/controls/offers/listedActivity.ts";
import { TOP_VIP } from "@com/modules/controls/people/Person.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { FrameAnimation } from "@engine";
import type { HangupView } from "../HangupView.ts";

/** From this step on the tutorial leaves room for the note about the highest VIP level. */
const FIRST_FREE_STEP = 10301;

const givesFullVip = (): boolean => GameConfig.isPay && GameConfig.LOGIN_PLATFORM === "brennik_android_bt_fv";

function highlight(glow: FrameAnimation, on: boolean): void {
  if (glow.visible === on) return;
  glow.visible = on;
  if (on && !glow.hasFrames) void glow.load(GameConfig.getAnimationPath("ubo_evolution"));
  if (on) glow.play();
  else glow.stop();
}

/** The cards of every home, and the two gift buttons: packages to buy, and the highest VIP level. */
export class GiftCards extends HomeCards<HangupView> {
  constructor(view: HangupView) {
    super(view);
    this.onTap(view.Btnzcdlb, () => this.onBtnzcdlb());
    this.onTap(view.BtnFullVIP, this.openActivityTipsPopup);
  }

  override openCollectStarView(): void {
    HangupThreeStarRewardView.Show(true);
  }

  openActivityTipsPopup(): void {
    void openPopup("ActivityTipsPopup");
  }

  announceFullVip(): void {
    const step = DataManager.userValue.step_point;
    if (givesFullVip() && (step === 0 || step >= FIRST_FREE_STEP)) this.openActivityTipsPopup();
  }

  /** Only one of the buttons glows. */
  showGifts(): void {
    const { BtnFullVIP, Btnzcdlb, AnimFullVIP, AnimZc } = this.view;
    BtnFullVIP.visible = givesFullVip() && DataManager.userValue.vip < TOP_VIP;
    this.BtnZhic();
    highlight(AnimFullVIP, BtnFullVIP.visible);
    highlight(AnimZc, Btnzcdlb.visible && showsDot(RedSlot.StraightPackage) && !BtnFullVIP.visible);
  }

  /** The packages are offered while the server says so, also without their red dot, under the name of their activity. */
  BtnZhic(): void {
    const isOffered = GameConfig.isPay && (DataManager.userValue.ext_icon[RedSlot.StraightPackage] ?? 0) > 0;
    if (isOffered && !DataManager.PuList) return;
    const activity = DataManager.PuList?.find((it) => it.activityId === STRAIGHT_PACKAGES);
    if (activity) this.view.czName.text = activity.name;
    this.view.Btnzcdlb.visible = isOffered;
  }
}
