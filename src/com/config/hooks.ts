import { showPageNotice } from "@com/utils/pageNotice.ts";
import { type LoadEntry, type LoadReport, loader, type NativeObject } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type { KnownKey } from "@generated/texts.ts";
import type { LocationData } from "./GameConfig.ts";

/** A shortage for which the game has a dialog of its own. */
export type Shortage = "gold" | "heroSoul";

/** Something that may cover the screen. */
export interface Overlay {
  isShown(): boolean;
  show(): void;
  hide(): void;
}

export interface Tutorial extends Overlay {
  /** The current step is done: goes on with the next. */
  advance(): void;
  /** Hides the overlay but keeps the step, while the fight that the step waits for is played. */
  pause(): void;
}

/** Finds out where the device is. */
export interface DeviceLocation {
  /** Prepares the page's source of positions; the loading screen calls it once. */
  loadGeoLocation(): void;
  startGeoLocation(): void;
  /** The device's position; null when there is nothing new to report. */
  geoPosition: LocationData | null;
  /** The iOS shell's bridge, which also schedules notifications. */
  readonly iosSDKClass: NativeObject | null;
}

/** What lower layers need from higher ones, which they must not import. */
export interface Hooks {
  /** A text in the player's language; null when there is none. */
  language<Key extends string>(key: KnownKey<Key>): string | null;
  /** Shows a short notice that disappears after `ms` milliseconds. */
  notice(text: string, ms?: number): void;
  /** Shows where to get more of something. */
  shortage(what: Shortage): void;
  /** Shows a message that stays until its one button is pressed. Returns a function that closes it without that. */
  alert(text: string, title: string, confirm: () => void): () => void;
  /** Shows or hides the busy indicator that covers the screen during a request. */
  busy(shown: boolean): void;
  /** Whether the player is in the middle of something that no new connection can resume. */
  mustReload(): boolean;
  /** While a battle is on the screen: ends with it. */
  battle(): Promise<void> | null;
  /** The hub that hosts a module, and the number of its tab there. Whoever opens the module by name opens the hub. */
  hubOf(module: string): { hub: string; tab: number } | null;
  /** Loads files behind an overlay that shows the progress. */
  load(entries: readonly LoadEntry[]): Promise<LoadReport>;
  /** Shows what the player gained or lost, queued after any rewards already showing. */
  rewards(values: readonly ResourceValue[], title: string, text: string): void;
  /** Shows by how much the player's battle power has changed. */
  power(change: number): void;
  /** Asks the server for a hero's attributes with the bonuses of its suits. */
  requestHeroSuit(heroPid: number): void;
  /** The overlay of a running tutorial. */
  tutorial: Tutorial;
  worldMap: Overlay;
  location: DeviceLocation;
}

const nothing: Overlay = { isShown: () => false, show: () => {}, hide: () => {} };

/** Plain defaults until the higher layers install theirs: `Object.assign(hooks, { notice: … })`. */
export const hooks: Hooks = {
  language: () => null,
  notice: (text) => console.info(text),
  shortage: (what) => console.info(`Not enough ${what}.`),
  alert: (text, title, confirm) => {
    void showPageNotice(`${title}\n\n${text}`, "确定").then(confirm);
    return () => {};
  },
  busy: () => {},
  mustReload: () => false,
  battle: () => null,
  hubOf: () => null,
  load: (entries) => loader.load(entries),
  rewards: () => {},
  power: () => {},
  requestHeroSuit: () => {},
  tutorial: { ...nothing, advance: () => {}, pause: () => {} },
  worldMap: nothing,
  location: { loadGeoLocation: () => {}, startGeoLocation: () => {}, geoPosition: null, iosSDKClass: null },
};
