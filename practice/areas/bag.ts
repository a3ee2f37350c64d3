import { ResourceType } from "@com/data/ResourceType.ts";
import { core, formation } from "@com/server/operations/index.ts";
import type { Operation } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { item, list, silver, soul } from "@content/tables/rows.ts";
import type { DirectValue } from "@generated/proto/com/data/vo/direct.ts";
import { DUST, stoneSteps } from "../belongings.ts";
import { expects, handle, refuse, whenAccepted } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { row } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perPlayer } from "../world.ts";
import { spentOnEquip } from "./equipment.ts";
import { spentOn, takeHeroes, useUp } from "./heroes.ts";

// The player's inventory: the lists that the client requests at game entry, and the bag's operations.

/** Capacity of the bags that can be enlarged: heroes, equipment, halos and rune stones. */
export const capacities = perPlayer((): Record<number, number> => ({ 2: 100, 3: 200, 4: 100, 5: 200 }));
const CAPACITY_PER_PURCHASE = 10;
const ITEM_CAPACITY = 500;

forVeterans((player) => Object.assign(capacities(player), { 2: 150, 3: 250 }));

handle(core.doGetHero, (player) => ({ maxNum: capacities(player)[2], heroList: player.own.heroes.listed }));
handle(core.doGetEquip, (player) => ({ maxNum: capacities(player)[3], equips: player.own.equips.listed }));
handle(core.doGetDirect, ({ own }) => ({ maxNum: ITEM_CAPACITY, directs: own.directs.listed }));
handle(core.doGetHaloList, (player) => ({ maxNum: capacities(player)[4], values: player.own.halos.listed }));
handle(core.doStone, (player) => ({ maxNum: capacities(player)[5], values: player.own.stones.listed }));
handle(core.doGetCatchItem, ({ own }) => ({ items: own.catchItems.listed }));
handle(core.doGetFood, ({ own }) => ({ items: own.foods.listed }));
handle(core.doGetFragment, ({ own }) => ({ values: own.fragments.listed }));

const training = [
  core.doEquipStrength,
  core.doEquipRefine,
  formation.heroEquipOneLevel,
  core.doGetHaloUpLevel,
  core.doGetHaloRelive,
  formation.heroHalo,
  core.doStoneUpLevel,
  core.doStoneWash,
  core.doStoneWashReplace,
  formation.heroStoneFuShi,
] as Operation<Message, Message, false>[];
for (const operation of training) {
  whenAccepted(operation, ({ own, world }) => {
    if (world.takes("trainingUnpushed")) for (const shelf of [own.equips, own.halos, own.stones]) shelf.toldByReply();
  });
}

handle(core.doPlayerBagNum, (player, { type }) => {
  const capacity = capacities(player);
  if (!(type in capacity) || capacity[type] >= row("JsonCapacity", type)!.max_num) refuse("bag_expansionlimit");
  player.pay(row("JsonConsumeItem", 7012)!.info);
  capacity[type] += CAPACITY_PER_PURCHASE;
  return { orders: BigInt(capacity[type]) };
});

/** What an item gives, and what else is used up with it. */
function contentOf({ itemId }: DirectValue, minorId: number): { gives: string; price: string } {
  const { gives, preview, need_item } = row("JsonItemDirect", itemId)!;
  if (preview) return { gives: preview.split("|").find((it) => Number(it.split(",")[1]) === minorId) ?? "", price: "" };
  // Using either a chest or its key opens the chest.
  if (need_item) return { gives: gives || row("JsonItemDirect", need_item)!.gives, price: `6,${need_item},1` };
  return { gives, price: "" };
}

/** Multiplies every count. */
export const times = (rewards: string, count: number): string =>
  rewards
    .split("|")
    .map((it) => it.split(","))
    .map(([kind, id, num]) => `${kind},${id},${Number(num) * count}`)
    .join("|");

/** Free places in the bag that an item's `islimit` names. */
function roomFor(player: Player, islimit: number): number {
  const { heroes, equips, halos, stones } = player.own;
  const unworn = [equips, halos, stones][islimit - 2]?.all.filter((it) => !it.heroPid);
  return islimit ? capacities(player)[islimit + 1] - (unworn ?? heroes.all).length : Infinity;
}

/** What the items do that have no contents. */
export const itemEffects = new Map<number, (player: Player, count: number) => void>();

handle(core.doGetUseDirect, (player, { pid, num, minorId }) => {
  const stack = player.own.directs.find(pid) ?? refuse("common_notenough");
  const { itemId } = stack;
  const { need_item_num, use_level, vip_limit, islimit } = row("JsonItemDirect", itemId)!;
  const { gives, price } = contentOf(stack, minorId);
  const count = need_item_num ? Math.floor(num / need_item_num) : num;
  const effect = itemEffects.get(itemId);
  const { level, vipLv } = player.record;
  if (!(gives || effect) || count < 1 || level < use_level || vipLv < vip_limit) refuse("52_1_1");
  if (count > roomFor(player, islimit)) refuse("52_1_2");
  if (num > stack.num) refuse("common_notenough");
  // An effect that isn't needed now refuses, and nothing is used up.
  effect?.(player, count);
  player.pay(
    [`6,${itemId},${need_item_num ? count * need_item_num : count}`, price && times(price, count)]
      .filter(Boolean)
      .join("|"),
  );
  return { values: gives ? player.give(times(gives, count)) : [] };
});

/** Breaks things down, or only previews what that gives. */
function resolve(player: Player, view: number, gives: string[], remove: () => void) {
  const values = goodsOf(list(...gives)).filter((it) => it.num > 0);
  if (view !== 1) return { values };
  remove();
  return { values: player.give(values) };
}

handle(core.doResolve, (player, request) => {
  const { pids, type, view } = request;
  const { stones } = player.own;
  if (type === 1) {
    const gone = takeHeroes(player, readNumbers(pids), () => true);
    const souls = goodsOf(list(...gone.map((it) => soul(it.heroValue!.quality * 100))));
    if (view !== 1) return { values: [...souls, ...gone.flatMap((it) => spentOn(player, it))] };
    return { values: [...player.give(souls), ...useUp(player, gone)] };
  }
  expects(request, { type: 2 });
  const gone = [...new Set(readNumbers(pids))].map((pid) => stones.find(pid) ?? refuse("2_17_1"));
  if (gone.some((it) => it.heroPid > 0)) refuse("2_17_1");
  const worth = sumOf(gone.map((it) => 10 * row("JsonFuShi", it.stoneId)!.quality));
  const spent = sumOf(gone.flatMap((it) => stoneSteps(it).map(({ level, cost }) => (level < it.level ? cost : 0))));
  return resolve(player, view, [item(DUST, worth + spent)], () => player.useUp(stones, gone));
});

handle(core.doResolveEquip, (player, { pids, view }) => {
  const { equips } = player.own;
  const gone = [...new Set(readNumbers(pids))].map((pid) => equips.find(pid) ?? refuse("2_5_1"));
  if (gone.some((it) => it.heroPid > 0)) refuse("2_5_1");
  const worth = sumOf(gone.map((it) => row("JsonItemArm", it.equipId)!.quality ** 2));
  const gives = [silver(worth * 500), item(ResourceType.EquipRefineItemId, worth), ...gone.flatMap(spentOnEquip)];
  return resolve(player, view, gives, () => player.useUp(equips, gone));
});
