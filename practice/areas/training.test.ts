import { core, formation } from "@com/server/operations/index.ts";
import { heroSoul } from "@content/tables/growth.ts";
import { runeId } from "@content/tables/runes.ts";
import { DirectUseRequest } from "@generated/proto/com/data/vo/direct.ts";
import { EquipLevelupRequest, EquipRefineRequest } from "@generated/proto/com/data/vo/equip.ts";
import { GenuineUpLevelRequest } from "@generated/proto/com/data/vo/halo.ts";
import * as hero from "@generated/proto/com/data/vo/hero.ts";
import { PlayerBagNumRequest } from "@generated/proto/com/data/vo/player.ts";
import { ResolveRequest } from "@generated/proto/com/data/vo/resolve.ts";
import { expect, test } from "vitest";
import { testPlayer } from "../testPlayer.ts";
import { formation as teamsOf } from "./formation.ts";

/** A player of level 40 with heroes of one kind, the first of them in the lineup. */
function withHeroes(count = 3) {
  const game = testPlayer();
  game.player.record.level = 40;
  const heroes = game.player.own.heroes.add(10001, count);
  teamsOf(game.player).setLineup(1, heroes.slice(0, 1));
  const pids = heroes.map((it) => it.heroValue!.pid);
  const power = () => Number(game.player.record.battleNum);
  return { ...game, heroes, pids, power };
}

test("a level costs hero soul, changes nothing in a preview, and makes the team stronger", () => {
  const { player, ask, pushed, heroes, pids, power } = withHeroes();
  const raise = (num: number, ischeck: number) =>
    ask(formation.heroLevelUp, new hero.HeroLevelUpRequest({ pid: pids[0], num, ischeck }));
  const before = power();
  const preview = raise(1, 1);
  expect([preview.level, preview.oneCost, heroes[0].heroValue!.level]).toEqual([2, heroSoul(1), 1]);
  expect(raise(1, 0).actionResult.msg).toBe("9_99903");
  player.give(`9,99903,${heroSoul(1) + 5}`);
  player.update();
  pushed(core.pushCombat);
  expect(raise(1, 0).hp).toBe(preview.hp);
  expect(player.countOf(9, 99903)).toBe(5);
  expect(power()).toBeGreaterThan(before);
  expect(pushed(core.pushCombat).map((it) => it.battleNum)).toEqual([String(power())]);
  player.record.level = 2;
  expect(raise(1, 0).actionResult.msg).toBe("2_3_1");
});

test("lineup: a new hero takes the first free position, and partners stand aside", () => {
  const { player, ask, heroes, pids } = withHeroes();
  const place = (pid: number, pos: number) => ask(formation.heroUp, new hero.HeroUpRequest({ pid, pos }));
  expect(place(pids[1], 2).actionResult.result).toBe(true);
  expect(place(pids[1], 3).actionResult.msg).toBe("2_2_3");
  ask(formation.heroTeamPos, new hero.HeroTeamPosRequest({ pid: pids[1], pos: 5, team: 1 }));
  expect(teamsOf(player).teams[0].teamPosHerosPid).toBe(`${pids[0]},0,0,0,${pids[1]},0`);
  place(pids[2], 2);
  expect(heroes.map((it) => [it.state, it.upPos, it.teamPos])).toEqual([
    [2, 1, 1],
    [8, 0, 0],
    [2, 2, 2],
  ]);
  // Three partner slots are open at level 40.
  expect(ask(core.doGetAssistUpdate).states).toEqual([1, 1, 1, -1, -1, -1, -1, -1, -1, -1, -1]);
  expect(ask(core.doGetAssist, new hero.HeroPartnerUpRequest({ pid: pids[1], pos: 4 })).actionResult.msg).toBe(
    "51_3_1",
  );
  expect(ask(core.doGetAssist, new hero.HeroPartnerUpRequest({ pid: pids[1], pos: 3 })).state).toBe(3);
  // The second team is free, the third is not.
  const unlock = (team: number) => ask(formation.heroTeamUnlock, new hero.HeroTeamUnlockRequest({ team }));
  expect(unlock(2).teamInfo?.team).toBe(2);
  expect(unlock(3).actionResult.msg).toBe("9_99902");
});

test("equipment: the best pieces are found, and training pays with silver, stones and pieces", () => {
  const { player, ask, pids, power } = withHeroes();
  const [plain, spare, fine] = [4011, 4011, 5011].flatMap((id) => player.own.equips.add(id));
  const helmet = player.own.equips.add(4012)[0];
  const before = power();
  const best = ask(formation.heroEquip, new hero.HeroEquipRequest({ pid: pids[0], type: 3, isSubmit: 1 }));
  expect(best.equips).toEqual([fine.pid, helmet.pid]);
  expect(ask(formation.heroEquip, new hero.HeroEquipRequest({ pid: pids[0], type: 3, isSubmit: 1 })).equips).toEqual(
    best.equips,
  );
  expect(power()).toBeGreaterThan(before);
  const wear = { pid: pids[0], equipPid: plain.pid, minorType: 1, type: 1, isSubmit: 1 };
  expect(ask(formation.heroEquip, new hero.HeroEquipRequest(wear)).unequips).toEqual([fine.pid]);

  const strengthen = () => ask(core.doEquipStrength, new EquipLevelupRequest({ pid: plain.pid, num: 5 }));
  expect(strengthen().actionResult.msg).toBe("9_99901");
  player.give("9,99901,1000000|6,12061,100");
  expect([strengthen().equip?.level, plain.level]).toEqual([6, 6]);
  const refine = (...refinePids: number[]) =>
    ask(core.doEquipRefine, new EquipRefineRequest({ pid: plain.pid, refinePids })).actionResult.msg;
  expect([refine(), refine(plain.pid), refine(fine.pid), refine(spare.pid)]).toEqual([
    "51_6_1",
    "51_6_1",
    "51_6_1",
    "",
  ]);
  expect([plain.refineLevel, player.own.equips.find(spare.pid)]).toEqual([1, undefined]);
});

test("halos and rune stones make their wearer stronger", () => {
  const { player, ask, pids, power } = withHeroes();
  const [halo, twin, mist] = [8012, 8013, 8901].flatMap((id) => player.own.halos.add(id));
  const wear = (genuinePid: number, pos: number) =>
    ask(formation.heroHalo, new hero.HeroGenuineRequest({ pid: pids[0], genuinePid, pos, type: 1 })).actionResult.msg;
  const powers = [power()];
  expect([wear(halo.pid, 1), wear(twin.pid, 2), wear(mist.pid, 2), wear(halo.pid, 8)]).toEqual([
    "",
    "2_16_2",
    "2_16_1",
    "2_16_1",
  ]);
  powers.push(power());
  const feed = (pid: number, ...fed: number[]) =>
    ask(core.doGetHaloUpLevel, new GenuineUpLevelRequest({ pid, consPids: fed.join() })).level;
  expect(feed(halo.pid, twin.pid, mist.pid)).toBeGreaterThan(1);
  powers.push(power());
  // What a halo has taken in doesn't go on to the next one.
  const [trained, next, best] = [8012, 8012, 8905].flatMap((id) => player.own.halos.add(id));
  expect(feed(trained.pid, best.pid)).toBeGreaterThan(1);
  expect([feed(next.pid, trained.pid), next.exp]).toEqual([1, 50]);

  const [stone] = player.own.stones.add(runeId(5, 11, 1));
  ask(formation.heroStoneFuShi, new hero.HeroStoneRequest({ pid: pids[0], type: 3 }));
  powers.push(power());
  player.give("6,12094,100000|9,99901,1000000");
  // Washing opens at level 10.
  for (let i = 1; i < 10; i++) ask(core.doStoneUpLevel, new hero.StoneUpLevelRequest({ pid: stone.pid }));
  powers.push(power());
  ask(core.doStoneWash, new hero.StoneWashRequest({ pid: stone.pid, type: 0, num: 5 }));
  ask(core.doStoneWashReplace, new hero.StoneWashReplaceRequest({ pid: stone.pid, type: 0 }));
  powers.push(power());
  expect(powers).toEqual(powers.toSorted((a, b) => a - b));
  expect(new Set(powers).size).toBe(powers.length);
  expect(stone.curWashAttr).toBeNull();
});

test("bag: chests need their key, shards their number, and nothing is broken down by a look", () => {
  const { player, ask, pids } = withHeroes();
  player.give("6,13011,2|6,13012,1|6,13031,45|6,13021,1");
  const use = (itemId: number, num: number, minorId?: number) => {
    const { pid } = player.own.directs.all.find((it) => it.itemId === itemId)!;
    const { actionResult, values } = ask(core.doGetUseDirect, new DirectUseRequest({ pid, num, minorId }));
    return actionResult.msg || values.map((it) => `${it.id}x${it.num}`).join();
  };
  expect(use(13011, 2)).toBe("common_notenough");
  expect(use(13011, 1)).toBe("99901x50000,99903x20000");
  expect(use(13031, 45)).toBe("5011x2");
  expect(player.countOf(6, 13031)).toBe(5);
  expect([use(13021, 1, 9999), use(13021, 1, 4013)]).toEqual(["52_1_1", "4013x1"]);

  const resolve = (pid: number, view: number) =>
    ask(core.doResolve, new ResolveRequest({ pids: `${pid}`, type: 1, view })).actionResult.msg;
  expect(resolve(pids[0], 1)).toBe("2_9_1");
  resolve(pids[1], 0);
  expect(player.own.heroes.all).toHaveLength(3);
  resolve(pids[1], 1);
  expect(player.own.heroes.all).toHaveLength(2);

  // What was spent on a thing comes back with it.
  const yieldOf = (pid: number, type: number, id: number) =>
    ask(core.doResolve, new ResolveRequest({ pids: `${pid}`, type, view: 0 })).values.reduce(
      (sum, it) => sum + (it.id === id ? it.num : 0),
      0,
    );
  const [{ heroValue }] = player.own.heroes.add(10001);
  const [stone] = player.own.stones.add(runeId(5, 11, 1));
  const [newHero, newStone] = [yieldOf(heroValue!.pid, 1, 99903), yieldOf(stone.pid, 2, 12094)];
  heroValue!.level = 3;
  stone.level = 3;
  expect(yieldOf(heroValue!.pid, 1, 99903) - newHero).toBe(heroSoul(1) + heroSoul(2));
  expect(yieldOf(stone.pid, 2, 12094) - newStone).toBe(5 * 7 + 5 * 9);

  const enlarge = () => ask(core.doPlayerBagNum, new PlayerBagNumRequest({ type: 3 }));
  expect(enlarge().msg).toBe("9_99902");
  player.give("9,99902,50");
  expect(enlarge().orders).toBe(210n);
});
