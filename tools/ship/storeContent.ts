import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { dirname, extname, join, sep } from "node:path";

/**
 * The pack of a file that is always needed together with others, so that they take one request. Hosts compress by
 * extension, so text packs get a text one.
 */
export function packOf(path: string, paths: ReadonlySet<string>): string | undefined {
  if (path.startsWith("json/")) return "tables.txt";
  if (path.startsWith("lang/")) return "texts.txt";
  if (path.startsWith("bitmapFont/")) return "numbers.bin";
  const atlas = path.replace(/(-\d+)?\.webp$/, ".atlas");
  return atlas.endsWith(".atlas") && paths.has(atlas) ? atlas.replace(/atlas$/, "bin") : undefined;
}

/** The paths of all files below a folder, as the client writes them. */
export function filesIn(folder: string): string[] {
  const entries = readdirSync(folder, { recursive: true, encoding: "utf8" });
  const files = entries.filter((entry) => statSync(join(folder, entry)).isFile());
  return files.map((file) => file.split(sep).join("/")).sort();
}

/**
 * Joins the files of each pack and stores them together. `store` gives a pack's stored name; the result tells where the
 * client finds each file.
 */
export function storePacks(
  files: readonly { pack: string; path: string; bytes: Buffer }[],
  store: (pack: string, bytes: Buffer) => string,
): Record<string, string> {
  const places: Record<string, string> = {};
  for (const pack of new Set(files.map((it) => it.pack))) {
    const packed = files.filter((it) => it.pack === pack);
    const name = store(pack, Buffer.concat(packed.map((it) => it.bytes)));
    let start = 0;
    for (const { path, bytes } of packed) {
      places[path] = `${name}#${start}-${start + bytes.length}`;
      start += bytes.length;
    }
  }
  return places;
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
  const packed: { pack: string; path: string; bytes: Buffer }[] = [];
  const paths = new Set(filesIn(from));
  for (const path of paths) {
    const [plain, webp] = [join(from, path), join(compressed, `${path}.webp`)];
    const smallest = existsSync(webp) && statSync(webp).size < statSync(plain).size ? webp : plain;
    const bytes = readFileSync(smallest);
    const pack = packOf(path, paths);
    if (pack) packed.push({ pack, path, bytes });
    else names[path] = store(path, bytes, extname(smallest));
  }
  Object.assign(names, storePacks(packed, store));
  writeFileSync(join(to, `version${version}.json`), JSON.stringify(names));
  return names;
}
