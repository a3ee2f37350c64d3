// Words and marks of a battle.
import { battleMarks } from "../battleMarks.ts";
import { thing } from "../icons.ts";
import { linear, type Picture, svg } from "../style.ts";
import { badge } from "../ui/badge.ts";

/** A word that flies up from a fighter who is struck. */
function shout(name: string, text: string, light: string, dark: string, size = 44): Picture {
  // Counts one full em per character plus 24 for outline and slant: two characters at 50 give 126
  // x 75. Narrow letters such as "VS" just get more room.
  const [w, h] = [text.length * size * 1.02 + 24, size * 1.5];
  // Fill and stroke share one colour, so each call gives a solid, fattened silhouette of the word.
  const line = (stroke: string, width: number): string =>
    `<text x="${w / 2}" y="${size * 1.12}" font-family="Ma Shan Zheng" font-size="${size}" text-anchor="middle" fill="${stroke}" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round">${text}</text>`;
  // Silhouettes go from wide to narrow, with the gradient text on top: the dark rim stands out 4.5
  // and the cream one 2. The slant pulls the baseline about 6 to the left at size 44, and the
  // shift of 5 makes up for most of it.
  const body = `<g transform="skewX(-7) translate(5 0)">${line("#1d0a06", 9)}${line("#fff3d0", 4)}<text x="${w / 2}" y="${size * 1.12}" font-family="Ma Shan Zheng" font-size="${size}" text-anchor="middle" fill="url(#t)">${text}</text></g>`;
  return {
    name,
    svg: svg(
      Math.ceil(w),
      Math.ceil(h),
      body,
      linear("t", [
        [0.2, light],
        [0.8, dark],
      ]),
    ),
  };
}

/**
 * Each word is an SVG of its own, which is why they can share the gradient id "t". Longer words
 * take a smaller size to limit their width: four characters at 32 need 155, while "vs_big" at 140
 * needs 310.
 */
export default [
  shout("crit", "暴击", "#fff0a0", "#e8301c", 50),
  shout("dodge", "闪避", "#e8fbff", "#3f8fd0"),
  shout("block", "格挡", "#fff6d8", "#a87a3a"),
  shout("hitback", "反击", "#ffe0b0", "#d0501c"),
  shout("poison", "中毒", "#dcffb0", "#3f8a2a"),
  shout("burn", "灼烧", "#fff0a0", "#e85a1c"),
  shout("confusion", "混乱", "#f4dcff", "#8a3fc0"),
  shout("130117-1", "怒气上升", "#fff0a0", "#e89a1c", 32),
  shout("130117-2", "怒气下降", "#dce8f4", "#5a7a9a", 32),
  shout("rebirth", "复活", "#fffbd0", "#48b85a"),
  shout("total", "总伤害", "#fff6c0", "#f0a020", 38),
  shout("vs", "VS", "#fff0a0", "#d0301c", 72),
  shout("vs_big", "开战", "#fff0a0", "#d0301c", 140),
  ...battleMarks,
  badge("replayback", thing("clockwise-rotation", -26, -25, 52, "gold"), "night"),
  {
    name: "Ring_1_over",
    svg: svg(
      80,
      80,
      '<circle cx="40" cy="40" r="35" fill="none" stroke="#ff9a2b" stroke-width="6"/><circle cx="40" cy="40" r="37" fill="none" stroke="#fff0a8" stroke-width="1.600"/>',
    ),
  },
] satisfies Picture[];
