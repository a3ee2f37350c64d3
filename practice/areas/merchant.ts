import { mysteriousShop } from "@com/server/operations/index.ts";
import { HOUR_MS } from "@com/utils/durations.ts";
import { anyOf } from "@com/utils/lists.ts";
import { businessCurrency, equip, food, gold, item, silver, soul } from "@content/tables/rows.ts";
import { CommodityInfo, MysteryShopType } from "@generated/proto/com/modules/mysteriousShop/data/vo.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { perDay, perPlayer } from "../world.ts";

const SLOTS = 8;
const MOST_FREE = 3;
const FREE_EVERY = 2 * HOUR_MS;
const MOST_A_DAY = 10;

const slots = [1, 2, 3, 4, 5, 6];
/** The shop types from 1 on, with all that each may have in stock and its price. */
const shops: { name: string; stock: [goods: string, price: string][] }[] = [
  {
    name: "杂货",
    stock: [
      [item(12082, 1), gold(60)],
      [item(12130, 1), gold(200)],
      [item(12186, 2), gold(60)],
      [item(12131, 1), gold(140)],
      [item(12071, 200), silver(25_000)],
      [item(12061, 20), silver(40_000)],
      [item(12077, 10), gold(35)],
      [item(12072, 5), gold(80)],
      [item(12094, 200), gold(50)],
      [item(12083, 100), gold(50)],
      [food(30003, 2), silver(15_000)],
      [soul(20_000), silver(30_000)],
      [item(12073, 2), businessCurrency(50)],
      [item(12131, 2), businessCurrency(100)],
    ],
  },
  {
    name: "兵甲",
    stock: slots.flatMap((slot): [string, string][] => [
      [equip(4010 + slot, 1), silver(150_000)],
      [equip(5010 + slot, 1), gold(600)],
    ]),
  },
];

function newBoard(shopType: number): CommodityInfo[] {
  const left = [...shops[shopType - 1].stock];
  return Array.from({ length: SLOTS }, (_, i) => {
    const [[commodityType, price]] = left.splice(left.indexOf(anyOf(left)), 1);
    return new CommodityInfo({ placeId: i + 1, commodityType, price, isBuy: 0 });
  });
}

/** `fullAt` is the time at which all free refreshes are back. */
const visit = perPlayer(() => ({ fullAt: 0 }));
const today = perDay(() => ({ refreshes: 0, paid: 0, boards: shops.map((_, i) => newBoard(i + 1)) }));

const boardOf = (player: Player, shopType: number) => today(player).boards[shopType - 1] ?? refuse("40_1_1");

function offer(player: Player, shopType: number) {
  const wait = Math.max(0, visit(player).fullAt - player.world.now);
  return {
    maxRefreshNumToday: MOST_A_DAY,
    refreshNumToday: today(player).refreshes,
    maxRefreshNumFree: MOST_FREE,
    refreshNumFree: MOST_FREE - Math.ceil(wait / FREE_EVERY),
    addFreeTime: wait && Math.ceil((wait % FREE_EVERY || FREE_EVERY) / 1000),
    refreshNeedGold: 20 + 10 * today(player).paid,
    commodityInfo: boardOf(player, shopType),
  };
}

handle(mysteriousShop.MysteriousShopInfoReq, (player, { shopType }) => {
  // The merchant's own current shop, whichever the player has looked at.
  const nowShopId = shopType || 1;
  const reply = offer(player, nowShopId);
  const mysteryShopType = shops.map(({ name }, i) => new MysteryShopType({ shopType: i + 1, shopTypeName: name }));
  return { ...reply, nowShopId, mysteryShopType };
});

handle(mysteriousShop.MysteriousShopRefreshReq, (player, { shopType }) => {
  const { refreshNumFree, refreshNeedGold } = offer(player, shopType);
  const day = today(player);
  if (refreshNumFree > 0) {
    visit(player).fullAt = Math.max(visit(player).fullAt, player.world.now) + FREE_EVERY;
  } else {
    if (day.refreshes >= MOST_A_DAY) refuse("今日刷新已达上限");
    player.pay(gold(refreshNeedGold));
    day.paid++;
  }
  day.refreshes++;
  day.boards[shopType - 1] = newBoard(shopType);
  return offer(player, shopType);
});

handle(mysteriousShop.MysteriousShopBuyReq, (player, { shopType, placeId }) => {
  const goods = boardOf(player, shopType)[placeId - 1] ?? refuse("56_2_1");
  if (goods.isBuy) refuse("您已经购买过该商品");
  player.pay(goods.price!);
  goods.isBuy = 1;
  return { values: player.give(goods.commodityType!) };
});
