import type { Plugin, ViteDevServer } from "vite";
import "../tools/nodeGlobals.ts";
import type { Practice, startPractice } from "./index.ts";

/** What the practice server answers; everything else never starts it. */
const services = /^\/(serverlist|vercode|notice|recommand|api|charge|practice|version\d)/;

/**
 * Runs the practice server inside the page's own server, so that one command opens a game that can be played.
 * It starts when the first page asks for it, and anew when its code has changed.
 */
export function practiceServer(): Plugin {
  let running: Promise<Practice> | null = null;

  async function start(server: ViteDevServer): Promise<Practice> {
    const code = (await server.ssrLoadModule("/practice/index.ts")) as { startPractice: typeof startPractice };
    const { host } = server.config.server;
    const practice = await code.startPractice({
      host: typeof host === "string" ? host : host ? "0.0.0.0" : "localhost",
      controlled: process.env.VITEST !== undefined,
    });
    server.httpServer?.on("close", () => practice.close());
    return practice;
  }

  return {
    name: "practice-server",
    apply: "serve",
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        if (!services.test(request.url ?? "")) return next();
        running ??= start(server);
        try {
          (await running).httpHandler(request, response, next);
        } catch (error) {
          // Its code doesn't run: the next request tries again.
          running = null;
          next(error);
        }
      });
    },
    async hotUpdate({ file }) {
      if (!running || !file.includes("/practice/")) return;
      const old = running;
      running = null;
      await (await old).close();
    },
  };
}
