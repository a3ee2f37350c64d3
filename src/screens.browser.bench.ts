// Picture memory at a veteran's home, and while every module, activity and scene and some heroes are shown, a second each.

import { GameConfig } from "@com/config/GameConfig.ts";
import { isHome, settings } from "@com/config/settings.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { Image, stage, ticker } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { sleep } from "@test/clock.ts";
import { GameDriver } from "@test/GameDriver.ts";
import { type Figure, MB, pictureMemory } from "@test/measure.ts";
import { traffic } from "@test/traffic.ts";
import { sceneNames, showScene } from "./gallery/show.ts";

async function watch(): Promise<void> {
  for (let i = 0; i < 2; i++) {
    ticker.step(550);
    while (traffic.isBusy || !stage.drawFrame()) await sleep(5);
  }
}

export async function run(): Promise<Figure[]> {
  await new GameDriver().enter({ veteran: true });
  // Twelve fighters stand there, and the pictures of the way in are released by then.
  for (let i = 0; i < 15; i++) await watch();
  const atHome = pictureMemory();
  for (const name of Object.keys(modulePackages) as ModuleName[]) {
    if (isHome(name) && name !== settings.home) continue;
    if (!(await ModuleManager.openByClass(name, { toggle: false }))) throw new Error(`${name} doesn't open.`);
    await watch();
    // Windows replace each other; popups would pile up, and count as shown to the end.
    ModuleManager.closeModelPopup();
  }
  // Their banners are named by code, not by scenes.
  for (const { activityId } of DataManager.PuList!) {
    await openActivity(activityId);
    await watch();
  }
  // Popups need arguments to open; their scenes show their pictures without.
  for (const name of sceneNames) {
    const before = new Set(stage.children);
    await showScene(name);
    await watch();
    for (const scene of stage.children.filter((it) => !before.has(it))) scene.removeSelf();
  }
  // As a player does who leafs through the heroes.
  const body = stage.addChild(new Image());
  for (const { model_id } of DataManager.getRows("JsonHero").slice(0, 30)) {
    body.skin = GameConfig.getHeroBreandImagePath(model_id);
    await watch();
  }
  return [
    { name: "decoded pictures at a veteran's home", value: atHome / MB, limit: 70, unit: "MB" },
    { name: "decoded pictures after every screen", value: pictureMemory() / MB, limit: 150, unit: "MB" },
  ];
}
