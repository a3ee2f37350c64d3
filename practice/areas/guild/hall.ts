import { Post } from "@com/data/guildCodes.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import {
  FamilyLogDescValue,
  FamilyLogValue,
  FamilyRankValue,
  FamilyValue,
} from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { championOf, type Guild, guilds, ownGuild, powerOf, summaryOf } from "../../guilds.ts";
import { handle, refuse } from "../../operations.ts";
import { row } from "../../tables.ts";
import { bossFloor } from "./boss.ts";
import { donationState } from "./donation.ts";
import { sendsLeft } from "./envelopes.ts";
import { MOST_POSTS, posts } from "./members.ts";

// What the hall shows of a guild: its record, announcement, log and rank.

const recordOf = (guild: Guild): FamilyValue => new FamilyValue({ ...summaryOf(guild), serverId: guild.serverId });

handle(unionJoin.unionJoinMaionInfoReq, (player) => {
  const guild = ownGuild(player);
  return {
    actionResult: { orders: BigInt(player.record.familyPlace) },
    family: recordOf(guild),
    exp: guild.exp,
    expMax: row("JsonGuildLevelup", guild.level)!.exp_max,
    rscnum: posts(guild).count,
    rsmaxnum: MOST_POSTS,
    redValues: sendsLeft(player),
    foolt: bossFloor(guild),
    ...donationState(player, guild),
  };
});

handle(unionJoin.familyMainDescReq, (player, { desc }) => {
  const guild = ownGuild(player, Post.Vice);
  if (!desc || desc.length < 2 || desc.length > 50) refuse("union_zxwsrwzsl");
  guild.desc = desc;
});

handle(unionJoin.unionJoinRankInfoReq, (player) => ({
  mine: recordOf(ownGuild(player)),
  values: guilds(player.world)
    .toSorted((a, b) => powerOf(b) - powerOf(a))
    .map((guild, i) => new FamilyRankValue({ rank: i + 1, family: recordOf(guild), ...championOf(guild.members[0]) })),
}));

handle(unionJoin.unionLogReq, (player) => {
  const days = new Map<number, FamilyLogValue>();
  for (const [id, { time, type, content }] of ownGuild(player).log.entries()) {
    const logTime = Math.floor(time / 1000);
    const age = player.world.daysSince(time);
    if (!days.has(age)) days.set(age, new FamilyLogValue({ day: logTime }));
    days.get(age)!.logs.push(new FamilyLogDescValue({ id, logTime, type, content }));
  }
  return { values: [...days.values()] };
});
