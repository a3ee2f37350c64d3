import { text } from "@com/component/helper/StringHelper.ts";
import { advanceItems } from "@com/global/formation/relive.ts";
import { mustEvolveFirst, reliveCap } from "@com/global/formation/trainingRules.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import type { HeroReliveResponse, HeroValue } from "@generated/proto/com/data/vo/hero.ts";

/** The `type` of the request that advances a hero. */
export const ADVANCE = 4;
/** The tab of the lineup advances no further. The hero's own page does. */
export const LAST_OF_TAB = 100;

/** Why a hero can't advance yet, whatever it costs; null when it can. */
export function hindranceOf(hero: HeroValue): string | null {
  if (mustEvolveFirst(hero)) return text("formation_xyjhyx");
  return hero.reliveLevel >= reliveCap(hero.level) ? text("formation_jldjbz") : null;
}

export interface AdvancePreview {
  /** For each of the six attributes. */
  gains: number[];
  /** The advance items that it costs. */
  items: number;
}

/**
 * Reads the preview of an advance; null where there is none. `addAttr` sets the price and names one gain for both attacks
 * and one for both defences. Where the reply also lists the new values, those are exact and are used in its place.
 */
export function readAdvance(hero: HeroValue, reply: HeroReliveResponse): AdvancePreview | null {
  if (!reply.addAttr) return null;
  const [attack = 0, hp = 0, defence = 0] = reply.addAttr.split(",").map((it) => Number.parseFloat(it) || 0);
  const now = sixValues(hero);
  const listed = [reply.hp, reply.pattack, reply.mattack, reply.pdef, reply.mdef].map((it, i) => Number(it) - now[i]);
  const gains = listed[0] > 0 ? listed : [hp, attack, attack, defence, defence].map(Math.trunc);
  return { gains: [...gains, 0], items: advanceItems(hp, attack, defence) };
}
