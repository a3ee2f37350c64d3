import { appendFileSync, copyFileSync } from "node:fs";
import { resolve } from "node:path";
import { loadEnv, type Plugin } from "vite";
import project from "../../package.json" with { type: "json" };
import { contentOut, inRoot, root } from "../step.ts";
import { mapLicenses } from "./mapLicenses.ts";
import { checkSettings } from "./settings.ts";

const licenses = "licenses.md";

/** What `vite build` does beyond the code: it checks the settings, and stores the content and the credits beside the code. */
export function shipping(): Plugin {
  let to = "";
  return {
    name: "shipping",
    apply: "build",
    config(_, { mode }) {
      const settings = loadEnv(mode, root);
      if (mode === "production") checkSettings(settings);
      return {
        build: {
          // A debug build asks for the files under their plain names.
          copyPublicDir: settings.VITE_DEBUGGER === "1",
          license: { fileName: licenses },
        },
      };
    },
    configResolved(config) {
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
      copyFileSync(inRoot("CREDITS.md"), resolve(to, "CREDITS.md"));
      appendFileSync(resolve(to, licenses), mapLicenses());
      this.info(`${count} content files stored; the channel record must name the version ${project.version}`);
    },
  };
}
