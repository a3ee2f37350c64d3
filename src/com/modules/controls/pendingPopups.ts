import type { EventValue } from "@generated/proto/com/data/vo/map.ts";

/**
 * Popups that are called before they are built, with their arguments. Once a popup exists its own `onShow` counts and
 * its line here can go.
 */
export interface PendingPopups {
  CatchPopup: [wildHero: EventValue];
  GuideListPopup: [];
  MapPopup: [width: number, height: number];
  WorldFalsePopup: [];
  WorldRenderPopup: [];
}
