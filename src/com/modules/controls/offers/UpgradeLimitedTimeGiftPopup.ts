import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LEVEL_GIFT_PARAMS } from "@com/global/areas/gifts.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { noteChange, setMoneyPrice } from "@engine";
import type { GiftValue } from "@generated/proto/com/data/vo/pulist.ts";
import { UpgradeLimitedTimeGiftPopupUI } from "@generated/ui/controls/offers/UpgradeLimitedTimeGiftPopupUI.ts";
import { OfferTab } from "./OfferTab.ts";
import { buy, chargeOf } from "./purchases.ts";

const NO_TIME_LIMIT = -1;
/** The room that the tabs take. */
const TABS_HEIGHT = 66;

const openGifts = (): GiftValue[] =>
  GlobalModel.instance.upgradeGiftInfoResponse?.values.toSorted((a, b) => a.giftId - b.giftId) ?? [];

const rowOf = ({ giftId }: GiftValue) => DataManager.getJsonItem("JsonUpgradeGift", giftId);

/**
 * The gifts that new levels have brought, each for sale for a limited time. It shows the newest until the player chooses
 * another, and closes when that is no longer for sale: he may have paid for it.
 */
export class UpgradeLimitedTimeGiftPopup extends popup("UpgradeLimitedTimeGiftPopup", UpgradeLimitedTimeGiftPopupUI, {
  layer: "top",
}) {
  readonly #tabs = this.TabList.of(OfferTab, { tap: (_, index) => this.onSelectTab(index) });
  readonly #countdown = new Countdown(
    this,
    (seconds) => (this.Time.text = StringHelper.formatTime1(seconds) + text("puList_hlbxs")),
    () => this.close(),
  );
  readonly #fullHeight = this.Panel.height;
  #giftId: number | undefined;

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap([this.Close, this.BtnClose], () => this.close());
    setMoneyPrice(this.Buy);
    this.watch(global, "outdated", () => global.doGetUpgradeGift());
    this.listen(global, "UpgradeGiftSuccessEvent", this.commitData);
  }

  onShow(): void {
    this.#choose(openGifts().at(-1));
    this.TabList.scrollTo(Math.max(0, openGifts().length - 1));
  }

  /** The time left of the new tab is only right with the reply. */
  onSelectTab(index: number): void {
    this.#choose(openGifts()[index]);
    GlobalModel.instance.doGetUpgradeGift();
  }

  override commitData(): void {
    const gifts = openGifts();
    const gift = gifts.find((it) => it.giftId === this.#giftId);
    this.#tabs.array = gifts.map((it) => ({
      name: rowOf(it)?.name ?? "",
      selected: it === gift,
    }));
    this.TabList.visible = gifts.length > 1;
    this.Panel.height = this.#fullHeight - (this.TabList.visible ? 0 : TABS_HEIGHT);
    this.Buy.disabled = true;
    if (gift) this.#showGift(gift);
    else this.close();
  }

  #choose(gift: GiftValue | undefined): void {
    if (gift?.giftId !== this.#giftId) noteChange(this.Buy);
    this.#giftId = gift?.giftId;
    this.commitData();
  }

  #showGift(gift: GiftValue): void {
    const row = rowOf(gift);
    const charge = chargeOf(row);
    this.Tips.text = row ? text("puList_ddjs", row.level) : "";
    this.RewardList.show(row?.reward);
    this.Buy.label = row ? text("recharge_price", row.pirce) : "";
    this.Buy.disabled = !charge;
    this.Time.text = "";
    if (Number(gift.actTime) === NO_TIME_LIMIT) this.#countdown.stop();
    else this.#countdown.start(Number(gift.actTime));
    if (!row || !charge) return;
    const receipt = { title: text("superfirstrecharge_successreceive"), text: text("superfirstrecharge_getrewards") };
    const offer = { chargeId: charge.id, money: row.pirce, params: LEVEL_GIFT_PARAMS + gift.giftId, receipt };
    this.onTap(this.Buy, () => buy(this, offer, () => this.close()));
  }
}
