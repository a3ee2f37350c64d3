/*
 * Shows a player the listings of a town and sells from them. Both handlers and the exported
 * purchase work on the world's listings, while a per-day counter limits how often each player
 * buys. The goods are mailed, so a purchase returns no values.
 */
import { FirstFlag } from "@com/data/UserValue.ts";
import { core } from "@com/server/operations/index.ts";
import { gold } from "@content/tables/rows.ts";
import { sendMail } from "../mails.ts";
import { hasPass, listings, sell, sendGoods, shownAs } from "../market.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { perDay } from "../world.ts";
import { FIRST_TOWN, townsOn } from "../worldMap.ts";

// Buying in the towns' markets. Purchases arrive by mail.

const today = perDay(() => ({ purchases: 0 }));
/**
 * Counts purchases, not pieces: one purchase of five pieces uses up one of the 10 or 20.
 */
export const purchasesLeft = (player: Player): number => (hasPass(player) ? 20 : 10) - today(player).purchases;

handle(core.doTransaction, (player, request) => {
  const { pid } = request;
  const town = townsOn(player).find((it) => it.pid === pid);
  if (town) expects(request, { isSys: Number(town.type > FIRST_TOWN), latlng: town.latlng });
  const { players } = player.world;
  const others = listings(player.world).filter(({ seller }) => seller !== player && players.has(seller.id));
  const local = listings(player.world).filter(({ seller }) => seller.id === pid);
  return { values: [...local, ...others].map(shownAs) };
});

/** The tutorial's purchase: its listing exists only in the client. */
const GIFT_LISTING = 12075;
const BROCADE = "6,12080,1";

handle(core.doBusinessBuy, (player, { pid, num, buyGold }) => {
  const { extFirst } = player.record;
  // The flag drops from 1 to 0, so the gift comes once, without payment or use of the daily count.
  if (pid === GIFT_LISTING && extFirst[FirstFlag.Market] === 1) {
    extFirst[FirstFlag.Market] = 0;
    sendMail(player, 5, "集市开张，赠蜀锦一匹。", BROCADE);
    return;
  }
  purchase(player, pid, num, buyGold);
});

export function purchase(player: Player, pid: number, num: number, buyGold: number): void {
  const all = listings(player.world);
  // The price sent must equal the listing's, so nobody pays a price other than the one they agreed
  // to.
  const listing = all.find((it) => it.id === pid && it.seller !== player && it.price === buyGold) ?? refuse("28_2_6");
  if (purchasesLeft(player) < 1) refuse("56_2_3");
  if (num < 1 || num > listing.num) refuse("28_2_8");
  // Paid before the count and stock change, so a throw here leaves both untouched.
  player.pay(gold(num * buyGold));
  today(player).purchases++;
  sell(listing, num);
  sendGoods(player, "您在集市购得的货物已送达。", listing, num);
  if (listing.num === 0) all.splice(all.indexOf(listing), 1);
}
