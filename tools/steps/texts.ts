/*
 * Turns the keys of all texts into TypeScript types, so that the compiler can refuse an unknown
 * key. The step writes the types first and only then checks the theme and the scenes, so a failed
 * check still leaves the new types on disk.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { relative } from "node:path";
import { theme } from "@com/component/theme.ts";
import { allTexts } from "@content/texts/index.ts";
import { readScenes } from "../scenes/files.ts";
import { inRoot, root, type Step } from "../step.ts";
import { textFaults } from "../texts/sceneTexts.ts";

const out = "src/generated/texts.ts";

const union = (names: Iterable<string>): string => [...names].map((name) => `\n  | ${JSON.stringify(name)}`).join("");

function types(keys: string[]): string {
  // The group must end in a non-digit, so all trailing digits are cut: "race12" gives "race". Keys
  // without a number at the end, or made of digits alone, add nothing.
  const series = new Set(keys.flatMap((key) => /^(.*\D)\d+$/.exec(key)?.[1] ?? []));
  return `/** The key of a text in content/texts. */
export type TextKey =${union(keys)};

/** What numbered keys have in common: "restraint_race" of "restraint_race1". */
export type TextSeries =${union(series)};

/** Lets any string from outside pass, but of the keys written in code only those that exist. */
export type KnownKey<Key extends string> = string extends Key ? Key : Key extends TextKey ? Key : TextKey;
`;
}

/** Writes the keys as a type for the compiler, and checks the keys that scenes and the theme name. */
export default {
  name: "texts",
  inputs: ["content/texts", "content/ui", "src/com/component/theme.ts", "tools/texts", "tools/steps/texts.ts"],
  outputs: [out],
  run() {
    const texts = allTexts();
    mkdirSync(inRoot("src/generated"), { recursive: true });
    // Sorted, so that the result doesn't depend on the order in which texts are loaded.
    writeFileSync(inRoot(out), types(Object.keys(texts).sort()));
    const faults = [{ file: inRoot("src/com/component/theme.ts"), data: theme }, ...readScenes()].flatMap(
      ({ file, data }) => textFaults(data, texts).map((fault) => `\n  ${relative(root, file)}: ${fault}`),
    );
    // Thrown once with all faults, each on a line with its file.
    if (faults.length > 0) throw new Error(faults.join(""));
  },
} satisfies Step;
