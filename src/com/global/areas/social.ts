import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { Post } from "@com/data/guildCodes.ts";
import { guildSlots, RedSlot } from "@com/data/RedSlot.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core } from "@com/server/operations/core.ts";
import {
  ChatRecordFamilyRequest,
  type ChatRecordFamilyResponse,
  ChatRecordRequest,
  type ChatRecordResponse,
  type chatRecord,
} from "@generated/proto/com/data/vo/chat.ts";
import { FamilyApplyRequest } from "@generated/proto/com/data/vo/family.ts";
import { FriendAddRequest } from "@generated/proto/com/data/vo/friend.ts";
import { CheckPlayerInfoRequest, type CheckPlayerInfoResponse } from "@generated/proto/com/data/vo/leaderboard.ts";
import {
  CheckNicknameRequest,
  CheckPlayerSimpleInfoRequest,
  type CheckPlayerSimpleInfoResponse,
  PlayerAddBlackRequest,
  PlayerBattleRequest,
  PlayerDescRequest,
  PlayerExchangeRequest,
  type PlayerExchangeResponse,
  PlayerFeedbackRequest,
  PlayerNameRequest,
  type PlayerNameResponse,
  PlayerReportRequest,
} from "@generated/proto/com/data/vo/player.ts";
import type { PushResourceResponse } from "@generated/proto/com/data/vo/push.ts";
import { GetDropRedRewRequest } from "@generated/proto/com/data/vo/red.ts";
import type { ShareRewardResponse } from "@generated/proto/com/data/vo/sharereward.ts";
import type { ActionResult } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

const notice = (key: TextKey): void => hooks.notice(text(key));
/** Whether a player's card will stay empty. After a lost connection it asks again by itself. */
const staysEmpty = (): boolean => connectionState.takesRequests;

/** The player's profile (name, head, signature), other players, chat histories and guild applications. */
export const socialArea = area({
  /** The card of the player last asked about. */
  playerSimple: null as CheckPlayerSimpleInfoResponse | null,
  chatRecord: null as chatRecord[] | null,
  chatRecordFamily: null as chatRecord[] | null,
  /** The guild that the chat history and the guild's red dots belong to. */
  followedGuild: 0,
  /** The name popup completes the character's creation. */
  isCreating: false,

  serveSocial(): void {
    this.addRequest(core.doCheckNickname, () => this.dispatchEvent("getCheckNickNameSuccessEvent"), {
      refused: (_, result) => result || this.dispatchEvent("checkNickNameLost"),
    });
    this.addRequest(core.doPlayerName, this.PlayerNameCallback);
    this.addRequest(core.doPlayerDesc, () => this.dispatchEvent("PersonalPlayerEvent", 4));
    this.addRequest(core.doPlayerExchange, this.exchangeCallback);
    this.addRequest(core.doPlayerFeed, () => this.dispatchEvent("PersonalPlayerEvent", 2));
    this.addRequest(core.doPlayerReport, () => {});
    this.addRequest(core.doShareReward, this.shareRewardCallback);
    this.addService(core.doUpdateCharacter, this.updateCharacterCallback);
    this.addRequest(core.doCheckPlayerSimple, this.checkPlayerSimpleCallback, {
      refused: ({ characterId }) => staysEmpty() && this.dispatchEvent("playerCardRefused", characterId),
    });
    this.addRequest(core.doCheckInfo, this.checkInfoCallback, {
      refused: ({ characterId }) => staysEmpty() && this.dispatchEvent("LeaderboardRefused", characterId),
    });
    this.addRequest(core.doGetFriendAdd, this.friendAddCallback);
    this.addRequest(core.doAddPlayerBlack, () => this.dispatchEvent("GetAddPlayerBlackSuccessEvent"));
    this.addRequest(core.doPlayerBattle, () => {});
    this.addRequest(core.doGetChatRecord, this.chatRecordCallback, { quiet: true });
    this.addRequest(core.doGetChatRecordFamily, this.chatRecordFamilyCallback, { quiet: true });
    this.addRequest(core.doGetPushRedRew, (_, request) => this.dispatchEvent("redEnvelopeAnswered", request, true), {
      refused: (request) => this.dispatchEvent("redEnvelopeAnswered", request, false),
    });
    this.addRequest(core.doApply, this.familyApplyCallback, { refused: this.familyApplyRefused });
  },

  doCheckNickname(nickname: string, serverId: number): void {
    this.request(core.doCheckNickname, new CheckNicknameRequest({ nickname, serverId }));
  },

  /** Changes the name, with a recommender's number or 0, or with an empty name the head. */
  doPlayerName(name: string, fashionId: number, recCode: number): void {
    this.request(core.doPlayerName, new PlayerNameRequest({ name, fashionId, recCode }));
  },
  PlayerNameCallback({ values }: PlayerNameResponse, { name, fashionId, recCode }: PlayerNameRequest): void {
    const { userValue } = DataManager;
    // A server may count a new head as the free rename, too. The next entry tells.
    userValue.useFirst(FirstFlag.Rename);
    if (fashionId > 0) {
      userValue.fashionId = fashionId;
      this.dispatchEvent("PersonalPlayerEvent", 5);
      notice("create_headsuccesslabel");
    } else {
      // A recommender's number comes with the name that the new character already has.
      if (name !== userValue.nickname) {
        notice(this.isCreating ? "create_namesuccesslabel2" : "create_namesuccesslabel");
      }
      userValue.nickname = name;
      this.dispatchEvent("PersonalPlayerEvent", 1);
    }
    this.dispatchEvent("UpdatePushResources");
    if (!name) this.dispatchEvent("HeadIconRecha");
    if (recCode > 0) DataManager.ifRecommendNumber = 1;
    hooks.rewards(values, text("superfirstrecharge_successreceive"), text("superfirstrecharge_getrewards"));
  },

  doPlayerDesc(desc: string): void {
    this.request(core.doPlayerDesc, new PlayerDescRequest({ desc }));
  },

  doPlayerExchange(exchangeKey: string): void {
    this.request(core.doPlayerExchange, sign(new PlayerExchangeRequest({ exchangeKey })));
  },
  exchangeCallback({ values }: PlayerExchangeResponse): void {
    hooks.rewards(values, text("personal_dhcg"), text("personal_hdjl"));
    this.dispatchEvent("PersonalPlayerEvent", 3);
  },

  /** Sends feedback; `info` is how the player can be reached. */
  doPlayerFeed(type: number, desc: string, info: string): void {
    this.request(core.doPlayerFeed, sign(new PlayerFeedbackRequest({ type, desc, info })));
  },
  doPlayerReport(characterId: number, report: string): void {
    this.request(core.doPlayerReport, new PlayerReportRequest({ characterId, report }));
  },

  doShareReward(): void {
    this.request(core.doShareReward);
  },
  shareRewardCallback({ values }: ShareRewardResponse): void {
    if (values.length > 0) hooks.rewards(values, "", "");
  },

  /** Refreshes the numbers of the player's record. */
  doUpdateCharacter(): void {
    this.request(core.doUpdateCharacter);
  },
  updateCharacterCallback(reply: PushResourceResponse): void {
    this.pushResourcesCallBack(reply);
    this.dispatchEvent("RefreshUserData");
  },

  doCheckPlayerSimple(characterId: number): void {
    this.request(core.doCheckPlayerSimple, new CheckPlayerSimpleInfoRequest({ characterId }));
  },
  checkPlayerSimpleCallback(reply: CheckPlayerSimpleInfoResponse): void {
    this.playerSimple = reply;
    this.dispatchEvent("GetCheckPlayerSimpleSuccessEvent");
  },

  /** Asks for another player's lineup. */
  doCheckInfo(characterId: number): void {
    this.request(core.doCheckInfo, new CheckPlayerInfoRequest({ characterId }));
  },
  checkInfoCallback({ heros }: CheckPlayerInfoResponse, { characterId }: CheckPlayerInfoRequest): void {
    DataManager.Leaderboard = heros;
    this.dispatchEvent("LeaderboardGet", characterId);
  },

  doGetFriendAdd(characterId: number): void {
    this.request(core.doGetFriendAdd, new FriendAddRequest({ characterId }));
  },
  friendAddCallback(_: ActionResult, { characterId }: FriendAddRequest): void {
    this.dispatchEvent("GetFriendAddSuccessEvent");
    this.dispatchEvent("addfriend", characterId);
  },

  doAddPlayerBlack(characterId: number): void {
    this.request(core.doAddPlayerBlack, new PlayerAddBlackRequest({ characterId }));
  },

  /** Spars with another player; the battle follows. */
  doPlayerBattle(characterId: number, cpid: string): void {
    this.request(core.doPlayerBattle, sign(new PlayerBattleRequest({ characterId, cpid })));
  },

  doGetChatRecord(channel: number): void {
    this.request(core.doGetChatRecord, new ChatRecordRequest({ channel }));
  },
  chatRecordCallback({ record }: ChatRecordResponse): void {
    this.chatRecord = record;
    this.dispatchEvent("getChatRecordSuccess");
  },

  doGetChatRecordFamily(familyId: number): void {
    this.followedGuild = familyId;
    this.request(core.doGetChatRecordFamily, new ChatRecordFamilyRequest({ familyId }));
  },
  chatRecordFamilyCallback({ record }: ChatRecordFamilyResponse): void {
    this.chatRecordFamily = record;
    this.dispatchEvent("getChatRecordFamilySuccess");
  },

  /** Claims a red envelope that came down. */
  doGetPushRedRew(characterId: number, redId: number): void {
    this.request(core.doGetPushRedRew, sign(new GetDropRedRewRequest({ characterId, redId })));
  },

  /** Applies to a guild (type 1), or withdraws the application (2). */
  doApply(pid: number, type: number): void {
    this.request(core.doApply, new FamilyApplyRequest({ pid, type }));
  },
  familyApplyCallback(result: ActionResult, { type }: FamilyApplyRequest): void {
    // A guild that accepts everybody is named in the reply.
    const joined = Number(result.orders);
    if (joined > 0) DataManager.userValue.family_id = joined;
    else if (type === 1) notice("union_zxsqcg");
    if (type === 2) notice("union_zxqxsq");
    this.followGuild();
  },
  /**
   * Call it when the guild or the post in it may have changed. Nothing of the former guild stays, and the new one's chat is
   * fetched.
   */
  followGuild(): void {
    const { userValue } = DataManager;
    if (userValue.family_id === 0) {
      Object.assign(userValue, { family_name: null, family_place: 0 });
      for (const slot of guildSlots) this.redChange(slot, 0);
    }
    // Only officers answer applications.
    if (userValue.family_place === Post.Member) this.redChange(RedSlot.GuildApplicants, 0);
    if (userValue.family_id === this.followedGuild) return;
    this.followedGuild = userValue.family_id;
    this.chatRecordFamily = null;
    if (userValue.family_id > 0) this.doGetChatRecordFamily(userValue.family_id);
    this.dispatchEvent("guildChanged");
  },
  /** The guild list already shows the requested state (2 applied, 1 not), which it must take back. */
  familyApplyRefused({ pid, type }: FamilyApplyRequest): void {
    this.dispatchEvent("GunionApplyEvent", pid, type === 1 ? 2 : 1);
  },
});
