import { FirstFlag } from "@com/data/UserValue.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { core } from "@com/server/operations/index.ts";
import { gold, item, list, silver } from "@content/tables/rows.ts";
import * as lineup from "@generated/proto/com/data/vo/leaderboard.ts";
import * as card from "@generated/proto/com/data/vo/player.ts";
import { PushResourceValue } from "@generated/proto/com/data/vo/push.ts";
import { fight, fightersOf } from "../battles.ts";
import { everybody, playerById, roleOf } from "../neighbours.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";
import { itemEffects } from "./bag.ts";
import { formation } from "./formation.ts";
import { checkName } from "./login.ts";

// The player's profile, and the profiles and lineups of other players.

const LONGEST_SIGNATURE = 50;
const LONGEST_FEEDBACK = 200;
/** For whoever comes with a recommender's number. */
const WELCOME = list(gold(100), item(12130, 1));

handle(core.doPlayerName, (player, { name, fashionId, recCode }) => {
  const { record, world } = player;
  if (recCode > 0 && !everybody(world).some((it) => it !== player && it.id === recCode)) {
    refuse("recommendnumber_nothingness");
  }
  if (fashionId > 0) {
    if (!row("JsonDress", fashionId)) refuse("53_2_1");
    record.fashionId = fashionId;
  } else if (name !== record.nickname) {
    checkName(world, name);
    if (record.extFirst[FirstFlag.Rename] !== 1) player.pay(row("JsonConsumeItem", 7011)!.info);
    record.extFirst[FirstFlag.Rename] = 0;
    record.nickname = name;
  }
  if (recCode === 0 || record.extFirst[FirstFlag.RecommendNumber] !== 1) return { values: [] };
  record.extFirst[FirstFlag.RecommendNumber] = 0;
  return { values: player.give(WELCOME) };
});

const signature = perPlayer(() => ({ text: "" }));

handle(core.doPlayerDesc, (player, { desc }) => {
  if (!desc) refuse("personal_bnwk");
  if (desc.length > LONGEST_SIGNATURE) refuse("53_3_1");
  signature(player).text = desc;
  return {};
});

const codes: Record<string, string> = {
  SANGUO666: list(gold(666), item(12130, 1)),
  TAOYUAN: list(silver(100000), item(12082, 5)),
};
const redeemed = perPlayer(() => new Set<string>());

handle(core.doPlayerExchange, (player, { exchangeKey }) => {
  const key = exchangeKey.toUpperCase();
  if (!Object.hasOwn(codes, key)) refuse("53_4_1");
  if (redeemed(player).has(key)) refuse("53_4_2");
  redeemed(player).add(key);
  return { values: player.give(codes[key]) };
});

const received = perPlayer(() => ({ last: {} }));

/** For tests: what the player has written last, as feedback or about another player. */
export const lastLetter = (player: Player): object => received(player).last;

handle(core.doPlayerFeed, (player, { type, desc, info }) => {
  if (desc.length > LONGEST_FEEDBACK) refuse("53_5_1");
  received(player).last = { type, desc, info };
});
handle(core.doPlayerReport, (player, { characterId, report }) => {
  received(player).last = { about: playerById(player.world, characterId).id, report };
});

const today = perDay(() => ({ hasShared: false }));

handle(core.doShareReward, (player) => {
  if (today(player).hasShared) refuse("53_7_1");
  today(player).hasShared = true;
  return { values: player.give(gold(20)) };
});

handle(core.doUpdateCharacter, ({ record }) => {
  const { orders, ordersMax, orderLeftTime, orderFullTime } = record;
  const numbers = { orders, orders_max: ordersMax, order_left_time: orderLeftTime, order_full_time: orderFullTime };
  const pushResourceList = Object.entries(numbers).map(
    ([type, value]) => new PushResourceValue({ type, value: String(value) }),
  );
  return { pushResourceList };
});

handle(core.doCheckPlayerSimple, ({ world }, { characterId }) => {
  const other = playerById(world, characterId);
  const heros = formation(other)
    .lineup()
    .map(({ intimacyLevel, teamPos, heroValue }) => {
      const { pid, id, level, reliveLevel, qualifications, quality, fashionId } = heroValue!;
      const looks = new card.HeroValue({ pid, id, level, reliveLevel, qualifications, quality, fashionId });
      return new card.HeroCheckInfo({ intimacyLevel, teamPos, heroValue: looks });
    });
  // In this reply the field of the guild post carries the tier in the ranked matches.
  return { role: Object.assign(roleOf(other), { familyPlace: other.record.godjade }), heros };
});

handle(core.doCheckInfo, ({ world }, { characterId }) => {
  const other = playerById(world, characterId);
  const heros = formation(other)
    .lineup()
    .map(({ intimacyLevel, teamPos, heroValue }) => {
      const { pid } = heroValue!;
      const worn = {
        equipValue: other.own.equips.wornBy(pid),
        genuineValue: other.own.halos.wornBy(pid),
        stoneValue: other.own.stones.wornBy(pid),
      };
      return new lineup.HeroCheckInfo({ intimacyLevel, teamPos, heroValue, ...worn });
    });
  return { role: roleOf(other), heros };
});

handle(core.doPlayerBattle, (player: Player, { characterId, cpid }) => {
  fight(player, BattleType.Compare, fightersOf(player, cpid), playerById(player.world, characterId));
});

const RENAME_LETTER = 13041;

itemEffects.set(RENAME_LETTER, ({ record }) => {
  if (record.extFirst[FirstFlag.Rename] === 1) refuse("53_2_2");
  record.extFirst[FirstFlag.Rename] = 1;
});
