import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleAction, Direction } from "../BattleConst.ts";
import type { BattleModel } from "../BattleModel.ts";
import { executeCourse } from "./courses.ts";
import type { Scene } from "./Scene.ts";

/** Milliseconds for which the last blow is seen before the result. */
const LAST_LOOK = 700;
/**
 * Milliseconds without a further course or turn after which a battle counts as played to its end: once a side has
 * fallen or the server has said so, and otherwise, as after the last round of a draw.
 */
const CLAIM_DELAY = { decided: 300, open: 5000 };
/** Milliseconds for which the server may leave a battle standing, and a skip or a claim without its result. */
const PATIENCE = 45_000;
const RESULT_PATIENCE = 10_000;

/** What the playback tells the screen. */
export interface Audience {
  /** All courses that have come are played: a pending turn may be offered. */
  operateNextPlayer(): void;
  /** The battle goes on, so no turn is on offer. */
  operatePlayerOver(): void;
  /** Whether the battle stands because somebody has not chosen yet. */
  waitsForChoice(): boolean;
  showOpenFinishView(): void;
}

/** Plays one battle's courses one after another, and sees to it that the battle comes to an end. */
export class Playback {
  readonly #model: BattleModel;
  readonly #scene: Scene;
  readonly #audience: Audience;
  #state: "entering" | "playing" | "skipping" | "givingUp" | "over" = "entering";
  #isExecute = false;
  /** The course that was played last, unless a turn was offered since. */
  #last: BattleCourseValue | null = null;

  constructor(model: BattleModel, scene: Scene, audience: Audience) {
    this.#model = model;
    this.#scene = scene;
    this.#audience = audience;
  }

  get isStarted(): boolean {
    return this.#state !== "entering";
  }

  /** A second call changes nothing. */
  battleStart(): void {
    if (this.isStarted) return;
    this.#state = "playing";
    this.#model.doReadyBattle();
    this.executeNextCourse();
  }

  /** Something has come from the server: courses, a turn or the result. */
  executeNextCourse(): void {
    const isSkipping = this.#state === "skipping" || this.#state === "givingUp";
    if (isSkipping && this.#model.rewardValue) this.#finish();
    else if (this.#state === "playing" && !this.#isExecute) void this.#playAll();
  }

  /** The claim was accepted, so the result has come or is about to. */
  claimed(): void {
    if (this.#state === "playing" && !this.#isExecute) this.#scene.pace.after(RESULT_PATIENCE, this.#losePatience);
  }

  /** Goes to the result: at once if it is held, else by asking for it. */
  skip(): void {
    if (this.#state === "playing") this.#skipAs("skipping");
  }

  /** The battle can't be played on. Only its result is left to ask for. */
  giveUp(): void {
    if (this.#state === "playing") this.#skipAs("givingUp");
  }

  /** The server has refused the skip, or sent no result after it. */
  readonly skipFailed = (): void => {
    this.#scene.pace.off(this.skipFailed);
    if (this.#state === "givingUp" && !this.#model.rewardValue) this.#model.dispatchEvent("BattleErrorEvent");
    if (this.#state === "skipping" && !this.#model.rewardValue) this.#state = "playing";
    this.executeNextCourse();
  };

  /** Nothing of this battle goes on after this. */
  stop(): void {
    this.#state = "over";
    this.#scene.pace.stop();
    this.#scene.effects.clear();
  }

  async #playAll(): Promise<void> {
    const model = this.#model;
    this.#isExecute = true;
    this.#stopWaiting();
    while (this.#state === "playing") {
      const course = model.getNextCourse();
      if (!course) break;
      this.#last = course;
      this.#audience.operatePlayerOver();
      await executeCourse(this.#scene, course).catch((error) => console.error(`Course ${course.index} failed:`, error));
    }
    this.#isExecute = false;
    if (this.#state === "playing") this.#onCourseFinished();
  }

  #onCourseFinished(): void {
    const { pace } = this.#scene;
    const model = this.#model;
    pace.after(PATIENCE, this.#losePatience);
    if (model.isCheckCourse) return;
    if (model.rewardValue) {
      this.#audience.operatePlayerOver();
      pace.after(pace.scaled(LAST_LOOK), this.#finish);
      return;
    }
    if (model.getNextOperate()) this.#last = null;
    if (this.#last) pace.after(this.#isDecided ? CLAIM_DELAY.decided : CLAIM_DELAY.open, this.#claim);
    this.#audience.operateNextPlayer();
  }

  get #isDecided(): boolean {
    const { field } = this.#scene;
    const hasFallen = (side: Direction): boolean => field.side(side).every((it) => !it.isAlive);
    return this.#last?.action === BattleAction.Exit || hasFallen(Direction.Owner) || hasFallen(Direction.Enemy);
  }

  #skipAs(state: "skipping" | "givingUp"): void {
    this.#state = state;
    this.#stopWaiting();
    this.#audience.operatePlayerOver();
    if (this.#model.rewardValue) {
      this.#finish();
      return;
    }
    this.#scene.pace.after(RESULT_PATIENCE, this.skipFailed);
    this.#model.doSkipBattle();
  }

  #stopWaiting(): void {
    for (const timer of [this.#losePatience, this.#claim, this.#finish]) this.#scene.pace.off(timer);
  }

  readonly #claim = (): void => this.#model.doInitReceive();

  readonly #losePatience = (): void => {
    if (this.#audience.waitsForChoice()) this.#scene.pace.after(PATIENCE, this.#losePatience);
    else this.giveUp();
  };

  readonly #finish = (): void => {
    this.stop();
    this.#audience.showOpenFinishView();
  };
}
