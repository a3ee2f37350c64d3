import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { RecommendNumberPopupUI } from "@generated/ui/controls/offers/RecommendNumberPopupUI.ts";

const RECOMMEND_ACTIVITY = 1071;
const WELFARE_TAB = 9;

/** Advertises the rewards for inviting others with one's own code. */
export class RecommendNumberPopup extends popup("RecommendNumberPopup", RecommendNumberPopupUI, { layer: "top" }) {
  constructor() {
    super();
    this.onTap(this.GoTo, () => {
      const global = GlobalModel.instance;
      this.close();
      global.isPulistId = RECOMMEND_ACTIVITY;
      global.isUboThreeView()?.navigation.ordinaryGotoModel("Courtesy", WELFARE_TAB);
    });
  }
}
