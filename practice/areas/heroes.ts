import { isUntouched } from "@com/data/stores/heroes.ts";
import { FIXED_CHARACTER_GOLD, intimacyGold } from "@com/global/formation/prices.ts";
import { reliveGains, reliveItems, SILVER_AN_ITEM } from "@com/global/formation/relive.ts";
import { formation } from "@com/server/operations/index.ts";
import { decode } from "@com/server/wire/index.ts";
import { readNumbers, sumOf } from "@com/utils/lists.ts";
import { randRange } from "@com/utils/Mathf.ts";
import { heroSoul } from "@content/tables/growth.ts";
import { food, gold, item, list, range, silver, soul } from "@content/tables/rows.ts";
import { HeroInfo, type HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { heroState } from "../heroes.ts";
import { expects, handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { refresh, statsOf, strengthen } from "../strength.ts";
import { row } from "../tables.ts";
import { perPlayer } from "../world.ts";

const TOP_RELIVE = 150;
export const ADVANCE_ITEM = 12071;
export const GROWTH_ITEM = 12075;
/** The `type` of an advance; a preview has 0. */
const ADVANCE = 4;
/** The `type` of the evolve request: it adds a star, or changes the hero's form. */
const [NEXT_STAR, NEXT_FORM] = [1, 2];

export const heroOf = (player: Player, pid: number): HeroInfo => player.own.heroes.find(pid) ?? refuse("2_2_1");

/** A hero's six attributes, for tests to compare with what the client shows. */
export function valuesOf(player: Player, pid: number): number[] {
  const { hp, pattack, mattack, pdef, mdef, speed } = statsOf(heroOf(player, pid));
  return [hp, pattack, mattack, pdef, mdef, speed].map(Number);
}

/** Previews a hero's attributes after a change, without applying it. The client knows which hero it has asked about. */
function preview(player: Player, hero: HeroInfo, change: (value: HeroValue) => void) {
  const copy = decode(HeroInfo, hero.toBytes());
  change(copy.heroValue!);
  strengthen(player, copy);
  const { pid: _, ...stats } = statsOf(copy);
  return stats;
}

/** Heroes used as material must be unassigned, untrained, and each named once. */
export function takeHeroes(player: Player, pids: readonly number[], fits: (hero: HeroInfo) => boolean): HeroInfo[] {
  const heroes = [...new Set(pids)].map((pid) => heroOf(player, pid));
  if (heroes.length < pids.length || !heroes.every((it) => it.state === heroState.free && fits(it))) refuse("2_9_1");
  return heroes;
}

/** Their equipment returns to the bag. Gives back what was spent on them. */
export function useUp(player: Player, heroes: readonly HeroInfo[]): ResourceValue[] {
  const { own } = player;
  const pids = heroes.map((it) => it.heroValue!.pid);
  for (const shelf of [own.equips, own.halos, own.stones]) {
    for (const thing of shelf.all) if (pids.includes(thing.heroPid)) thing.heroPid = 0;
  }
  player.useUp(own.heroes, heroes);
  return player.give(heroes.flatMap((it) => spentOn(player, it)));
}

export const soulFor = (level: number, levels: number): number =>
  sumOf(Array.from({ length: levels }, (_, i) => heroSoul(level + i)));

handle(formation.heroLevelUp, (player, { pid, num, ischeck }) => {
  const hero = heroOf(player, pid);
  const value = hero.heroValue!;
  const room = player.record.level - value.level;
  const costs = { oneCost: heroSoul(value.level), moreCost: soulFor(value.level, room > 0 ? Math.min(5, room) : 5) };
  if (ischeck === 1) {
    const level = value.level + num;
    return { level, ...preview(player, hero, (it) => (it.level = level)), ...costs };
  }
  let levels = Math.min(num, room);
  if (levels < 1) refuse("2_3_1");
  // As many levels as the hero soul pays for.
  while (levels > 1 && soulFor(value.level, levels) > player.countOf(9, 99903)) levels--;
  player.pay(soul(soulFor(value.level, levels)));
  value.level += levels;
  player.deeds.report("levelHero", levels);
  refresh(player, hero);
  return { level: value.level, ...statsOf(hero), ...costs };
});

/** Qualities above the seventh count as the seventh in an advance. */
const grade = ({ heroValue }: HeroInfo): number => Math.min(7, heroValue!.quality);

handle(formation.heroReliveUp, (player, request) => {
  const { pid, ischeck, relivePids } = request;
  expects(request, { type: ischeck === 1 ? 0 : ADVANCE });
  const hero = heroOf(player, pid);
  const value = hero.heroValue!;
  const { level, reliveLevel, basevalue } = value;
  if (ischeck === 1 && reliveLevel >= TOP_RELIVE) return { reliveLevel, ...withoutSpeed(statsOf(hero)), addAttr: "" };
  if (ischeck === 1) {
    const [hp, attack, defence] = reliveGains(basevalue, reliveLevel);
    const stats = preview(player, hero, (it) => it.reliveLevel++);
    return { reliveLevel: reliveLevel + 1, ...withoutSpeed(stats), addAttr: `${attack},${hp},${defence}` };
  }
  if (reliveLevel >= Math.min(TOP_RELIVE, 10 * Math.floor(level / 8))) refuse("2_4_1");
  if (reliveLevel >= row("JsonHero", value.id)!.evolve_level) refuse("formation_xyjhyx");
  const costs = row("JsonHeroAdvanced", grade(hero))!.advanced_cost.split("|").map(readNumbers);
  const needed = costs.find(([at]) => at === reliveLevel + 1)?.[1] ?? 0;
  const used = takeHeroes(player, relivePids, (it) => it !== hero && isUntouched(it) && grade(it) === grade(hero));
  if (used.length !== needed) refuse("2_9_1");
  const items = reliveItems(basevalue, reliveLevel);
  player.pay(list(item(ADVANCE_ITEM, items), silver(items * SILVER_AN_ITEM)));
  useUp(player, used);
  value.reliveLevel++;
  refresh(player, hero);
  return { reliveLevel: value.reliveLevel, ...withoutSpeed(statsOf(hero)), addAttr: "" };
});

const withoutSpeed = <Stats extends { speed: number }>({ speed: _, ...stats }: Stats) => stats;

/** What a hero's advances had taken when it last evolved, by hero: the same levels of the next form cost more. */
const beforeEvolution = perPlayer(() => new Map<number, { level: number; items: number }>());

/** The advance items that a hero's relive levels have taken. */
export function advanceItemsOf(player: Player, { pid, basevalue, reliveLevel }: HeroValue): number {
  const { level, items } = beforeEvolution(player).get(pid) ?? { level: 0, items: 0 };
  return range(level, reliveLevel - 1).reduce((sum, from) => sum + reliveItems(basevalue, from), items);
}

/** Gives what is more than nothing. */
export const giveAny = (player: Player, ...rewards: string[]) =>
  player.give(goodsOf(list(...rewards)).filter((it) => it.num > 0));

/** The plainest food, in which a hero's favour is paid back. */
const BUN = 30001;

/** What a hero has been given since it was new. */
export function spentOn(player: Player, { heroValue, intimacyLevel, intimacyExp }: HeroInfo): ResourceValue[] {
  const { id, level, grownvalue } = heroValue!;
  const items = advanceItemsOf(player, heroValue!);
  const favours = row("JsonIntimacy", row("JsonHero", id)!.intimacy)!.spend_exp.split("|").map(readNumbers);
  const favour = favours.reduce((sum, [to, exp]) => sum + (to <= intimacyLevel ? exp : 0), intimacyExp);
  const spent = list(
    soul(soulFor(1, level - 1)),
    item(ADVANCE_ITEM, items),
    silver(items * SILVER_AN_ITEM),
    // As those that can't be traded, which are used up first.
    item(row("JsonItemDirect", GROWTH_ITEM)!.isWorldId, sumOf(readNumbers(grownvalue))),
    food(BUN, Math.floor(favour / row("JsonFood", BUN)!.award_gifts)),
  );
  return goodsOf(spent).filter((it) => it.num > 0);
}

/** Turns a hero into its next form, which has at least as many stars as its quality. The reply names the stars. */
function evolve(player: Player, hero: HeroInfo, isPreview: boolean) {
  const value = hero.heroValue!;
  const { evolve_next, evolve_level, evolve_item } = row("JsonHero", value.id)!;
  const next = row("JsonHero", evolve_next) ?? refuse("formation_heroevolvemaxlabel");
  const quality = Math.max(value.quality, next.hero_quality);
  const qualifications = Math.max(value.qualifications, next.hero_star);
  const change = (it: HeroValue) =>
    Object.assign(it, { id: next.id, quality, qualifications, basevalue: next.base_value_all });
  if (isPreview) return { quality: qualifications, ...preview(player, hero, change) };
  if (value.reliveLevel < evolve_level) refuse("formation_heroevolvelevelnolabel");
  player.pay(evolve_item);
  beforeEvolution(player).set(value.pid, { level: value.reliveLevel, items: advanceItemsOf(player, value) });
  change(value);
  refresh(player, hero);
  return { quality: value.qualifications, ...statsOf(hero), battleNum: player.record.battleNum, values: [] };
}

handle(formation.heroEvolveUp, (player, request) => {
  const { pid, type, relivePids, ischeck } = request;
  const hero = heroOf(player, pid);
  if (type === NEXT_FORM) return evolve(player, hero, ischeck === 1);
  expects(request, { type: NEXT_STAR });
  const value = hero.heroValue!;
  const star = row("JsonHeroUpStar", value.qualifications);
  if (!star?.next_star) refuse("2_9_2");
  if (ischeck === 1) {
    return { quality: star.next_star, ...preview(player, hero, (it) => (it.qualifications = star.next_star)) };
  }
  const groups = new Map(
    (relivePids ?? "").split("|").map((it) => [Number(it.split("#")[0]), readNumbers(it.split("#")[1])]),
  );
  const raceOf = ({ heroValue }: HeroInfo) => row("JsonHero", heroValue!.id)!.race_new;
  const used = takeHeroes(player, [...groups.values()].flat(), (it) => it !== hero);
  const check = (mark: number, count: number, fits: (it: HeroInfo) => boolean) => {
    const group = (groups.get(mark) ?? []).map((it) => heroOf(player, it));
    if (group.length !== count || !group.every(fits)) refuse("2_9_1");
  };
  const hasStars = (it: HeroInfo, stars: number) => it.heroValue!.qualifications === stars;
  check(1, star.own_num, (it) => it.heroValue!.id === value.id && hasStars(it, star.own_star));
  for (let stars = 3; stars <= 12; stars++) {
    const isKin = (it: HeroInfo) => stars < 4 || stars > 6 || raceOf(it) === raceOf(hero);
    check(stars, Number(Reflect.get(star, `cost${stars}`) ?? 0), (it) => hasStars(it, stars) && isKin(it));
  }
  player.pay(star.res);
  const values = useUp(player, used);
  value.qualifications = star.next_star;
  value.quality = Math.max(value.quality, Math.min(7, star.next_star));
  refresh(player, hero);
  return { quality: value.qualifications, ...statsOf(hero), battleNum: player.record.battleNum, values };
});

handle(formation.heroGrownUp, (player, request) => {
  const { pid, grown } = request;
  expects(request, { ischeck: 0 });
  const hero = heroOf(player, pid);
  const value = hero.heroValue!;
  const counts = readNumbers(grown);
  if (counts.length !== 6 || !counts.every((it) => Number.isInteger(it) && it >= 0)) refuse("2_7_1");
  payLinked(player, GROWTH_ITEM, sumOf(counts));
  value.grownvalue = readNumbers(value.grownvalue)
    .map((it, i) => it + counts[i])
    .join(",");
  if (player.world.takes("growthGrades")) value.quality = Math.min(7, value.quality + 1);
  refresh(player, hero);
  return { ...statsOf(hero), quality: value.quality, grownvalue: value.grownvalue };
});

/** Some items have a bound variant, which is used up first. */
function payLinked(player: Player, id: number, count: number): void {
  const twin = row("JsonItemDirect", id)!.isWorldId;
  const bound = twin ? Math.min(count, player.countOf(6, twin)) : 0;
  const parts = [
    [twin, bound],
    [id, count - bound],
  ].filter(([, it]) => it > 0);
  player.pay(parts.map(([item, it]) => `6,${item},${it}`).join("|"));
}

/** Rolled characters that have been neither accepted nor discarded, by hero. */
const washed = perPlayer(() => ({ characters: new Map<number, string>() }));

/** Each kind of character raises one attribute and lowers another. */
function rollCharacter(kind: number): string {
  const bonuses = [0, 0, 0, 0, 0, 0];
  const raised = (kind - 1) % 6;
  bonuses[raised] = randRange(40, 150);
  bonuses[(raised + (kind > 6 ? 2 : 3)) % 6] = -randRange(10, 70);
  return [kind, ...bonuses].join(",");
}

handle(formation.heroChaWash, (player, request) => {
  const hero = heroOf(player, request.pid);
  const value = hero.heroValue!;
  const { characters } = washed(player);
  if (request.ischeck !== 1 && request.hasIsReplace()) {
    if (request.isReplace === 1) value.cha = characters.get(request.pid) ?? value.cha;
    characters.delete(request.pid);
    refresh(player, hero);
  } else if (request.ischeck !== 1) {
    const [, item, count] = readNumbers(row("JsonConsumeItem", 7001)!.info);
    const isFixed = request.isFix === 1;
    if (isFixed && player.record.gold < FIXED_CHARACTER_GOLD) refuse("9_99902");
    payLinked(player, item, count);
    if (isFixed) player.pay(gold(FIXED_CHARACTER_GOLD));
    characters.set(request.pid, rollCharacter(isFixed ? readNumbers(value.cha)[0] : randRange(1, 12)));
  }
  return { ...statsOf(hero), cha: value.cha, chaWash: characters.get(request.pid) ?? "" };
});

handle(formation.heroIntimacyUp, (player, request) => {
  const { pid, itemId, isOneUp, isBuy } = request;
  if (itemId > 0 || isBuy === 1) expects(request, { isOneUp: 0 });
  if (itemId > 0 || isOneUp === 1) expects(request, { isBuy: 0 });
  const hero = heroOf(player, pid);
  const levels = row("JsonIntimacy", row("JsonHero", hero.heroValue!.id)!.intimacy)!
    .spend_exp.split("|")
    .map(readNumbers);
  /** The next level and the experience that it needs. */
  const next = () => levels.find(([level]) => level > hero.intimacyLevel);
  const missing = () => Math.max(0, (next()?.[1] ?? 0) - hero.intimacyExp);
  if (!next()) refuse("formation_intimacylevelmaxtipslabel");
  if (isBuy === 1) {
    player.pay(gold(intimacyGold(missing())));
    hero.intimacyExp += missing();
  } else {
    const foods = player.own.foods.all.filter((it) => isOneUp === 1 || it.foodId === itemId);
    if (foods.length === 0) refuse("common_notenough");
    const toTop = sumOf(levels.map(([level, exp]) => (level > hero.intimacyLevel ? exp : 0)));
    for (const { foodId, num } of foods) {
      const worth = row("JsonFood", foodId)!.award_gifts;
      const count = isOneUp === 1 ? Math.min(num, Math.ceil(Math.max(0, toTop - hero.intimacyExp) / worth)) : 1;
      player.pay(food(foodId, count));
      hero.intimacyExp += count * worth;
    }
  }
  for (let step = next(); step && hero.intimacyExp >= step[1]; step = next()) {
    hero.intimacyExp -= step[1];
    hero.intimacyLevel = step[0];
  }
  if (!next()) hero.intimacyExp = 0;
  refresh(player, hero);
  return { ...statsOf(hero), intimacyLevel: hero.intimacyLevel, intimacyExp: hero.intimacyExp };
});
