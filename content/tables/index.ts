// All static tables, as the client downloads them and the practice server reads them.
import { readdirSync, readFileSync } from "node:fs";
import type { References } from "./references.ts";
import type { Row } from "./rows.ts";

export type { Row } from "./rows.ts";
export type Tables = Record<string, Record<string, Row>>;

type Files = Record<string, Record<string, unknown>>;

/** For the generators, which run without Vite. Files without a table are skipped, since they may import this one. */
async function importTableFiles(): Promise<Files> {
  const folder = new URL(".", import.meta.url);
  const files: Files = {};
  for (const file of readdirSync(folder, { recursive: true, encoding: "utf8" })) {
    const url = new URL(file, folder);
    if (file.endsWith(".ts") && /^export const Json/m.test(readFileSync(url, "utf8"))) {
      files[file] = await import(/* @vite-ignore */ url.href);
    }
  }
  return files;
}

const files: Files = import.meta.env
  ? import.meta.glob(["./**/*.ts", "!./**/*.test.ts"], { eager: true })
  : await importTableFiles();

const found = new Map<string, Tables[string]>();
for (const [file, exported] of Object.entries(files)) {
  for (const name of Object.keys(exported).filter((it) => it.startsWith("Json"))) {
    if (found.has(name)) throw new Error(`${file} declares ${name}, which another file declares too`);
    found.set(name, exported[name] as Tables[string]);
  }
}

const tables: Tables = Object.fromEntries([...found].sort(([a], [b]) => (a < b ? -1 : 1)));

/** Every `export const Json…` in this folder and its subfolders, by its name. */
export const allTables = (): Tables => tables;

/** The `references` that the files export beside their tables. */
export const allReferences = (): References[] =>
  Object.values(files).map(({ references = {} }) => references as References);
