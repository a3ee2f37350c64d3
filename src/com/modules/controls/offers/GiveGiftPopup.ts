import { numberedText, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { isOpened, openingLevel } from "@com/data/openings.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { GiveGiftPopupUI } from "@generated/ui/controls/offers/GiveGiftPopupUI.ts";

const CARNIVAL_TAB = 3;
/** The row of `JsonOpenConditions` that opens the carnival. */
const CARNIVAL = 25;

/** A letter in the server's first week: what logging in on the next days brings. */
export class GiveGiftPopup extends popup("GiveGiftPopup", GiveGiftPopupUI) {
  constructor() {
    super();
    this.onTap(this.GoTo, () => {
      GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Courtesy", CARNIVAL_TAB);
      this.close();
    });
  }

  onShow(): void {
    const letter = DataManager.userValue.start_day < 2 ? "common_givegiftone" : "common_givegifttwo";
    const lines = [this.Title, this.Tips1, this.Tips2, this.Tips3, this.Tips4, this.Tips5];
    for (const [i, line] of lines.entries()) line.text = numberedText(letter, i + 1);
    this.GoTo.disabled = !isOpened(CARNIVAL);
    this.GoTo.label = isOpened(CARNIVAL) ? text("recharge_goto") : text("limitLevel_djkf", openingLevel(CARNIVAL));
  }
}
