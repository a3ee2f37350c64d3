import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { AccSuperFirstPayMore } from "@generated/proto/com/data/vo/pulist.ts";
import { SuperFirstRechargePanelUI } from "@generated/ui/controls/offers/SuperFirstRechargePanelUI.ts";
import { OfferTab } from "./OfferTab.ts";

/** The gift of this price bears the offer's own name. */
const FIRST_PRICE = 6;

const nameOf = ({ money }: AccSuperFirstPayMore): string =>
  money === FIRST_PRICE ? text("superfirstrecharge_superfirstrecharge") : text("superfirstrecharge_gift", money);

const isReady = ({ state }: { state: number }): boolean => state === ClaimState.Ready;

/**
 * Gifts for sums paid, each claimed over three days. It asks for its own state, so any screen can hold one. What a claim
 * has brought is shown by the activities' controller, which is still there when the panel is gone.
 */
export class SuperFirstRechargePanel extends SuperFirstRechargePanelUI {
  readonly #tabs = this.TabList.of(OfferTab, { tap: (_, index) => this.onSelectTab(index) });
  readonly #days = [
    { caption: this.Tips1, rewards: this.RewardList1, claim: this.Receive1 },
    { caption: this.Tips2, rewards: this.RewardList2, claim: this.Receive2 },
    { caption: this.Tips3, rewards: this.RewardList3, claim: this.Receive3 },
  ];
  protected selected = 0;

  constructor() {
    super();
    const global = GlobalModel.instance;
    for (const [i, { claim }] of this.#days.entries()) {
      claim.ready = text("superfirstrecharge_receive");
      this.onTap(claim.Button, () => this.#claim(i + 1));
    }
    this.onTap(this.Recharge, this.onClickRecharge);
    this.watch(global, "outdated", () => global.doSuperFirstRecharge());
    this.listen(global, "SuperFirstRechargeUpSuccessEvent", this.onSuperFirstRechargeSuccess);
  }

  protected get gifts(): readonly AccSuperFirstPayMore[] {
    return GlobalModel.instance.superFirstrecharge?.mores ?? [];
  }

  /** The chosen gift stays chosen. */
  onSuperFirstRechargeSuccess(): void {
    const isFirst = this.#tabs.array.length === 0;
    this.onSelectTab(this.selected < this.gifts.length ? this.selected : 0);
    if (isFirst) ControlsHelper.startListAnimation(this.TabList, 0);
  }

  onSelectTab(index: number): void {
    this.selected = index;
    this.#tabs.array = this.gifts.map((it, i) => ({
      name: nameOf(it),
      selected: i === index,
      ifRed: it.values.some(isReady),
    }));
    const gift = this.gifts[index];
    this.Tips.text = gift ? text("superfirstrecharge_rechargerewardtips", gift.money) : "";
    for (const [i, { caption, rewards, claim }] of this.#days.entries()) {
      const day = gift?.values[i];
      caption.text = text("superfirstrecharge_day", i + 1);
      rewards.show(day?.rewards);
      claim.visible = day !== undefined;
      claim.state = day?.state ?? ClaimState.NotYet;
    }
  }

  /** Leads to the recharge list until the gift is paid for; then it claims the latest day. */
  onClickRecharge(): void {
    const days = this.gifts[this.selected]?.values ?? [];
    if (days.every(({ state }) => state === ClaimState.NotYet)) void openPopup("RechargePopup");
    else if (days.some(isReady)) this.#claim(days.findLastIndex(isReady) + 1);
    else LabelAlert.Show(text("superfirstrecharge_receivedtoday"));
  }

  #claim(day: number): void {
    GlobalModel.instance.doSuperFirstRechargeReward(this.selected + 1, day);
  }
}
