/*
 * Plays the hubs in a running game and checks which tabs are listed, which content is on the stage
 * and which red dots show. The tests share one game, entered before the first, so each ends by
 * closing what it has opened. The last one builds its own `HubView` around contents that merely
 * note in a set whether they are open.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { BattleType } from "@com/global/areas/battles.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import type * as battle from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { HubView } from "./HubView.ts";

/**
 * Needs the game's tables to be loaded, and throws if the row is absent.
 */
const levelOf = (condition: number): number => DataManager.getJsonItem("JsonOpenConditions", condition)!.open_point;

beforeAll(() => game.enter({ veteran: true }));

test("both hubs open from the home screen, and follow jumps", async () => {
  await game.tap("玩法");
  const play = await game.screen("Play");
  expect(play.tabs.listed.map((it) => it.index)).toEqual([0, 1, 2, 8, 9, 10]);
  const home = await game.screen("HangupThree");
  home.navigation.ordinaryGotoModel("Battlefield", 4);
  const battlefield = await game.screen("Battlefield");
  expect(battlefield.tabs.listed.map((it) => it.index)).toEqual([1, 3, 4, 5, 6, 7]);
  // Play has left the stage, which selects null, hence -1. The jump to 4 was used up by `start`,
  // which resets `gotoModuleType` to -1.
  expect([play.currentIndex, battlefield.currentIndex, GlobalModel.instance.gotoModuleType]).toEqual([-1, 4, -1]);
  // No tab has index 99: `findIndex` gives -1, raised to position 0, where the tab with index 1
  // stands.
  home.navigation.ordinaryGotoModel("Battlefield", 99);
  expect(battlefield.currentIndex).toBe(1);
  await game.tap("HubView/BtnBack");
  expect(battlefield.onStage).toBe(false);
});

test("the red dot of a tab that is out of view shows on the sign for more", async () => {
  GlobalModel.instance.redChange(RedSlot.WorldBoss, 1);
  await game.tap("玩法");
  await game.sees("More/Red");
  await game.sees("TabList/世界首领");
  await game.gone("More");
  await game.tap("HubView/BtnBack");
});

test("a hosted module gives way to the next tab's, and closes with the hub", async () => {
  const { navigation } = await game.screen("HangupThree");
  navigation.ordinaryGotoModel("Battlefield", 3);
  const arena = await game.screen("Arena");
  await game.tap("TabList/Tab4");
  const ranked = await game.screen("RankMatch");
  expect(arena.onStage).toBe(false);
  await game.tap("HubView/BtnBack");
  await game.until(() => !ranked.onStage);
});

test("a popup that opens while a tab's content is loading stays in front of it", async () => {
  await game.tap("BtnFast");
  await game.sees("HangupThreeFastView");
  await game.open("Play");
  await game.screen("TrialTower");
  await game.tap("HangupThreeFastView/Close");
  await game.tap("HubView/BtnBack");
});

test("a page that has arrived during a battle doesn't cover where the player has gone from there", async () => {
  const { registerModule } = ModuleManager;
  await registerModule("Mission");
  // Does nothing until the spy below has been called and puts the promise's `resolve` here, so the
  // jump must come before `arrive()`.
  let arrive = (): void => {};
  vi.spyOn(ModuleManager, "registerModule").mockImplementationOnce(async (...args) => {
    await new Promise<void>((resolve) => (arrive = resolve));
    return registerModule(...args);
  });
  const { navigation } = await game.screen("HangupThree");
  navigation.ordinaryGotoModel("Play", 8);
  await game.player.area<typeof battle>("battle").startFight(BattleType.Arena, 0, "", "");
  await game.fight(null);
  arrive();
  await game.settle();
  gotoModule("Mission");
  await game.screen("Mission");
  await game.settle();
  // Mission alone. Leaving Play closed its tab's content, which cleared `isWanted`, so the page
  // that was waiting for the end of the battle no longer opens.
  expect(game.openModules().size).toBe(1);
  await game.closeAll();
});

test("tabs come with the level, show red dots, and have one content open at a time", async () => {
  const shown = new Set<string>();
  const tab = (index: number, label: string, condition: number) => ({
    index,
    label,
    condition,
    slots: [RedSlot.Tower],
    content: {
      name: "Play" as const,
      // The body of an async function runs at once up to its first await, so the set changes as
      // soon as the tab is selected.
      open: async () => shown.add(label),
      close: () => shown.delete(label),
      isShown: () => shown.has(label),
    },
  });
  const { userValue } = DataManager;
  const hub = new HubView({ title: "", place: "camp", usual: 2, tabs: [tab(1, "甲", 36), tab(2, "乙", 83)] });
  userValue.level = levelOf(36);
  userValue.ext_icon[RedSlot.Tower] = 0;
  ModuleManager.openByView(hub);
  await game.gone("Tab1/Red");
  // The usual tab 2 is not listed at this level, so the first one opens instead.
  expect([hub.tabs.listed.length, ...shown]).toEqual([1, "甲"]);

  userValue.ext_icon[RedSlot.Tower] = 1;
  // Writing to `ext_icon` redraws nothing by itself; the event does.
  GlobalModel.instance.dispatchEvent("TypeRedDisplay");
  await game.sees("Tab1/Red");
  userValue.level = levelOf(83);
  hub.tabs.relist();
  await game.tap("Tab2");
  expect([...shown]).toEqual(["乙"]);
  // Stands for content closed by its own button: tab 2 is still the current one, but no longer
  // shown, so a tap opens it again.
  shown.clear();
  await game.tap("Tab2");
  expect([...shown]).toEqual(["乙"]);
  hub.close();
  expect([...shown]).toEqual([]);
});
