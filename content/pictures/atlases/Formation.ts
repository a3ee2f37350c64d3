// The lineup screen.
import { thing } from "../icons.ts";
import { at, colours, propDefs, solid, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { type Picture, svg } from "../style.ts";
import { badge, edged } from "../ui/badge.ts";
import { stoneStage } from "../ui/develop.ts";
import { plain } from "../ui/small.ts";

/**
 * Lists the screen's signs in three kinds: coloured badges, bare icons and outlined shapes, and
 * the ready-made stoneStage. Drawings for badge lie around the origin, which is why an icon 52
 * wide is placed at -26, while most tokens go in as they are. plus and better do without a badge,
 * so they move that origin to the middle of their own canvas.
 */
export default [
  badge("tianfu", thing("lotus", -26, -25, 52, "pink"), "violet"),
  badge("change", thing("cycle", -26, -25, 52, "gold"), "jade"),
  plain("lock1", "padlock", "bronze", 40),
  badge("develop", at(0, 0, tokens.arrows, 1, -90), "red"),
  badge("target", tokens.crown, "amber"),
  badge("custom", tokens.scroll(writing("定", 0, 1, 31, colours.lacquer)), "violet"),
  badge("teams", tokens.pennant("队"), "blue"),
  badge("positions", tokens.pennant("阵"), "blue"),
  badge("partner", tokens.friends, "amber"),
  badge("add_hero", at(0, 2, tokens.plus), "jade"),
  { name: "plus", svg: svg(48, 48, edged(at(24, 24, tokens.plus)), propDefs) },
  {
    name: "better",
    svg: svg(40, 40, edged(at(20, 20, solid("M0-17L15 0H7V15H-7V0H-15Z", "#6fe04a", "down"))), propDefs),
  },
  stoneStage,
] satisfies Picture[];
