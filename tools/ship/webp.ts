// Pictures as they are shipped. The generators leave them in formats that are quick to write and easy to look at.
import { createHash } from "node:crypto";
import { mkdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import sharp, { type WebpOptions } from "sharp";
import { type Product, produce } from "../cache.ts";
import { filesIn } from "./storeContent.ts";

/** Animations are compressed when they are drawn. */
const kinds: [paths: RegExp, options: WebpOptions][] = [
  [/^sprites\/.*\.jpg$/, { quality: 80 }],
  [/^sprites\/.*\.png$/, { quality: 84, alphaQuality: 90, smartSubsample: true }],
  // Frames and gradients are stretched, which shows every loss.
  [/^res\/atlas\/images\/.*\.webp$/, { quality: 92, smartSubsample: true }],
];

/** Writes a WebP file `<path>.webp` below `to` for each picture below `from`. */
export function compressPictures(from: string, to: string): Promise<void> {
  const products = filesIn(from).flatMap((path): Product[] => {
    const options = kinds.find(([paths]) => paths.test(path))?.[1];
    if (!options) return [];
    const picture = readFileSync(join(from, path));
    const make = async (folder: string) => {
      const file = join(folder, `${path}.webp`);
      mkdirSync(dirname(file), { recursive: true });
      await sharp(picture)
        .webp({ ...options, effort: 3 })
        .toFile(file);
    };
    return [{ source: [path, options, createHash("sha1").update(picture).digest("hex")], make }];
  });
  return produce("compressed", products, to);
}
