import { core, formation, synthesis } from "@com/server/operations/index.ts";
import {
  HeroChaWashRequest,
  HeroGrownUpRequest,
  HeroReliveRequest,
  HeroUpStarRequest,
} from "@generated/proto/com/data/vo/hero.ts";
import { ResolveRequest } from "@generated/proto/com/data/vo/resolve.ts";
import { SynthesisDecomRequest, SynthesisRequest } from "@generated/proto/com/modules/synthesis/data/vo.ts";
import { expect, test } from "vitest";
import { heroState } from "../heroes.ts";
import { row, table } from "../tables.ts";
import { testPlayer } from "../testPlayer.ts";
import { advanceItemsOf, soulFor } from "./heroes.ts";

const kind = Object.values(table("JsonHero")).find((it) => it.evolve_stage === 1)!;

/** A rich player with copies of a hero that can evolve, the first of them at this relive level. */
function withHeroes(reliveLevel: number) {
  const game = testPlayer();
  game.player.give("9,99901,90000000|6,12071,900000|6,12072,30|6,12074,1");
  const heroes = game.player.own.heroes.add(kind.id, 4);
  const value = Object.assign(heroes[0].heroValue!, { level: 60, reliveLevel });
  const advance = (...relivePids: number[]) =>
    game.ask(formation.heroReliveUp, new HeroReliveRequest({ pid: value.pid, type: 4, ischeck: 0, relivePids }));
  return { ...game, heroes, value, advance };
}

test("an advance takes neither the hero itself, nor one in use, nor a trained one", () => {
  const { player, heroes, value, advance } = withHeroes(19);
  heroes[1].state = heroState.partner;
  heroes[2].heroValue!.level = 2;
  const [own, busy, trained, spare] = heroes.map((it) => it.heroValue!.pid);
  for (const pid of [own, busy, trained]) expect(advance(pid).actionResult.msg).toBe("2_9_1");
  expect([value.reliveLevel, player.countOf(6, 12071)]).toEqual([19, 900_000]);
  expect([advance(spare).reliveLevel, player.own.heroes.find(spare)]).toEqual([20, undefined]);
});

test("a form ends at its relive level, and the next one begins no earlier", () => {
  const { ask, value, advance } = withHeroes(31);
  const evolve = () => ask(formation.heroEvolveUp, new HeroUpStarRequest({ pid: value.pid, type: 2, ischeck: 0 }));
  expect(evolve().actionResult.msg).toBe("formation_heroevolvelevelnolabel");
  advance();
  expect(advance().actionResult.msg).toBe("formation_xyjhyx");
  evolve();
  expect([value.id, advance().reliveLevel]).toEqual([kind.evolve_next, 33]);
});

test("an evolved hero still rises by stars, and no star makes the next advance ask for more heroes", () => {
  const { player, ask, value, advance } = withHeroes(32);
  const rise = (type: number, relivePids = "") =>
    ask(formation.heroEvolveUp, new HeroUpStarRequest({ pid: value.pid, type, relivePids, ischeck: 0 }));
  expect(rise(2).quality).toBe(6);
  player.give("6,12077,3000");
  const kin = Object.values(table("JsonHero")).filter((it) => it.race_new === kind.race_new && !it.if_god);
  const spare = (stars: number, count: number) =>
    player.own.heroes.add(kin.find((it) => it.hero_star === stars)!.id, count).map((it) => it.heroValue!.pid);
  const { cost4, cost5 } = row("JsonHeroUpStar", 6)!;
  const used = spare(5, cost5);
  player.own.heroes.find(used[0])!.heroValue!.level = 50;
  const { quality, values } = rise(1, `4#${spare(4, cost4)}|5#${used}`);
  // What the used hero's training took comes back.
  expect([quality, values.map((it) => it.num)]).toEqual([7, [soulFor(1, 49)]]);
  value.reliveLevel = 39;
  expect(advance().reliveLevel).toBe(40);
});

test("a rebirth leaves the character and returns all that training took, and no more after an evolution", () => {
  const { player, ask, heroes, value, advance } = withHeroes(0);
  const held = () => [9, 9, 6, 6].map((kind, i) => player.countOf(kind, [99901, 99903, 12071, 12079][i]));
  player.give("9,99902,5000|6,12079,7");
  const before = held();
  Object.assign(value, { level: 8, cha: "3,50,0,0,0,0,-20" });
  for (let i = 0; i < 3; i++) advance();
  ask(formation.heroGrownUp, new HeroGrownUpRequest({ pid: value.pid, grown: "1,2,0,0,0,4" }));
  expect([player.countOf(6, 12079), heroes[0].heroValue!.reliveLevel]).toEqual([0, 3]);
  ask(synthesis.synthesisrecast, new SynthesisDecomRequest({ pids: `${value.pid}`, type: 1 }));
  expect(held()).toEqual([before[0], before[1] + soulFor(1, 7), before[2], before[3]]);
  expect(player.own.heroes.all.at(-1)!.heroValue!.cha).toBe(value.cha);

  const evolving = Object.assign(heroes[1].heroValue!, { level: 60, reliveLevel: 32 });
  const items = advanceItemsOf(player, evolving);
  ask(formation.heroEvolveUp, new HeroUpStarRequest({ pid: evolving.pid, type: 2, ischeck: 0 }));
  ask(synthesis.synthesisrecast, new SynthesisDecomRequest({ pids: `${evolving.pid}`, type: 1 }));
  expect([evolving.id, player.countOf(6, 12071)]).toEqual([kind.evolve_next, before[2] + items]);
});

test.each(["advance", "merge", "dismissal"])("the pills of a hero who is used up come back: %s", (use) => {
  const { player, ask, heroes, advance } = withHeroes(19);
  const [pid, ...others] = [...heroes.slice(1), ...player.own.heroes.add(kind.id, 2)].map((it) => it.heroValue!.pid);
  player.own.heroes.find(pid)!.heroValue!.grownvalue = "1,2,0,0,0,4";
  if (use === "advance") advance(pid);
  if (use === "merge") ask(synthesis.synthesis, new SynthesisRequest({ pids: [pid, ...others].join(), type: 1 }));
  if (use === "dismissal") ask(core.doResolve, new ResolveRequest({ pids: `${pid}`, type: 1, view: 1 }));
  expect([player.own.heroes.find(pid), player.countOf(6, 12079)]).toEqual([undefined, 7]);
});

test("a fixed wash that the gold doesn't cover spends no item", () => {
  const { player, ask, value } = withHeroes(0);
  player.record.gold = 199;
  const wash = ask(formation.heroChaWash, new HeroChaWashRequest({ pid: value.pid, isFix: 1, ischeck: 0 }));
  expect([wash.actionResult.msg, player.countOf(6, 12074)]).toEqual(["9_99902", 1]);
});
