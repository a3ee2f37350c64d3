import type { Entry } from "./entry.ts";

/** Each file brings one entry, or several that belong together. */
const files = import.meta.glob<Entry | Entry[]>("./entries/*.ts", { eager: true, import: "default" });
export const entries = Object.values(files)
  .flat()
  .sort((a, b) => a.name.localeCompare(b.name));
