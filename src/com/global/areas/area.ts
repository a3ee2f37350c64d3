import type { GlobalModel } from "../GlobalModel.ts";

/** Declares one area of `GlobalModel`; `this` is the whole of it. */
export const area = <T extends object>(members: T & ThisType<GlobalModel>): T => members;
