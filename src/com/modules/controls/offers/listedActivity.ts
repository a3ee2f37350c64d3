import { DataManager } from "@com/data/DataManager.ts";

/** The activity of the packages that are bought outright. */
export const STRAIGHT_PACKAGES = 1067;

/** The fields with which every request about an activity begins. */
export interface ActivityKey {
  pid: number;
  activityId: number;
  isTotal: number;
}

/** An entry of the activity list, the last or the first of its kind. Without one, all numbers are 0. */
export function listedActivity(kind: number, which: "findLast" | "find" = "findLast") {
  const entry = DataManager.PuList?.[which]((it) => it.activityId === kind);
  const { pid = 0, activityId = 0, isTotal = 0, ctime = 0 } = entry ?? {};
  const key: ActivityKey = { pid, activityId, isTotal };
  return { key, day: ctime, name: entry?.name ?? "" };
}
