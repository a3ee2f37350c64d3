// Returns whether source files have changed, by their contents.
import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync, statSync } from "node:fs";
import { dirname, join, relative, sep } from "node:path";
import { inRoot, root } from "./step.ts";

const fromRoot = (file: string): string => relative(root, file).split(sep).join("/");

export function* filesBelow(path: string): Generator<string> {
  const found = statSync(path, { throwIfNoEntry: false });
  if (found?.isFile()) yield path;
  else if (found) for (const name of readdirSync(path).sort()) yield* filesBelow(join(path, name));
}

/** A hash of these files and folders, which are relative to the project. Tests and documents don't count. */
export function fingerprint(paths: readonly string[]): string {
  const hash = createHash("sha1");
  for (const file of new Set(paths.flatMap((path) => [...filesBelow(inRoot(path))]))) {
    if (!/\.(md|test\.ts)$/.test(file)) hash.update(fromRoot(file)).update(readFileSync(file));
  }
  return hash.digest("hex");
}

const aliases = JSON.parse(readFileSync(inRoot("tsconfig.json"), "utf8")).compilerOptions.paths as Record<
  string,
  [string]
>;

/** Undefined for a package. */
function resolveImport(name: string, importer: string): string | undefined {
  if (name.startsWith(".")) return join(dirname(importer), name);
  const [first, ...rest] = name.split("/");
  const target = aliases[name] ?? aliases[`${first}/*`];
  return target && inRoot(target[0].replace("*", rest.join("/")));
}

/** These files and all of the project that they import, directly or not. Imports of types alone don't count. */
export function withImports(...paths: string[]): string[] {
  const files = new Set(paths.map((path) => inRoot(path)));
  for (const file of files) {
    const imports = readFileSync(file, "utf8").matchAll(/^(?:import|export) (?!type )(?:[^;"]*from )?"([^"]+)"/gm);
    for (const [, name] of imports) {
      const imported = resolveImport(name!, file);
      if (imported && existsSync(imported)) files.add(imported);
    }
  }
  return [...files].map(fromRoot).sort();
}
