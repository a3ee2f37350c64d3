import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { bagSpaces } from "@com/data/bagSpace.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";

/** One of the four bags whose capacity is limited. */
export interface Room {
  /** Its number in a purchase and in `JsonCapacity`. */
  type: number;
  name: TextKey;
  full: TextKey;
  noRoom: TextKey;
  used(): number;
  capacity(): number;
}

/** How many of an item that fills no bag are used at once. */
const MOST_AT_ONCE = 99;

export const heroRoom: Room = {
  type: 2,
  name: "bag_hero",
  full: "bag_herofull",
  noRoom: "bag_herolimit",
  ...bagSpaces[ResourceType.HeroBid],
};
export const equipRoom: Room = {
  type: 3,
  name: "bag_equip",
  full: "bag_equipfull",
  noRoom: "bag_equiplimit",
  ...bagSpaces[ResourceType.EquipBid],
};
export const haloRoom: Room = {
  type: 4,
  name: "bag_halo",
  full: "bag_halofull",
  noRoom: "bag_halolimit",
  ...bagSpaces[ResourceType.GenuineEnergyBid],
};
export const stoneRoom: Room = {
  type: 5,
  name: "bag_stone",
  full: "bag_stonefull",
  noRoom: "bag_stonelimit",
  ...bagSpaces[ResourceType.StoneBid],
};

/** The bag that using an item fills, if any. */
export const roomOf = ({ islimit }: { islimit: number }): Room | undefined =>
  [heroRoom, equipRoom, haloRoom, stoneRoom][islimit - 1];

export const freeRoom = (room: Room | undefined): number => (room ? room.capacity() - room.used() : MOST_AT_ONCE);

/** As many of `count` as fit now. Where none does, the player is told. */
export function fitting(room: Room | undefined, count: number): number {
  const free = Math.max(0, freeRoom(room));
  if (room && free === 0) LabelAlert.Show(text(room.noRoom));
  return Math.min(count, free);
}
