import { Model } from "@com/base/Model.ts";
import { forgetConversation } from "@com/data/conversations.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { friend } from "@com/server/operations/social.ts";
import {
  type FriendApplyInfoResponse,
  FriendApplyRefuseRequest,
  FriendApplyRequest,
  type FriendBlackInfoResponse,
  FriendBlackRemoveRequest,
  FriendDeleteRequest,
  FriendGetGiftRequest,
  FriendGiftRequest,
  type FriendInfoResponse,
  FriendSearchInfoRequest,
  type FriendSearchInfoResponse,
  type FriendSimpleValue,
} from "@generated/proto/com/modules/friend/data/vo.ts";

const GIFTS_A_DAY = 10;
const POINTS_A_GIFT = 10;

type FriendEvents = {
  getFriendSuccessEvent: [];
  getFriendDeleteSuccessEvent: [];
  getFriendGiftSuccessEvent: [];
  getFriendOneGiftSuccessEvent: [];
  getFriendGetGiftSuccessEvent: [];
  getFriendOneGetGiftSuccessEvent: [];
  getFriendSearchSuccessEvent: [];
  getFriendRecommandSuccessEvent: [];
  getFriendApplyInfoSuccessEvent: [];
  getFriendApplySuccessEvent: [];
  getFriendBlackSuccessEvent: [];
  getFriendBlackRemoveSuccessEvent: [];
  getFriendRefuseSuccessEvent: [];
};

function drop<Row>(list: { num: number; values: Row[] } | null, matches: (row: Row) => boolean): void {
  if (!list) return;
  list.values = list.values.filter((it) => !matches(it));
  list.num = Math.max(0, list.num - 1);
}

/** Each list as the server last sent it, with the changes since; null until its first reply. */
export class FriendModel extends Model<FriendEvents> {
  friendInfo: FriendInfoResponse | null = null;
  friendSearchInfo: FriendSearchInfoResponse | null = null;
  friendrecommandArr: FriendSimpleValue[] | null = null;
  friendApplyInfo: FriendApplyInfoResponse | null = null;
  friendBlackInfo: FriendBlackInfoResponse | null = null;

  get friends() {
    return this.friendInfo?.values ?? [];
  }

  /** The list's result counts the gifts given today. */
  get canGive(): boolean {
    return Number(this.friendInfo?.actionResult?.orders ?? 0) < GIFTS_A_DAY;
  }

  /** Whether a friend's gift waits. */
  get hasGifts(): boolean {
    return this.friends.some((it) => it.isGetGift === 1);
  }

  isFriend(playerId: number | undefined): boolean {
    return this.friends.some((it) => it.role?.id === playerId);
  }

  override initialize(): void {
    this.addRequest(friend.getFriend, (reply) => {
      this.friendInfo = reply;
      this.dispatchEvent("getFriendSuccessEvent");
    });
    this.addRequest(friend.getFriendDelete, (_, { playerId }) => {
      drop(this.friendInfo, (it) => it.role?.id === playerId);
      forgetConversation(playerId);
      this.dispatchEvent("getFriendDeleteSuccessEvent");
    });
    this.addRequest(friend.getFriendGift, (_, { pid, fid }) => {
      for (const it of this.friends) if (it.pid === pid && it.fid === fid) it.isGift = 1;
      const result = this.friendInfo?.actionResult;
      if (result && this.canGive) result.orders = BigInt(Number(result.orders ?? 0) + 1);
      this.dispatchEvent("getFriendGiftSuccessEvent");
    });
    this.addRequest(friend.getFriendOneGift, () => this.dispatchEvent("getFriendOneGiftSuccessEvent"));
    this.addRequest(friend.getFriendGetGift, (_, { playerId }) => {
      for (const it of this.friends) if (it.role?.id === playerId) it.isGetGift = 2;
      if (this.friendInfo) this.friendInfo.point += POINTS_A_GIFT;
      this.dispatchEvent("getFriendGetGiftSuccessEvent");
    });
    this.addRequest(friend.getFriendOneGetGift, () => {
      for (const it of this.friends) if (it.isGetGift === 1) it.isGetGift = 2;
      this.dispatchEvent("getFriendOneGetGiftSuccessEvent");
    });
    this.addRequest(friend.getFriendSearch, (reply) => {
      this.friendSearchInfo = reply;
      this.dispatchEvent("getFriendSearchSuccessEvent");
    });
    this.addRequest(friend.getFriendRecommand, ({ values }) => {
      this.friendrecommandArr = values.filter(
        ({ role }) => role?.id !== DataManager.userValue.id && !this.isFriend(role?.id),
      );
      this.dispatchEvent("getFriendRecommandSuccessEvent");
    });
    this.addRequest(friend.getFriendApplyInfo, (reply) => {
      this.friendApplyInfo = reply;
      this.dispatchEvent("getFriendApplyInfoSuccessEvent");
    });
    this.addRequest(friend.getFriendAPPly, (_, { fid }) => {
      drop(this.friendApplyInfo, (it) => it.fid === fid);
      this.dispatchEvent("getFriendApplySuccessEvent");
    });
    this.addRequest(friend.getFriendRefuse, (_, { fid }) => {
      drop(this.friendApplyInfo, (it) => it.fid === fid);
      this.dispatchEvent("getFriendRefuseSuccessEvent");
    });
    this.addRequest(friend.getFriendBlack, (reply) => {
      this.friendBlackInfo = reply;
      this.dispatchEvent("getFriendBlackSuccessEvent");
    });
    this.addRequest(friend.getFriendBlackRemove, (_, { characterId }) => {
      drop(this.friendBlackInfo, (it) => it.role?.id === characterId);
      this.dispatchEvent("getFriendBlackRemoveSuccessEvent");
    });
  }

  doGetFriend(): void {
    this.request(friend.getFriend);
  }

  doGetFriendDelete(pid: number, playerId: number, fid: number): void {
    this.request(friend.getFriendDelete, new FriendDeleteRequest({ pid, playerId, fid }));
  }

  doGetFriendGift(pid: number, fid: number): void {
    this.request(friend.getFriendGift, new FriendGiftRequest({ pid, fid }));
  }

  doGetFriendOneGift(): void {
    this.request(friend.getFriendOneGift);
  }

  doGetFriendGetGift(pid: number, playerId: number): void {
    this.request(friend.getFriendGetGift, new FriendGetGiftRequest({ pid, playerId }));
  }

  doGetFriendOneGetGift(): void {
    this.request(friend.getFriendOneGetGift);
  }

  doGetFriendSearch(name: string): void {
    this.request(friend.getFriendSearch, new FriendSearchInfoRequest({ name }));
  }

  doGetFriendRecommand(): void {
    this.request(friend.getFriendRecommand);
  }

  doGetFriendApplyInfo(): void {
    this.request(friend.getFriendApplyInfo);
  }

  doGetFriendApply(fid: number): void {
    this.request(friend.getFriendAPPly, new FriendApplyRequest({ fid }));
  }

  doGetFriendBlack(): void {
    this.request(friend.getFriendBlack);
  }

  doGetFriendBlackRemove(characterId: number, pid = -1, fid = -1): void {
    this.request(friend.getFriendBlackRemove, new FriendBlackRemoveRequest({ characterId, pid, fid }));
  }

  doGetFriendRefuse(fid: number): void {
    this.request(friend.getFriendRefuse, new FriendApplyRefuseRequest({ fid }));
  }
}
