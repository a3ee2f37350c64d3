import { parseArgs } from "node:util";
import { type Memory, newMemory } from "@test/monkey/memory.ts";
import { servePages } from "./pages.ts";

// Lets a monkey play: npm run monkey -- --seed 7 --minutes 10 --veteran --faults

const { values } = parseArgs({
  options: {
    seed: { type: "string", default: "1" },
    minutes: { type: "string", default: "2" },
    veteran: { type: "boolean", default: false },
    faults: { type: "boolean", default: false },
    /** The server does otherwise than usual, as the seed decides, and leaves some requests unanswered. */
    liberties: { type: "boolean", default: false },
    /** Also prints how often each control was used. */
    used: { type: "boolean", default: false },
  },
});

/** Milliseconds after which the page is loaded anew at the latest, so that findings are printed on the way. */
const LONGEST_VISIT = 180_000;

// The practice server runs in this process, and prints what its handlers throw.
const printError = console.error;
console.error = (...parts) => {
  process.exitCode = 1;
  printError(...parts);
};

const server = await servePages();
const page = await server.newPage();
const end = Date.now() + Number(values.minutes) * 60_000;
let memory = newMemory(Number(values.seed), { hasFaults: values.faults, hasLiberties: values.liberties });
try {
  while (Date.now() < end) {
    await page.goto(server.urlOf("src/test/monkey/page.html"), { timeout: 120_000 });
    const known = memory.findings.length;
    const args = [memory, values.veteran, Math.min(LONGEST_VISIT, end - Date.now())];
    memory = await page.evaluate<Memory>(`play(...${JSON.stringify(args)})`);
    for (const finding of memory.findings.slice(known)) console.error(`${finding}\n`);
  }
} finally {
  await server.close();
}
const used = Object.entries(memory.used).sort();
if (values.used) for (const [id, count] of used) console.log(`${id}: ${count}`);
const idle = Object.keys(memory.works).filter((kind) => !memory.works[kind]);
console.log(`No tap on these had a visible effect, which may be right:\n  ${idle.sort().join("\n  ")}`);
const screens = new Set(used.map(([id]) => id.split("/")[0]));
console.log(`${memory.steps} steps on ${screens.size} screens, ${memory.findings.length} findings`);
