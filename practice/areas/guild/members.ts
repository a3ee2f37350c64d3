import { GuildNotice, Post } from "@com/data/guildCodes.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { FamilyApplyListValue, FamilyMemberRoleValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { inWorldEach } from "../../clock.ts";
import {
  call,
  capacityOf,
  type Guild,
  guildDot,
  guilds,
  leave,
  logType,
  notify,
  ownGuild,
  perGuildDay,
  rejoin,
  suits,
  writeLog,
} from "../../guilds.ts";
import { isSimulated, neighbours, roleOf, secondsAway } from "../../neighbours.ts";
import { expects, handle, refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { row } from "../../tables.ts";
import { contributionOf } from "./donation.ts";
import { admit } from "./entry.ts";

// A guild's members, their posts, applications and recruiting.

export const MOST_POSTS = 3;
const MOST_DEPUTIES = 2;
const POST_PRICE = 7019;
/** Short, so that its end can be seen in one session. */
const REJOIN_MINUTES = 10;

export const posts = perGuildDay(() => ({ count: 0 }));

const deputies = (guild: Guild): number => guild.members.filter((it) => it.record.familyPlace === Post.Vice).length;

/** A member whose post is below the player's. */
function subordinate(player: Player, guild: Guild, id: number): Player {
  const member = guild.members.find((it) => it.id === id) ?? refuse("30_10_1");
  return member.record.familyPlace > player.record.familyPlace ? member : refuse("30_7_2");
}

function withdraw(guild: Guild, player: Player): void {
  leave(guild, player);
  rejoin(player).time = player.world.now + REJOIN_MINUTES * MINUTE_MS;
}

handle(unionJoin.unionJoinManInfoReq, (player) => {
  const guild = ownGuild(player);
  const values = guild.members.map(
    (it) => new FamilyMemberRoleValue({ role: roleOf(it), online: secondsAway(it), ...contributionOf(it, guild) }),
  );
  return { num: values.length, max: capacityOf(guild), vpNum: deputies(guild), vpMax: MOST_DEPUTIES, values };
});

handle(unionJoin.unionMainMemberTransReq, (player, { characterId }) => {
  const guild = ownGuild(player, Post.Leader);
  const heir = subordinate(player, guild, characterId);
  player.record.familyPlace = Post.Member;
  heir.record.familyPlace = Post.Leader;
  guild.members = [heir, ...guild.members.filter((it) => it !== heir)];
  writeLog(guild, logType.members, heir, "接任了团长");
  notify(heir, GuildNotice.MadeLeader, guild, player);
});

handle(unionJoin.unionMainMemberViceReq, (player, request) => {
  const { characterId, type } = request;
  if (type !== 1) expects(request, { type: 2 });
  const guild = ownGuild(player, Post.Leader);
  const member = subordinate(player, guild, characterId);
  const post = type === 1 ? Post.Vice : Post.Member;
  if (member.record.familyPlace === post) refuse("30_11_1");
  if (type === 1 && deputies(guild) >= MOST_DEPUTIES) refuse("union_sfhzrsxx");
  member.record.familyPlace = post;
  writeLog(guild, logType.members, member, type === 1 ? "被任命为副团长" : "不再担任副团长");
  notify(member, GuildNotice.NewPost, guild, player);
});

handle(unionJoin.unionMainMemberRemoveReq, (player, { characterId }) => {
  const guild = ownGuild(player, Post.Vice);
  const member = subordinate(player, guild, characterId);
  leave(guild, member);
  writeLog(guild, logType.members, member, "被请出了军团");
  notify(member, GuildNotice.Removed, guild, player);
});

handle(unionJoin.unionJoinExitReq, (player, request) => {
  const guild = ownGuild(player);
  expects(request, { pid: guild.id });
  if (player.record.familyPlace === Post.Leader) refuse("30_3_1");
  withdraw(guild, player);
  writeLog(guild, logType.members, player, "退出了军团");
});

handle(unionJoin.unionJoinDissReq, (player, request) => {
  const guild = ownGuild(player, Post.Leader);
  expects(request, { pid: guild.id });
  const all = guilds(player.world);
  all.splice(all.indexOf(guild), 1);
  withdraw(guild, player);
  for (const applicant of guild.applicants) notify(applicant, GuildNotice.Refused, guild);
  for (const member of guild.members) {
    leave(guild, member);
    notify(member, GuildNotice.Dissolved, guild, player);
  }
});

const waiting = (guild: Guild): Player[] => [...guild.applicants].filter((it) => it.record.familyId === 0);

guildDot(RedSlot.GuildApplicants, ({ record }, guild) => record.familyPlace < Post.Member && waiting(guild).length > 0);

handle(unionJoin.unionApplyListInfoReq, (player) => ({
  values: waiting(ownGuild(player, Post.Vice)).map(
    (it) => new FamilyApplyListValue({ pid: it.id, online: secondsAway(it), role: roleOf(it) }),
  ),
}));

handle(unionJoin.familyApplyConfirmReq, (player, request) => {
  const { characterId, agree } = request;
  const guild = ownGuild(player, Post.Vice);
  const applicant = [...guild.applicants].find((it) => it.id === characterId) ?? refuse("30_25_10");
  if (applicant.record.familyId > 0) refuse("30_25_8");
  if (agree === 1) return admit(guild, applicant);
  expects(request, { agree: 0 });
  guild.applicants.delete(applicant);
  notify(applicant, GuildNotice.Refused, guild);
});

/** Simulated players without a guild come asking. */
function attract(guild: Guild, count: number): void {
  const free = neighbours(guild.world).filter((it) => it.record.familyId === 0 && !guild.applicants.has(it));
  for (const player of free.filter((it) => suits(guild, it)).slice(0, count)) guild.applicants.add(player);
}

handle(unionJoin.unionMainRecruitReq, (player, { applyType, applyNum }) => {
  Object.assign(ownGuild(player, Post.Vice), { applyType, applyNum });
});

handle(unionJoin.unionMainRecruitSendReq, (player, { applyType, applyNum }) => {
  const guild = ownGuild(player, Post.Vice);
  const { extFirst } = player.record;
  if (posts(guild).count >= MOST_POSTS) refuse("union_zxfbcsbz");
  if (extFirst[FirstFlag.Recruiting] !== 1) player.pay(row("JsonConsumeItem", POST_PRICE)!.info);
  extFirst[FirstFlag.Recruiting] = 0;
  posts(guild).count++;
  Object.assign(guild, { applyType, applyNum });
  call(player, player.world.players.values(), { message: `${guild.name}广招天下豪杰！`, type: 4, channel: 1 });
  attract(guild, 3);
});

inWorldEach(1, (world) => {
  for (const guild of guilds(world)) if (!isSimulated(guild.members[0])) attract(guild, 1);
});
