// Takes a picture of a scene, a gallery entry or a page of the game:
//   npm run look -- login/LoginModule        a scene with its sample texts
//   npm run look -- List                     an entry of the gallery
//   npm run look -- "/?open=Arena" arena     any page, under a name of your own
import { mkdirSync } from "node:fs";
import { chromium } from "playwright-core";
import { createServer } from "vite";
import { chromiumArgs, findChromium } from "./chromium.ts";
import { inRoot } from "./step.ts";

const [what = "", as = what.replaceAll(/[^A-Za-z0-9]+/g, "-")] = process.argv.slice(2);
// A file saved meanwhile must not reload the page.
const server = await createServer({ root: inRoot(), logLevel: "error", server: { port: 0, hmr: false, watch: null } });
await server.listen();
const base = server.resolvedUrls?.local[0] ?? "";
const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
try {
  const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
  page.on("console", (message) => message.type() !== "debug" && console.log(`page: ${message.text()}`));
  page.on("pageerror", (error) => console.error(`page: ${error.message}`));
  await page.goto(new URL(what.startsWith("/") ? what : `/gallery.html?show=${what}`, base).href);
  await page.waitForSelector("body[data-ready]", { timeout: 60_000, state: "attached" });
  // Opening effects have ended by then.
  await page.waitForTimeout(800);
  mkdirSync(inRoot("build/look"), { recursive: true });
  const file = inRoot("build/look", `${as}.png`);
  await page.screenshot({ path: file });
  console.log(file);
} finally {
  await browser.close();
  await server.close();
}
