import type { Signer } from "@com/component/helper/signatures.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { core } from "@com/server/operations/index.ts";
import type { Push } from "@com/server/operations/operation.ts";
import type { Message } from "@com/server/wire/index.ts";
import { kinds } from "@com/server/wire/layout.ts";
import { layoutOf, type MessageClass } from "@com/server/wire/message.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { MAX_PLAYER_LEVEL, playerExp } from "@content/tables/growth.ts";
import { PushPlayerBattleNumResponse } from "@generated/proto/com/data/vo/battle.ts";
import { PushResourceResponse, PushResourceValue } from "@generated/proto/com/data/vo/push.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { TextKey } from "@generated/texts.ts";
import { makeShelves, pushChanges, shelfOf } from "./belongings.ts";
import { Deeds } from "./deeds.ts";
import { refuse } from "./operations.ts";
import type { Session } from "./session.ts";
import type { Counted, Shelf } from "./shelf.ts";
import type { Account, World } from "./world.ts";

/** The reward kind of currencies and other counters. */
const RESOURCE = 9;

/** Where the player record holds a currency. */
const currencies = {
  [ResourceType.SilverID]: "silver",
  [ResourceType.GoldID]: "gold",
  [ResourceType.HeroSoulID]: "heroSoul",
  [ResourceType.FoodID]: "staminaNum",
  [ResourceType.CatchSoulID]: "catchSoul",
  [ResourceType.PrestigeID]: "prestige",
  [ResourceType.MedalID]: "medal",
  [ResourceType.DuelSoulID]: "duelSoul",
  [ResourceType.BusinessCurrencyID]: "businessCurrency",
  [ResourceType.MedalTokenID]: "medal",
  [ResourceType.FriendPointID]: "enduMax",
} as const;

/**
 * The numbers of the record that are pushed, by their names in the client's record. A server need not push the others:
 * the client knows them from the replies.
 */
const pushedNames: Partial<Record<keyof PlayerValue, string>> = {
  level: "level",
  exp: "exp",
  maxExp: "max_exp",
  gold: "gold",
  silver: "silver",
  vipLv: "vip",
  vipPoint: "vip_point",
  orders: "orders",
  heroSoul: "hero_soul",
  catchSoul: "catch_soul",
  medal: "medal",
  prestige: "prestige",
  duelSoul: "duel_soul",
  businessCurrency: "business_currency",
  enduMax: "endu_max",
  fsiege: "fsiege",
  godjade: "godjade",
  mcard: "mcard",
};

/** Rewards and costs: "kind,id,count", several joined by "|", as the tables write them; or their records. */
export type Goods = string | readonly ResourceValue[];

export function goodsOf(goods: Goods): ResourceValue[] {
  if (typeof goods !== "string") return [...goods];
  const parts = goods.split("|").filter(Boolean);
  return parts.map((part) => {
    const [bid, id, num] = readNumbers(part);
    return new ResourceValue({ bid, id, num });
  });
}

/** What a request has taken from the player. Real money has the kind 0, and is counted in yuan. */
export interface Taken {
  sn: number;
  bid: number;
  id: number;
  num: number;
  /** The single thing, where such don't stack. */
  pid?: number;
}

/** One character on one game server, with everything it owns. */
export class Player {
  readonly world: World;
  readonly account: Account;
  readonly serverId: number;
  /** What the client's player record is filled from. */
  readonly record: PlayerValue;
  readonly own = makeShelves((liberty) => this.world.takes(liberty));
  readonly deeds = new Deeds(this);

  /** The player's current connections. */
  game: Session | null = null;
  chat: Session | null = null;
  #leftAt: number;
  /** The key with which the player entered. */
  token = "";
  /** The request that is being answered, and whether its operation says that it `pays`. */
  request: { sn: number; pays: boolean } | null = null;
  /** What requests have taken since a test last asked. */
  readonly taken: Taken[] = [];
  /** The numbers of the record as the client knows them. */
  #told = new Map<string, string>();
  /** The client shows by how much the battle power changes, so it has a push of its own. */
  #toldPower: bigint | null = null;
  #afterReply: (() => void)[] = [];

  constructor(world: World, account: Account, serverId: number, id: number, nickname: string) {
    this.world = world;
    this.account = account;
    this.serverId = serverId;
    this.#leftAt = world.now;
    const beginner = { level: 1, exp: 0, maxExp: playerExp(1), officerLevel: 1 };
    this.record = new PlayerValue({ id, accountId: account.userid, nickname, ...beginner });
  }

  get id(): number {
    return this.record.id;
  }

  /** When the player was last in the game, in milliseconds. */
  get lastSeen(): number {
    return this.game ? this.world.now : this.#leftAt;
  }

  /** The account data that requests are signed with. */
  get signer(): Signer {
    const { userid: tradeAccount, privateKey } = this.account;
    return { id: this.id, tradeAccount, privateKey, silver: Number(this.record.silver) };
  }

  /** How much the player has of something. */
  countOf(kind: number, id: number): number {
    if (kind !== RESOURCE) return shelfOf(this.own, kind)?.countOf(id) ?? 0;
    const field = currencies[id as keyof typeof currencies];
    return field ? Number(this.record[field]) : 0;
  }

  /** Charges a price. If anything is missing, it refuses and takes nothing. */
  pay(price: Goods): void {
    const costs = goodsOf(price).filter(({ num }) => num > 0);
    if (costs.length > 0) this.#expectPayment();
    const missing = costs.find(({ bid, id, num }) => this.countOf(bid, id) < num);
    if (missing) refuse(missing.bid === RESOURCE ? (`9_${missing.id}` as TextKey) : "common_notenough");
    this.noteTaken(...costs);
    for (const { bid, id, num } of costs) {
      if (bid === RESOURCE) this.#addCurrency(id, -num);
      else shelfOf(this.own, bid)?.take(id, num);
      if (id === ResourceType.GoldID) this.deeds.report("spendGold", num);
    }
  }

  #expectPayment(): void {
    if (this.request?.pays === false)
      throw new Error("this takes something, but its operation doesn't say that it pays");
  }

  /** Tells tests what the present request takes. */
  noteTaken(...costs: Omit<Taken, "sn">[]): void {
    const { request } = this;
    if (request) this.taken.push(...costs.map(({ bid, id, num, pid }) => ({ sn: request.sn, bid, id, num, pid })));
  }

  /** Uses up single heroes, pieces of equipment, halos or rune stones. */
  useUp<T extends Counted>(shelf: Shelf<T>, things: readonly T[]): void {
    this.#expectPayment();
    for (const thing of things) {
      this.noteTaken({ bid: shelf.kind, id: shelf.idOf(thing), num: 1, pid: shelf.pidOf(thing) });
      shelf.remove(thing);
    }
  }

  /** Gives rewards and returns their records, as replies list them. */
  give(rewards: Goods): ResourceValue[] {
    const goods = goodsOf(rewards);
    for (const { bid, id, num } of goods) {
      if (bid === RESOURCE) this.#addCurrency(id, num);
      else shelfOf(this.own, bid)?.add(id, num);
    }
    return goods;
  }

  push<Content extends Message>(push: Push<Content>, content: Content): void {
    (push.socket === "chat" ? this.chat : this.game)?.push(push, content);
  }

  /** Schedules what comes apart from the reply, such as the battle after a challenge. */
  afterReply(action: () => void): void {
    this.#afterReply.push(action);
  }

  /**
   * Pushes changes of the record's numbers and of the belongings to the client. It runs with every reply; call it
   * after changes that no request caused.
   */
  update(): void {
    const numbers = this.#changedNumbers();
    if (numbers.length > 0) this.push(core.pushResources, new PushResourceResponse({ pushResourceList: numbers }));
    pushChanges(this);
    const { battleNum } = this.record;
    if (battleNum === this.#toldPower) return;
    this.#toldPower = battleNum;
    this.push(core.pushCombat, new PushPlayerBattleNumResponse({ battleNum: String(battleNum) }));
  }

  /** Attaches the player to a connection, which receives every change from now on. */
  enter(session: Session, token: string): void {
    session.player = this;
    this.game = session;
    this.token = token;
    this.#changedNumbers();
    this.#toldPower = this.record.battleNum;
    for (const shelf of Object.values(this.own)) shelf.changes();
  }

  /** A connection has ended. */
  left(session: Session): void {
    if (this.game === session) {
      this.game = null;
      this.#leftAt = this.world.now;
    }
    if (this.chat === session) this.chat = null;
  }

  /** Does what was scheduled. */
  followUp(): void {
    for (const action of this.#afterReply.splice(0)) action();
  }

  #addCurrency(id: number, amount: number): void {
    const { record } = this;
    if (id === ResourceType.ExpID) {
      record.exp += amount;
      while (record.exp >= record.maxExp && record.level < MAX_PLAYER_LEVEL) {
        record.exp -= record.maxExp;
        record.maxExp = playerExp(++record.level);
      }
      return;
    }
    const field = currencies[id as keyof typeof currencies];
    if (field === "silver") record.silver = String(Number(record.silver) + amount);
    else if (field) record[field] += amount;
  }

  #changedNumbers(): PushResourceValue[] {
    const changed: PushResourceValue[] = [];
    const names = this.world.takes("everyNumber") ? { ...everyName, silver: "silver" } : pushedNames;
    for (const [type, value] of numbersOf(this.record, names)) {
      if (this.#told.get(type) === value) continue;
      this.#told.set(type, value);
      changed.push(new PushResourceValue({ type, value }));
    }
    return changed;
  }
}

/** All numbers of the record by the same names, but for the battle power, countdowns, and the client's own tutorial step. */
const everyName = Object.fromEntries(
  layoutOf(PlayerValue as MessageClass)
    .fields.filter(({ name, kind, repeated }) => kind === kinds.i && !repeated && !/LeftTime$|^stepPoint$/.test(name))
    .map(({ name, protoName }) => [name, pushedNames[name as keyof PlayerValue] ?? protoName]),
);

const numbersOf = (record: PlayerValue, names: object): [name: string, value: string][] =>
  Object.entries(names).map(([field, name]) => [name, String(record[field as keyof PlayerValue] ?? 0)]);
