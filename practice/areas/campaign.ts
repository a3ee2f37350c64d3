import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { hangup } from "@com/server/operations/index.ts";
import { HOUR_SECONDS, MINUTE_MS, MINUTE_SECONDS } from "@com/utils/durations.ts";
import { anyOf, readNumbers } from "@com/utils/lists.ts";
import { FLOORS, floorEnemies, STARS_A_FLOOR, teamPower } from "@content/tables/growth.ts";
import { gold, silver } from "@content/tables/rows.ts";
import {
  HangupHeroValue,
  HangupPassRewardValue,
  HangupValue,
  PushHangupReward,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { HangupLeaveValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { fight, fightersOf } from "../battles.ts";
import { eachSecond } from "../clock.ts";
import { giftOf } from "../identity.ts";
import { expects, handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { lightRedDot } from "../redDots.ts";
import { row, table, vipOf } from "../tables.ts";
import { forVeterans } from "../veteran.ts";
import { perDay, perPlayer } from "../world.ts";

// The idle campaign: floors fought one after another, and what the team earns on them over time.

export const FLOOR_ID = 661000;
/** The longest offline time that earns rewards. */
const LONGEST_ABSENCE = 12 * HOUR_SECONDS;
const FLOORS_A_TAB = 500;
/** The only difficulty that the screens offer. */
const NORMAL = 1;

const campaign = perPlayer((player) => ({
  /** The next floor, or the one just won while its gift is unclaimed. */
  floor: 0,
  isWon: false,
  claimed: new Set<number>(),
  stars: 0,
  /** Stars of the last reward claimed. */
  starsClaimed: 0,
  /** The time up to which earnings have been paid, in milliseconds. */
  paidUntil: player.world.now,
  /** Seconds of absence that the player has not claimed yet. */
  absence: 0,
  earnsOnline: true,
}));
const today = perDay(() => ({ mopUps: 0 }));

forVeterans((player) => {
  const floor = 101;
  const stars = floor * STARS_A_FLOOR;
  const claimed = new Set(Array.from({ length: floor }, (_, passed) => passed));
  Object.assign(campaign(player), { floor, stars, claimed });
  player.record.floorStar = stars;
  player.deeds.report("reachFloor", floor - 1);
});

const dropOf = (floor: number) => row("JsonHangupDrop", FLOOR_ID + floor)!;
/** The player's current floor. */
export const floorOf = (player: Player): number => campaign(player).floor;

/** For tests: stars as if for floors that were won. */
export function giveStars(player: Player, count: number): void {
  campaign(player).stars += count;
}

/** What the team earns in some seconds, as a reward string. */
function incomeOf(player: Player, seconds: number): string {
  const { hang_up_experience, hang_up_gold_coin } = vipOf(player);
  const { exp = 0, silver = 0, soul = 0 } = giftOf(player);
  const bonus: Record<number, number> = {
    [ResourceType.ExpID]: hang_up_experience + player.record.mcard / 100 + exp,
    [ResourceType.SilverID]: hang_up_gold_coin + silver,
    [ResourceType.HeroSoulID]: soul,
  };
  const goods = dropOf(campaign(player).floor).drop_fix_hour.split("|");
  return goods
    .map(readNumbers)
    .map(([kind, id, hourly]) => [kind, id, Math.floor((hourly * (1 + (bonus[id] ?? 0)) * seconds) / HOUR_SECONDS)])
    .filter(([, , count]) => count > 0)
    .join("|");
}

export const hourlySilver = (player: Player): number =>
  goodsOf(incomeOf(player, HOUR_SECONDS)).find((it) => it.id === ResourceType.SilverID)?.num ?? 0;

/** Pays the earnings of the minutes that have passed while the player is online. */
function pay(player: Player): void {
  const state = campaign(player);
  const minutes = Math.floor((player.world.now - state.paidUntil) / MINUTE_MS);
  if (minutes < 1) return;
  state.paidUntil += minutes * MINUTE_MS;
  if (!state.earnsOnline) return;
  player.give(incomeOf(player, minutes * MINUTE_SECONDS));
  player.push(hangup.pushHangupReward, new PushHangupReward({ rewards: incomeOf(player, MINUTE_SECONDS) }));
}

eachSecond(pay);

/** For tests that count silver or levels, which must not depend on when a minute ends, or on how long a break lasts. */
export function stopIncome(player: Player): void {
  campaign(player).earnsOnline = false;
}

/** Counts the player's offline time and returns what it earned. Runs before the player enters the game. */
export function welcomeBack(player: Player): void {
  const state = campaign(player);
  const seconds = Math.floor((player.world.now - state.paidUntil) / 1000);
  // A reconnect usually does not count as offline time.
  const paysAll = state.earnsOnline && player.world.takes("shortAbsences");
  if (seconds >= (paysAll ? 1 : 5 * MINUTE_SECONDS)) {
    state.absence = Math.min(LONGEST_ABSENCE, state.absence + seconds);
    state.paidUntil = player.world.now;
  }
  const { level } = player.record;
  const record = { oldlv: level, newlv: level, mtime: state.absence, gid: FLOOR_ID + state.floor };
  const hasEarned = state.absence > 0;
  player.record.gj = hasEarned ? new HangupLeaveValue({ ...record, reward: incomeOf(player, state.absence) }) : null;
}

handle(hangup.getHangupInfo, (player) => {
  const { floor, paidUntil } = campaign(player);
  return { hangupValue: new HangupValue({ gid: FLOOR_ID + floor, ctime: Math.floor(paidUntil / 1000) }) };
});

/** The floor that is described to a player who asks about one: usually the current one. */
function described(player: Player, asked: number): { floor: number; isWon: boolean } {
  const { floor, isWon } = campaign(player);
  if (!player.world.takes("floorAsked") || !row("JsonHangup", FLOOR_ID + asked)) return { floor, isWon };
  return { floor: asked, isWon: asked < floor || (asked === floor && isWon) };
}

handle(hangup.getHangupFloorInfo, (player, request) => {
  expects(request, { difficulty: NORMAL });
  const { floor, isWon } = described(player, request.floor - FLOOR_ID);
  const { stars, starsClaimed } = campaign(player);
  const enemies = floorEnemies(floor);
  const isBoss = row("JsonHangup", FLOOR_ID + floor)!.isboss;
  const heros = enemies.map((enemy, i) => {
    const { hero_quality: quality } = row("JsonHero", enemy.heroId)!;
    const { heroId: id, level, relive: reliveLevel, star: qualifications } = enemy;
    const captain = i === 0 ? 1 : 0;
    const battleNum = BigInt(teamPower([enemy]));
    return new HangupHeroValue({ id, level, reliveLevel, qualifications, quality, cha: 0, battleNum, captain });
  });
  const leader = row("JsonHero", enemies[0].heroId)!;
  return {
    // The client knows which floor it has asked about.
    floor: request.floor === FLOOR_ID + floor ? null : FLOOR_ID + floor,
    cnum: vipOf(player).fast_frequency - today(player).mopUps,
    buyNum: 0,
    star: stars,
    starCollect: starsClaimed,
    nickname: leader.name,
    level: enemies[0].level,
    fashionId: leader.model_id,
    ispass: isWon ? 1 : 0,
    isboss: isBoss,
    heros,
  };
});

handle(hangup.hangupFloorFight, (player, request) => {
  const state = campaign(player);
  const { floor } = state;
  expects(request, { difficulty: NORMAL });
  if (request.floor !== FLOOR_ID + floor || state.isWon) refuse("3_3_1");
  fight(player, BattleType.Hangup, fightersOf(player, request.cpid), floorEnemies(floor), {
    won: () => {
      player.deeds.report("reachFloor", floor);
      state.stars += STARS_A_FLOOR;
      player.record.floorStar = state.stars;
      // The floor's gift must be claimed before the next floor opens.
      const holds = row("JsonHangupGift", floor) !== undefined;
      state.isWon = holds && !(player.world.takes("floorAsked") && floor < FLOORS);
      if (holds) lightRedDot(player, RedSlot.PassReward);
      if (!state.isWon) state.floor++;
      return player.give(dropOf(floor).floor_drop_fix_1);
    },
  });
});

handle(hangup.getHangupFloorMopup, (player, request) => {
  const state = campaign(player);
  expects(request, { difficulty: NORMAL });
  const { fast_time, fast_frequency, fast_cost } = vipOf(player);
  const used = today(player);
  if (state.floor < 1 || request.floor !== FLOOR_ID + state.floor - 1) refuse("hangup_nofightnomopuplabel");
  if (used.mopUps >= fast_frequency) refuse("hangup_nomopupcounttipslabel");
  if (used.mopUps > 0) player.pay(gold(fast_cost));
  used.mopUps++;
  const finds = dropOf(state.floor).rand_drop.split("|");
  const found = anyOf(finds);
  return { values: player.give(`${incomeOf(player, fast_time * HOUR_SECONDS)}|${found}`) };
});

handle(hangup.getHangupFloorGift, (player, { star: floor }) => {
  const state = campaign(player);
  const gift = row("JsonHangupGift", floor)?.gift;
  const isReached = floor < state.floor || (floor === state.floor && state.isWon);
  if (!gift || !isReached) refuse("3_5_1");
  if (state.claimed.has(floor)) refuse("hangup_gjlylq");
  state.claimed.add(floor);
  if (floor === state.floor && floor < FLOORS) Object.assign(state, { floor: floor + 1, isWon: false });
  if (!giftsOf(player).some((it) => it.state === ClaimState.Ready)) player.record.extIcon[RedSlot.PassReward] = 0;
  return { floor: FLOOR_ID + state.floor, values: player.give(gift.replaceAll("#", "|")) };
});

handle(hangup.getHangupFloorStar, (player, request) => {
  const { star, isUp } = request;
  const state = campaign(player);
  const next = state.starsClaimed === 0 ? 20 : row("JsonHangupStar", state.starsClaimed)!.next_star;
  const reward = row("JsonHangupStar", star);
  if (!reward || star !== next) refuse("hangup_gjlylq");
  if (state.stars < star) refuse("hangup_starenouthlabel");
  if (isUp !== 1) expects(request, { isUp: 0 });
  else {
    if (!reward.upgrad_can) refuse("3_6_1");
    player.pay((reward.upgrad_type === 1 ? gold : silver)(reward.upgrad_price));
  }
  state.starsClaimed = star;
  return { values: player.give(isUp === 1 ? reward.reward2 : reward.reward1) };
});

handle(hangup.getHangupReward, (player, request) => {
  const { getType } = request;
  const { gj } = player.record;
  if (!gj) refuse("hangup_gjlylq");
  const price = { 2: 7024, 3: 7025 }[getType];
  if (!price) expects(request, { getType: 1 });
  else player.pay(row("JsonConsumeItem", price)!.info);
  const times = { 2: 2, 3: 5 }[getType] ?? 1;
  campaign(player).absence = 0;
  player.record.gj = null;
  return { values: player.give(new Array(times).fill(gj.reward).join("|")) };
});

/** The gifts of all boss floors, with their states. */
function giftsOf(player: Player): { id: number; state: number }[] {
  const { floor, isWon, claimed } = campaign(player);
  const stateOf = (gift: number): number => {
    if (claimed.has(gift)) return ClaimState.Claimed;
    return gift < floor || (gift === floor && isWon) ? ClaimState.Ready : ClaimState.NotYet;
  };
  return Object.keys(table("JsonHangupGift")).map((key) => ({ id: Number(key), state: stateOf(Number(key)) }));
}

handle(hangup.getHangupClearReq, (player, { type }) => {
  const tabOf = (gift: number): number => Math.ceil(gift / FLOORS_A_TAB);
  const gifts = giftsOf(player);
  const tabs = Array.from({ length: tabOf(FLOORS) }, (_, i) => i + 1);
  return {
    values: gifts.filter(({ id }) => tabOf(id) === Number(type)).map((it) => new HangupPassRewardValue(it)),
    reds: tabs.map((tab) => (gifts.some(({ id, state }) => tabOf(id) === tab && state === ClaimState.Ready) ? 1 : 0)),
  };
});
