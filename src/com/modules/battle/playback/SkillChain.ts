import type { Point } from "@com/modules/controls/battle/motions.ts";
import { Logger } from "@com/utils/Logger.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { BattleActionValue, BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { Direction, targetTid, updatedTid } from "../BattleConst.ts";
import { dash } from "./dash.ts";
import { commonEffects } from "./Effects.ts";
import { Depth, FIELD_CENTRE, opposite, sideCentre } from "./Field.ts";
import type { Fighter } from "./Fighter.ts";
import type { Scene } from "./Scene.ts";
import { Move, type SkillCell, type Stage } from "./skillCell.ts";
import { above, isRage, lossOf, type Updates } from "./Updates.ts";

/** Action types of a cell in which the caster lunges, or winds up. Away from its place only the first of each counts. */
const lunges = [6, 11];
const windUps = [7, 8, 9, 10];
/** How far above the feet the table's offsets begin, and where a flight starts and lands. */
const HIP = 42;
const CHEST = 80;
const FLIGHT_TIME = 500;

/** A hero whom the skill reaches, with all its records. */
interface Target {
  fighter: Fighter | null;
  updates: BattleActionValue[];
}

/** Plays one skill course by its cell: the way there, the release, the flights, the hits and the way back. */
export class SkillChain {
  readonly #scene: Scene;
  readonly #course: BattleCourseValue;
  readonly #updates: Updates;
  readonly #cell: SkillCell;
  readonly #caster: Fighter;
  readonly #targets: Target[];
  /** Numbers that are scheduled, by their record. */
  readonly #displays = new Map<BattleActionValue, Promise<unknown>>();

  constructor(scene: Scene, course: BattleCourseValue, updates: Updates, cell: SkillCell, caster: Fighter) {
    this.#scene = scene;
    this.#course = course;
    this.#updates = updates;
    this.#cell = cell;
    this.#caster = caster;
    const { beKillerUpdate, killerUpdate } = course;
    const reached = beKillerUpdate.length > 0 ? beKillerUpdate : killerUpdate.filter((it) => !isRage(it));
    this.#targets = [...new Set(reached.map(updatedTid))].map((tid) => ({
      fighter: scene.field.find(tid),
      updates: reached.filter((it) => updatedTid(it) === tid),
    }));
  }

  async play(): Promise<void> {
    const { field } = this.#scene;
    const { move, action, overlay } = this.#cell;
    const way = this.#way();
    if (way === undefined) return;
    this.#begin("start");
    for (const { fighter } of this.#targets) if (fighter) field.raise(fighter, Depth.Struck);
    field.raise(this.#caster, overlay?.coversCaster ? Depth.Overlay / 2 : Depth.Acting);
    const act = async (): Promise<void> => {
      const { body } = this.#caster;
      const { pace } = this.#scene;
      const moves = (types: number[]): boolean =>
        way ? action === types[0] : move === Move.Stay && types.includes(action);
      if (moves(lunges)) await pace.until((done) => body.wave(pace.timeScale, done));
      else if (moves(windUps)) await pace.until((done) => body.zoom(pace.timeScale, done));
      await this.#series();
    };
    await (way ? dash(this.#scene, this.#caster, way, act) : act());
  }

  /** How far the caster goes: null if it stays, undefined if the target that it should go to is not there. */
  #way(): Point | null | undefined {
    const { move } = this.#cell;
    const caster = this.#caster;
    const toCentreLine = FIELD_CENTRE.y - caster.place.y;
    const { isAlone } = caster;
    if (move === Move.ToCentre) {
      return isAlone ? { x: FIELD_CENTRE.x - caster.place.x, y: toCentreLine } : { x: 40 * caster.body.forward, y: 0 };
    }
    if (move !== Move.ToTarget && move !== Move.ToTargetColumn) return null;
    const target = this.#scene.field.find(targetTid(this.#course));
    if (!target) return void Logger.log(`跟随目标施放失败，没有目标英雄Tid : ${targetTid(this.#course)}`);
    const way = caster.wayTo(target);
    return move === Move.ToTargetColumn && isAlone ? { x: way.x, y: toCentreLine } : way;
  }

  async #series(): Promise<void> {
    const { track, hitsEach } = this.#cell;
    const targets = this.#targets;
    const [first] = targets;
    await this.#stage("release", targets, () => this.#release());
    const hit = (target: Target, shown = [target]) => this.#stage("hit", shown, () => this.#hit(target.fighter));
    if (track?.type === 1 || track?.type === 5) {
      await Promise.all(
        targets.map(async (target) => {
          await this.#stage("track", [target], () => this.#fly(target.fighter));
          await hit(target);
        }),
      );
    } else if (first) {
      if (track) await this.#stage("track", targets, () => this.#fly(first.fighter));
      await (hitsEach ? Promise.all(targets.map((it) => hit(it))) : hit(first, targets));
    }
    await Promise.all(this.#displays.values());
    this.#updates.settle();
  }

  /** Plays a stage, and shows the numbers of these targets at its start or its end if the cell names it. */
  async #stage(stage: Stage, targets: readonly Target[], play: () => Promise<unknown>): Promise<void> {
    const { damage, overlay } = this.#cell;
    if (damage?.stage === stage && !damage.atEnd) this.#showDamage(damage, targets);
    await play();
    if (damage?.stage === stage && damage.atEnd) this.#showDamage(damage, targets);
    if (stage === "track" && overlay?.stage === stage) this.#scene.effects.darken(false);
  }

  /** The darkening and the shake that the cell names for a stage. */
  #begin(stage: Stage): void {
    const { effects, pace } = this.#scene;
    const { overlay, shake } = this.#cell;
    if (overlay?.stage === stage) effects.darken(true);
    if (shake?.stage !== stage) return;
    void pace.wait(pace.frames(shake.delay)).then(() => effects.startShaker(shake.vertical, pace.frames(shake.frames)));
  }

  #showDamage({ times, inPieces, total }: NonNullable<SkillCell["damage"]>, targets: readonly Target[]): void {
    const { pace } = this.#scene;
    if (total && this.#displays.size === 0) void this.#showTotal(Math.max(...times));
    for (const update of targets.flatMap((it) => it.updates)) {
      let left = times.length;
      const land = (): void => this.#updates.land(update, this.#cell.hit, inPieces ? left-- : null);
      this.#displays.set(update, Promise.all(times.map((frames) => pace.wait(pace.frames(frames)).then(land))));
    }
  }

  async #showTotal(frames: number): Promise<void> {
    const { effects, pace } = this.#scene;
    const total = sumOf(this.#course.beKillerUpdate.map((it) => Math.max(0, lossOf(it))));
    await pace.wait(pace.frames(frames) + 200);
    const side = this.#targets[0]?.fighter?.direction;
    if (side && total > 0) effects.showGlobalDamageNumber(total, side);
  }

  /** Ends at the effect's last frame, or at the one that the cell names while the effect plays on. */
  async #release(): Promise<void> {
    const { effects, pace } = this.#scene;
    const { release, id, overlay } = this.#cell;
    if (!release) return Logger.log(`没有配置施放特效或配置错误：${id}`);
    const isMirrored = release.mirrors && this.#caster.direction === Direction.Enemy;
    const at = this.#releasePoint(release.place, isMirrored ? -release.x : release.x, release.y);
    if (!at) return Logger.log(`施放特效出错，没有被击中的伙伴：${id}`);
    const animation = effects.play(release.effect, above(at, HIP));
    this.#begin("release");
    effects.playSound(release.sound);
    if (!animation) return;
    if (isMirrored) animation.scaleX *= -1;
    const { count } = animation;
    if (overlay?.stage === "release") void pace.wait(count * effects.interval).then(() => effects.darken(false));
    await pace.wait(Math.min(release.goOnAt || count, count) * effects.interval);
  }

  #releasePoint(place: number, dx: number, dy: number): Point | null {
    const { direction, position } = this.#caster;
    const defender = this.#course.beKillerUpdate.length > 0 ? this.#targets[0]?.fighter?.place : null;
    const beside = ({ x, y }: Point): Point => ({ x: x + dx, y: y + dy });
    if (place === 2) return beside(sideCentre(opposite(direction)));
    if (place === 4) return beside(FIELD_CENTRE);
    if (place === 5) return beside(sideCentre(direction));
    if (place === 6) return defender ? { x: FIELD_CENTRE.x, y: defender.y + dy } : null;
    if (place === 7) return defender ? { x: defender.x + dx, y: FIELD_CENTRE.y } : null;
    return beside(position);
  }

  async #fly(target: Fighter | null): Promise<void> {
    const { effects, pace } = this.#scene;
    const track = this.#cell.track!;
    if (!target) return Logger.log("轨迹特效没有目标！");
    const [from, to] = this.#path(track.type, target).map((it) => above(it, CHEST));
    const shot = effects.play(track.effect, from, true);
    this.#begin("track");
    effects.playSound(track.sound);
    if (!shot) return;
    // Shots are drawn on their way up.
    if (track.turns) shot.rotation = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI + 90;
    await pace.until((complete) => pace.tween(shot, to, pace.scaled(FLIGHT_TIME), { complete }));
    effects.remove(shot);
  }

  #path(type: number, { place }: Fighter): [Point, Point] {
    const caster = this.#caster;
    const across = sideCentre(opposite(caster.direction));
    if (type === 1) return [caster.position, place];
    if (type === 2) return [caster.place, { x: across.x, y: place.y }];
    if (type === 3 || type === 6) return [sideCentre(caster.direction), across];
    return [caster.place, type === 4 ? across : place];
  }

  /** Lasts until the last piece has landed, and a moment longer after a single hit. */
  async #hit(target: Fighter | null): Promise<void> {
    const { pace } = this.#scene;
    const { damage } = this.#cell;
    this.#begin("hit");
    if (!damage) return;
    if (target && !target.isAlone) {
      for (const frames of damage.times) void pace.wait(pace.frames(frames)).then(() => this.#flash(target));
    }
    await pace.wait(pace.frames(Math.max(...damage.times)) + (damage.inPieces ? 0 : pace.scaled(200)));
  }

  /** An army moves as one, so a flash tells which of its heroes the skill has reached, also where it takes no hp. */
  #flash({ position }: Fighter): void {
    const flash = this.#scene.effects.play(commonEffects.plainHit, above(position, HIP));
    if (flash) flash.scale = 1;
  }
}
