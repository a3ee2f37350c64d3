import type {
  EquipLevelupResponse,
  EquipMasterResponse,
  EquipRefineResponse,
} from "@generated/proto/com/data/vo/equip.ts";
import type { FriendApplyResponse, PushFriendOnline } from "@generated/proto/com/data/vo/friend.ts";
import type { GenuineMasterResponse } from "@generated/proto/com/data/vo/halo.ts";
import type { PushFamilyApplyResponse } from "@generated/proto/com/data/vo/push.ts";
import type { RechargeRequest } from "@generated/proto/com/data/vo/recharge.ts";
import type { GetDropRedRewRequest, PushDropRedInfo } from "@generated/proto/com/data/vo/red.ts";
import type { ShopBuyRequest } from "@generated/proto/com/data/vo/shop.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

type Rewards = readonly ResourceValue[];

/** What happened to the player: 1 name, 2 feedback, 3 exchange code, 4 signature, 5 head. */
export type PersonalChange = 1 | 2 | 3 | 4 | 5;

/** The events that features exchange through `GlobalModel`, with their arguments. */
export type GlobalEvents = {
  // Start and connection
  EnterGameRequestCompleteEvent: [];
  /** The game is back after a lost connection, with new records of all that the player owns. "outdated" follows. */
  reconnected: [];
  /**
   * What is shown may have changed, and asks for its state again: after a refused tap, a payment or a reconnection, at a
   * new level, and on a new day.
   */
  outdated: [];
  /** Prices may have changed, too, and dialogs that quote one close. Neither a refusal nor a payment changes any. */
  pricesOutdated: [];
  UpdateGeolocationPos: [];
  /** A guide or a story has left the screen. Another one may follow at once. */
  tutorialEnded: [];

  // Battles; the battle module fires these
  battleStart: [battleKey: string, battleType: number];
  /** A battle was left; `isWin` is null when it had no outcome. */
  battleFinish: [isWin: boolean | null, battleKey: string];
  battleError: [battleKey: string];
  /** A recorded battle that was asked for won't come. */
  replayRefused: [];
  /** The server holds an unfinished battle of the player. */
  RecoverBattleReadyTips: [battleKey: string];

  // The player's record
  UpdatePushResources: [];
  playerLevelUp: [oldLevel: number];
  playerSilver: [oldAmount: number];
  playerGold: [oldAmount: number];
  RefreshUserData: [];
  PersonalPlayerEvent: [change: PersonalChange];
  HeadIconRecha: [];

  // Red dots
  /** The slot of `ext_icon` that a screen has set; none when the server has. */
  TypeRedDisplay: [slot?: number];
  /** The server has lit some. Of new applications, gifts and envelopes it tells in no other way. */
  newsLit: [];
  PushBossStateEvent: [];
  ForMationEvent: [];

  // Heroes and belongings
  getTeamInfoSuccess: [];
  HeroTeamGloSuccess: [];
  getAssistTeamSuccess: [];
  getAssistUnlockSuccess: [];
  getAssistUpdateSuccess: [];
  getHeroAttSuccess: [];
  equipStrengthSuccess: [reply: EquipLevelupResponse];
  equipRefineSuccess: [reply: EquipRefineResponse];
  getEquipMasterSuccess: [reply: EquipMasterResponse];
  getHaloMasterSuccesEvent: [reply: GenuineMasterResponse, heroPid: number];
  getHaloReliveSuccesEvent: [];
  getHaloUpLevelSuccesEvent: [];
  /** A rune stone was strengthened or washed (1), taken off (2), or its washed values were taken (3, 0) or dropped (3, 1). */
  StoneBuyCard: [kind: 1 | 2 | 3, type: number];
  /**
   * Anything that the player owns was added, changed or removed, apart from the amounts of the record. It may come before
   * or after the reply to the request that has caused it, so what shows belongings follows it.
   */
  belongingsChanged: [];
  /**
   * The heroes, or what they wear, have come anew, after a reconnection or a lost answer. Who holds one of them finds its
   * present record now.
   */
  recordsRenewed: [];
  getDirectSuccess: [];
  getUseDirectSuccess: [rewards: Rewards];
  /** `type`: 1 heroes, 2 rune stones, 3 equipment; `view`: 0 preview, 1 done. */
  resolveEvent: [rewards: Rewards, view: number, type: number, pids: string];
  BuyBagNumSuccessEvent: [];

  /** A championship in which the player took part has ended. */
  championshipSettled: [rank: number, matches: number, wins: number];

  // Tasks, tutorial and officer targets
  GetGuideInfoSuccess: [];
  GetGuideInfoTuisong: [];
  GetGuideRewardSuccess: [];
  GmissionUpSuccessEvent: [];
  GachievementGetUpSuccessEvent: [];
  achievementsLoaded: [];
  TownTaskSuccessEvent: [];
  TownTaskRewardSuccessEvent: [rewards: Rewards];
  getUpgradeBuildSuccessEvent: [rewards: Rewards];
  getPlotUpSuccessEvent: [];

  // Shop
  getShopInfoSuccessEvent: [];
  getBuyShopSuccess: [rewards: Rewards, request: ShopBuyRequest];
  getShopSliverSuccess: [];
  getBuyShopSliverSuccess: [rewards: Rewards];
  buyglod: [rewards: Rewards, purchasesLeft: number];
  receiveGlod: [rewards: Rewards];

  // Recharge and gifts
  pulistTemporary: [];
  /** The store is out of order, or the server refuses a payment. */
  paymentFailed: [order: RechargeRequest];
  getCreatGiftFailEvent: [];
  /** A payment has arrived; for an order of this visit, if `order` is given. */
  monthlyBuyCard: [
    chargeId: string,
    money: number,
    gold: number,
    params: number,
    rewards: string,
    order?: RechargeRequest | null,
  ];
  UpgradeGiftSuccessEvent: [];
  UpgradeGiftBuySuccessEvent: [rewards: Rewards];
  IncreaseGiftSuccessEvent: [];
  OnlineRewardsUpSuccessEvent: [];
  OnlineRewardsReceiveUpSuccessEvent: [rewards: Rewards];
  SuperFirstRechargeUpSuccessEvent: [];
  SuperFirstRechargeRewardUpSuccessEvent: [rewards: Rewards];
  GAccpulistSuccess: [];
  getCreatGiftSuccessEvent: [rewards: Rewards];

  // World map
  RemoveMapNearInfo: [ids: readonly number[]];
  UpdateMapNearInfo: [];
  UpdateMapWildInfo: [id: number];
  /** 1 caught. Null when no answer has come, and nobody knows. */
  CatchMonsterInfo: [flag: number | null];
  GetTownInfoEvent: [pid: number, type: number];
  BattleFailure: [pid: number, type: number, id: number];

  // Market
  GtransactionInfoSu: [];
  GtransactionOpenGzSu: [];
  GtransactionSellUpSu: [];
  GtransactionSellDOWNSu: [];
  GtransactionBuySi: [];
  GtransactionBuyNo: [];
  /** The recommended price; 0 = there is none, and nothing can be listed. */
  TransferData: [price: number];
  RefreshData: [];

  // Other players
  getCheckNickNameSuccessEvent: [];
  /** No answer will come: the name was neither accepted nor refused. */
  checkNickNameLost: [];
  GetCheckPlayerSimpleSuccessEvent: [];
  playerCardRefused: [characterId: number];
  LeaderboardGet: [characterId: number];
  LeaderboardRefused: [characterId: number];
  GetFriendAddSuccessEvent: [];
  addfriend: [characterId: number];
  GetAddPlayerBlackSuccessEvent: [];
  getFriendApplyUpSuccessEvent: [push: FriendApplyResponse];
  getFriendOnlineUpSuccessEvent: [push: PushFriendOnline];
  GetChatSuccessEvent: [];
  getChatRecordSuccess: [];
  getChatRecordFamilySuccess: [];
  GetMailPushSuccessEvent: [];
  /** Texts with an optional colour ("text,#ffffff") joined by "|". */
  pushBoardRess: [text: string];
  pushRedEvent: [push: PushDropRedInfo];
  redEnvelopeAnswered: [claim: GetDropRedRewRequest, granted: boolean];

  // Guild
  /** The player has joined or left a guild. */
  guildChanged: [];
  unionPushEvent: [push: PushFamilyApplyResponse];
  /** The guild list shows this guild in another state: 1 open for application, 2 applied for. */
  GunionApplyEvent: [guildId: number, state: number];
  GotoUnion: [];
};
