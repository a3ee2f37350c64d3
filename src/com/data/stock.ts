import { sumOf } from "@com/utils/lists.ts";
import { DataManager } from "./DataManager.ts";
import { ResourceType } from "./ResourceType.ts";

type Count = (id: number) => number;

/** Currencies that are paid from the player's record. */
const currencies: Record<number, () => number> = {
  [ResourceType.SilverID]: () => DataManager.userValue.silver,
  [ResourceType.GoldID]: () => DataManager.userValue.gold,
  [ResourceType.HeroSoulID]: () => DataManager.userValue.hero_soul,
  [ResourceType.CatchSoulID]: () => DataManager.userValue.catch_soul,
  [ResourceType.PrestigeID]: () => DataManager.userValue.prestige,
  [ResourceType.MedalID]: () => DataManager.userValue.medal,
  [ResourceType.MedalTokenID]: () => DataManager.userValue.medal,
  [ResourceType.DuelSoulID]: () => DataManager.userValue.duel_soul,
  [ResourceType.BusinessCurrencyID]: () => DataManager.userValue.business_currency,
  [ResourceType.FriendPointID]: () => DataManager.userValue.endu_max,
};

/** How much of a thing can be paid with, by its kind. What is worn or trained is no means of payment. */
const owned: Record<number, Count> = {
  [ResourceType.ResourceBid]: (id) => currencies[id]?.() ?? 0,
  [ResourceType.DirectBid]: (id) => DataManager.getDirectByIdNum(id),
  [ResourceType.HeroBid]: (id) => DataManager.getHeroCultivateNum(id),
  [ResourceType.EquipBid]: (id) => DataManager.getEquipCultivateNum(id),
  [ResourceType.CatchItemBid]: (id) => DataManager.getCatchItemById(id)?.num ?? 0,
  // Any food will do.
  [ResourceType.FoodBid]: () => sumOf((DataManager.FoodItems ?? []).map((it) => it.num)),
  [ResourceType.TacticsBid]: (id) => DataManager.FragmentItems?.find((it) => it.fragmentId === id)?.num ?? 0,
  [ResourceType.GenuineEnergyBid]: (id) =>
    DataManager.getHaloListWithHeroPid(0).filter((it) => it.genuineId === id && it.level <= 1).length,
  [ResourceType.StoneBid]: (id) =>
    DataManager.getStoneHeroPid(0).filter((it) => it.stoneId === id && it.level <= 1).length,
};

/** How much of a thing the player can pay with. */
export const stockOf = (bid: number, id: number): number => owned[bid]?.(id) ?? 0;
