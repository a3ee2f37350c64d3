// All texts that the game asks for by key. An area's texts stand in the file of its name, so that a new area is a new
// file; the codes with which the server refuses stand with the area that it refuses.
import { readdirSync, readFileSync } from "node:fs";

const folder = new URL(".", import.meta.url);

export function allTexts(): Record<string, string> {
  const texts: Record<string, string> = {};
  for (const file of readdirSync(folder).sort()) {
    if (!file.endsWith(".json")) continue;
    const area = JSON.parse(readFileSync(new URL(file, folder), "utf8")) as Record<string, string>;
    for (const [key, text] of Object.entries(area)) {
      if (key in texts) throw new Error(`${file} tells "${key}" again`);
      texts[key] = text;
    }
  }
  return texts;
}
