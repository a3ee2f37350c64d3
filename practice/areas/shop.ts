import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { FirstFlag, getsStoneGift } from "@com/data/UserValue.ts";
import { core } from "@com/server/operations/index.ts";
import { HOUR_MS } from "@com/utils/durations.ts";
import { gold, silver } from "@content/tables/rows.ts";
import { ShopItemValue, ShopSilverValue, ShopValue } from "@generated/proto/com/data/vo/shop.ts";
import { eachSecond } from "../clock.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { lightRedDot } from "../redDots.ts";
import { row, table, vipOf } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";
import { times } from "./bag.ts";
import { hourlySilver } from "./campaign.ts";

/** Purchase counts by goods: in total, and today. */
const ever = perPlayer(() => new Map<number, number>());
const today = perDay(() => new Map<number, number>());

/** How often the player has bought something in the period that its limit applies to. */
function boughtOf(player: Player, id: number): number {
  const isDaily = row("JsonShop", id)!.times_limit_every > 0;
  return (isDaily ? today : ever)(player).get(id) ?? 0;
}

const isGift = ({ record }: Player, goods: string): boolean =>
  goods.startsWith(`${ResourceType.StoneBid},`) &&
  getsStoneGift(record.extFirst, record.level, row("JsonOpenConditions", 16)!.open_point);

handle(core.doGetShop, (player) => {
  const goods = Object.values(table("JsonShop"));
  const types = [...new Set(goods.map((it) => it.purchase_type))].sort((a, b) => a - b);
  const itemsOf = (type: number) =>
    goods
      .filter((it) => it.purchase_type === type)
      .map(({ id }) => new ShopItemValue({ id, bnum: boughtOf(player, id) }));
  return { values: types.map((type) => new ShopValue({ type, index: type, items: itemsOf(type) })) };
});

handle(core.doGetBuyShop, (player, { id, num, type }) => {
  const goods = row("JsonShop", id);
  if (!goods?.is_show || goods.purchase_type !== type || num < 1) refuse("56_2_1");
  if (player.record.vipLv < goods.limit_vip) refuse(`56_2_2_${goods.limit_vip}`);
  const limit = goods.times_limit_every || goods.times_limit;
  if (limit > 0 && boughtOf(player, id) + num > limit) refuse("56_2_3");
  if (num === 1 && isGift(player, goods.purchase_things)) player.record.extFirst[FirstFlag.Shop] = 0;
  else player.pay(times(goods.gold_cost, num));
  for (const bought of [ever(player), today(player)]) bought.set(id, (bought.get(id) ?? 0) + num);
  return { bnum: boughtOf(player, id), values: player.give(times(goods.purchase_things, num)) };
});

/** The silver exchange: what each offer gives, in hours of idle earnings, and its price in gold. */
const offers = [
  { id: 1, hours: 1, gold: 0, vip: 0 },
  { id: 2, hours: 4, gold: 20, vip: 0 },
  { id: 3, hours: 24, gold: 100, vip: 3 },
];
const FREE_EVERY = 4 * HOUR_MS;

const free = perPlayer(() => ({ nextAt: 0 }));
const exchanges = perDay(() => new Map<number, number>());

function silverOffers(player: Player): ShopSilverValue[] {
  const wait = player.world.secondsUntil(free(player).nextAt);
  return offers.map(({ id, hours, gold, vip }) => {
    const buyNum = exchanges(player).get(id) ?? 0;
    const isOpen = id !== 1 || wait === 0;
    const num = hourlySilver(player) * hours;
    const price = player.world.takes("risingPrices") ? gold * (1 + buyNum) : gold;
    return new ShopSilverValue({
      id,
      num,
      gold: price,
      buyNum,
      vip,
      state: isOpen ? 1 : 0,
      ctime: id === 1 ? wait : 0,
    });
  });
}

eachSecond((player) => {
  const isBack = player.record.extIcon[RedSlot.Silver] === 0 && player.world.now >= free(player).nextAt;
  if (isBack) lightRedDot(player, RedSlot.Silver);
});

handle(core.doGetShopSilver, (player) => ({ values: silverOffers(player) }));

handle(core.doGetBuyShopSilver, (player, { id }) => {
  const offer = silverOffers(player).find((it) => it.id === id) ?? refuse("56_2_1");
  if (player.record.vipLv < offer.vip) refuse(`56_2_2_${offer.vip}`);
  if (offer.state !== 1) refuse("shop_notreceive");
  if (id !== 1 && offer.buyNum >= vipOf(player).Goldcoin_time) refuse("shop_nonetimes");
  player.pay(gold(offer.gold));
  if (id === 1) {
    free(player).nextAt = player.world.now + FREE_EVERY;
    player.record.extIcon[RedSlot.Silver] = 0;
  }
  exchanges(player).set(id, offer.buyNum + 1);
  return { values: player.give(silver(offer.num)) };
});
