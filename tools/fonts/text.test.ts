/*
 * Reads the TypeScript and JSON files below three folders and fails with the Chinese and
 * full-width characters that `commonCharacters` lacks, each beside a file that uses it.
 */
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { inRoot } from "../step.ts";
import { commonCharacters } from "./text.ts";

test("the text font has every Chinese character that the game writes", () => {
  const known = new Set(commonCharacters());
  const missing = new Map<string, string>();
  for (const folder of ["content", "src/com", "practice"]) {
    for (const file of readdirSync(inRoot(folder), { recursive: true }) as string[]) {
      // The lookbehind leaves out tests: `hero.ts` passes, `hero.test.ts` does not.
      if (!/(?<!\.test)\.(ts|json)$/.test(file)) continue;
      for (const character of readFileSync(inRoot(folder, file), "utf8").match(/[\u2E80-\u9FFF\uFF00-\uFFEF]/g) ?? []) {
        if (!known.has(character)) missing.set(character, `${folder}/${file}`);
      }
    }
  }
  expect(Object.fromEntries(missing)).toEqual({});
});
