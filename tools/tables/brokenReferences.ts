/*
 * Walks the given references and looks up each key they find in the tables. Faults are collected
 * rather than thrown, so one run tells them all; an empty list means that every reference holds.
 */
import type { Tables } from "@content/tables/index.ts";
import type { References } from "@content/tables/references.ts";

/**
 * As a hero's key, 2 to 8 passes without a row of its own.
 */
const anyOfQuality = ({ table, key }: { table: string; key: string }): boolean =>
  table === "JsonHero" && Number(key) >= 2 && Number(key) <= 8;

/** Every reference to a row that does not exist, as "table[row].field: what is wrong". */
export function brokenReferences(tables: Tables, references: readonly References[]): string[] {
  const broken: string[] = [];
  for (const [table, fields] of references.flatMap((it) => Object.entries(it))) {
    // The loops below then run over an empty object, so the table is reported without any rows.
    if (!tables[table]) broken.push(`${table}: no such table`);
    for (const [names, form] of Object.entries(fields)) {
      for (const field of names.split(" ")) {
        for (const [id, row] of Object.entries(tables[table] ?? {})) {
          const at = `${table}[${id}].${field}`;
          // Skipped here, or the form would get the text "undefined".
          if (row[field] === undefined) {
            broken.push(`${at}: missing`);
            continue;
          }
          for (const found of form(String(row[field]), row)) {
            if ("fault" in found) broken.push(`${at}: ${found.fault}`);
            else if (!tables[found.table]?.[found.key] && !anyOfQuality(found))
              broken.push(`${at}: ${found.table} has no ${found.key}`);
          }
        }
      }
    }
  }
  return broken;
}
