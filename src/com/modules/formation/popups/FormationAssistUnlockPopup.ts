import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { FormationAssistUnlockPopupUI } from "@generated/ui/formation/FormationAssistUnlockPopupUI.ts";
import { LAST_LEVEL_SLOT } from "../partners.ts";

/** Asks before gold is spent on a partner slot. */
export class FormationAssistUnlockPopup extends popup("FormationAssistUnlockPopup", FormationAssistUnlockPopupUI, {
  quotes: true,
}) {
  onShow(slot: number): void {
    const price = DataManager.getJsonItem("JsonHeroPartner", slot)?.buy_gold;
    if (price === undefined) {
      this.close();
      return;
    }
    this.Need.text = text(slot > LAST_LEVEL_SLOT ? "是否花费{0}元宝解锁当前槽位？" : "assist_need", price);
    this.Cost.amount = price;
    this.Cost.payer = this.BtnConfirm;
    this.onTap(this.BtnConfirm, () => {
      if (!UseItemAlert.CheckShow(UseItemAlert.GOLD, price)) return;
      GlobalModel.instance.doGetAssistUnlock(slot);
      this.close();
    });
  }
}
