/*
 * Compares the pictures that are asked for with the pictures that are drawn, going by path alone
 * and rendering nothing. Importing the atlases and sprites runs their recipes, which yields the
 * drawn paths; the wanted ones are gathered from scene files, theme, emblems and tables.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { emblems } from "@com/component/helper/emblems.ts";
import { theme } from "@com/component/theme.ts";
import { inRoot } from "@tools/step.ts";
import { expect, test } from "vitest";
import { namedPictures } from "../tables/namedPictures.ts";
import { atlases } from "./index.ts";
import { sprites } from "./sprites.ts";

const drawn = new Set([
  ...Object.entries(atlases).flatMap(([atlas, pictures]) => pictures.map(({ name }) => `images/${atlas}/${name}.png`)),
  ...sprites.map(({ path }) => path),
]);

/** Every path of a picture in a text, with the place it was found in. */
const pathsIn = (text: string, place: string): [string, string][] =>
  [...text.matchAll(/(?:images|sprites)\/[\w/-]+\.(?:png|jpg)/g)].map(([path]) => [path, place]);

test("every picture that scenes, theme, emblems and tables name is drawn", () => {
  // The names come back relative to `content/ui`, subfolders included, and are joined to it again
  // for reading.
  const scenes = readdirSync(inRoot("content/ui"), { recursive: true, encoding: "utf8" }).filter((file) =>
    file.endsWith(".json"),
  );
  const wanted = [
    ...scenes.flatMap((file) => pathsIn(readFileSync(join(inRoot("content/ui"), file), "utf8"), file)),
    ...pathsIn(JSON.stringify(theme), "theme"),
    ...Object.entries(emblems).map(([module, name]): [string, string] => [`images/City/${name}.png`, module]),
    ...namedPictures().map(({ folder, name }): [string, string] => [`sprites/${folder}/${name}.png`, "tables"]),
  ];
  // Comparing with an empty list makes a failure print each missing path with the place that names
  // it.
  expect(wanted.filter(([path]) => !drawn.has(path)).map((missing) => missing.join(" in "))).toEqual([]);
});
