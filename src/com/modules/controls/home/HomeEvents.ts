import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** The home model's events for the home screen and its popups. */
export type HomeEvents = {
  /** The idle record has come. */
  getHangupInfoEvent: [];
  /** A floor record has come: `curFloorValue`. */
  getHangupFloorInfoEvent: [];
  /** The request for a floor record has failed. */
  getHangupFloorInfoFailEvent: [];
  getHangupFloorMopupEvent: [];
  getHangupFloorGiftEvent: [rewards: readonly ResourceValue[]];
  getHangupFloorGiftFailEvent: [];
  /** The server did not let the fight begin. */
  hangupFloorFightFailEvent: [];
  getHangupFloorStarEvent: [];
  /** The rewards for passed floors of one tab have come: `hangupPassReward`. */
  getHangupClearEvent: [];
  /** An activity began or ended: its icon is added or removed. */
  extIconAccEvent: [];
  /** A battle was left: the home screen is seen again. */
  leaveBattleEvent: [];
  /** The idle team has earned something while the player is watching. */
  AddGoldHangup: [value: ResourceValue];
};
