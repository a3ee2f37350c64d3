// Small pictures that the tables name. The name is the recipe: an icon of the set, "_" and the material it is made of.
import type { MaterialName } from "../pictures/icons.ts";

export const art = (icon: string, material: MaterialName): string => `${icon}_${material}`;

/** Material that suits a quality of items, 1 to 7 (heroes and skills go up to 8). */
export const materialOf = (quality: number): MaterialName =>
  (["iron", "iron", "jade", "blue", "purple", "orange", "red", "gold", "gold"] as const)[quality];
