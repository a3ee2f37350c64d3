// Runs every `*.bench.ts` of the project, or those whose path has the given word, and fails when a figure is over its
// limit. A benchmark exports `run`, which gives its figures; a `*.browser.bench.ts` runs in a page.
import "./nodeGlobals.ts";
import { availableParallelism, loadavg } from "node:os";
import { pathToFileURL } from "node:url";
import { type Figure, isOver } from "./bench/figure.ts";
import { runInPage } from "./bench/runInPage.ts";
import { filesBelow } from "./sources.ts";
import { inRoot } from "./step.ts";

const [word = ""] = process.argv.slice(2);
const files = ["src", "practice", "tools", "content"]
  .flatMap((folder) => [...filesBelow(inRoot(folder))])
  .filter((file) => file.endsWith(".bench.ts") && file.slice(inRoot().length).includes(word));

const run = async (file: string): Promise<Figure[]> =>
  file.endsWith(".browser.bench.ts") ? runInPage(file) : (await import(pathToFileURL(file).href)).run();

let failed = files.length === 0;
for (const file of files) {
  try {
    for (const figure of await run(file)) {
      const { name, value, limit, unit = "×" } = figure;
      failed ||= isOver(figure);
      const measured = `${value.toFixed(2).padStart(7)} ${unit.padEnd(5)}`;
      console.log(`${name.padEnd(56)} ${measured} limit ${limit}${isOver(figure) ? "  OVER THE LIMIT" : ""}`);
    }
  } catch (error) {
    failed = true;
    console.error(`${file}:`, error);
  }
}
console.log(`Times depend on the machine. Load: ${loadavg()[1]!.toFixed(1)} on ${availableParallelism()} cores.`);
process.exit(failed ? 1 : 0);
