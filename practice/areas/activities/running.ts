// What the activities of the hub share: their periods, what a player has taken in one, their red dots, and the mails
// about what was left unclaimed.
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { eachSecond } from "../../clock.ts";
import { isReady, mailUnclaimed } from "../../mails.ts";
import { refuse } from "../../operations.ts";
import type { Player } from "../../player.ts";
import { lightRedDot } from "../../redDots.ts";
import { hasOpened } from "../../tables.ts";
import { perPlayer } from "../../world.ts";
import { type Activity, activityOf, nameOf, runActivity } from "../activities.ts";

/** The period of an activity that never starts over. */
export const FOREVER = 3650;

export interface HubActivity extends Activity {
  group: "recharge" | "welfare";
  /** After so many days it starts over, for everybody. */
  days: number;
  /** Whether its tiers can only be claimed on the day that they belong to. */
  isDaily?: boolean;
  desc?: string;
  /** The red dot of its home icon, and the row of `JsonOpenConditions` from which the client lists it. */
  icon?: readonly [slot: RedSlot, condition: number];
}

const running: HubActivity[] = [];
const ended = perPlayer(() => new Set<number>());

/** Ends all activities of a kind for one player. */
export const end = (player: Player, kind: number): void => void ended(player).add(kind);

export function run<T extends HubActivity>(activity: T): T {
  activity.day = (player) => (ended(player).has(activity.kind) ? 0 : 1);
  running.push(activity);
  runActivity(activity);
  const tiersOf = (player: Player) => (activity.day?.(player) ? (activity.tiers?.(player) ?? []) : []);
  mailUnclaimed(`${nameOf(activity)}奖励`, tiersOf, { days: activity.isDaily ? 1 : activity.days });
  return activity;
}

const isListed = (player: Player, { day, icon }: HubActivity): boolean =>
  Boolean(day?.(player)) && (!icon || hasOpened(player, icon[1]));

/** The one of these activities that a request names. */
export function named<T extends HubActivity>(player: Player, { pid }: { pid: number }, ...activities: T[]): T {
  const activity = activities.find((it) => it === activityOf(pid));
  return activity?.day?.(player) ? activity : refuse("22_1_1");
}

/** The current period. Days count from 1, `since` is in milliseconds, the other times in seconds. */
export function periodOf({ world }: Player, days: number) {
  const passed = world.daysSince(world.startedAt);
  const day = (passed % days) + 1;
  const since = world.dayOf(world.now, 1 - day);
  const endTime = world.dayOf(since, days) / 1000;
  const secondsLeft = Math.ceil(endTime - world.now / 1000);
  return { round: Math.floor(passed / days), day, since, startTime: since / 1000, endTime, secondsLeft };
}

/** The fields with which most replies begin. */
export function headOf(player: Player, activity: HubActivity) {
  const { startTime, endTime } = periodOf(player, activity.days);
  return { name: nameOf(activity), desc: activity.desc ?? "", startTime, endTime };
}

const counts = perPlayer(() => new Map<string, number>());
const keyOf = (player: Player, activity: HubActivity, what: string | number): string =>
  `${running.indexOf(activity)} ${periodOf(player, activity.days).round} ${what}`;

/** How often the player has claimed or bought something in the current period. */
export const taken = (player: Player, activity: HubActivity, what: string | number): number =>
  counts(player).get(keyOf(player, activity, what)) ?? 0;

export const take = (player: Player, activity: HubActivity, what: string | number, times = 1): void =>
  void counts(player).set(keyOf(player, activity, what), taken(player, activity, what) + times);

/** The state of a reward that is given once in a period. */
export function stateOf(player: Player, activity: HubActivity, what: string | number, isReached: boolean): ClaimState {
  if (taken(player, activity, what) > 0) return ClaimState.Claimed;
  return isReached ? ClaimState.Ready : ClaimState.NotYet;
}

/** Gives the rewards of a tier that is ready, and refuses any other. */
export function claim(
  player: Player,
  activity: HubActivity,
  what: string | number,
  tier: { state: number; rewards: string | null } | undefined,
) {
  if (!tier || !isReady(tier)) refuse("22_1_2");
  take(player, activity, what);
  return { values: player.give(tier.rewards ?? "") };
}

const groupSlots = { recharge: RedSlot.RechargeActivities, welfare: RedSlot.WelfareActivities };
const slotsOf = ({ group, icon }: HubActivity): RedSlot[] => [groupSlots[group], ...(icon ? [icon[0]] : [])];
const wereReady = perPlayer((): { activities: HubActivity[] } => ({ activities: [] }));

eachSecond((player) => {
  const { extIcon } = player.record;
  const ready = running.filter((it) => isListed(player, it) && it.tiers?.(player).some(isReady));
  const before = wereReady(player).activities;
  const lit = ready.flatMap(slotsOf);
  for (const slot of before.flatMap(slotsOf)) if (!lit.includes(slot)) extIcon[slot] = 0;
  // Each further one lights its slots again: the client may have put them out.
  for (const slot of ready.filter((it) => !before.includes(it)).flatMap(slotsOf)) lightRedDot(player, slot);
  wereReady(player).activities = ready;
});
