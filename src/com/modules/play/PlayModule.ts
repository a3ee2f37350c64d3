import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { type HubContent, hostModule, hostWindow } from "@com/modules/controls/hub/HubContent.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";

/** The server lights the boss's dot when he comes, and the tab puts it out. */
function boss(): HubContent {
  const screen = hostWindow("Boss");
  return {
    ...screen,
    open() {
      GlobalModel.instance.redChange(RedSlot.WorldBoss, 0);
      return screen.open();
    },
  };
}

/** The hub of the modes that are played against the game. */
export class PlayModule extends Module {
  readonly model = null;
  readonly view = new HubView({
    title: text("play_play"),
    place: "camp",
    tutorialStep: TutorialStep.TowerOpenPlay,
    tabs: [
      {
        index: 0,
        label: text("play_trialtower"),
        condition: 36,
        slots: [RedSlot.Tower],
        content: hostModule("TrialTower"),
      },
      {
        index: 1,
        label: text("play_explore"),
        condition: 37,
        slots: [RedSlot.Explore],
        content: hostModule("Explore"),
      },
      {
        index: 2,
        label: text("play_dailytreasure"),
        condition: 42,
        slots: [RedSlot.DailyTreasure],
        content: hostModule("DailyTreasure"),
      },
      { index: 8, label: text("play_expedition"), condition: 80, content: hostModule("Expedition") },
      { index: 9, label: text("flyBird_title"), content: hostModule("FlyBirdGame") },
      { index: 10, label: text("boss_title"), condition: 42, slots: [RedSlot.WorldBoss], content: boss() },
    ],
  });
}
