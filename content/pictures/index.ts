// Finds the recipes in `atlases/`. The default export of a file becomes the atlas of its name; what it exports as
// `sprites` becomes loose pictures.
import { readdirSync } from "node:fs";
import type { Picture, Sprite } from "./style.ts";

export const atlases: Record<string, Picture[]> = {};
export const featureSprites: Sprite[] = [];

const folder = new URL("atlases/", import.meta.url);
for (const file of readdirSync(folder).sort()) {
  const recipes: { default?: Picture[]; sprites?: Sprite[] } = await import(new URL(file, folder).href);
  if (recipes.default) atlases[file.replace(/\.ts$/, "")] = recipes.default;
  featureSprites.push(...(recipes.sprites ?? []));
}
