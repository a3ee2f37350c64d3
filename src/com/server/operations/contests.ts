import { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  ArenaBuyRequest,
  ArenaBuyResponse,
  ArenaFightRequest,
  ArenaInfoResponse,
  ArenaMopupRequest,
  ArenaMopupResponse,
  ArenaRecordResponse,
} from "@generated/proto/com/modules/arena/data/vo.ts";
import {
  GetGuessRecordResponse,
  getBarrageInfoResponse,
  getPromotionInfoRequest,
  getPromotionInfoResponse,
  OrtherPinnacleInfoRequest,
  OrtherPinnacleInfoResponse,
  PinnacleChangeLineupResponse,
  PinnacleInfoResponse,
  PinnacleRankResponse,
  PinnacleWorsRequest,
  PinnacleWorsResponse,
  pinnacleBettingRequest,
  pinnacleGuessInfoResponse,
  pinnacleScheduleInfoRequest,
  pinnacleScheduleInfoResponse,
  sendBarrageRequest,
} from "@generated/proto/com/modules/championGame/data/vo.ts";
import {
  CrossArenaBoxRequest,
  CrossArenaBoxResponse,
  CrossArenaBuyRequest,
  CrossArenaBuyResponse,
  CrossArenaFightRequest,
  CrossArenaFightResponse,
  CrossArenaInfoResponse,
  CrossArenaRankResponse,
  CrossArenaRecordResponse,
  CrossArenaWorsRequest,
  CrossArenaWorsResponse,
} from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import {
  RanklistGiftRequest,
  RanklistGiftResponse,
  RanklistRequest,
  RanklistResponse,
} from "@generated/proto/com/modules/leaderboard/data/vo.ts";
import {
  RankMatchingCancelRequest,
  RankMatchingInfoResponse,
  RankMatchingRecordResponse,
  RankMatchingRequest,
} from "@generated/proto/com/modules/rankMatch/data/vo.ts";
import { operation, payment } from "./operation.ts";

export const arena = {
  arena: operation(17, 1, null, ArenaInfoResponse),
  challenge: payment(17, 2, ArenaFightRequest, ActionResult),
  arenaAllChallenge: payment(17, 3, ArenaMopupRequest, ArenaMopupResponse),
  arenaBuyNum: payment(17, 4, ArenaBuyRequest, ArenaBuyResponse),
  arenaRecord: operation(17, 7, null, ArenaRecordResponse),
};

export const crossServiceArena = {
  getCrossServiceArena: operation(32, 1, null, CrossArenaInfoResponse),
  getCrossServiceArenaBoxReward: operation(32, 2, CrossArenaBoxRequest, CrossArenaBoxResponse),
  getCrossServiceArenaChallenge: payment(32, 3, CrossArenaFightRequest, CrossArenaFightResponse),
  getCrossServiceArenaRank: operation(32, 5, null, CrossArenaRankResponse),
  getCrossServiceArenaRefersh: operation(32, 6, null, ActionResult),
  getCrossServiceArenaRecord: operation(32, 7, null, CrossArenaRecordResponse),
  getCrossServiceArenaWors: operation(32, 8, CrossArenaWorsRequest, CrossArenaWorsResponse),
  getCrossServiceArenaBuy: payment(32, 9, CrossArenaBuyRequest, CrossArenaBuyResponse),
};

export const championGame = {
  FullChampionshipInfoReq: operation(41, 1, null, PinnacleInfoResponse),
  FullChampionshipBaseReq: operation(41, 2, OrtherPinnacleInfoRequest, OrtherPinnacleInfoResponse),
  FullChampionshipDetailReq: operation(41, 3, pinnacleScheduleInfoRequest, pinnacleScheduleInfoResponse),
  FullChampionshipMeetHeroUpReq: operation(41, 4, null, pinnacleGuessInfoResponse),
  GetGuessRecordReq: operation(41, 5, null, GetGuessRecordResponse),
  getPromotionInfoReq: operation(41, 6, getPromotionInfoRequest, getPromotionInfoResponse),
  PinnacleBettingReq: operation(41, 7, pinnacleBettingRequest, ActionResult),
  PinnacleRrenkReq: operation(41, 8, null, PinnacleRankResponse),
  PinnacleRrenkDzReq: operation(41, 9, PinnacleWorsRequest, PinnacleWorsResponse),
  PinnacleUpLineReq: operation(41, 10, null, PinnacleChangeLineupResponse),
  PinnacleGetBarrageReq: operation(41, 11, null, getBarrageInfoResponse),
  PinnacleGetBarrageGet: operation(41, 12, sendBarrageRequest, ActionResult),
};

export const rankMatch = {
  rankMatch: operation(5, 1, RankMatchingRequest, ActionResult),
  rankMatchInfo: operation(5, 2, null, RankMatchingInfoResponse),
  /** The one before it may be about an earlier queue. */
  rankMatchCancel: { ...operation(5, 3, RankMatchingCancelRequest, ActionResult), repeats: true },
  rankMatchRecord: operation(5, 4, null, RankMatchingRecordResponse),
};

export const leaderboard = {
  Rankl: operation(13, 1, RanklistRequest, RanklistResponse),
  RanklDz: operation(13, 2, RanklistGiftRequest, RanklistGiftResponse),
};
