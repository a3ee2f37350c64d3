// How each kind of course is played. Both display modes share it: they differ only in their fighters.
import { Logger } from "@com/utils/Logger.ts";
import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { actorTid, BattleAction, targetTid, updatedTid } from "../BattleConst.ts";
import { dash } from "./dash.ts";
import { commonEffects } from "./Effects.ts";
import { Depth } from "./Field.ts";
import type { Fighter } from "./Fighter.ts";
import type { Scene } from "./Scene.ts";
import { SkillChain } from "./SkillChain.ts";
import { Move, type SkillCell, skillCell } from "./skillCell.ts";
import { above, isRage, Updates } from "./Updates.ts";

const plainHit: SkillCell["hit"] = { effect: commonEffects.plainHit, sound: { id: 0, delay: 0 } };

/** The cell that a course plays; 0 for none. */
export const cellIdOf = (course: BattleCourseValue): number =>
  course.atkHeroNormalSkill || course.atkHeroRageSkill || course.atkHeroAwakeSkill;

interface Playing extends Scene {
  course: BattleCourseValue;
  updates: Updates;
  actor: Fighter | null;
}

async function nextRound({ course, screen, pace }: Playing): Promise<void> {
  screen.announceRound(course.operCharacterId);
  await pace.wait(750);
  screen.nextRoundStart(course);
}

/** The cut-in plays on beside the skill, which comes as the next course. */
async function splashInkCourse({ course, actor, screen, pace, updates }: Playing): Promise<void> {
  // The rage is spent on the skill, so its loss is not shown as well.
  for (const update of course.killerUpdate.filter(isRage)) updates.land(update);
  if (!actor || course.atkHeroRageSkill <= 0) return;
  actor.unit.rageSkill();
  screen.playCutIn(actor, course.atkHeroRageSkill);
  await pace.wait(pace.scaled(100));
}

async function strikeBackCourse({ actor, effects, pace, updates }: Playing): Promise<void> {
  if (!actor) return;
  effects.showText(above(actor.position, 170), "hitback");
  await pace.until((done) => actor.body.wave(pace.timeScale, done));
  updates.settle(plainHit);
  await pace.wait(pace.scaled(700));
}

async function confusionCourse(playing: Playing): Promise<void> {
  const { course, actor, field, effects, pace, updates } = playing;
  const target = field.find(targetTid(course));
  if (!target) Logger.log(`混乱攻击时跟随目标施放失败，没有目标英雄Tid : ${targetTid(course)}`);
  if (!actor || !target) return;
  effects.showText(above(actor.position, 170), "confusion");
  field.raise(actor, Depth.Acting);
  await dash(playing, actor, actor.wayTo(target), async () => {
    await pace.until((done) => actor.body.wave(pace.timeScale, done));
    updates.settle(plainHit);
    await pace.wait(pace.scaled(500));
  });
}

async function rebirthCourse({ course, field, effects, pace, updates }: Playing): Promise<void> {
  for (const update of course.killerUpdate) {
    updates.revive(update);
    const reborn = field.find(updatedTid(update));
    if (!reborn) continue;
    effects.play(commonEffects.mend, above(reborn.place, 70));
    effects.showText(above(reborn.place, 170), "rebirth");
  }
  await pace.wait(pace.scaled(1000));
}

async function skillCourse(playing: Playing): Promise<void> {
  const { course, actor, updates } = playing;
  const id = cellIdOf(course);
  const cell = id === 0 ? null : skillCell(id);
  if (!cell) Logger.log(id === 0 ? `未识别的战斗回合数据，索引：${course.index}` : `不存在的JsonSkillCell：${id}`);
  if (actor && cell && cell.move !== Move.None) await new SkillChain(playing, course, updates, cell, actor).play();
  else immediateCourse(playing);
}

function immediateCourse({ course, field, effects, pace, updates }: Playing): void {
  const id = cellIdOf(course);
  updates.settle(id === 0 ? null : skillCell(id)?.hit);
  for (const update of [...course.killerUpdate, ...course.beKillerUpdate]) {
    const fighter = field.find(updatedTid(update));
    if (!fighter) continue;
    if (update.isDodge === "Y" && !fighter.isAlone) fighter.body.dodge(pace.timeScale);
    if (!isRage(update) || update.isCrit === "Y") continue;
    effects.showText(above(fighter.position, 170), update.rageChange > 0 ? "130117-1" : "130117-2");
  }
}

/** Courses that mark the battle's progress. Their lists name heroes, and hold nothing to apply. */
const markers: Record<number, (playing: Playing) => unknown> = {
  [BattleAction.NextRound]: nextRound,
  [BattleAction.TimeLineStart]: ({ screen, pace }) => pace.until((done) => screen.runTimeLine(done), 10_000),
  [BattleAction.TimeLineOver]: ({ screen, course }) => screen.actionOver(actorTid(course)),
  [BattleAction.EnterStart]: () => {},
  [BattleAction.EnterOver]: () => {},
};

const actions: Record<number, (playing: Playing) => unknown> = {
  [BattleAction.SplashInk]: splashInkCourse,
  [BattleAction.StrikeBack]: strikeBackCourse,
  [BattleAction.Confusion]: confusionCourse,
  [BattleAction.Rebirth]: rebirthCourse,
  [BattleAction.ReduceHp]: skillCourse,
  [BattleAction.IncreaseHp]: skillCourse,
  [BattleAction.Strike]: skillCourse,
  [BattleAction.Death]: skillCourse,
  [BattleAction.ReboundHurt]: skillCourse,
};

/** Plays a course to its end. Whatever its animation does or fails to do, all its records are applied by then. */
export async function executeCourse(scene: Scene, course: BattleCourseValue): Promise<void> {
  const updates = new Updates(scene, course);
  const playing = { ...scene, course, updates, actor: scene.field.find(actorTid(course)) };
  const marker = markers[course.action];
  // Who strikes back only answers.
  if (playing.actor && course.action !== BattleAction.StrikeBack) scene.screen.showActor(playing.actor);
  try {
    await (marker ?? actions[course.action] ?? immediateCourse)(playing);
  } finally {
    if (!marker) updates.settle();
    scene.effects.darken(false);
    scene.field.resetDepth();
  }
}
