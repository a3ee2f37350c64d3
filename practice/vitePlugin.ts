import type { Plugin, ViteDevServer } from "vite";
import "../tools/nodeGlobals.ts";
import type { Practice, startPractice } from "./index.ts";

/** The paths that the practice server answers; other requests never start it. */
const services = /^\/(serverlist|vercode|notice|recommand|api|charge|practice\/control|version\d)/;
const isTest = process.env.VITEST !== undefined;

/**
 * Runs the practice server inside the page's own server, so that one command opens a game that can be played.
 * It starts when the first page asks for it, and again when its code has changed. Tests that run side by side each have
 * one of their own.
 */
export function practiceServer(): Plugin {
  const running = new Map<string, Promise<Practice>>();

  async function start(server: ViteDevServer): Promise<Practice> {
    const code = (await server.ssrLoadModule("/practice/index.ts")) as { startPractice: typeof startPractice };
    const { host } = server.config.server;
    return code.startPractice({
      host: typeof host === "string" ? host : host ? "0.0.0.0" : "localhost",
      controlled: isTest,
    });
  }

  async function stop(): Promise<void> {
    const all = [...running.values()];
    running.clear();
    for (const practice of await Promise.allSettled(all)) {
      if (practice.status === "fulfilled") await practice.value.close();
    }
  }

  return {
    name: "practice-server",
    apply: "serve",
    configureServer(server) {
      server.httpServer?.on("close", stop);
      server.middlewares.use(async (request, response, next) => {
        if (!services.test(request.url ?? "")) return next();
        const page = isTest ? (request.headers.referer ?? "") : "";
        const practice = running.get(page) ?? start(server);
        running.set(page, practice);
        try {
          (await practice).httpHandler(request, response, next);
        } catch (error) {
          // The server's code failed to load: the next request tries again.
          running.delete(page);
          next(error);
        }
      });
    },
    async hotUpdate({ file }) {
      if (!file.includes("/practice/") || this.environment.name !== "ssr") return;
      // Handlers register when their file is run, so all files must run again, not only the changed one.
      this.environment.moduleGraph.invalidateAll();
      await stop();
    },
  };
}
