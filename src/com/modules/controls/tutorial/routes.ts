import { back, cell, dialog, freeSlot, home, lineup, nth, part, toTab } from "./places.ts";
import type { Find, Route } from "./stepHandlers.ts";

// Routes that several guides take.

const WORLD_TAB = 6;

/** Fights the next floor. */
export const challenge: Route = { at: () => home()?.BtnNewEvent, via: [back] };

export const floorPlate: Find = () => home()?.FloorPlate;

/** The same from the floor's card, which first hands out the gift of a floor that is won. */
export const challengeFromCard: Route = {
  at: () => dialog("HangupThreeFloorBoxView")?.BtnFight,
  via: [() => dialog("HangupThreeFloorBoxView")?.BtnNextFloor, floorPlate, back],
};

export const emptyHead: Find = (guide) => cell(guide, lineup()?.ListHead, nth(freeSlot()));

export const world = () => dialog("WorldFalsePopup");
export const toWorld = toTab("Battlefield", WORLD_TAB);

/** Some channels have no map. */
export const openMap = {
  at: () => world()?.BtnMap,
  via: toWorld,
  done: () => world()?.BtnMap.visible === false,
} satisfies Route;

export const firstTroop: Find = (guide) =>
  part(cell(guide, world()?.EventList, nth(world()?.firstTroop ?? 0)), "BtnBattle");
