// Turns SVG into pixels, with the game's lettering at hand.
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, join } from "node:path";
import { renderAsync } from "@resvg/resvg-js";
import subsetFont from "subset-font";
import { inRoot } from "../step.ts";
import type { Pixels } from "./pixels.ts";

const font = (path: string): string => inRoot("node_modules/@expo-google-fonts", path);

const wholeFonts = [
  font("ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf"),
  font("noto-serif-sc/900Black/NotoSerifSC_900Black.ttf"),
];

/**
 * The fonts with only the characters that these drawings write, made when the first is asked for. Loading a whole Chinese
 * font takes ten times as long as drawing a small picture.
 */
export function fontsFor(svgs: () => Iterable<string>): () => Promise<string[]> {
  let fonts: Promise<string[]> | undefined;
  const cut = async (): Promise<string[]> => {
    const written = Array.from(svgs(), (svg) => svg.match(/<text[\s\S]*?<\/text>/g)?.join("") ?? "").join("");
    const characters = [...new Set(written)].join("");
    const folder = mkdtempSync(join(tmpdir(), "fonts-"));
    process.on("exit", () => rmSync(folder, { recursive: true, force: true }));
    return Promise.all(
      wholeFonts.map(async (file) => {
        const small = join(folder, basename(file));
        writeFileSync(small, await subsetFont(readFileSync(file), characters, { targetFormat: "truetype" }));
        return small;
      }),
    );
  };
  return () => (fonts ??= cut());
}

/** `density`: pixels for one unit of the drawing. */
export async function render(svg: string, density = 1, fonts = async () => wholeFonts): Promise<Pixels> {
  const { width, height, pixels } = await renderAsync(svg, {
    font: { loadSystemFonts: false, ...(svg.includes("<text") && { fontFiles: await fonts() }) },
    fitTo: { mode: "zoom", value: density },
  });
  return { width, height, pixels };
}
