import { isOpened } from "@com/data/openings.ts";
import { showsDot } from "@com/data/redDots.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import type { HubContent } from "./HubContent.ts";

export interface HubTab {
  /** The number by which jumps name it, in `gotoModuleType`. Its cell is named `Tab<index>`. */
  index: number;
  label: string;
  content: HubContent;
  /** The module that has its only place here. */
  module?: ModuleName;
  /** The row of `JsonOpenConditions` from whose level it is listed. */
  condition?: number;
  /** Any further condition, asked whenever the tabs are listed. */
  isListed?(): boolean;
  /** It has a red dot while one of these `RedSlot`s is above 0, or `hasRedDot` says so. */
  slots?: readonly number[];
  hasRedDot?(): boolean;
}

export const isListed = (tab: HubTab): boolean =>
  (tab.condition === undefined || isOpened(tab.condition)) && (tab.isListed?.() ?? true);

export const isTabLit = ({ slots = [], hasRedDot }: HubTab): boolean => slots.some(showsDot) || Boolean(hasRedDot?.());
