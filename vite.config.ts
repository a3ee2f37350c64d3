import { fileURLToPath } from "node:url";
import { defineConfig } from "vite";
import { practiceServer } from "./practice/vitePlugin.ts";
import { storedContent } from "./tools/storeContent.ts";

const path = (relative: string): string => fileURLToPath(new URL(relative, import.meta.url));

export default defineConfig({
  publicDir: "build/content",
  resolve: {
    alias: [
      { find: /^@engine$/, replacement: path("src/engine/index.ts") },
      { find: /^@com\//, replacement: `${path("src/com")}/` },
      { find: /^@generated\//, replacement: `${path("src/generated")}/` },
    ],
  },
  plugins: [practiceServer(), storedContent()],
  // Named here, because a package found only while a test runs would reload the page under it.
  optimizeDeps: {
    include: [
      "pixi.js",
      "@tweenjs/tween.js",
      "@bufbuild/protobuf/wire",
      "@noble/hashes/hmac.js",
      "@noble/hashes/sha2.js",
      "@noble/hashes/utils.js",
    ],
  },
  build: { target: "es2022" },
});
