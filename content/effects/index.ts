// All effects by the name of their atlas: `res/atlas/animation/<name>.atlas`.
import { shape } from "../pictures/icons.ts";
import { type EffectName, effects } from "../tables/effects.ts";
import { auras, halo } from "./auras.ts";
import { blades } from "./blades.ts";
import type { EffectPicture } from "./effect.ts";
import { elements } from "./elements.ts";
import { screens } from "./interface.ts";
import { shots } from "./shots.ts";

/**
 * Each currentColor in the icon's markup becomes a fixed colour, so the sign keeps its own tint
 * whatever the two colours of the halo are.
 */
const spirit = (icon: string, colour: string) => shape(icon).replaceAll("currentColor", colour);

/**
 * plateHit is set apart because it is filed under a fixed number below, while the others find
 * their number through their name in the table.
 */
const { plateHit, ...hits } = blades;

const skills: Record<EffectName, EffectPicture> = {
  ...hits,
  ...shots,
  ...elements,
  ...auras,
  dragonHalo: halo(spirit("sea-dragon", "#eaf6ff"), "#3f8ad8", "#7ac4ff"),
  tigerHalo: halo(spirit("tiger-head", "#4a4a58"), "#dfe4ea", "#ffffff"),
  phoenixHalo: halo(spirit("hummingbird", "#fff0c8"), "#e0402c", "#ff9a4a"),
  tortoiseHalo: halo(spirit("tortoise", "#c8d8d0"), "#3f4a50", "#8ab0b0"),
  qilinHalo: halo(spirit("unicorn", "#fff8dc"), "#e0a02c", "#ffd860"),
  craneHalo: halo(spirit("heron", "#ffffff"), "#7ac49a", "#c8ffd8"),
  horseHalo: halo(spirit("horse-head", "#fff4dc"), "#ec7a28", "#ffb45a"),
  bearHalo: halo(spirit("bear-head", "#f4e0c8"), "#8a5a34", "#d8a070"),
  plainHalo: halo("", "#dce6ee", "#f4faff"),
};

/**
 * Screens keep their names as keys; skills are filed by the id from the table. If two entries
 * share a key, the later one wins.
 */
export const allEffects: Record<string, EffectPicture> = {
  ...screens,
  130001: plateHit,
  ...Object.fromEntries(Object.entries(skills).map(([name, picture]) => [effects[name as EffectName].id, picture])),
};
