import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { Owner } from "@engine";
import { OnlineRewardsPopupUI } from "@generated/ui/controls/offers/OnlineRewardsPopupUI.ts";

/** The home screen's list of activities, as `timeCountdown` numbers it. */
const ACTIVITY_ICONS = 1;

/** The next reward for staying online, and the time until it can be claimed. */
export class OnlineRewardsPopup extends popup("OnlineRewardsPopup", OnlineRewardsPopupUI, {
  layer: "top",
  modal: false,
  effect: false,
  keep: true,
}) {
  /** Keeps the red dot and the home screen's icon current while the popup is closed. */
  readonly #always = new Owner();
  readonly #countdown = new Countdown(this, (seconds) => this.#showTime(seconds));

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.ReceivePrize.ready = text("onlinerewards_receiveprize");
    this.ReceivePrize.state = ClaimState.Ready;
    this.onTap(this.ReceivePrize.Button, () => global.doOnlineRewardsRecrive());
    this.watch(global, "reconnected", () => global.doOnlineRewards());
    this.#always.listen(global, "OnlineRewardsUpSuccessEvent", () => this.commitData());
    this.#always.listen(global, "OnlineRewardsReceiveUpSuccessEvent", (rewards) => {
      RewardPopup.Show(rewards, text("gain_receivesuccess"), text("gain_getrewards"));
      global.doOnlineRewards();
    });
    this.commitData();
  }

  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    this.OwnBar.visible = !hosted;
  }

  override commitData(): void {
    const global = GlobalModel.instance;
    const info = global.onlineRewardsInfo;
    if (!info) return;
    const isLeft = Boolean(info.rewards);
    const seconds = isLeft ? Number(info.ctime) : -1;
    this.Next.visible = isLeft;
    this.Nothing.visible = !isLeft;
    this.RewardList.show(info.rewards);
    this.#countdown.start(seconds);
    this.#always.stopTimers();
    if (seconds > 0) this.#always.after(seconds * 1000, () => global.redChange(RedSlot.OnlineRewards, 1));
    global.redChange(RedSlot.OnlineRewards, isLeft ? Number(seconds === 0) : -1);
    global.isUboThreeView()?.navigation.timeCountdown(ACTIVITY_ICONS, "OnlineRewardsPopup", 0, seconds);
  }

  override destroy(withChildren?: boolean): void {
    this.#always.releaseOwned();
    super.destroy(withChildren);
  }

  #showTime(seconds: number): void {
    this.CountDown.text = StringHelper.formatTime1(seconds);
    this.ReceivePrize.visible = seconds === 0;
    this.End.visible = seconds > 0;
  }
}
