// Runs every generator in `tools/steps` whose inputs have changed since its last run.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { join, relative } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import { inRoot, root, type Step } from "./step.ts";

const stamps = inRoot("build/stamps");
const lock = inRoot("build/lock");

function* filesBelow(path: string): Generator<string> {
  if (!existsSync(path)) return;
  if (statSync(path).isFile()) {
    yield path;
    return;
  }
  for (const name of readdirSync(path).sort()) yield* filesBelow(join(path, name));
}

function fingerprint(step: Step): string {
  const hash = createHash("sha1");
  for (const input of step.inputs) {
    for (const file of filesBelow(inRoot(input))) hash.update(relative(root, file)).update(readFileSync(file));
  }
  return hash.digest("hex");
}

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

await takeLock();
mkdirSync(stamps, { recursive: true });
const only = process.argv[2];
const failed: string[] = [];
for (const file of readdirSync(inRoot("tools/steps")).sort()) {
  if (!file.endsWith(".ts") || file.endsWith(".test.ts")) continue;
  const start = performance.now();
  try {
    const { default: step } = (await import(pathToFileURL(inRoot("tools/steps", file)).href)) as { default: Step };
    if (only && step.name !== only) continue;
    const stamp = join(stamps, step.name);
    const now = fingerprint(step);
    const fresh = existsSync(stamp) && readFileSync(stamp, "utf8") === now;
    if (fresh && step.outputs.every((output) => existsSync(inRoot(output)))) continue;
    await step.run();
    writeFileSync(stamp, now);
    console.log(`${step.name}: ${((performance.now() - start) / 1000).toFixed(1)} s`);
  } catch (error) {
    console.error(`${file}: ${error instanceof Error ? error.message : error}`);
    failed.push(file);
  }
}
if (failed.length > 0) process.exit(1);
