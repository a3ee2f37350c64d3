// Takes a picture of a scene, a gallery entry or a page of the game:
//   npm run look -- login/LoginModule            a scene with its sample texts
//   npm run look -- List                         an entry of the gallery
//   npm run look -- / login wait:9000            the game, nine seconds after its start, as login.png
//   npm run look -- / name tap:320,910 wait:500  … with taps at stage coordinates, waits and typed texts in between
//   npm run look -- / home enter:9,99902,5000    … as a new player who is given something, past login and creation
//   npm run look -- / phone size:390,844 wait:9000  … in a window of another size
import { mkdirSync } from "node:fs";
import { controlPath } from "@practice/controls.ts";
import { chromium, type Page } from "playwright-core";
import { createServer } from "vite";
import { chromiumArgs, findChromium } from "./chromium.ts";
import { inRoot } from "./step.ts";

const [what = "", as = what.replaceAll(/[^A-Za-z0-9]+/g, "-"), ...steps] = process.argv.slice(2);

async function take(page: Page, step: string): Promise<void> {
  const [verb, value = ""] = step.split(/:(.*)/s);
  if (verb === "tap") {
    const [x = 0, y = 0] = value.split(",").map(Number);
    await page.mouse.click(x, y);
  } else if (verb === "type") {
    await page.keyboard.type(value);
  } else if (verb === "size") {
    const [width = 640, height = 1136] = value.split(",").map(Number);
    await page.setViewportSize({ width, height });
  } else if (verb === "enter") {
    await enter(page, value);
  } else if (verb === "shot") {
    await shoot(page, value);
  } else {
    await page.waitForTimeout(Number(value));
  }
}

/** What a new player presses on the way from the login screen into the game. */
const wayIn = [
  ["Login", "Start_Game_Event"],
  ["CreateCharacter", "Create_Character_Event", { nickname: "刘玄德", sex: 1, role: 1 }],
  ["HangupThree", ""],
] as const;

async function enter(page: Page, rewards: string): Promise<void> {
  await page.evaluate(
    async ([manager, wayIn]) => {
      const { ModuleManager } = await import(manager);
      for (const [view, event, details] of wayIn) {
        while (!ModuleManager.getViewByName(view)?.onStage) await new Promise((done) => setTimeout(done, 100));
        if (event) ModuleManager.getViewByName(view).dispatchEvent(event, details);
      }
    },
    // The page has loaded the same file: this is its own manager.
    ["/src/com/manager/ModuleManager.ts", wayIn] as const,
  );
  if (!rewards) return;
  const body = JSON.stringify(["give", rewards]);
  await page.evaluate(([path, body]) => fetch(path, { method: "POST", body }), [controlPath, body] as const);
}

async function shoot(page: Page, name: string): Promise<void> {
  const file = inRoot("build/look", `${name}.png`);
  await page.screenshot({ path: file });
  console.log(file);
}

mkdirSync(inRoot("build/look"), { recursive: true });
// The practice server takes orders only where tests run.
process.env.VITEST ??= "look";
// A file saved meanwhile must not reload the page.
const server = await createServer({ root: inRoot(), logLevel: "error", server: { port: 0, hmr: false, watch: null } });
await server.listen();
const base = server.resolvedUrls?.local[0] ?? "";
const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
try {
  const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
  page.on("console", (message) => message.type() !== "debug" && console.log(`page: ${message.text()}`));
  page.on("pageerror", (error) => console.error(`page: ${error.stack ?? error.message}`));
  const isGame = what.startsWith("/");
  await page.goto(new URL(isGame ? what : `/gallery.html?show=${what}`, base).href);
  if (!isGame) await page.waitForSelector("body[data-ready]", { timeout: 60_000, state: "attached" });
  for (const step of steps) await take(page, step);
  // Opening effects have ended by then.
  await page.waitForTimeout(800);
  await shoot(page, as);
} finally {
  await browser.close();
  await server.close();
}
