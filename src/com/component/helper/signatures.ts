import { layoutOf, type Message, type MessageClass } from "@com/server/wire/message.ts";
import type * as location from "@generated/proto/com/data/vo/location.ts";
import type * as map from "@generated/proto/com/data/vo/map.ts";
import type * as recharge from "@generated/proto/com/data/vo/recharge.ts";
import type * as market from "@generated/proto/com/data/vo/transaction.ts";
import type * as arena from "@generated/proto/com/modules/arena/data/vo.ts";
import type * as battle from "@generated/proto/com/modules/battle/data/vo.ts";
import type * as boss from "@generated/proto/com/modules/boss/data/vo.ts";
import type * as chat from "@generated/proto/com/modules/chat/data/vo.ts";
import type * as crossArena from "@generated/proto/com/modules/crossServiceArena/data/vo.ts";
import type * as treasure from "@generated/proto/com/modules/dailyTreasure/data/vo.ts";
import type * as handbook from "@generated/proto/com/modules/handbook/data/vo.ts";
import type * as mine from "@generated/proto/com/modules/mine/data/vo.ts";
import type * as rankMatch from "@generated/proto/com/modules/rankMatch/data/vo.ts";
import type * as synthesis from "@generated/proto/com/modules/synthesis/data/vo.ts";
import type * as tower from "@generated/proto/com/modules/trialTower/data/vo.ts";
import type * as guild from "@generated/proto/com/modules/union/data/vo.ts";
import type * as guildHall from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { EncodeHelper } from "./EncodeHelper.ts";

/** The player's data that signatures include. */
export interface Signer {
  id: number;
  /** The login model's `onIsID()`. */
  tradeAccount: string | null;
  privateKey: string | null;
  silver: number;
}

/** A request with a field for its signature. */
export type Signable = Message & ({ token: string | null } | { sign: string | null });

/** Market requests are signed twice, and tied to the account and to the silver that it has. */
const trade = ({ silver, tradeAccount }: Signer, ...fields: number[]): unknown[] => [
  silver,
  EncodeHelper.SignKey(fields.join("")),
  tradeAccount,
];

/** What each request signs, joined without anything between. Absent texts are empty, absent numbers 0. */
const signed: Record<string, (request: never, player: Signer) => unknown[]> = {
  ArenaFightRequest: (it: arena.ArenaFightRequest, { id }) => [it.cpid, it.id, it.rank, id],
  CrossArenaFightRequest: (it: crossArena.CrossArenaFightRequest) => [it.playerArenaId, it.type, it.cpid, it.ppid],
  DayTreasureFightRequest: (it: treasure.DayTreasureFightRequest, { id }) => [it.cpid, it.type, it.diff, id],
  HandbookFightRequest: (it: handbook.HandbookFightRequest, { id }) => [it.cpid, it.idStr, id],
  OreHoleFightRequest: (it: mine.OreHoleFightRequest, { id }) => [
    ...[it.cpid, it.regionId, it.pageId, it.pagePos],
    ...[it.pid, it.teamPid, id],
  ],
  RankMatchingRequest: (it: rankMatch.RankMatchingRequest, { id }) => [it.cpid, id, it.type],
  TowerFightRequest: (it: tower.TowerFightRequest, { id }) => [it.cpid, it.floor, id],
  // The boss's hero id follows; it is not a field of the request.
  BossAttackRequest: (it: boss.BossAttackRequest, { id }) => [it.cpid, id],
  PlayerOperateRequest: (it: battle.PlayerOperateRequest) => [it.operTid, it.targetTid, it.battleKey],
  CatchMonsterRequest: (it: map.CatchMonsterRequest, { id }) => [it.itemId, id, it.mapPid, it.pid],
  UserLocationRequest: (it: location.UserLocationRequest, { id, privateKey }) => [id, privateKey, it.lat, it.lng],
  RechargeRequest: (it: recharge.RechargeRequest, { id }) => [it.chargeId, it.money, it.params, id],
  ChatSendMessageRequest: (it: chat.ChatSendMessageRequest, { id }) => [
    ...[it.message, it.type, it.channel],
    ...(it.channel !== 5 && (it.type === 2 || it.type === 3) ? [it.otherId] : []),
    ...(it.channel !== 1 && it.channel !== 5 ? [it.targetPlayerId] : []),
    id,
  ],
  SynthesisRequest: (it: synthesis.SynthesisRequest) => [it.pids, it.type],
  SynthesisDecomRequest: (it: synthesis.SynthesisDecomRequest) => [it.pids, it.type],
  SynthesisBatchRequest: (it: synthesis.SynthesisBatchRequest) => [it.quality, it.type, it.num],
  FamilyCreateRequest: (it: guild.FamilyCreateRequest) => [it.name, it.icon, it.desc, it.applyType, it.applyNum],
  FamilyDonateRequest: (it: guildHall.FamilyDonateRequest) => [it.familyId, it.value, it.type, it.num],
  FamilyRedGiftRequest: (it: guildHall.FamilyRedGiftRequest) => [it.redPid, it.redNum, it.redType],
  BusinessBuyRequest: (it: market.BusinessBuyRequest, player) => trade(player, it.pid, it.num, it.buyGold),
  BusinessSellUpRequest: (it: market.BusinessSellUpRequest, player) =>
    trade(player, it.bid, it.id, it.num, it.buyGold, it.isGc),
  BusinessSellDownRequest: (it: market.BusinessSellDownRequest, player) => trade(player, it.pid),
  BusinessSellOpenRequest: (_: market.BusinessSellOpenRequest, player) => trade(player),
};

/** All other requests sign their own fields in the order of the message, then the player's id. */
function ownFields(request: Message, { id }: Signer): unknown[] {
  const { fields } = layoutOf(request.constructor as unknown as MessageClass);
  const names = fields.map(({ name }) => name).filter((name) => name !== "token" && name !== "sign");
  return [...names.map((name) => Reflect.get(request, name)), id];
}

/** The text that is signed for a request; `more` are signed values that are not its fields. */
export function signedText(request: Signable, player: Signer, ...more: readonly unknown[]): string {
  const { name } = layoutOf(request.constructor as unknown as MessageClass);
  const parts = signed[name]?.(request as never, player) ?? ownFields(request, player);
  return [...parts, ...more].join("");
}

export const signatureOf = (request: Signable, player: Signer, ...more: readonly unknown[]): string =>
  EncodeHelper.SignKey(signedText(request, player, ...more));

/** The trading module signs three of the market's requests in a way of its own: the fields, then the silver. */
const signedByTrading: Record<string, (request: never) => number[]> = {
  BusinessSellUpRequest: (it: market.BusinessSellUpRequest) => [it.bid, it.id, it.num, it.buyGold],
  BusinessSellDownRequest: (it: market.BusinessSellDownRequest) => [it.pid],
  BusinessSellOpenRequest: () => [],
};

/** The signature of a request that the trading module sends. */
export function tradingSignatureOf(request: Signable, player: Signer): string {
  const { name } = layoutOf(request.constructor as unknown as MessageClass);
  const fields = signedByTrading[name]?.(request as never);
  if (!fields) return signatureOf(request, player);
  return EncodeHelper.SignKey(EncodeHelper.SignKey(fields.join("")) + player.silver);
}

export const isSignable = (request: object): request is Signable => "sign" in request || "token" in request;

/** The signature that a request carries. */
export const signatureIn = (request: Signable): string | null => ("sign" in request ? request.sign : request.token);

/** Writes the signature into the request. */
export function signFor<T extends Signable>(player: Signer, request: T, ...more: readonly unknown[]): T {
  const signature = signatureOf(request, player, ...more);
  return Object.assign(request, "sign" in request ? { sign: signature } : { token: signature });
}
