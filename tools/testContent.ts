import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import type { Plugin } from "vite";
import project from "../package.json" with { type: "json" };
import { filesIn, packOf, storePacks } from "./ship/storeContent.ts";
import { contentOut } from "./step.ts";

const contentFile = /\.(atlas|jpg|mp3|png|ttf|wav|webp)$/;
const forEver = "max-age=31536000, immutable";

/**
 * Serves the content to the browser tests as hosts do: tables and texts in packs, and everything only once to a browser.
 * Otherwise the page of each test file would ask for some two hundred files.
 */
export function testContent(): Plugin {
  const packs = new Map<string, Buffer>();

  /** Reads all packs, and gives the list in which the client looks for its files. */
  function pack(): Record<string, string> {
    const files = filesIn(contentOut()).flatMap((path) => {
      const name = packOf(path, new Set());
      return name ? [{ pack: name, path, bytes: readFileSync(contentOut(path)) }] : [];
    });
    return storePacks(files, (name, bytes) => {
      const url = `packs/${createHash("sha256").update(bytes).digest("hex").slice(0, 10)}/${name}`;
      packs.set(`/${url}`, bytes);
      return url;
    });
  }

  return {
    name: "test-content",
    enforce: "pre",
    configureServer(server) {
      server.middlewares.use(({ url = "" }, response, next) => {
        if (url === `/version${project.version}.json`) return response.end(JSON.stringify(pack()));
        const bytes = packs.get(url);
        // While tests are watched, the other files may change.
        const isFixed = server.config.server.watch === null && contentFile.test(url);
        if (bytes || isFixed) response.setHeader("Cache-Control", forEver);
        if (bytes) response.end(bytes);
        else next();
      });
    },
  };
}
