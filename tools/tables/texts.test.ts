import { existsSync, readdirSync, readFileSync } from "node:fs";
import { allTexts } from "@content/texts/index.ts";
import { expect, test } from "vitest";
import { inRoot } from "../step.ts";

/** Calls by which code asks for a text or refuses with one, up to their closing bracket. */
const asking = /\b(GetLanguage|language|text|word|label|tell|notice|refuse)\(([^()]*)\)/g;
/** `area_name`, or a server's code such as `27_1_5`. */
const key = /"([A-Za-z]+_\w+|\d+_\d+_\d+)"/g;
/** Some keys are the displayed text itself. */
const anyKey = /"([^"\n]+)"/g;

function* asked(folder: string): Generator<[key: string, file: string]> {
  if (!existsSync(inRoot(folder))) return;
  for (const entry of readdirSync(inRoot(folder), { recursive: true, withFileTypes: true })) {
    const file = `${entry.parentPath}/${entry.name}`;
    if (!entry.isFile() || !/(?<!\.test)\.ts$/.test(file) || file.includes("/generated/")) continue;
    // Examples in comments are no requests.
    const code = readFileSync(file, "utf8").replace(/\/\*[\s\S]*?\*\/|^\s*\/\/.*$/gm, "");
    for (const call of code.matchAll(asking)) {
      for (const found of call[2]!.matchAll(call[1] === "GetLanguage" ? anyKey : key))
        yield [found[1]!.replaceAll("\\n", "\n"), file.slice(inRoot().length)];
    }
  }
}

test("every text that the code asks for is written", () => {
  const texts = allTexts();
  const missing = [...asked("src"), ...asked("practice")].filter(([text]) => !(text in texts));
  expect(missing.map(([text, file]) => `${text} (${file})`)).toEqual([]);
});
