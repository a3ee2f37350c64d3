import { join } from "node:path";
import { fileURLToPath } from "node:url";

/**
 * One generator: reads `inputs`, writes `outputs`. It runs again only when an input or the code that it imports has
 * changed. Steps run side by side, so none may read what another writes.
 */
export interface Step {
  name: string;
  /** Files and folders that it reads without importing them, relative to the project. */
  inputs: string[];
  /** What it writes; a missing one makes it run. */
  outputs: string[];
  run(): Promise<void> | void;
}

/** What is remembered of a step's last run. */
export interface Stamp extends Omit<Step, "run"> {
  /** The step's file and all that it imports. */
  code: string[];
  hash: string;
}

export const root = fileURLToPath(new URL("..", import.meta.url));

export const inRoot = (...parts: string[]): string => join(root, ...parts);

/** Where everything lies that the client downloads while it runs. */
export const contentOut = (...parts: string[]): string => inRoot("build/content", ...parts);
