// Turns SVG into pixels, with the game's lettering at hand.
import { renderAsync } from "@resvg/resvg-js";
import { inRoot } from "../step.ts";
import type { Pixels } from "./pixels.ts";

const font = (path: string): string => inRoot("node_modules/@expo-google-fonts", path);

const fontFiles = [
  font("ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf"),
  font("noto-serif-sc/900Black/NotoSerifSC_900Black.ttf"),
];

/** `density`: pixels for one unit of the drawing. */
export async function render(svg: string, density = 1): Promise<Pixels> {
  const { width, height, pixels } = await renderAsync(svg, {
    // Loading a Chinese font takes longer than drawing a small picture.
    font: { loadSystemFonts: false, ...(svg.includes("<text") && { fontFiles }) },
    fitTo: { mode: "zoom", value: density },
  });
  return { width, height, pixels };
}
