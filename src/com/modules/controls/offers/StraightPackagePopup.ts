import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { serverTime } from "@com/utils/time.ts";
import type { AccChargeGiftInfoResponse } from "@generated/proto/com/data/vo/pulist.ts";
import { StraightPackagePopupUI } from "@generated/ui/controls/offers/StraightPackagePopupUI.ts";
import type { OfferEntry } from "./OfferList.ts";
import { buy } from "./purchases.ts";

type Package = AccChargeGiftInfoResponse["values"][number];

const FOR_SALE = 0;

/** Packages that are bought for real money, each once in the activity's period. */
export class StraightPackagePopup extends popup("StraightPackagePopup", StraightPackagePopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  /** A new period has other packages. */
  readonly #period = new Countdown(
    this,
    () => {},
    () => this.#ask(),
  );
  #activity: { id: number; pid: number; isTotal: number } | null = null;

  constructor() {
    super();
    this.listen(GlobalModel.instance, "outdated", this.#ask);
    this.listen(GlobalModel.instance, "GAccpulistSuccess", this.initInData);
  }

  /** `activity` is `id|pid|isTotal`. In a hub the page has no title bar and no way back of its own. */
  onShow(activity: string, hosted = false): void {
    const [id = 0, pid = 0, isTotal = 0] = activity.split("|").map(Number);
    this.#activity = activity ? { id, pid, isTotal } : null;
    this.OwnBar.visible = !hosted;
    if (activity) this.PackageList.wait();
    else this.PackageList.show([]);
    this.#ask();
  }

  get accId(): number {
    return this.#activity?.pid ?? 0;
  }

  initInData(): void {
    const info = DataManager.straightPackageInfo;
    if (!info) return;
    GlobalModel.instance.seeOffer(RedSlot.StraightPackage);
    const [start, end] = [info.startTime, info.endTime].map((it) => StringHelper.formatTime5(Number(it)));
    this.Period.text = `${text("puList_z", start!)} ${end}`;
    this.Desc.text = info.desc;
    this.PackageList.show(info.values.map((it) => this.#entryOf(it)));
    this.PackageList.enterOnce();
    const secondsLeft = Number(info.endTime) - serverTime();
    if (secondsLeft > 0) this.#period.start(secondsLeft + 1);
  }

  #ask(): void {
    const activity = this.#activity;
    if (activity) GlobalModel.instance.doStraightPackageInfo(activity.pid, activity.id, activity.isTotal);
  }

  #entryOf(entry: Package): OfferEntry {
    const { needNum, state } = entry;
    const [name, chargeId] = [entry.name ?? "", entry.chargeId ?? ""];
    const isBought = state === ClaimState.Claimed;
    const offer = { chargeId, money: needNum, params: needNum, pid: this.accId, goodName: name };
    return {
      title: name,
      goods: entry.rewards ?? "",
      price: { money: `${text("recharge_rmb", needNum)} ${text("puList_cz")}` },
      left: isBought ? 0 : 1,
      limit: 1,
      note: isBought ? text("puList_ygm") : undefined,
      locked: state !== FOR_SALE,
      onBuy: () =>
        buy(this, offer, () => {
          // Not for sale while the new list is on its way.
          entry.state = ClaimState.Claimed;
          this.initInData();
        }),
    };
  }
}
