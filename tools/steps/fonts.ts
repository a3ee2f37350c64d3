import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { numberFonts, textFonts } from "@content/fonts/fonts.ts";
import { produce } from "../cache.ts";
import { numberFont } from "../fonts/numbers.ts";
import { commonCharacters, fontFile, packFace } from "../fonts/text.ts";
import { picture } from "../pictures/pixels.ts";
import { filesBelow, fingerprint, withImports } from "../sources.ts";
import { inRoot, type Step } from "../step.ts";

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

/** Where the texts of the loading and login screens stand. */
const firstTexts = ["content/texts/load.json", "content/texts/login.json", "src/com/modules/controls/loading"];

/** The same faces with few characters, which the first screens need not wait long for. */
async function makeFirst(folder: string, characters: string): Promise<void> {
  mkdirSync(join(folder, "first"));
  for (const { file, face } of textFonts) writeFileSync(join(folder, "first", file), await packFace(face, characters));
}

export default {
  name: "fonts",
  inputs: firstTexts,
  outputs: ["build/content/py.ttf", "build/content/bitmapFont"],
  run() {
    const code = fingerprint(withImports("tools/steps/fonts.ts"));
    const written = firstTexts
      .flatMap((path) => [...filesBelow(inRoot(path))])
      .map((file) => readFileSync(file, "utf8"));
    const ascii = Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i));
    const characters = [...new Set([...ascii, ...written.join("")])].sort().join("");
    return produce("fonts", [
      { source: code, make },
      { source: [code, characters], make: (folder) => makeFirst(folder, characters) },
    ]);
  },
} satisfies Step;
