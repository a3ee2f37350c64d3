import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { unionJoin } from "@com/server/operations/index.ts";
import { anyOf } from "@com/utils/lists.ts";
import { gold, resource, silver } from "@content/tables/rows.ts";
import { FamilyDonateValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import type { Tables } from "@generated/tables.ts";
import { inWorldEach } from "../../clock.ts";
import { type Guild, guildDot, guilds, logType, ownGuild, perGuild, perGuildDay, writeLog } from "../../guilds.ts";
import { isReady, mailUnclaimed } from "../../mails.ts";
import { isSimulated } from "../../neighbours.ts";
import { expects, handle, refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { row, table } from "../../tables.ts";
import { perDay } from "../../world.ts";

// One donation a day for each member, and three chests for what all have given together.

const [DONATE, CLAIM] = [1, 2];
const MAIL = 6;

/** Kept by player, so that changing guilds brings neither a second donation nor the chests again. */
const today = perDay(() => ({ given: 0, chests: new Set<number>() }));
const progress = perGuildDay(() => ({ points: 0 }));
const totals = perGuild(() => new Map<Player, number>());

export function contributionOf(player: Player, guild: Guild) {
  const donateTotalNum = totals(guild).get(player) ?? 0;
  return { donateTotalNum, donateNum: today(player).given, acLevel: 1 + Math.floor(Math.sqrt(donateTotalNum / 100)) };
}

const chestsOf = (player: Player, guild: Guild) =>
  Object.values(table("JsonFamilyDonateRew")).map(({ id, donate_today, rewards }) => {
    const isReached = progress(guild).points >= donate_today;
    const state = today(player).chests.has(id) ? ClaimState.Claimed : Number(isReached);
    return { id, state, rewards };
  });

mailUnclaimed("军团捐献宝箱", (player) => (player.record.familyId ? chestsOf(player, ownGuild(player)) : []), {
  template: MAIL,
});

export function donationState(player: Player, guild: Guild) {
  const donateValues = chestsOf(player, guild).map(
    ({ id, state }) => new FamilyDonateValue({ type: id, state: Number(state === ClaimState.Claimed) }),
  );
  return { isDonate: Number(today(player).given > 0), donateNum: progress(guild).points, donateValues };
}

function donate(
  player: Player,
  guild: Guild,
  { donate: name, activity, family_exp }: Tables["JsonFamilyDonate"],
): void {
  const isPassed = (limit: number) => limit > 0 && guild.exp >= limit;
  today(player).given = activity;
  totals(guild).set(player, (totals(guild).get(player) ?? 0) + activity);
  progress(guild).points += activity;
  guild.exp += family_exp;
  while (isPassed(row("JsonGuildLevelup", guild.level)!.exp_max)) guild.level++;
  writeLog(guild, logType.donation, player, `进行了${name}，军团经验+${family_exp}`);
}

handle(unionJoin.unionDonateReq, (player, request) => {
  const { familyId, value, type } = request;
  const guild = ownGuild(player);
  const { given, chests } = today(player);
  if (familyId !== guild.id) refuse("30_7_1");
  expects(request, value === DONATE ? { num: type } : { value: CLAIM, num: 0 });
  if (value === DONATE) {
    const tier = row("JsonFamilyDonate", type) ?? refuse("30_18_2");
    if (given > 0) refuse("30_18_1");
    player.pay((tier.type === 1 ? silver : gold)(tier.donate_num));
    donate(player, guild, tier);
    const values = player.give(resource(ResourceType.MedalID, tier.activity));
    return { actionResult: { silver: BigInt(tier.family_exp), orders: BigInt(tier.activity) }, values };
  }
  const chest = chestsOf(player, guild).find((it) => it.id === type) ?? refuse("30_18_2");
  if (!isReady(chest)) refuse(chests.has(type) ? "union_sjlylq" : "union_smqjdwdd");
  chests.add(type);
  return { values: player.give(chest.rewards) };
});

guildDot(RedSlot.GuildDonation, (player, guild) => {
  const canDonate = today(player).given === 0 && Number(player.record.silver) >= row("JsonFamilyDonate", 1)!.donate_num;
  return canDonate || chestsOf(player, guild).some(isReady);
});

inWorldEach(1, (world) => {
  for (const guild of guilds(world)) {
    const donor = guild.members.find((it) => isSimulated(it) && today(it).given === 0);
    if (donor) donate(donor, guild, anyOf(Object.values(table("JsonFamilyDonate"))));
  }
});
