import type { Rolldown } from "vite";

type CodeSplitting = Exclude<Rolldown.OutputOptions["codeSplitting"], boolean | undefined>;

/** Loaded by their own features when they are needed, and too large to come before. */
const late = /\/(surfaces\/WebMap\.ts|puList\/screens\/)/;

/** Tests are bundled with the client, and have files of their own. */
const inSources = (id: string): string =>
  /^.*\/src\/((?:com|generated)\/.*(?<!\.(?:test|fixture)\.ts))$/.exec(id.replaceAll("\\", "/"))?.[1] ?? "";

function featureOf(id: string): string | null {
  const path = inSources(id);
  return late.test(path) ? null : (/^com\/modules\/(\w+)\//.exec(path)?.[1] ?? null);
}

/**
 * How the code is cut into files. Left alone, the bundler makes one for each popup and each widget that two of them
 * share, and a screen takes up to twenty requests. A group also takes what its files import, unless an earlier one has
 * it, so no file depends on a later one.
 */
export const chunks: CodeSplitting = {
  groups: [
    { name: "pixi", test: /node_modules[\\/]pixi\.js/ },
    { name: "core", tags: ["$initial"] },
    { name: "login", test: /LoginModule\.ts$/ },
    // These may be shown before the tables have come.
    { name: "alerts", test: (id) => inSources(id).startsWith("com/modules/controls/alerts/") },
    {
      name: "shared",
      test: (id) =>
        featureOf(id) === "controls" || /^(com\/(?!modules)|generated\/(?!ui\/(?!controls)))/.test(inSources(id)),
    },
    { name: featureOf, debugName: "features" },
  ],
};
