import { resolve } from "node:path";
import type { Plugin } from "vite";
import project from "../../package.json" with { type: "json" };
import { contentOut, inRoot } from "../step.ts";
import { checkSettings } from "./settings.ts";

/** What `vite build` does beyond the code: it checks the settings, and stores the content beside the code. */
export function shipping(): Plugin {
  let to = "";
  return {
    name: "shipping",
    apply: "build",
    configResolved(config) {
      if (config.mode === "production") checkSettings(config.env);
      // A debug build asks for the files under their plain names.
      config.build.copyPublicDir = config.env.VITE_DEBUGGER === "1";
      to = resolve(config.root, config.build.outDir);
    },
    async writeBundle() {
      // The development server never needs these.
      const [{ compressPictures }, { storeContent }] = await Promise.all([
        import("./webp.ts"),
        import("./storeContent.ts"),
      ]);
      const compressed = inRoot("build/compressed");
      await compressPictures(contentOut(), compressed);
      const count = Object.keys(storeContent(contentOut(), to, project.version, compressed)).length;
      this.info(`${count} content files stored; the channel record must name the version ${project.version}`);
    },
  };
}
