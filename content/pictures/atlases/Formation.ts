// The lineup screen.
import { thing } from "../icons.ts";
import type { Picture } from "../style.ts";
import { badge } from "../ui/badge.ts";
import { seal } from "../ui/marks.ts";
import { plain } from "../ui/small.ts";

export default [
  badge("tianfu", thing("lotus", -26, -25, 52, "pink"), "violet"),
  badge("change", thing("cycle", -26, -25, 52, "gold"), "jade"),
  plain("lock1", "padlock", "bronze", 40),
  seal("leader", "主", "#8f1d16", 32),
] satisfies Picture[];
