/*
 * Builds the text of two TypeScript modules, one for features and one for popups, that map a name
 * to its class, its loader and the atlases it needs. Classes are found by regular expressions over
 * the source text, so a declaration counts only if it starts its line in the expected form. The
 * atlases of each come from its code and the JSON of its scenes, and both kinds of entries then
 * pass through one shared template. The result is returned as a string; nothing is written here.
 */
import { existsSync, readFileSync } from "node:fs";
import { inRoot } from "../step.ts";
import type { Scene } from "./files.ts";
import type { Source } from "./sources.ts";

/** A class that is found by a name. */
interface Entry {
  name: string;
  className: string;
  source: Source;
  atlases: string[];
}

const upperFirst = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** The atlas that is named after a feature or an area of `controls`, and those from which its texts name pictures. */
function atlasesOf({ module, path }: Source, texts: readonly string[]): string[] {
  // "arena" gives "Arena", and "controls/items/GoodsItemRender.ts" gives "Items".
  const own = upperFirst(module === "controls" ? path.split("/")[1]! : module);
  // Finds names only where the path directly follows a double quote or backtick: "images/Arena/…"
  // gives "Arena".
  const named = texts.flatMap((text) => [...text.matchAll(/["`]images\/(\w+)\//g)].map(([, name]) => name!));
  const recipes = inRoot(`content/pictures/atlases/${own}.ts`);
  // The atlas of its own counts only if its recipe file exists and has a default export.
  const hasOwn = existsSync(recipes) && /export default|as default/.test(readFileSync(recipes, "utf8"));
  // Sorted and without duplicates, so that the generated text does not depend on where a picture
  // is named first.
  return [...new Set(hasOwn ? [own, ...named] : named)].filter((name) => name !== "Common").sort();
}

const textsOf = (scenes: readonly Scene[]): string[] => scenes.map(({ data }) => JSON.stringify(data));

/** A feature is a folder with a subclass of `Module`, and has the folder's name. */
function findModules(sources: readonly Source[], scenes: readonly Scene[]): Entry[] {
  return sources.flatMap((source) => {
    const className = /^export class (\w+)\s+extends Module\b/m.exec(source.text)?.[1];
    if (!className) return [];
    const isOwn = (it: Source | Scene): boolean => it.module === source.module;
    // A feature answers for the pictures in all of its files and scenes, not just those of its
    // main class.
    const texts = [...sources.filter(isOwn).map(({ text }) => text), ...textsOf(scenes.filter(isOwn))];
    return [{ name: upperFirst(source.module), className, source, atlases: atlasesOf(source, texts) }];
  });
}

/** A popup is a class that extends `popup("Name", …)`. */
function findPopups(sources: readonly Source[], scenes: readonly Scene[]): Entry[] {
  return sources.flatMap((source) =>
    [...source.text.matchAll(/^export class (\w+)\s+extends popup\(\s*"(\w+)"/gm)].map(([, className, name]) => {
      // A scene belongs to the popup if the popup's file imports the view class made from it,
      // which is recognised by the end of the import path.
      const shown = scenes.filter(({ path }) => source.text.includes(`/ui/${path}UI.ts"`));
      const atlases = atlasesOf(source, [source.text, ...textsOf(shown)]);
      return { name: name!, className: className!, source, atlases };
    }),
  );
}

const fileOf = ({ path }: Source): string => `../com/modules/${path}`;

function registry(type: string, constant: string, entries: readonly Entry[]): string {
  for (const entry of entries) {
    // `find` gives the first entry with this name, so any later one with the same name differs
    // from it and throws. Names become keys and type aliases below and must be unique.
    const first = entries.find(({ name }) => name === entry.name)!;
    if (first !== entry) throw new Error(`${first.source.path} and ${entry.source.path} are both "${entry.name}"`);
  }
  const types = entries.map((it) => `  ${it.name}: $${it.name};\n`);
  const packages = entries.map(({ name, className, source, atlases }) => {
    // The key must equal the path given to the glob, so both come from `fileOf`; any other
    // spelling would find nothing.
    const load = `files["${fileOf(source)}"]!`;
    return `  ${name}: { className: "${className}", load: ${load}, atlases: ${JSON.stringify(atlases)} },\n`;
  });
  // The alias is made from the unique entry name, so two classes that share a name can still be
  // imported together.
  const imports = entries.map((it) => `import type { ${it.className} as $${it.name} } from "${it.source.alias}";\n`);
  return `// Made from the classes below src/com/modules.
import type { CodePackage } from "@com/manager/CodePackage.ts";
${imports.join("")}
// A glob and not import(), which the linter would count as a cycle although it runs later.
export const files = import.meta.glob<Record<string, unknown>>(${JSON.stringify(entries.map((it) => fileOf(it.source)))});

export interface ${type} {
${types.join("")}}

export const ${constant}: Readonly<Record<keyof ${type}, CodePackage>> = {
${packages.join("")}};
`;
}

export const moduleRegistry = (sources: readonly Source[], scenes: readonly Scene[]): string =>
  registry("Modules", "modulePackages", findModules(sources, scenes));

export const popupRegistry = (sources: readonly Source[], scenes: readonly Scene[]): string =>
  registry("Popups", "popupPackages", findPopups(sources, scenes));
