import { type LatLng, parseLatLng } from "@com/utils/Mathf.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { MapHelper } from "./MapHelper.ts";
import type { MapSurface } from "./surfaces/MapSurface.ts";

/** Everything that a marker is drawn from. */
const lookOf = ({ type, latlng, level, pid, otherId, name, desc }: EventValue): string =>
  JSON.stringify([type, latlng, level, pid, otherId, name, desc || ""]);

/** Keeps the markers of a surface in line with a list of objects, and touches only those that have changed. */
export class Markers {
  readonly #surface: MapSurface;
  readonly #drawn = new Map<number, { look: string; place: LatLng }>();

  constructor(surface: MapSurface) {
    this.#surface = surface;
  }

  get places(): LatLng[] {
    return [...this.#drawn.values()].map(({ place }) => place);
  }

  placeOf(key: number): LatLng | null {
    return this.#drawn.get(key)?.place ?? null;
  }

  show(objects: readonly EventValue[]): void {
    const gone = new Set(this.#drawn.keys());
    for (const info of objects) {
      const look = lookOf(info);
      const before = this.#drawn.get(info.id);
      const isChanged = look !== before?.look;
      const place = isChanged ? (parseLatLng(info.latlng) ?? MapHelper.getLatLngWithStr(info)) : before.place;
      // One without a position waits for the player's.
      if (!place) continue;
      gone.delete(info.id);
      if (!isChanged) continue;
      this.#drawn.set(info.id, { look, place });
      if (before) this.#surface.reviseMarker(info, place);
      else this.#surface.addMarker(info, place);
    }
    for (const key of gone) {
      this.#drawn.delete(key);
      this.#surface.removeMarker(key);
    }
  }
}
