import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { isOpened } from "@com/data/openings.ts";
import { stockOf } from "@com/data/stock.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { TabCell } from "@com/modules/controls/common/TabCell.ts";
import { GoodsCard } from "@com/modules/controls/offers/GoodsCard.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import type { ShopItemValue } from "@generated/proto/com/data/vo/shop.ts";
import { ShopModuleUI } from "@generated/ui/shop/ShopModuleUI.ts";
import { ShopBuyGoodsView } from "./ShopBuyGoodsView.ts";
import { goodsOfTab, purchasesLeft, vipNotice } from "./shopRules.ts";

/** The currency of each tab. */
const currencies: readonly (readonly [name: TextKey, code: string])[] = [
  ["shop_diamonds", UseItemAlert.GOLD],
  ["shop_diamonds", UseItemAlert.GOLD],
  ["shop_diamonds", UseItemAlert.GOLD],
  ["shop_prestige", UseItemAlert.SHENGWANG],
  ["shop_soul", UseItemAlert.DOUHUN],
  ["shop_stone", UseItemAlert.CHUNJINGZHIYUAN],
  ["shop_haloitems", UseItemAlert.GUANGHUANSUIPIAN],
  ["shop_medal", UseItemAlert.GONGXUN],
  ["shop_rechargefragment", UseItemAlert.CHONGZHIKASUIPIAN],
];
const MEDAL_TAB = 7;
/** Where medals are won: its row of `JsonOpenConditions`, and its tab in the battlefield hub. */
const crossServerArena = { condition: 79, tab: 5 };
/** The one shop type whose cards tell their limit. */
const LIMITED_SHOP = 4;

function tabNames(): string[] {
  const channel: string = GameConfig.LOGIN_PLATFORM;
  const isOther =
    ["brennik_mevo_h5_bt_new", "cn_bt_pellum"].includes(channel) ||
    (channel !== "brennik_mevo_h5_bt" && (GameConfig.DATASET as string) === "cn_kestra");
  return text(isOther ? "shop_tabother" : "shop_tab")
    .split(",")
    .slice(0, currencies.length);
}

/** The shop screen: nine shops as tabs, their goods, and how much the player has of the tab's currency. */
export class ShopView extends ShopModuleUI {
  #tab = 0;
  readonly #tabs = this.TabList.of(TabCell, { tap: (_, index) => this.onSelectTab(index) });
  readonly #goods = this.ShopList.of(GoodsCard<ShopItemValue>, {
    render: (card) => this.#drawCard(card),
    tap: (goods) => this.#choose(goods),
  });

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.Goto, this.onClickGoto);
    this.listen(this, "display", this.#enter);
    this.listen(this, "undisplay", () => (GlobalConst.ShopIndex = 0));
    this.listen(global, ["getShopInfoSuccessEvent", "getBuyShopSuccess"], this.commitData);
    this.watch(global, "outdated", () => global.doGetShop());
    // Like the prices, the holding follows whatever changes it, such as a recharge.
    this.every(300, this.#drawHolding);
  }

  /** Selects the tab that a jump has named. */
  openPopup(): void {
    const tab = GlobalConst.ShopIndex;
    GlobalConst.ShopIndex = 0;
    this.onSelectTab(tab in currencies ? tab : 0);
  }

  onSelectTab(tab: number): void {
    this.#tab = tab;
    this.#tabs.array = tabNames().map((name, index) => ({ name, selected: index === tab }));
    this.commitData();
    this.#goods.scrollTo(0);
    ControlsHelper.startListAnimation(this.#goods, 10);
  }

  override commitData(): void {
    const { shopInfo } = GlobalModel.instance;
    this.#goods.array = goodsOfTab(shopInfo ?? [], this.#tab);
    if (shopInfo) this.Hint.say(this.#goods.array.length > 0 ? null : "shop_nogoods");
    this.Goto.visible = this.#tab === MEDAL_TAB && isOpened(crossServerArena.condition);
    this.#drawHolding();
    advanceTutorialAt(TutorialStep.StoneOpenShop);
  }

  onClickGoto(): void {
    GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Battlefield", crossServerArena.tab);
  }

  #enter(): void {
    // The module is built at start-up, which should not wait for these.
    this.Place.skin = GameConfig.getSpritePath("Place", "market", "jpg");
    this.Banner.skin = GameConfig.getSpritePath("Banner", "shop");
    this.openPopup();
  }

  #drawHolding(): void {
    const [name, code] = currencies[this.#tab]!;
    const currency = ResourceHelper.itemStrToValueAtOnce(`${code},1`)!;
    this.Currency.show(currency);
    this.Resources.text = `${text(name)}：${stockOf(currency.bid, currency.id)}`;
  }

  #drawCard(card: GoodsCard<ShopItemValue>): void {
    const row = DataManager.getJsonItem("JsonShop", card.Data.id);
    card.Body.visible = Boolean(row);
    if (!row) return;
    const { times_limit: total, times_limit_every: daily, limit_vip } = row;
    const limit = total > 0 ? text("shop_buylimit", total) : daily > 0 ? text("shop_buylimiteveryday", daily) : "";
    const vip = limit_vip > 0 ? DataManager.getJsonItem("JsonVipLevelup", limit_vip) : null;
    card.show({
      goods: ResourceHelper.itemStrToValueAtOnce(row.purchase_things),
      price: ResourceHelper.itemStrToValueAtOnce(row.gold_cost),
      note: row.purchase_type === LIMITED_SHOP ? limit : "",
      tag: vip ? vip.display_name + text("shop_limitbuy") : "",
      soldOut: purchasesLeft(row, card.Data.bnum) === 0,
    });
  }

  #choose(goods: ShopItemValue): void {
    const row = DataManager.getJsonItem("JsonShop", goods.id);
    if (!row) return;
    if (DataManager.userValue.vip < row.limit_vip) LabelAlert.Show(text(vipNotice(row.limit_vip)));
    else if (purchasesLeft(row, goods.bnum) === 0) LabelAlert.Show(text("shop_alreadybuy"));
    else ShopBuyGoodsView.Show(goods);
  }
}
