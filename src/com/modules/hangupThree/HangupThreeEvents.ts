import type { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** What the home model tells the home screen and its popups. */
export type HangupThreeEvents = {
  /** The idle record has come. */
  getHangupInfoEvent: [];
  /** A floor record has come: `curFloorValue`. */
  getHangupFloorInfoEvent: [];
  /** A floor record was asked for, and won't come. */
  getHangupFloorInfoFailEvent: [];
  getHangupFloorMopupEvent: [];
  getHangupFloorGiftEvent: [rewards: readonly ResourceValue[]];
  getHangupFloorGiftFailEvent: [];
  /** The server did not let the fight begin. */
  hangupFloorFightFailEvent: [];
  getHangupFloorStarEvent: [];
  /** The rewards for passed floors of one tab have come: `hangupPassReward`. */
  getHangupClearEvent: [];
  /** An activity began or ended: its icon comes or goes. */
  extIconAccEvent: [];
  /** A battle was left: the home screen is seen again. */
  leaveBattleEvent: [];
  /** The idle team has earned something before the player's eyes. */
  AddGoldHangup: [value: ResourceValue];
};
