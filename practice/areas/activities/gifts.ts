// Activities that reward playing: levels, days, floors, heroes and invited friends.
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { core, puList } from "@com/server/operations/index.ts";
import { people } from "@content/tables/heroes.ts";
import { gold, item, list, neat, range, silver, soul } from "@content/tables/rows.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { everybody, neighbours, roleOf } from "../../neighbours.ts";
import { handle, refuse, whenAccepted } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { forVeterans } from "../../veteran.ts";
import { perPlayer } from "../../world.ts";
import { floorOf } from "../campaign.ts";
import { claim, FOREVER, type HubActivity, headOf, named, run, stateOf, take, taken } from "./running.ts";

const welfare = (kind: number, tiers: HubActivity["tiers"], more: Partial<HubActivity> = {}) =>
  run<HubActivity>({ kind, group: "welfare", days: FOREVER, tiers, ...more });

// Levels.

const levelGifts = welfare(1059, giftsOf, { icon: [RedSlot.LevelGift, 2] });

function giftsOf(player: Player): vo.AccLevelGiftValue[] {
  return [5, 10, 20, 30, 45, 60, 80, 100].map((level) => {
    const rewards = list(
      gold(level * 5),
      silver(neat(level * 4000)),
      item(12071, level * 20),
      item(12082, Math.ceil(level / 10)),
    );
    return new vo.AccLevelGiftValue({
      level,
      rewards,
      state: stateOf(player, levelGifts, level, player.record.level >= level),
    });
  });
}

handle(puList.accLevelGift, (player, request) => {
  named(player, request, levelGifts);
  return { values: giftsOf(player) };
});
handle(puList.accLevelGiftReceive, (player, { pid, level }) =>
  claim(
    player,
    named(player, { pid }, levelGifts),
    level,
    giftsOf(player).find((it) => it.level === level),
  ),
);

// Checking in.

/** Checking in is what earns a day's gift, so only the chests are mailed. */
const tiersOf = (player: Player) => [...daysOf(player).map(({ state }) => ({ state })), ...milestonesOf(player)];
const checkIn = welfare(1023, tiersOf, { days: 14 });

function daysOf(player: Player): vo.AccSignValue[] {
  const next = taken(player, checkIn, player.world.day) ? 0 : taken(player, checkIn, "days") + 1;
  return range(1, 7).map((day) => {
    const rewards = list(gold(20 * day), soul(10000 * day), item(day < 7 ? 12082 : 12130, 1));
    return new vo.AccSignValue({ day, rewards, state: stateOf(player, checkIn, day, day === next) });
  });
}

function milestonesOf(player: Player): vo.AccSignValue[] {
  return [1, 3, 5, 7].map((day) => {
    const state = stateOf(player, checkIn, `chest ${day}`, taken(player, checkIn, "days") >= day);
    return new vo.AccSignValue({ day, state, rewards: list(item(12131, day), silver(50000 * day)) });
  });
}

handle(puList.accSignInfo, (player, request) => {
  const { startTime, endTime } = headOf(player, named(player, request, checkIn));
  return {
    startTime,
    endTime,
    signDay: taken(player, checkIn, "days"),
    values: daysOf(player),
    proValues: milestonesOf(player),
  };
});

handle(puList.accSignGet, (player, { pid, day, isPro }) => {
  named(player, { pid }, checkIn);
  if (isPro)
    return claim(
      player,
      checkIn,
      `chest ${day}`,
      milestonesOf(player).find((it) => it.day === day),
    );
  const reply = claim(player, checkIn, day, daysOf(player)[day - 1]);
  for (const what of ["days", player.world.day]) take(player, checkIn, what);
  return reply;
});

// Gold that is saved up with every floor.

const GAIN = { vip: 3, addNum: 20, total: 10_000 };
const gain = welfare(1063, (player) => [{ state: Number(player.record.vipLv >= GAIN.vip && savedBy(player) > 0) }], {
  icon: [RedSlot.OneGain, 51],
});

function savedBy(player: Player): number {
  return Math.min(GAIN.total, floorOf(player) * GAIN.addNum) - taken(player, gain, "gold");
}

handle(puList.accGain, (player, request) => {
  named(player, request, gain);
  return {
    vip: GAIN.vip,
    addNum: GAIN.addNum,
    gold: savedBy(player),
    goldMax: GAIN.total - taken(player, gain, "gold"),
  };
});

handle(puList.accGainReceive, (player, request) => {
  named(player, request, gain);
  const saved = savedBy(player);
  if (player.record.vipLv < GAIN.vip) refuse(`56_2_2_${GAIN.vip}`);
  if (saved <= 0) refuse("gain_nothing");
  take(player, gain, "gold", saved);
  return { values: player.give(gold(saved)) };
});

// Recommended teams.

const teams = Object.entries({
  五虎上将: ["关羽", "张飞", "赵云", "马超", "黄忠"],
  乱世红颜: ["貂蝉", "大乔", "小乔", "甄姬", "蔡文姬"],
  运筹帷幄: ["诸葛亮", "周瑜", "郭嘉", "司马懿", "庞统"],
}).map(([name, heroes]) => ({ name, heroIds: heroes.map((hero) => people.find((it) => it.name === hero)!.id) }));

const teamActivity = welfare(1058, (player) => teamsOf(player).flatMap((it) => [it, ...it.heros]));

function teamsOf(player: Player): vo.AccRecomTeamValue[] {
  return teams.map(({ name, heroIds }, i) => {
    const id = i + 1;
    const heros = heroIds.map((heroId) => {
      const isOwned = player.own.heroes.all.some((it) => it.heroValue!.id === heroId);
      const state = stateOf(player, teamActivity, `${id} ${heroId}`, isOwned);
      return new vo.AccRecomHeroValue({ id, heroId, state, reward: gold(50) });
    });
    const state = stateOf(
      player,
      teamActivity,
      `${id} 0`,
      heros.every((it) => it.state !== ClaimState.NotYet),
    );
    return new vo.AccRecomTeamValue({
      id,
      name,
      heros,
      state,
      rewards: list(gold(500), item(12130, 3), item(12077, 100)),
    });
  });
}

handle(puList.accMultipleHero, (player, request) => {
  named(player, request, teamActivity);
  return { values: teamsOf(player) };
});

handle(puList.accRecomTeamGet, (player, { pid, id, heroId }) => {
  const team = teamsOf(player)[id - 1] ?? refuse("22_1_2");
  const hero = team.heros.find((it) => it.heroId === heroId);
  const tier = heroId === 0 ? team : hero && { state: hero.state, rewards: hero.reward };
  return claim(player, named(player, { pid }, teamActivity), `${id} ${heroId}`, tier);
});

// Invitations. A player's code is their id.

const MOST_INVITATIONS = 5;
const invitations = welfare(1071, invitationTiers);
const invited = perPlayer(() => new Set<Player>());

whenAccepted(core.doPlayerName, (player, { recCode }) => {
  const host = recCode > 0 && everybody(player.world).find((it) => it.id === recCode);
  if (host) invited(host).add(player);
});

forVeterans((player) => {
  for (const i of [4, 12, 20]) invited(player).add(neighbours(player.world)[i]);
});

function invitationTiers(player: Player): vo.AccRecommandValue[] {
  return [10, 30, 50, 80].map((needNum, i) => {
    const id = i + 1;
    const reached = [...invited(player)].filter((it) => it.record.level >= needNum).length;
    const hasNum = taken(player, invitations, id);
    const getNum = Math.min(MOST_INVITATIONS, reached) - hasNum;
    const state = getNum > 0 ? ClaimState.Ready : hasNum > 0 ? ClaimState.Claimed : ClaimState.NotYet;
    const rewards = list(gold(needNum * 5), item(12082, id));
    return new vo.AccRecommandValue({ id, needNum, state, getNum, hasNum, getMax: MOST_INVITATIONS, rewards });
  });
}

handle(puList.accRecommendNumber, (player, request) => {
  named(player, request, invitations);
  const roles = [...invited(player)].map(roleOf);
  return { reCode: player.id, reNum: roles.length, values: invitationTiers(player), roles };
});

handle(puList.accRecommendNumberReward, (player, { pid, id }) => {
  const reply = claim(player, named(player, { pid }, invitations), id, invitationTiers(player)[id - 1]);
  return { ...reply, hasNum: taken(player, invitations, id) };
});
