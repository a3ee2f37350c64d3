/*
 * Derives a row type for each static table from the values its rows really hold, and writes them
 * as one interface. Nothing is declared by hand: a changed value in the content can change a type
 * here.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { allTables } from "@content/tables/index.ts";
import { inRoot, type Step } from "../step.ts";

type Row = Record<string, unknown>;

const quote = (name: string): string => (/^[A-Za-z_]\w*$/.test(name) ? name : JSON.stringify(name));

/** The type that all rows of a table share: a field that some rows lack is optional. */
function rowType(rows: Row[]): string {
  const fields = new Map<string, { types: Set<string>; count: number }>();
  for (const row of rows) {
    for (const [name, value] of Object.entries(row)) {
      const field = fields.get(name) ?? { types: new Set(), count: 0 };
      // Arrays and null are objects to `typeof` too, so they also become "unknown", which in a
      // union swallows the other types.
      field.types.add(typeof value === "object" ? "unknown" : typeof value);
      field.count++;
      fields.set(name, field);
    }
  }
  // A field found in 3 of 5 rows gets a "?". One that holds strings in some rows and numbers in
  // others becomes "number | string".
  const lines = [...fields].map(
    ([name, { types, count }]) => `${quote(name)}${count < rows.length ? "?" : ""}: ${[...types].sort().join(" | ")}`,
  );
  return `{ ${lines.join("; ")} }`;
}

export default {
  name: "types of tables",
  inputs: ["content/tables", "tools/steps/typesOfTables.ts"],
  outputs: ["src/generated/tables.ts"],
  run() {
    const tables = Object.entries(allTables()).filter(([name]) => name !== "JsonLanguage");
    const lines = tables.map(([name, table]) => `  ${name}: Readonly<${rowType(Object.values(table))}>;`);
    mkdirSync(inRoot("src/generated"), { recursive: true });
    writeFileSync(
      inRoot("src/generated/tables.ts"),
      `/** What a row of each static table holds. */\nexport interface Tables {\n${lines.join("\n")}\n}\n`,
    );
  },
} satisfies Step;
