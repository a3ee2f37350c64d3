import { GameConfig, type LocationData } from "@com/config/GameConfig.ts";
import type { DeviceLocation } from "@com/config/hooks.ts";
import { host, type NativeObject, Owner } from "@engine";
import { GlobalModel } from "./GlobalModel.ts";
import { androidPositions, browserPositions, type Fix, iosPositions, type PositionSource } from "./positionSources.ts";

const REPORT_PERIOD = 30_000;
const CHINA = 156;

/**
 * Finds out where the device is and keeps the server informed. The game itself uses only the server's answer,
 * `GameConfig.geoLocationPos`.
 */
export class LocalMapManager extends Owner implements DeviceLocation {
  static readonly instance = new LocalMapManager();

  geoPosition: LocationData | null = null;
  iosSDKClass: NativeObject | null = null;
  #browser: PositionSource | null = null;
  #isFirst = true;

  get hasPosition(): boolean {
    return this.geoPosition !== null;
  }

  loadGeoLocation(): void {
    const geolocation = globalThis.navigator?.geolocation;
    if (geolocation && GameConfig.isPlainPage) this.#browser = browserPositions(geolocation);
  }

  /** The reports run on every host, whatever becomes of the position. */
  startGeoLocation(): void {
    const source = this.#source();
    this.every(REPORT_PERIOD, this.#report);
    if (!source || GameConfig.os === "pc") this.#report();
    source?.((fix) => this.#found(fix));
  }

  /** Null where the device is not asked, or can't be. */
  #source(): PositionSource | null {
    const { os, LOGIN_PLATFORM } = GameConfig;
    if (LOGIN_PLATFORM === "zeq_web" || GameConfig.isMiniGame) return null;
    if (os === "android") {
      const gameMap = host.nativeClass("game.map.GameMap");
      return gameMap && androidPositions(gameMap);
    }
    if (os === "ios") {
      this.iosSDKClass ??= host.nativeClass("SDKWrapper")?.create() ?? null;
      return this.iosSDKClass && iosPositions(this.iosSDKClass);
    }
    return host.isAppleMobile ? null : this.#browser;
  }

  #found(fix: Fix | null): void {
    const { os } = GameConfig;
    if (fix) this.#store(fix);
    // A page ignores failures. The iOS shell is asked only twice, so each of its fixes is reported at once.
    if (!fix && GameConfig.isPlainPage) return;
    if (fix && os === "ios") {
      this.#report();
    } else if (this.#isFirst) {
      this.#isFirst = false;
      this.#report();
    }
  }

  #store({ lat, lng, adcode = "", region = [] }: Fix): void {
    const held = this.geoPosition;
    const [adCode1 = "", adCode2 = "", adCode3 = ""] =
      adcode.length >= 6
        ? [adcode.slice(0, 2), adcode.slice(0, 4), adcode]
        : [held?.adCode1, held?.adCode2, held?.adCode3];
    const adCode = [CHINA, adCode1, adCode2, adCode3].join();
    this.geoPosition = { lat, lng, adCode, adDesc: region.join(), adCode1, adCode2, adCode3 };
  }

  #report(): void {
    GlobalModel.instance.doGetGeolocation();
  }
}
