// Brings a fresh checkout to the point where everything runs: packages first, then all generated files.
import { spawnSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";
import { fileURLToPath } from "node:url";

const root = fileURLToPath(new URL("..", import.meta.url));

function run(command, args) {
  const { status } = spawnSync(command, args, { cwd: root, stdio: "inherit", shell: process.platform === "win32" });
  // The status is null when a signal ended the command or it could not start, and that counts as
  // 1. Leaving here keeps the generators from running on a failed install.
  if (status !== 0) process.exit(status ?? 1);
}

const installed = `${root}/node_modules/.package-lock.json`;
// npm writes its hidden lockfile when it installs, so a newer package-lock.json, as after a pull,
// means that the packages are out of date.
if (!existsSync(installed) || statSync(installed).mtimeMs < statSync(`${root}/package-lock.json`).mtimeMs) {
  console.log("Installing packages; a first start downloads some 400 MB…");
  run("npm", ["ci", "--no-audit", "--no-fund"]);
}
run(process.execPath, [`${root}/node_modules/tsx/dist/cli.mjs`, `${root}/tools/generate.ts`]);
