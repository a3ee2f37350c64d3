import type { NoticeRecord } from "@com/data/stores/session.ts";
import type { LoginValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { ChannelData } from "./ServerListModel.ts";

/** The account data that the user centre returns after a sign-in. */
export interface AccountReply {
  userid: string;
  privatekey: string;
  refreshkey: string;
  isguest: number | string;
  time: number;
  ip: string;
  info?: { pid?: string; registersource?: string };
}

/** The login model's events for its controller. */
export type LoginEvents = {
  SelectChannel_Event: [server: ChannelData];
  vercode_success_event: [text: string];
  notice_success_event: [notice: NoticeRecord];
  /** The question for the server's notice is settled, also when there is none or no answer. */
  noticeAnswered: [];
  /** Nothing can be asked before the player has chosen a server. */
  serverWanted: [];
  feedback_success_event: [];
  /** Signed in at the user centre, in whichever way. */
  Login_Success_Event: [account: AccountReply];
  Login_Game_Success_Event: [login: LoginValue];
  Start_Enter_Game_Success_Event: [];
  /** A step of entering the game failed; the player has been told. */
  LoginFailure: [];
};
