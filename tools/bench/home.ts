// The home screen, on which players spend hours: its work in a frame, and whether it grows.
import { chromium } from "playwright-core";
import { createServer } from "vite";
import { chromiumArgs, findChromium } from "../chromium.ts";
import { inRoot } from "../step.ts";

const module = "/src/com/modules/hangupThree/home.bench.ts";
/**
 * In seconds, like the measured work: about 0.00417.
 */
const quarterFrame = 1 / 60 / 4;
const frames = 3000;

interface Size {
  nodes: number;
  textures: number;
}

/**
 * Plays a minute, measures, plays on and measures the last minute: 60 + 3480 + 60 = 3600 seconds.
 * Comparing two sizes of the same session shows growth, whatever the screen needs to begin with.
 */
export async function run(): Promise<{ name: string; ratio: number; limit: number }[]> {
  const server = await createServer({
    root: inRoot(),
    logLevel: "error",
    server: { port: 0, hmr: false, watch: null },
  });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
  try {
    const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
    const devtools = await page.context().newCDPSession(page);
    // The code goes as a string, so the page does the import. It gets the same module instance
    // each time, which is how `play` continues what `enter` began.
    const call = <T>(code: string): Promise<T> => page.evaluate(`import("${module}").then((it) => it.${code})`);
    const heap = async (): Promise<number> => {
      // Garbage would otherwise count as growth, depending on when the engine last collected.
      await devtools.send("HeapProfiler.collectGarbage");
      return (await devtools.send("Runtime.getHeapUsage")).usedSize;
    };
    // The CPU time of the page's thread in seconds, which other load on the machine does not affect.
    await devtools.send("Performance.enable", { timeDomain: "threadTicks" });
    const worked = async (): Promise<number> => {
      const { metrics } = await devtools.send("Performance.getMetrics");
      return metrics.find((it) => it.name === "TaskDuration")?.value ?? 0;
    };
    await page.goto(server.resolvedUrls?.local[0] ?? "");
    await call("enter()");
    // The order matters: the heap is read after the minute has been played.
    const first = { ...(await call<Size>("play(60)")), heap: await heap() };
    const before = await worked();
    await call(`work(${frames})`);
    // The metric only adds up, hence the difference. 6 seconds over 3000 frames are 0.002 a frame,
    // a ratio of 0.48 to the quarter frame.
    const work = ((await worked()) - before) / frames;
    await call("play(3480)");
    const last = { ...(await call<Size>("play(60)")), heap: await heap() };
    if (process.env.V) console.log({ first, last, work });
    return [
      { name: "home: a frame's work, to a quarter frame", ratio: work / quarterFrame, limit: 1 },
      { name: "home: heap after an hour, to a minute", ratio: last.heap / first.heap, limit: 1.1 },
      { name: "home: nodes after an hour, to a minute", ratio: last.nodes / first.nodes, limit: 1.05 },
      { name: "home: textures after an hour, to a minute", ratio: last.textures / first.textures, limit: 1.05 },
    ];
  } finally {
    // Also after a failure, since an open browser or server would keep the process alive.
    await browser.close();
    await server.close();
  }
}
