import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { TRADING_PASS } from "@com/global/areas/market.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { buy } from "@com/modules/controls/offers/purchases.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { DAY_MS, DAY_SECONDS, HOUR_SECONDS } from "@com/utils/durations.ts";
import { setMoneyPrice } from "@engine";
import { TradeCardPopupUI } from "@generated/ui/controls/trade/TradeCardPopupUI.ts";

/** Seconds before its end from which the pass can be renewed. */
const RENEWAL_TIME = 2 * HOUR_SECONDS;

/** The trading pass with its benefits, as a page of the welfare hub or on its own. */
export class TradeCardPopup extends popup("TradeCardPopup", TradeCardPopupUI, {
  layer: "top",
  modal: false,
  effect: false,
}) {
  readonly #gift = DataManager.getJsonItem("JsonChargeGift", TRADING_PASS);
  readonly #charge = DataManager.getRows("JsonCharge").find((it) => it.charge_id === this.#gift?.charge_id);

  constructor() {
    super();
    const [first = null, second = null] = StringHelper.formatTimeRew(this.#gift?.rewards);
    this.Benefits.visible = Boolean(this.#gift);
    this.GmslIcon.show(first);
    this.GmglIcon.show(second);
    this.GmslNum.text = StringHelper.formatNumber(first?.num ?? 0);
    this.GmglNum.text = StringHelper.formatNumber(second?.num ?? 0);
    this.onTap(this.Yes, this.#buy);
    setMoneyPrice(this.Yes);
    this.watch(GlobalModel.instance, ["outdated", "monthlyBuyCard"], this.#draw);
    this.listen(this, "display", this.#enter);
  }

  /** In a hub it has no title bar and no way back of its own. */
  onShow(hosted = false): void {
    this.OwnBar.visible = !hosted;
  }

  #enter(): void {
    Object.assign(this.TweeBox, { y: 50, alpha: 0 });
    this.tween(this.TweeBox, { y: 0, alpha: 1 }, 1000);
  }

  #draw(): void {
    GlobalModel.instance.seeOffer(RedSlot.TradeCard);
    const { hasPass, passSecondsLeft } = DataManager.userValue;
    const isEnding = hasPass && passSecondsLeft <= RENEWAL_TIME;
    this.IsOpenBuy.visible = !isEnding;
    this.IsRenew.visible = isEnding;
    this.Yes.visible = !hasPass || isEnding;
    this.stopTimers();
    if (this.Yes.visible) {
      this.Time.text = "";
    } else {
      this.#countDays(passSecondsLeft);
      this.after((passSecondsLeft - RENEWAL_TIME) * 1000, this.#draw);
    }
    if (this.#charge) this.Yes.label = text(isEnding ? "transaction_xfann" : "transaction_dsy", this.#charge.price);
  }

  #countDays(seconds: number): void {
    this.Time.text = text("transaction_sysj", StringHelper.formatTime7(seconds));
    if (seconds > DAY_SECONDS) this.after(DAY_MS, () => this.#countDays(seconds - DAY_SECONDS));
  }

  #buy(): void {
    if (this.#charge) buy(this, { chargeId: this.#charge.id, money: 0, params: TRADING_PASS });
  }
}
