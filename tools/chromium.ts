import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import serverlessChromium from "@sparticuz/chromium";

/** A browser without a graphics card still draws with WebGL 2; sounds may start before the first touch. */
export const chromiumArgs = [
  "--no-sandbox",
  "--use-gl=angle",
  "--use-angle=swiftshader",
  "--enable-unsafe-swiftshader",
  "--ignore-gpu-blocklist",
  "--autoplay-policy=no-user-gesture-required",
];

const commands = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];
const places = [
  "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
  "/Applications/Chromium.app/Contents/MacOS/Chromium",
  join(process.env.PROGRAMFILES ?? "", "Google/Chrome/Application/chrome.exe"),
];

/** The browser for tests and pictures: the machine's own Chromium or Chrome, else the one that comes as a package. */
export async function findChromium(): Promise<string> {
  const onPath = (process.env.PATH ?? "").split(delimiter).flatMap((folder) => commands.map((it) => join(folder, it)));
  const installed = [...onPath, ...places].find((file) => existsSync(file));
  return installed ?? (await serverlessChromium.executablePath());
}
