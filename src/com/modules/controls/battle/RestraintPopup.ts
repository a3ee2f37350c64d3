import { popup } from "@com/modules/controls/popup.ts";
import { RestraintPopupUI } from "@generated/ui/controls/battle/RestraintPopupUI.ts";

/** The chart of which camp beats which. */
export class RestraintPopup extends popup("RestraintPopup", RestraintPopupUI, { keep: true }) {}
