import { text } from "@com/component/helper/StringHelper.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { TransactionPopupUI } from "@generated/ui/controls/trade/TransactionPopupUI.ts";
import { isDemonstration } from "./TransactionBuyPopup.ts";

/** The trading entry. It leads to the player's stall; goods are bought in the towns of the world map. */
export class TransactionPopup extends popup("TransactionPopup", TransactionPopupUI) {
  constructor() {
    super();
    this.watch(GlobalModel.instance, "outdated", () => GlobalModel.instance.doBusinessInfo());
    this.onTap(this.Shopping, () => {
      if (isDemonstration(TutorialStep.MarketShowList)) {
        void openPopup("TransactionShoppingPopup", 0, 1, "", this.Title.text);
        return;
      }
      this.close();
      LabelAlert.Show(text("transaction_wheretobuy"), 2000);
    });
    this.onTap(this.SellThings, () => {
      void openPopup("TransactionSellPopup");
      this.close();
    });
  }
}
