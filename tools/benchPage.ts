import { chromium } from "playwright-core";
import { createServer } from "vite";
import { chromiumArgs, findChromium } from "./chromium.ts";
import { inRoot } from "./step.ts";

/** Ours divided by theirs: 1 = equally fast, less is faster. */
export interface Result {
  name: string;
  ratio: number;
  limit: number;
}

/** Two functions that a module exports, with the highest acceptable ratio. */
export interface Pair {
  name: string;
  ours: string;
  theirs: string;
  limit: number;
}

const rounds = 11;

/** Times the functions of a module against each other in a page, after its `start`. */
export async function raceInPage(module: string, pairs: readonly Pair[]): Promise<Result[]> {
  const server = await createServer({
    root: inRoot(),
    logLevel: "error",
    server: { port: 0, hmr: false, watch: null },
  });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
  try {
    const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
    const url = new URL("/bench.html", server.resolvedUrls?.local[0]).href;
    await page.route(url, (route) => route.fulfill({ contentType: "text/html", body: "<body style='height: 100vh'>" }));
    await page.goto(url);
    await page.evaluate(`import("/${module}").then((it) => (bench = it).start())`);

    // The CPU time of the page's thread, which other load on the machine does not affect.
    const devtools = await page.context().newCDPSession(page);
    await devtools.send("Performance.enable", { timeDomain: "threadTicks" });
    const worked = async () => {
      const { metrics } = await devtools.send("Performance.getMetrics");
      return metrics.find((it) => it.name === "TaskDuration")?.value ?? 0;
    };
    const cost = async (what: string) => {
      const before = await worked();
      await page.evaluate(`bench.${what}()`);
      return (await worked()) - before;
    };

    const results: Result[] = [];
    for (const { name, ours, theirs, limit } of pairs) {
      const ratios: number[] = [];
      for (let i = 0; i < rounds; i++) ratios.push((await cost(ours)) / (await cost(theirs)));
      results.push({ name, ratio: ratios.sort((a, b) => a - b)[rounds >> 1]!, limit });
    }
    return results;
  } finally {
    await browser.close();
    await server.close();
  }
}
