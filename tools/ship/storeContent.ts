import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { dirname, extname, join, sep } from "node:path";

/**
 * Small files that are always needed together are packed into one. Hosts compress by extension, so text packs get a
 * text one.
 */
const packs: Record<string, RegExp> = {
  "tables.txt": /^json\//,
  "texts.txt": /^lang\//,
  "numbers.bin": /^bitmapFont\//,
};

/** The paths of all files below a folder, as the client writes them. */
export function filesIn(folder: string): string[] {
  const entries = readdirSync(folder, { recursive: true, encoding: "utf8" });
  const files = entries.filter((entry) => statSync(join(folder, entry)).isFile());
  return files.map((file) => file.split(sep).join("/")).sort();
}

/**
 * Copies everything below `from` into `to`/content under names that change with the contents, so that they may be cached
 * for ever, and writes the list of them: the client asks for plain paths and finds the stored names in
 * `version<version>.json`. Where `compressed` has a smaller `<path>.webp`, that is stored in the file's place.
 */
export function storeContent(from: string, to: string, version: string, compressed: string): Record<string, string> {
  function store(path: string, bytes: Buffer, ending = extname(path)): string {
    const mark = createHash("sha256").update(bytes).digest("hex").slice(0, 10);
    const name = `content/${path.slice(0, path.length - extname(path).length)}-${mark}${ending}`;
    mkdirSync(dirname(join(to, name)), { recursive: true });
    writeFileSync(join(to, name), bytes);
    return name;
  }

  const names: Record<string, string> = {};
  const paths = filesIn(from);
  for (const [pack, holds] of Object.entries(packs)) {
    const files = paths
      .filter((path) => holds.test(path))
      .map((path) => ({ path, bytes: readFileSync(join(from, path)) }));
    const name = store(pack, Buffer.concat(files.map(({ bytes }) => bytes)));
    let start = 0;
    for (const { path, bytes } of files) {
      names[path] = `${name}#${start}-${start + bytes.length}`;
      start += bytes.length;
    }
  }
  for (const path of paths.filter((it) => !names[it])) {
    const bytes = readFileSync(join(from, path));
    const webp = join(compressed, `${path}.webp`);
    const isSmaller = existsSync(webp) && statSync(webp).size < bytes.length;
    names[path] = isSmaller ? store(path, readFileSync(webp), ".webp") : store(path, bytes);
  }
  writeFileSync(join(to, `version${version}.json`), JSON.stringify(names));
  return names;
}
