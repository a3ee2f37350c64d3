// Features open at a player level. A condition is the id of a row of `JsonOpenConditions`.
import { DataManager } from "./DataManager.ts";

/** The level that a condition names; undefined if the table lacks its row. */
export const conditionLevel = (condition: number): number | undefined =>
  DataManager.getJsonItem("JsonOpenConditions", condition)?.open_point;

/** The same for features that stay closed without their row. */
export const openingLevel = (condition: number): number => conditionLevel(condition) ?? Number.POSITIVE_INFINITY;

export const isOpened = (condition: number): boolean => openingLevel(condition) <= DataManager.userValue.level;
