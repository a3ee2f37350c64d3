// Runs one generator in a process of its own, and tells the parent what it reads and writes: `runStep.ts <file>`.
import { pathToFileURL } from "node:url";
import { fingerprint, withImports } from "./sources.ts";
import { inRoot, type Stamp, type Step } from "./step.ts";

const file = process.argv[2]!;
const code = withImports(file);
// Taken before the work, so that a file that is edited meanwhile makes the step run again.
const codeHash = fingerprint(code);
try {
  const { default: step } = (await import(pathToFileURL(inRoot(file)).href)) as { default: Step };
  const { name, inputs, outputs } = step;
  const stamp: Stamp = { name, code, inputs, outputs, hash: codeHash + fingerprint(inputs) };
  await step.run();
  process.send?.(stamp);
} catch (error) {
  console.error(`${file}: ${error instanceof Error ? error.message : error}`);
  process.exit(1);
}
