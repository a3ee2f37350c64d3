import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { host } from "@engine";
import type { SurfaceLoader } from "./MapSurface.ts";
import { NativeMap } from "./NativeMap.ts";

const whenAborted = (signal: AbortSignal): Promise<never> =>
  new Promise((_, fail) => signal.addEventListener("abort", () => fail(signal.reason)));

/** How this host shows the map; null where it can't. */
export function chooseSurface(): SurfaceLoader | null {
  const { os, LOGIN_PLATFORM, mapStyle } = GameConfig;
  if (GameConfig.isMiniGame) return null;
  if (os === "android" || os === "ios") {
    const shell = os === "ios" ? hooks.location.iosSDKClass : host.nativeClass("game.map.GameMap");
    return shell && ((map, signal) => new NativeMap(os, shell, map).load(signal));
  }
  if (LOGIN_PLATFORM === "zeq_web" || !mapStyle) return null;
  return async (map, signal) => {
    // The map library is larger than the rest of the game's code, so its download may be what takes too long.
    const { WebMap } = await Promise.race([import("./WebMap.ts"), whenAborted(signal)]);
    return WebMap.load(map, mapStyle, signal);
  };
}
