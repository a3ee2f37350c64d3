/*
 * Looks up an exchange's table row by id and tells from its price whether the stock covers it and
 * whether it includes gold.
 */
import { readRewards } from "@com/component/helper/rewardString.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { stockOf } from "@com/data/stock.ts";

interface Exchange {
  id: number;
}

export const exchangeOf = ({ id }: Exchange) => DataManager.getJsonItem("JsonSevenExchange", id);

const priceOf = (it: Exchange) => readRewards(exchangeOf(it)?.price);

/**
 * Each part is checked against the stock by itself; a price without parts counts as affordable.
 */
export const isAffordable = (it: Exchange): boolean => priceOf(it).every(({ bid, id, num }) => stockOf(bid, id) >= num);

export const takesGold = (it: Exchange): boolean =>
  priceOf(it).some(({ bid, id }) => bid === ResourceType.ResourceBid && id === ResourceType.GoldID);
