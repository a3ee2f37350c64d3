import { core } from "@com/server/operations/index.ts";
import { ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import { newId } from "../ids.ts";
import { isReady, type Tier } from "../mails.ts";
import { expects, handle, inspect, malformed } from "../operations.ts";
import type { Player } from "../player.ts";
import { row } from "../tables.ts";

export interface Activity {
  /** Key of `JsonActivity`; those with screens of their own have no row there. */
  kind: number;
  /** Where the activity hub lists it; omitted if it has an entry elsewhere. */
  group?: "recharge" | "welfare";
  name?: string;
  /** Day of the event, from 1; 0 = not running. */
  day?(player: Player): number;
  /** What there is to claim: it has a red dot while it is ready. */
  tiers?(player: Player): readonly Tier[];
}

export const nameOf = ({ kind, name }: Activity): string => name ?? row("JsonActivity", kind)!.name;

/** The running activities. Requests return both numbers of an entry unchanged, with the activity's kind. */
const entries: { pid: number; isTotal: number; activity: Activity }[] = [];

/** Adds an activity to the list of running ones. */
export const runActivity = (activity: Activity): void =>
  void entries.push({ pid: newId(), isTotal: newId(), activity });

const entryOf = (pid: number) => entries.find((it) => it.pid === pid) ?? malformed(`there is no activity ${pid}`);

/** The running activity with the id that a request names. */
export const activityOf = (pid: number): Activity => entryOf(pid).activity;

inspect((_, request) => {
  if (!("activityId" in request && "isTotal" in request && "pid" in request)) return;
  const { activity, isTotal } = entryOf(Number(request.pid));
  expects(request, { activityId: activity.kind, isTotal });
});

handle(core.doGetPuList, (player) => ({
  values: entries.map(({ pid, isTotal, activity }, i) => {
    const { kind, group, day, tiers } = activity;
    const type = group ? { recharge: 1, welfare: 2 }[group] : 0;
    const red = tiers?.(player).some(isReady) ? 1 : 0;
    const more = { type, red, order: i + 1, ctime: day ? day(player) : 1, name: nameOf(activity) };
    return new ActivityValue({ pid, activityId: kind, isTotal, ...more });
  }),
}));
