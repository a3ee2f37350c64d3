// The lineup screen.
import type { Picture } from "../style.ts";
import { badge } from "../ui/city.ts";
import { seal } from "../ui/marks.ts";
import { plain } from "../ui/small.ts";

export default [
  badge("tianfu", "lotus", "violet", "pink"),
  badge("change", "cycle", "jade"),
  plain("lock1", "padlock", "bronze", 40),
  seal("leader", "主", "#8f1d16", 32),
] satisfies Picture[];
