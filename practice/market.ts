import { ResourceType } from "@com/data/ResourceType.ts";
import { anyOf } from "@com/utils/lists.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { computeEquip, shelfOf } from "./belongings.ts";
import { happens } from "./chance.ts";
import { newId } from "./ids.ts";
import { mailbox, parcels, sendMail } from "./mails.ts";
import { neighbours } from "./neighbours.ts";
import { goodsOf, type Player } from "./player.ts";
import { row, table } from "./tables.ts";
import { perPlayer, perWorld, type World } from "./world.ts";

const EQUIP = 1;
const ITEM = 6;
const TRADE_MAIL = 5;

/** A piece's special grade and what that adds in percent. A listing tells nothing else of a piece but its kind. */
export type Grade = Pick<BusinessValue, "strength" | "params">;

const PLAIN: Grade = { strength: 0, params: "" };

/** A listing: a simulated player's in a town's market, or a real player's. */
export interface Listing {
  id: number;
  seller: Player;
  bid: number;
  goods: number;
  /** The stack or piece that the goods come from; 0 = none that a client knows. */
  tid: number;
  num: number;
  grade: Grade;
  /** Unit price in gold. */
  price: number;
  /** Before a reduction. */
  formerPrice?: number;
  /** What the market keeps for the units that are left, as it was settled at listing. */
  fee: number;
  time: number;
  /** Whether the system buys the goods if nobody else does. */
  isRecycled: boolean;
}

/** What may be traded. */
export const isTradable = (bid: number, id: number): boolean => tradables[bid]?.includes(id) ?? false;

/** Prices of single things that a shop sells for gold, by "kind,id". */
const shopPrices = new Map(
  Object.values(table("JsonShop")).flatMap(({ gold_cost, purchase_things }): [string, number][] => {
    const [[cost], [thing]] = [goodsOf(gold_cost), goodsOf(purchase_things)];
    return cost.id === ResourceType.GoldID ? [[`${thing.bid},${thing.id}`, cost.num / thing.num]] : [];
  }),
);

/** The unit value, from the shops' prices or else from the quality, and the price range allowed for listings. */
export function priceOf(bid: number, id: number) {
  const { quality } = (bid === EQUIP ? row("JsonItemArm", id) : row("JsonItemDirect", id))!;
  const inShops = shopPrices.get(`${bid},${id}`);
  const usual = Math.ceil(inShops ?? 5 * quality ** 2);
  return {
    usual,
    lowest: Math.ceil(usual / 2),
    highest: usual * 2,
    recycled: Math.ceil(usual / 4),
    /** Nobody pays more than a shop asks, or its goods could be sold at a profit without end. */
    accepted: inShops ?? usual * 2,
  };
}

export const offer = (listing: Omit<Listing, "id">): Listing => ({ id: newId(), ...listing });

/** By kind of goods. */
const tradables: Record<number, number[]> = {
  [EQUIP]: Object.values(table("JsonItemArm")).flatMap((it) => (it.isSubmit ? it.id : [])),
  [ITEM]: Object.values(table("JsonItemDirect")).flatMap((it) => (it.isSubmit ? it.id : [])),
};

const grades = Object.keys(table("JsonWorldEquip")).map((key): Grade => ({ strength: +key, params: `${8 * +key}` }));

function stockOf(seller: Player): Listing[] {
  return [ITEM, EQUIP, ITEM, EQUIP, ITEM, EQUIP, ITEM, EQUIP].map((bid) => {
    const goods = anyOf(tradables[bid]);
    const { usual, lowest, highest } = priceOf(bid, goods);
    const price = Math.ceil(lowest + Math.random() * (highest - lowest));
    const num = bid === EQUIP ? 1 : 1 + Math.floor(Math.random() * 20);
    const grade = bid === EQUIP && happens(50) ? anyOf(grades) : PLAIN;
    const prices = { price, formerPrice: Math.max(price, usual), fee: 0 };
    return offer({ seller, bid, goods, tid: 0, num, grade, ...prices, time: seller.world.now, isRecycled: false });
  });
}

/** Everything on offer in the world. */
export const listings = perWorld((world: World): Listing[] => neighbours(world).flatMap(stockOf));

export function shownAs({ id, bid, goods, tid, num, grade, price, formerPrice = 0, time }: Listing): BusinessValue {
  const res = new ResourceValue({ bid, id: goods, num, tid });
  const inTime = Math.floor(time / 1000);
  return new BusinessValue({ upPid: id, buyGold: price, originalPrice: formerPrice, inTime, ...grade, res });
}

/** A sale, as the seller's accounts list it. */
export const accounts = perPlayer((): { time: number; bid: number; goods: number; num: number; gold: number }[] => []);

/** `countedAt` is when the record's time of the pass was right. */
const passClock = perPlayer(({ world }) => ({ countedAt: world.now, heldUntil: 0 }));

/** Whether the trading pass holds by now. */
export function hasPass(player: Player): boolean {
  const { record, world } = player;
  const clock = passClock(player);
  const seconds = Math.floor((world.now - clock.countedAt) / 1000);
  if (record.endurace === 1) {
    clock.heldUntil = clock.countedAt + 1000 * Math.min(seconds, record.enduLeftTime);
    record.enduLeftTime = Math.max(0, record.enduLeftTime - seconds);
    record.endurace = Number(record.enduLeftTime > 0);
  }
  clock.countedAt += 1000 * seconds;
  return record.endurace === 1;
}

/** Until when the last pass has held, or the present one so far. */
export const passHeldUntil = (player: Player): number => passClock(player).heldUntil;

export const feeOf = (seller: Player, total: number): number =>
  hasPass(seller) ? Math.max(1, Math.floor((total * 4) / 100)) : Math.ceil((total * 8) / 100);

export const nameOf = (bid: number, id: number): string =>
  (bid === EQUIP ? row("JsonItemArm", id) : row("JsonItemDirect", id))!.name;

/** The seller gets what is left after these units' share of the fee. */
export function sell(listing: Listing, num: number): void {
  const { seller, bid, goods, price } = listing;
  const total = num * price;
  const fee = Math.round((listing.fee * num) / listing.num);
  listing.fee -= fee;
  listing.num -= num;
  accounts(seller).push({ time: seller.world.now, bid, goods, num, gold: total });
  sendMail(
    seller,
    TRADE_MAIL,
    `您的${nameOf(bid, goods)}售出${num}件，扣除手续费${fee}元宝。`,
    `9,${ResourceType.GoldID},${total - fee}`,
  );
}

/** Gives goods of a listing as they were listed, and returns their pid. */
export function handOver(player: Player, { bid, goods, grade }: Listing, num: number): number {
  const [thing] = shelfOf(player.own, bid)!.add(goods, num);
  if (bid === EQUIP) {
    const { strength, params: strengthAttr } = grade;
    computeEquip(Object.assign(thing as unknown as EquipValue, { strength, strengthAttr, isBind: 0 }));
  }
  return thing.pid;
}

export function sendGoods(player: Player, text: string, listing: Listing, num: number): void {
  sendMail(player, TRADE_MAIL, text, `${listing.bid},${listing.goods},${num}`);
  parcels.set(mailbox(player)[0], () => handOver(player, listing, num));
}
