// What the web map touches when its markers are refreshed, and what it leaves behind when it is closed.

import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ticker } from "@engine";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type { Figure } from "@test/measure.ts";
import { boot } from "../../../../gallery/boot.ts";
import { startGame } from "../../../../gallery/game.ts";
import { MapPopup } from "./MapPopup.ts";

const MARKERS = 300;
const OPENINGS = 30;
const middle = { lat: 34.62, lng: 112.45 };
const frame = () => new Promise(requestAnimationFrame);

/** Counts the listeners on the page's elements, and the WebGL contexts that were made, from now on. */
function meter(): () => Record<string, number> {
  const listeners: [target: EventTarget, type: string, listener: unknown][] = [];
  const contexts = new Set<unknown>();
  const { addEventListener, removeEventListener } = EventTarget.prototype;
  const { getContext } = HTMLCanvasElement.prototype;
  const indexOf = (...entry: unknown[]) => listeners.findIndex((it) => it.every((part, i) => part === entry[i]));
  Object.assign(EventTarget.prototype, {
    addEventListener(this: EventTarget | undefined, ...args: [string, EventListener]) {
      const target = this ?? window;
      if (indexOf(target, ...args) < 0) listeners.push([target, args[0], args[1]]);
      addEventListener.apply(target, args);
    },
    removeEventListener(this: EventTarget | undefined, ...args: [string, EventListener]) {
      const index = indexOf(this ?? window, ...args);
      if (index >= 0) listeners.splice(index, 1);
      removeEventListener.apply(this ?? window, args);
    },
  });
  Object.assign(HTMLCanvasElement.prototype, {
    getContext(this: HTMLCanvasElement, ...args: [string]) {
      const context = Reflect.apply(getContext, this, args);
      if (args[0].startsWith("webgl")) contexts.add(context);
      return context;
    },
  });
  return () => ({
    "page elements": document.querySelectorAll("*").length,
    listeners: listeners.filter(([it]) => it === window || (it instanceof Node && it.isConnected)).length,
    "WebGL contexts": contexts.size,
  });
}

/** As the server's reply does: every record is new, whether it differs or not. */
function report(change: (i: number) => Partial<EventValue> = () => ({})): void {
  DataManager.MapMarkers.clear();
  for (let i = 0; i < MARKERS; i++) {
    const latlng = `${middle.lat + (i % 20) / 1e4},${middle.lng + Math.floor(i / 20) / 1e4}`;
    const info = new EventValue({ id: i + 1, pid: i + 1, type: 2001, level: 2, name: "流寇", latlng, ...change(i) });
    DataManager.addMapMarker({ info, marker: null }, 1);
  }
  GlobalModel.instance.dispatchEvent("UpdateMapNearInfo");
}

function markersTouchedBy(work: () => void): number {
  const observer = new MutationObserver(() => {});
  observer.observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
  work();
  const nodes = observer.takeRecords().flatMap((it) => [it.target, ...it.addedNodes, ...it.removedNodes]);
  observer.disconnect();
  return new Set(nodes.flatMap((it) => (it instanceof Element && it.closest(".map-marker")) || [])).size;
}

async function visit(): Promise<void> {
  const popup = MapPopup.Show()!;
  while (!popup.isInit) await frame();
  report();
  ticker.step(16);
  popup.map.onMarker(1);
  await frame();
  popup.close();
}

export async function run(): Promise<Figure[]> {
  await boot();
  await startGame();
  ticker.manual = true;
  ticker.draw = null;
  GameConfig.mapStyle = `data:application/json,${JSON.stringify({ version: 8, sources: {}, layers: [] })}`;
  GameConfig.geoLocationPos = { ...middle, adCode: "", adDesc: "", adCode1: "", adCode2: "", adCode3: "" };
  GlobalModel.instance.doMapNearInfo = () => {};
  const count = meter();
  await visit();
  const once = count();
  for (let i = 1; i < OPENINGS; i++) await visit();
  const left = Object.entries(count()).map(([what, now]) => ({
    name: `map: more ${what} after ${OPENINGS} openings than after one`,
    value: now - once[what],
    limit: 0,
    unit: "",
  }));
  MapPopup.Show();
  // The first reply also fits the view, which moves every marker.
  report();
  const changes: Partial<EventValue>[] = [{ name: "江贼" }, { desc: "fight" }, { latlng: "34.621,112.449" }];
  const touched = markersTouchedBy(() => report((i) => changes[i] ?? {}));
  return [{ name: `map: markers touched when 3 of ${MARKERS} change`, value: touched, limit: 3, unit: "" }, ...left];
}
