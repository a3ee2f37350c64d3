import { text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";

/** The hero of a slot; if the slot is empty, the player is told to fill it first. */
export function needHero(slot: HeroInfo | null): HeroValue | null {
  if (!slot?.heroValue) LabelAlert.Show(text("formation_pleaseupherolabel"));
  return slot?.heroValue ?? null;
}
