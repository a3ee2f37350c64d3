import { Model } from "@com/base/Model.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { dailyTreasure } from "@com/server/operations/adventures.ts";
import { Logger } from "@com/utils/Logger.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  DayTreasureBuyRequest,
  type DayTreasureBuyResponse,
  DayTreasureFightRequest,
  DayTreasureFinishDropRequest,
  DayTreasureMopupRequest,
  type DayTreasureValue,
} from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import { DifficultyState } from "./dungeons.ts";

type DailyTreasureEvents = {
  /** All records are new. */
  fukumotoListUpSuccessEvent: [];
  purchasesUpSuccessEvent: [];
  /** A fight was won. */
  challengeUpSuccessEvent: [];
  SweepingUpSuccessEvent: [rewards: readonly ResourceValue[]];
  RewardUpSuccessEvent: [rewards: readonly ResourceValue[]];
};

/** The events after which one record has changed. */
export const recordEvents = [
  "purchasesUpSuccessEvent",
  "challengeUpSuccessEvent",
  "SweepingUpSuccessEvent",
  "RewardUpSuccessEvent",
] as const;

/** One record for each type of dungeon, as the server last sent it, kept up to date here after each action. */
export class DailyTreasureModel extends Model<DailyTreasureEvents> {
  dailyTreasureArray: readonly DayTreasureValue[] = [];

  override initialize(): void {
    this.addRequest(dailyTreasure.dailytreasure, ({ values }) => {
      this.dailyTreasureArray = values;
      this.dispatchEvent("fukumotoListUpSuccessEvent");
    });
    this.addRequest(dailyTreasure.purchases, this.#bought);
    this.addRequest(dailyTreasure.challenge, (_, request) => this.#awaitFight(request));
    this.addRequest(dailyTreasure.sweeping, ({ values }, { type }) => {
      this.#useAttempt(type);
      this.dispatchEvent("SweepingUpSuccessEvent", values);
    });
    this.addRequest(dailyTreasure.reward, ({ values }, { type, diff }) => {
      this.#setState(type, diff, DifficultyState.Claimed);
      this.dispatchEvent("RewardUpSuccessEvent", values);
    });
  }

  recordOf(type: number): DayTreasureValue | undefined {
    return this.dailyTreasureArray.find((it) => it.type === type);
  }

  doDailyTreasure(): void {
    this.request(dailyTreasure.dailytreasure);
  }

  doDailyTreasurePurchases(type: number, buyNum: number): void {
    this.request(dailyTreasure.purchases, new DayTreasureBuyRequest({ type, buyNum }));
  }

  /** `cpid` is the lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doDailyTreasureChallenge(type: number, diff: number, cpid: string): void {
    this.request(dailyTreasure.challenge, sign(new DayTreasureFightRequest({ type, diff, cpid })));
  }

  doDailyTreasureSweeping(type: number, diff: number): void {
    this.request(dailyTreasure.sweeping, new DayTreasureMopupRequest({ type, diff }));
  }

  doDailyTreasureReward(type: number, diff: number): void {
    this.request(dailyTreasure.reward, new DayTreasureFinishDropRequest({ type, diff }));
  }

  #bought({ value }: DayTreasureBuyResponse, { type }: DayTreasureBuyRequest): void {
    if (!value) {
      this.doDailyTreasure();
      return;
    }
    this.dailyTreasureArray = this.dailyTreasureArray.map((it) => (it.type === type ? value : it));
    this.dispatchEvent("purchasesUpSuccessEvent");
  }

  #awaitFight(request: DayTreasureFightRequest): void {
    Logger.log("关卡挑战成功！");
    GlobalModel.instance.awaitBattle([BattleType.DayTreasure], request, (isWin) => {
      // Only the server knows how a battle that broke off has ended.
      if (isWin === null) this.doDailyTreasure();
      if (!isWin) return;
      // Records that were fetched during the battle may count the win already.
      if (this.#setState(request.type, request.diff, DifficultyState.Won)) this.#useAttempt(request.type);
      this.dispatchEvent("challengeUpSuccessEvent");
    });
  }

  #useAttempt(type: number): void {
    const record = this.recordOf(type);
    if (record) record.cnum--;
  }

  /** Returns whether that was a change. */
  #setState(type: number, diff: number, state: number): boolean {
    const record = this.recordOf(type);
    const states = (record?.states ?? "").split(",");
    if (!record || states[diff - 1] === String(state)) return false;
    states[diff - 1] = String(state);
    record.states = states.join(",");
    return true;
  }
}
