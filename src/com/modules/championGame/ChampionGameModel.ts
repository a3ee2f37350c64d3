import { Model } from "@com/base/Model.ts";
import { championGame as operations } from "@com/server/operations/contests.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  type GuessInfo,
  getPromotionInfoRequest,
  OrtherPinnacleInfoRequest,
  type PinnacleInfoResponse,
  type PinnacleMainRankInfo,
  type PinnacleRankResponse,
  type PinnacleScheduleInfo,
  PinnacleWorsRequest,
  type PinnacleWorsResponse,
  pinnacleBettingRequest,
  type pinnacleGuessInfoResponse,
  pinnacleScheduleInfoRequest,
  type ShowSessionInfo,
  sendBarrageRequest,
} from "@generated/proto/com/modules/championGame/data/vo.ts";

/** The only kind of schedule that the server has. */
const OWN_SCHEDULE = 1;

/** One group of eight: its stage, the number of players who enter its round, its division and its number. */
export type GroupChoice = Pick<getPromotionInfoRequest, "curStage" | "ranking" | "divisionId" | "groupId">;

type ChampionGameEvents = {
  FullChampionshipInfoEvent: [];
  FullChampionshipBaseEvent: [topEight: readonly PinnacleMainRankInfo[], divisionId: number];
  FullChampionshipDetailEvent: [schedule: readonly PinnacleScheduleInfo[]];
  /** `pinnacleGuessInfo` is new. */
  FullChampionshipMeetHeroUpEvent: [];
  GetGuessRecordEvent: [guesses: readonly GuessInfo[]];
  getPromotionInfoEvent: [matches: readonly ShowSessionInfo[], group: GroupChoice];
  PinnacleBettingEvent: [];
  PinnacleRrenkEvent: [];
  PinnacleRrenkDzEvent: [rewards: readonly ResourceValue[]];
  PinnacleUpLineEvent: [];
  PinnacleGetBarrageEvent: [lines: readonly string[]];
  /** The player's own line was accepted. */
  PinnacleGetBarrageGetEvent: [line: string];
};

/** The season, the match that is offered for guessing, and the ranking, as the server last told them. */
export class ChampionGameModel extends Model<ChampionGameEvents> {
  fullChampionshipInfo: PinnacleInfoResponse | null = null;
  pinnacleGuessInfo: pinnacleGuessInfoResponse | null = null;
  /** Its rows are sorted by rank. */
  pinnacleRank: PinnacleRankResponse | null = null;
  /** Whether comments fly over the match, as the player likes it. */
  isSendBool = false;

  override initialize(): void {
    this.addRequest(operations.FullChampionshipInfoReq, (info) => {
      this.fullChampionshipInfo = info;
      this.dispatchEvent("FullChampionshipInfoEvent");
    });
    this.addRequest(operations.FullChampionshipBaseReq, ({ showInfo }, { divisionId }) =>
      this.dispatchEvent("FullChampionshipBaseEvent", showInfo, divisionId),
    );
    this.addRequest(operations.FullChampionshipDetailReq, ({ scheduleInfo }) =>
      this.dispatchEvent("FullChampionshipDetailEvent", scheduleInfo),
    );
    this.addRequest(operations.FullChampionshipMeetHeroUpReq, (info) => {
      this.pinnacleGuessInfo = info;
      this.dispatchEvent("FullChampionshipMeetHeroUpEvent");
    });
    this.addRequest(operations.GetGuessRecordReq, ({ guessInfo }) =>
      this.dispatchEvent("GetGuessRecordEvent", guessInfo),
    );
    this.addRequest(operations.getPromotionInfoReq, ({ sessionInfo }, group) =>
      this.dispatchEvent("getPromotionInfoEvent", sessionInfo, group),
    );
    this.addRequest(operations.PinnacleBettingReq, (_, bet) => this.#betPlaced(bet));
    this.addRequest(operations.PinnacleRrenkReq, this.#ranked);
    this.addRequest(operations.PinnacleRrenkDzReq, this.#liked);
    this.addRequest(operations.PinnacleUpLineReq, () => this.dispatchEvent("PinnacleUpLineEvent"));
    this.addRequest(operations.PinnacleGetBarrageReq, ({ content }) => {
      const lines = content.map((it) => it.content ?? "");
      this.dispatchEvent("PinnacleGetBarrageEvent", lines);
    });
    this.addRequest(operations.PinnacleGetBarrageGet, (_, { content }) =>
      this.dispatchEvent("PinnacleGetBarrageGetEvent", content ?? ""),
    );
  }

  doFullChampionshipInfo(): void {
    this.request(operations.FullChampionshipInfoReq);
  }

  doFullChampionshipBase(divisionId: number): void {
    this.request(operations.FullChampionshipBaseReq, new OrtherPinnacleInfoRequest({ divisionId }));
  }

  doFullChampionshipCourseDetail(): void {
    this.request(operations.FullChampionshipDetailReq, new pinnacleScheduleInfoRequest({ type: OWN_SCHEDULE }));
  }

  /** Also asks for the season: the reply doesn't tell the phase, which may have changed. */
  doPinnacleGuess(): void {
    this.doFullChampionshipInfo();
    this.request(operations.FullChampionshipMeetHeroUpReq);
  }

  doGetGuessRecord(): void {
    this.request(operations.GetGuessRecordReq);
  }

  /** Also asks for the season, whose phase is shown above the bracket. */
  doGetPromotionInfo(group: GroupChoice): void {
    this.doFullChampionshipInfo();
    this.request(operations.getPromotionInfoReq, new getPromotionInfoRequest(group));
  }

  doPinnAcleBetting(playerId: number, betNum: number): void {
    this.request(operations.PinnacleBettingReq, new pinnacleBettingRequest({ playerId, betNum }));
  }

  doPinnacleRank(): void {
    this.request(operations.PinnacleRrenkReq);
  }

  doPinnacleRankDz(playerId: number): void {
    this.request(operations.PinnacleRrenkDzReq, new PinnacleWorsRequest({ playerId }));
  }

  doPinnacleUpLine(): void {
    this.request(operations.PinnacleUpLineReq);
  }

  doPinnacleGetBarrageInfo(): void {
    this.request(operations.PinnacleGetBarrageReq);
  }

  /** Sends a line of the barrage. */
  doPinnacleGetBarrageGet(content: string): void {
    this.request(operations.PinnacleGetBarrageGet, new sendBarrageRequest({ content }));
  }

  #betPlaced({ playerId, betNum }: pinnacleBettingRequest): void {
    const info = this.pinnacleGuessInfo;
    if (info) info.guessCurrency -= betNum;
    if (info?.guessInfo) info.guessInfo.betPlayer = playerId;
    this.dispatchEvent("PinnacleBettingEvent");
  }

  #ranked(ranking: PinnacleRankResponse): void {
    ranking.rankInfo.sort((a, b) => a.rank - b.rank);
    this.pinnacleRank = ranking;
    this.dispatchEvent("PinnacleRrenkEvent");
  }

  #liked({ values }: PinnacleWorsResponse, { playerId }: PinnacleWorsRequest): void {
    const { mineInfo, rankInfo } = this.pinnacleRank ?? {};
    for (const entry of [mineInfo, rankInfo?.find((it) => it.characterId === playerId)]) {
      if (entry?.characterId !== playerId) continue;
      entry.isWors = 1;
      entry.worsNum++;
    }
    this.dispatchEvent("PinnacleRrenkDzEvent", values);
  }
}
