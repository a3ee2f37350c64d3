// Every text that the game shows by key. Each feature has a file of its own in this folder, which also holds the codes
// with which the server refuses that feature's requests.
import { readdirSync, readFileSync } from "node:fs";

export type Texts = Record<string, string>;

const folder = new URL(".", import.meta.url);

/** Joins files by their names. Several may hold a shared key, as long as they agree on its text. */
export function mergeTexts(files: Record<string, Texts>): Texts {
  const merged = new Map<string, { text: string; file: string }>();
  for (const [file, texts] of Object.entries(files)) {
    for (const [key, text] of Object.entries(texts)) {
      const first = merged.get(key) ?? { text, file };
      if (first.text !== text) {
        throw new Error(`"${key}" is "${first.text}" in ${first.file} but "${text}" in ${file}: keep one of them`);
      }
      merged.set(key, first);
    }
  }
  return Object.fromEntries([...merged].map(([key, { text }]) => [key, text]));
}

export function allTexts(): Texts {
  const files = readdirSync(folder).filter((file) => file.endsWith(".json"));
  const read = (file: string): Texts => JSON.parse(readFileSync(new URL(file, folder), "utf8"));
  return mergeTexts(Object.fromEntries(files.sort().map((file) => [file, read(file)])));
}
