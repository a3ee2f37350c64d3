import { playerExp } from "@content/tables/growth.ts";
import { people } from "@content/tables/heroes.ts";
import { gold, list, silver, soul } from "@content/tables/rows.ts";
import { formation } from "./areas/formation.ts";
import { bindEquips } from "./areas/setup.ts";
import { computeEquip, computeStone, haloExp } from "./belongings.ts";
import type { Player } from "./player.ts";
import { refresh } from "./strength.ts";
import { row, table } from "./tables.ts";

// A character created on the second server starts far into the game, so that every feature can be tried at once.

export const VETERAN_SERVER = 2;
const LEVEL = 60;
const VIP = 5;

const lineup = ["关羽", "赵云", "张飞", "诸葛亮", "孙尚香", "华佗"];
const bench = ["吕布", "貂蝉", "曹操", "周瑜", "黄忠", "马超", "典韦", "郭嘉", "大乔", "黄月英"];

const startingPoints: ((player: Player) => void)[] = [];

/** Lets an area give veterans their progress in it: floors passed, a rank, tickets. */
export const forVeterans = (start: (player: Player) => void): void => void startingPoints.push(start);

const heroNamed = (player: Player, name: string) => player.own.heroes.add(people.find((it) => it.name === name)!.id)[0];

/** One hero wears stones that can be washed, and halos of which one can advance. */
function adorn({ own }: Player, heroPid: number): void {
  for (const [stone] of [5211, 5212, 5213, 5214].map((id) => own.stones.add(id))) {
    computeStone(Object.assign(stone, { heroPid, level: 10 }));
  }
  for (const [i, [halo]] of [8015, 8024, 8044, 8054].map((id) => own.halos.add(id)).entries()) {
    Object.assign(halo, { heroPid, pos: i + 1, level: i === 0 ? 60 : 3 });
    halo.expMax = haloExp(halo);
  }
}

/** The lineup is strong but below every cap, and some of its slots are empty, so that there is something to train. */
function giveHeroes(player: Player): void {
  const { heroes, equips } = player.own;
  for (const starter of [...heroes.all]) heroes.remove(starter);
  const team = lineup.map((name) => heroNamed(player, name));
  for (const [slot, { heroValue }] of team.entries()) {
    Object.assign(heroValue!, { level: 45, reliveLevel: 20 });
    const pieces = [5011, 5012, 5013, 5014, 5015, 5016].slice(0, slot < 4 ? 6 : 4);
    for (const [piece] of pieces.map((id) => equips.add(id))) {
      computeEquip(Object.assign(piece, { heroPid: heroValue!.pid, level: 20 }));
    }
  }
  adorn(player, team[2].heroValue!.pid);
  for (const name of [...bench, ...lineup]) heroNamed(player, name);
  // Spare heroes of each lower quality, as material.
  for (const quality of [2, 3, 4, 5]) {
    for (const { id } of people.filter((it) => it.quality === quality).slice(0, 5)) heroes.add(id, 2);
  }
  formation(player).setLineup(1, team);
  refresh(player, ...team);
}

function giveSpareGear({ own }: Player): void {
  for (const { id, quality, suit } of Object.values(table("JsonItemArm"))) {
    if (quality >= 2 && quality <= 6 && suit % 10 === 1) own.equips.add(id, quality < 6 ? 2 : 1);
  }
  for (const { id, quality, suit } of Object.values(table("JsonFuShi"))) {
    if (quality >= 2 && quality <= 5 && suit % 10 === 1) own.stones.add(id, quality < 4 ? 2 : 1);
  }
  for (const { id, quality } of Object.values(table("JsonZhenQi"))) if (quality <= 4) own.halos.add(id);
}

function giveItems({ own }: Player): void {
  const shards = new Set([...lineup, ...bench.slice(0, 2)].map((name) => `${name}将符`));
  for (const { id, name, gives, preview, need_item, need_item_num } of Object.values(table("JsonItemDirect"))) {
    if (name.endsWith("将符") && !shards.has(name)) continue;
    const isContainer = Boolean(gives || preview || need_item);
    own.directs.add(id, isContainer ? need_item_num + 5 : 200);
  }
  own.directs.add(12061, 5_000);
  own.directs.add(12071, 50_000);
  own.directs.add(12077, 2_000);
  own.directs.add(12083, 2_000);
  own.directs.add(12094, 5_000);
  for (const id of Object.keys(table("JsonTemperamentsFargment"))) own.fragments.add(Number(id), 60);
  for (const { id } of Object.values(table("JsonItemCatch"))) own.catchItems.add(id, 20);
  for (const { id } of Object.values(table("JsonFood"))) own.foods.add(id, 50);
}

/** Turns a new character into a veteran. */
export function makeVeteran(player: Player): void {
  Object.assign(player.record, {
    level: LEVEL,
    maxExp: playerExp(LEVEL),
    vipLv: VIP,
    vipPoint: row("JsonVipLevelup", VIP)!.need_charge,
    isNewer: 0,
    stepPoint: 0,
    catchSoul: 20_000,
    prestige: 20_000,
    medal: 20_000,
    duelSoul: 20_000,
    businessCurrency: 20_000,
    enduMax: 500,
  });
  player.give(list(gold(98_000), silver(49_980_000), soul(5_000_000)));
  giveHeroes(player);
  giveSpareGear(player);
  bindEquips(player);
  giveItems(player);
  for (const start of startingPoints) start(player);
}
