import type { LatLng } from "@com/utils/Mathf.ts";
import type { Node } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";

/** The general window. Its button either leaves the map (type 1) or lets the player choose a hero. */
export interface CommonWindow {
  title: string;
  text: string;
  /** The object that it speaks of. */
  subject: EventValue | null;
  type: number;
}

/** What a surface needs of the map popup. A marker's key is its object's id. */
export interface MapHost {
  /** The place of the map on the stage. */
  readonly area: Node;
  onMarker(key: number): void;
  /** The main button of a marker's window. */
  onAction(key: number): void;
  onMarket(key: number): void;
  onCommonButton(): void;
  onLevel(level: number): void;
  onCenter(): void;
  onBack(): void;
}

/** Draws the world map above the game's canvas: in the page, or in a view of the native shell. It starts hidden. */
export interface MapSurface {
  setVisible(visible: boolean): void;
  /** A locked map can't be moved or left. */
  setLocked(locked: boolean): void;
  /** Puts a position in the middle, with these others in view where the surface can. */
  center(position: LatLng, others: readonly LatLng[]): void;
  showLevel(level: number): void;
  /** The stamina and the world activity. */
  showStatus(): void;

  /** The player's own marker has the key 0. */
  addMarker(info: EventValue, place: LatLng): void;
  reviseMarker(info: EventValue, place: LatLng): void;
  /** Also closes its window. */
  removeMarker(key: number): void;
  moveOwnMarker(place: LatLng): void;

  openWindow(info: EventValue, place: LatLng): void;
  /** Redraws an object's window if it is open. */
  refreshWindow(info: EventValue): void;
  closeWindow(): void;
  openCommonWindow(content: CommonWindow, place: LatLng): void;
  closeCommonWindow(): void;
}

/** Settles when the map is ready. It fails if the map can't be had, or once `signal` is aborted. */
export type SurfaceLoader = (host: MapHost, signal: AbortSignal) => Promise<MapSurface>;
