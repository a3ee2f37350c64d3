import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { CustomizedPopupUI } from "@generated/ui/controls/offers/CustomizedPopupUI.ts";

/** The window without its text, and the most that the text takes before it scrolls. */
const [AROUND, MOST] = [354, 240];

/** A notice about heroes and titles made to order. */
export class CustomizedPopup extends popup("CustomizedPopup", CustomizedPopupUI) {
  onShow(): void {
    const dataSet: string = GameConfig.DATASET;
    // The language table writes colours with a yen sign.
    const notice = text(dataSet === "cn_bt_pellum" ? "common_customizedpellum" : "common_customized");
    this.Content.text = notice.replaceAll("￥", "#");
    this.Panel.height = AROUND + Math.min(MOST, this.Content.height);
    this.BoxPanel.refresh();
  }
}
