import { MINUTE_MS } from "@com/utils/durations.ts";
import type { BattleCourseValue, PushPlayerOperateResponse } from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleAction, Direction } from "../BattleConst.ts";
import type { BattleModel } from "../BattleModel.ts";
import { executeCourse } from "./courses.ts";
import type { Scene } from "./Scene.ts";

/** Milliseconds for which the last blow is seen before the result. */
const LAST_LOOK = 700;
/** Milliseconds after the last blow at which the result is claimed. */
const CLAIM_DELAY = 300;
/** Milliseconds by which what belongs together may come apart, such as a turn and the courses that lead to it. */
const GAP = 2000;
/**
 * Milliseconds for which a battle may stand although it is not decided: while nobody is known to have the turn, while the
 * courses that follow a choice are due, while another player has the turn, and while the player has it but nothing to choose.
 */
const patience = { nobody: 5000, courses: 15_000, others: 3 * MINUTE_MS, player: 10_000 };
/** After so many requests in vain nothing is left but to skip to the result. */
const MOST_VAIN = 3;

/** The player's part in the battle. */
interface Choice {
  /** Nothing happens until the player has chosen. */
  readonly waitsForPlayer: boolean;
  offers(turn: PushPlayerOperateResponse | null): boolean;
  operateNextPlayer(): void;
  operatePlayerOver(): void;
}

/** Plays one battle's courses one after another, and sees to it that the battle comes to an end. */
export class Playback {
  readonly #model: BattleModel;
  readonly #scene: Scene;
  readonly #choice: Choice;
  readonly #showResult: () => void;
  #state: "entering" | "playing" | "over" = "entering";
  #last: BattleCourseValue | null = null;
  /** Ends the present wait for something to come. */
  #wake = (): void => {};

  constructor(model: BattleModel, scene: Scene, choice: Choice, showResult: () => void) {
    this.#model = model;
    this.#scene = scene;
    this.#choice = choice;
    this.#showResult = showResult;
  }

  get isStarted(): boolean {
    return this.#state !== "entering";
  }

  /** A second call changes nothing. */
  battleStart(): void {
    if (this.isStarted) return;
    this.#state = "playing";
    this.#model.doReadyBattle();
    void this.#play();
  }

  /** Something has come from the server. */
  goOn(): void {
    if (this.#state === "playing" && this.#model.isSkipping && this.#model.rewardValue) this.#finish();
    else this.#wake();
  }

  /** Goes to the result: at once if it is held, else by asking for it. */
  skip(): void {
    if (this.#state !== "playing" || this.#model.isSkipping) return;
    this.#choice.operatePlayerOver();
    if (this.#model.rewardValue) this.#finish();
    else this.#model.doSkipBattle();
    this.#wake();
  }

  /** Nothing of this battle goes on after this. */
  stop(): void {
    this.#state = "over";
    this.#scene.pace.stop();
    this.#scene.effects.clear();
  }

  async #play(): Promise<void> {
    while (this.#state === "playing") {
      const course = this.#model.isSkipping ? null : this.#model.courses.take();
      if (course) {
        this.#last = course;
        this.#choice.operatePlayerOver();
        await executeCourse(this.#scene, course).catch((error) =>
          console.error(`Course ${course.index} failed:`, error),
        );
      } else {
        const [ms, step] = this.#next();
        if (!(await this.#hears(ms))) step();
      }
    }
  }

  /** Whether something comes within so many milliseconds. */
  async #hears(ms: number): Promise<boolean> {
    let hasCome = false;
    await this.#scene.pace.until((done) => {
      this.#wake = () => {
        hasCome = true;
        done();
      };
    }, ms);
    return hasCome;
  }

  /** All courses that have come are played. Tells for how long nothing more may come, and what is done then. */
  #next(): [ms: number, step: () => void] {
    const model = this.#model;
    const { turn, vainRequests } = model;
    const isDecided = this.#isDecided;
    const claim = (): void => model.doInitReceive();
    const skip = (): void => model.doSkipBattle();

    if (model.isAnswerDue) return [Number.POSITIVE_INFINITY, claim];
    if (model.courses.missing.length > 0 && vainRequests < MOST_VAIN) {
      return [vainRequests === 0 ? 0 : GAP, () => model.doReplenishBattleCourse()];
    }
    if (model.rewardValue) return [isDecided ? this.#scene.pace.scaled(LAST_LOOK) : GAP, () => this.#finish()];
    if (vainRequests > MOST_VAIN) return [GAP, () => model.dispatchEvent("BattleErrorEvent")];
    if (vainRequests === MOST_VAIN) return [0, skip];
    // A turn that was announced before the end counts only if the server knows of no end.
    if (isDecided && vainRequests === 0) return [CLAIM_DELAY, claim];
    if (!this.#choice.offers(turn)) return [model.areCoursesDue ? GAP : 0, () => this.#choice.operateNextPlayer()];
    if (!turn && model.areCoursesDue) return [patience.courses, claim];
    if (!turn) return [vainRequests === 0 ? patience.nobody : GAP, claim];
    if (!model.isOwnTurn(turn)) return [patience.others, claim];
    return [this.#choice.waitsForPlayer ? Number.POSITIVE_INFINITY : patience.player, skip];
  }

  get #isDecided(): boolean {
    const { field } = this.#scene;
    const hasFallen = (side: Direction): boolean => field.side(side).every((it) => !it.isAlive);
    return this.#last?.action === BattleAction.Exit || hasFallen(Direction.Owner) || hasFallen(Direction.Enemy);
  }

  #finish(): void {
    this.stop();
    this.#showResult();
  }
}
