import { Module } from "@com/base/Module.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { type HubContent, hostModule, hostPopup } from "@com/modules/controls/hub/HubContent.ts";
import { HubView } from "@com/modules/controls/hub/HubView.ts";

const ARENA_TICKET = 19001;

/** The list of nearby battles, and the map that it may have opened above itself. */
function world(): HubContent {
  const list = hostPopup("WorldFalsePopup", true);
  return {
    ...list,
    close() {
      if (hooks.worldMap.isShown()) hooks.worldMap.hide();
      list.close();
    },
  };
}

/** The hub of the modes that are played against other players. */
export class BattlefieldModule extends Module {
  readonly model = null;
  readonly view = new HubView({
    title: text("common_battlefield"),
    place: "arena",
    tabs: [
      { index: 1, label: text("play_mine"), condition: 52, slots: [RedSlot.Mine], content: hostModule("Mine") },
      {
        index: 3,
        label: text("play_arena"),
        condition: 47,
        slots: [RedSlot.Arena],
        hasRedDot: () => DataManager.getDirectByIdNum(ARENA_TICKET) > 0,
        content: hostModule("Arena"),
      },
      {
        index: 4,
        label: text("play_rankmatch"),
        condition: 17,
        slots: [RedSlot.RankMatch],
        content: hostModule("RankMatch"),
      },
      { index: 5, label: text("play_crossservicearena"), condition: 79, content: hostModule("CrossServiceArena") },
      { index: 6, label: text("play_world"), condition: 28, content: world() },
      { index: 7, label: text("play_champion"), condition: 83, content: hostModule("ChampionGame") },
    ],
  });
}
