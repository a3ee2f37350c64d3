import { ticker } from "@engine";

/** Whole seconds since 1970 by the device's clock, which may be wrong. */
export const unixTime = (): number => Math.floor(Date.now() / 1000);

/** Milliseconds by which the server's clock is ahead of the device's. */
let serverAhead = 0;

/** Keeps the time that a message of the server names. */
export function noteServerTime(seconds: number): void {
  if (seconds > 0) serverAhead = seconds * 1000 - Date.now();
}

/** The same by the server's clock, for all that the server dates. It is off only after a change of the device's time. */
export const serverTime = (): number => Math.floor((Date.now() + serverAhead) / 1000);

// Durations are measured on the engine's clock, which a change of the device's time doesn't move.

/** The moment so many seconds from now. */
export const inSeconds = (seconds: number): number => ticker.now + seconds * 1000;

/** Seconds left until a moment, rounded up; 0 once it has passed. */
export const secondsUntil = (moment: number): number => Math.max(0, Math.ceil((moment - ticker.now) / 1000));

/** Whole seconds that have passed since a moment. */
export const secondsSince = (moment: number): number => Math.floor((ticker.now - moment) / 1000);
