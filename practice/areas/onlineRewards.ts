/*
 * Hands out a day's gifts one at a time. A per-day record holds how many were claimed and when the
 * current wait began; the info reply, the claim and the red dot all work out the remaining time
 * from it.
 */
import { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/index.ts";
import { gold, item, list, silver, soul } from "@content/tables/rows.ts";
import { expects, handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { followRedDots } from "../redDots.ts";
import { perDay } from "../world.ts";
import { runActivity } from "./activities.ts";

const KIND = 1065;

/** The day's online gifts, each unlocked some minutes after the previous one. */
const gifts: [minutes: number, rewards: string][] = [
  [1, list(silver(10000), item(12071, 50))],
  [5, list(soul(10000), item(12082, 1))],
  [10, list(silver(30000), item(12061, 20))],
  [20, list(gold(50), item(12071, 300))],
  [30, list(gold(100), item(12130, 1))],
];

const today = perDay(({ world }) => ({ claimed: 0, since: world.now }));

/** Seconds until the next gift. */
function waitOf(player: Player): number {
  const { claimed, since } = today(player);
  const [minutes] = gifts[claimed] ?? [0];
  // With one gift claimed 90 seconds ago: -90 + 5 * 60 = 210 seconds left.
  return Math.max(0, Math.ceil((since - player.world.now) / 1000) + minutes * 60);
}

runActivity({ kind: KIND, name: "在线奖励" });

handle(core.doOnlineRewards, (player, request) => {
  expects(request, { activityId: KIND });
  return { ctime: waitOf(player), rewards: gifts[today(player).claimed]?.[1] ?? "" };
});

handle(core.doOnlineRewardsRecrive, (player, request) => {
  expects(request, { activityId: KIND });
  const state = today(player);
  const gift = gifts[state.claimed];
  // Once all gifts are claimed the wait is 0 too, so the missing gift needs its own check.
  if (!gift || waitOf(player) > 0) refuse("shop_notreceive");
  // The next wait runs from this claim, so time spent past the unlock doesn't count towards it.
  Object.assign(state, { claimed: state.claimed + 1, since: player.world.now });
  return { values: player.give(gift[1]) };
});

followRedDots((player) => {
  const isOver = !gifts[today(player).claimed];
  return [[RedSlot.OnlineRewards, isOver ? -1 : Number(waitOf(player) === 0)]];
});
