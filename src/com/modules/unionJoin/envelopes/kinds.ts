import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { chargeOf } from "@com/modules/controls/offers/purchases.ts";

/** Pictures count down as kinds count up; an unknown kind looks like the first. */
export const pictureOf = (kind: number): string =>
  GameConfig.getSpritePath("Background", `union_red_${kind === 2 || kind === 3 ? 4 - kind : 3}`);

/** A kind of envelope with the gift and the charge through which it is paid; null if a table lacks one. */
export function offerOf(id: number) {
  const kind = DataManager.getJsonItem("JsonFamilyRed", id);
  const gift = kind && DataManager.getJsonItem("JsonChargeGift", kind.red_index);
  const charge = chargeOf(gift);
  return kind && gift && charge ? { kind, gift, charge } : null;
}
