import { DataManager } from "@com/data/DataManager.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { readRewards } from "./rewardString.ts";

/** What one step of something costs, by its row in `JsonConsumeItem`; null where the table has no price. */
export const priceIn = (row: number): ResourceValue | null =>
  readRewards(DataManager.getJsonItem("JsonConsumeItem", row)?.info)[0] ?? null;
