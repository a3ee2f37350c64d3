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
import type { Battle, Outcome } from "./Battle.ts";
import { type Choice, Winner } from "./Simulation.ts";

const AWAITS_CHOICE = 1;
const ON_TIME_LINE = 1;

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
  /** In a duel, how many courses the player has been sent. */
  #sent: number | null = null;

  constructor(player: Player, battle: Battle, consequences: Consequences, side: Winner = Winner.Attackers) {
    this.#side = side;
    this.#player = player;
    this.battle = battle;
    this.#consequences = consequences;
  }

  start(isManual: boolean): void {
    if (isManual) this.battle.simulation.advance();
    else this.battle.simulation.playOut();
    this.#player.record.battleKey = this.battle.key;
    this.#player.push(operations.pushEnterBattle, this.battle.fromStart());
    this.#goOn();
  }

  /** A decided duel is sent turn by turn, as if the opponent were still choosing. */
  startDuel(): void {
    this.#sent = this.#nextTurn(0);
    this.#player.record.battleKey = this.battle.key;
    this.#player.push(operations.pushEnterBattle, this.battle.fromStart(this.battle.type, this.#sent));
    this.#settle();
    this.#announceOpponent();
  }

  /** Whether the opponent is still choosing. */
  get isThinking(): boolean {
    return this.#sent !== null && this.#sent < this.battle.simulation.courses.length;
  }

  /** The opponent has chosen. */
  goOn(): void {
    const from = this.#sent!;
    this.#sent = this.#nextTurn(from);
    this.#pushCourses(this.battle.simulation.courses.slice(from, this.#sent));
    this.#announceOpponent();
  }

  resume(): void {
    this.#sent = null;
    this.#player.push(operations.pushEnterBattle, this.battle.fromNow());
    this.#goOn();
  }

  choose(choice: Choice): void {
    const { simulation } = this.battle;
    const sent = simulation.courses.length;
    simulation.advance(choice);
    this.#pushCourses(simulation.courses.slice(sent));
    this.#goOn();
  }

  /** The player has let the time for a turn pass, so the rest is fought without choices. */
  takeOver(): void {
    const { simulation } = this.battle;
    const sent = simulation.courses.length;
    simulation.playOut();
    this.#pushCourses(simulation.courses.slice(sent));
    this.#goOn();
  }

  /** Plays what is left without the player and pushes the result. */
  deliver(): void {
    if (this.battle.simulation.waiting) this.battle.simulation.playOut();
    const result = this.#settle();
    this.#player.record.battleKey = null;
    this.#player.update();
    this.#player.push(operations.pushBattleResult, result);
  }

  /** An undecided fight is lost; a decided one has had its consequences already. */
  abandon(): void {
    if (this.battle.simulation.waiting) this.battle.simulation.giveUp();
    this.#settle();
  }

  #goOn(): void {
    const { waiting } = this.battle.simulation;
    if (!waiting) {
      this.#settle();
      return;
    }
    const { serverId, characterId: operCharacterId } = waiting.user;
    this.#announce({ serverId, operCharacterId, heroId: waiting.hero.id, pos: waiting.place });
  }

  #announce(turn: Pick<PushPlayerOperateResponse, "serverId" | "operCharacterId" | "heroId" | "pos">): void {
    const operation = new PushPlayerOperateResponse({ ...turn, operateType: AWAITS_CHOICE });
    this.#player.push(operations.pushPlayerOperate, operation);
  }

  #pushCourses(battleCourses: BattleCourseValue[]): void {
    const courses = new PushBattleCourseResponse({ battleCourses, courseType: ON_TIME_LINE });
    this.#player.push(operations.pushBattleCourse, courses);
  }

  /** How many courses lead up to the opponent's next turn. */
  #nextTurn(from: number): number {
    const { courses } = this.battle.simulation;
    const index = courses.findIndex((it, i) => {
      return i >= from && it.action === BattleAction.Nothing && it.operCharacterId !== this.#player.id;
    });
    return index < 0 ? courses.length : index + 1;
  }

  #announceOpponent(): void {
    if (!this.isThinking) return;
    const { operServerId, operCharacterId, atkHeroId, atkHeroPos } = this.battle.simulation.courses[this.#sent! - 1]!;
    this.#announce({ serverId: operServerId, operCharacterId, heroId: atkHeroId, pos: atkHeroPos });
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
    this.#result = new BattleRewardResponse({ battleKey, battleType, win, isWin, rewards, luckyRewards: run(lucky) });
    return this.#result;
  }
}
