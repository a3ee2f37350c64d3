// Runs, side by side, every generator in `tools/steps` whose inputs have changed since its last run.
import { fork } from "node:child_process";
import { once } from "node:events";
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { setTimeout as sleep } from "node:timers/promises";
import { fingerprint } from "./sources.ts";
import { inRoot, type Stamp } from "./step.ts";

const lock = inRoot("build/lock");
const stampFile = (step: string): string => inRoot("build/stamps", `${step}.json`);

/** Whether the run that holds the lock is still there; one that was killed has left it behind. */
function isHeld(): boolean {
  try {
    process.kill(Number(readFileSync(lock, "utf8")), 0);
    return true;
  } catch {
    return false;
  }
}

/** Two runs at once would write into each other's files. */
async function takeLock(): Promise<void> {
  mkdirSync(inRoot("build"), { recursive: true });
  for (;;) {
    try {
      writeFileSync(lock, String(process.pid), { flag: "wx" });
      break;
    } catch {
      if (isHeld()) await sleep(200);
      else rmSync(lock, { force: true, recursive: true });
    }
  }
  process.on("exit", () => rmSync(lock, { force: true }));
  for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, () => process.exit(1));
}

/** Decided from the stamp alone: loading a step takes longer than hashing its files. */
function isFresh(step: string): boolean {
  if (!existsSync(stampFile(step))) return false;
  const { code, inputs, outputs, hash } = JSON.parse(readFileSync(stampFile(step), "utf8")) as Stamp;
  return hash === fingerprint(code) + fingerprint(inputs) && outputs.every((output) => existsSync(inRoot(output)));
}

/** Pictures are drawn in as many threads as there are cores, and keep the memory for the next one. */
const env = { UV_THREADPOOL_SIZE: `${availableParallelism()}`, MIMALLOC_PURGE_DELAY: "-1", ...process.env };

async function run(step: string): Promise<void> {
  const start = performance.now();
  rmSync(stampFile(step), { force: true });
  const child = fork(inRoot("tools/runStep.ts"), [`tools/steps/${step}`], { env });
  process.on("exit", () => child.kill());
  child.on("message", (stamp: Stamp) => {
    if (!stamp.hash) return;
    writeFileSync(stampFile(step), JSON.stringify(stamp));
    console.log(`${stamp.name}: ${((performance.now() - start) / 1000).toFixed(1)} s`);
  });
  const [code] = await once(child, "close");
  if (code !== 0) process.exitCode = 1;
}

await takeLock();
if (!existsSync(inRoot("build/stamps"))) console.log("First start: making the pictures, sounds and tables…");
mkdirSync(inRoot("build/stamps"), { recursive: true });
const steps = readdirSync(inRoot("tools/steps")).filter((file) => /(?<!\.test)\.ts$/.test(file));
process.setMaxListeners(steps.length + 10);
await Promise.all(steps.filter((step) => !isFresh(step)).map(run));
