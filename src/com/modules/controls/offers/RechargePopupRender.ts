import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { setMoneyPrice } from "@engine";
import type { Tables } from "@generated/tables.ts";
import { RechargePopupRenderUI } from "@generated/ui/controls/offers/RechargePopupRenderUI.ts";

/** The prices in yuan from which the heap of gold looks one size larger. */
const heaps = [6, 18, 68, 128, 328];

/** One offer of gold. Its first purchase has a larger bonus. */
export class RechargePopupRender extends RechargePopupRenderUI<Tables["JsonCharge"]> {
  constructor() {
    super();
    this.touch = "area";
    setMoneyPrice(this, this.Buy);
  }

  override commitData(): void {
    const { id, price, coins_num, gave_num, gave_num2 } = this.Data;
    const isNew = !DataManager.userValue.pay_money.includes(id);
    this.First.visible = isNew;
    this.Heap.skin = GameConfig.getImagePath("Offers", `heap${heaps.filter((it) => it <= price).length}`);
    this.Amount.text = text("recharge_zs", coins_num);
    this.Bonus.text = text("recharge_lz", isNew ? gave_num2 : gave_num);
    this.Buy.label = text("recharge_rmb", price);
  }
}
