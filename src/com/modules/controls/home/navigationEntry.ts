import { DataManager } from "@com/data/DataManager.ts";
import { conditionLevel } from "@com/data/openings.ts";
import { isWithheld } from "@com/data/payments.ts";
import { showsDot } from "@com/data/redDots.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { secondsUntil } from "@com/utils/time.ts";

/** A module or a popup. "Straight" stands for the packages, and "Transaction" for the entry to the markets. */
export type NavigationTarget =
  | ModuleName
  | "Straight"
  | "OnlineRewardsPopup"
  | "RechargePopup"
  | "RecommendNumberPopup"
  | "SuperFirstRechargePopup"
  | "TradeCardPopup"
  | "WorldFalsePopup";

/** A link from the home screen to a feature. */
export interface NavigationEntry {
  name: NavigationTarget;
  /** Picture of the atlas "City". */
  skin: string;
  label: string;
  /** Which activity of the hub; 0 for all other targets. */
  value: number;
  /** The `RedSlot`s of its red dot. */
  istype: readonly number[];
  /** Row of `JsonOpenConditions`. */
  id: number;
  /** Highlighted with a glow. */
  Special: boolean;
  /** When its countdown ends, by the ticker's clock; null without one. */
  ends: number | null;
}

/** The player level from which an entry can be used. */
export const openLevel = ({ id }: Pick<NavigationEntry, "id">): number => (id > 0 ? (conditionLevel(id) ?? 0) : 0);

export const isLocked = (it: Pick<NavigationEntry, "id">): boolean => openLevel(it) > DataManager.userValue.level;

/** What has ended, or is for sale while payments are off, leaves the screen. */
export const isOver = ({ name, value, istype }: NavigationEntry): boolean =>
  isWithheld(name, value) || istype.some((slot) => DataManager.userValue.ext_icon[slot] === -1);

export const isEntryLit = (it: NavigationEntry): boolean => !isLocked(it) && it.istype.some(showsDot);

/** Seconds until a countdown ends; null without one. */
export const secondsLeft = ({ ends }: NavigationEntry): number | null => (ends === null ? null : secondsUntil(ends));
