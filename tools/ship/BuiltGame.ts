import { execFile } from "node:child_process";
import { mkdirSync } from "node:fs";
import { promisify } from "node:util";
import { type Browser, chromium, type Page } from "playwright-core";
import { type PreviewServer, preview } from "vite";
import { type Figure, isOver, MB } from "../bench/figure.ts";
import { chromiumArgs, findChromium } from "../chromium.ts";
import { inRoot } from "../step.ts";

/** Where the build for real servers goes. */
export const outDir = inRoot("build/production");
export const signKey = "the text that this build shares with its servers";

/** Builds as `npm run build` does, with no other settings than these. */
async function build(settings: Record<string, string>): Promise<void> {
  const inherited = Object.entries(process.env).filter(([name]) => !/^(VITE|NODE_ENV)/.test(name));
  const vite = [inRoot("node_modules/vite/bin/vite.js"), "build", "--outDir", outDir];
  await promisify(execFile)(process.execPath, vite, {
    cwd: inRoot(),
    env: { ...Object.fromEntries(inherited), ...settings },
  });
}

const addressOf = (server: PreviewServer): string => server.resolvedUrls!.local[0]!;

/** Of `onScreen.js`. */
declare function placeOf(what: string): { x: number; y: number } | null;

/** What it took from the first request to a login screen that can be used. */
export interface Visit {
  seconds: number;
  /** Those that were not answered from the browser's cache. */
  requests: number;
  bytes: number;
}

const mobileLine = { offline: false, latency: 60, downloadThroughput: 9e6 / 8, uploadThroughput: 1.5e6 / 8 };
/** The game runs in real time here, and a busy machine shows few frames of it. */
const timeout = 240_000;

/**
 * The build for real servers, in a browser on a 4G line. The practice server stands in for them, on another origin than
 * the page. For tests and benchmarks.
 */
export class BuiltGame {
  /** Errors and warnings of the page, and files that it could not get. */
  readonly problems: string[] = [];
  readonly page: Page;
  readonly #browser: Browser;
  /** The page's host, and that of the game's servers and content. */
  readonly #hosts: readonly [PreviewServer, PreviewServer];

  private constructor(hosts: readonly [PreviewServer, PreviewServer], browser: Browser, page: Page) {
    this.#hosts = hosts;
    this.#browser = browser;
    this.page = page;
    page.setDefaultTimeout(timeout);
    page.on("pageerror", (error) => this.problems.push(error.stack ?? error.message));
    page.on("console", (message) => {
      const isOfDriver = message.text().includes("GL Driver Message");
      if (["error", "warning"].includes(message.type()) && !isOfDriver) this.problems.push(message.text());
    });
  }

  static async start(): Promise<BuiltGame> {
    process.env.VITE_SIGN_KEY = signKey;
    mkdirSync(outDir, { recursive: true });
    const serve = (mode: string, headers = {}) =>
      preview({ root: inRoot(), mode, logLevel: "error", build: { outDir }, preview: { port: 0, headers } });
    const policy = { "Content-Security-Policy": "script-src 'self'; worker-src 'self' blob:" };
    const hosts = [await serve("production", policy), await serve("practice")] as const;
    await build({
      VITE_SIGN_KEY: signKey,
      VITE_LOGIN_PLATFORM: "web_pc",
      VITE_CHANNEL_HOST_OTHER: new URL(addressOf(hosts[1])).host,
    });
    const browser = await chromium.launch({ executablePath: await findChromium(), args: chromiumArgs });
    const page = await browser.newPage({ viewport: { width: 640, height: 1136 } });
    for (const file of ["bench/meters.js", "ship/onScreen.js"])
      await page.addInitScript({ path: inRoot("tools", file) });
    return new BuiltGame(hosts, browser, page);
  }

  async close(): Promise<void> {
    await this.#browser.close();
    await Promise.all(this.#hosts.map((it) => it.close()));
  }

  /** Of the page. */
  get address(): string {
    return addressOf(this.#hosts[0]);
  }

  /** Opens the page, the first time with an empty cache. */
  async visit(): Promise<Visit> {
    const { page } = this;
    await page.goto("about:blank");
    const devtools = await page.context().newCDPSession(page);
    await devtools.send("Network.enable");
    await devtools.send("Network.emulateNetworkConditions", mobileLine);
    // Browsers tell pages no sizes of what comes from other hosts, so the devtools count.
    const began = new Map<string, number>();
    const carried: { began: number; bytes: number }[] = [];
    devtools.on("Network.requestWillBeSent", ({ requestId, wallTime }) => began.set(requestId, wallTime * 1000));
    devtools.on("Network.loadingFinished", ({ requestId, encodedDataLength: bytes }) => {
      if (bytes > 0) carried.push({ began: began.get(requestId)!, bytes });
    });
    await page.goto(this.address, { waitUntil: "commit" });
    const shown = await page.waitForFunction(() => placeOf("EnterButton") && performance.now());
    const ms = (await shown.jsonValue()) as number;
    // Requests that begin with the login screen are no part of the way to it.
    await page.waitForLoadState("networkidle");
    await devtools.detach();
    const end = await page.evaluate(
      () => performance.timeOrigin + performance.getEntriesByName("login screen")[0]!.startTime,
    );
    const sizes = carried.filter((it) => it.began < end).map(({ bytes }) => bytes);
    return { seconds: ms / 1000, requests: sizes.length, bytes: sizes.reduce((a, b) => a + b, 0) };
  }

  /** Taps the first of these that is shown, again and again as a player would, until the goal is shown. */
  async tapUntil(goal: string, ...targets: (string | string[])[]): Promise<void> {
    const end = performance.now() + timeout;
    // In one go: a tap after the goal has come could close it again.
    while (!(await this.page.evaluate(`placeOf("${goal}") ?? tapFirst(${JSON.stringify(targets)})`))) {
      if (performance.now() > end) {
        const details = [await this.page.evaluate("shownTexts()"), ...this.problems].join("\n");
        throw new Error(`No ${goal} after taps on ${targets}. The screen reads: ${details}`);
      }
      await this.page.waitForTimeout(400);
    }
  }

  /** From the login screen to the home screen, as a new player. */
  async enter(): Promise<void> {
    await this.tapUntil("PlotFrame", "Close", "EnterButton");
    // The name that is offered may be taken, so each try uses another one.
    await this.tapUntil("BtnNewEvent", "BtnCreate", ["BtnRandom", "BtnConfirm"], "PlotFrame");
  }

  /** Once the pictures of earlier screens have had the time to be released. */
  async picturesAtHome(): Promise<Figure> {
    const figure = { name: "decoded pictures at home", value: Infinity, limit: 70, unit: "MB" };
    // That time begins when a picture has come, which is late on a busy machine.
    for (let tries = 0; tries < 4 && isOver(figure); tries++) {
      await this.page.waitForTimeout(12_000);
      figure.value = (await this.page.evaluate<number>("meters.pictures()")) / MB;
    }
    return figure;
  }
}

/** The figures of a first visit that are the same on every machine. */
export const weightOf = ({ requests, bytes }: Visit): Figure[] => [
  { name: "start: requests", value: requests, limit: 20, unit: "files" },
  { name: "start: download", value: bytes / MB, limit: 2, unit: "MB" },
];
