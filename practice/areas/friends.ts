import { RedSlot } from "@com/data/RedSlot.ts";
import { core, friend, login } from "@com/server/operations/index.ts";
import { friendPoints } from "@content/tables/rows.ts";
import { FriendApplyResponse, PushFriendOnline } from "@generated/proto/com/data/vo/friend.ts";
import { FriendSimpleValue, FriendValue } from "@generated/proto/com/modules/friend/data/vo.ts";
import { eachSecond, inWorldEach } from "../clock.ts";
import { newId } from "../ids.ts";
import { everybody, isSimulated, neighbours, playerById, roleOf, secondsAway } from "../neighbours.ts";
import { expects, handle, malformed, refuse, whenAccepted } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots, lightRedDot } from "../redDots.ts";
import { perDay, perPlayer } from "../world.ts";

const MOST = 50;
const BATCH = 10;
const GIFTS_A_DAY = 10;
const POINTS_A_GIFT = 10;
/** Seconds until a simulated player answers an application. */
const THINKING = 3;

const bonds = perPlayer((player) => ({
  friends: new Set<Player>(),
  blocked: new Set<Player>(),
  /** Applications received. */
  applicants: new Set(neighbours(player.world).slice(0, 2)),
  /** Applications sent, with their time. */
  asked: new Map<Player, number>(),
  /** Who has sent the gifts that wait. */
  givers: [] as Player[],
}));
/** The ids of the record that two players have of each other as friends, or as an applicant and the one asked. */
const recordIds = perPlayer(() => new Map<Player, { pid: number; fid: number }>());

function recordOf(player: Player, other: Player): { pid: number; fid: number } {
  const ids = recordIds(player).get(other) ?? { pid: newId(), fid: newId() };
  recordIds(player).set(other, ids);
  return ids;
}

/** The player whom a request names by the ids of his record. */
function named(player: Player, { pid, fid }: { pid?: number; fid?: number }): Player {
  const known = [...recordIds(player)].find(([, ids]) => ids.pid === (pid ?? ids.pid) && ids.fid === (fid ?? ids.fid));
  return known?.[0] ?? malformed("there is no such friend or application");
}

const gifts = perDay(() => ({ given: new Set<Player>(), taken: new Set<Player>() }));

export const hasBlocked = (player: Player, other: Player): boolean => bonds(player).blocked.has(other);

/** The friends whose gifts wait, one entry for each gift. */
const giversTo = (player: Player): Player[] => bonds(player).givers.filter((it) => bonds(player).friends.has(it));

/** Simulated players send every friend a gift a day. */
function receiveGifts(player: Player): void {
  for (const it of bonds(player).friends) {
    const { given } = gifts(it);
    if (!isSimulated(it) || given.has(player)) continue;
    given.add(player);
    bonds(player).givers.push(it);
  }
}
inWorldEach(0, (world) => world.players.forEach(receiveGifts));

function befriend(player: Player, other: Player): void {
  for (const [one, two] of [
    [player, other],
    [other, player],
  ]) {
    bonds(one).friends.add(two);
    bonds(one).applicants.delete(two);
    bonds(one).asked.delete(two);
    receiveGifts(one);
  }
}

function tellAnswer(player: Player, from: Player, type: 0 | 1): void {
  const { id: characterId, record } = from;
  player.push(
    core.pushFriendApply,
    new FriendApplyResponse({ characterId, playerId: player.id, name: record.nickname, type }),
  );
}

handle(core.doGetFriendAdd, (player, { characterId }) => {
  const other = playerById(player.world, characterId);
  const { friends, asked, blocked } = bonds(player);
  if (other === player || friends.has(other)) refuse("29_1_1");
  if (friends.size >= MOST) refuse("29_1_2");
  blocked.delete(other);
  asked.set(other, player.world.now);
  if (isSimulated(other)) return;
  bonds(other).applicants.add(player);
  lightRedDot(other, RedSlot.FriendApplications);
});

eachSecond((player) => {
  for (const [other, time] of bonds(player).asked) {
    if (!isSimulated(other) || player.world.now < time + THINKING * 1000) continue;
    befriend(player, other);
    tellAnswer(player, other, 1);
  }
});

handle(core.doAddPlayerBlack, (player, { characterId }) => {
  const other = playerById(player.world, characterId);
  if (other === player) refuse("54_1_1");
  bonds(player).blocked.add(other);
  bonds(player).friends.delete(other);
  bonds(other).friends.delete(player);
});

followRedDots((player) => [
  [RedSlot.FriendApplications, Number(bonds(player).applicants.size > 0)],
  [RedSlot.Contact, Number(giversTo(player).length > 0)],
]);

whenAccepted(login.enterGame, (player) => {
  const online = new PushFriendOnline({ characterId: player.id, characterName: player.record.nickname, type: 1 });
  for (const other of bonds(player).friends) other.push(core.pushFriendOnline, online);
});

const friendOf = (player: Player, other: Player): FriendValue => {
  const { given, taken } = gifts(player);
  const received = giversTo(player).includes(other) ? 1 : taken.has(other) ? 2 : 0;
  const state = { isGift: given.has(other) ? 1 : 0, isGetGift: received, online: secondsAway(other) };
  return new FriendValue({ ...recordOf(player, other), ...state, role: roleOf(other) });
};
const strangerOf = (player: Player, other: Player): FriendSimpleValue => {
  const isAppling = bonds(player).asked.has(other) ? 1 : 0;
  return new FriendSimpleValue({ online: secondsAway(other), isAppling, role: roleOf(other) });
};

handle(friend.getFriend, (player) => {
  const friends = [...bonds(player).friends];
  return {
    actionResult: { orders: BigInt(gifts(player).given.size) },
    point: player.record.enduMax,
    num: friends.length,
    numMax: MOST,
    values: friends.map((it) => friendOf(player, it)),
  };
});

handle(friend.getFriendDelete, (player, request) => {
  const other = named(player, request);
  expects(request, { playerId: other.id });
  bonds(player).friends.delete(other);
  bonds(other).friends.delete(player);
});

function give(player: Player, wanted: Player[]): void {
  const { given } = gifts(player);
  const free = wanted
    .filter((it) => bonds(player).friends.has(it) && !given.has(it))
    .slice(0, GIFTS_A_DAY - given.size);
  if (free.length === 0) refuse("29_1_4");
  for (const it of free) {
    given.add(it);
    bonds(it).givers.push(player);
    lightRedDot(it, RedSlot.Contact);
  }
}
handle(friend.getFriendGift, (player, request) => give(player, [named(player, request)]));
handle(friend.getFriendOneGift, (player) => give(player, [...bonds(player).friends]));

function take(player: Player, wanted: Player[]): void {
  const waiting = giversTo(player).filter((it) => wanted.includes(it));
  if (waiting.length === 0) refuse("29_1_5");
  for (const it of waiting) gifts(player).taken.add(it);
  bonds(player).givers = bonds(player).givers.filter((it) => !waiting.includes(it));
  player.give(friendPoints(POINTS_A_GIFT * waiting.length));
}
handle(friend.getFriendGetGift, (player, request) => {
  const other = named(player, { pid: request.pid });
  expects(request, { playerId: other.id });
  take(player, [other]);
});
handle(friend.getFriendOneGetGift, (player) => take(player, [...bonds(player).friends]));

handle(friend.getFriendSearch, (player, { name }) => {
  const found = everybody(player.world).filter((it) => it !== player && it.record.nickname?.includes(name));
  return { values: found.map((it) => strangerOf(player, it)) };
});

const recommended = perPlayer(() => ({ batches: 0 }));

/** The nearest in level first, and the next ones at each further request. */
handle(friend.getFriendRecommand, (player) => {
  const { friends, blocked } = bonds(player);
  const strange = everybody(player.world).filter((it) => it !== player && !friends.has(it) && !blocked.has(it));
  const distance = (it: Player) => Math.abs(it.record.level - player.record.level);
  const first = (recommended(player).batches++ % Math.ceil(strange.length / BATCH)) * BATCH;
  const near = strange.sort((a, b) => distance(a) - distance(b)).slice(first, first + BATCH);
  return { values: near.map((it) => strangerOf(player, it)) };
});

handle(friend.getFriendApplyInfo, (player) => {
  const applicants = [...bonds(player).applicants];
  return { num: applicants.length, numMax: MOST, values: applicants.map((it) => friendOf(player, it)) };
});

/** The sender of the application that is being answered. */
function applicantOf(player: Player, fid: number): Player {
  const applicant = named(player, { fid });
  if (!bonds(player).applicants.delete(applicant)) refuse("29_1_3");
  return applicant;
}
handle(friend.getFriendAPPly, (player, { fid }) => {
  if (bonds(player).friends.size >= MOST) refuse("29_1_2");
  const applicant = applicantOf(player, fid);
  befriend(player, applicant);
  tellAnswer(applicant, player, 1);
  return { pid: fid };
});
handle(friend.getFriendRefuse, (player, { fid }) => {
  const applicant = applicantOf(player, fid);
  bonds(applicant).asked.delete(player);
  tellAnswer(applicant, player, 0);
});

handle(friend.getFriendBlack, (player) => {
  const blocked = [...bonds(player).blocked];
  return { num: blocked.length, numMax: MOST, values: blocked.map((it) => strangerOf(player, it)) };
});
handle(friend.getFriendBlackRemove, (player, request) => {
  // The blocked have no records.
  expects(request, { pid: -1, fid: -1 });
  const other = playerById(player.world, request.characterId);
  if (!bonds(player).blocked.delete(other)) refuse("54_1_1");
});
