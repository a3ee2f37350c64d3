import { DataManager } from "@com/data/DataManager.ts";

/** The row of `JsonAccessIcon` with this name. */
export function wayNamed(name: string): number {
  const [id] = Object.entries(DataManager.getJson("JsonAccessIcon")!).find(([, it]) => it.module_name === name)!;
  return Number(id);
}
