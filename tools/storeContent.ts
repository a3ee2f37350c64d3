// The last part of a build for the public: files that may be kept for ever.
import { createHash } from "node:crypto";
import { cpSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { dirname, extname, join, relative, resolve, sep } from "node:path";
import type { Plugin } from "vite";
import { contentOut, inRoot } from "./step.ts";

/**
 * Copies everything below a folder under names that change with the contents, and writes the list of them: the client
 * asks for plain paths and finds the stored names in `version<version>.json`.
 */
export function storeContent(from: string, to: string, version: string): Record<string, string> {
  const names: Record<string, string> = {};
  for (const entry of readdirSync(from, { recursive: true }) as string[]) {
    const file = join(from, entry);
    if (!statSync(file).isFile()) continue;
    const path = relative(from, file).split(sep).join("/");
    const mark = createHash("sha256").update(readFileSync(file)).digest("hex").slice(0, 10);
    const ending = extname(path);
    names[path] = `${path.slice(0, path.length - ending.length)}-${mark}${ending}`;
    mkdirSync(dirname(join(to, names[path])), { recursive: true });
    cpSync(file, join(to, names[path]));
  }
  writeFileSync(join(to, `version${version}.json`), JSON.stringify(names));
  return names;
}

/** Does it after `vite build`, with the version of the project. The channel record must name the same one. */
export function storedContent(): Plugin {
  let to = "";
  return {
    name: "stored-content",
    apply: "build",
    config: () => ({ build: { copyPublicDir: false } }),
    configResolved(config) {
      to = resolve(config.root, config.build.outDir);
    },
    closeBundle() {
      const { version } = JSON.parse(readFileSync(inRoot("package.json"), "utf8")) as { version: string };
      const count = Object.keys(storeContent(contentOut(), to, version)).length;
      console.log(`${count} content files stored; the list is version${version}.json`);
    },
  };
}
