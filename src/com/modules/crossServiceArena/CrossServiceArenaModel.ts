import { Model } from "@com/base/Model.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { crossServiceArena as operations } from "@com/server/operations/contests.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  CrossArenaBoxRequest,
  type CrossArenaBoxResponse,
  CrossArenaBuyRequest,
  CrossArenaFightRequest,
  type CrossArenaFightResponse,
  type CrossArenaInfoResponse,
  type CrossArenaRankResponse,
  type CrossArenaRecord,
  type CrossArenaValue,
  CrossArenaWorsRequest,
  type CrossArenaWorsResponse,
} from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";

type Rewards = readonly ResourceValue[];

type CrossServiceArenaEvents = {
  getCrossServiceArenaSuccessEvent: [];
  getCrossServiceArenaBoxRewardSuccessEvent: [rewards: Rewards];
  /** A fight is over, however it ended. */
  getCrossServiceArenaChallengeSuccessEvent: [];
  getCrossServiceArenaRankSuccessEvent: [];
  getCrossServiceArenaRecordSuccessEvent: [records: readonly CrossArenaRecord[]];
  getCrossServiceArenaWorsSuccessEvent: [rewards: Rewards];
  getCrossServiceArenaBuySuccessEvent: [tickets: Rewards];
};

/** The challenge board and the season's ranking, as the server last told them. */
export class CrossServiceArenaModel extends Model<CrossServiceArenaEvents> {
  /** Its chests are sorted by id. */
  crossServiceInfo: CrossArenaInfoResponse | null = null;
  /** Its rows are sorted by rank. */
  crossServiceArenaRank: CrossArenaRankResponse | null = null;

  override initialize(): void {
    this.addRequest(operations.getCrossServiceArena, (info) => {
      info.dailyBox.sort((a, b) => a.boxId - b.boxId);
      this.crossServiceInfo = info;
      this.dispatchEvent("getCrossServiceArenaSuccessEvent");
    });
    this.addRequest(operations.getCrossServiceArenaBoxReward, this.#chestOpened);
    this.addRequest(operations.getCrossServiceArenaChallenge, this.#awaitFight);
    this.addRequest(operations.getCrossServiceArenaRank, this.#ranked);
    this.addRequest(operations.getCrossServiceArenaRefersh, () => this.doGetCrossServiceArena());
    this.addRequest(operations.getCrossServiceArenaRecord, ({ record }) =>
      this.dispatchEvent("getCrossServiceArenaRecordSuccessEvent", record),
    );
    this.addRequest(operations.getCrossServiceArenaWors, this.#liked);
    this.addRequest(operations.getCrossServiceArenaBuy, ({ values }) =>
      this.dispatchEvent("getCrossServiceArenaBuySuccessEvent", values),
    );
  }

  /** The player's rank on the board; 0 while it is unknown. */
  get ownRank(): number {
    return this.crossServiceInfo?.mineInfo?.rank ?? 0;
  }

  doGetCrossServiceArena(): void {
    this.request(operations.getCrossServiceArena);
  }

  doGetCrossServiceArenaBoxReward(boxId: number): void {
    this.request(operations.getCrossServiceArenaBoxReward, new CrossArenaBoxRequest({ boxId }));
  }

  /** `cpid` is the lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doChallenge({ arenaId: playerArenaId, type, heroPids }: CrossArenaValue, cpid: string): void {
    const request = new CrossArenaFightRequest({ playerArenaId, type, cpid, ppid: heroPids ?? "" });
    this.request(operations.getCrossServiceArenaChallenge, sign(request));
  }

  doGetCrossServiceArenaRank(): void {
    this.request(operations.getCrossServiceArenaRank);
  }

  doGetCrossServiceArenaRefersh(): void {
    this.request(operations.getCrossServiceArenaRefersh);
  }

  doGetCrossServiceArenaRecord(): void {
    this.request(operations.getCrossServiceArenaRecord);
  }

  doGetCrossServiceArenaWors(arenaPid: number): void {
    this.request(operations.getCrossServiceArenaWors, new CrossArenaWorsRequest({ arenaPid }));
  }

  doGetCrossServiceArenaBuy(buyNum: number): void {
    this.request(operations.getCrossServiceArenaBuy, new CrossArenaBuyRequest({ buyNum }));
  }

  #chestOpened({ values }: CrossArenaBoxResponse, { boxId }: CrossArenaBoxRequest): void {
    for (const chest of this.crossServiceInfo?.dailyBox ?? []) {
      if (chest.boxId === boxId) chest.boxState = ClaimState.Claimed;
    }
    this.dispatchEvent("getCrossServiceArenaBoxRewardSuccessEvent", values);
  }

  #awaitFight(_: CrossArenaFightResponse, request: CrossArenaFightRequest): void {
    GlobalModel.instance.awaitBattle([BattleType.CrossServiceArena], request, (isWin) => {
      const info = this.crossServiceInfo;
      // Only the server knows what a battle that broke off has cost.
      if (isWin !== null && info && info.fightNumFree > 0) info.fightNumFree--;
      this.dispatchEvent("getCrossServiceArenaChallengeSuccessEvent");
      this.doGetCrossServiceArena();
    });
  }

  #ranked(ranking: CrossArenaRankResponse): void {
    ranking.rankInfo.sort((a, b) => a.rank - b.rank);
    this.crossServiceArenaRank = ranking;
    this.dispatchEvent("getCrossServiceArenaRankSuccessEvent");
  }

  #liked({ values }: CrossArenaWorsResponse, { arenaPid }: CrossArenaWorsRequest): void {
    for (const entry of this.crossServiceArenaRank?.rankInfo ?? []) {
      if (entry.arenaId !== arenaPid) continue;
      entry.isWors = 1;
      entry.worsNum++;
    }
    this.dispatchEvent("getCrossServiceArenaWorsSuccessEvent", values);
  }
}
