import { type Plugin, runnerImport } from "vite";
import type { startPractice } from "./index.ts";

/** Lets `vite preview` stand in for the static host, with its cache rules, and in practice for the game's servers. */
export function practicePreview(): Plugin {
  return {
    name: "practice-preview",
    async configurePreviewServer({ config, httpServer, middlewares }) {
      middlewares.use(({ url = "" }, response, next) => {
        const isHashed = /^\/(assets|content)\//.test(url);
        response.setHeader("Cache-Control", isHashed ? "max-age=31536000, immutable" : "no-cache");
        next();
      });
      if (config.mode !== "practice") return;
      const { module } = await runnerImport<{ startPractice: typeof startPractice }>("/practice/index.ts", {
        root: config.root,
        resolve: { tsconfigPaths: true },
      });
      const { host } = config.preview;
      const practice = await module.startPractice({
        host: typeof host === "string" ? host : host ? "0.0.0.0" : "localhost",
      });
      httpServer.on("close", () => practice.close());
      middlewares.use((request, response, next) => {
        // The build has its own list of stored names.
        if (request.url?.startsWith("/version")) next();
        else practice.httpHandler(request, response, next);
      });
    },
  };
}
