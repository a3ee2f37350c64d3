import { Model } from "@com/base/Model.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { rankMatch } from "@com/server/operations/contests.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  RankMatchingCancelRequest,
  type RankMatchingInfoResponse,
  type RankMatchingRecordValue,
  RankMatchingRequest,
} from "@generated/proto/com/modules/rankMatch/data/vo.ts";

export const MOST_ATTEMPTS = 10;
/** Milliseconds that a battle may take to arrive after the server has not ended the queue. */
const BATTLE_DELAY = 5000;
/** The server also knows a score mode, which no screen offers. */
const RANKED = 2;

export type QueueState = "idle" | "queued" | "fighting";

type RankMatchEvents = {
  /** `rankInfo` is new. */
  RankMatchInfoSuccessEvent: [];
  RankMatchRecordSuccessEvent: [records: readonly RankMatchingRecordValue[]];
  attemptRestored: [];
  stateChanged: [];
  /** The connection broke while the player was queued. */
  queueLost: [];
};

/** The player's level, attempts and season, and the way from the queue to the end of the matched battle. */
export class RankMatchModel extends Model<RankMatchEvents> {
  /** Its two times are as they were received, and become 0 when they have run out. */
  rankInfo: RankMatchingInfoResponse | null = null;
  #state: QueueState = "idle";
  /** The queue was to be left, and the server has refused that or not answered. */
  #isKept = false;
  /** Sent since the player was queued. An answer to an earlier one comes too late, and says nothing about this queue. */
  readonly #cancels = new Set<RankMatchingCancelRequest>();

  override initialize(): void {
    this.addRequest(rankMatch.rankMatchInfo, this.#informed);
    this.addRequest(rankMatch.rankMatch, (_, request) => this.#joined(request));
    const concerns = (it: RankMatchingCancelRequest) => this.isQueued && this.#cancels.has(it);
    this.addRequest(rankMatch.rankMatchCancel, (_, request) => concerns(request) && this.#enter("idle"), {
      quiet: true,
      refused: (request, result) => concerns(request) && this.#cancelFailed(result),
    });
    this.addRequest(rankMatch.rankMatchRecord, ({ values }) =>
      this.dispatchEvent("RankMatchRecordSuccessEvent", values),
    );
    const global = GlobalModel.instance;
    this.listen(
      global,
      "battleStart",
      (_, type) => this.isQueued && type === BattleType.RankMatch && this.#enter("fighting"),
    );
    this.listen(global, "reconnected", this.#leaveLostQueue);
  }

  get state(): QueueState {
    return this.#state;
  }

  get isQueued(): boolean {
    return this.#state === "queued";
  }

  doRankMatchInfo(): void {
    this.request(rankMatch.rankMatchInfo);
  }

  doRankMatchRecord(): void {
    this.request(rankMatch.rankMatchRecord);
  }

  /** Joins the queue with a lineup, as `BattleHelper.getFightHeroListStr` writes it. */
  doRankMatch(cpid: string): void {
    const global = GlobalModel.instance;
    // The battle may come before the answer, and isn't that of a queue that was left.
    if (global.awaitedFight?.types.includes(BattleType.RankMatch)) global.awaitedFight = null;
    this.request(rankMatch.rankMatch, sign(new RankMatchingRequest({ type: RANKED, cpid })));
  }

  doCancelRankMatch(): void {
    const request = new RankMatchingCancelRequest({ type: RANKED });
    this.#cancels.add(request);
    this.request(rankMatch.rankMatchCancel, request);
  }

  #informed(info: RankMatchingInfoResponse): void {
    this.rankInfo = info;
    for (const timer of [this.#restoreAttempt, this.#endSeason]) this.off(timer);
    if (info.rankTime > 0) this.after(info.rankTime * 1000, this.#restoreAttempt);
    if (info.rankEndTime > 0) this.after(info.rankEndTime * 1000, this.#endSeason);
    this.#setRedDots(info);
    this.dispatchEvent("RankMatchInfoSuccessEvent");
  }

  #restoreAttempt(): void {
    const info = this.rankInfo!;
    info.rankTime = 0;
    info.rankNum = Math.min(MOST_ATTEMPTS, info.rankNum + 1);
    this.#setRedDots(info);
    this.dispatchEvent("attemptRestored");
  }

  #endSeason(): void {
    const info = this.rankInfo!;
    info.rankEndTime = 0;
    this.#setRedDots(info);
  }

  #setRedDots({ rankNum, rankEndTime }: RankMatchingInfoResponse): void {
    GlobalModel.instance.redChange(RedSlot.RankMatch, rankNum > 0 && rankEndTime > 0 ? 1 : 0);
    GlobalModel.instance.redChange(RedSlot.RankMatchAttempts, rankNum > 0 ? 1 : 0);
  }

  #joined(request: RankMatchingRequest): void {
    const global = GlobalModel.instance;
    this.#cancels.clear();
    const finished = (): void => {
      this.#enter("idle");
      this.doRankMatchInfo();
    };
    global.awaitBattle([BattleType.RankMatch], request, finished, true);
    this.#enter(global.battleParameter === request ? "fighting" : "queued");
  }

  /**
   * If the match was found first, its battle serves as the answer. When none comes, or at a second failure, the server has
   * ended the queue by itself or doesn't answer, and waiting any longer would shut out all other fights.
   */
  #cancelFailed(result: ActionResult | null): void {
    if (result) ActionResultCheck.Check(result);
    if (this.#isKept) {
      this.#giveUp();
    } else {
      this.#isKept = true;
      this.after(BATTLE_DELAY, this.#giveUp);
    }
  }

  #giveUp(): void {
    // A new connection ends the queue by itself.
    if (connectionState.takesRequests) this.#enter("idle");
  }

  /** No reply tells whether the server has kept the player queued, so both sides start from outside the queue. */
  #leaveLostQueue(): void {
    if (!this.isQueued) return;
    this.#enter("idle");
    this.doCancelRankMatch();
    this.dispatchEvent("queueLost");
  }

  #enter(state: QueueState): void {
    this.#state = state;
    this.#isKept = false;
    this.off(this.#giveUp);
    // While it is set, no other fight can be prepared.
    DataManager.isMathQueue = this.isQueued;
    this.dispatchEvent("stateChanged");
  }
}
