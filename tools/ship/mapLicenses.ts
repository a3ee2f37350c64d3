import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import map from "maplibre-gl/package.json" with { type: "json" };
import { inRoot } from "../step.ts";

/**
 * The notices of the libraries inside MapLibre, which comes as one file, so that the bundler sees none of them. They
 * have the form of the bundler's own list.
 */
export function mapLicenses(): string {
  const names = Object.keys(map.dependencies).filter((name) => !name.startsWith("@types/"));
  return names
    .map((name) => {
      const folder = inRoot("node_modules", name);
      const { version, license } = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));
      const file = readdirSync(folder).find((it) => /^licen[cs]e/i.test(it)) ?? "README.md";
      const text = readFileSync(join(folder, file), "utf8");
      // A library without such a file has a last chapter about it.
      return `\n## ${name} - ${version} (${license})\n\n${text.slice(Math.max(0, text.search(/^## License/m)))}`;
    })
    .join("\n");
}
