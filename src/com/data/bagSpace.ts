import { DataManager } from "./DataManager.ts";
import { ResourceType } from "./ResourceType.ts";

interface BagSpace {
  used(): number;
  capacity(): number;
}

/** The bags whose capacity is limited, by what they hold. Things that a hero wears take no space. */
export const bagSpaces = {
  [ResourceType.HeroBid]: {
    used: () => DataManager.Heros?.length ?? 0,
    capacity: () => DataManager.HeroMaxNum,
  },
  [ResourceType.EquipBid]: {
    used: () => DataManager.getUnequippedEquipArr(DataManager.Equips).length,
    capacity: () => DataManager.EquipMaxNum,
  },
  [ResourceType.GenuineEnergyBid]: {
    used: () => DataManager.getUnequippedHaloArr(DataManager.HaloTeams).length,
    capacity: () => DataManager.HaloMaxNum,
  },
  [ResourceType.StoneBid]: {
    used: () => DataManager.getUnequippedStoneArr(DataManager.Stone).length,
    capacity: () => DataManager.StoneMaxNum,
  },
} satisfies Record<number, BagSpace>;

/** How many more things fit into a bag; below 0 if it holds too many. */
export const freeSpace = (bid: keyof typeof bagSpaces): number => bagSpaces[bid].capacity() - bagSpaces[bid].used();
