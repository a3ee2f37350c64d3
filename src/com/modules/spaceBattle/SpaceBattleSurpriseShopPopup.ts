import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleSurpriseShopPopupUI } from "@generated/ui/spaceBattle/SpaceBattleSurpriseShopPopupUI.ts";

/** The checkpoint's shop, with three empty shelves. */
export class SpaceBattleSurpriseShopPopup extends popup(
  "SpaceBattleSurpriseShopPopup",
  SpaceBattleSurpriseShopPopupUI,
) {}
