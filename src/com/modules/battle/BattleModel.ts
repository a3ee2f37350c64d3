import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import type { Army } from "@com/modules/controls/battle/army/BattleBodyArmyRender.ts";
import { battle } from "@com/server/operations/adventures.ts";
import {
  type BattleCourseValue,
  type BattleHeroValue,
  type BattleInfoResponse,
  BattleRecordRequest,
  BattleRewardRequest,
  BattleRewardResponse,
  type BattleUserValue,
  PlayerOperateRequest,
  type PushPlayerOperateResponse,
  ReadyBattleRequest,
  RecoverBattleRequest,
  ReplenishBattleRequest,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import { BattleAction, BattleMode, Direction, speeds, type TimeStep, turnTid } from "./BattleConst.ts";
import type { BattleEvents } from "./BattleEvents.ts";
import { CourseQueue } from "./CourseQueue.ts";

const nobody: Army = { users: [], heros: [], partners: [], guards: [] };
/** A battle key that begins with one of these is played in army mode. */
const armyTypes: readonly number[] = [BattleType.Map, BattleType.MapNpc, BattleType.City];
/** The `operateType` of a turn that the server doesn't play by itself. */
const AWAITS_CHOICE = 1;

/** The last round that began before a course, and the turns in it that were over by then. */
function roundBefore(courses: readonly BattleCourseValue[], index: number): BattleModel["playedRound"] {
  const played = courses.filter((it) => it.index < index).sort((a, b) => a.index - b.index);
  const start = played.findLast((it) => it.action === BattleAction.NextRound);
  if (!start) return null;
  return { start, turns: played.filter((it) => it.index > start.index && it.action === BattleAction.TimeLineOver) };
}

/** Holds one battle at a time: its sides, the courses still to be played, the pending turn and the result. */
export class BattleModel extends Model<BattleEvents> {
  /** From the battle's push until it is left. */
  isBattle = false;
  BattleKey = "";
  battleType = 0;
  battleMode: BattleMode = BattleMode.Heroes;
  /** 1 with heroes only, 2 with partners, 3 with guards. */
  battleVisual: 1 | 2 | 3 = 1;
  isAttacker = false;
  isBoss = false;
  isRecover = false;
  sides: Record<Direction, Army> = { 1: nobody, 2: nobody };
  courses = new CourseQueue();
  /** For a recovered battle: the round in which it is entered, with the turns that are over. */
  playedRound: { start: BattleCourseValue; turns: readonly BattleCourseValue[] } | null = null;
  /** The result; it may arrive long before the playback has reached it. */
  rewardValue: BattleRewardResponse | null = null;

  /** Nothing has come since the last request of this battle. If nothing ever does, the request fails by itself. */
  isAnswerDue = false;
  /** How many requests have brought nothing since courses last came. */
  vainRequests = 0;
  /** The result was asked for early, so nothing more is played. */
  isSkipping = false;
  /** Courses must come next: the player has chosen, or a turn was announced before those that lead to it. */
  areCoursesDue = false;

  /** The player's speed, which holds from battle to battle. */
  timeStep: TimeStep = 2;
  /** The player has chosen the next fight, so a level-up waits for the end of that. */
  goesOn = false;

  /** The turns in which the server waits for a choice. */
  #turns: readonly PushPlayerOperateResponse[] = [];
  /** The last course that had arrived when the latest of them was announced or chosen for. */
  #turnsAfter = 0;
  /** The last choice that was sent, and the turn that it is for. */
  #choice: { request: PlayerOperateRequest; turn: PushPlayerOperateResponse | null } | null = null;
  /** The turn that stands again because its choice has failed. */
  #reopened: PushPlayerOperateResponse | null = null;
  #recoveredKey: string | null = null;
  #earlyResult: BattleRewardResponse | null = null;

  override initialize(): void {
    const unnoticed = { busy: false, quiet: true };
    this.addRequest(battle.recoverBattle, (_, request) => GlobalModel.instance.expectBattle(request), {
      refused: () => (this.#recoveredKey = null),
    });
    this.addRequest(battle.readyBattle, () => {}, unnoticed);
    this.addRequest(battle.playerOperateBattle, (_, choice) => choice === this.#choice?.request && this.#heard(), {
      busy: false,
      refused: (choice, result) => choice === this.#choice?.request && this.#choiceFailed(result !== null),
    });
    this.addRequest(battle.skipBattle, (_, { battleKey }) => this.#skipped(battleKey, true), {
      ...unnoticed,
      refused: ({ battleKey }) => this.#skipped(battleKey, false),
    });
    this.addRequest(
      battle.ReplenishBattleCourse,
      ({ battleCourses }, { battleKey }) => this.#replenished(battleKey, battleCourses),
      { ...unnoticed, refused: ({ battleKey }) => this.#replenished(battleKey, []) },
    );
    this.addRequest(battle.CheckBattleRecord, () => {}, {
      refused: () => GlobalModel.instance.dispatchEvent("replayRefused"),
    });
    this.addRequest(battle.initReceive, (_, { battleKey }) => this.#answered(battleKey), {
      ...unnoticed,
      refused: ({ battleKey }) => this.#answered(battleKey),
    });
    this.addService(battle.pushEnterBattle, this.parseBattleData);
    this.addService(battle.pushStartBattle, () => this.#heard());
    this.addService(battle.pushPlayerOperate, this.#announced);
    this.addService(battle.pushBattleCourse, ({ battleCourses }) => this.#addCourses(battleCourses));
    this.addService(battle.pushBattleResult, this.#resultArrived);
  }

  get timeScale(): number {
    return speeds[this.timeStep].timeScale;
  }

  /** The request that started this battle; null for a replay or a recovered battle. */
  get parameter(): object | null {
    return GlobalModel.instance.battleParameter;
  }

  // The sides

  get ownerUsers(): readonly BattleUserValue[] {
    return this.sides[Direction.Owner].users;
  }
  get enemyUsers(): readonly BattleUserValue[] {
    return this.sides[Direction.Enemy].users;
  }
  get ownerHeros(): readonly BattleHeroValue[] {
    return this.sides[Direction.Owner].heros;
  }
  get enemyHeros(): readonly BattleHeroValue[] {
    return this.sides[Direction.Enemy].heros;
  }

  /** The captain of the attackers (1) or the defenders (2), whichever of them the player is. */
  getPlayerCaptain(side: 1 | 2): BattleUserValue | null {
    const users = (side === 1) === this.isAttacker ? this.ownerUsers : this.enemyUsers;
    return users.find((it) => it.isCaptain) ?? null;
  }

  /** Character ids repeat from server to server, so both count. */
  isPlayerTeam(serverId: number, characterId: number): boolean {
    return this.ownerUsers.some((it) => it.characterId === characterId && it.serverId === serverId);
  }

  // Entering and leaving

  parseBattleData(info: BattleInfoResponse): void {
    const { battleType, battleCourses, win } = info;
    const battleKey = info.battleKey ?? "";
    if (battleKey && this.#holds(battleKey) && battleType === this.battleType) {
      this.#addCourses(battleCourses);
      return;
    }
    if (this.isBattle) this.dispatchEvent("ExitBattleEvent");
    const { id, nickname } = DataManager.userValue;
    const isReplay = battleType === BattleType.Report;
    const attack = { users: info.atkPlayers, heros: info.atkHeros, partners: info.atkPartners, guards: info.atkGuards };
    const defence = {
      users: info.defPlayers,
      heros: info.defHeros,
      partners: info.defPartners,
      guards: info.defGuards,
    };
    const both = [attack, defence];
    this.isAttacker = !defence.users.some((it) => it.characterId === id && it.nickname === nickname);
    this.sides = this.isAttacker ? { 1: attack, 2: defence } : { 1: defence, 2: attack };
    this.BattleKey = battleKey;
    this.battleType = battleType;
    this.isBoss = battleType === BattleType.MapBoss || battleType === BattleType.Boss;
    this.isRecover = !isReplay && battleKey === this.#recoveredKey;
    const lastIndex = battleCourses.reduce((last, { index }) => Math.max(last, index), 1);
    this.courses = new CourseQueue(battleCourses, this.isRecover ? lastIndex : 1);
    this.playedRound = this.isRecover ? roundBefore(battleCourses, lastIndex) : null;
    this.battleMode = armyTypes.includes(Number.parseInt(battleKey, 10)) ? BattleMode.Army : BattleMode.Heroes;
    this.battleVisual = both.some((it) => it.guards.length > 0) ? 3 : both.some((it) => it.partners.length > 0) ? 2 : 1;
    if (isTutorialAt(TutorialStep.CaptureStoryBattle)) {
      this.battleMode = BattleMode.Army;
      this.battleVisual = 2;
    }
    if (isReplay) this.rewardValue = new BattleRewardResponse({ win, battleType, battleKey });
    else this.rewardValue = this.#earlyResult?.battleKey === battleKey ? this.#earlyResult : null;
    this.#recoveredKey = this.#earlyResult = null;
    this.isBattle = true;
    this.dispatchEvent("EnterBattleEvent");
  }

  /** Type, key and speed stay, for those who ask after the battle. */
  clear(): void {
    this.isBattle = this.isRecover = this.isAnswerDue = this.isSkipping = this.areCoursesDue = false;
    this.sides = { 1: nobody, 2: nobody };
    this.courses = new CourseQueue();
    this.playedRound = null;
    this.battleVisual = 1;
    this.rewardValue = this.#choice = this.#reopened = null;
    this.#turns = [];
    this.#turnsAfter = this.vainRequests = 0;
  }

  // What the battle waits for

  /** The turn in which the server waits for somebody's choice; or null. After a skip it takes none. */
  get turn(): PushPlayerOperateResponse | null {
    return (!this.isSkipping && this.#turns[0]) || null;
  }

  isOwnTurn({ serverId, operCharacterId }: PushPlayerOperateResponse): boolean {
    return operCharacterId === DataManager.userValue.id && this.isPlayerTeam(serverId, operCharacterId);
  }

  #heard(): void {
    this.isAnswerDue = false;
    this.dispatchEvent("BattleNewsEvent");
  }

  /** A request for the result or for courses has ended. */
  #answered(battleKey: string | null): void {
    if (!this.#holds(battleKey)) return;
    this.vainRequests++;
    this.#heard();
  }

  #addCourses(courses: readonly BattleCourseValue[]): void {
    if (!this.isBattle) return;
    if (this.courses.add(courses)) {
      this.vainRequests = 0;
      this.areCoursesDue = false;
      // The server has taken the choice, whatever becomes of its answer.
      this.#turns = this.#turns.filter((it) => it !== this.#reopened);
      this.#choice = this.#reopened = null;
    }
    this.#heard();
  }

  #replenished(battleKey: string | null, courses: readonly BattleCourseValue[]): void {
    if (!this.#holds(battleKey)) return;
    this.vainRequests++;
    this.#addCourses(courses);
  }

  /** A turn stands until it is chosen for or a later one comes, since courses may lead to it as well as follow from it. */
  #announced(turn: PushPlayerOperateResponse): void {
    if (!this.isBattle) return;
    const { latest } = this.courses;
    this.areCoursesDue = latest <= this.#turnsAfter;
    // The battle has gone on, so nobody waits for the turns from before.
    if (!this.areCoursesDue) this.#turns = [];
    this.#turnsAfter = latest;
    const others = this.#turns.filter((it) => turnTid(it) !== turnTid(turn));
    this.#turns = turn.operateType === AWAITS_CHOICE ? [...others, turn] : others;
    this.#heard();
  }

  /** The choice was refused, or never answered. */
  #choiceFailed(isRefused: boolean): void {
    const turn = this.#choice?.turn;
    this.#choice = null;
    this.areCoursesDue = false;
    // What has come since then shows that the server has taken the choice, though its answer is lost.
    if (turn && (isRefused || this.isAnswerDue)) {
      this.#turns = [turn, ...this.#turns];
      this.#reopened = turn;
      this.vainRequests++;
    }
    this.#heard();
  }

  #skipped(battleKey: string | null, isAccepted: boolean): void {
    if (!this.#holds(battleKey)) return;
    this.isSkipping = isAccepted;
    this.#answered(battleKey);
  }

  #resultArrived(result: BattleRewardResponse): void {
    const isOfThisBattle = this.battleType !== BattleType.Report && this.#holds(result.battleKey || this.BattleKey);
    if (!isOfThisBattle) {
      this.#earlyResult = result;
      return;
    }
    this.rewardValue = result;
    this.#heard();
  }

  #holds(battleKey: string | null): boolean {
    return this.isBattle && battleKey === this.BattleKey;
  }

  // Requests

  /** Plays a recorded battle: it arrives like any other. */
  doCheckBattleRecord(battleKey: string): void {
    this.request(battle.CheckBattleRecord, new BattleRecordRequest({ battleKey }));
  }

  doRecoverBattle(battleKey: string): void {
    this.#recoveredKey = battleKey;
    this.request(battle.recoverBattle, sign(new RecoverBattleRequest({ battleKey })));
  }

  doReadyBattle(): void {
    if (this.battleType === BattleType.Report) return;
    this.request(battle.readyBattle, sign(new ReadyBattleRequest({ battleKey: this.BattleKey })));
  }

  /** Chooses for the present turn. */
  doPlayerOperateBattle(operTid: string, targetTid: string, skillId: number): void {
    const choice = { operCharacterId: DataManager.userValue.id, operTid, targetTid, skillId };
    const request = sign(new PlayerOperateRequest({ ...choice, battleKey: this.BattleKey }));
    this.#choice = { request, turn: this.turn };
    this.#turns = this.#turns.slice(1);
    this.#turnsAfter = this.courses.latest;
    this.areCoursesDue = this.isAnswerDue = true;
    this.request(battle.playerOperateBattle, request);
  }

  /** Asks for the courses that keep those which have come from being played. */
  doReplenishBattleCourse(): void {
    const repIndexs = this.courses.missing.join(",");
    this.isAnswerDue = true;
    this.request(
      battle.ReplenishBattleCourse,
      sign(new ReplenishBattleRequest({ repIndexs, battleKey: this.BattleKey })),
    );
  }

  /** Asks for the result before the end. */
  doSkipBattle(): void {
    this.isSkipping = this.isAnswerDue = true;
    this.request(battle.skipBattle, sign(new BattleRewardRequest({ battleKey: this.BattleKey })));
  }

  /** Claims the result of a battle that was played to its end. */
  doInitReceive(): void {
    this.isAnswerDue = true;
    this.request(battle.initReceive, sign(new BattleRewardRequest({ battleKey: this.BattleKey })));
  }
}
