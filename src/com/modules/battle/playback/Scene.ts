import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Effects } from "./Effects.ts";
import type { Field } from "./Field.ts";
import type { Fighter } from "./Fighter.ts";
import type { Pace } from "./Pace.ts";

/** What the playback asks of the screen around the field. */
export interface Screen {
  /** A round begins: its banner, then its order of action. */
  announceRound(round: number): void;
  nextRoundStart(course: BattleCourseValue): void;
  /** Points out who acts from now on. */
  showActor(actor: Fighter): void;
  /** A hero's action is over. */
  actionOver(tid: string): void;
  /** Runs the time line until a hero's turn has come. */
  runTimeLine(done: () => void): void;
  playCutIn(caster: Fighter, skillId: number): void;
  /** Counts damage, or healing when `loss` is below 0. */
  showBattleNum(loss: number, atkTid: string, defTid: string): void;
}

/** Everything that a course is played on. */
export interface Scene {
  readonly field: Field;
  readonly effects: Effects;
  readonly pace: Pace;
  readonly screen: Screen;
}
