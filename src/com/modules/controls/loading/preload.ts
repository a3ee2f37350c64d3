// What the game needs once the player is in it. It arrives while the login screen is shown, so the time until that
// screen doesn't depend on how much the features weigh.

import { GameConfig } from "@com/config/GameConfig.ts";
import { settings } from "@com/config/settings.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { retry } from "@com/utils/retry.ts";
import { loader, Owner } from "@engine";
import { bringsOwnFont } from "./startUpSteps.ts";

const sounds = ["normal_button", "levelup", "get_award", "qianghua", "evolution", "battle_buttom"];
const numberFonts = ["greennumfont", "rednumfont", "yellownumfont"];

/** The screens that come first, and those that must not miss a push. */
const firstModules = (): ModuleName[] =>
  GameConfig.isMiniGame ? ["Battle", "PuList"] : ["Battle", "PuList", "Formation", "Shop", settings.home, "Chat"];

/** Without this module the server's battles would come to nobody, also those that have cost something. */
const needed = "Battle";

/** Milliseconds for which the first screens may keep a player from entering the game. */
const PATIENCE = 20_000;

let finished = Promise.resolve();

async function loadFonts(): Promise<void> {
  const paths = numberFonts.map((name) => GameConfig.getFntPath(name));
  const { failed } = await loader.load(bringsOwnFont() ? paths : [...paths, "py.ttf"]);
  if (failed.length > 0) throw new Error(`Fonts are missing: ${failed.join(", ")}`);
}

async function loadAll(): Promise<void> {
  // A module that fails here is asked for again when it is opened, and keeps nobody from the rest.
  await Promise.all([...firstModules().map(JSManager.prefetch), retry(loadFonts, 3).catch(console.warn)]);
  void loader.load(sounds.map((name) => GameConfig.getSoundPath(name)));
  for (const name of firstModules()) await ModuleManager.registerModule(name, false);
}

export function startPreload(): void {
  finished = Promise.race([loadAll(), new Promise<void>((done) => new Owner().after(PATIENCE, done))]);
}

/**
 * The connection to the game server waits for this, but not for ever: only the battles must be there. False if the game
 * can't begin yet, of which the player is told.
 */
export async function preloaded(): Promise<boolean> {
  await finished;
  return (await ModuleManager.registerModule(needed)) !== null;
}
