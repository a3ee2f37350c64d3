import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { serverTime } from "@com/utils/time.ts";
import { setPrice } from "@engine";
import { TransactionTakeoPopupUI } from "@generated/ui/controls/trade/TransactionTakeoPopupUI.ts";
import type { Listing } from "./goods.ts";
import { flatFee } from "./prices.ts";

const LISTED_SECONDS = 259_200;

/** The amounts of one of the player's listings, and the time until it runs out. */
export class TakeDownForm extends TransactionTakeoPopupUI {
  readonly #countdown = new Countdown(this, (seconds) => {
    this.Time.text = seconds > 0 ? StringHelper.formatTime1(seconds) : text("transaction_expired");
  });

  protected showListing({ res, buyGold, inTime }: Listing, format: (gold: number) => string): void {
    const total = buyGold * (res?.num ?? 0);
    this.DanhNum.text = format(buyGold);
    this.Zjia.text = format(total);
    const fee = flatFee(total);
    this.Shoux.text = format(fee);
    setPrice(this.Yes, this.Shoux, () => fee > 0);
    this.#countdown.start(inTime + LISTED_SECONDS - serverTime() - 1);
  }
}
