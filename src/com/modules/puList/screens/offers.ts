// Packages for gold or for money.
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { OfferEntry } from "@com/modules/controls/offers/OfferList.ts";
import { buy } from "@com/modules/controls/offers/purchases.ts";
import { serverTime } from "@com/utils/time.ts";
import type * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { isClaimed, isReady } from "../records.ts";
import { goldPrice, hasGold } from "./ActivityScreen.ts";
import { GiftConfirmPopup } from "./GiftConfirmPopup.ts";
import { OfferScreen } from "./ListScreen.ts";

/** The purchases left of a gift without a limit. */
const UNLIMITED = -1;

/** Checks the price, then the limit, and tells the player what stands in the way. */
function mayBuy(price: number, isLeft: boolean, otherwise: TextKey = "puList_ygw"): boolean {
  if (!hasGold(price)) return false;
  if (!isLeft) LabelAlert.Show(text(otherwise));
  return isLeft;
}

/** Gifts for gold that are restocked each period, bought with one tap. */
class GiftPackageView extends OfferScreen<vo.AccExcessGiftInfoResponse> {
  commitData(): void {
    this.model.doAccExcessGift();
  }
  protected get record() {
    return this.model.excessGift;
  }
  protected override head(record: vo.AccExcessGiftInfoResponse): void {
    this.describe(record.desc);
  }

  protected rows({ values }: vo.AccExcessGiftInfoResponse): OfferEntry[] {
    return values.map((gift) => ({
      title: gift.name ?? "",
      goods: gift.rewards ?? "",
      price: goldPrice(gift.buyGold),
      left: isClaimed(gift) ? 0 : undefined,
      note: text("puList_jtsygmsd") + Math.max(0, gift.buyNum),
      locked: !isReady(gift),
      hasRedDot: this.marksOffers,
      onBuy: () => this.onbuy(gift),
      asksFirst: this.asksFirst,
    }));
  }

  protected readonly asksFirst: boolean = false;

  protected get marksOffers(): boolean {
    return true;
  }

  protected onbuy(gift: vo.AccExcessGiftValue): void {
    this.purchase(gift);
  }

  protected purchase({ id, buyGold, buyNum }: vo.AccExcessGiftValue): boolean {
    return mayBuy(buyGold, buyNum > 0) && this.model.doAccExcessGiftBuy(id);
  }
}

/** The gifts of a day, which ask first. */
export class DayGiftPackageView extends GiftPackageView {
  protected override readonly asksFirst = true;

  protected override onbuy(gift: vo.AccExcessGiftValue): void {
    GiftConfirmPopup.Show(gift, () => !this.onStage || this.purchase(gift));
  }
}

export class WeekGiftPackageView extends GiftPackageView {
  override readonly place = "terrace";
}

export class MonthGiftPackageView extends GiftPackageView {
  override readonly place = "palace";
}

/** The same packages against a countdown. */
export class ValuePackageView extends GiftPackageView {
  protected override head(record: vo.AccExcessGiftInfoResponse): void {
    super.head(record);
    this.countDown(record, record.endTime, "puList_sysj");
  }
  protected override get marksOffers(): boolean {
    return false;
  }
  protected override get rewardTitle(): string {
    return this.record?.name ?? "";
  }
}

/** Gifts for gold until a date, which ask first. */
export class GoldGiftView extends OfferScreen<vo.AccGoldBuyGiftInfoResponse> {
  override readonly place = "treasury";

  commitData(): void {
    this.model.doGoldGift();
  }
  protected get record() {
    return this.model.goldGift;
  }
  protected override head(record: vo.AccGoldBuyGiftInfoResponse): void {
    this.describe(record.desc);
    this.countDown(record, record.endTime - serverTime());
  }

  protected rows({ values }: vo.AccGoldBuyGiftInfoResponse): OfferEntry[] {
    return values.map((gift) => ({
      title: gift.name ?? "",
      // The row would add up the equal things of a string.
      goods: ResourceHelper.itemStrToValue(gift.rewards) ?? [],
      price: goldPrice(gift.buyGold),
      left: gift.buyNum === UNLIMITED ? undefined : gift.buyNum,
      note: gift.buyNum === UNLIMITED ? text("puList_unlimited") : text("puList_jtsygmsd") + gift.buyNum,
      hasRedDot: true,
      onBuy: () => GiftConfirmPopup.Show(gift, () => !this.onStage || this.#purchase(gift)),
      asksFirst: true,
    }));
  }

  #purchase({ chargeId, buyGold, buyNum }: vo.AccGoldBuyGiftValue): boolean {
    return mayBuy(buyGold, buyNum > 0 || buyNum === UNLIMITED) && this.model.doGoldGiftBuy(chargeId);
  }
}

/** One package for each VIP level. */
export class PrivilegePackageView extends OfferScreen<vo.AccVipGiftValue[]> {
  override readonly place = "council";

  commitData(): void {
    this.model.doAccVipGift();
  }
  protected get record() {
    return this.model.accVipArr;
  }
  protected override get rewardTitle(): string {
    return text("puList_gmcg");
  }

  protected rows(packages: vo.AccVipGiftValue[]): OfferEntry[] {
    return packages.map(({ vip, state, cost, costEx }) => {
      const isAllowed = () => DataManager.userValue.vip >= vip;
      const status = [text("puList_bkm"), "", text("puList_ygm")][state];
      return {
        title: text("puList_vippackage", vip),
        goods: DataManager.getJsonItem("JsonActivityVipGifts", vip)?.rewards_desc ?? "",
        price: goldPrice(cost),
        formerPrice: costEx > 0 ? goldPrice(costEx) : undefined,
        left: state === ClaimState.Claimed ? 0 : undefined,
        note: isAllowed() ? status : text("puList_kgm", vip),
        locked: !isAllowed() || state !== ClaimState.Ready,
        hasRedDot: true,
        onBuy: () => mayBuy(cost, isAllowed(), "puList_novip") && this.model.doAccVipGiftBuy(vip),
      };
    });
  }
}

/** Packages for money. */
export class StraightPackageView extends OfferScreen<vo.AccChargeGiftInInfoResponse> {
  commitData(): void {
    this.model.doStraightPackageInfo();
  }
  protected get record() {
    return this.model.straightPackage;
  }
  protected override head(record: vo.AccChargeGiftInInfoResponse): void {
    this.describe(record.desc);
    this.showPeriod(record);
  }

  /** There is no request that claims a package: whatever is not bought shows its price, since a tap pays it. */
  protected rows({ values }: vo.AccChargeGiftInInfoResponse): OfferEntry[] {
    return values.map((it) => ({
      title: it.name ?? "",
      goods: it.rewards ?? "",
      price: { money: text("puList_sdy", it.needNum) },
      left: isClaimed(it) ? 0 : undefined,
      note: isClaimed(it) ? text("puList_ygm") : "",
      hasRedDot: true,
      onBuy: () => this.#purchase(it),
    }));
  }

  #purchase(wanted: vo.AccChargeGiftInValue): void {
    const { chargeId, needNum: money, gid: params, name } = wanted;
    buy(this, { chargeId: chargeId ?? "", money, params, pid: this.activity.pid, goodName: name ?? "" }, () => {
      // Until the new list is here, it must not be paid a second time.
      wanted.state = ClaimState.Claimed;
      this.initInData();
    });
  }
}
