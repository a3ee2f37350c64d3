import type { Point } from "@com/modules/controls/battle/motions.ts";
import { randRange } from "@com/utils/Mathf.ts";
import type { BattleActionValue, BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { actorTid, BattleAction, idsIn, targetTid, updatedTid } from "../BattleConst.ts";
import type { Fighter } from "./Fighter.ts";
import type { Scene } from "./Scene.ts";
import type { SkillCell } from "./skillCell.ts";

const isSet = (flag: string | null): boolean => flag === "Y";

export const isRage = ({ action }: BattleActionValue): boolean =>
  action === BattleAction.IncreaseRage || action === BattleAction.ReduceRage;

/** The hp that a record takes; below 0 for healing, whichever sign the server gave it. */
export function lossOf({ action, hpChange }: BattleActionValue): number {
  const change = Number(hpChange ?? 0);
  return action === BattleAction.IncreaseHp ? -Math.abs(change) : change;
}

/** So far above a fighter's feet. */
export const above = ({ x, y }: Point, height: number): Point => ({ x, y: y - height });

const causes: Record<number, string> = { [BattleAction.Poison]: "poison", [BattleAction.Burn]: "burn" };

/**
 * The records of one course. Each is applied to its own hero exactly once, whole or in pieces, when the animation says
 * so; `settle` applies what no animation has, so that bad table data can't lose a hit or a death.
 */
export class Updates {
  readonly #scene: Scene;
  readonly #actor: string;
  readonly #target: string;
  /** The records that are not through yet, with the hp that each still has to take. */
  readonly #open: Map<BattleActionValue, number>;

  constructor(scene: Scene, course: BattleCourseValue) {
    this.#scene = scene;
    this.#actor = actorTid(course);
    this.#target = targetTid(course);
    this.#open = new Map([...course.killerUpdate, ...course.beKillerUpdate].map((it) => [it, lossOf(it)]));
  }

  /** Applies a record; with `pieces` its share of so many that are left. `hit` is the effect that lands on its hero. */
  land(update: BattleActionValue, hit: SkillCell["hit"] = null, pieces: number | null = null): void {
    const left = this.#open.get(update);
    if (left === undefined) return;
    const isLast = (pieces ?? 1) <= 1;
    const loss = isLast ? left : Math.trunc(left / pieces!);
    if (isLast) this.#open.delete(update);
    else this.#open.set(update, left - loss);
    const fighter = this.#scene.field.find(updatedTid(update));
    if (!fighter) return;
    if (update.action === BattleAction.Rebirth) {
      if (isLast) this.revive(update);
      return;
    }
    if (loss !== 0) this.#changeHp(fighter, update, loss, hit, pieces);
    if (!isLast) return;
    this.#changeState(fighter, update);
    this.#showWords(fighter, update);
  }

  revive(update: BattleActionValue): void {
    this.#open.delete(update);
    this.#scene.field.find(updatedTid(update))?.revive(Number(update.curHp ?? 0), update.curRage);
  }

  settle(hit: SkillCell["hit"] = null): void {
    for (const update of [...this.#open.keys()]) this.land(update, hit);
  }

  #changeHp(
    fighter: Fighter,
    update: BattleActionValue,
    loss: number,
    hit: SkillCell["hit"],
    pieces: number | null,
  ): void {
    const { effects, pace, screen } = this.#scene;
    if (loss > 0 || fighter.isAlive) fighter.setHp(fighter.hp - loss);
    if (isSet(update.isDodge)) return;
    screen.showBattleNum(loss, this.#sourceOf(update, loss), fighter.tid);
    const { x, y } = fighter.position;
    const isCrit = isSet(update.isCrit);
    const isPiece = pieces !== null;
    // Pieces stand one above the other, so that each can be read.
    const at = isPiece ? { x: x + randRange(-20, 20), y: y - 125 + 30 * pieces } : { x, y: y - 110 };
    effects.showDamageNumber(at, loss, loss < 0, (isPiece ? 28 : 34) + (isCrit ? 8 : 0));
    if (hit) {
      effects.play(hit.effect, { x, y: y - 70 });
      effects.playSound(hit.sound);
    }
    if (loss < 0) return;
    fighter.unit.hitAttack();
    if (isPiece) fighter.body.injureMore(pace.timeScale);
    else fighter.body.injureOnce(pace.timeScale);
    if (isCrit) effects.startShaker(false, pace.scaled(200), 2);
  }

  /** Who has dealt a loss or healed. Nobody hurts himself: a rebound comes from the target, and poison from anybody. */
  #sourceOf(update: BattleActionValue, loss: number): string {
    if (loss < 0 || updatedTid(update) !== this.#actor) return this.#actor;
    return update.action === BattleAction.ReboundHurt ? this.#target : "";
  }

  #changeState(fighter: Fighter, update: BattleActionValue): void {
    if (update.rageChange !== 0) fighter.setRage(update.curRage);
    if (update.action === BattleAction.AddBuff) fighter.addBuff(update.buff ?? "");
    if (update.action === BattleAction.RemoveBuff) fighter.removeBuff(idsIn(update.buff));
    // An army holds its ground under a skill that one of its heroes dodges.
    if (isSet(update.isDodge) && fighter.isAlone) fighter.body.dodge(this.#scene.pace.timeScale);
    if (isSet(update.isBlock)) fighter.body.block();
    if (isSet(update.isDie)) fighter.die(this.#scene.pace.timeScale);
  }

  #showWords(fighter: Fighter, update: BattleActionValue): void {
    const words = [
      causes[update.action],
      isSet(update.isHitBack) && "hitback",
      isSet(update.isCrit) && !isRage(update) && "crit",
      isSet(update.isDodge) && "dodge",
      isSet(update.isBlock) && "block",
    ].filter((it) => typeof it === "string");
    for (const [i, word] of words.entries()) this.#scene.effects.showText(above(fighter.position, 170 + 40 * i), word);
  }
}
