// All static tables, as the client downloads them and the practice server reads them.
import { readdirSync, readFileSync } from "node:fs";
import type { References } from "./references.ts";
import type { Row } from "./rows.ts";

export type { Row } from "./rows.ts";
export type Tables = Record<string, Record<string, Row>>;

const folder = new URL(".", import.meta.url);

// Only files that declare a table are imported: the others may import this one.
const files = readdirSync(folder, { recursive: true, encoding: "utf8" })
  .map((file) => file.replaceAll("\\", "/"))
  .filter((file) => file.endsWith(".ts") && /^export const Json/m.test(readFileSync(new URL(file, folder), "utf8")))
  .sort();

const found = new Map<string, Tables[string]>();
const references: References[] = [];
for (const file of files) {
  const exported: Record<string, unknown> = await import(/* @vite-ignore */ `./${file}`);
  for (const [name, rows] of Object.entries(exported)) {
    if (!name.startsWith("Json")) continue;
    if (found.has(name)) throw new Error(`${file} declares ${name}, which another file declares too`);
    found.set(name, rows as Tables[string]);
  }
  if (exported.references) references.push(exported.references as References);
}

const tables: Tables = Object.fromEntries([...found].sort(([a], [b]) => (a < b ? -1 : 1)));

/** Every `export const Json…` in this folder and its subfolders, by its name. */
export const allTables = (): Tables => tables;

/** The `references` that the files export beside their tables. */
export const allReferences = (): readonly References[] => references;
