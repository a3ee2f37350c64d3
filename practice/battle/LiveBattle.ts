import { BattleAction } from "@com/modules/battle/BattleConst.ts";
import { battle as operations } from "@com/server/operations/index.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  type BattleCourseValue,
  BattleRewardResponse,
  PushBattleCourseResponse,
  PushPlayerOperateResponse,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import type { Player } from "../player.ts";
import type { Session } from "../session.ts";
import type { Battle, Outcome } from "./Battle.ts";
import { type Choice, Winner } from "./Simulation.ts";

const AWAITS_CHOICE = 1;
const ON_TIME_LINE = 1;
/** Milliseconds after which a late battle is shown. */
const LATE = 500;
/** For a server that sends them in pieces. */
const COURSES_A_PUSH = 7;

// biome-ignore lint/suspicious/noConfusingVoidType: a callback may return nothing
type Consequence = (outcome: Outcome) => ResourceValue[] | void;

/** What follows from a fight. Each gives its rewards itself and returns those that the result screen is to list. */
export interface Consequences {
  won?: Consequence;
  /** Also after a draw, and when the player abandons the fight for another. */
  lost?: Consequence;
  /** After either of the two. */
  ended?: Consequence;
  /** The result's `luckyRewards`, such as the cards of the cross-server arena. */
  lucky?: Consequence;
}

/** A battle that a player watches, from its push to the delivery of its result. */
export class LiveBattle {
  readonly battle: Battle;
  readonly #player: Player;
  readonly #consequences: Consequences;
  readonly #side: Winner;
  #result: BattleRewardResponse | null = null;
  /** A duel is decided at once, but sent turn by turn, as if the opponent were still choosing. */
  #isDuel = false;
  /** How many courses the player has been sent. */
  #sent = 0;
  #isReady = false;
  /** The result was pushed. */
  isOver = false;
  /** Shows the battle to the player; null once that is done. */
  #show: (() => void) | null = null;
  #shownFrom = 0;
  /** The connection on which it began. On another, the client takes it up again by itself. */
  readonly #session: Session | null;

  constructor(player: Player, battle: Battle, consequences: Consequences, side: Winner = Winner.Attackers) {
    this.#side = side;
    this.#player = player;
    this.#session = player.game;
    this.battle = battle;
    this.#consequences = consequences;
  }

  start(isManual: boolean, isLate = false): void {
    if (isManual) this.battle.simulation.advance();
    else this.battle.simulation.playOut();
    this.#open();
    if (isLate) this.#shownFrom = this.#player.world.now + LATE;
    this.show();
  }

  /** Unless it is too early, or done already. */
  show(): void {
    if (this.#player.world.now < this.#shownFrom || this.#player.game !== this.#session) return;
    this.#show?.();
    this.#show = null;
  }

  startDuel(): void {
    this.#isDuel = true;
    this.#settle();
    this.#open();
    this.show();
  }

  /** The client has shown the fighters. */
  ready(): void {
    if (this.#isReady) return;
    this.#isReady = true;
    this.#tell();
  }

  /** Whether the opponent is still choosing. */
  get isThinking(): boolean {
    return this.#isDuel && this.#sent < this.battle.simulation.courses.length;
  }

  /** The opponent has chosen. */
  goOn(): void {
    if (this.#isReady) this.#tell();
  }

  resume(): void {
    this.#show = null;
    this.#isDuel = false;
    this.#isReady = true;
    this.#sent = this.battle.simulation.courses.length;
    this.#player.push(operations.pushEnterBattle, this.battle.fromNow());
    this.#announce();
  }

  choose(choice: Choice): void {
    this.battle.simulation.advance(choice);
    this.#tell();
  }

  /** The player has let the time for a turn pass, so the rest is fought without choices. */
  takeOver(): void {
    this.battle.simulation.playOut();
    this.#tell();
  }

  /** Plays what is left without the player and pushes the result. */
  deliver(): void {
    if (this.battle.simulation.waiting) this.battle.simulation.playOut();
    const result = this.#settle();
    this.isOver = true;
    this.#player.record.battleKey = null;
    this.#player.update();
    this.#player.push(operations.pushBattleResult, result);
  }

  /** An undecided fight is lost; a decided one has had its consequences already. */
  abandon(): void {
    if (this.battle.simulation.waiting) this.battle.simulation.giveUp();
    this.#settle();
  }

  #open(): void {
    const { world, record } = this.#player;
    record.battleKey = this.battle.key;
    this.#isReady = !world.takes("coursesLater");
    if (this.#isReady) this.#sent = this.#due;
    const info = this.battle.fromStart(this.battle.type, this.#sent);
    this.#show = () => {
      this.#player.push(operations.pushEnterBattle, info);
      if (world.takes("battlesTwice")) this.#player.push(operations.pushEnterBattle, info);
      // What is decided has its consequences also if the client never gets ready.
      if (!this.battle.simulation.waiting) this.#settle();
      if (this.#isReady) this.#announce();
    };
  }

  /** Sends the courses that are due, and what comes after them. */
  #tell(): void {
    const from = this.#sent;
    this.#sent = this.#due;
    const courses = this.battle.simulation.courses.slice(from, this.#sent);
    const steps = [() => this.#pushCourses(courses), () => this.#announce()];
    if (this.#player.world.takes("turnsFirst")) steps.reverse();
    for (const step of steps) step();
  }

  /** Tells who is to choose next, or ends the battle. */
  #announce(): void {
    const { waiting, courses } = this.battle.simulation;
    const { world } = this.#player;
    if (waiting) {
      const { serverId, characterId: operCharacterId } = waiting.user;
      this.#pushTurn({ serverId, operCharacterId, heroId: waiting.hero.id, pos: waiting.place });
    } else if (this.isThinking) {
      if (world.takes("opponentsUnannounced")) return;
      const { operServerId, operCharacterId, atkHeroId, atkHeroPos } = courses[this.#sent - 1]!;
      this.#pushTurn({ serverId: operServerId, operCharacterId, heroId: atkHeroId, pos: atkHeroPos });
    } else {
      this.#settle();
      if (world.takes("resultsUnclaimed")) this.deliver();
    }
  }

  #pushTurn(turn: Pick<PushPlayerOperateResponse, "serverId" | "operCharacterId" | "heroId" | "pos">): void {
    const operation = new PushPlayerOperateResponse({ ...turn, operateType: AWAITS_CHOICE });
    this.#player.push(operations.pushPlayerOperate, operation);
  }

  #pushCourses(battleCourses: readonly BattleCourseValue[]): void {
    const size = this.#player.world.takes("coursesLater") ? COURSES_A_PUSH : battleCourses.length;
    for (let i = 0; i < battleCourses.length; i += size) {
      const courses = { battleCourses: battleCourses.slice(i, i + size), courseType: ON_TIME_LINE };
      this.#player.push(operations.pushBattleCourse, new PushBattleCourseResponse(courses));
    }
  }

  /** How many courses the player may know by now; in a duel those that lead up to the opponent's next turn. */
  get #due(): number {
    const { courses } = this.battle.simulation;
    if (!this.#isDuel) return courses.length;
    const index = courses.findIndex((it, i) => {
      return i >= this.#sent && it.action === BattleAction.Nothing && it.operCharacterId !== this.#player.id;
    });
    return index < 0 ? courses.length : index + 1;
  }

  /** Runs once, as soon as the fight is decided, so that no reward depends on the client staying to the end. */
  #settle(): BattleRewardResponse {
    if (this.#result) return this.#result;
    const { outcome, type: battleType } = this.battle;
    const { battleKey, win } = outcome;
    const isWin = win === this.#side;
    const { won, lost, ended, lucky } = this.#consequences;
    const run = (consequence?: Consequence) => consequence?.(outcome) ?? [];
    const rewards = [...run(isWin ? won : lost), ...run(ended)];
    const battle = this.#player.world.takes("resultsUnclaimed") ? {} : { battleKey, battleType };
    this.#result = new BattleRewardResponse({ ...battle, win, isWin, rewards, luckyRewards: run(lucky) });
    return this.#result;
  }
}
