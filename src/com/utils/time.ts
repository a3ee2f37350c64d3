import { ticker } from "@engine";

/** Whole seconds since 1970 by the device's clock, the form in which the server writes dates. */
export const unixTime = (): number => Math.floor(Date.now() / 1000);

// Durations are measured on the engine's clock, which a change of the device's time doesn't move.

/** The moment so many seconds from now. */
export const inSeconds = (seconds: number): number => ticker.now + seconds * 1000;

/** Seconds left until a moment, rounded up; 0 once it has passed. */
export const secondsUntil = (moment: number): number => Math.max(0, Math.ceil((moment - ticker.now) / 1000));

/** Whole seconds that have passed since a moment. */
export const secondsSince = (moment: number): number => Math.floor((ticker.now - moment) / 1000);
