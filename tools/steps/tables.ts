import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { allTables } from "../../content/tables/index.ts";
import { allTexts } from "../../content/texts/index.ts";
import { contentOut, type Step } from "../step.ts";

/** Writes tables and the list by which the client finds them: `file=any.prefix.TableName`. */
function write(folder: string, tables: Record<string, object>): void {
  rmSync(contentOut(folder), { recursive: true, force: true });
  mkdirSync(contentOut(folder), { recursive: true });
  const names = Object.keys(tables);
  for (const name of names) writeFileSync(contentOut(folder, `${name}.json`), JSON.stringify(tables[name]));
  writeFileSync(contentOut(folder, "Config.txt"), names.map((name) => `${name}=tables.${name}\n`).join(""));
}

export default {
  name: "tables",
  inputs: ["content/tables", "content/texts", "tools/steps/tables.ts"],
  outputs: ["build/content/json/cn_bt", "build/content/lang/cn"],
  run() {
    write("json/cn_bt", allTables());
    write("lang/cn", { JsonLanguage: allTexts() });
  },
} satisfies Step;
