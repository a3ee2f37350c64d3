import { readFileSync } from "node:fs";
import { join } from "node:path";
import { resolveConfig } from "vite";
import { beforeAll, expect, test } from "vitest";
import { isOver } from "../bench/figure.ts";
import { runInPage } from "../bench/runInPage.ts";
import { inRoot } from "../step.ts";
import { BuiltGame, outDir, signKey, weightOf } from "./BuiltGame.ts";
import { checkSettings } from "./settings.ts";
import { filesIn } from "./storeContent.ts";

/** The first build compresses all pictures. */
const timeout = 600_000;

let game: BuiltGame;
beforeAll(async () => {
  game = await BuiltGame.start();
  return () => game.close();
}, timeout);

test("the built game is light, and the tutorial leads a new player to a first win", { timeout }, async () => {
  const downloads: string[] = [];
  game.page.on("request", (request) => downloads.push(request.url()));
  const weight = weightOf(await game.visit());
  await game.enter();
  const pictures = await game.picturesAtHome();
  // The tutorial leads to the fight, and the win brings the level with the new player's gift.
  await game.tapUntil("BtnAuto", "Outline", "Skip", "DialogueFrame", "GuideDescItemRender", "CloseTips");
  // On a slow machine the lesson on skills comes before the tap that would switch to automatic fighting.
  await game.tapUntil("Receive", "Outline", "GuideDescItemRender", "CloseTips", "Tstext", "手动");
  expect(game.problems).toEqual([]);
  expect(
    downloads.filter((url) => /assets\/hangup-|BigMap/.test(url)),
    "files of the older home",
  ).toEqual([]);
  expect(
    downloads.filter((url) => /assets\/WebMap-/.test(url)),
    "the map library",
  ).toEqual([]);
  // One for each feature and a few for all, not one for each popup and widget.
  expect(downloads.filter((url) => url.endsWith(".js")).length, "files of code").toBeLessThan(20);
  expect([...weight, pictures].filter(isOver)).toEqual([]);

  // A file that the bundler has put in a wrong order fails as soon as it runs.
  const files = filesIn(outDir).filter((path) => !path.startsWith("content/"));
  const code = files.filter((it) => it.endsWith(".js") && !it.includes("worker"));
  for (const file of code) await game.page.evaluate(`import("/${file}").then(() => {})`);
  expect(game.problems).toEqual([]);

  const all = files.map((path) => readFileSync(join(outDir, path), "utf8")).join("\n");
  const ofPractice = ["practice-only", "练习玩家", "练习服务器", "practice/control", "gallery"];
  expect([signKey, ...ofPractice].filter((text) => all.includes(text))).toEqual([signKey]);
});

test("whoever waits for the servers reads above the stage what can be done", { timeout }, async () => {
  const { page } = game;
  let answer = (): void => {};
  const answered = new Promise<void>((done) => {
    answer = done;
  });
  await page.route(/serverlist\/channel/, (route) => answered.then(() => route.continue()));
  await page.goto(game.address, { waitUntil: "commit" });
  await page.waitForSelector("canvas");
  // It could be tapped, so nothing covers it.
  await page.click("#waiting a", { trial: true });
  answer();
  await page.waitForSelector("#waiting", { state: "detached" });
  await game.tapUntil("EnterButton", "Close");
});

test("the pictures of all screens don't add up", { timeout }, async () => {
  expect((await runInPage(inRoot("src/screens.browser.bench.ts"))).filter(isOver)).toEqual([]);
});

test("a preview leaves the release in dist/ as it was", async () => {
  const { build } = await resolveConfig({ root: inRoot(), mode: "practice" }, "build");
  expect(build.outDir).not.toBe("dist");
});

test.each([
  [{}, /VITE_SIGN_KEY.*VITE_CHANNEL_HOST_CORVANE/s],
  [{ VITE_SIGN_KEY: "x", VITE_CHANNEL_HOST_CORVANE: "x", VITE_LOGIN_PLATFORM: "pellum_h5" }, /HOST_PELLUM/],
  [{ VITE_SIGN_KEY: "", VITE_CHANNEL_HOST_CORVANE: "x" }, /VITE_SIGN_KEY/],
])("a build for real servers with %o names what is missing", (settings, message) => {
  expect(() => checkSettings(settings)).toThrow(message);
});
