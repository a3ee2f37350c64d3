// What the theme shows. It is loaded at start, so the pictures of one feature or area go into an atlas of their own.
import type { Picture } from "../style.ts";
import { buttons } from "../ui/buttons.ts";
import { marks } from "../ui/marks.ts";
import { pages } from "../ui/pages.ts";
import { panels } from "../ui/panels.ts";

export default [...panels, ...buttons, ...marks, ...pages] satisfies Picture[];
