import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { Tables } from "@generated/tables.ts";
import { VIPInfoListRenderUI } from "@generated/ui/controls/offers/VIPInfoListRenderUI.ts";
import { VIPPrivilegePopupUI } from "@generated/ui/controls/offers/VIPPrivilegePopupUI.ts";
import { buyGoods } from "./buyGoods.ts";
import { OfferTab } from "./OfferTab.ts";
import { IfRechargePopup } from "./rechargePrompts.ts";
import { type VipStanding, vipStanding } from "./VipProgress.ts";

/** The shop that sells the gifts of the VIP levels. */
const VIP_SHOP = 11;

const highlighted = (words: string | number): string => `<font color='#ffd75e'>${words}</font>`;

/** One privilege: `label,value`. */
class VIPInfoListRender extends VIPInfoListRenderUI<string> {
  override commitData(): void {
    const [label, value] = this.Data.split(",");
    this.Privilege.text = label;
    this.Value.text = value;
  }
}

/** What each VIP level grants, and its gift, which can be bought once for gold. */
export class VIPPrivilegePopup extends popup("VIPPrivilegePopup", VIPPrivilegePopupUI) {
  readonly #tabs = this.TabList.of(OfferTab, { tap: (_, index) => this.onSelectTab(index) });
  readonly #privileges = this.InfoList.of(VIPInfoListRender);
  /** The level that is shown. */
  #vip = 0;

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.watch(global, "outdated", () => global.doGetShop());
    const changes = ["monthlyBuyCard", "UpdatePushResources", "getShopInfoSuccessEvent", "getBuyShopSuccess"] as const;
    this.listen(global, changes, this.commitData);
  }

  onShow(): void {
    this.onSelectTab(DataManager.userValue.vip);
    this.TabList.scrollTo(Math.max(0, this.#vip - 1));
  }

  onSelectTab(index: number): void {
    this.#vip = index;
    this.#tabs.array = DataManager.getRows("JsonVipLevelup").map((it, i) => ({
      name: it.display_name,
      selected: i === index,
    }));
    this.commitData();
  }

  override commitData(): void {
    const standing = vipStanding();
    const level = DataManager.getJsonItem("JsonVipLevelup", this.#vip);
    const grants = DataManager.getJsonItem("JsonVip", this.#vip);
    if (!standing || !level || !grants) {
      this.Buy.visible = false;
      return;
    }
    this.#showHeader(standing);
    this.LevelTitle.text = text("shop_vipprivilege", level.display_name);
    this.Cumulative.text = text("shop_cumulativerecharge", level.need_charge);
    this.#privileges.array = grants.vip_describe.split("|");
    this.#showGift(level);
  }

  #showHeader(standing: VipStanding): void {
    const { own, next, missing } = standing;
    const reward = own.rewards_one;
    this.Progress.show(standing);
    this.NextVip.text = next
      ? `${text("shop_recharge")}${highlighted(missing)}${text("shop_diamonds")}${text("shop_become")}${highlighted(next.display_name)}`
      : "";
    this.Attain.text = next && reward ? text("shop_attain") + highlighted(reward) : "";
  }

  #showGift({ rewards_desc, gold_cost, gold_cost_ex, purchase_id }: Tables["JsonVipLevelup"]): void {
    const global = GlobalModel.instance;
    const item = global.shopInfo?.find((it) => it.type === VIP_SHOP)?.items.find((it) => it.id === purchase_id);
    this.RewardList.show(rewards_desc);
    this.Price.amount = gold_cost;
    this.FullPrice.amount = gold_cost_ex;
    this.Buy.visible = item?.bnum === 0;
    this.Bought.visible = item !== undefined && item.bnum !== 0;
    this.onTap(this.Buy, () => {
      if (this.#vip > DataManager.userValue.vip) IfRechargePopup.Show();
      else if (UseItemAlert.CheckShow(UseItemAlert.GOLD, gold_cost)) buyGoods(purchase_id, 1, VIP_SHOP);
    });
  }
}
