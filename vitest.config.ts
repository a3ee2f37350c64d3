import { availableParallelism } from "node:os";
import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { TEST_ZONE } from "./practice/testTime.ts";
import { practiceServer } from "./practice/vitePlugin.ts";
import { chromiumArgs, findChromium } from "./tools/chromium.ts";
import { testBundle } from "./tools/testBundle.ts";
import { testContent } from "./tools/testContent.ts";
import { WholeGameFirst } from "./tools/testOrder.ts";

// For this process, which holds the practice servers of the browser tests, and for the workers.
process.env.TZ = TEST_ZONE;

// Busy machines are slow; a test that passes doesn't wait.
const timeouts = { testTimeout: 600_000, hookTimeout: 600_000, expect: { poll: { timeout: 60_000 } } };

// Projects with the same number run side by side, so the browser tests don't wait while the build is played in real time.
// A single worker would give all files of the Node tests the same modules.
const maxWorkers = Math.max(2, Math.ceil((3 * availableParallelism()) / 4));

export default defineConfig({
  test: {
    sequence: { sequencer: WholeGameFirst },
    projects: [
      {
        extends: "./vite.config.ts",
        test: {
          ...timeouts,
          name: "node",
          environment: "node",
          // Each file has its own modules, without a process for each.
          pool: "vmThreads",
          maxWorkers,
          // What is printed goes straight out. Otherwise a run fails if a worker ends while it hands something on.
          disableConsoleIntercept: true,
          setupFiles: ["./tools/nodeSetup.ts", "./tools/testSetup.ts"],
          include: ["{src,practice,tools,content}/**/*.test.ts"],
          exclude: ["**/*.browser.test.ts"],
        },
      },
      {
        // The client comes in a bundle, so nothing else of it has to be prepared.
        optimizeDeps: { noDiscovery: true },
        publicDir: "build/content",
        resolve: { tsconfigPaths: true },
        plugins: [testContent(), practiceServer(), testBundle()],
        test: {
          ...timeouts,
          name: "browser",
          setupFiles: ["./src/test/pixels.ts", "./tools/testSetup.ts"],
          // Each file has a page and a practice server of its own; one process compiles and serves for all of them.
          maxWorkers,
          include: ["{src,practice,tools,content}/**/*.browser.test.ts"],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 640, height: 1136 },
            provider: playwright({
              launchOptions: { executablePath: await findChromium(), args: chromiumArgs },
              contextOptions: { timezoneId: TEST_ZONE },
            }),
            instances: [{ browser: "chromium" }],
          },
        },
      },
    ],
  },
});
