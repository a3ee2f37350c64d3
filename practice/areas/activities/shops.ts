// Activities that sell goods for gold, or for other goods.
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { puList } from "@com/server/operations/index.ts";
import { gold, item, list, range, silver, soul } from "@content/tables/rows.ts";
import { TOP_VIP } from "@content/tables/vip.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { isReady } from "../../mails.ts";
import { handle, refuse } from "../../operations.ts";
import { goodsOf, type Player } from "../../player.ts";
import { row } from "../../tables.ts";
import { claim, FOREVER, type HubActivity, headOf, named, periodOf, run, stateOf, take, taken } from "./running.ts";

const UNLIMITED = -1;

interface Shop extends HubActivity {
  /** Their ids count from 1. */
  gifts: [name: string, price: number, limit: number, rewards: string][];
}

const shop = (kind: number, days: number, desc: string, ...gifts: Shop["gifts"]): Shop =>
  run({ kind, group: "welfare", days, desc, gifts });

const packages = [
  shop(
    1061,
    1,
    "超值礼包每日限购，零点补货。",
    ["进阶礼包", 88, 2, list(item(12071, 600), silver(50000))],
    ["精炼礼包", 188, 2, list(item(12061, 300), silver(100000))],
    ["招贤礼包", 488, 1, list(item(12130, 3), item(12082, 5))],
    ["升星礼包", 688, 1, list(item(12077, 200), soul(200000))],
  ),
  shop(
    1081,
    1,
    "每日礼包，零点补货。",
    ["每日军资", 30, 1, list(silver(100000), soul(20000))],
    ["每日丹药", 60, 3, list(item(12071, 300), item(12074, 2))],
    ["每日寻宝", 120, 3, list(item(12186, 3), item(12061, 50))],
  ),
  shop(
    1082,
    7,
    "每周礼包，每七日补货。",
    ["每周招贤", 300, 2, list(item(12082, 10), silver(200000))],
    ["每周培元", 500, 2, list(item(12075, 30), item(12074, 20))],
    ["每周符石", 800, 1, list(item(12094, 3000), item(12083, 100))],
  ),
  shop(
    1083,
    30,
    "每月礼包，每三十日补货。",
    ["每月令牌", 1200, 2, list(item(12130, 10), item(12131, 5))],
    ["每月升华", 2000, 1, list(item(12072, 100), item(12077, 500))],
    ["每月名将", 5000, 1, list(item(13022, 1), item(12073, 50))],
  ),
];
const goldGifts = shop(
  1069,
  1,
  "黄金礼包限时开售，售完即止。",
  ["黄金丹匣", 200, 2, list(item(12071, 1500), item(12075, 5))],
  ["黄金宝匣", 600, 1, list(item(12131, 4), item(12061, 300))],
  ["黄金钱袋", 100, UNLIMITED, silver(200000)],
);

const giftsOf = (player: Player, it: Shop) =>
  it.gifts.map(([name, buyGold, limit, rewards], i) => {
    const buyNum = limit === UNLIMITED ? limit : limit - taken(player, it, i + 1);
    return { name, buyGold, buyNum, rewards };
  });

function sell(player: Player, it: Shop, id: number) {
  const { buyNum, buyGold, rewards } = giftsOf(player, it)[id - 1] ?? refuse("56_2_1");
  if (buyNum === 0) refuse("56_2_3");
  player.pay(gold(buyGold));
  take(player, it, id);
  return { values: player.give(rewards) };
}

handle(puList.accExcessGift, (player, request) => {
  const it = named(player, request, ...packages);
  const values = giftsOf(player, it).map(
    (gift, i) => new vo.AccExcessGiftValue({ ...gift, id: i + 1, state: gift.buyNum > 0 ? 1 : 2 }),
  );
  const { name, desc } = headOf(player, it);
  return { name, desc, endTime: periodOf(player, it.days).secondsLeft, values };
});
handle(puList.accExcessGiftBuy, (player, request) => sell(player, named(player, request, ...packages), request.id));

handle(puList.accGoldGift, (player, request) => ({
  ...headOf(player, named(player, request, goldGifts)),
  values: giftsOf(player, goldGifts).map((gift, i) => new vo.AccGoldBuyGiftValue({ ...gift, chargeId: i + 1 })),
}));
handle(puList.accGoldGiftBuy, (player, request) => sell(player, named(player, request, goldGifts), request.chargeId));

// The discount shop.

const discounts = run({ kind: 1022, group: "welfare", days: 7, desc: "折扣商品限量兑换，先到先得。" });
/** The price beside a cost of nothing but gold is a former one; beside any other it is what the exchange takes in gold. */
const exchanges: [cost: string, price: number, limit: number, rewards: string][] = [
  [gold(100), 200, 10, item(12130, 1)],
  [gold(40), 100, 20, list(item(12071, 300), silver(20000))],
  [list(item(12082, 5), silver(50000)), 0, 5, item(12131, 1)],
  [silver(200000), 60, 3, item(12077, 30)],
  // Its gold is named in both.
  [list(item(12071, 100), gold(80)), 80, 3, item(12074, 5)],
];

handle(puList.accSaleShop, (player, request) => ({
  ...headOf(player, named(player, request, discounts)),
  values: exchanges.map(([consItems, consOpNum, num, rewards], i) => {
    const cnum = num - taken(player, discounts, i + 1);
    return new vo.AccSaleShopValue({ eid: i + 1, num, cnum, consItems, consOpNum, rewards });
  }),
}));

handle(puList.accSaleShopGet, (player, { pid, eid, num }) => {
  named(player, { pid }, discounts);
  const [cost, price, limit, rewards] = exchanges[eid - 1] ?? refuse("56_2_1");
  if (num < 1 || taken(player, discounts, eid) + num > limit) refuse("56_2_3");
  const multiplied = (goods: string) => goodsOf(goods).map((it) => Object.assign(it, { num: it.num * num }));
  const namesGold = goodsOf(cost).some(({ id }) => id === ResourceType.GoldID);
  player.pay(multiplied(namesGold ? cost : list(cost, gold(price))));
  take(player, discounts, eid, num);
  return { values: player.give(multiplied(rewards)) };
});

// One package for each VIP level.

const privileges: HubActivity = run({
  kind: 1056,
  group: "welfare",
  days: FOREVER,
  icon: [RedSlot.VipGift, 14],
  tiers: privilegesOf,
});

function privilegesOf(player: Player): vo.AccVipGiftValue[] {
  return range(0, TOP_VIP).map((vip) => {
    const state = stateOf(player, privileges, vip, player.record.vipLv >= vip);
    return new vo.AccVipGiftValue({ vip, state, cost: 80 * (vip + 1), costEx: 400 * (vip + 1) });
  });
}

handle(puList.accVipGift, (player, request) => {
  named(player, request, privileges);
  return { values: privilegesOf(player) };
});

handle(puList.accVipGiftBuy, (player, { pid, vip }) => {
  named(player, { pid }, privileges);
  const { state, cost } = privilegesOf(player)[vip] ?? refuse("56_2_1");
  if (!isReady({ state })) refuse(state === 0 ? `56_2_2_${vip}` : "56_2_3");
  player.pay(gold(cost));
  return claim(player, privileges, vip, { state, rewards: row("JsonActivityVipGifts", vip)!.rewards_desc });
});
