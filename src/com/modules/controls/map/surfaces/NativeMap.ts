import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { Logger } from "@com/utils/Logger.ts";
import type { LatLng } from "@com/utils/Mathf.ts";
import { type Answer, type NativeObject, stage } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { kindOf, levelNames, worldActivity } from "../mapObjects.ts";
import type { CommonWindow, MapHost, MapSurface } from "./MapSurface.ts";
import { androidContent, createRecord, iosContent, windowData } from "./nativeRecords.ts";

const json = JSON.stringify;
/** The windows of `Map_closeWindow`. */
const Window = { Marker: "1", Common: "2" } as const;

/**
 * The map view of the Android or iOS shell. The callback of `Map_createMap` hears "ready" or "error", and from then on
 * "back", "level,N", "action,KEY", "market,KEY" and "common"; that of a marker hears its key when it is tapped.
 */
export class NativeMap implements MapSurface {
  readonly #isIos: boolean;
  readonly #shell: NativeObject;
  readonly #host: MapHost;
  #windowKey: number | null = null;

  constructor(os: "android" | "ios", shell: NativeObject, host: MapHost) {
    this.#isIos = os === "ios";
    this.#shell = shell;
    this.#host = host;
  }

  async load(signal: AbortSignal): Promise<this> {
    await new Promise<void>((ready, fail) => {
      signal.addEventListener("abort", () => fail(signal.reason));
      this.#call("Map_createMap", json({ ...this.#bounds(), levels: levelNames() }), (answer) => {
        if (answer === "ready") ready();
        else if (answer === "error") fail(new Error("The shell has no map."));
        else this.#heard(answer);
      });
    });
    // The shell would leave it over the next page.
    globalThis.addEventListener("pagehide", () => this.setVisible(false));
    const texts = [text("common_wjzx"), text("common_wjzm"), text("common_androidworld"), text("common_worldtitle")];
    if (!this.#isIos) this.#call("Map_initDaraDesc", ...texts);
    return this;
  }

  setVisible(visible: boolean): void {
    this.#call("Map_setVisible", visible ? "1" : "0");
  }

  setLocked(locked: boolean): void {
    this.#call("Map_setLocked", locked ? "1" : "0");
  }

  center({ lat, lng }: LatLng): void {
    const done = this.#isIos ? [() => Logger.log("设置回到地图中心店成功！")] : [];
    this.#call("Map_moveToMap", json({ lat, lng }), ...done);
  }

  showLevel(level: number): void {
    this.#call("Map_selectLevel", String(level));
  }

  showStatus(): void {
    const { orders, orders_max } = DataManager.userValue;
    const { name = "0", icon = "0" } = worldActivity() ?? {};
    this.#call("Map_updateOrder", String(orders), String(orders_max));
    this.#call("Map_updateWorldActivity", name, icon);
  }

  addMarker(info: EventValue, place: LatLng): void {
    const tapped = (key: string): void => {
      stage.acted();
      this.#host.onMarker(Number(key));
    };
    this.#call("Map_createMarker", json(createRecord(info, place)), this.#content(info), tapped);
  }

  reviseMarker(info: EventValue, place: LatLng): void {
    this.#call("Map_reviseMarker", json(createRecord(info, place)), this.#content(info));
  }

  removeMarker(key: number): void {
    if (key === this.#windowKey) this.closeWindow();
    this.#call("Map_removeMarker", String(key));
  }

  /** The iOS map follows the player. */
  moveOwnMarker({ lat, lng }: LatLng): void {
    if (this.#isIos) this.center({ lat, lng });
    this.#call("Map_setMarkerPosition", `${ResourceType.RoleBid}-${DataManager.userValue.id}`, json({ lat, lng }));
  }

  openWindow(info: EventValue): void {
    this.#windowKey = info.id;
    this.#call("Map_updateMarker", json(windowData(info)));
  }

  refreshWindow(info: EventValue): void {
    if (!this.#isIos && kindOf(info) === "town") this.#call("Map_TownUpData", json(androidContent(info, true)));
    else if (info.id === this.#windowKey) this.openWindow(info);
  }

  closeWindow(): void {
    this.#windowKey = null;
    this.#call("Map_closeWindow", Window.Marker);
  }

  openCommonWindow({ title, text: words, subject, type }: CommonWindow): void {
    this.#call("Map_showCommonWindow", title, words, json(subject ? windowData(subject) : []), String(type));
  }

  closeCommonWindow(): void {
    this.#call("Map_closeWindow", Window.Common);
  }

  /** The map's place, in shares of the stage. */
  #bounds(): { x: number; y: number; width: number; height: number } {
    const { area } = this.#host;
    const { gameWidth, gameHeight } = GameConfig;
    const { x, y } = area.localToGlobal(0, 0);
    return { x: x / gameWidth, y: y / gameHeight, width: area.width / gameWidth, height: area.height / gameHeight };
  }

  #content(info: EventValue): string {
    if (kindOf(info) === "player") return "";
    return json(this.#isIos ? iosContent(info) : androidContent(info));
  }

  #heard(answer: string): void {
    const [event, number] = answer.split(",");
    stage.acted();
    if (event === "back") this.#host.onBack();
    else if (event === "level") this.#host.onLevel(Number(number));
    else if (event === "action") this.#host.onAction(Number(number));
    else if (event === "market") this.#host.onMarket(Number(number));
    else if (event === "common") this.#host.onCommonButton();
  }

  /** The names of iOS methods end in one colon for each text. */
  #call(method: string, ...args: (string | Answer)[]): void {
    const texts = args.filter((it) => typeof it === "string").length;
    this.#shell.call(this.#isIos ? method + ":".repeat(texts) : method, ...args);
  }
}
