/*
 * Answers requests for a position from the one value that moveTo sets, once install has put the
 * object on the navigator.
 */
import type { LatLng } from "@com/utils/Mathf.ts";

/** Stands in for the browser's position service. Until a test gives it a position, it refuses, as a player may. */
class SimulatedPosition implements Geolocation {
  #position: GeolocationPosition | null = null;
  readonly #watchers = new Map<number, PositionCallback>();
  #lastId = 0;

  install(): void {
    // An own property hides the browser's getter, which has no setter to assign to.
    Object.defineProperty(navigator, "geolocation", { value: this, configurable: true });
  }

  moveTo({ lat, lng }: LatLng): void {
    this.#position = { coords: { latitude: lat, longitude: lng }, timestamp: Date.now() } as GeolocationPosition;
    for (const tell of this.#watchers.values()) tell(this.#position);
  }

  getCurrentPosition(found: PositionCallback, failed?: PositionErrorCallback | null): void {
    const refusal = { code: 1, message: "Refused" } as GeolocationPositionError;
    // The position is read only when the microtask runs, so a moveTo right after the call still
    // counts.
    queueMicrotask(() => (this.#position ? found(this.#position) : failed?.(refusal)));
  }

  watchPosition(found: PositionCallback): number {
    // Ids start at 1. A new watcher hears nothing before the next moveTo, even if a position is
    // set.
    this.#watchers.set(++this.#lastId, found);
    return this.#lastId;
  }

  clearWatch(id: number): void {
    this.#watchers.delete(id);
  }
}

export const position = new SimulatedPosition();
