import { copyFileSync, mkdirSync, writeFileSync } from "node:fs";
import { numberFonts, textFonts } from "@content/fonts/fonts.ts";
import { numberFont } from "../fonts/numbers.ts";
import { commonCharacters, fontFile, packFace } from "../fonts/text.ts";
import { picture } from "../pictures/pixels.ts";
import { contentOut, type Step } from "../step.ts";

export default {
  name: "fonts",
  inputs: ["content/fonts", "tools/fonts", "tools/steps/fonts.ts"],
  outputs: ["build/content/py.ttf", "build/content/bitmapFont"],
  async run() {
    mkdirSync(contentOut("bitmapFont"), { recursive: true });
    for (const { file, face } of textFonts) {
      writeFileSync(contentOut(file), await packFace(face, commonCharacters()));
      // The licence asks to travel with the font.
      copyFileSync(fontFile(`${face.split("/")[0]}/LICENSE_FONT`), contentOut(`${file}.license.txt`));
    }
    for (const style of numberFonts) {
      const { fnt, page } = numberFont(style);
      writeFileSync(contentOut("bitmapFont", `${style.name}.fnt`), fnt);
      await picture(page)
        .png()
        .toFile(contentOut("bitmapFont", `${style.name}.png`));
    }
  },
} satisfies Step;
