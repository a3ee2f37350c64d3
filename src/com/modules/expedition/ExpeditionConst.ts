import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";

export const TaskState = { Offered: 0, Running: 1, Finished: 2, Ended: 3 } as const;

/** `Claim` also finishes a running task, for gold. */
export const Order = { Claim: 1, ClaimAll: 2, Refresh: 3 } as const;

export const MAX_STAMINA = 22_000;
/** A refresh asks before it discards an offer of this quality or better. */
export const GOOD_QUALITY = 4;
/** The row of `JsonConsumeItem` with the price of a refresh without a token. */
export const REFRESH_PRICE = 7026;
export const token = new ResourceValue({ bid: ResourceType.DirectBid, id: 12102 });

export const kindOf = (taskId: number) => DataManager.getJsonItem("JsonExpedition", taskId);

/** The gold that finishes a task at once; `gold` is its full price. */
export function speedUpPrice(gold: number, secondsLeft: number): number {
  if (secondsLeft <= HOUR_SECONDS / 2) return 0;
  return secondsLeft <= HOUR_SECONDS ? Math.max(0, gold - 10) : gold;
}

/**
 * Ended, finished and offered tasks, each with the best first; then the running ones with the best last. Tasks of an
 * unknown kind count as the lowest quality.
 */
export function inBoardOrder(tasks: readonly ExpeditionTaskInfo[]): ExpeditionTaskInfo[] {
  const quality = (task: ExpeditionTaskInfo): number => kindOf(task.taskId)?.quality ?? 0;
  const sorted = [...tasks].sort((a, b) => b.state - a.state || quality(b) - quality(a));
  const running = sorted.filter((it) => it.state === TaskState.Running);
  return [...sorted.filter((it) => it.state !== TaskState.Running), ...running.reverse()];
}
