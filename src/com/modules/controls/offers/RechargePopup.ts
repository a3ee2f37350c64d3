import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { RechargePopupUI } from "@generated/ui/controls/offers/RechargePopupUI.ts";
import { buy } from "./purchases.ts";
import { RechargePopupRender } from "./RechargePopupRender.ts";
import { vipStanding } from "./VipProgress.ts";

/** Sells gold for real money: where every shortage of gold ends. */
export class RechargePopup extends popup("RechargePopup", RechargePopupUI) {
  readonly #offers = this.ChargeList.of(RechargePopupRender, {
    tap: ({ id, price }) => buy(this, { chargeId: id, money: price, params: 0 }),
  });

  constructor() {
    super();
    this.onTap(this.BtnVip, () => {
      this.close();
      void openPopup("VIPPrivilegePopup");
    });
    this.listen(GlobalModel.instance, ["monthlyBuyCard", "UpdatePushResources"], this.inidData);
  }

  onShow(): void {
    this.inidData();
  }

  inidData(): void {
    this.#offers.array = DataManager.getRows("JsonCharge").filter((it) => it.is_month === 0);
    const standing = vipStanding();
    if (!standing) return;
    const { next, missing } = standing;
    this.Progress.show(standing);
    this.NextVip.text = next ? text("recharge_nvip", missing, next.display_name) : text("recharge_topvip");
  }
}
