import type { GuideInfoResponse } from "@generated/proto/com/data/vo/guide.ts";
import type { HeroCheckInfo } from "@generated/proto/com/data/vo/leaderboard.ts";
import type { TaskInfoResponse } from "@generated/proto/com/data/vo/mission.ts";
import type { AccChargeGiftInfoResponse, ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import type {
  BusinessBuyInfoResponse,
  BusinessFinanceInfoResponse,
  BusinessInfoResponse,
  BusinessSellInfoResponse,
} from "@generated/proto/com/data/vo/transaction.ts";
import { UserValue } from "../UserValue.ts";
import { store } from "./store.ts";

/** One game server of the channel record. */
export interface ServerRecord {
  [field: string]: unknown;
}

/** The channel record, loaded before login. */
export interface ChannelRecord {
  dataset: Record<string, unknown>;
  data?: ServerRecord[];
  [field: string]: unknown;
}

/** Servers played on, with the player's level there; "defaultServer" is the last one. */
export type NearServers = Record<string, number>;

export interface NoticeRecord {
  content: string;
  reward?: string;
}

/** The player, and the values that screens pass to each other during a session. */
export const sessionStore = store({
  userValue: new UserValue(),
  channelJson: null as ChannelRecord | null,
  nearChannelJson: null as NearServers | null,
  characterId: 0,
  /** Military rank. */
  officerLevel: 0,
  Notice: null as NoticeRecord | null,
  /** How the player shares their recommendation code, which replaces "{0}". */
  Cpcode: null as string | null,
  PuList: null as ActivityValue[] | null,
  taskInfo: null as TaskInfoResponse | null,
  guide: null as GuideInfoResponse | null,
  /** The lineup of the player being viewed. */
  Leaderboard: null as HeroCheckInfo[] | null,
  /** Waiting for an opponent in the ranked match: no hero may be moved. */
  isMathQueue: false,
  /** Name and recommendation number typed while the character was created. */
  playName: null as string | null,
  recommendNumber: 0,
  ifRecommendNumber: 0,
  increaseGift: 0,
  straightPackageInfo: null as AccChargeGiftInfoResponse | null,
  /** A story dialogue is shown. */
  dialogue: false,
  /** Dialogues play tutorial steps; else the story of a floor. */
  initialDialogue: true,
  /** Which floor story: 1 before, 2 after the fight. */
  descDialogue: 0,
  transaction: null as BusinessBuyInfoResponse | null,
  businessSell: null as BusinessSellInfoResponse | null,
  timeBill: null as BusinessFinanceInfoResponse | null,
  businessInfo: null as BusinessInfoResponse | null,
});
