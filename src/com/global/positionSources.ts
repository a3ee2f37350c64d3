import { Logger } from "@com/utils/Logger.ts";
import type { LatLng } from "@com/utils/Mathf.ts";
import { type NativeObject, Owner } from "@engine";

/** Where the device is. Only the native shells know the region. */
export interface Fix extends LatLng {
  adcode?: string;
  /** Nation, province, city and district. */
  region?: readonly string[];
}

/** Finds the device's position. `found` may be called many times, with null for a failure. */
export type PositionSource = (found: (fix: Fix | null) => void) => void;

const BROWSER_TIMEOUT = 8000;
const SECOND_IOS_ASK = 30_000;

/** Asks once, and follows the device if that succeeds. */
export function browserPositions(geolocation: Geolocation): PositionSource {
  let watch: number | null = null;
  return (found) => {
    const tell = ({ coords }: GeolocationPosition): void => found({ lat: coords.latitude, lng: coords.longitude });
    const follow = (position: GeolocationPosition): void => {
      tell(position);
      if (watch !== null) geolocation.clearWatch(watch);
      watch = geolocation.watchPosition(tell);
    };
    geolocation.getCurrentPosition(follow, () => found(null), { timeout: BROWSER_TIMEOUT });
  };
}

/** A shell's answer; null for a failure, and for anything that is not a position. */
function readFix(answer: string): Fix | null {
  try {
    const { result, adcode, lat, lng, nation, province, city, district } = JSON.parse(answer);
    const place = { lat: Number.parseFloat(lat), lng: Number.parseFloat(lng) };
    if (!(Number(result) > 0 && Number.isFinite(place.lat + place.lng))) return null;
    return { ...place, adcode: String(adcode ?? ""), region: [nation, province, city, district] };
  } catch {
    return null;
  }
}

export const androidPositions =
  (gameMap: NativeObject): PositionSource =>
  (found) =>
    gameMap.call("Map_initGeoLocation", "init", (answer) => found(readFix(answer)));

export const iosPositions =
  (wrapper: NativeObject): PositionSource =>
  (found) => {
    const ask = (): void => wrapper.call("getLocation:", "getLocation", (answer) => found(readFix(answer)));
    wrapper.call("initLocation:", "init", (answer) => Logger.log(answer));
    ask();
    new Owner().after(SECOND_IOS_ASK, ask);
  };
