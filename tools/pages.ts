import { chromium, type Page } from "playwright-core";
import { createServer } from "vite";
import { TEST_ZONE } from "../practice/testTime.ts";
import { chromiumArgs, findChromium } from "./chromium.ts";
import { inRoot } from "./step.ts";

/** Serves the project with a practice server that the driver can control, and starts a browser for its pages. */
export async function servePages() {
  // The practice server accepts control calls only under test.
  process.env.VITEST ??= "tool";
  process.env.TZ = TEST_ZONE;
  // A file saved meanwhile must not reload the page.
  const options = { port: 0, hmr: false, watch: null };
  const server = await createServer({ root: inRoot(), logLevel: "error", server: options });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
  return {
    urlOf: (file: string): string => new URL(`/${file}`, server.resolvedUrls?.local[0]).href,
    /** A page on a new device, whose console is printed. */
    async newPage(): Promise<Page> {
      const page = await browser.newPage({ viewport: { width: 640, height: 1136 }, timezoneId: TEST_ZONE });
      page.on("console", (message) => message.type() !== "debug" && console.log(`page: ${message.text()}`));
      page.on("pageerror", (error) => console.error(`page: ${error.message}`));
      return page;
    },
    async close(): Promise<void> {
      await browser.close();
      await server.close();
    },
  };
}
