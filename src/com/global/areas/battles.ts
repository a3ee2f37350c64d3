import { openRequests } from "@com/server/OpenRequests.ts";
import { ticker } from "@engine";
import { area } from "./area.ts";

/** Kinds of battles, as the server names them. */
export const BattleType = {
  Catch: 1,
  Map: 2,
  Hangup: 3,
  RankNormal: 4,
  RankMatch: 5,
  DayTreasure: 6,
  Tower: 7,
  Arena: 8,
  MapBoss: 9,
  MapNpc: 10,
  MapCatch: 11,
  Boss: 12,
  Handbook: 13,
  OreHole: 14,
  /** A recorded battle is shown again. */
  Report: 15,
  MapRole: 16,
  Compare: 17,
  UnionCopy: 18,
  City: 19,
  CrossServiceArena: 20,
} as const;
export type BattleType = (typeof BattleType)[keyof typeof BattleType];

/** Under which a fight's request waits for its battle. */
const BATTLE = "battle";

/** A fight that the server has accepted, with the callback for its result. */
interface Fight {
  types: readonly BattleType[];
  request: object;
  finished: (isWin: boolean | null) => void;
  /** Key of its battle, once that has begun. */
  battleKey: string | null;
}

/** Ties the outcome of a battle to the request that led to it. */
export const battleArea = area({
  /** Key of the battle on the screen. */
  battleKey: null as string | null,
  /** Its type, also after it has ended. */
  battleType: 0,
  /** When it began. */
  battleBegan: 0,
  /** The request that started the last battle; null if this client did not request it, as with a replay. */
  battleParameter: null as object | null,
  awaitedFight: null as Fight | null,
  /** A battle that was interrupted will be offered in a moment. Another fight would end it. */
  isInterrupted: false,

  get isBattle(): boolean {
    return this.battleKey !== null;
  },

  serveBattles(): void {
    this.listen(this, "battleStart", this.onBattleStart);
    this.listen(this, "battleFinish", this.onBattleFinish);
    this.listen(this, "battleError", this.onBattleError);
  },

  /**
   * Tells how the battle of an accepted fight request ends. It mostly follows the reply, but a server may send it first.
   * `finished` receives whether it was won, or null if the battle was interrupted and only the server knows the result.
   * Until the battle comes, the player waits as for the reply, unless the fight `isQueued`.
   */
  awaitBattle(
    types: readonly BattleType[],
    request: object,
    finished: (isWin: boolean | null) => void,
    isQueued = false,
  ): void {
    // If a fight before it still waits, the battle may be that one's, and what it changes is told to nobody.
    const isUncertain = this.awaitedFight?.battleKey === null;
    const told = (isWin: boolean | null): void => {
      this.hasLostAnswer ||= isUncertain;
      finished(isWin);
    };
    this.awaitedFight = { types, request, finished: told, battleKey: null };
    this.matchBattle();
    const { isBattle, battleType, battleParameter } = this;
    if (isBattle) return;
    // Its battle may have ended before the reply came, unnoticed by the feature.
    if (!battleParameter && (types as readonly number[]).includes(battleType)) this.hasLostAnswer = true;
    if (!isQueued) this.expectBattle(request);
  },

  /** An accepted request leads to a battle, which may have come already. Another fight would end it. */
  expectBattle(request: object): void {
    openRequests.extend(BATTLE, request, this.battleBegan);
  },

  onBattleStart(battleKey: string, battleType: number): void {
    openRequests.take(BATTLE);
    Object.assign(this, { battleKey, battleType, battleBegan: ticker.now, battleParameter: null });
    this.matchBattle();
  },

  /** Ties the battle on the screen to the fight that waits for one. */
  matchBattle(): void {
    const { awaitedFight: fight, battleKey, battleType, battleParameter } = this;
    if (!fight || fight.battleKey !== null || battleKey === null || battleParameter) return;
    if (!(fight.types as readonly number[]).includes(battleType)) return;
    fight.battleKey = battleKey;
    this.battleParameter = fight.request;
  },

  onBattleFinish(isWin: boolean | null, battleKey: string): void {
    this.battleKey = null;
    // It may have been won all the same.
    if (isWin === null) this.hasLostAnswer = true;
    const fight = this.awaitedFight;
    if (fight?.battleKey !== battleKey) return;
    this.awaitedFight = null;
    fight.finished(isWin);
  },

  onBattleError(battleKey: string): void {
    this.onBattleFinish(null, battleKey);
  },
});
