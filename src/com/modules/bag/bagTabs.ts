/*
 * Describes the six tabs of the bag as data. Each tab reads its things from `DataManager` whenever
 * `entries` is called, so nothing is cached here, and hands them to `entriesOf` with a key, a rank
 * and the fields of the entry. The panel named by the tab then works from such an entry: `tid`
 * carries the pid by which panels find the owned thing again, and `id` finds its table row. Limits
 * on capacity come from the rooms.
 */
import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { equipRow, haloRow, stoneRow } from "@com/data/thingRows.ts";
import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import type { Node } from "@engine";
import { type BagEntry, entriesOf } from "./BagEntry.ts";
import { buttonsOf } from "./items.ts";
import { BagCatchItemBottomView } from "./panels/BagCatchItemBottomView.ts";
import { BagDirectBottomView } from "./panels/BagDirectBottomView.ts";
import { BagEquipBottomView } from "./panels/BagEquipBottomView.ts";
import { BagHaloBottomView } from "./panels/BagHaloBottomView.ts";
import { BagHeroBottomView } from "./panels/BagHeroBottomView.ts";
import { BagStoneBottomView } from "./panels/BagStoneBottomView.ts";
import { equipRoom, haloRoom, heroRoom, type Room, stoneRoom } from "./rooms.ts";

export type BagPanel = Node & { Data: GoodsData };

/** What one tab of the bag lists and offers. */
export interface BagTab {
  entries(): BagEntry[];
  empty: TextKey;
  /** Whether the player has any, which `entries` may leave out. Then an empty list says nothing. */
  hasAny?(): boolean;
  Panel: new () => BagPanel;
  room?: Room;
  /** The panel uses up the picked entry at once. */
  usesUp?: boolean;
  /** The matching tab of the synthesis screen. */
  synthesis?: number;
  /** What a tap on an entry opens. */
  details?: "HeroShowPopup" | "EquipShowPopup";
}

/** One number from keys that are each below 1,000; the first counts most. */
const rank = (first: number, second: number, third = 0): number => (first * 1000 + second) * 1000 + third;

/**
 * A usable item outranks any material: usable with quality 3 gives rank(1, 3) = 1,003,000, a
 * material with quality 5 only 5,000. An item without a table row gets 0.
 */
const items: BagTab = {
  empty: "bag_nohavedirect",
  Panel: BagDirectBottomView,
  usesUp: true,
  entries: () =>
    entriesOf(DataManager.Directs, {
      keyOf: (it) => it.pid,
      rankOf({ itemId }) {
        const item = DataManager.getJsonItem("JsonItemDirect", itemId);
        return item ? rank(Math.sign(buttonsOf(item).length), item.quality) : 0;
      },
      fieldsOf: ({ pid, itemId, num }) => ({ tid: pid, bid: ResourceType.DirectBid, id: itemId, num }),
    }),
};

const heroes: BagTab = {
  empty: "bag_nohavehero",
  Panel: BagHeroBottomView,
  room: heroRoom,
  synthesis: 0,
  details: "HeroShowPopup",
  entries() {
    // Reversed so that the first of the lineup ranks highest: of three, the first gets index 2 + 1
    // = 3 and the last 1. A hero outside gets -1 + 1 = 0, whatever its level.
    const lineup = DataManager.upHeros.map((it) => it.heroInfo?.heroValue?.pid).reverse();
    return entriesOf(
      (DataManager.Heros ?? []).map((it) => it.heroValue).filter((it) => it !== null),
      {
        keyOf: (it) => it.pid,
        rankOf: ({ pid, level, quality }) => rank(lineup.indexOf(pid) + 1, level, quality),
        fieldsOf: ({ pid, id, quality, heroName }) => ({
          tid: pid,
          bid: ResourceType.HeroBid,
          id,
          ctype: String(quality),
          heroName,
        }),
      },
    );
  },
};

const equipment: BagTab = {
  empty: "bag_nohaveequip",
  Panel: BagEquipBottomView,
  room: equipRoom,
  synthesis: 1,
  details: "EquipShowPopup",
  entries: () =>
    entriesOf(DataManager.getUnequippedEquipArr(DataManager.Equips), {
      keyOf: (it) => it.pid,
      // Quality 3 at level 45 gives 3,045,000. Without a table row, quality counts as 0 and the
      // level alone decides.
      rankOf: (it) => rank(equipRow(it)?.quality ?? 0, it.level),
      fieldsOf: ({ pid, equipId }) => ({ tid: pid, bid: ResourceType.EquipBid, id: equipId }),
    }),
};

const catchItems: BagTab = {
  empty: "bag_nohavecatch",
  Panel: BagCatchItemBottomView,
  entries: () =>
    entriesOf(DataManager.CatchItems, {
      // Keyed by item and not by pid, and the entry carries no `tid`; its panel needs only `id`.
      keyOf: (it) => it.itemId,
      rankOf: (it) => DataManager.getJsonItem("JsonItemCatch", it.itemId)?.quality ?? 0,
      fieldsOf: ({ itemId, num }) => ({ bid: ResourceType.CatchItemBid, id: itemId, num }),
    }),
};

/** Legendary halos and those that only feed others are left to the halo screens. */
const halos: BagTab = {
  empty: "bag_nohavehalo",
  hasAny: () => haloRoom.used() > 0,
  Panel: BagHaloBottomView,
  room: haloRoom,
  entries: () =>
    entriesOf(
      DataManager.getUnequippedHaloArr(DataManager.HaloTeams).filter((it) => {
        const row = haloRow(it);
        return row?.value_exp && row.upgrade_able;
      }),
      {
        keyOf: (it) => it.pid,
        // The filter above has dropped halos without a row, so the `!` holds only as long as that
        // check stays.
        rankOf: (it) => rank(haloRow(it)!.quality, it.level),
        fieldsOf: ({ pid, genuineId }) => ({ tid: pid, bid: ResourceType.GenuineEnergyBid, id: genuineId }),
      },
    ),
};

/**
 * The room is a copy whose `used` must follow the spread to replace the original. `stoneRoom`
 * itself keeps its own count, which `freeRoom` uses when an item would fill that bag.
 */
const stones: BagTab = {
  empty: "bag_nohavestone",
  Panel: BagStoneBottomView,
  // The fill level of this tab counts worn stones too.
  room: { ...stoneRoom, used: () => DataManager.Stone?.length ?? 0 },
  synthesis: 2,
  entries: () =>
    entriesOf(DataManager.getUnequippedStoneArr(DataManager.Stone), {
      keyOf: (it) => it.pid,
      rankOf: (it) => rank(stoneRow(it)?.quality ?? 0, it.level),
      fieldsOf: ({ pid, stoneId }) => ({ tid: pid, bid: ResourceType.StoneBid, id: stoneId }),
    }),
};

/**
 * The position here differs from `synthesis`: stones stand sixth but carry 2.
 */
export const bagTabs: readonly BagTab[] = [items, heroes, equipment, catchItems, halos, stones];
