import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setPrice } from "@engine";
import { HalfPriceRenderUI } from "@generated/ui/sevenDayCarnival/HalfPriceRenderUI.ts";
import { Section, type SevenDayModel } from "./SevenDayModel.ts";

/** The day's offer at half its price. */
export class HalfPriceRender extends HalfPriceRenderUI {
  declare readonly model: SevenDayModel;

  override commitData(): void {
    const [offer] = this.model.entriesOf(Section.HalfPrice);
    const row = offer && DataManager.getJsonItem("JsonSevenCarnivalSell", offer.id);
    this.visible = Boolean(row);
    if (!offer || !row) return;
    this.model.seeOffer();
    this.hItem.show(row.sell_rewards);
    setPrice(this.buy, this.xGlod);
    this.yGlod.text = text("sevenDayCa_yj", row.price);
    this.Strike.width = this.yGlod.width + 10;
    this.xGlod.text = text("sevenDayCa_xj", row.half_price);
    this.num.text = text("sevenDayCa_bjsp", offer.value);
    this.buy.label = text(offer.state === ClaimState.Claimed ? "sevenDayCa_yg" : "sevenDayCa_gm");
    this.buy.disabled = offer.state !== ClaimState.Ready;
    this.onTap(this.buy, () => {
      if (UseItemAlert.CheckShow(UseItemAlert.GOLD, row.half_price)) {
        this.model.doAccSevenCarnivalGet(Section.HalfPrice, offer.id);
      }
    });
  }
}
