import { openWelfare } from "@com/modules/controls/jumps.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RecommendNumberPopupUI } from "@generated/ui/controls/offers/RecommendNumberPopupUI.ts";

const RECOMMEND_ACTIVITY = 1071;

/** Advertises the rewards for inviting others with one's own code. */
export class RecommendNumberPopup extends popup("RecommendNumberPopup", RecommendNumberPopupUI, { layer: "top" }) {
  constructor() {
    super();
    this.onTap(this.GoTo, () => {
      this.close();
      openWelfare(RECOMMEND_ACTIVITY);
    });
  }
}
