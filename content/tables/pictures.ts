// Small pictures that the tables name. The name is the recipe: see `content/pictures/goods`.
import type { GoodName } from "../pictures/goods/index.ts";
import type { MaterialName } from "../pictures/icons.ts";

export type { GoodName, MaterialName };

export const art = (good: GoodName, material: MaterialName, detail?: string | number): string =>
  `${good}${detail === undefined ? "" : `--${detail}`}_${material}`;

/** Material that suits a quality of items, 1 to 7 (heroes and skills go up to 8). */
export const materialOf = (quality: number): MaterialName =>
  (["iron", "iron", "jade", "blue", "purple", "orange", "yellow", "red", "red"] as const)[quality];
