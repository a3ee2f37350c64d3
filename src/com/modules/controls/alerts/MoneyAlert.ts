import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { MoneyAlertUI } from "@generated/ui/controls/alerts/MoneyAlertUI.ts";

/** Tells a player without enough gold what the next VIP level would bring. */
export class MoneyAlert extends popup("MoneyAlert", MoneyAlertUI, { keep: true }) {
  constructor() {
    super();
    this.BtnCharge.visible = GameConfig.isPay;
    this.onTap(this.BtnCharge, this.#charge);
  }

  onShow(): void {
    const { vip, vip_point } = DataManager.userValue;
    const row = DataManager.getJsonItem("JsonVipLevelup", vip);
    const next = vip === Number(row?.max_vip) ? null : DataManager.getJsonItem("JsonVipLevelup", vip + 1);
    this.LblVip1.text = row?.display_name;
    this.Tips2.visible = next !== null;
    this.Label5.visible = next === null;
    this.LblVip2.text = next?.display_name;
    this.LblVip3.text = next?.display_name;
    this.Label4.text = next ? text("common_honorablebaglabel") : "";
    this.ReChargeNum.text = next ? Number(next.need_charge) - vip_point + text("common_goldlabel") : "";
    this.RewardList.visible = next !== null;
    if (next) this.RewardList.show(next.rewards_desc);
  }

  #charge(): void {
    this.close();
    void openPopup("RechargePopup");
  }
}
