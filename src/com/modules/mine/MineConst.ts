import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** All three count from 1. */
export interface Position {
  regionId: number;
  pageId: number;
  pagePos: number;
}

export const isSamePosition = (a: Position, b: Position | null | undefined): boolean =>
  a.regionId === b?.regionId && a.pageId === b.pageId && a.pagePos === b.pagePos;

export const CardType = { Gain: 1, Protect: 2 } as const;

/** Rows of `JsonConsumeItem` that name the cards. */
export const CardRow = { Praise: 7008, Gain: 7009, Protect: 7010 } as const;

export const cardsOf = (row: number): ResourceValue[] =>
  readRewards(DataManager.getJsonItem("JsonConsumeItem", row)?.info);

/** Seconds for which a hole produces silver, and refining stones. */
export const SILVER_TIME = 24 * HOUR_SECONDS;
export const STONE_TIME = 12 * HOUR_SECONDS;
