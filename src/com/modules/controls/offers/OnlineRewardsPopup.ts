import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { OnlineRewardsPopupUI } from "@generated/ui/controls/offers/OnlineRewardsPopupUI.ts";

/** What staying online brings next, and how long that takes. The activity hub follows the claim. */
export class OnlineRewardsPopup extends popup("OnlineRewardsPopup", OnlineRewardsPopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  readonly #countdown = new Countdown(this, (seconds) => this.#showTime(seconds));

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.ReceivePrize.ready = text("onlinerewards_receiveprize");
    this.ReceivePrize.state = ClaimState.Ready;
    this.onTap(this.ReceivePrize.Button, () => global.doOnlineRewardsRecrive());
    this.watch(global, "outdated", () => global.doOnlineRewards());
    this.listen(global, "OnlineRewardsUpSuccessEvent", this.commitData);
  }

  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    this.OwnBar.visible = !hosted;
  }

  override commitData(): void {
    const info = GlobalModel.instance.onlineRewardsInfo;
    if (!info) return;
    const isLeft = Boolean(info.rewards);
    const seconds = isLeft ? Number(info.ctime) : -1;
    this.Next.visible = isLeft;
    this.Nothing.visible = !isLeft;
    this.RewardList.show(info.rewards);
    this.#countdown.start(seconds);
  }

  #showTime(seconds: number): void {
    this.CountDown.text = StringHelper.formatTime1(seconds);
    this.ReceivePrize.visible = seconds === 0;
    this.End.visible = seconds > 0;
  }
}
