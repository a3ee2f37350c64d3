import {
  SignChargeGetRequest,
  SignChargeGetResponse,
  SignChargeInfoResponse,
  SignNormalGetRequest,
  SignNormalGetResponse,
  SignNormalInfoResponse,
} from "@generated/proto/com/modules/checkIn/data/vo.ts";
import {
  AchievementGetRequest,
  AchievementGetResponse,
  AchievementInfoResponse,
  TaskActiveGetRequest,
  TaskActiveGetResponse,
} from "@generated/proto/com/modules/mission/data/vo.ts";
import {
  BattlePassGetRequest,
  BattlePassGetResponse,
  BattlePassInfoRequest,
  BattlePassInfoResponse,
} from "@generated/proto/com/modules/pass/data/vo.ts";
import {
  AccSevenCarnivalBuyRequest,
  AccSevenCarnivalBuyResponse,
  AccSevenCarnivalInfoRequest,
  AccSevenCarnivalInfoResponse,
} from "@generated/proto/com/modules/sevenDayCarnival/data/vo.ts";
import {
  AccSevenContestInfoRequest,
  AccSevenContestInfoResponse,
} from "@generated/proto/com/modules/sevenDayCompetition/data/vo.ts";
import { operation, payment } from "./operation.ts";

/** The daily tasks are `doMission` and `doAchievementGet` of `core`. */
export const mission = {
  taskNormalGet: operation(18, 3, TaskActiveGetRequest, TaskActiveGetResponse),
  achievementInfo: operation(18, 4, null, AchievementInfoResponse),
  taskActiveGet: operation(18, 5, AchievementGetRequest, AchievementGetResponse),
};

export const checkIn = {
  checkIn: operation(19, 1, null, SignNormalInfoResponse),
  signNorma: payment(19, 2, SignNormalGetRequest, SignNormalGetResponse),
  signCharge: operation(19, 3, null, SignChargeInfoResponse),
  signChargeGet: operation(19, 4, SignChargeGetRequest, SignChargeGetResponse),
};

export const pass = {
  battlePassInfoReq: operation(22, 53, BattlePassInfoRequest, BattlePassInfoResponse),
  battlePassGetReq: operation(22, 55, BattlePassGetRequest, BattlePassGetResponse),
};

export const sevenDay = {
  accSevenCarnival: operation(22, 24, AccSevenCarnivalInfoRequest, AccSevenCarnivalInfoResponse),
  accSevenCarnivalGet: payment(22, 25, AccSevenCarnivalBuyRequest, AccSevenCarnivalBuyResponse),
};

export const competition = {
  accSevenConTestInfo: operation(22, 30, AccSevenContestInfoRequest, AccSevenContestInfoResponse),
};
