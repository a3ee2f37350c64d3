import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened } from "@com/data/openings.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import {
  equipMaterial,
  findSet,
  heroMaterial,
  type Material,
  mergePrice,
  SynthesisType,
  spareEquips,
  spareHeroes,
  spareStones,
  stoneMaterial,
} from "./materials.ts";

/** The title and the text of a reward popup. */
export type RewardTexts = readonly [title: TextKey, text: TextKey];

/** What differs between the three tabs. */
export interface SynthesisKind {
  type: number;
  bid: number;
  spare(): Material[];
  remove(pids: readonly number[]): void;
  /** The qualities that the one-key add tries, in this order. */
  qualities: readonly number[];
  /** The red dots invite nobody to merge anything above this quality. */
  hintedUpTo: number;
  /** Why the one-key add has found nothing. */
  lacking(): TextKey;
  merged: {
    event: "heroSynthesisUpSuccessEvent" | "equipmentSynthesisUpSuccessEvent" | "stoneHecUpSuuess";
    texts: RewardTexts;
  };
  batch: {
    event:
      | "heroSynthesisBatchUpSuccessEvent"
      | "equipmentSynthesisBatchUpSuccessEvent"
      | "starSynthesisBatchUpSuccessEvent";
    texts: RewardTexts;
    qualities: readonly number[];
    /** The names of these qualities. */
    names: TextKey;
  };
}

export const heroes: SynthesisKind = {
  type: SynthesisType.Heroes,
  bid: ResourceType.HeroBid,
  spare: () => spareHeroes().map(heroMaterial),
  remove: (pids) => DataManager.aloneDeleteHero(pids),
  qualities: [2, 3, 4],
  hintedUpTo: 3,
  lacking: () => (DataManager.Heros ? "synthesis_heroNo5" : "synthesis_Nohero"),
  merged: { event: "heroSynthesisUpSuccessEvent", texts: ["synthesis_heroSucceeded", "synthesis_herojl"] },
  batch: {
    event: "heroSynthesisBatchUpSuccessEvent",
    texts: ["synthesis_PheroSucceeded", "synthesis_pjlhero"],
    qualities: [2, 3, 4],
    names: "synthesis_essxx",
  },
};

const equipment: SynthesisKind = {
  type: SynthesisType.Equips,
  bid: ResourceType.EquipBid,
  spare: () => spareEquips().map(equipMaterial),
  remove: (pids) => DataManager.aloneDeleteEquip(pids),
  qualities: [2, 3, 4, 5],
  hintedUpTo: 5,
  lacking: () => (DataManager.Equips ? "synthesis_equipsNo5" : "synthesis_NoEquipped"),
  merged: { event: "equipmentSynthesisUpSuccessEvent", texts: ["synthesis_equipsSucceeded", "synthesis_equipsjl"] },
  batch: {
    event: "equipmentSynthesisBatchUpSuccessEvent",
    texts: ["synthesis_PeqipsSucceeded", "synthesis_pjlzb"],
    qualities: [2, 3, 4, 5],
    names: "synthesis_essxx",
  },
};

const stones: SynthesisKind = {
  type: SynthesisType.Stones,
  bid: ResourceType.StoneBid,
  spare: () => spareStones().map(stoneMaterial),
  remove: (pids) => DataManager.aloneDeleteStone(pids),
  qualities: [1, 2, 3, 4, 5],
  hintedUpTo: 5,
  lacking: () => "synthesis_noQuantity",
  merged: { event: "stoneHecUpSuuess", texts: ["synthesis_hccg", "synthesis_hccgcj"] },
  batch: {
    event: "starSynthesisBatchUpSuccessEvent",
    texts: ["synthesis_PeqipsSucceeded", "synthesis_pjlzb"],
    qualities: [1, 2, 3, 4],
    names: "synthesis_yessx",
  },
};

/** In the order of the tabs. */
export const synthesisKinds = [heroes, equipment, stones] as const;

/** Whether the red dots invite to merge this quality, which the player then can pay for. */
export const isMergeHinted = ({ type, hintedUpTo }: SynthesisKind, quality: number): boolean =>
  quality <= hintedUpTo && (mergePrice(type, quality) ?? Infinity) <= DataManager.userValue.silver;

/** Whether the one-key add finds five things whose merging is hinted. */
export function canMerge(kind: SynthesisKind): boolean {
  const [first] = findSet(kind.spare(), kind.qualities) ?? [];
  return first !== undefined && isMergeHinted(kind, first.quality);
}

/** The row of `JsonOpenConditions` that opens the merging. */
const OPENING = 12;

/** Whether a tab has something to merge. */
export const canMergeAny = (): boolean => isOpened(OPENING) && synthesisKinds.some(canMerge);
