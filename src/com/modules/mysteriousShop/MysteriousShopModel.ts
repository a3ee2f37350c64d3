import { Model } from "@com/base/Model.ts";
import { mysteriousShop } from "@com/server/operations/shops.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  MysteryShopBuyRequest,
  type MysteryShopBuyResponse,
  MysteryShopInfoRequest,
  type MysteryShopInfoResponse,
  RefreshMysterShopRequest,
  type RefreshMysterShopResponse,
} from "@generated/proto/com/modules/mysteriousShop/data/vo.ts";

type MysteriousShopEvents = {
  /** With the shop type that was asked for; 0 is the server's current one. */
  MysteriousShopInfoEvent: [shopType: number];
  MysteriousShopRefreshEvent: [];
  MysteriousShopBuyEvent: [values: readonly ResourceValue[]];
};

/** The merchant's goods of one shop type, and the counters of refreshes. */
export class MysteriousShopModel extends Model<MysteriousShopEvents> {
  MysteryShopInfos: MysteryShopInfoResponse | null = null;
  /** The shop type whose goods are held. */
  shopType = 0;

  override initialize(): void {
    this.addRequest(mysteriousShop.MysteriousShopInfoReq, this.mysteriousShopCallback);
    this.addRequest(mysteriousShop.MysteriousShopRefreshReq, this.mysteriousShopRefreshCallback);
    this.addRequest(mysteriousShop.MysteriousShopBuyReq, this.mysteriousShopBuyCallback);
  }

  doMysteriousShop(shopType = 0): void {
    this.request(mysteriousShop.MysteriousShopInfoReq, new MysteryShopInfoRequest({ shopType }));
  }

  mysteriousShopCallback(reply: MysteryShopInfoResponse, { shopType }: MysteryShopInfoRequest): void {
    this.MysteryShopInfos = reply;
    this.shopType = shopType || reply.nowShopId;
    this.dispatchEvent("MysteriousShopInfoEvent", shopType);
  }

  doMysteriousShopRefresh(shopType: number): void {
    this.request(mysteriousShop.MysteriousShopRefreshReq, new RefreshMysterShopRequest({ shopType }));
  }

  mysteriousShopRefreshCallback(reply: RefreshMysterShopResponse, { shopType }: RefreshMysterShopRequest): void {
    const held = this.MysteryShopInfos;
    if (!held) return;
    const { maxRefreshNumToday, maxRefreshNumFree, refreshNumFree, addFreeTime, refreshNeedGold } = reply;
    Object.assign(held, { maxRefreshNumToday, maxRefreshNumFree, refreshNumFree, addFreeTime, refreshNeedGold });
    held.refreshNumToday++;
    // The player may have moved on to another shop type meanwhile.
    if (shopType === this.shopType) held.commodityInfo = reply.commodityInfo;
    this.dispatchEvent("MysteriousShopRefreshEvent");
  }

  doBuyMysterious(shopType: number, placeId: number): void {
    this.request(mysteriousShop.MysteriousShopBuyReq, new MysteryShopBuyRequest({ shopType, placeId }));
  }

  mysteriousShopBuyCallback({ values }: MysteryShopBuyResponse, { shopType, placeId }: MysteryShopBuyRequest): void {
    const goods = this.MysteryShopInfos?.commodityInfo.find((it) => it.placeId === placeId);
    if (goods && shopType === this.shopType) goods.isBuy = 1;
    this.dispatchEvent("MysteriousShopBuyEvent", values);
  }
}
