import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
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
      if (!isDemonstration(TutorialStep.MarketShowList)) this.close();
      else void openPopup("TransactionShoppingPopup", 0, 1, "", this.Title.text);
    });
    this.onTap(this.SellThings, () => {
      void openPopup("TransactionSellPopup");
      this.close();
    });
  }
}
