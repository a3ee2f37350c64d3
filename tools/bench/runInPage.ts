/*
 * Serves the project, opens the benchmark page in Chromium and has it import the given file, whose
 * `run` returns the figures. What a page can't learn about itself, its thread's CPU time and its
 * heap after a collection, it asks for through two exposed functions that query DevTools. Server
 * and browser serve one file and are closed after it, also when it fails.
 */
import { relative, sep } from "node:path";
import { chromium } from "playwright-core";
import { createServer } from "vite";
import { chromiumArgs, findChromium } from "../chromium.ts";
import { inRoot, root } from "../step.ts";
import type { Figure } from "./figure.ts";

/** Runs a benchmark in a page of its own, with a practice server and what `src/test/measure.ts` needs. */
export async function runInPage(file: string): Promise<Figure[]> {
  // The practice server takes orders only where tests run.
  process.env.VITEST ??= "bench";
  // Port 0 takes any free port. Without hot reload or watching, a saved file can't disturb a
  // measurement.
  const server = await createServer({ root, logLevel: "error", server: { port: 0, hmr: false, watch: null } });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
  try {
    const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
    const devtools = await page.context().newCDPSession(page);
    await devtools.send("Performance.enable", { timeDomain: "threadTicks" });
    await page.exposeFunction("threadTime", async () => {
      const { metrics } = await devtools.send("Performance.getMetrics");
      // DevTools gives seconds, the page gets milliseconds.
      return metrics.find((it) => it.name === "TaskDuration")!.value * 1000;
    });
    await page.exposeFunction("heapBytes", async () => {
      await devtools.send("HeapProfiler.collectGarbage");
      const { usedSize, backingStorageSize } = await devtools.send("Runtime.getHeapUsage");
      // The backing storage holds the contents of array buffers, which lie outside the script
      // heap.
      return usedSize + backingStorageSize;
    });
    // Must come before `goto`, since it applies to pages loaded afterwards.
    await page.addInitScript({ path: inRoot("tools/bench/meters.js") });
    await page.goto(new URL("/tools/bench/page.html", server.resolvedUrls!.local[0]).href);
    // The `await` is needed: without it `finally` would close the browser while the benchmark
    // runs. The figures cross over as plain data.
    return await page.evaluate(`import("/${relative(root, file).replaceAll(sep, "/")}").then((it) => it.run())`);
  } finally {
    await browser.close();
    await server.close();
  }
}
