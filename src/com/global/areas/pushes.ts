import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { GuildNotice, Post } from "@com/data/guildCodes.ts";
import { RedSlot, redSlotCount } from "@com/data/RedSlot.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { core } from "@com/server/operations/core.ts";
import { Logger } from "@com/utils/Logger.ts";
import type { PushPlayerBattleNumResponse } from "@generated/proto/com/data/vo/battle.ts";
import type { PushMessageValue } from "@generated/proto/com/data/vo/chat.ts";
import type { FriendApplyResponse, PushFriendOnline } from "@generated/proto/com/data/vo/friend.ts";
import type { PushGuideResponse } from "@generated/proto/com/data/vo/guide.ts";
import type {
  PushCatchItemResponse,
  PushDirectResponse,
  PushEquipResponse,
  PushFamilyApplyResponse,
  PushFoodResponse,
  PushGenuineResponse,
  PushHeroResponse,
  PushPlotInfo,
  PushResourceResponse,
  PushTemperamentFragmentResponse,
} from "@generated/proto/com/data/vo/push.ts";
import type { PushDropRedInfo, PushPlayerExtResponse } from "@generated/proto/com/data/vo/red.ts";
import type { PushStoneResponse } from "@generated/proto/com/data/vo/stone.ts";
import type { BossPushResponse } from "@generated/proto/com/modules/boss/data/vo.ts";
import { area } from "./area.ts";

/** The minimum time between two red envelopes; earlier ones are dropped. */
const RED_PAUSE = 5000;
const GUILD_NOTICE_TIME = 2000;

/** The whole number that a text begins with. */
const whole = (text: string | null): number => Number.parseInt(text ?? "", 10);

/** A count of 0 means that the thing is gone. */
function apply<T extends { num: number }>(changes: readonly T[], put: (it: T) => void, remove: (it: T) => void): void {
  for (const change of changes) (change.num > 0 ? put : remove).call(DataManager, change);
}

const guildPosts: Record<number, TextKey> = { 1: "union_scrhz", 2: "union_scrfhz", 3: "union_scrcy" };

const tell = (key: TextKey, ...args: unknown[]): void => hooks.notice(text(key, ...args), GUILD_NOTICE_TIME);

function followApplication({ type, familyId, familyName }: PushFamilyApplyResponse): void {
  if (type === GuildNotice.Refused) tell("union_zxghjjln", familyName);
  if (type === GuildNotice.Accepted) {
    tell("union_zxghtynjr", familyName);
    Object.assign(DataManager.userValue, { family_id: familyId, family_name: familyName });
  }
}

function followMembership(push: PushFamilyApplyResponse): void {
  const { userValue } = DataManager;
  switch (push.type) {
    case GuildNotice.Removed:
      tell("union_zxnybtcgh", push.familyName);
      userValue.family_id = 0;
      break;
    case GuildNotice.NewPost:
      // Who has just joined has no post until the hall tells it.
      tellNewPost(push, userValue.family_place || Post.Member);
      userValue.family_place = push.place;
      break;
    case GuildNotice.MadeLeader:
      tell("union_zxcsjbzx");
      userValue.family_place = Post.Leader;
      break;
    case GuildNotice.Dissolved:
      tell("union_lianmyjs");
      userValue.family_id = 0;
      break;
  }
}

function tellNewPost({ place, familyPlaceName }: PushFamilyApplyResponse, former: number): void {
  if (place === former) return;
  const hasRisen = place < former;
  const post = place in guildPosts ? text(guildPosts[place]) : "";
  if (hasRisen && place === Post.Leader) tell("union_zxnybgsmmz", familyPlaceName);
  else tell("union_zxnybgsm", text(hasRisen ? "union_zxsz" : "union_zxjz"), post);
}

/** The server's pushes about the player. */
export const pushArea = area({
  /** The last message of the chat. */
  chatMessage: null as PushMessageValue | null,
  /** Red envelopes may fall: no screen is shown that they would disturb. */
  isRedBool: true,
  /** The last one has come down. */
  isRedOver: true,

  servePushes(): void {
    this.addService(core.pushResources, this.pushResourcesCallBack);
    this.addService(core.pushEquip, this.pushEquipCallBack);
    this.addService(core.pushDirect, this.pushDirectCallBack);
    this.addService(core.pushHero, this.pushHeroCallBack);
    this.addService(core.pushTemperamentFragment, this.pushTemperamentFragmentCallBack);
    this.addService(core.pushStone, this.pushStoneCallBack);
    this.addService(core.pushHalo, this.pushHaloCallback);
    this.addService(core.pushCatchItem, this.pushCatchItemCallBack);
    this.addService(core.pushFood, this.pushFoodCallBack);
    this.addService(core.pushRed, this.pushRedCallback);
    this.addService(core.pushCombat, this.pushCombatCallback);
    this.addService(core.pushFamilyApp, this.pushFamilyApp);
    this.addService(core.pushDropRed, this.getPushRedCallback);
    this.addService(core.pushMessage, this.pushMessageCallback);
    this.addService(core.pushFriendApply, this.pushFriendApplyCallback);
    this.addService(core.pushFriendOnline, this.pushFriendOnlineCallback);
    this.addService(core.pushGuide, this.pushGuideCallback);
    this.addService(core.pushMail, this.pushMailCallback);
    this.addService(core.pushMarquee, ({ content }) => this.pushBoard(content));
    this.addService(core.pushRunBoard, ({ desc }) => this.pushBoard(desc));
    this.addService(core.pushPlot, this.pushPlotCallback);
    this.addService(core.pushBossState, this.pushBossStateCallback);
    this.addService(core.pushPinnacleSett, ({ rank, matchNum, winNum }) =>
      this.dispatchEvent("championshipSettled", rank, matchNum, winNum),
    );
  },

  /** New amounts of the player's record, under the names of its fields. */
  pushResourcesCallBack({ pushResourceList }: PushResourceResponse): void {
    const { userValue } = DataManager;
    for (const { type, value } of pushResourceList) {
      const { level, silver, gold } = userValue;
      userValue.setNumber(type, whole(value));
      if (userValue.level !== level) {
        // Told now, it is not told again when a reconnection is complete.
        if (this.levelBefore !== null) this.levelBefore = userValue.level;
        this.dispatchEvent("playerLevelUp", level);
      }
      if (userValue.silver !== silver) this.dispatchEvent("playerSilver", silver);
      if (userValue.gold !== gold) this.dispatchEvent("playerGold", gold);
      this.dispatchEvent("UpdatePushResources");
    }
  },

  pushEquipCallBack({ equipList }: PushEquipResponse): void {
    apply(equipList, DataManager.addEquip, DataManager.removeEquip);
    this.dispatchEvent("belongingsChanged");
  },
  pushDirectCallBack({ directList }: PushDirectResponse): void {
    apply(directList, DataManager.addDirect, DataManager.removeDirects);
    this.dispatchEvent("belongingsChanged");
  },
  pushHeroCallBack({ heroList }: PushHeroResponse): void {
    apply(heroList, DataManager.addHero, DataManager.removeHero);
    this.dispatchEvent("belongingsChanged");
  },
  pushTemperamentFragmentCallBack({ fragList }: PushTemperamentFragmentResponse): void {
    apply(fragList, DataManager.addTemperamentFragment, DataManager.removeTemperamentFragment);
    this.dispatchEvent("belongingsChanged");
  },
  pushStoneCallBack({ stoneList }: PushStoneResponse): void {
    apply(stoneList, DataManager.addStone, DataManager.removeStone);
    this.dispatchEvent("belongingsChanged");
  },
  pushHaloCallback({ genuineList }: PushGenuineResponse): void {
    apply(genuineList, DataManager.addHalo, DataManager.removeHalo);
    this.dispatchEvent("belongingsChanged");
  },
  pushCatchItemCallBack({ catchItemList }: PushCatchItemResponse): void {
    apply(catchItemList, DataManager.addCatchItem, DataManager.removeCatchItem);
    this.dispatchEvent("belongingsChanged");
  },
  pushFoodCallBack({ foodList }: PushFoodResponse): void {
    apply(foodList, DataManager.addFood, DataManager.removeFood);
    this.dispatchEvent("belongingsChanged");
  },

  /** The server only turns red dots on; the screens turn them off. */
  pushRedCallback({ values }: PushPlayerExtResponse): void {
    if (values.length === 0) return;
    const { ext_icon } = DataManager.userValue;
    for (const { order, state, value, extra } of values) {
      if (state === 1 && order >= 0 && order < redSlotCount) ext_icon[order] = 1;
      if (value > 0) this.isMissionState(value, extra);
    }
    this.dispatchEvent("TypeRedDisplay");
    this.dispatchEvent("newsLit");
  },

  pushCombatCallback({ battleNum }: PushPlayerBattleNumResponse): void {
    const { userValue } = DataManager;
    const power = whole(battleNum);
    if (Number.isNaN(power)) return;
    const change = power - userValue.battleNum;
    Logger.log(`战力变化：${userValue.battleNum} -> ${power} (${change})`);
    hooks.power(change);
    userValue.battleNum = power;
    this.dispatchEvent("UpdatePushResources");
  },

  /** A change in the player's guild, or the answer to an application. */
  pushFamilyApp(push: PushFamilyApplyResponse): void {
    if (DataManager.userValue.family_id === 0) followApplication(push);
    else followMembership(push);
    this.followGuild();
    this.dispatchEvent("unionPushEvent", push);
  },

  /** A player has dropped a red envelope. */
  getPushRedCallback(push: PushDropRedInfo): void {
    const isBusy = hooks.worldMap.isShown() || isTutorialPending();
    if (isBusy || !this.isRedBool || !this.isRedOver) return;
    this.isRedOver = false;
    this.after(RED_PAUSE, this.redOver);
    this.dispatchEvent("pushRedEvent", push);
  },
  redOver(): void {
    this.isRedOver = true;
  },

  pushMessageCallback(message: PushMessageValue): void {
    this.chatMessage = message;
    this.dispatchEvent("GetChatSuccessEvent");
  },

  pushFriendApplyCallback(push: FriendApplyResponse): void {
    this.dispatchEvent("getFriendApplyUpSuccessEvent", push);
  },
  pushFriendOnlineCallback(push: PushFriendOnline): void {
    this.dispatchEvent("getFriendOnlineUpSuccessEvent", push);
  },

  pushGuideCallback({ step, state, num }: PushGuideResponse): void {
    this.stepId(step, state, num);
    this.dispatchEvent("GetGuideInfoTuisong");
  },

  pushMailCallback(): void {
    this.redChange(RedSlot.Mail, 1);
    this.dispatchEvent("GetMailPushSuccessEvent");
  },

  /** The world boss has come (1), which also lights his dot, or gone (0), which only this push tells. */
  pushBossStateCallback({ state }: BossPushResponse): void {
    if (state === 0) this.redChange(RedSlot.WorldBoss, 0);
    this.dispatchEvent("PushBossStateEvent");
  },

  pushBoard(text: string | null): void {
    if (text) this.dispatchEvent("pushBoardRess", text);
  },

  /** A story that plays when the level-up screen closes. */
  pushPlotCallback({ plotId }: PushPlotInfo): void {
    GlobalConst.PlotId = plotId;
    this.dispatchEvent("getPlotUpSuccessEvent");
  },
});
