import { defineConfig } from "vite";
import { practicePreview } from "./practice/preview.ts";
import { practiceServer } from "./practice/vitePlugin.ts";
import { chunks } from "./tools/ship/chunks.ts";
import { shipping } from "./tools/ship/plugin.ts";

export default defineConfig(({ mode }) => ({
  publicDir: "build/content",
  resolve: { tsconfigPaths: true },
  plugins: [practiceServer(), practicePreview(), shipping()],
  // A package found only while tests run would reload their pages, and may leave one waiting for ever.
  optimizeDeps: {
    entries: ["*.html"],
    include: [
      "pixi.js",
      "pixi.js/unsafe-eval",
      "@tweenjs/tween.js",
      "@noble/hashes/hmac.js",
      "@noble/hashes/sha2.js",
      "@noble/hashes/utils.js",
      "maplibre-gl",
      "maplibre-gl/dist/maplibre-gl-worker.mjs",
    ],
  },
  // Else the map's worker, which claims to have no side effects, would be left out of its own file.
  worker: { rolldownOptions: { treeshake: false } },
  build: {
    // What lies in `dist/` may be uploaded.
    outDir: mode === "practice" ? "build/practice" : "dist",
    // The README names them. Older ones lack private methods or the map's WebGL 2.
    target: mode === "test" ? "esnext" : ["chrome84", "safari15", "firefox90"],
    // The largest is the map library, which is downloaded only when the map is opened.
    chunkSizeWarningLimit: 1150,
    rolldownOptions: {
      output: { codeSplitting: chunks },
      // The registry of popups imports all of them alike, also those that are part of every start. The first build
      // compresses all pictures, which takes its time.
      checks: { ineffectiveDynamicImport: false, bundlerTimings: false },
    },
  },
}));
