import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleResurrectionPopupUI } from "@generated/ui/spaceBattle/SpaceBattleResurrectionPopupUI.ts";

/** The checkpoint at which fallen heroes would return. */
export class SpaceBattleResurrectionPopup extends popup(
  "SpaceBattleResurrectionPopup",
  SpaceBattleResurrectionPopupUI,
) {}
