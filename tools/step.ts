import { join } from "node:path";
import { fileURLToPath } from "node:url";

/** One generator: reads `inputs`, writes `outputs`. It runs again only when an input has changed. */
export interface Step {
  name: string;
  /** Files and folders, relative to the project; the step's own source belongs here too. */
  inputs: string[];
  /** What it writes; a missing one makes it run. */
  outputs: string[];
  run(): Promise<void> | void;
}

export const root = fileURLToPath(new URL("..", import.meta.url));

export const inRoot = (...parts: string[]): string => join(root, ...parts);

/** Where everything lies that the client downloads while it runs. */
export const contentOut = (...parts: string[]): string => inRoot("build/content", ...parts);
