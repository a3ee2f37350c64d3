import { back, cell, closeReward, dialog, freeSlot, home, lineup, nth, part, screen, toTab } from "./places.ts";
import type { Find, Route } from "./stepHandlers.ts";

// Routes that several guides take.

const WORLD_TAB = 6;

const floorCard = () => dialog("HangupThreeFloorBoxView") ?? dialog("HangupFloorBoxView");
const challengeButton: Find = () => home()?.BtnNewEvent;
/** On the older home screen the challenge button opens the floor's card. Before the first floor there is no plate. */
export const openCard: Find = (guide) => {
  const plate = screen("HangupThree")?.FloorPlate;
  return plate?.visible ? plate : challengeButton(guide);
};

/** Fights the next floor, after taking the gift of one that is won. */
const fightFloor = (entry: Find) =>
  ({
    at: () => floorCard()?.BtnFight,
    via: [closeReward, () => floorCard()?.BtnNextFloor, entry, back],
  }) satisfies Route;

export const challenge = fightFloor(challengeButton);
export const challengeFromCard = fightFloor(openCard);

export const emptyHead: Find = (guide) => cell(guide, lineup()?.ListHead, nth(freeSlot()));

export const world = () => dialog("WorldFalsePopup");
export const toWorld = toTab("Battlefield", WORLD_TAB);

/** Some channels have no map. */
export const openMap = {
  at: () => world()?.BtnMap,
  via: toWorld,
  done: () => world()?.BtnMap.visible === false,
} satisfies Route;

export const firstTroop: Route = {
  at: (guide) => part(cell(guide, world()?.EventList, nth(world()?.firstTroop ?? -1)), "BtnBattle"),
  hopeless: () => world()?.rows.array.length && world()?.firstTroop === -1,
};
