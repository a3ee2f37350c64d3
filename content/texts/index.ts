// Every text that the game shows by key. Each feature has a file of its own in this folder, which also holds the codes
// with which the server refuses that feature's requests.
import { readdirSync, readFileSync } from "node:fs";

export type Texts = Record<string, string>;

const folder = new URL(".", import.meta.url);

/** Joins files by their names. */
export function mergeTexts(files: Record<string, Texts>): Texts {
  const merged: Texts = {};
  const owners = new Map<string, string>();
  for (const [file, texts] of Object.entries(files)) {
    for (const [key, text] of Object.entries(texts)) {
      const owner = owners.get(key);
      if (owner) throw new Error(`"${key}" stands in ${owner} and in ${file}: keep one of them`);
      owners.set(key, file);
      merged[key] = text;
    }
  }
  return merged;
}

export function allTexts(): Texts {
  const files = readdirSync(folder).filter((file) => file.endsWith(".json"));
  const read = (file: string): Texts => JSON.parse(readFileSync(new URL(file, folder), "utf8"));
  return mergeTexts(Object.fromEntries(files.sort().map((file) => [file, read(file)])));
}
