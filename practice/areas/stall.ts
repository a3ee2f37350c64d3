import { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/index.ts";
import { DAY_MS, DAY_SECONDS } from "@com/utils/durations.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { gold, silver } from "@content/tables/rows.ts";
import {
  BusinessFinanceValue,
  type BusinessSellUpRequest,
  BusinessValue,
} from "@generated/proto/com/data/vo/transaction.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { happens } from "../chance.ts";
import { eachMinutes } from "../clock.ts";
import { sendMail } from "../mails.ts";
import {
  accounts,
  feeOf,
  type Grade,
  handOver,
  hasPass,
  isTradable,
  type Listing,
  listings,
  offer,
  passHeldUntil,
  priceOf,
  sell,
  sendGoods,
  shownAs,
} from "../market.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, row } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { purchasesLeft } from "./market.ts";

// The player's own shop, whose goods the neighbours buy.

const OPENING_PRICE = silver(3000000);
export const DAILY_FEE = 10_000;
const MOST_SHELVES = 10;
const OFFERED_FOR = 3 * DAY_MS;

export const stall = perPlayer(() => ({ openedAt: 0, paidAt: 0, shelves: 4, hasCustomers: true }));

/** For tests: the neighbours leave this player's listings alone. */
export function keepNeighboursAway(player: Player): void {
  stall(player).hasCustomers = false;
}

export const offersOf = (player: Player): Listing[] => listings(player.world).filter((it) => it.seller === player);

/** For tests: for each of the player's offers, whether the system buys what nobody else does. */
export const recycles = (player: Player): boolean[] => offersOf(player).map((it) => it.isRecycled);

/** The fee for the unpaid days. */
function arrears(player: Player): number {
  const { openedAt, paidAt } = stall(player);
  if (openedAt === 0 || hasPass(player)) return 0;
  // The days of the pass are free.
  return player.world.daysSince(Math.max(paidAt, passHeldUntil(player))) * DAILY_FEE;
}

handle(core.doBusinessInfo, (player) => ({
  isOpen: stall(player).openedAt > 0 ? 1 : 0,
  passcheckDay: hasPass(player) ? Math.ceil(player.record.enduLeftTime / DAY_SECONDS) : 0,
  arrearsNum: arrears(player),
  cnum: purchasesLeft(player),
  isGc: 1,
}));

handle(core.doSellOpen, (player) => openStall(player, OPENING_PRICE));

export function openStall(player: Player, price: string): void {
  if (stall(player).openedAt > 0) refuse("28_9_1");
  player.pay(price);
  const { now } = player.world;
  Object.assign(stall(player), { openedAt: now, paidAt: now });
}

handle(core.doBusionessQf, (player) => {
  player.pay(silver(arrears(player)));
  stall(player).paidAt = player.world.now;
});

handle(core.doOpenGz, (player) => {
  const state = stall(player);
  if (state.shelves >= MOST_SHELVES) refuse("28_7_1");
  const [kind, id, count] = readNumbers(row("JsonConsumeItem", 7014)!.info);
  player.pay(`${kind},${id},${count * (state.shelves - 3)}`);
  state.shelves++;
});

/** What the player could offer: nothing that is bound, nor what was trained, which no listing could tell. */
export function stockOf({ own }: Player): ({ res: ResourceValue } & Grade)[] {
  const free = own.equips.all.filter((it) => !it.heroPid && !it.isBind && it.level === 1 && !it.refineLevel);
  const pieces = free.map(({ pid: tid, equipId: id, strength, strengthAttr: params }) => ({
    res: new ResourceValue({ bid: 1, id, num: 1, tid }),
    strength,
    params: params ?? "",
  }));
  const items = own.directs.all.map(({ pid: tid, itemId: id, num }) => ({
    res: new ResourceValue({ bid: 6, id, num, tid }),
    strength: 0,
    params: "",
  }));
  return [...pieces, ...items].filter(({ res }) => isTradable(res.bid, res.id));
}

handle(core.doBusinessSellInfo, (player) => ({
  openTime: Math.floor(stall(player).openedAt / 1000),
  fee: hasPass(player) ? 0 : DAILY_FEE,
  upNum: stall(player).shelves,
  upValues: stockOf(player).map((it) => new BusinessValue(it)),
  sellValues: offersOf(player).map(shownAs),
}));

handle(core.doBusGlod, (player, { id }) => {
  const bid = isTradable(6, id) ? 6 : 1;
  if (!isTradable(bid, id)) refuse("28_5_1");
  const { usual, lowest, highest } = priceOf(bid, id);
  const recycled = bid === 1 && player.world.takes("piecesUnwanted") ? 0 : priceOf(bid, id).recycled;
  return { gold: BigInt(usual), silver: BigInt(highest), orders: BigInt(lowest), coldTime: BigInt(recycled) };
});

handle(core.doBusSellUp, (player, request) => {
  if (arrears(player) > 0) refuse("28_5_3");
  return list(player, request, feeOf(player, request.num * request.buyGold));
});

type Order = Pick<BusinessSellUpRequest, "bid" | "id" | "tid" | "num" | "buyGold" | "isGc">;

export function list(player: Player, { bid, id, tid, num, buyGold: price, isGc }: Order, fee: number) {
  const stock = stockOf(player).find(({ res }) => res.bid === bid && res.id === id && res.tid === tid);
  if (!stock || num < 1 || num > stock.res.num) refuse("28_5_1");
  if (stall(player).openedAt === 0) refuse("28_5_2");
  if (offersOf(player).length >= stall(player).shelves) refuse("28_5_4");
  const { lowest, highest } = priceOf(bid, id);
  if (price < lowest || price > highest) refuse("28_5_5");
  // Listed goods aren't used up: they are the player's until somebody buys them.
  if (bid === 1) player.own.equips.remove(player.own.equips.find(tid)!);
  else player.own.directs.take(id, num);
  const { now } = player.world;
  const { strength, params } = stock;
  const goods = { bid, goods: id, tid, num, grade: { strength, params } };
  const listing = offer({ seller: player, ...goods, price, fee, time: now, isRecycled: isGc === 1 });
  listings(player.world).push(listing);
  return { orders: BigInt(listing.id), coldTime: BigInt(Math.floor(now / 1000)) };
}

function takeDown(listing: Listing): void {
  const all = listings(listing.seller.world);
  all.splice(all.indexOf(listing), 1);
}

handle(core.doBusSellDown, (player, { pid }) => withdraw(player, (it) => it.id === pid));

/** A hundredth of what the goods were offered for. */
const withdrawalFee = ({ num, price }: Listing): number => Math.floor((num * price) / 100);

export function withdraw(player: Player, matches: (listing: Listing) => boolean) {
  const listing = offersOf(player).find(matches) ?? refuse("28_2_6");
  player.pay(gold(withdrawalFee(listing)));
  takeDown(listing);
  return { orders: BigInt(handOver(player, listing, listing.num)) };
}

export function salesOn(player: Player, timeStr: string | null) {
  const [year, month, day] = (timeStr ?? "").slice(0, 10).split("-").map(Number);
  const wanted = new Date(year, month - 1, day).toDateString();
  return accounts(player).filter(({ time }) => new Date(time).toDateString() === wanted);
}

handle(core.doBill, (player, { timeStr }) => {
  const sales = salesOn(player, timeStr);
  return {
    values: sales.map(({ bid, goods: itemId, num, gold }) => new BusinessFinanceValue({ bid, itemId, num, gold })),
  };
});

/** Cheaper offers sell sooner. */
eachMinutes(1, (player) => {
  for (const listing of offersOf(player)) {
    const { bid, goods, num, price, time, isRecycled } = listing;
    const { usual, recycled, accepted } = priceOf(bid, goods);
    const hasBuyer = stall(player).hasCustomers && price <= accepted && happens((30 * usual) / price);
    if (hasBuyer) sell(listing, num);
    else if (player.world.now < time + OFFERED_FOR) continue;
    else if (isRecycled) sendMail(player, 5, "货物无人问津，已由系统回收。", gold(recycled * num));
    else sendGoods(player, "货物无人问津，现已退还。", listing, num);
    takeDown(listing);
  }
});

const PASS_OPENING = 71;

// No request tells that the offer was looked at, so each entry brings the dot back.
followRedDots((player) => [[RedSlot.TradeCard, Number(hasOpened(player, PASS_OPENING) && !hasPass(player))]]);
