import { priceIn } from "@com/component/helper/prices.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { BuyAttemptsPopup } from "@com/modules/controls/counts/BuyAttemptsPopup.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** Pays for a fight in either arena when the free ones are used up. */
export const ticket = new ResourceValue({ bid: ResourceType.DirectBid, id: 19001 });
/** The row of `JsonConsumeItem` with the price of a ticket. */
const TICKET_PRICE = 7023;

export const ticketsHeld = (): number => DataManager.getDirectByIdNum(ticket.id);

/** Sells tickets for gold; without `left` there is no limit. */
export function offerTickets(onBuy: (count: number) => void, left?: number): void {
  const price = priceIn(TICKET_PRICE);
  if (!price) {
    LabelAlert.Show(text("arena_noprice"));
    return;
  }
  BuyAttemptsPopup.Show({
    title: text("arena_buychallengetimes"),
    ticket: `${ticket.bid},${ticket.id}`,
    price: price.num,
    left,
    several: true,
    onBuy,
  });
}
