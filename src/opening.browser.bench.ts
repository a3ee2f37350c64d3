// How long the page stands still while a main screen opens for the first time. Its files have come before: their
// download leaves the page alive.

import { loadClass } from "@com/manager/CodePackage.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { ModuleName } from "@com/manager/ModuleName.ts";
import { modulePackages } from "@generated/modules.ts";
import { GameDriver } from "@test/GameDriver.ts";
import { costOf, type Figure } from "@test/measure.ts";

const screens: ModuleName[] = ["Formation", "Bag", "Gashapon", "Mission"];

export async function run(): Promise<Figure[]> {
  const game = new GameDriver();
  await game.enter({ veteran: true });
  const costs: number[] = [];
  for (const name of screens) {
    await loadClass(modulePackages[name]);
    await game.settle(500);
    costs.push(await costOf(() => ModuleManager.openByClass(name, { toggle: false })));
    await game.settle(500);
    CustomPopUpManager.removePopUp(ModuleManager.getViewByName(name)!);
  }
  return [{ name: "longest freeze when a main screen opens", value: Math.max(...costs), limit: 200, unit: "ms" }];
}
