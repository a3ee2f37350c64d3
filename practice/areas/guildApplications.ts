import { core, login } from "@com/server/operations/index.ts";
import { PushFamilyApplyResponse } from "@generated/proto/com/data/vo/push.ts";
import { eachSecond } from "../clock.ts";
import { type Guild, guildOf, guilds, join } from "../guilds.ts";
import { handle, refuse, whenAccepted } from "../operations.ts";
import type { Player } from "../player.ts";
import { perPlayer } from "../world.ts";

// Joining a guild: some accept everybody at once, the others review applications.

// Creates the simulated players' guilds before any of their members is shown.
whenAccepted(login.enterGame, ({ world }) => void guilds(world));

const THINKING = 5;
const applied = perPlayer(() => ({ time: 0 }));

function suits({ applyType, applyNum }: Guild, { record }: Player): boolean {
  if (applyType === 0) return true;
  return (applyType === 1 ? record.level : Number(record.battleNum)) >= applyNum;
}

handle(core.doApply, (player, { pid, type }) => {
  const guild = guildOf(player.world, pid);
  if (type === 2) {
    guild.applicants.delete(player);
    return { orders: 0n };
  }
  if (player.record.familyId > 0) refuse("30_2_1");
  if (!suits(guild, player)) refuse("30_2_3");
  if (guild.applyType === 0) {
    join(guild, player);
    return { orders: BigInt(guild.id) };
  }
  guild.applicants.add(player);
  applied(player).time = player.world.now;
  return { orders: 0n };
});

// Guilds led by a simulated player accept.
eachSecond((player) => {
  const { world, record } = player;
  const guild = guilds(world).find((it) => it.applicants.has(player) && !world.players.has(it.members[0].id));
  if (!guild || record.familyId > 0 || world.now < applied(player).time + THINKING * 1000) return;
  join(guild, player);
  const { id: familyId, name: familyName } = guild;
  player.push(
    core.pushFamilyApp,
    new PushFamilyApplyResponse({ type: 1, familyId, familyName, place: record.familyPlace }),
  );
});
