import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { ChatSendMessageRequest } from "@generated/proto/com/modules/chat/data/vo.ts";
import {
  FriendApplyInfoResponse,
  FriendApplyRefuseRequest,
  FriendApplyRequest,
  FriendApplyResponse,
  FriendBlackInfoResponse,
  FriendBlackRemoveRequest,
  FriendDeleteRequest,
  FriendGetGiftRequest,
  FriendGiftRequest,
  FriendInfoResponse,
  FriendSearchInfoRequest,
  FriendSearchInfoResponse,
} from "@generated/proto/com/modules/friend/data/vo.ts";
import {
  MailDeleteRequest,
  MailInfoResponse,
  MailOneRewardResponse,
  MailRewardRequest,
  MailRewardResponse,
} from "@generated/proto/com/modules/mail/data/vo.ts";
import {
  FamilyCreateRequest,
  FamilyInfoResponse,
  FamilyRecommandInfoResponse,
  FamilySearchInfoRequest,
  FamilySearchInfoResponse,
} from "@generated/proto/com/modules/union/data/vo.ts";
import {
  FamilyApplyConfirmRequest,
  FamilyApplyListInfoResponse,
  FamilyCopyActiRequest,
  FamilyCopyBuyRequest,
  FamilyCopyFightRequest,
  FamilyCopyInfoRequest,
  FamilyCopyInfoResponse,
  FamilyCopyRankRequest,
  FamilyCopyRankResponse,
  FamilyCopyWorsRequest,
  FamilyDissRequest,
  FamilyDonateRequest,
  FamilyDonateResponse,
  FamilyExitRequest,
  FamilyLogResponse,
  FamilyMainDescRequest,
  FamilyMainInfoResponse,
  FamilyMainMemberInfoResponse,
  FamilyMainMemberRemoveRequest,
  FamilyMainMemberTransRequest,
  FamilyMainMemberVicePresidentRequest,
  FamilyMainRecruitRequest,
  FamilyMainRecruitSendRequest,
  FamilyMopupResponse,
  FamilyRankInfoResponse,
  FamilyRedGiftRankInfoResponse,
  FamilyRedGiftRequest,
  FamilyRedGiftResponse,
  FamilyRobRedGiftContentRequest,
  FamilyRobRedGiftContentResponse,
  FamilyRobRedGiftInfoResponse,
  FamilyRobRedGiftRequest,
  FamilyRobRedGiftResponse,
} from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { operation, payment } from "./operation.ts";

export const chat = {
  getChat: { ...operation(27, 1, ChatSendMessageRequest, ActionResult), repeats: true },
};

export const mail = {
  mail: operation(21, 1, null, MailInfoResponse),
  mailreward: operation(21, 2, MailRewardRequest, MailRewardResponse),
  mailallreward: operation(21, 3, null, MailOneRewardResponse),
  maildelete: operation(21, 4, MailDeleteRequest, ActionResult),
  mailalldelete: operation(21, 5, null, ActionResult),
};

export const friend = {
  getFriend: operation(29, 1, null, FriendInfoResponse),
  getFriendDelete: operation(29, 2, FriendDeleteRequest, ActionResult),
  getFriendGift: operation(29, 3, FriendGiftRequest, ActionResult),
  getFriendOneGift: operation(29, 4, null, ActionResult),
  getFriendGetGift: operation(29, 5, FriendGetGiftRequest, ActionResult),
  getFriendOneGetGift: operation(29, 6, null, ActionResult),
  getFriendSearch: operation(29, 7, FriendSearchInfoRequest, FriendSearchInfoResponse),
  getFriendRecommand: operation(29, 8, null, FriendSearchInfoResponse),
  getFriendApplyInfo: operation(29, 11, null, FriendApplyInfoResponse),
  getFriendAPPly: operation(29, 12, FriendApplyRequest, FriendApplyResponse),
  getFriendBlack: operation(29, 13, null, FriendBlackInfoResponse),
  getFriendBlackRemove: operation(29, 14, FriendBlackRemoveRequest, ActionResult),
  getFriendRefuse: operation(29, 15, FriendApplyRefuseRequest, ActionResult),
};

export const union = {
  unionInfoReq: operation(30, 1, null, FamilyInfoResponse),
  unionCreateReq: payment(30, 4, FamilyCreateRequest, ActionResult),
  unionSearcInfohReq: operation(30, 5, FamilySearchInfoRequest, FamilySearchInfoResponse),
  unionRecommandInfohReq: operation(30, 6, null, FamilyRecommandInfoResponse),
};

export const unionJoin = {
  unionJoinExitReq: operation(30, 3, FamilyExitRequest, ActionResult),
  unionJoinMaionInfoReq: operation(30, 7, null, FamilyMainInfoResponse),
  unionJoinRankInfoReq: operation(30, 8, null, FamilyRankInfoResponse),
  unionJoinManInfoReq: operation(30, 9, null, FamilyMainMemberInfoResponse),
  unionMainMemberTransReq: operation(30, 10, FamilyMainMemberTransRequest, ActionResult),
  unionMainMemberViceReq: operation(30, 11, FamilyMainMemberVicePresidentRequest, ActionResult),
  unionMainMemberRemoveReq: operation(30, 12, FamilyMainMemberRemoveRequest, ActionResult),
  unionMainRecruitReq: operation(30, 13, FamilyMainRecruitRequest, ActionResult),
  unionMainRecruitSendReq: payment(30, 14, FamilyMainRecruitSendRequest, ActionResult),
  unionApplyListInfoReq: operation(30, 15, null, FamilyApplyListInfoResponse),
  unionJoinDissReq: operation(30, 16, FamilyDissRequest, ActionResult),
  unionLogReq: operation(30, 17, null, FamilyLogResponse),
  unionDonateReq: payment(30, 18, FamilyDonateRequest, FamilyDonateResponse),
  // It was paid for before, and the game sends it by itself.
  familyRedGiftReq: operation(30, 19, FamilyRedGiftRequest, FamilyRedGiftResponse),
  unionRobRedGiftInfoReq: operation(30, 20, null, FamilyRobRedGiftInfoResponse),
  unionRobRedGiftReq: operation(30, 21, FamilyRobRedGiftRequest, FamilyRobRedGiftResponse),
  unionRobRedContentReq: operation(30, 22, FamilyRobRedGiftContentRequest, FamilyRobRedGiftContentResponse),
  familyRedGiftRankInfo: operation(30, 23, null, FamilyRedGiftRankInfoResponse),
  familyMainDescReq: operation(30, 24, FamilyMainDescRequest, ActionResult),
  familyApplyConfirmReq: operation(30, 25, FamilyApplyConfirmRequest, ActionResult),
  familyCopyInfoReq: operation(30, 26, FamilyCopyInfoRequest, FamilyCopyInfoResponse),
  familyCopyFightReq: operation(30, 27, FamilyCopyFightRequest, ActionResult),
  familyCopyMopupReq: operation(30, 28, null, FamilyMopupResponse),
  familyCopyBuyReq: payment(30, 29, FamilyCopyBuyRequest, ActionResult),
  familyCopyActiReq: payment(30, 30, FamilyCopyActiRequest, ActionResult),
  familyCopyWorsReq: operation(30, 31, FamilyCopyWorsRequest, ActionResult),
  familyCopyRankReq: operation(30, 32, FamilyCopyRankRequest, FamilyCopyRankResponse),
};
