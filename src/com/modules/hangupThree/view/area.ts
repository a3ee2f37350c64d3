import type { HangupThreeView } from "../HangupThreeView.ts";

/** Declares one area of the home screen; `this` is the whole of it. */
export const area = <T extends object>(members: T & ThisType<HangupThreeView>): T => members;
