import { RedSlot } from "@com/data/RedSlot.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { gashapon } from "@com/server/operations/index.ts";
import { HOUR_MS } from "@com/utils/durations.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { equip, gold, hero } from "@content/tables/rows.ts";
import type { ShopSummonRequest } from "@generated/proto/com/modules/gashapon/data/vo.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";
import { capacities, times } from "./bag.ts";

const [HERO, EQUIPMENT, FRIENDSHIP] = [1, 2, 3];
/** The rows of `JsonShopSummon` by type: the general pool, then the special one. */
const poolRows: Record<number, number[]> = { [HERO]: [3101, 3102], [EQUIPMENT]: [3103, 3104], [FRIENDSHIP]: [3105] };
const FREE_EVERY = 8 * HOUR_MS;
/** A special pool yields this quality or a better one at least once in so many draws. */
const guarantee = { quality: 6, draws: 10 };

const counters = () => ({ freeAt: 0, fixNum: guarantee.draws });
const state = perPlayer(() => ({ hero: counters(), equip: counters(), rigged: [] as number[] }));

/** For tests and pictures: the ids that the next draws yield. */
export const rig = (player: Player, ...ids: number[]): void => void state(player).rigged.push(...ids);

function told(player: Player, { freeAt, fixNum }: ReturnType<typeof counters>) {
  const freeTime = player.world.secondsUntil(freeAt);
  return { freeNum: freeTime === 0 ? 1 : 0, freeTime, fixNum };
}

followRedDots((player) => {
  const { hero, equip } = state(player);
  const canDraw = [HERO, EQUIPMENT].some((type) => {
    const isFree = (type === HERO ? hero : equip).freeAt <= player.world.now;
    const hasTicket = poolRows[type].some((id) => {
      const [kind, ticket] = readNumbers(row("JsonShopSummon", id)!.cost_item);
      return player.countOf(kind, ticket) > 0;
    });
    return (isFree || hasTicket) && hasRoom(player, type === EQUIPMENT, 1);
  });
  return [[RedSlot.Summon, Number(canDraw)]];
});

handle(gashapon.getGashapon, (player) => {
  const [heroes, pieces] = [told(player, state(player).hero), told(player, state(player).equip)];
  return {
    heroFreeNum: heroes.freeNum,
    heroFreeTime: heroes.freeTime,
    heroFixNum: heroes.fixNum,
    equipFreeNum: pieces.freeNum,
    equipFreeTime: pieces.freeTime,
    equipFixNum: pieces.fixNum,
  };
});

/** One id of a pool's `id#rate,…`, by their rates, among those that fit. */
function pick(pool: string, fits: (id: number) => boolean): number {
  const entries = pool
    .split(",")
    .map((it) => it.split("#").map(Number))
    .filter(([id]) => fits(id));
  let roll = Math.random() * sumOf(entries.map(([, rate]) => rate));
  for (const [id, rate] of entries) {
    roll -= rate;
    if (roll < 0) return id;
  }
  return entries[0][0];
}

function hasRoom(player: Player, isEquipment: boolean, count: number): boolean {
  const { heroes, equips } = player.own;
  const used = isEquipment ? equips.all.filter((it) => !it.heroPid).length : heroes.all.length;
  return used + count <= capacities(player)[isEquipment ? 3 : 2];
}

function charge(player: Player, request: ShopSummonRequest): void {
  const { type, isGold, num, isGoldItem } = request;
  const { cost_item, gold_cost, gold_cost_ten } = row("JsonShopSummon", poolRows[type][isGold])!;
  const { extFirst } = player.record;
  if (!isGold) expects(request, { isGoldItem: 0 });
  if (isGold && !isGoldItem) {
    player.pay(gold(num === 1 ? gold_cost : gold_cost_ten));
    return;
  }
  const isHalf = isGold === 1 && type === HERO && num === 10 && extFirst[FirstFlag.Summon] === 1;
  player.pay(times(cost_item, isHalf ? 5 : num));
  if (isHalf) extFirst[FirstFlag.Summon] = 0;
}

handle(gashapon.getGashaponReward, (player, request) => {
  const { type, isGold, num } = request;
  const pool = row("JsonShopSummon", poolRows[type]?.[isGold] ?? 0);
  if (!pool || !(isGold ? [0, 1, 10].includes(num) : num >= 1 && num <= 10)) refuse("11_4_2");
  const isEquipment = type === EQUIPMENT;
  const special = isGold ? state(player)[isEquipment ? "equip" : "hero"] : null;
  const count = num || 1;
  if (!hasRoom(player, isEquipment, count)) refuse(isEquipment ? "gashapon_equiplimit" : "gashapon_herolimit");
  if (num > 0) charge(player, request);
  else if (special!.freeAt > player.world.now) refuse("11_4_1");
  else special!.freeAt = player.world.now + FREE_EVERY;

  const isHigh = (id: number) => row(isEquipment ? "JsonItemArm" : "JsonHero", id)!.quality >= guarantee.quality;
  const values = Array.from({ length: count }, () => {
    const id = state(player).rigged.shift() ?? pick(pool.preview, (it) => special?.fixNum !== 1 || isHigh(it));
    if (special) special.fixNum = isHigh(id) ? guarantee.draws : Math.max(1, special.fixNum - 1);
    return player.give((isEquipment ? equip : hero)(id, 1))[0];
  });
  const [res] = type === FRIENDSHIP ? [] : player.give(times(pool.get_res, count));
  return { ...(special && told(player, special)), res, values };
});
