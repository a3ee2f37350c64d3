import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { Label } from "@engine";
import type { ShopSilverValue } from "@generated/proto/com/data/vo/shop.ts";
import { SilverTreasurePopupUI } from "@generated/ui/controls/offers/SilverTreasurePopupUI.ts";
import { GoToRechargePopup } from "./rechargePrompts.ts";
import { vipStanding } from "./VipProgress.ts";

const Silver = { Free: 1, ForGold: 2, ForVips: 3 } as const;

const isOpen = ({ state }: ShopSilverValue): boolean => state === 1;
const amountOf = ({ num }: ShopSilverValue): string =>
  `${text("common_silverlabel")}x${StringHelper.formatNumber(Number(num))}`;

/** Silver: a free share every few hours, and two larger ones for gold. */
export class SilverTreasurePopup extends popup("SilverTreasurePopup", SilverTreasurePopupUI) {
  readonly #countdown = new Countdown(
    this,
    (seconds) => (this.Receive.Button.label = StringHelper.formatTime1(seconds)),
    () => GlobalModel.instance.doGetShopSilver(),
  );

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.Receive.ready = text("shop_receive");
    this.watch(global, ["outdated", "getBuyShopSliverSuccess"], () => global.doGetShopSilver());
    this.listen(global, "getShopSliverSuccess", this.commitData);
  }

  onShow(): void {
    this.commitData();
  }

  override commitData(): void {
    const limit = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.Goldcoin_time;
    if (limit === undefined) return;
    for (const offer of GlobalModel.instance.silverValues ?? []) {
      const left = Math.max(0, limit - offer.buyNum);
      if (offer.id === Silver.Free) this.#showFree(offer);
      else if (offer.id === Silver.ForGold) this.#showForGold(offer, left);
      else if (offer.id === Silver.ForVips) this.#showForVips(offer, left);
    }
  }

  #showFree(offer: ShopSilverValue): void {
    const global = GlobalModel.instance;
    const isReady = isOpen(offer);
    this.Num1.text = amountOf(offer);
    this.Receive.state = isReady ? ClaimState.Ready : ClaimState.NotYet;
    // A disabled button would swallow the tap that is to be answered.
    this.Receive.Button.touch = isReady ? "area" : "none";
    this.onTap(this.Receive, () =>
      isReady ? global.doGetBuyShopSilver(Silver.Free) : LabelAlert.Show(text("shop_notreceive")),
    );
    this.#countdown.stop();
    if (!isReady && offer.ctime > 0) this.#countdown.start(offer.ctime);
  }

  #showForGold(offer: ShopSilverValue, left: number): void {
    this.Num2.text = amountOf(offer);
    this.Price1.show(UseItemAlert.GOLD, offer.gold);
    showLeft(this.SurplusNum1, left);
    this.DiamondsBuy.disabled = !isOpen(offer);
    this.onTap(this.DiamondsBuy, () => exchange(offer, left));
  }

  #showForVips(offer: ShopSilverValue, left: number): void {
    this.Num3.text = amountOf(offer);
    this.Price2.show(UseItemAlert.GOLD, offer.gold);
    this.NeededVip.text = text("recharge_vip", offer.vip);
    showLeft(this.SurplusNum2, left);
    this.VIPBuy.unlit = !isOpen(offer) || DataManager.userValue.vip < offer.vip;
    this.onTap(this.VIPBuy, () => {
      if (!this.VIPBuy.unlit) exchange(offer, left);
      else LabelAlert.Show(text("shop_viplimit", offer.vip));
    });
  }
}

function showLeft(label: Label, left: number): void {
  label.text = left;
  label.color = left > 0 ? ColorHelper.GreenString : ColorHelper.RedString;
}

function exchange({ id, gold }: ShopSilverValue, left: number): void {
  // The price on the screen may be an old one. Unless the new ones are on their way, they are asked for again.
  if (!GlobalModel.instance.knowsSilverPrices) GlobalModel.instance.doGetShopSilver();
  else if (left > 0) {
    if (UseItemAlert.CheckShow(UseItemAlert.GOLD, gold)) GlobalModel.instance.doGetBuyShopSilver(id);
  } else if (vipStanding()?.next) GoToRechargePopup.Show();
  else LabelAlert.Show(text("shop_nonetimes"));
}
