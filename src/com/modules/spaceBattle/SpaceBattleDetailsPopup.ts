import { popup } from "@com/modules/controls/popup.ts";
import { SpaceBattleDetailsPopupUI } from "@generated/ui/spaceBattle/SpaceBattleDetailsPopupUI.ts";

/** The two sides before a checkpoint's fight, as captions only: no fight can be started. */
export class SpaceBattleDetailsPopup extends popup("SpaceBattleDetailsPopup", SpaceBattleDetailsPopupUI) {}
