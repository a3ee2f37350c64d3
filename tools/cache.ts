// Keeps what is slow to generate, by the hash of what it is made from. Switching branches or adding a work tree then
// copies files instead of making them again.
import { execFileSync } from "node:child_process";
import { createHash } from "node:crypto";
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from "node:fs";
import { availableParallelism } from "node:os";
import { join, resolve } from "node:path";
import { contentOut, inRoot, root } from "./step.ts";

/** Files that are made together. */
export interface Product {
  /** All that decides how the files come out, the code included; it is compared as JSON. */
  source: unknown;
  /** Writes the files below an empty folder. */
  make(folder: string): Promise<void> | void;
}

/** The files of each product, by its hash. */
type Made = Record<string, string[]>;

const keptFor = 14 * 24 * 3600 * 1000;

/** `GENERATE_CACHE`, or else a folder that all work trees of the repository share. */
function cacheFolder(): string {
  if (process.env.GENERATE_CACHE) return resolve(process.env.GENERATE_CACHE);
  if (!existsSync(inRoot(".git"))) return inRoot("build/cache");
  try {
    const git = execFileSync("git", ["rev-parse", "--git-common-dir"], { cwd: root, encoding: "utf8", stdio: "pipe" });
    return resolve(root, git.trim(), "generate-cache");
  } catch {
    return inRoot("build/cache");
  }
}

/** An entry appears whole or not at all, so other runs can use the cache at the same time. */
async function store(product: Product, entry: string): Promise<void> {
  const draft = mkdtempSync(`${entry}-`);
  try {
    await product.make(draft);
    if (!existsSync(entry)) renameSync(draft, entry);
  } catch (error) {
    if (!existsSync(entry)) throw error;
  } finally {
    rmSync(draft, { recursive: true, force: true });
  }
}

function copyOut(entry: string, to: string): string[] {
  utimesSync(entry, new Date(), new Date());
  const names = readdirSync(entry, { recursive: true, encoding: "utf8" });
  const files = names.filter((name) => statSync(join(entry, name)).isFile());
  for (const file of files) {
    const [from, target] = [join(entry, file), join(to, file)];
    // A file that is written again would make the development server reload the page.
    if (!existsSync(target) || !readFileSync(target).equals(readFileSync(from))) cpSync(from, target);
  }
  return files;
}

function dropUnused(cache: string): void {
  for (const name of readdirSync(cache)) {
    const used = statSync(join(cache, name), { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (Date.now() - used > keptFor) rmSync(join(cache, name), { recursive: true, force: true });
  }
}

/**
 * Brings the files of these products into the folder `to`, making only those that the cache lacks, and removes the files
 * that the last call with this `name` brought and that no product has any more.
 */
export async function produce(name: string, products: Iterable<Product>, to = contentOut()): Promise<void> {
  const cache = join(cacheFolder(), name);
  const record = inRoot("build/stamps", `${name}.made.json`);
  for (const folder of [cache, inRoot("build/stamps")]) mkdirSync(folder, { recursive: true });
  const before: Made = existsSync(record) ? JSON.parse(readFileSync(record, "utf8")) : {};
  const now: Made = {};
  const wanted: string[] = [];
  const missing = new Map<string, Product>();
  for (const product of products) {
    const hash = createHash("sha1").update(JSON.stringify(product.source)).digest("hex");
    if (before[hash]?.every((file) => existsSync(join(to, file)))) now[hash] = before[hash];
    else {
      wanted.push(hash);
      if (!existsSync(join(cache, hash))) missing.set(hash, product);
    }
  }

  let done = 0;
  const progress = setInterval(() => console.log(`${name}: ${done} of ${missing.size} made`), 5000).unref();
  const queue = missing.entries();
  const work = async () => {
    for (const [hash, product] of queue) {
      if (!existsSync(join(cache, hash))) await store(product, join(cache, hash));
      done++;
    }
  };
  await Promise.all(Array.from({ length: availableParallelism() }, work)).finally(() => clearInterval(progress));

  // A run that is stopped while it copies must not leave a record of files that it has replaced.
  rmSync(record, { force: true });
  for (const hash of wanted) now[hash] = copyOut(join(cache, hash), to);
  const kept = new Set(Object.values(now).flat());
  for (const file of Object.values(before).flat()) if (!kept.has(file)) rmSync(join(to, file), { force: true });
  writeFileSync(record, JSON.stringify(now));
  if (missing.size > 0) dropUnused(cache);
}
