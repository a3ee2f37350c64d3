import { existsSync, mkdirSync, writeFileSync } from "node:fs";
import { allTables } from "@content/tables/index.ts";
import { allTexts } from "@content/texts/index.ts";
import { contentOut, type Step } from "../step.ts";

/** Frame sizes of animations: whoever draws them writes this table. */
const ANIMATION_SIZES = "JsonAnimSize";

/** Writes tables and the list by which the client finds them: `file=any.prefix.TableName`. */
function write(folder: string, tables: Record<string, object>, others: string[] = []): void {
  mkdirSync(contentOut(folder), { recursive: true });
  const file = (name: string) => contentOut(folder, `${name}.json`);
  for (const [name, rows] of Object.entries(tables)) writeFileSync(file(name), JSON.stringify(rows));
  for (const name of others) if (!existsSync(file(name))) writeFileSync(file(name), "{}");
  const names = [...Object.keys(tables), ...others];
  writeFileSync(contentOut(folder, "Config.txt"), names.map((name) => `${name}=tables.${name}\n`).join(""));
}

export default {
  name: "tables",
  inputs: ["content/tables", "content/texts", "tools/steps/tables.ts"],
  outputs: ["build/content/json/cn_bt", "build/content/lang/cn"],
  run() {
    write("json/cn_bt", allTables(), [ANIMATION_SIZES]);
    write("lang/cn", { JsonLanguage: allTexts() });
  },
} satisfies Step;
