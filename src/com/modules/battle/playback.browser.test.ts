import { BattleHelper } from "@com/component/helper/BattleHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { FrameAnimation, sound } from "@engine";
import { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { game } from "@test/game.ts";
import { afterEach, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { BattleAction } from "./BattleConst.ts";
import { CourseQueue } from "./CourseQueue.ts";
import { commonEffects, Effects } from "./playback/Effects.ts";
import { battleView, hpOf, playOut, record, replay } from "./replays.fixture.ts";

const leave = (): void => void battleView().model.dispatchEvent("ExitBattleEvent");

function expectHp(outcome: Parameters<typeof hpOf>[0]): void {
  const { shown, real } = hpOf(outcome);
  expect(shown, outcome.battleKey).toEqual(real);
}

beforeAll(async () => {
  await game.enter({ record: { level: 30 } });
  // Hours of battle pass here, and each heartbeat or report of the position would hold them up.
  GlobalModel.instance.stopHeartbeat();
  vi.spyOn(GlobalModel.instance, "doGetGeolocation").mockImplementation(() => {});
  // Each battle would decode two tracks of music and another background, which takes longer than playing it.
  vi.spyOn(sound, "playMusic").mockImplementation(() => {});
  vi.spyOn(BattleHelper, "getBattleBackground").mockReturnValue("battle5");
  sound.effectsMuted = true;
});
afterEach(leave);

test("200 seeded fights end with the server's hit points on the screen", async () => {
  for (let seed = 0; seed < 200; seed++) {
    // Loading takes longer than playing, so the same teams fight several times in a row.
    const type = seed % 20 >= 15 ? BattleType.City : BattleType.Arena;
    const outcome = await record(game, type, Math.floor(seed / 20), seed);
    await replay(game, outcome.battleKey);
    await playOut(1000);
    expectHp(outcome);
    leave();
  }
});

type Damage = (courses: BattleCourseValue[]) => BattleCourseValue[];
const each =
  (change: (course: BattleCourseValue) => unknown): Damage =>
  (courses) => {
    for (const course of courses) change(course);
    return courses;
  };

test.each<[string, Damage]>([
  ["skills without a row", each((it) => it.atkHeroNormalSkill && Object.assign(it, { atkHeroNormalSkill: 77 }))],
  ["rage skills without a row", each((it) => it.atkHeroRageSkill && Object.assign(it, { atkHeroRageSkill: 77 }))],
  ["unknown actors", each((it) => Object.assign(it, { atkHeroId: 1 }))],
  ["unknown targets", each((it) => Object.assign(it, { targetHeroPos: 9 }))],
  ["unknown kinds of courses", each((it) => it.action === BattleAction.ReduceHp && Object.assign(it, { action: 99 }))],
  ["courses backwards and twice", (courses) => [...courses, ...courses].reverse()],
  ["gaps", (courses) => courses.filter(({ index }) => index === courses.length || index % 40 > 2)],
])("no hit is lost to %s", async (_, damage) => {
  const outcome = await record(game, BattleType.Arena, 9, 5);
  await replay(game, outcome.battleKey);
  const { model } = battleView();
  model.courses = new CourseQueue(damage(model.courses.waiting));
  await playOut(1000);
  expectHp(outcome);
});

test("no hit is lost to any kind of skill cell, sound or garbled", async () => {
  const cells = DataManager.getJson("JsonSkillCell")!;
  onTestFinished(() => DataManager.addJson("JsonSkillCell", cells));
  game.allow(/animation\/404/);
  const choices = {
    action_id: ["0,0", "1,11", "2,9", "3,6", "4,7", "9,9", ""],
    use_effect_id: [...[3, 4, 6, 7, 9].map((place) => `${place},0,0,5101,99,0,0,0`), "1,0,0,404,0,0,0,0", "1,2", ""],
    trajectory_effect_id: [...[1, 2, 3, 4, 6, 9].map((type) => `${type},5201,0,0,0`), "1,404,0,0,0", "x", ""],
    damage_time: ["1,2,1,2,3", "2,1,0.5", "3,2,1,1,1", "7,7,7", "1"],
    damage_type: ["2,3,1", "1,1,1", "2,9,0", "5"],
    scene_change: ["1,2,0", "2,3,0", "2,4,0"],
  };
  const outcome = await record(game, BattleType.Arena, 9, 7);
  for (let round = 0; round < 4; round++) {
    const changed = Object.entries(cells).map(([id, row], i) => {
      const fields = Object.entries(choices).map(([field, list]) => [field, list[(i + round) % list.length]]);
      return [id, { ...row, ...Object.fromEntries(fields) }];
    });
    DataManager.addJson("JsonSkillCell", Object.fromEntries(changed));
    await replay(game, outcome.battleKey);
    await playOut(1000);
    expectHp(outcome);
    leave();
  }
});

test.each([
  ["in an army flashes", BattleType.City, true],
  ["who stands alone doesn't flash", BattleType.Arena, false],
])("a hero %s under a skill that takes no hp", async (_, type, flashes) => {
  await replay(game, (await record(game, type, 9, 5)).battleKey);
  for (const { killerUpdate, beKillerUpdate } of battleView().model.courses.waiting) {
    for (const update of [...killerUpdate, ...beKillerUpdate]) update.hpChange = 0n;
  }
  const play = vi.spyOn(Effects.prototype, "play");
  onTestFinished(() => play.mockRestore());
  await playOut(1000);
  expect(play.mock.calls.some(([effect]) => effect === commonEffects.plainHit)).toBe(flashes);
});

test("the time line is seen while the battle waits for it", async () => {
  await replay(game, (await record(game, BattleType.Arena, 9, 5)).battleKey);
  const { model, field, TimeLine } = battleView();
  const [fighter] = field!.fighters;
  for (const { attr } of field!.fighters) attr.speed = 3000;
  Object.assign(fighter!.attr, { speed: 2000 });
  const [round] = model.courses.waiting.filter((it) => it.action === BattleAction.NextRound);
  const race = new BattleCourseValue({ index: 2, action: BattleAction.TimeLineStart });
  model.courses = new CourseQueue([Object.assign(round!, { index: 1 }), race]);
  await game.until(() => TimeLine.visible);
  await game.pass(1000);
  expect(model.courses.waiting).toEqual([]);
  expect(battleView().TimeLineHeads.children.filter((it) => it.x > 300)).toHaveLength(1);
});

test("courses that the server can't supply lead to the result", async () => {
  game.allowRefusal(battle.ReplenishBattleCourse);
  await replay(game, (await record(game, BattleType.Arena, 9, 5)).battleKey);
  const { model } = battleView();
  const [course] = model.courses.waiting;
  model.courses = new CourseQueue([Object.assign(course, { index: 100_000 })], 99_998);
  const before = game.sent(battle.ReplenishBattleCourse);
  await game.sees("BattleResult");
  expect(game.sent(battle.ReplenishBattleCourse) - before).toBe(3);
});

test("a skip at any moment leaves nothing behind for the next battle", async () => {
  const view = battleView();
  const outcome = await record(game, BattleType.Arena, 9, 6);
  for (let ms = 2400; ms < 4400; ms += 250) {
    await replay(game, outcome.battleKey);
    await game.pass(ms);
    view.skipDialogue();
    const { shown } = hpOf(outcome);
    await game.pass(1000);
    expect([hpOf(outcome).shown, game.shows("BattleResult")]).toEqual([shown, true]);
    leave();
    const left = [view.Effect, view.Numbers, view.ActionHeads].map((it) => it.numChildren);
    expect([...left, view.BattleScene.x, view.BattleScene.y, view.Overlay.alpha]).toEqual([0, 0, 0, 0, 0, 0]);
    expect(FrameAnimation.defaultInterval).toBe(83);
  }
  await replay(game, outcome.battleKey);
  await playOut(1000);
  expectHp(outcome);
});
