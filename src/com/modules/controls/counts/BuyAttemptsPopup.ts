import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { BuyAttemptsPopupUI } from "@generated/ui/controls/counts/BuyAttemptsPopupUI.ts";

export interface AttemptsOffer {
  title?: string;
  /** A line under the picture, and a small one at the end, such as what the next VIP level allows. */
  text?: string;
  hint?: string;
  /** The ticket that is bought, `kind,id`, for its picture. */
  ticket?: string;
  /** The price of one, or the total for a count where prices rise. */
  price: number | ((count: number) => number);
  /** `kind,id`; by default gold. */
  currency?: string;
  /** Purchases left today; without it there is no limit. */
  left?: number;
  /** What the player is told when none is left. */
  noneLeft?: string;
  /** The player chooses a count; otherwise it is one. */
  several?: boolean;
  /** Called after the popup has closed, when the limit allows it and the player can pay. */
  onBuy(count: number, total: number): void;
}

const MOST_AT_ONCE = 999;

/** Sells more attempts or tickets of a mode. */
export class BuyAttemptsPopup extends popup("BuyAttemptsPopup", BuyAttemptsPopupUI, {
  quotes: true,
}) {
  onShow(offer: AttemptsOffer): void {
    const { price, left, currency = UseItemAlert.GOLD } = offer;
    const total = (): number => (typeof price === "number" ? price * this.Stepper.value : price(this.Stepper.value));
    const isUsedUp = left !== undefined && left <= 0;
    const ticket = itemLook(readRewards(offer.ticket)[0] ?? null);
    this.Title.text = offer.title ?? text("attempts_title");
    this.Picture.skin = ticket?.icon ?? GameConfig.getSpritePath("Ranks", "attempt");
    this.Tips.text = offer.text;
    this.Hint.text = offer.hint;
    this.Left.text = left === undefined ? "" : text("attempts_left", Math.max(0, left));
    this.Left.color = isUsedUp ? ColorHelper.RedString : ColorHelper.GreenString;
    for (const line of [this.Tips, this.Left, this.Hint]) line.visible = line.text !== "";
    this.Stepper.visible = offer.several ?? false;
    this.Stepper.max = Math.max(1, left ?? MOST_AT_ONCE);
    this.Stepper.value = 1;
    this.Stepper.changeHandler = () => this.Price.show(currency, total());
    this.Price.show(currency, total());
    this.Price.payer = this.Buy;
    this.Panel.height = this.Lines.top! + this.Lines.height + 112;

    this.onTap(this.Buy, () => {
      if (isUsedUp) LabelAlert.Show(offer.noneLeft ?? text("attempts_none"));
      else if (UseItemAlert.CheckShow(currency, total())) {
        this.close();
        offer.onBuy(this.Stepper.value, total());
      }
    });
  }
}
