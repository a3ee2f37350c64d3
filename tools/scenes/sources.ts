import { readdirSync, readFileSync } from "node:fs";
import { inRoot } from "../step.ts";

/** A file of the code below `src/com/modules`. */
export interface Source {
  /** The feature's folder, or "controls". */
  module: string;
  /** Below `src/com/modules`, as in "controls/items/GoodsItemRender.ts". */
  path: string;
  /** How other code imports it. */
  alias: string;
  text: string;
}

/** The code of all features and of the shared controls, without tests. */
export function readSources(): Source[] {
  const folder = inRoot("src/com/modules");
  return readdirSync(folder, { recursive: true, encoding: "utf8" })
    .map((path) => path.replaceAll("\\", "/"))
    .filter((path) => path.endsWith(".ts") && !/\.(test|bench|fixture)\.ts$/.test(path))
    .sort()
    .map((path) => ({
      module: path.slice(0, path.indexOf("/")),
      path,
      alias: `@com/modules/${path}`,
      text: readFileSync(`${folder}/${path}`, "utf8"),
    }));
}
