// Turns SVG into pixels, with the game's lettering at hand.
import { type ResvgRenderOptions, renderAsync } from "@resvg/resvg-js";
import { inRoot } from "../step.ts";
import { type Pixels, plainPixels } from "./png.ts";

const font = (path: string): string => inRoot("node_modules/@expo-google-fonts", path);

const fontFiles = [
  font("ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf"),
  font("noto-serif-sc/900Black/NotoSerifSC_900Black.ttf"),
  font("zcool-xiaowei/400Regular/ZCOOLXiaoWei_400Regular.ttf"),
];

// Loading a Chinese font takes longer than drawing a small picture.
const draw = (svg: string, crop?: ResvgRenderOptions["crop"]) =>
  renderAsync(svg, {
    font: { loadSystemFonts: false, ...(svg.includes("<text") && { fontFiles }) },
    ...(crop && { crop }),
  });

/** Left, top, width and height of the part of a drawing that is wanted. */
export type Cut = [x: number, y: number, width: number, height: number];

const corners = (cut?: Cut) => cut && { left: cut[0], top: cut[1], right: cut[0] + cut[2], bottom: cut[1] + cut[3] };

export const render = async (svg: string, cut?: Cut): Promise<Pixels> => plainPixels(await draw(svg, corners(cut)));

export const renderPng = async (svg: string, cut?: Cut): Promise<Buffer> => (await draw(svg, corners(cut))).asPng();
