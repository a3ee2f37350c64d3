import type { Training } from "@com/global/formation/trainingRules.ts";
import type { View } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";

/**
 * A hero tab of the lineup screen. It is built once, settled with the model and fills the screen between the heads and
 * the tab strip. `Data` is set when it opens and when another hero is selected; it listens to the model for its replies.
 */
export type HeroTab = View<HeroInfo | null>;

export const heroTabs: Partial<Record<Training, new () => HeroTab>> = {};
