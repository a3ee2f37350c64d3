// The faces of running text and of titles, cut down to the characters that a Chinese game can show.
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import subsetFont from "subset-font";

/** The file of a face of an `@expo-google-fonts` package. */
export const fontFile = (face: string): string => createRequire(import.meta.url).resolve(`@expo-google-fonts/${face}`);

/** All 6,763 characters of the national standard with its punctuation, so that nearly every name shows, and some heroes'. */
export function commonCharacters(): string {
  const decoder = new TextDecoder("gb18030");
  let text = "";
  for (let row = 0xa1; row <= 0xf7; row++) {
    for (let cell = 0xa1; cell <= 0xfe; cell++) {
      const character = decoder.decode(new Uint8Array([row, cell]));
      if (/^[^\uFFFD\uE000-\uF8FF]$/.test(character)) text += character;
    }
  }
  for (let code = 0x20; code < 0x180; code++) text += String.fromCharCode(code);
  return `${text}•※☆★♀♂❤¥€✓✗傕惇郃彧`;
}

/**
 * The face with these characters only. Browsers tell a font by its first bytes and not by its name, so it is packed
 * as WOFF2 whatever the file is called: that more than halves the first download.
 */
export async function packFace(face: string, characters: string): Promise<Buffer> {
  return subsetFont(readFileSync(fontFile(face)), characters, { targetFormat: "woff2" });
}
