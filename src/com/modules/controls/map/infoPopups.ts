import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { EventInfoPopup, type MapEvent } from "./EventInfoPopup.ts";
import { HeroInfoPopup } from "./HeroInfoPopup.ts";
import type { Placement } from "./markerPopups.ts";
import { type MapPlayer, PlayerInfoPopup } from "./PlayerInfoPopup.ts";

/** How much higher the player's popup is than the others. */
const PLAYER_EXTRA = 40;

export type MarkerRecord =
  | { bid: typeof ResourceType.RoleBid; data: MapPlayer }
  | { bid: typeof ResourceType.HeroBid | typeof ResourceType.BossBid; data: HeroValue }
  | { bid: typeof ResourceType.EventBid; data: MapEvent };

export function hideInfoPopup(): void {
  for (const popup of [PlayerInfoPopup, HeroInfoPopup, EventInfoPopup]) popup.Hide();
}

/** Shows the popup of one marker, in place of any other. The player's own marker has none. */
export function showInfoPopup({ bid, data }: MarkerRecord, placement: Placement): void {
  hideInfoPopup();
  if (bid === ResourceType.EventBid) {
    EventInfoPopup.Show(data, placement);
  } else if (bid !== ResourceType.RoleBid) {
    HeroInfoPopup.Show(data, placement, bid === ResourceType.BossBid);
  } else if (data.id !== DataManager.userValue.id) {
    PlayerInfoPopup.Show(data, { ...placement, bottom: (placement.bottom ?? 0) - PLAYER_EXTRA });
  }
}
