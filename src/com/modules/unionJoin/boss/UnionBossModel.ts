import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import { ticker } from "@engine";
import { type ActionResult, RoleValue } from "@generated/proto/com/data/vo.ts";
import * as vo from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Hall } from "../Hall.ts";

/** The `type` of a request for a floor. */
export const Looking = { AtCurrent: 0, AtPassed: 1 } as const;
/** The `type` of a request that raises morale. */
export const Acting = { Boost: 1, Rally: 2 } as const;
/** Attempts that can be bought in a day. */
export const BUY_UNION_NUM = 4;

const BOOST_SECONDS = 2 * HOUR_SECONDS;
const RALLY_SECONDS = HOUR_SECONDS;
const LEADERS = 3;
/** Refusals which mean that somebody else has killed the boss. */
const bossIsGone = ["30_27_8", "30_28_8"];

type UnionBossEvents = {
  /** With 1 when the guild has reached another floor. */
  familyCopyEvent: [floorChanged: number];
  /** An attempt was spent on a fight. */
  familyCopyFightEvent: [];
  familyCopyMopupEvent: [reply: vo.FamilyMopupResponse];
  familyCopyBuyEvent: [];
  familyCopyActiEvent: [type: number];
  familyCopyRankEvent: [];
  familyCopyWorsEvent: [];
};

const byRank = (a: vo.FamilyHurtValue, b: vo.FamilyHurtValue): number => a.rank - b.rank;

/** The guild's ladder of bosses: the floor that is viewed, the player's attempts, the boost and the rally. */
export class UnionBossModel extends Model<UnionBossEvents> {
  /** Describes the viewed floor. */
  familyCopyInfo: vo.FamilyCopyInfoResponse | null = null;
  familyCopyRank: vo.FamilyCopyRankResponse | null = null;
  /** The viewed floor. */
  isFloot = 0;
  /** All floors are won, so there is nobody left to fight. */
  isBossDeath = false;
  readonly #hall: Hall;
  /** The floor whose ranking was asked for last. */
  #rankedFloor = 0;
  #boostEnd = 0;
  #rallyEnd = 0;

  constructor(hall: Hall) {
    super();
    this.#hall = hall;
  }

  override initialize(): void {
    const striking = { refused: this.#onStrikeRefused };
    this.addRequest(unionJoin.familyCopyInfoReq, this.#onFloor);
    this.addRequest(unionJoin.familyCopyFightReq, this.#onFight, striking);
    this.addRequest(unionJoin.familyCopyMopupReq, this.#onSweep, striking);
    this.addRequest(unionJoin.familyCopyBuyReq, this.#onPurchase);
    this.addRequest(unionJoin.familyCopyActiReq, this.#onMorale);
    this.addRequest(unionJoin.familyCopyWorsReq, () => this.dispatchEvent("familyCopyWorsEvent"));
    this.addRequest(unionJoin.familyCopyRankReq, this.#onRanking);
  }

  clear(): void {
    this.familyCopyInfo = null;
    this.familyCopyRank = null;
    this.isBossDeath = false;
  }

  /** The last floor of the ladder. */
  get isTopFloot(): number {
    return Math.max(0, ...DataManager.getRows("JsonFamilyBOSS").map((it) => it.id));
  }

  get guildFloor(): number {
    return this.#hall.familyMainInfo?.foolt ?? 0;
  }

  get boostSeconds(): number {
    return secondsUntil(this.#boostEnd);
  }

  get rallySeconds(): number {
    return secondsUntil(this.#rallyEnd);
  }

  /** By default the floor on which the guild stands. */
  doFamilyCopyInfo(foolt = this.guildFloor, type: number = Looking.AtCurrent): void {
    if (!this.#hall.familyMainInfo || DataManager.userValue.family_id === 0) return;
    this.request(unionJoin.familyCopyInfoReq, new vo.FamilyCopyInfoRequest({ foolt, type }));
  }

  doFamilyCopyFight(floor: number, cpid: string): void {
    this.request(unionJoin.familyCopyFightReq, sign(new vo.FamilyCopyFightRequest({ floor, cpid })));
  }

  doFamilyCopyMopup(): void {
    this.request(unionJoin.familyCopyMopupReq);
  }

  doFamilyCopyBuyReq(buyNum: number): void {
    this.request(unionJoin.familyCopyBuyReq, new vo.FamilyCopyBuyRequest({ buyNum }));
  }

  doFamilyCopyActi(type: number): void {
    this.request(unionJoin.familyCopyActiReq, new vo.FamilyCopyActiRequest({ type }));
  }

  doFamilyCopyRank(floor: number): void {
    this.#rankedFloor = floor;
    this.request(unionJoin.familyCopyRankReq, new vo.FamilyCopyRankRequest({ floor }));
  }

  doFamilyCopyWors(pid: number, floor: number): void {
    this.request(unionJoin.familyCopyWorsReq, new vo.FamilyCopyWorsRequest({ pid, floor }));
  }

  #onFloor(reply: vo.FamilyCopyInfoResponse, { foolt, type }: vo.FamilyCopyInfoRequest): void {
    const info = this.#hall.familyMainInfo;
    if (!info) return;
    const isCurrent = type === Looking.AtCurrent;
    const hasMoved = isCurrent && info.foolt !== reply.topFloor;
    reply.values.sort(byRank);
    this.familyCopyInfo = reply;
    this.isFloot = isCurrent ? reply.topFloor : foolt;
    this.#boostEnd = inSeconds(reply.isacTime);
    this.#rallyEnd = inSeconds(reply.buildTime);
    if (isCurrent) {
      info.foolt = reply.topFloor;
      this.isBossDeath = reply.topFloor === this.isTopFloot && Number(reply.remHp) <= 0;
    }
    this.#markAttempts();
    this.dispatchEvent("familyCopyEvent", Number(hasMoved));
  }

  /** Only the server knows what the battle will leave of the boss, so it is asked afterwards. */
  #onFight(_: ActionResult, request: vo.FamilyCopyFightRequest): void {
    this.#spendAttempt();
    GlobalModel.instance.awaitBattle([BattleType.UnionCopy], request, () => this.doFamilyCopyInfo());
    this.dispatchEvent("familyCopyFightEvent");
  }

  #onSweep(reply: vo.FamilyMopupResponse): void {
    const state = this.familyCopyInfo;
    const nextHp = reply.actionResult?.silver ?? 0n;
    const damage = reply.actionResult?.orders ?? 0n;
    this.#spendAttempt();
    if (state && nextHp > 0n) {
      Object.assign(state, { hp: nextHp, remHp: nextHp, isBattleNum: 0n, values: [] });
    } else if (state) {
      const left = (state.remHp ?? 0n) - damage;
      Object.assign(state, { remHp: left > 0n ? left : 0n, isBattleNum: damage });
      this.#addOwnDamage(state.values, Number(damage));
    }
    if (nextHp > 0n || state?.remHp === 0n) this.doFamilyCopyInfo();
    this.dispatchEvent("familyCopyMopupEvent", reply);
  }

  #onStrikeRefused(_: unknown, result: ActionResult | null): void {
    if (bossIsGone.includes(result?.msg ?? "")) this.doFamilyCopyInfo();
  }

  /** The places stay as the server gave them. */
  #addOwnDamage(entries: vo.FamilyHurtValue[], damage: number): void {
    const { id, nickname } = DataManager.userValue;
    const own = entries.slice(0, LEADERS).find((it) => it.role?.id === id);
    if (own) own.hurtNum = String(Number(own.hurtNum) + damage);
    else if (entries.length < LEADERS) {
      const role = new RoleValue({ id, nickname });
      entries.push(new vo.FamilyHurtValue({ rank: entries.length + 1, hurtNum: String(damage), role }));
    }
  }

  #onPurchase(_: ActionResult, { buyNum }: vo.FamilyCopyBuyRequest): void {
    const state = this.familyCopyInfo;
    if (state) Object.assign(state, { battleNum: state.battleNum + buyNum, buyNum: state.buyNum - 1 });
    this.dispatchEvent("familyCopyBuyEvent");
  }

  #onMorale({ orders }: ActionResult, { type }: vo.FamilyCopyActiRequest): void {
    if (type === Acting.Boost) {
      if (this.familyCopyInfo) this.familyCopyInfo.isac = Number(orders);
      this.#boostEnd = Math.max(ticker.now, this.#boostEnd) + BOOST_SECONDS * 1000;
    } else {
      this.#rallyEnd = inSeconds(RALLY_SECONDS);
    }
    this.dispatchEvent("familyCopyActiEvent", type);
  }

  #onRanking(reply: vo.FamilyCopyRankResponse, { floor }: vo.FamilyCopyRankRequest): void {
    if (floor !== this.#rankedFloor) return;
    reply.values.sort(byRank);
    this.familyCopyRank = reply;
    this.dispatchEvent("familyCopyRankEvent");
  }

  #spendAttempt(): void {
    if (this.familyCopyInfo) this.familyCopyInfo.battleNum--;
    this.#markAttempts();
  }

  /** Only the free attempts light the dot. */
  #markAttempts(): void {
    const state = this.familyCopyInfo;
    if (!state) return;
    const isLit = state.battleNum > 0 && state.buyNum === BUY_UNION_NUM && !this.isBossDeath;
    GlobalModel.instance.redChange(RedSlot.GuildBoss, Number(isLit));
  }
}
