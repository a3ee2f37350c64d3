/*
 * Decides from the player's record and the tables whether goods are free.
 */
import { DataManager } from "./DataManager.ts";
import { conditionLevel } from "./openings.ts";
import { ResourceType } from "./ResourceType.ts";
import { getsStoneGift } from "./UserValue.ts";

const RUNE_STONES = 16;

export function isStoneFree(): boolean {
  const { ext_First, level } = DataManager.userValue;
  // Without the table row, no level matches.
  return getsStoneGift(ext_First, level, conditionLevel(RUNE_STONES));
}

/** Whether one piece of these goods of `JsonShop` would cost nothing. */
export function isGift(goodsId: number): boolean {
  const goods = DataManager.getJsonItem("JsonShop", goodsId)?.purchase_things ?? "";
  // The comma ends the number, so longer numbers with the same first digits don't match.
  return goods.startsWith(`${ResourceType.StoneBid},`) && isStoneFree();
}
