// All pictures of the game. One more picture is one more line in the list that it belongs to.
import { backgrounds } from "./scenes/backgrounds.ts";
import type { Picture } from "./style.ts";
import { buttons } from "./ui/buttons.ts";
import { marks } from "./ui/marks.ts";
import { panels } from "./ui/panels.ts";

/** Atlases by name: "Common" is shared and always loaded, the others belong to the module of that name. */
export const atlases: Record<string, Picture[]> = {
  Common: [...panels, ...buttons, ...marks],
};

const folder = (name: string, ending: "png" | "jpg", drawings: Record<string, string>): [string, string][] =>
  Object.entries(drawings).map(([picture, svg]) => [`sprites/${name}/${picture}.${ending}`, svg]);

/** Loose pictures: path and drawing. */
export const sprites: [path: string, svg: string][] = [...folder("Background", "jpg", backgrounds)];
