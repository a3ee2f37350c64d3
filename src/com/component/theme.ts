import type { Theme } from "../../engine/scene/format.ts";

/** How things look: scene files name a style, this table says what that means. */
export const theme: Theme = {};
