// Formats all scene files: one node per line, so that diffs are easy to read.
import { writeFileSync } from "node:fs";
import type { SceneFile, SceneNode } from "../../src/engine/scene/format.ts";
import { readScenes } from "./files.ts";

const first = ["is", "var", "name", "x", "y", "width", "height"];
const last = ["timelines", "children"];

function inline(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(inline).join(", ")}]`;
  if (value === null || typeof value !== "object") return JSON.stringify(value);
  const entries = Object.entries(value).map(([key, it]) => `${JSON.stringify(key)}: ${inline(it)}`);
  return entries.length > 0 ? `{ ${entries.join(", ")} }` : "{}";
}

function node(data: SceneNode | SceneFile, indent: string): string {
  // Keys in `first` rank from -99 to -93, unknown keys -1, "timelines" 0 and "children" 1. The
  // sort is stable, so unknown keys keep the order they have in the file.
  const rank = (key: string) => (first.includes(key) ? first.indexOf(key) - 99 : last.indexOf(key));
  const keys = Object.keys(data).sort((a, b) => rank(a) - rank(b));
  const parts = keys
    .filter((key) => key !== "children")
    .map((key) => {
      if (key !== "timelines") return `${JSON.stringify(key)}: ${inline(data[key])}`;
      // Each timeline gets a line of its own, at a fixed depth that fits the root of a scene and
      // ignores `indent`.
      const timelines = Object.entries(data[key] as object).map(([name, it]) => `\n    "${name}": ${inline(it)}`);
      return `\n  "timelines": {${timelines.join(",")}\n  }`;
    });
  const children = data.children;
  if (!children?.length) return `{ ${parts.join(", ")} }`;
  // Children recurse two spaces deeper, while a node's other keys stay on its own line.
  const rows = children.map((child) => `\n${indent}  ${node(child, `${indent}  `)}`);
  return `{ ${parts.join(", ")}${parts.length > 0 ? ", " : ""}"children": [${rows.join(",")}\n${indent}] }`;
}

// `readScenes` parses every file before the first is written, so broken JSON stops the run with
// all files untouched.
for (const scene of readScenes()) writeFileSync(scene.file, `${node(scene.data, "")}\n`);
