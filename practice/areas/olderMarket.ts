import { transaction } from "@com/server/operations/index.ts";
import { silver } from "@content/tables/rows.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BusinessFinanceValue, BusinessValue } from "@generated/proto/com/modules/transaction/data/vo.ts";
import { type Listing, listings, nameOf } from "../market.ts";
import { handleOlder, olderTraders } from "../operations.ts";
import type { Player } from "../player.ts";
import { purchase, purchasesLeft } from "./market.ts";
import { DAILY_FEE, list, offersOf, openStall, salesOn, stall, stockOf, withdraw } from "./stall.ts";

// The same market in the messages of the older trading module. Prices and slots are asked for alike in both.

/** From now on this player is answered in the older messages. */
export function speakOlderMessages(player: Player): void {
  olderTraders.add(player);
}

function shownAs({ bid, goods: id, num, grade, price, time }: Listing, tid: number): BusinessValue {
  const res = new ResourceValue({ bid, id, num, tid });
  return new BusinessValue({ buyGold: price, inTime: Math.floor(time / 1000), ...grade, res });
}

handleOlder(transaction.transactionUserZh, (player) => ({
  isOpen: stall(player).openedAt > 0 ? 1 : 0,
  cnum: purchasesLeft(player),
}));

// Buyers get the listing's id as the `tid` of its goods, since two listings may come from one stack.
handleOlder(transaction.transactionInfoReq, (player, { search, bid }) => ({
  values: listings(player.world)
    .filter((it) => it.seller !== player && (bid === 0 || it.bid === bid))
    .filter((it) => nameOf(it.bid, it.goods).includes(search ?? ""))
    .map((it) => shownAs(it, it.id)),
}));

handleOlder(transaction.transactionBuyReq, (player, { pid, num, buyGold }) => purchase(player, pid, num, buyGold));

handleOlder(transaction.transactionSellInfoReq, (player) => ({
  openTime: Math.floor(stall(player).openedAt / 1000),
  fee: DAILY_FEE,
  upNum: stall(player).shelves,
  upValues: stockOf(player).map((it) => new BusinessValue(it)),
  sellValues: offersOf(player).map((it) => shownAs(it, it.tid)),
}));

handleOlder(transaction.transactionSellOpenReq, (player) => openStall(player, silver(100_000)));

handleOlder(transaction.transactionSellUpReq, (player, { bid, id, tid, num, buyGold }) => {
  // The module goes on naming goods that were taken down by the `tid` they had before.
  const alike = stockOf(player).flatMap(({ res }) => (res.bid === bid && res.id === id ? res : []));
  const held = alike.find((it) => it.tid === tid) ?? alike.at(-1);
  const reply = list(
    player,
    { bid, id, tid: held?.tid ?? tid, num, buyGold, isGc: 0 },
    Math.floor((num * buyGold) / 100),
  );
  offersOf(player).at(-1)!.tid = tid;
  return reply;
});

handleOlder(transaction.transactionSellDownReq, (player, { pid }) => void withdraw(player, (it) => it.tid === pid));

handleOlder(transaction.transactionFinanceInfoReq, (player, { timeStr }) => ({
  values: salesOn(player, timeStr).map(
    ({ bid, goods, num, gold }) => new BusinessFinanceValue({ name: nameOf(bid, goods), num, gold }),
  ),
}));
