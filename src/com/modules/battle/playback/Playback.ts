import { ticker } from "@engine";
import type { BattleCourseValue } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleAction, Direction } from "../BattleConst.ts";
import type { BattleModel } from "../BattleModel.ts";
import { executeCourse } from "./courses.ts";
import type { Scene } from "./Scene.ts";

/** Milliseconds for which the last blow is seen before the result. */
const LAST_LOOK = 700;
/** Milliseconds for which a result that comes early waits for the courses that lead to it, and so does a turn. */
const COURSES_DELAY = { result: 1500, turn: 500 };
/**
 * Milliseconds without a further course or turn after which a battle counts as played to its end: once a side has
 * fallen or the server has said so, and otherwise, as after the last round of a draw.
 */
const CLAIM_DELAY = { decided: 300, open: 5000 };
/** The result is claimed so often, with pauses in between, while the server refuses it. */
const MOST_CLAIMS = 3;
const CLAIM_PAUSE = 2000;
/** Milliseconds that the server may take to send missing courses, or the result after a skip or a claim. */
const PATIENCE = 5000;
/** The same when nothing else is left to ask for. */
const LAST_PATIENCE = 10_000;

/** What the playback tells the screen. */
export interface Audience {
  /** All courses that have come are played: a pending turn may be offered. */
  operateNextPlayer(): void;
  /** The battle goes on, so no turn is on offer. */
  operatePlayerOver(): void;
  /** Milliseconds for which the battle may stand because somebody has not chosen yet; null without a turn. */
  patience(): number | null;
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
  /** When the battle came to a stand. */
  #stillSince = 0;
  /** Claims that were refused since. */
  #refusals = 0;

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

  /** For the server the battle is not over, or its result is not ready. */
  claimRefused(): void {
    if (this.#state !== "playing" || this.#isExecute || this.#model.rewardValue) return;
    this.#stopWaiting();
    if (++this.#refusals >= MOST_CLAIMS) this.giveUp();
    else this.#await(CLAIM_PAUSE);
  }

  /** Goes to the result: at once if it is held, else by asking for it. */
  skip(): void {
    if (this.#state === "playing") this.#skipAs("skipping");
  }

  /** The battle can't be played on. Only its result is left to ask for. */
  readonly giveUp = (): void => {
    if (this.#state === "playing") this.#skipAs("givingUp");
  };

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
      this.#refusals = 0;
      this.#audience.operatePlayerOver();
      await executeCourse(this.#scene, course).catch((error) => console.error(`Course ${course.index} failed:`, error));
    }
    this.#isExecute = false;
    if (this.#state === "playing") this.#onCourseFinished();
  }

  #onCourseFinished(): void {
    const { pace } = this.#scene;
    const model = this.#model;
    if (model.isCheckCourse) {
      pace.after(PATIENCE, this.giveUp);
    } else if (model.rewardValue) {
      this.#audience.operatePlayerOver();
      pace.after(this.#isDecided ? pace.scaled(LAST_LOOK) : COURSES_DELAY.result, this.#finish);
    } else {
      this.#stillSince = ticker.now;
      this.#await(this.#isDecided ? CLAIM_DELAY.decided : CLAIM_DELAY.open);
    }
  }

  /** Waits for a choice, for further courses or for the result, which is claimed after some time without any. */
  #await(ms: number): void {
    const { pace } = this.#scene;
    pace.after(ms, this.#claim);
    // A turn that was announced before the end counts only if the server knows of no end.
    if (!this.#isDecided || this.#refusals > 0) pace.after(this.#last ? 0 : COURSES_DELAY.turn, this.#offer);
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
    this.#scene.pace.after(state === "givingUp" ? LAST_PATIENCE : PATIENCE, this.skipFailed);
    this.#model.doSkipBattle();
  }

  #stopWaiting(): void {
    for (const timer of [this.#offer, this.#claim, this.giveUp, this.#finish]) this.#scene.pace.off(timer);
  }

  readonly #offer = (): void => {
    this.#audience.operateNextPlayer();
    if (this.#audience.patience() !== null) this.#last = null;
  };

  readonly #claim = (): void => {
    const { pace } = this.#scene;
    const patience = this.#audience.patience();
    if (patience === null) {
      this.#model.doInitReceive();
      pace.after(PATIENCE, this.giveUp);
    } else if (ticker.now - this.#stillSince < patience) pace.after(1000, this.#claim);
    else this.giveUp();
  };

  readonly #finish = (): void => {
    this.stop();
    this.#audience.showOpenFinishView();
  };
}
