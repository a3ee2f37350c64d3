import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import type { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { ResourceType } from "./ResourceType.ts";

/** Indexes into `ext_First`: what is free or special the first time. */
export const FirstFlag = {
  Market: 0,
  Halo: 2,
  Rename: 3,
  Shop: 4,
  Summon: 5,
  RecommendNumber: 6,
  Recruiting: 7,
  CreationGift: 8,
} as const;
export type FirstFlag = (typeof FirstFlag)[keyof typeof FirstFlag];

/**
 * Whether the next rune stone, if it is bought alone, is the gift to which the tutorial leads. It is given at the level at
 * which stones open, and not later. The server goes by the same.
 */
export const getsStoneGift = (firstTimes: readonly number[], level: number, opensAt: number | undefined): boolean =>
  firstTimes[FirstFlag.Shop] === 1 && level === opensAt;

export const TOP_PLAYER_LEVEL = 200;

/** The signed-in player. The server changes numbers by the names of these fields. */
export class UserValue {
  id = 0;
  accountId: string | null = null;
  /** The text with which trade signatures end; the login sets it. */
  tradeAccount: string | null = null;
  nickname: string | null = null;
  level = 0;
  /** 1 male, else female. */
  sex = 0;
  /** Key of the dress table. */
  fashionId = 0;
  exp = 0;
  max_exp = 0;
  is_newer = 0;
  family_id = 0;
  family_name: string | null = null;
  /** Guild post: 0 none, 1 leader, 2 deputy, 3 member. */
  family_place = 0;
  gold = 0;
  silver = 0;
  vip = 0;
  orders = 0;
  orders_max = 0;
  order_left_time = 0;
  order_full_time = 0;
  /** 1 if the trade card was active when the server told so last; `hasPass` knows whether it still is. */
  endurace = 0;
  /** Friendship points. */
  endu_max = 0;
  /** Seconds left on the trade card. */
  endu_left_time = 0;
  /** When the character was created. */
  endu_full_time = 0;
  hero_soul = 0;
  /** Level of the account-wide training. */
  fate_lv = 0;
  catch_soul = 0;
  battleNum = 0;
  /** The pending `TutorialStep`; 0 = none. */
  step_point = 0;
  vip_point = 0;
  haspay = 0;
  /** Charges already bought once. */
  pay_money: string[] = [];
  /** Bonus of the month card in percent. */
  mcard = 0;
  diamond: PlayerValue["diamond"] | null = null;
  medal = 0;
  huid: string | null = null;
  fsign = 0;
  fsiege = 0;
  clb = 0;
  /** Tier of the ranked match. */
  godjade = 0;
  cname: string | null = null;
  /** What the team earned while the player was away. */
  gj: PlayerValue["gj"] | null = null;
  /** Key of an unfinished battle. */
  battleKey: string | null = null;
  prestige = 0;
  floor_star = 0;
  duel_soul = 0;
  /** Days since the server opened. */
  start_day = 0;
  stamina_num = 0;
  business_currency = 0;
  /** By `RedSlot`: above 0 shows a red dot, -1 means that the activity is over. */
  ext_icon: number[] = [];
  /** By `FirstFlag`: 1 while the first time is still to come. */
  ext_First: number[] = [];
  /** Both keys of the account are secret: never shown, logged or stored. */
  privateKey: string | null = null;
  refreshKey: string | null = null;
  #passEnd = 0;

  /** Seconds left on the trade card by now. */
  get passSecondsLeft(): number {
    return secondsUntil(this.#passEnd);
  }

  /** Whether the trade card is active by now. */
  get hasPass(): boolean {
    return this.endurace === 1 && this.passSecondsLeft > 0;
  }

  /**
   * The first time is over. A guide goes on after a request without an answer, and no new entry tells what has become of it.
   * So that one counts, too: nothing may cost more than it says.
   */
  useFirst(flag: FirstFlag): void {
    this.ext_First[flag] = 0;
  }

  /** Copies the player's data from the reply to entering the game. */
  setValue(player: PlayerValue): void {
    for (const field of Object.keys(this)) {
      const accessor = field.replaceAll(/_([a-z])/g, (_, letter: string) => letter.toUpperCase());
      if (accessor in player) Reflect.set(this, field, Reflect.get(player, accessor));
    }
    this.#passEnd = inSeconds(this.endu_left_time);
    this.vip = player.vipLv;
    this.battleNum = Number(player.battleNum);
    this.silver = whole(player.silver);
    this.pay_money = [...player.payMoney];
    this.start_day = whole(player.huid);
    this.ext_icon = [...player.extIcon];
    this.ext_First = [...player.extFirst];
  }

  /** Changes one number by its name, as the server's pushes do; returns whether there is such a number. */
  setNumber(field: string, value: number): boolean {
    if (!pushed.has(field) || !Number.isSafeInteger(value)) return false;
    // After the entry the client leads through the tutorial: the server's saved step would make a screen's report count for
    // nothing.
    if (field === "step_point") return true;
    Reflect.set(this, field, value);
    if (field === "endu_left_time") this.#passEnd = inSeconds(value);
    return true;
  }

  /** Amount of a currency by its resource id. */
  getRes(id: number): number {
    if (id === ResourceType.SilverID) return this.silver;
    if (id === ResourceType.PrestigeID) return this.prestige;
    if (id === ResourceType.MedalTokenID) return this.medal;
    return 0;
  }
}

const whole = (text: string | null): number => Number.parseInt(text ?? "", 10) || 0;

/** A push may change every number of the record except the player's id. */
const pushed = new Set(
  Object.entries(new UserValue())
    .filter(([name, value]) => typeof value === "number" && name !== "id")
    .map(([name]) => name),
);
