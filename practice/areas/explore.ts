// Exploration: attempts come back by the clock, and levy cards add more.
import { RedSlot } from "@com/data/RedSlot.ts";
import { explore } from "@com/server/operations/index.ts";
import { MINUTE_MS } from "@com/utils/durations.ts";
import { anyOf, readNumbers } from "@com/utils/lists.ts";
import { gold, item } from "@content/tables/rows.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { hasOpened, table, vipOf } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";
import { itemEffects } from "./bag.ts";
import { FLOOR_ID, floorOf } from "./campaign.ts";

const OPENING = 37;
const CARD = 12076;
const CARD_PRICE = 50;
const ATTEMPTS_A_CARD = 10;
const ONE_KEY_VIP = 5;
const RECOVERY = 30 * MINUTE_MS;

const stock = perPlayer((player) => ({ count: vipOf(player).explore_max, since: player.world.now }));
const today = perDay(() => ({ bought: 0 }));

/** Adds the attempts that have come back since the last call. */
function recover(player: Player): { cnum: number; ctime: number } {
  const state = stock(player);
  const { now } = player.world;
  const cap = vipOf(player).explore_max;
  const recovered = Math.floor((now - state.since) / RECOVERY);
  // The inner min stops recovery at the cap, and the outer max keeps a stock that cards have
  // lifted above it: with a cap of 10, a count of 15 and 2 recovered, the result stays 15.
  state.count = Math.max(state.count, Math.min(cap, state.count + recovered));
  const isFull = state.count >= cap;
  // A full stock restarts the clock, so no waiting time is saved up. Otherwise only whole periods
  // are used up: after 70 minutes two attempts come back, since moves on by 60 minutes, and ctime
  // is 1200 seconds.
  state.since = isFull ? now : state.since + recovered * RECOVERY;
  return { cnum: state.count, ctime: isFull ? 0 : Math.ceil((state.since + RECOVERY - now) / 1000) };
}

const attemptsOf = (player: Player) => (hasOpened(player, OPENING) ? recover(player) : refuse("14_1_1"));

function offerOf(player: Player) {
  const { bought } = today(player);
  const buyGold = player.world.takes("risingPrices") ? CARD_PRICE * (1 + bought) : CARD_PRICE;
  return { buyNum: vipOf(player).tansuo_time - bought, buyGold };
}

function find(player: Player): string {
  const bands = Object.values(table("JsonExploreQrew"));
  // Takes the last band whose lower bound the player's floor has reached, so the rows must come in
  // ascending order and the first must start no higher than the lowest floor.
  const finds = bands.findLast((it) => readNumbers(it.range)[0] <= FLOOR_ID + floorOf(player))!.reward.split("|");
  return anyOf(finds);
}

function useCards(player: Player, count: number): void {
  // Recovery is settled before the cards are added, because a stock lifted over the cap counts as
  // full and would drop the attempts already due. With 3 left, two cards make 23.
  stock(player).count = recover(player).cnum + ATTEMPTS_A_CARD * count;
}

handle(explore.explore, (player) => ({ ...attemptsOf(player), ...offerOf(player) }));

handle(explore.explorebutton, (player, { isOne }) => {
  const { cnum } = attemptsOf(player);
  if (cnum < 1) refuse("14_2_1");
  if (isOne && player.record.vipLv < ONE_KEY_VIP) refuse("14_2_2");
  const length = isOne ? cnum : 1;
  stock(player).count -= length;
  // The request itself counts as one.
  if (length > 1) player.deeds.report("explore", length - 1);
  return { ...attemptsOf(player), values: player.give(Array.from({ length }, () => find(player)).join("|")) };
});

handle(explore.buyexplore, (player, { num }) => {
  if (num < 1 || num > offerOf(player).buyNum) refuse("14_3_1");
  // The whole batch is charged at the current price, as bought rises only afterwards: with rising
  // prices and 2 bought today, 3 more cost 150 each.
  player.pay(gold(offerOf(player).buyGold * num));
  today(player).bought += num;
  player.give(item(CARD, num));
  return offerOf(player);
});

handle(explore.usecard, (player, { num }) => {
  if (num < 1 || attemptsOf(player).cnum >= vipOf(player).explore_max) refuse("14_4_1");
  player.pay(item(CARD, num));
  useCards(player, num);
  return attemptsOf(player);
});

itemEffects.set(CARD, useCards);

// Tests the opening here and shows 0 before it, since attemptsOf would refuse.
followRedDots((player) => [[RedSlot.Explore, hasOpened(player, OPENING) ? recover(player).cnum : 0]]);
