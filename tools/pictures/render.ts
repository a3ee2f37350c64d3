// Turns SVG into pixels, with the game's lettering at hand.
import { renderAsync } from "@resvg/resvg-js";
import { inRoot } from "../step.ts";
import { type Pixels, plainPixels } from "./png.ts";

const font = (path: string): string => inRoot("node_modules/@expo-google-fonts", path);

const fontFiles = [
  font("ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf"),
  font("noto-serif-sc/900Black/NotoSerifSC_900Black.ttf"),
  font("zcool-xiaowei/400Regular/ZCOOLXiaoWei_400Regular.ttf"),
];

export async function render(svg: string): Promise<Pixels> {
  // Loading a Chinese font takes longer than drawing a small picture.
  const lettered = svg.includes("<text");
  const picture = await renderAsync(svg, {
    font: { loadSystemFonts: false, ...(lettered && { fontFiles }) },
  });
  return plainPixels(picture);
}
