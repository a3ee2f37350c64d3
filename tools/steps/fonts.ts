import { copyFileSync, mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { numberFonts, textFonts } from "@content/fonts/fonts.ts";
import { produce } from "../cache.ts";
import { numberFont } from "../fonts/numbers.ts";
import { commonCharacters, fontFile, packFace } from "../fonts/text.ts";
import { picture } from "../pictures/pixels.ts";
import { fingerprint, withImports } from "../sources.ts";
import type { Step } from "../step.ts";

async function make(folder: string): Promise<void> {
  mkdirSync(join(folder, "bitmapFont"), { recursive: true });
  for (const { file, face } of textFonts) {
    writeFileSync(join(folder, file), await packFace(face, commonCharacters()));
    // The licence asks to travel with the font.
    copyFileSync(fontFile(`${face.split("/")[0]}/LICENSE_FONT`), join(folder, `${file}.license.txt`));
  }
  for (const style of numberFonts) {
    const { fnt, page } = numberFont(style);
    writeFileSync(join(folder, "bitmapFont", `${style.name}.fnt`), fnt);
    await picture(page)
      .png()
      .toFile(join(folder, "bitmapFont", `${style.name}.png`));
  }
}

export default {
  name: "fonts",
  inputs: [],
  outputs: ["build/content/py.ttf", "build/content/bitmapFont"],
  run: () => produce("fonts", [{ source: fingerprint(withImports("tools/steps/fonts.ts")), make }]),
} satisfies Step;
