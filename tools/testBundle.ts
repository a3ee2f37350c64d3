import { dirname, resolve } from "node:path";
import { build, type Plugin, type Rolldown, type ViteDevServer } from "vite";
import { inRoot, root } from "./step.ts";

type Files = Map<string, Rolldown.OutputChunk | Rolldown.OutputAsset>;

const base = "/bundled/";
const entry = `${base}tests.js`;
/** A test must get the same copy of it as the page that runs the test. */
const runner = /^vitest(\/|$)/;

/** Cuts the code into files as a shipped build does. */
async function bundle(): Promise<Files> {
  const { output } = (await build({
    root,
    base,
    mode: "test",
    logLevel: "error",
    define: { "import.meta.env.VITE_HOME": "globalThis.testedHome" },
    build: {
      write: false,
      target: "esnext",
      sourcemap: true,
      modulePreload: false,
      minify: false,
      rolldownOptions: {
        input: { tests: inRoot("src/test/files.ts") },
        preserveEntrySignatures: "strict",
        external: runner,
        output: {
          entryFileNames: "[name].js",
          // Names stay as they are, for messages and stacks.
          minify: { compress: false, mangle: false, codegen: { removeWhitespace: true } },
          paths: (id) => (runner.test(id) ? base + id : id),
          sourcemapPathTransform: (source, map) => resolve(dirname(map), source),
        },
      },
    },
  })) as Rolldown.RolldownOutput;
  return new Map(output.map((file) => [base + file.fileName, file]));
}

/** With these the test runner finds the source of each line in a stack. */
async function addSourceMaps({ environments }: ViteDevServer, files: Files): Promise<void> {
  for (const [url, file] of files) {
    if (file.type !== "chunk") continue;
    const module = await environments.client.moduleGraph.ensureEntryFromUrl(url);
    module.transformResult = { code: file.code, map: file.map, etag: "" };
  }
}

/**
 * Serves the browser tests, and the client with them, in about a hundred files. Otherwise each page would load two
 * thousand modules, one by one.
 */
export function testBundle(): Plugin {
  let files: Promise<Files> | null = null;
  return {
    name: "test-bundle",
    enforce: "pre",
    resolveId: (id) => (id.startsWith(base) ? id : null),
    load(id) {
      if (id.startsWith(base)) return `export * from "${id.slice(base.length)}";`;
      if (!id.endsWith(".browser.test.ts")) return null;
      const path = id.slice(root.length - 1);
      // A build has one of the two home screens. Tests of the older one bear its name.
      const home = path.includes("/olderHome.") ? "Hangup" : "HangupThree";
      return `globalThis.testedHome = "${home}";
const { files } = await import(/* @vite-ignore */ "${entry}"); await files["${path}"]();`;
    },
    transform: {
      order: "post",
      // Nobody reads the source maps of the test runner, and each page would load them with its modules.
      handler: (code, id) => (id.includes("/node_modules/") ? { code, map: { mappings: "" } } : null),
    },
    configureServer(server) {
      server.middlewares.use(async ({ url = "" }, response, next) => {
        const path = url.split("?")[0]!;
        if (!path.startsWith(base) || runner.test(path.slice(base.length))) return next();
        try {
          files ??= bundle().then(async (made) => {
            await addSourceMaps(server, made);
            return made;
          });
          const file = (await files).get(path);
          if (!file) return next();
          response.setHeader("Content-Type", path.endsWith(".css") ? "text/css" : "text/javascript");
          response.setHeader("Cache-Control", path === entry ? "no-cache" : "max-age=31536000, immutable");
          response.end(file.type === "chunk" ? file.code : file.source);
        } catch (error) {
          next(error);
        }
      });
    },
    hotUpdate() {
      files = null;
    },
  };
}
