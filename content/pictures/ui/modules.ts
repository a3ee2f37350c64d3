// Atlases of single modules.
import { type MaterialName, thing } from "../icons.ts";
import { linear, type Picture, svg } from "../style.ts";
import { badge, city, hangup } from "./city.ts";
import { pedestal, progress, seal } from "./marks.ts";

/**
 * Leaves slim margins around the drawing: at size 40 it covers 34.4 pixels, from 2.8 across and
 * 2.4 down.
 */
const plain = (name: string, icon: string, material: MaterialName, size: number): Picture => ({
  name,
  svg: svg(size, size, thing(icon, size * 0.07, size * 0.06, size * 0.86, material)),
});

/** A word that flies up from a fighter who is struck. */
function shout(name: string, text: string, light: string, dark: string, size = 44): Picture {
  // Counts every character as full width and adds 24 for outline and slant: two characters at size
  // 50 give 126 by 75. Latin letters are narrower and just get more room. The text is centred on
  // the exact width; only the picture's own size is rounded up.
  const [w, h] = [text.length * size * 1.02 + 24, size * 1.5];
  // Fill and stroke share one colour, so the copy is a fattened silhouette of the word. Half of
  // the stroke lies outside the letters, 4.5 pixels for width 9.
  const line = (stroke: string, width: number): string =>
    `<text x="${w / 2}" y="${size * 1.12}" font-family="Ma Shan Zheng" font-size="${size}" text-anchor="middle" fill="${stroke}" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round">${text}</text>`;
  // Dark copy, pale copy and gradient text lie on each other from wide to narrow, so they need the
  // same position and font size. The skew moves lower points further left, about 6.9 pixels at the
  // baseline of size 50, and the shift of 5 makes up for part of it.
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

/** The two hands of a guide that point at something and press. */
const pointing = (name: string, low: number): Picture => ({
  name,
  svg: svg(
    90,
    90,
    `${low ? '<circle cx="24" cy="22" r="17" fill="none" stroke="#ffe08a" stroke-width="3" opacity="0.9"/><circle cx="24" cy="22" r="9" fill="#ffe08a" opacity="0.5"/>' : ""}${thing("pointing", 14 - low * 4, 14 - low * 4, 70, "ivory")}`,
  ),
});

/** A bubble of speech. */
function bubble(name: string, tail: boolean): Picture {
  // With a tail the body ends at y 76 instead of 90, so that the tip at 34, 94 and its shadow
  // still fit into the same 160 by 98 picture.
  const d = tail
    ? "M14 4H146Q156 4 156 14V66Q156 76 146 76H52L34 94L36 76H14Q4 76 4 66V14Q4 4 14 4Z"
    : "M14 4H146Q156 4 156 14V80Q156 90 146 90H14Q4 90 4 80V14Q4 4 14 4Z";
  // The tail must not be stretched: it lies between x 34 and 52, inside the left inset of 62, and
  // the lower inset of 32 starts at y 66, where the bottom corners begin to curve.
  return {
    name,
    slice: tail ? [18, 20, 32, 62] : [18, 20, 20, 20],
    svg: svg(
      160,
      98,
      `<path d="${d}" fill="#000" opacity="0.4" transform="translate(1 2)" filter="url(#soft1)"/><path d="${d}" fill="url(#paper)" stroke="#6b3a1c" stroke-width="2.400"/><path d="M14 8H146" stroke="#fff" stroke-width="1.600" opacity="0.8"/>`,
    ),
  };
}

/**
 * Points right at 0 and left at 180, turning about the centre of the picture. The thick stroke
 * under the golden shape makes an even dark rim.
 */
const arrow = (name: string, turn: number): Picture => ({
  name,
  svg: svg(
    40,
    40,
    `<g transform="rotate(${turn} 20 20)"><path d="M10 6L32 20L10 34L15 20Z" fill="#2b120a" stroke="#2b120a" stroke-width="5" stroke-linejoin="round"/><path d="M10 6L32 20L10 34L15 20Z" fill="url(#gold)"/></g>`,
  ),
});

/** The dark from which the texts of the first screen stand out. */
const shade: Picture = {
  name: "shade",
  svg: svg(
    16,
    210,
    `<rect width="16" height="210" fill="url(#s)"/>`,
    linear("s", [
      [0, "#0d0806", 0],
      [0.45, "#0d0806", 0.72],
      [1, "#0d0806", 0.94],
    ]),
  ),
};

/** A petal of peach blossom, which the wind carries past the title. */
const petal: Picture = {
  name: "petal",
  svg: svg(
    28,
    28,
    `<path d="M14 26C3 20 1 8 8 3C10 1.500 12.500 2.500 14 5.500C15.500 2.500 18 1.500 20 3C27 8 25 20 14 26Z" fill="url(#p)"/><path d="M14 25C13 18 13 12 14 8" stroke="#c8506a" stroke-width="1" fill="none" opacity="0.5"/>`,
    linear("p", [
      [0, "#ffe9ec"],
      [1, "#f08aa0"],
    ]),
  ),
};

/**
 * Each key is one atlas, and a name has to be unique only within its list: change is a plain icon
 * in Controls and a badge in Formation. The badge called here comes from city.ts and is not the
 * small plate of that name in marks.ts. In Controls, arrow and arrow2 are the same drawing under
 * two names.
 */
export const modules: Record<string, Picture[]> = {
  Load: [
    progress("progress", 18, "#fff0a8", "#f0a92a", "#a35a10"),
    plain("retry", "clockwise-rotation", "gold", 64),
    shade,
    petal,
  ],
  City: city,
  Hangup: hangup,
  Controls: [
    pedestal,
    bubble("qipao", true),
    bubble("qipao2", false),
    arrow("arrow", 0),
    arrow("arrow1", 180),
    arrow("arrow2", 0),
    plain("add", "health-normal", "bronze", 40),
    plain("mail_n", "envelope", "ivory", 64),
    plain("daoju_libao2", "present", "red", 72),
    plain("btnPreview_2", "tied-scroll", "ivory", 64),
    plain("diamond", "gold-stack", "gold", 40),
    plain("hp", "hearts", "red", 40),
    plain("atk", "broadsword", "orange", 40),
    plain("def", "checked-shield", "blue", 40),
    plain("sex_1", "male", "blue", 32),
    plain("sex_2", "female", "pink", 32),
    plain("change", "cycle", "gold", 48),
    plain("equal", "plain-arrow", "gold", 40),
  ],
  Battle: [
    shout("crit", "暴击", "#fff0a0", "#e8301c", 50),
    shout("dodge", "闪避", "#e8fbff", "#3f8fd0"),
    shout("block", "格挡", "#fff6d8", "#a87a3a"),
    shout("hitback", "反击", "#ffe0b0", "#d0501c"),
    shout("poison", "中毒", "#dcffb0", "#3f8a2a"),
    shout("burn", "灼烧", "#fff0a0", "#e85a1c"),
    shout("confusion", "混乱", "#f4dcff", "#8a3fc0"),
    shout("130117-1", "怒气上升", "#fff0a0", "#e89a1c", 32),
    shout("130117-2", "怒气下降", "#dce8f4", "#5a7a9a", 32),
    shout("vs", "VS", "#fff0a0", "#d0301c", 72),
    badge("replayback", "clockwise-rotation", "night"),
    {
      name: "Ring_1_over",
      svg: svg(
        80,
        80,
        '<circle cx="40" cy="40" r="35" fill="none" stroke="#ff9a2b" stroke-width="6"/><circle cx="40" cy="40" r="37" fill="none" stroke="#fff0a8" stroke-width="1.600"/>',
      ),
    },
  ],
  Guide: [pointing("hand_0", 0), pointing("hand_1", 1), arrow("arrow", 0)],
  Formation: [
    badge("tianfu", "lotus", "violet", "pink"),
    badge("change", "cycle", "jade"),
    plain("lock1", "padlock", "bronze", 40),
    seal("leader", "主", "#8f1d16", 32),
  ],
};
