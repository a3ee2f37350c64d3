import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { OnlineRewardsPopupUI } from "@generated/ui/puList/OnlineRewardsPopupUI.ts";

/** The next reward for staying online, as the home screen's icon opens it. */
export class OnlineRewardsPopup extends popup("PuListOnlineRewardsPopup", OnlineRewardsPopupUI, {
  module: "PuList",
  layer: "top",
}) {
  readonly #countdown = new Countdown(this, (seconds) => this.#showTime(seconds));

  // Nothing is drawn before the reply: the seconds of an earlier one are out of date.
  override initialize(): void {
    this.watch(GlobalModel.instance, "outdated", () => this.model.doOnlineRewards());
    this.listen(this.model, "accOnlineRewardsUpSuccessEvent", this.initInData);
    this.onTap(this.ReceivePrize, () => {
      this.close();
      this.model.doOnlineRewardsRecrive();
    });
  }

  initInData(): void {
    const { rewards, ctime } = this.model;
    this.Next.visible = Boolean(rewards);
    this.Nothing.visible = !rewards;
    this.RewardList.show(rewards);
    this.End.text = text(rewards ? "onlinerewards_notreached" : "onlinerewards_end");
    this.#countdown.start(rewards ? ctime : 0);
  }

  #showTime(seconds: number): void {
    this.CountDown.text = StringHelper.formatTime1(seconds);
    this.ReceivePrize.visible = seconds === 0 && this.Next.visible;
    this.End.visible = !this.ReceivePrize.visible;
  }
}
