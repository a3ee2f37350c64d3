import { ResourceType } from "@com/data/ResourceType.ts";
import { isUntrained } from "@com/data/stores/bags.ts";
import { isUntouched } from "@com/data/stores/heroes.ts";
import { synthesis } from "@com/server/operations/index.ts";
import { anyOf, readNumbers } from "@com/utils/lists.ts";
import { people } from "@content/tables/heroes.ts";
import { equip, gold } from "@content/tables/rows.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { computeEquip } from "../belongings.ts";
import { heroState } from "../heroes.ts";
import { handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { refresh } from "../strength.ts";
import { row, table } from "../tables.ts";
import { times } from "./bag.ts";
import { spentOnEquip } from "./equipment.ts";
import { giveAny, heroOf, takeHeroes, useUp } from "./heroes.ts";

// Five spare things of one quality become one of the next; a recast gives back what training has cost.

const SET_SIZE = 5;
const MOST_MERGES = 40;
const BATCH_VIP = 7;
const [HEROES, EQUIPS, STONES] = [1, 2, 4];

interface Spare {
  pid: number;
  quality: number;
  /** Whether it has nothing that its kind doesn't have by itself. */
  isOrdinary: boolean;
  remove(): void;
}

interface Kind {
  bid: number;
  spare(player: Player): Spare[];
  /** What a merge can make. */
  results(): { id: number; quality: number }[];
  /** From this quality on, a batch is for VIPs. */
  vipQuality: number;
}

function isOrdinaryHero({ intimacyExp, heroValue }: HeroInfo): boolean {
  const { id, qualifications, grownvalue, cha } = heroValue!;
  const gains = [intimacyExp, ...readNumbers(grownvalue), ...readNumbers(cha).slice(1)];
  return gains.every((it) => it === 0) && qualifications <= row("JsonHero", id)!.hero_star;
}

const kinds: Record<number, Kind | undefined> = {
  [HEROES]: {
    bid: ResourceType.HeroBid,
    spare: (player) =>
      player.own.heroes.all
        .filter((it) => it.state === heroState.free && isUntouched(it))
        .map((it) => ({
          pid: it.heroValue!.pid,
          quality: it.heroValue!.quality,
          isOrdinary: isOrdinaryHero(it),
          remove: () => useUp(player, [it]),
        })),
    results: () => people,
    vipQuality: 5,
  },
  [EQUIPS]: {
    bid: ResourceType.EquipBid,
    spare: (player) =>
      player.own.equips.all
        .filter((it) => !it.heroPid && isUntrained(it))
        .map((it) => ({
          pid: it.pid,
          quality: row("JsonItemArm", it.equipId)!.quality,
          isOrdinary: !it.strength,
          remove: () => player.useUp(player.own.equips, [it]),
        })),
    results: () => Object.values(table("JsonItemArm")),
    vipQuality: 5,
  },
  [STONES]: {
    bid: ResourceType.StoneBid,
    spare: (player) =>
      player.own.stones.all
        .filter((it) => !it.heroPid && it.level <= 1)
        .map((it) => ({
          pid: it.pid,
          quality: row("JsonFuShi", it.stoneId)!.quality,
          isOrdinary: true,
          remove: () => player.useUp(player.own.stones, [it]),
        })),
    results: () => Object.values(table("JsonFuShi")),
    vipQuality: 4,
  },
};

const kindOf = (type: number): Kind => kinds[type] ?? refuse("9_1_1");

/** Returns the ids of what was made. */
function merge(player: Player, type: number, used: readonly Spare[], merges: number): number[] {
  const { bid, results } = kindOf(type);
  if (merges < 1 || used.length !== merges * SET_SIZE) refuse("9_1_1");
  const [{ quality }] = used;
  if (used.some((it) => it.quality !== quality)) refuse("9_1_1");
  const price = Object.values(table("JsonSynthesis")).find((it) => it.type === type && it.before_num === quality);
  const better = results().filter((it) => it.quality === quality + 1);
  if (!price || better.length === 0) refuse("9_1_2");
  player.pay(times(price.cost, merges));
  for (const it of used) it.remove();
  const made = Array.from({ length: merges }, () => anyOf(better).id);
  for (const id of made) player.give(`${bid},${id},1`);
  return made;
}

handle(synthesis.synthesis, (player, { pids, type }) => {
  const spare = kindOf(type).spare(player);
  const used = [...new Set(readNumbers(pids))].map((pid) => spare.find((it) => it.pid === pid) ?? refuse("9_1_1"));
  const [id] = merge(player, type, used, 1);
  return type === HEROES ? { heroId: id } : type === EQUIPS ? { equipId: id } : { stoneId: id };
});

handle(synthesis.synthesisbatch, (player, { quality, type, num }) => {
  const { spare, vipQuality } = kindOf(type);
  if (num > MOST_MERGES) refuse("synthesis_numMax");
  if (quality >= vipQuality && player.record.vipLv < BATCH_VIP) refuse("bag_vip");
  const fitting = spare(player).filter((it) => it.quality === quality);
  if (!player.world.takes("anyMaterial")) fitting.sort((a, b) => Number(b.isOrdinary) - Number(a.isOrdinary));
  const used = fitting.slice(0, num * SET_SIZE);
  const ids = merge(player, type, used, num);
  const made = type === HEROES ? { heroIds: ids } : type === EQUIPS ? { equipIds: ids } : { stoneIds: ids };
  return { ...made, deletePids: used.map((it) => it.pid) };
});

function payForRecast(player: Player, type: number, quality: number): void {
  const price = Object.values(table("JsonSynthesisRecast")).find(
    (it) => it.recast_type === type && it.quality === quality,
  );
  player.pay(gold((price ?? refuse("9_1_1")).costgold));
}

/** A push can't lower a level, so the hero is replaced by a new one with the same stars and character. */
function recastHero(player: Player, pid: number) {
  const [old] = takeHeroes(player, [pid], () => true);
  const { id, quality, qualifications, cha } = old.heroValue!;
  if (isUntouched(old)) refuse("9_3_1");
  payForRecast(player, HEROES, quality);
  const spent = useUp(player, [old]);
  const [reborn] = player.own.heroes.add(id);
  Object.assign(reborn.heroValue!, { quality, qualifications, cha });
  refresh(player, reborn);
  return [...goodsOf(`${ResourceType.HeroBid},${id},1`), ...spent];
}

function recastEquip(player: Player, pid: number) {
  const { equips } = player.own;
  const old = equips.find(pid) ?? refuse("2_5_1");
  if (old.heroPid) refuse("9_1_1");
  if (isUntrained(old)) refuse("9_3_1");
  payForRecast(player, EQUIPS, row("JsonItemArm", old.equipId)!.quality);
  const refunds = spentOnEquip(old);
  computeEquip(Object.assign(old, { level: 1, refineLevel: 0 }));
  return [...goodsOf(equip(old.equipId, 1)), ...giveAny(player, ...refunds)];
}

handle(synthesis.synthesisrecast, (player, { pids, type }) => {
  const [pid, ...more] = readNumbers(pids);
  if (more.length > 0 || (type !== HEROES && type !== EQUIPS)) refuse("9_1_1");
  return { values: type === HEROES ? recastHero(player, pid) : recastEquip(player, pid) };
});

/** Gives a trained hero who is in no lineup and wears a weapon; for tests. Returns the hero's pid. */
export function giveRetired(player: Player, id: number, training: Partial<HeroValue>): number {
  const { pid } = Object.assign(player.own.heroes.add(id)[0].heroValue!, training);
  player.own.equips.add(3011)[0].heroPid = pid;
  refresh(player, heroOf(player, pid));
  return pid;
}
