// Prints how this code compares with others' in speed, all in one run; fails when one ratio is over its limit.
import { readdirSync } from "node:fs";
import { pathToFileURL } from "node:url";
import { inRoot } from "./step.ts";

/** Ours divided by theirs: 1 = equally fast, less is faster. */
interface Result {
  name: string;
  ratio: number;
  limit: number;
}

let failed = false;
for (const file of readdirSync(inRoot("tools/bench")).sort()) {
  const { run } = (await import(pathToFileURL(inRoot("tools/bench", file)).href)) as { run(): Promise<Result[]> };
  for (const { name, ratio, limit } of await run()) {
    const over = !(ratio <= limit);
    failed ||= over;
    console.log(`${name.padEnd(40)} ${ratio.toFixed(2)}  limit ${limit.toFixed(2)}${over ? "  TOO SLOW" : ""}`);
  }
}
process.exit(failed ? 1 : 0);
