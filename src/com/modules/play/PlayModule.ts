import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";
import { tabsOf } from "@com/modules/controls/hub/hubs.ts";

/** The hub of the modes that are played against the game. */
export class PlayModule extends Module {
  readonly model = null;
  readonly view = new HubView({
    title: text("play_play"),
    place: "camp",
    tutorialStep: TutorialStep.TowerOpenPlay,
    tabs: tabsOf("Play"),
  });
}
