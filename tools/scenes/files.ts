import { existsSync, readdirSync, readFileSync } from "node:fs";
import type { SceneFile } from "../../src/engine/scene/format.ts";
import { inRoot } from "../step.ts";

export interface Scene {
  /** The module's folder, for instance "arena". */
  module: string;
  /** The file's name below the module's "ui" folder, without its ending; it may hold a folder. */
  name: string;
  /** Both together, as in "controls/alerts/Alert". */
  path: string;
  file: string;
  data: SceneFile;
}

/** Every scene file, by module and name. */
export function readScenes(): Scene[] {
  const scenes: Scene[] = [];
  const modules = inRoot("content/ui/modules");
  if (!existsSync(modules)) return scenes;
  for (const module of readdirSync(modules).sort()) {
    const folder = `${modules}/${module}/ui`;
    if (!existsSync(folder)) continue;
    for (const entry of readdirSync(folder, { recursive: true }).map(String).sort()) {
      if (!entry.endsWith(".json")) continue;
      const file = `${folder}/${entry}`;
      const name = entry.slice(0, -".json".length).replaceAll("\\", "/");
      let data: SceneFile;
      try {
        data = JSON.parse(readFileSync(file, "utf8")) as SceneFile;
      } catch (error) {
        throw new Error(`${file}: ${error instanceof Error ? error.message : error}`);
      }
      scenes.push({ module, name, path: `${module}/${name}`, file, data });
    }
  }
  return scenes;
}
