import { battle as operations } from "@com/server/operations/index.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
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

  resume(): void {
    this.#player.push(operations.pushEnterBattle, this.battle.fromNow());
    this.#goOn();
  }

  choose(choice: Choice): void {
    const { simulation } = this.battle;
    const sent = simulation.courses.length;
    simulation.advance(choice);
    const courses = { battleCourses: simulation.courses.slice(sent), courseType: ON_TIME_LINE };
    this.#player.push(operations.pushBattleCourse, new PushBattleCourseResponse(courses));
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
    const turn = { serverId, operCharacterId, heroId: waiting.hero.id, pos: waiting.place, operateType: AWAITS_CHOICE };
    this.#player.push(operations.pushPlayerOperate, new PushPlayerOperateResponse(turn));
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
