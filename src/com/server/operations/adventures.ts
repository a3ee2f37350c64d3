import { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  BattleInfoResponse,
  BattleRecordRequest,
  BattleRewardRequest,
  BattleRewardResponse,
  HangupFloorFightRequest,
  PlayerOperateRequest,
  PushBattleCourseResponse,
  PushPlayerOperateResponse,
  ReadyBattleRequest,
  RecoverBattleRequest,
  RepBattleCourseResponse,
  ReplenishBattleRequest,
} from "@generated/proto/com/modules/battle/data/vo.ts";
import {
  BossAttackRequest,
  BossAttackResponse,
  BossHpResponse,
  BossHurtPushResponse,
  BossInfoResponse,
  BossInspireRequest,
  BossInspireResponse,
  BossRankResponse,
} from "@generated/proto/com/modules/boss/data/vo.ts";
import {
  DayTreasureBuyRequest,
  DayTreasureBuyResponse,
  DayTreasureFightRequest,
  DayTreasureFinishDropRequest,
  DayTreasureFinishDropResponse,
  DayTreasureInfoResponse,
  DayTreasureMopupRequest,
  DayTreasureMopupResponse,
} from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import {
  ExpeditionAccRequest,
  ExpeditionInfoResponse,
  ExpeditionOperateRequest,
  ExpeditionOperateResponse,
} from "@generated/proto/com/modules/expedition/data/vo.ts";
import {
  ExploreBuyRequest,
  ExploreBuyResponse,
  ExploreInfoResponse,
  ExploreStartRequest,
  ExploreStartResponse,
  ExploreUseItemRequest,
  ExploreUseItemResponse,
} from "@generated/proto/com/modules/explore/data/vo.ts";
import {
  GetHangupRewardRequest,
  GetHangupRewardResponse,
  HangupFloorGiftRequest,
  HangupFloorGiftResponse,
  HangupFloorInfoRequest,
  HangupFloorInfoResponse,
  HangupFloorMopupRequest,
  HangupFloorMopupResponse,
  HangupFloorStarRequest,
  HangupFloorStarResponse,
  HangupInfoResponse,
  HangupPassRewardRequest,
  HangupPassRewardResponse,
  PushHangupReward,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import {
  OreHoleAddRequest,
  OreHoleAddResponse,
  OreHoleBuyResponse,
  OreHoleDropRequest,
  OreHoleDropResponse,
  OreHoleFightRequest,
  OreHoleFocuResponse,
  OreHoleInfoRequest,
  OreHoleInfoResponse,
  OreHoleMailResponse,
  OreHolePosInfoRequest,
  OreHolePosInfoResponse,
  OreHoleRankRequest,
  OreHoleRankResponse,
} from "@generated/proto/com/modules/mine/data/vo.ts";
import {
  TowerBuyRequest,
  TowerBuyResponse,
  TowerFightRequest,
  TowerFinishDropRequest,
  TowerFinishDropResponse,
  TowerInfoResponse,
  TowerMopupResponse,
} from "@generated/proto/com/modules/trialTower/data/vo.ts";
import { operation, payment, push } from "./operation.ts";

export const battle = {
  recoverBattle: operation(1000, 1, RecoverBattleRequest, ActionResult),
  readyBattle: operation(1000, 2, ReadyBattleRequest, ActionResult),
  playerOperateBattle: { ...operation(1000, 3, PlayerOperateRequest, ActionResult), repeats: true },
  skipBattle: operation(1000, 4, BattleRewardRequest, ActionResult),
  ReplenishBattleCourse: operation(1000, 5, ReplenishBattleRequest, RepBattleCourseResponse),
  CheckBattleRecord: operation(1000, 6, BattleRecordRequest, ActionResult),
  initReceive: operation(1000, 7, BattleRewardRequest, ActionResult),
  pushBattleResult: push(1000, 995, BattleRewardResponse),
  pushBattleCourse: push(1000, 996, PushBattleCourseResponse),
  pushPlayerOperate: push(1000, 997, PushPlayerOperateResponse),
  pushStartBattle: push(1000, 998, ActionResult),
  pushEnterBattle: push(1000, 999, BattleInfoResponse),
};

/** The idle floors: the home screen and the older one share them. */
export const hangup = {
  getHangupInfo: operation(3, 1, null, HangupInfoResponse),
  getHangupFloorInfo: operation(3, 2, HangupFloorInfoRequest, HangupFloorInfoResponse),
  hangupFloorFight: operation(3, 3, HangupFloorFightRequest, ActionResult),
  getHangupFloorMopup: payment(3, 4, HangupFloorMopupRequest, HangupFloorMopupResponse),
  getHangupFloorGift: operation(3, 5, HangupFloorGiftRequest, HangupFloorGiftResponse),
  getHangupFloorStar: payment(3, 6, HangupFloorStarRequest, HangupFloorStarResponse),
  getHangupReward: payment(3, 7, GetHangupRewardRequest, GetHangupRewardResponse),
  getHangupClearReq: operation(3, 8, HangupPassRewardRequest, HangupPassRewardResponse),
  pushHangupReward: push(3, 998, PushHangupReward, "chat"),
};

export const trialTower = {
  trialTower: operation(12, 1, null, TowerInfoResponse),
  challenge: operation(12, 2, TowerFightRequest, ActionResult),
  resetTower: payment(12, 3, null, TowerInfoResponse),
  sweeping: operation(12, 4, null, TowerMopupResponse),
  reset: payment(12, 5, TowerBuyRequest, TowerBuyResponse),
  reward: operation(12, 6, TowerFinishDropRequest, TowerFinishDropResponse),
};

export const dailyTreasure = {
  dailytreasure: operation(10, 1, null, DayTreasureInfoResponse),
  purchases: payment(10, 2, DayTreasureBuyRequest, DayTreasureBuyResponse),
  challenge: operation(10, 3, DayTreasureFightRequest, ActionResult),
  sweeping: operation(10, 4, DayTreasureMopupRequest, DayTreasureMopupResponse),
  reward: operation(10, 5, DayTreasureFinishDropRequest, DayTreasureFinishDropResponse),
};

export const explore = {
  explore: operation(14, 1, null, ExploreInfoResponse),
  explorebutton: { ...operation(14, 2, ExploreStartRequest, ExploreStartResponse), repeats: true },
  buyexplore: payment(14, 3, ExploreBuyRequest, ExploreBuyResponse),
  usecard: payment(14, 4, ExploreUseItemRequest, ExploreUseItemResponse),
};

export const expedition = {
  getHeroExpedition: operation(39, 1, null, ExpeditionInfoResponse),
  getHeroExpeditionAccept: operation(39, 2, ExpeditionAccRequest, ActionResult),
  getHeroExpeditionOperate: payment(39, 3, ExpeditionOperateRequest, ExpeditionOperateResponse),
  getHeroExpeditionPriBuy: operation(39, 4, null, ActionResult),
};

export const boss = {
  getBossInfo: operation(23, 1, null, BossInfoResponse),
  bossInspireProc: payment(23, 2, BossInspireRequest, BossInspireResponse),
  bossFight: operation(23, 3, BossAttackRequest, BossAttackResponse),
  bossRank: operation(23, 4, null, BossRankResponse),
  bossFightResu: payment(23, 5, null, ActionResult),
  bossHp: operation(23, 6, null, BossHpResponse),
  bossHurtPush: push(23, 8, BossHurtPushResponse),
};

export const mine = {
  getMine: operation(26, 1, OreHoleInfoRequest, OreHoleInfoResponse),
  getSeeMine: operation(26, 2, OreHolePosInfoRequest, OreHolePosInfoResponse),
  getOccupyMine: operation(26, 3, OreHoleFightRequest, ActionResult),
  getRetreatMine: operation(26, 4, OreHoleDropRequest, OreHoleDropResponse),
  getBuyMineOccupyTimes: payment(26, 5, null, OreHoleBuyResponse),
  getSeeMineMail: operation(26, 6, null, OreHoleMailResponse),
  getMinePromotePublicPraise: payment(26, 7, null, OreHoleFocuResponse),
  getMineGainOrProtect: payment(26, 8, OreHoleAddRequest, OreHoleAddResponse),
  getMineRank: operation(26, 9, OreHoleRankRequest, OreHoleRankResponse),
};
