import { showPageNotice } from "@com/utils/pageNotice.ts";
import { type LoadEntry, type LoadReport, loader, type NativeObject } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { KnownKey } from "@generated/texts.ts";
import type { LocationData } from "./GameConfig.ts";

/** A shortage for which the game has a dialog of its own. */
export type Shortage = "gold" | "heroSoul";

/** Something that may lie over the screen. */
export interface Overlay {
  isShown(): boolean;
  show(): void;
  hide(): void;
}

export interface Tutorial extends Overlay {
  /** The player has done what the present step waits for. */
  advance(): void;
  /** The fight that the present step waits for begins: it keeps its step, and is in nobody's way. */
  pause(): void;
}

/** Finds out where the device is. */
export interface DeviceLocation {
  startGeoLocation(): void;
  /** Where it is; null when there is nothing new to tell the server. */
  geoPosition: LocationData | null;
  /** The iOS shell's bridge, which also keeps its notifications. */
  readonly iosSDKClass: NativeObject | null;
}

/** What the lower rooms need from those above them, which they don't import. */
export interface Hooks {
  /** Text of a language key, or null. */
  language<Key extends string>(key: KnownKey<Key>): string | null;
  /** Shows a short notice that goes by itself, after `ms` milliseconds. */
  notice(text: string, ms?: number): void;
  /** Tells where to get more of something. */
  shortage(what: Shortage): void;
  /** Shows a message that stays until its one button is pressed. */
  alert(text: string, title: string, confirm: () => void): void;
  /** Shows or hides the mark that covers the screen while the server is asked. */
  busy(shown: boolean): void;
  /** An answer of the game server is overdue or its connection has ended. */
  connectionLost(): void;
  /** Loads files behind a veil that shows the progress. */
  load(entries: readonly LoadEntry[]): Promise<LoadReport>;
  /** Shows what the player got, or lost, after what is shown already. */
  rewards(values: readonly ResourceValue[], title: string, text: string): void;
  /** Shows by how much the player's battle power has changed. */
  power(change: number): void;
  /** The overlay of a running tutorial. */
  tutorial: Tutorial;
  worldMap: Overlay;
  location: DeviceLocation;
}

const nothing: Overlay = { isShown: () => false, show: () => {}, hide: () => {} };

/** Plain stand-ins until the rooms above hand in their own: `Object.assign(hooks, { notice: … })`. */
export const hooks: Hooks = {
  language: () => null,
  notice: (text) => console.info(text),
  shortage: (what) => console.info(`Not enough ${what}.`),
  alert: (text, title, confirm) => void showPageNotice(`${title}\n\n${text}`, "确定").then(confirm),
  busy: () => {},
  connectionLost: () => {},
  load: (entries) => loader.load(entries),
  rewards: () => {},
  power: () => {},
  tutorial: { ...nothing, advance: () => {}, pause: () => {} },
  worldMap: nothing,
  location: { startGeoLocation: () => {}, geoPosition: null, iosSDKClass: null },
};
