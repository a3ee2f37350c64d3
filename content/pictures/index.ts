// All atlases of the game. One more picture is one more line in the list that it belongs to.
import type { Picture } from "./style.ts";
import { buttons } from "./ui/buttons.ts";
import { marks } from "./ui/marks.ts";
import { modules } from "./ui/modules.ts";
import { pages } from "./ui/pages.ts";
import { panels } from "./ui/panels.ts";

/** By name: "Common" is shared and always loaded, the others belong to the module of that name. */
export const atlases: Record<string, Picture[]> = {
  Common: [...panels, ...buttons, ...marks, ...pages],
  ...modules,
};
