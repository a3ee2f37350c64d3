import { Post } from "@com/data/guildCodes.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, silver } from "@content/tables/rows.ts";
import {
  FamilyRedGiftRankValue,
  FamilyRedGiftValue,
  FamilyRobRedGiftContentValue,
  FamilyRobRedGiftInfoValue,
} from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Tables } from "@generated/tables.ts";
import { inWorldEach } from "../../clock.ts";
import { type Guild, guildDot, guilds, ownGuild, perGuild } from "../../guilds.ts";
import { newId } from "../../ids.ts";
import { isSimulated, roleOf } from "../../neighbours.ts";
import { expects, handle, refuse } from "../../operations.ts";
import { giftFor, receipts, sells } from "../../payments.ts";
import type { Player } from "../../player.ts";
import { row, table } from "../../tables.ts";
import { perDay } from "../../world.ts";

// Red envelopes: paid for, then sent to the guild, whose members grab one share each.

const SENDS_A_DAY = 3;
const LIFETIME = DAY_MS;
const KEPT = 30;
const state = { expired: 0, open: 1, grabbed: 2, empty: 3 } as const;

type Kind = Tables["JsonFamilyRed"];

interface Envelope {
  readonly pid: number;
  readonly kind: Kind;
  readonly sender: Player;
  readonly end: number;
  count: number;
  readonly shares: Map<Player, { amount: number; time: number }>;
}

const kinds = (): Kind[] => Object.values(table("JsonFamilyRed"));
const sentToday = perDay((): Kind[] => []);
/** The newest first. */
const envelopes = perGuild((): Envelope[] => []);
const senders = perGuild(() => new Map<Player, { redMoney: number; redNum: number }>());

export const sendsLeft = (player: Player): FamilyRedGiftValue[] =>
  kinds().map((kind) => {
    const cnum = Math.max(0, SENDS_A_DAY - sentToday(player).filter((it) => it.id === kind.id).length);
    return new FamilyRedGiftValue({ id: kind.id, cnum });
  });

const envelopeOf = (player: Player, pid: number): Envelope =>
  envelopes(ownGuild(player)).find((it) => it.pid === pid) ?? refuse("30_21_1");

function stateOf({ shares, count, end }: Envelope, player: Player): number {
  if (shares.has(player)) return state.grabbed;
  if (shares.size >= count) return state.empty;
  return player.world.now < end ? state.open : state.expired;
}

function send(sender: Player, guild: Guild, kind: Kind, pid: number): void {
  const { redMoney = 0, redNum = 0 } = senders(guild).get(sender) ?? {};
  const { charge_id } = row("JsonChargeGift", kind.red_index)!;
  const { price } = Object.values(table("JsonCharge")).find((it) => it.charge_id === charge_id)!;
  senders(guild).set(sender, { redMoney: redMoney + price, redNum: redNum + 1 });
  const end = guild.world.now + LIFETIME;
  envelopes(guild).unshift({ pid, kind, sender, end, count: kind.red_num, shares: new Map() });
  envelopes(guild).splice(KEPT);
}

/** The last share is whatever is left, so the shares add up to the envelope's amount. */
function grab(player: Player, { kind, count, shares }: Envelope): number {
  const left = [...shares.values()].reduce((rest, it) => rest - it.amount, kind.red_glod);
  const open = count - shares.size;
  const amount = open === 1 ? left : Math.floor((left / open) * (0.5 + Math.random()));
  shares.set(player, { amount, time: player.world.now });
  return amount;
}

/** Leaves the newest envelope of the player's guild so many shares. */
export function leaveShares(player: Player, open: number): void {
  const [envelope] = envelopes(ownGuild(player));
  envelope.count = envelope.shares.size + open;
}

/** Another member sends an envelope to the player's guild. */
export function receive(player: Player): void {
  const guild = ownGuild(player);
  send(guild.members.find((it) => it !== player)!, guild, kinds()[0], newId());
}

// The payment brings only the envelope's number; the sender's reward comes with sending it.
sells((player, payment) => {
  const kind = giftFor(payment) && kinds().find((it) => it.red_index === payment.params);
  if (!kind) return null;
  if (sendsLeft(player).some((it) => it.id === kind.id && it.cnum === 0)) refuse("union_scrfhbcsyyw");
  payment.receipt = newId();
  return "";
});

handle(unionJoin.familyRedGiftReq, (player, request) => {
  const { redPid, redType } = request;
  const guild = ownGuild(player);
  const payment = receipts(player).get(redPid);
  const kind = kinds().find((it) => it.red_index === payment?.params);
  if (envelopes(guild).some((it) => it.pid === redPid)) refuse("30_19_2");
  if (kind?.id !== redType) refuse("30_19_1");
  expects(request, { redNum: 1, redContent: kind.red_message, redCharge: kind.red_index });
  receipts(player).delete(redPid);
  sentToday(player).push(kind);
  send(player, guild, kind, redPid);
  return { values: player.give(row("JsonChargeGift", kind.red_index)!.rewards) };
});

const signatureOf = ({ record }: Player) => ({ nickname: record.nickname, place: record.familyPlace || Post.Member });

handle(unionJoin.unionRobRedGiftInfoReq, (player) => ({
  values: envelopes(ownGuild(player)).map((it) => {
    const card = { redPid: it.pid, type: it.kind.id, state: stateOf(it, player) };
    return new FamilyRobRedGiftInfoValue({ ...card, ...signatureOf(it.sender) });
  }),
}));

handle(unionJoin.unionRobRedGiftReq, (player, { redPid }) => {
  const envelope = envelopeOf(player, redPid);
  const found = stateOf(envelope, player);
  if (found === state.expired) refuse("30_21_1");
  if (found === state.grabbed) refuse("30_21_2");
  if (found === state.empty) refuse("30_21_3");
  return { values: player.give((envelope.kind.type === 2 ? silver : gold)(grab(player, envelope))) };
});

handle(unionJoin.unionRobRedContentReq, (player, { redPid }) => {
  const { kind, count, shares, end, sender } = envelopeOf(player, redPid);
  const values = [...shares].map(
    ([it, { amount, time }]) =>
      new FamilyRobRedGiftContentValue({ ...signatureOf(it), gold: amount, getTime: Math.floor(time / 1000) }),
  );
  const ctime = Math.max(0, Math.floor((end - player.world.now) / 1000));
  const { fashionId } = sender.record;
  return { type: kind.id, fashionId, cnum: shares.size, redNum: count, redContent: kind.red_message, ctime, values };
});

handle(unionJoin.familyRedGiftRankInfo, (player) => ({
  values: [...senders(ownGuild(player))]
    .toSorted(([, a], [, b]) => b.redMoney - a.redMoney)
    .map(([it, sum], i) => new FamilyRedGiftRankValue({ rank: i + 1, role: roleOf(it), ...sum })),
}));

guildDot(RedSlot.GuildRedEnvelopes, (player, guild) =>
  envelopes(guild).some((it) => stateOf(it, player) === state.open),
);

// Simulated members take their shares one by one, and send an envelope when none is open to them.
inWorldEach(1, (world) => {
  for (const guild of guilds(world)) {
    const members = guild.members.filter(isSimulated);
    const chances = envelopes(guild).flatMap((envelope) => {
      const member = members.find((it) => stateOf(envelope, it) === state.open);
      return member ? [{ member, envelope }] : [];
    });
    for (const { member, envelope } of chances) grab(member, envelope);
    if (chances.length === 0 && members.length > 1) send(anyOf(members), guild, anyOf(kinds()), newId());
  }
});
