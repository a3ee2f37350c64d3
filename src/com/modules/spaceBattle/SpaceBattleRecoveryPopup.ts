import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleRecoveryPopupUI } from "@generated/ui/spaceBattle/SpaceBattleRecoveryPopupUI.ts";

/** The checkpoint at which heroes would recover. */
export class SpaceBattleRecoveryPopup extends popup("SpaceBattleRecoveryPopup", SpaceBattleRecoveryPopupUI) {}
