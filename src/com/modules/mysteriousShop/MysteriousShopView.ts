import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { ResourceHelper } from "@com/component/helper/ResourceHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { TabCell } from "@com/modules/controls/common/TabCell.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { GoodsCard } from "@com/modules/controls/offers/GoodsCard.ts";
import { closeQuotes } from "@com/modules/controls/quotes.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { checkCost, UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { setPrice } from "@engine";
import type {
  CommodityInfo,
  MysteryShopInfoResponse,
  MysteryShopType,
} from "@generated/proto/com/modules/mysteriousShop/data/vo.ts";
import { MysteriousShopModuleUI } from "@generated/ui/mysteriousShop/MysteriousShopModuleUI.ts";
import type { MysteriousShopModel } from "./MysteriousShopModel.ts";

const SLOTS = 8;

/** The merchant's board: a tab for each shop type, eight goods that sell once each, and the refresh. */
export class MysteriousShopView extends MysteriousShopModuleUI {
  declare readonly model: MysteriousShopModel;
  #shopTypes: readonly MysteryShopType[] = [];
  /** The shop type of the tab that the player has chosen; 0 until the server has named its current one. */
  #chosen = 0;
  readonly #tabs = this.TabList.of(TabCell, {
    tap: (_, index) => {
      this.#chosen = this.#shopTypes[index]?.shopType ?? 0;
      this.#ask();
    },
  });
  readonly #slots = this.GoodsList.of(GoodsCard<CommodityInfo | null>, {
    render: (card, index) => this.#drawSlot(card, index + 1),
    tap: (goods) => goods && this.#offer(goods),
  });
  readonly #countdown = new Countdown(
    this,
    (seconds) => (this.Time.text = StringHelper.formatTime1(seconds)),
    () => this.#ask(),
  );

  override initialize(): void {
    const { model } = this;
    this.onTap(this.BtnBuy, this.#refresh);
    setPrice(this.BtnBuy, this.BtnBuy, () => this.Coin.visible);
    this.watch(GlobalModel.instance, "outdated", this.#ask);
    this.listen(this, "undisplay", this.clear);
    this.listen(model, "MysteriousShopInfoEvent", (shopType) => {
      if (shopType === 0) this.#shopTypes = model.MysteryShopInfos?.mysteryShopType ?? [];
      this.#chosen ||= model.shopType;
      this.#restock();
    });
    this.listen(model, "MysteriousShopRefreshEvent", this.#restock);
    // The model also hears a purchase that is answered after the player has left.
    model.listen(model, "MysteriousShopBuyEvent", (values) => {
      RewardPopup.Show(values, text("购买成功"), text("您获得以下物品"));
      this.#slots.refresh();
    });
    this.commitData();
  }

  clear(): void {
    this.#countdown.stop();
    this.#chosen = 0;
    this.#shopTypes = [];
    this.#tabs.array = [];
  }

  #ask(): void {
    this.model.doMysteriousShop(this.#chosen);
  }

  override commitData(): void {
    const { MysteryShopInfos: info, shopType } = this.model;
    const goods = info?.commodityInfo ?? [];
    this.BtnBuy.visible = info !== null;
    if (!info) return;
    this.Hint.say(goods.length > 0 ? null : "shop_nogoods");
    this.#tabs.array = this.#shopTypes.map((it) => ({
      name: it.shopTypeName ?? "",
      selected: it.shopType === shopType,
    }));
    this.#slots.array = Array.from({ length: SLOTS }, (_, i) => goods.find((it) => it.placeId === i + 1) ?? null);
    this.Num.text = `${info.refreshNumToday}/${info.maxRefreshNumToday}`;
    this.Coin.visible = info.refreshNumFree <= 0;
    this.BtnBuy.unlit = !this.#canRefresh(info);
    this.BtnBuy.label =
      info.refreshNumFree > 0
        ? text("刷新{0}/{1}", info.refreshNumFree, info.maxRefreshNumFree)
        : text("{0}元宝", info.refreshNeedGold);
  }

  /** What the slots hold, and for how much. */
  get #offers(): string {
    return this.#slots.array.map((it) => `${it?.commodityType} ${it?.price}`).join();
  }

  /** Only a reply with new counters restarts the countdown. */
  #restock(): void {
    const before = this.#offers;
    const seconds = this.model.MysteryShopInfos?.addFreeTime ?? 0;
    this.commitData();
    if (this.#offers !== before) {
      closeQuotes();
      ControlsHelper.startListAnimation(this.#slots, 10);
    }
    this.#countdown.stop();
    this.Recovery.visible = seconds > 0;
    if (seconds > 0) this.#countdown.start(seconds);
  }

  #drawSlot(card: GoodsCard<CommodityInfo | null>, slot: number): void {
    card.name = `Render${slot}`;
    card.Body.visible = card.Data !== null;
    if (!card.Data) return;
    const goods = ResourceHelper.itemStrToValueAtOnce(card.Data.commodityType);
    const soldOut = card.Data.isBuy === 1;
    card.show({
      goods,
      price: ResourceHelper.itemStrToValueAtOnce(card.Data.price),
      note: text("数量:{0}", goods?.num ?? 0),
      tag: soldOut ? text("已购") : "",
      counted: false,
      soldOut,
    });
  }

  #canRefresh({ refreshNumFree, refreshNumToday, maxRefreshNumToday }: MysteryShopInfoResponse): boolean {
    return refreshNumFree > 0 || refreshNumToday < maxRefreshNumToday;
  }

  #refresh(): void {
    const { MysteryShopInfos: info, shopType } = this.model;
    if (!info) return;
    if (!this.#canRefresh(info)) LabelAlert.Show(text("今日刷新已达上限"));
    else if (info.refreshNumFree > 0 || UseItemAlert.CheckShow(UseItemAlert.GOLD, info.refreshNeedGold)) {
      this.model.doMysteriousShopRefresh(shopType);
    }
  }

  #offer(goods: CommodityInfo): void {
    if (goods.isBuy !== 0) {
      LabelAlert.Show(text("您已经购买过该商品"));
      return;
    }
    const { shopType } = this.model;
    const price = ResourceHelper.itemStrToValueAtOnce(goods.price);
    if (!price) return;
    CustomAlert.Show(text("是否花费{0}购买该商品", `${price.num}${itemLook(price)?.name ?? ""}`), {
      title: text("物品购买"),
      ask: true,
      quotes: true,
      needsPause: price.bid === ResourceType.ResourceBid && price.id === ResourceType.GoldID,
      yes: text("购买"),
      no: text("取消"),
      onClose: (yes) => {
        if (yes && checkCost(price)) this.model.doBuyMysterious(shopType, goods.placeId);
      },
    });
  }
}
