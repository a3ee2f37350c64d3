/*
 * Generates a class for each scene and the registries of modules and popups. The map from path to
 * text is the whole wanted result: first its entries are written, then the .ts files in the output
 * folder that it doesn't hold are deleted, such as the class of a removed scene.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { readScenes } from "../scenes/files.ts";
import { moduleRegistry, popupRegistry } from "../scenes/registry.ts";
import { readSources } from "../scenes/sources.ts";
import { exportedClasses, viewClass } from "../scenes/viewClass.ts";
import { inRoot, type Step } from "../step.ts";

const out = "src/generated/ui";
const modules = "src/generated/modules.ts";
const popups = "src/generated/popups.ts";

/** Leaves an unchanged file alone, so that a running page isn't reloaded for it. */
function write(file: string, text: string): void {
  if (existsSync(file) && readFileSync(file, "utf8") === text) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, text);
}

export default {
  name: "views",
  inputs: ["content/ui", "content/pictures/atlases", "src/com/modules"],
  outputs: [out, modules, popups],
  run() {
    const scenes = readScenes();
    const sources = readSources();
    const classes = exportedClasses(sources);
    // The paths must be spelled as the sweep below spells them, or it would delete files just
    // written.
    const files = new Map(scenes.map((scene) => [inRoot(out, `${scene.path}UI.ts`), viewClass(scene, classes)]));
    files.set(inRoot(modules), moduleRegistry(sources, scenes));
    files.set(inRoot(popups), popupRegistry(sources, scenes));
    for (const [file, text] of files) write(file, text);
    // Runs after writing, which creates the folder on a first run. The two registries lie outside
    // it.
    for (const entry of readdirSync(inRoot(out), { recursive: true, encoding: "utf8" })) {
      const file = join(inRoot(out), entry);
      if (file.endsWith(".ts") && !files.has(file)) rmSync(file);
    }
  },
} satisfies Step;
