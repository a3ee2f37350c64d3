import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep as Step } from "@com/data/tutorial.ts";
import { kindOf } from "@com/modules/controls/map/mapObjects.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { begin, cell, describe, dialog, fromHome, head, isIn, lineup, part, point, toLineup } from "../places.ts";
import { firstTroop, openMap, toWorld, world } from "../routes.ts";
import type { Find, StepHandlers } from "../stepHandlers.ts";

// The world around the player: its bandits, its map, and the wild heroes who can be won over.

const [worldTab, battlefield] = toWorld;
const catching = () => dialog("CatchPopup");
const isCaught = () => !catching() || catching()?.BtnZbText.visible;
const isBeaten = (it: EventValue): boolean => kindOf(it) === "hero" && it.desc === "catch";
const hasBeaten = () => world()?.rows.array.some((it) => it && isBeaten(it));
const rowButton =
  (fits: (row: EventValue) => boolean): Find =>
  (guide) =>
    part(cell(guide, world()?.EventList, fits), "BtnBattle");
/** The list has the strongest first. */
const weakestHero = () => world()?.rows.array.findLast((it) => it && kindOf(it) === "hero");

export default {
  [Step.WorldOpenBattlefield]: begin({ at: battlefield, done: isIn("Battlefield") }),
  [Step.WorldPickTab]: point({ at: worldTab, done: world }),
  [Step.WorldFight]: point(firstTroop),
  [Step.WorldOpenMap]: point(openMap),

  [Step.CaptureStart]: fromHome(describe),
  [Step.CapturePickHead]: point({
    at: (guide) => head(guide, 1),
    via: [toLineup],
    endsAt: "click",
    done: () => lineup() && !DataManager.upHeros[1]?.heroInfo,
  }),
  [Step.CaptureOpenMap]: point(openMap),
  // The overlay hides the map, so the player first gets a look at it.
  [Step.CaptureLeaveMap]: (guide) => {
    guide.playHand({ at: () => dialog("MapPopup")?.BtnBack, done: () => !dialog("MapPopup") });
    guide.pause();
  },
  [Step.CaptureStoryBattle]: point({
    at: () => dialog("HeroFightOnceSelectPopup")?.BtnSelect,
    via: [rowButton((it) => it === weakestHero()), ...toWorld],
    done: hasBeaten,
    hopeless: () => world()?.rows.array.length && !weakestHero(),
  }),
  [Step.CaptureOpen]: point({ at: rowButton(isBeaten), done: catching }),
  [Step.CapturePickItem]: point({
    at(guide) {
      const best = catching()?.items.array.findLast((it) => it.num > 0);
      return cell(guide, catching()?.ItemList, (it) => it === best);
    },
    hopeless: () => !catching()?.items.array.some((it) => it.num > 0),
  }),
  [Step.CaptureCatch]: point({ at: () => catching()?.BtnCatch, done: isCaught }),
  [Step.CaptureClose]: point({ at: () => catching()?.BtnZbText, done: () => !catching() }),
  [Step.CaptureFight]: point({ ...firstTroop, endsAt: "click" }),
} satisfies StepHandlers;
