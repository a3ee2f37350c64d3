import * as battle from "@generated/proto/com/data/vo/battle.ts";
import * as catchItem from "@generated/proto/com/data/vo/catchItem.ts";
import * as champion from "@generated/proto/com/data/vo/champion.ts";
import * as chat from "@generated/proto/com/data/vo/chat.ts";
import * as direct from "@generated/proto/com/data/vo/direct.ts";
import * as equip from "@generated/proto/com/data/vo/equip.ts";
import * as family from "@generated/proto/com/data/vo/family.ts";
import * as food from "@generated/proto/com/data/vo/food.ts";
import * as friend from "@generated/proto/com/data/vo/friend.ts";
import * as guide from "@generated/proto/com/data/vo/guide.ts";
import * as halo from "@generated/proto/com/data/vo/halo.ts";
import * as hero from "@generated/proto/com/data/vo/hero.ts";
import * as leaderboard from "@generated/proto/com/data/vo/leaderboard.ts";
import * as location from "@generated/proto/com/data/vo/location.ts";
import * as map from "@generated/proto/com/data/vo/map.ts";
import * as marquee from "@generated/proto/com/data/vo/marquee.ts";
import * as mission from "@generated/proto/com/data/vo/mission.ts";
import * as monster from "@generated/proto/com/data/vo/monster.ts";
import * as player from "@generated/proto/com/data/vo/player.ts";
import * as pulist from "@generated/proto/com/data/vo/pulist.ts";
import * as pushes from "@generated/proto/com/data/vo/push.ts";
import * as recharge from "@generated/proto/com/data/vo/recharge.ts";
import * as red from "@generated/proto/com/data/vo/red.ts";
import * as resolve from "@generated/proto/com/data/vo/resolve.ts";
import * as sharereward from "@generated/proto/com/data/vo/sharereward.ts";
import * as shop from "@generated/proto/com/data/vo/shop.ts";
import * as stone from "@generated/proto/com/data/vo/stone.ts";
import * as temperament from "@generated/proto/com/data/vo/temperament.ts";
import * as town from "@generated/proto/com/data/vo/town.ts";
import * as transaction from "@generated/proto/com/data/vo/transaction.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { BossPushResponse } from "@generated/proto/com/modules/boss/data/vo.ts";
import { type Operation, operation, payment, push } from "./operation.ts";

/** The heartbeat is answered by one bare number. */
const heartbeat: Operation<null, number, false> = {
  dest: 99,
  cmd: 5,
  socket: "game",
  push: false,
  repeats: true,
  request: null,
  reply: null,
};

/** What would come of a breakdown may be asked first. */
const isBreakdown = ({ view }: { view: number }): boolean => view === 1;

/** The requests and pushes of `GlobalModel`. A request is named after the method that sends it. */
export const core = {
  doHearBeat: heartbeat,

  // Asked for at game entry, in this order. The twelfth and last is `doMission`.
  doGetHero: operation(50, 1, null, hero.HeroInfoResponse),
  doGetTeam: operation(50, 2, null, hero.HeroTeamInfoResponse),
  doGetEquip: operation(50, 3, null, equip.EquipInfoResponse),
  doGetDirect: operation(50, 4, null, direct.DirectInfoResponse),
  doGetCatchItem: operation(50, 5, null, catchItem.CatchItemInfoResponse),
  doGetFood: operation(50, 6, null, food.FoodInfoResponse),
  doGetFragment: operation(50, 7, null, temperament.TemperamentFragmentInfoResponse),
  doGetHaloList: operation(50, 8, null, halo.GenuineListResponse),
  doStone: operation(50, 9, null, stone.StoneListResponse),
  doGuideInfo: operation(50, 10, null, guide.GuideInfoResponse),
  doGetPuList: operation(50, 11, null, pulist.ActivityInfoResponse),
  doMission: operation(18, 1, null, mission.TaskInfoResponse),

  // Heroes, equipment, halos and rune stones
  doHeroSuit: operation(51, 1, hero.HeroAttributeRequest, hero.HeroAttributeResponse),
  doGetAssist: operation(51, 2, hero.HeroPartnerUpRequest, hero.HeroPartnerUpResponse),
  doGetAssistUnlock: payment(51, 3, hero.HeroPartnerUnlockRequest, ActionResult),
  doGetAssistUpdate: operation(51, 4, null, hero.HeroPartnerInfoResponse),
  doEquipStrength: payment(51, 5, equip.EquipLevelupRequest, equip.EquipLevelupResponse),
  doEquipRefine: payment(51, 6, equip.EquipRefineRequest, equip.EquipRefineResponse),
  doGetEquipMaster: operation(51, 7, equip.EquipMasterRequest, equip.EquipMasterResponse),
  doGetHaloUpLevel: payment(51, 8, halo.GenuineUpLevelRequest, halo.GenuineUpLevelResponse),
  doGetHaloRelive: payment(51, 9, halo.GenuineReliveRequest, halo.GenuineReliveResponse),
  doGetHaloMaster: operation(51, 10, halo.GenuineMasterRequest, halo.GenuineMasterResponse),
  doStoneUpLevel: payment(51, 11, hero.StoneUpLevelRequest, hero.StoneUpLevelResponse),
  doStoneWash: payment(51, 12, hero.StoneWashRequest, hero.StoneWashResponse),
  doStoneWashReplace: operation(51, 13, hero.StoneWashReplaceRequest, hero.StoneWashReplaceResponse),

  // Bag
  doGetUseDirect: payment(52, 1, direct.DirectUseRequest, direct.DirectUseResponse),
  doResolve: payment(52, 2, resolve.ResolveRequest, resolve.ResolveResponse, isBreakdown),
  doResolveEquip: payment(52, 3, resolve.ResolveEquipRequest, resolve.ResolveResponse, isBreakdown),
  doPlayerBagNum: payment(52, 4, player.PlayerBagNumRequest, ActionResult),

  // The player's own record and tasks
  doCheckNickname: operation(53, 1, player.CheckNicknameRequest, ActionResult),
  doPlayerName: payment(53, 2, player.PlayerNameRequest, player.PlayerNameResponse),
  doPlayerDesc: operation(53, 3, player.PlayerDescRequest, player.PlayerDescResponse),
  // It uses up a code.
  doPlayerExchange: payment(53, 4, player.PlayerExchangeRequest, player.PlayerExchangeResponse),
  doPlayerFeed: operation(53, 5, player.PlayerFeedbackRequest, ActionResult),
  doUpdateCharacter: operation(53, 6, null, pushes.PushResourceResponse),
  doShareReward: operation(53, 7, null, sharereward.ShareRewardResponse),
  doGuideReward: operation(53, 8, guide.GuideRewardRequest, guide.GuideRewardResponse),
  doGuiComplete: operation(53, 9, guide.GuideCompleteRequest, ActionResult),
  doGetTarget: operation(53, 10, player.TownTaskInfoRequest, player.TownTaskInfoResponse),
  doGetTargetReward: operation(53, 11, player.GetOfficerTaskRewRequest, player.GetOfficerTaskRewResponse),
  doGetUpgradeBuild: operation(53, 12, player.UpgradeBuildRequest, player.UpgradeBuildResponse),
  doMarquee: operation(53, 13, null, marquee.MarqueeInfoResponse),
  doAchievementGet: operation(18, 2, mission.TaskNormalGetRequest, mission.TaskNormalGetResponse),

  // Other players, chat history and guild application
  doCheckPlayerSimple: operation(54, 1, player.CheckPlayerSimpleInfoRequest, player.CheckPlayerSimpleInfoResponse),
  doCheckInfo: operation(54, 2, leaderboard.CheckPlayerInfoRequest, leaderboard.CheckPlayerInfoResponse),
  doPlayerBattle: operation(54, 3, player.PlayerBattleRequest, ActionResult),
  doAddPlayerBlack: operation(54, 4, player.PlayerAddBlackRequest, ActionResult),
  doPlayerReport: operation(54, 5, player.PlayerReportRequest, ActionResult),
  doGetFriendAdd: operation(54, 6, friend.FriendAddRequest, ActionResult),
  doGetChatRecord: operation(54, 7, chat.ChatRecordRequest, chat.ChatRecordResponse),
  doGetChatRecordFamily: operation(54, 8, chat.ChatRecordFamilyRequest, chat.ChatRecordFamilyResponse),
  doApply: operation(30, 2, family.FamilyApplyRequest, ActionResult),

  // World map
  doGetGeolocation: operation(55, 1, location.UserLocationRequest, location.UserLocationResponse),
  doMapNearInfo: operation(55, 2, map.MapNearInfoNewRequest, map.MapNearInfoNewResponse),
  doUpdateMapThings: operation(55, 3, map.MapUpdateThingsRequest, ActionResult),
  doCatchFightMonster: operation(55, 4, map.MapCatchFightRequest, ActionResult),
  doNpcFight: operation(55, 5, map.MapFightRequest, ActionResult),
  doBossFight: operation(55, 6, map.MapFightRequest, ActionResult),
  doCheckMapEvent: payment(55, 7, map.MapEventRequest, map.MapEventResponse),
  doCatchMonster: payment(55, 8, map.CatchMonsterRequest, map.CatchMonsterResponse),
  doTownInfo: operation(55, 9, town.OtherTownInfoRequest, town.OtherTownInfoResponse),
  doTwonSiege: payment(55, 10, town.townSiegeRequest, ActionResult),

  // Shop
  doGetShop: operation(56, 1, null, shop.ShopInfoResponse),
  doGetBuyShop: payment(56, 2, shop.ShopBuyRequest, shop.ShopBuyResponse),
  doGetShopSilver: operation(56, 3, null, shop.ShopSilverInfoResponse),
  doGetBuyShopSilver: payment(56, 4, shop.ShopSilverGetRequest, shop.ShopSilverGetResponse),

  // Stalls and markets of the towns
  doTransaction: operation(28, 1, transaction.BusinessBuyInfoRequest, transaction.BusinessBuyInfoResponse),
  doBusinessBuy: payment(28, 2, transaction.BusinessBuyRequest, ActionResult),
  doBusinessSellInfo: operation(28, 3, null, transaction.BusinessSellInfoResponse),
  doBusGlod: operation(28, 4, transaction.BusinessSellPriceRequest, ActionResult),
  doBusSellUp: payment(28, 5, transaction.BusinessSellUpRequest, ActionResult),
  doBusSellDown: payment(28, 6, transaction.BusinessSellDownRequest, ActionResult),
  doOpenGz: payment(28, 7, null, ActionResult),
  doBill: operation(28, 8, transaction.BusinessFinanceInfoRequest, transaction.BusinessFinanceInfoResponse),
  doSellOpen: payment(28, 9, transaction.BusinessSellOpenRequest, ActionResult),
  doBusinessInfo: operation(28, 10, null, transaction.BusinessInfoResponse),
  doBusionessQf: payment(56, 5, null, ActionResult),

  // Recharge and gifts
  // Also pushed when a store has completed a payment.
  doRecharge: payment(57, 1, recharge.RechargeRequest, recharge.RechargeResponse),
  doOnlineRewards: operation(57, 2, pulist.AccOnlineRewardInfoRequest, pulist.AccOnlineRewardInfoResponse),
  doOnlineRewardsRecrive: operation(57, 3, pulist.AccOnlineRewardGetRequest, pulist.AccOnlineRewardGetResponse),
  doSuperFirstRecharge: operation(57, 4, pulist.AccSuperFirstPayInfoRequest, pulist.AccSuperFirstPayInfoResponse),
  doSuperFirstRechargeReward: operation(57, 5, pulist.AccSuperFirstPayGetRequest, pulist.AccSuperFirstPayGetResponse),
  doGetUpgradeGift: operation(57, 6, null, pulist.GetUpgradeGiftInfoResponse),
  doGetUpgradeGiftRew: operation(57, 7, pulist.GetUpgradeGiftRewRequest, pulist.GetUpgradeGiftRewResponse),
  doActUpgradeGift: operation(57, 8, pulist.ActUpgradeGiftRequest, ActionResult),
  doGetIncreaseGift: operation(57, 9, null, pulist.IncreaseGiftResponse),
  doCreatGift: operation(57, 10, null, hero.GetCreateGiftResponse),
  doGetPushRedRew: operation(57, 11, red.GetDropRedRewRequest, ActionResult),
  doStraightPackageInfo: operation(22, 46, pulist.AccChargeGiftInfoRequest, pulist.AccChargeGiftInfoResponse),

  // Pushes
  pushOtherDeviceLoginToServer: push(58, 1, ActionResult),
  pushResources: push(58, 2, pushes.PushResourceResponse),
  pushDirect: push(58, 3, pushes.PushDirectResponse),
  pushEquip: push(58, 4, pushes.PushEquipResponse),
  pushHero: push(58, 5, pushes.PushHeroResponse),
  pushHalo: push(58, 6, pushes.PushGenuineResponse),
  pushStone: push(58, 7, stone.PushStoneResponse),
  pushTemperamentFragment: push(58, 8, pushes.PushTemperamentFragmentResponse),
  pushFood: push(58, 9, pushes.PushFoodResponse),
  pushCatchItem: push(58, 10, pushes.PushCatchItemResponse),
  pushCombat: push(58, 11, battle.PushPlayerBattleNumResponse),
  pushRed: push(58, 12, red.PushPlayerExtResponse),
  pushDropRed: push(58, 13, red.PushDropRedInfo),
  pushFamilyApp: push(58, 14, pushes.PushFamilyApplyResponse),
  pushGuide: push(58, 15, guide.PushGuideResponse),
  pushMail: push(58, 16, pushes.PushMailResponse),
  pushPlot: push(58, 17, pushes.PushPlotInfo),
  pushMessage: push(58, 18, chat.PushMessageValue),
  pushFriendApply: push(58, 19, friend.FriendApplyResponse),
  pushFriendOnline: push(58, 20, friend.PushFriendOnline),
  pushMarquee: push(58, 21, player.PushMarqueeInfo),
  pushRunBoard: push(58, 22, player.PushRunBoardResponse),
  pushBoss: push(58, 23, monster.PushBossResponse),
  pushBossState: push(23, 7, BossPushResponse),
  pushPinnacleSett: push(58, 24, champion.PushPinnacleSettInfo),
};
