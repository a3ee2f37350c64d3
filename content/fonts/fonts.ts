// The lettering of the game.
import type { NumberStyle } from "@tools/fonts/numbers.ts";

/** File name in the game, and the face that it is cut from. */
export const textFonts = [{ file: "py.ttf", face: "noto-sans-sc/500Medium/NotoSansSC_500Medium.ttf" }];

/** Heals and gains are green, damage and losses red; yellow is for what shines. */
export const numberFonts: NumberStyle[] = [
  { name: "greennumfont", fill: ["#f4ffb8", "#8ff23c", "#23a818"], outline: "#0d3a12" },
  { name: "rednumfont", fill: ["#ffe08a", "#ff6a2a", "#d4140c"], outline: "#3f0706" },
  { name: "yellownumfont", fill: ["#fffbd0", "#ffd83a", "#f08a0c"], outline: "#4c2403" },
];
