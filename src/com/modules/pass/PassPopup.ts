import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Offer } from "@com/modules/controls/offers/purchases.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { setMoneyPrice } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { PassPopupUI } from "@generated/ui/pass/PassPopupUI.ts";
import { rewardsOf } from "./PassModel.ts";
import { type PassRow, TOP_LEVEL } from "./track.ts";

/** The pass in `JsonChargeGift`. */
const CHAR_ID = 107201;

const qualityOf = ({ bid, id }: ResourceValue): number => ResourceHelper.row(bid, id)?.quality ?? 0;

/** The super rewards of these rows, added up, the finest first. */
export function superRewards(rows: readonly PassRow[]): ResourceValue[] {
  const things = rows.flatMap((it) => ResourceHelper.itemStrToValue(rewardsOf(it)?.sRew) ?? []);
  return ResourceHelper.rewardOverlay(things)
    .filter((it) => qualityOf(it) > 0)
    .sort((a, b) => qualityOf(b) - qualityOf(a));
}

/** Shows what the super pass gives at once and in all, and its price. */
export class PassPopup extends popup("PassPopup", PassPopupUI, { module: "Pass", layer: "top" }) {
  onShow(onBuy: (offer: Offer) => void): void {
    const gift = DataManager.getJsonItem("JsonChargeGift", CHAR_ID);
    const charge = DataManager.getRows("JsonCharge").find((it) => it.charge_id === gift?.charge_id);
    const { rows, level } = this.model.track;
    for (const strip of [this.Item1, this.Item2]) Object.assign(strip, { isCenter: true, isClick: false });
    this.Item1.show(superRewards(this.model.reached));
    this.Item2.show(superRewards(rows));
    if (level >= TOP_LEVEL && this.Img2.visible) {
      this.Img2.visible = false;
      this.BoxH.height -= this.Img2.height;
    }
    this.Buy.visible = Boolean(charge);
    setMoneyPrice(this.Buy);
    if (!charge) return;
    this.Buy.label = text("pass_dsqgm", charge.price);
    this.onTap(this.Buy, () => {
      const { key, name } = this.model.activity;
      const params = DataManager.userValue.level;
      if (key.pid !== 0) onBuy({ chargeId: charge.id, money: charge.price, params, pid: key.pid, goodName: name });
    });
  }
}
