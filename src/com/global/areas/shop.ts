import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { isGift } from "@com/data/stoneGift.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { core } from "@com/server/operations/core.ts";
import {
  ShopBuyRequest,
  type ShopBuyResponse,
  type ShopInfoResponse,
  ShopSilverGetRequest,
  type ShopSilverGetResponse,
  type ShopSilverInfoResponse,
  type ShopSilverValue,
  type ShopValue,
} from "@generated/proto/com/data/vo/shop.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { area } from "./area.ts";

const FREE_SILVER = 1;

function useGift({ id, num }: ShopBuyRequest): void {
  if (num === 1 && isGift(id)) DataManager.userValue.useFirst(FirstFlag.Shop);
}

/** The shops, and the exchange of gold for silver. */
export const shopArea = area({
  shopInfo: null as ShopValue[] | null,
  silverValues: null as ShopSilverValue[] | null,
  /** False until the next list has come: each purchase may change the prices. */
  knowsSilverPrices: false,

  serveShop(): void {
    this.addRequest(core.doGetShop, this.getShopCallback);
    this.addRequest(core.doGetBuyShop, this.getBuyShopCallback, {
      refused: (request, result) => {
        // Without an answer it may have been given.
        if (!result) useGift(request);
        hooks.tutorial.hide();
      },
    });
    this.addRequest(core.doGetShopSilver, this.getShopSilverCallback);
    this.addRequest(core.doGetBuyShopSilver, this.getBuyShopSilverCallback);
  },

  doGetShop(): void {
    this.request(core.doGetShop);
  },
  getShopCallback({ values }: ShopInfoResponse): void {
    for (const shop of values) {
      shop.items = shop.items.filter(({ id }) => DataManager.getJsonItem("JsonShop", id)?.is_show);
    }
    this.shopInfo = values;
    this.dispatchEvent("getShopInfoSuccessEvent");
  },

  /** Returns the request, by which its success can be told from that of other purchases. */
  doGetBuyShop(id: number, num: number, type: number): ShopBuyRequest {
    const request = new ShopBuyRequest({ id, num, type });
    this.request(core.doGetBuyShop, request);
    return request;
  },
  getBuyShopCallback({ bnum, values }: ShopBuyResponse, request: ShopBuyRequest): void {
    const { id, type } = request;
    const shop = this.shopInfo?.find((it) => it.type === type);
    for (const item of shop?.items ?? []) if (item.id === id) item.bnum = bnum;
    useGift(request);
    this.dispatchEvent("getBuyShopSuccess", values, request);
  },

  doGetShopSilver(): void {
    this.knowsSilverPrices = false;
    this.request(core.doGetShopSilver);
  },
  getShopSilverCallback({ values }: ShopSilverInfoResponse): void {
    this.silverValues = values;
    this.knowsSilverPrices = true;
    const free = values.find((it) => it.id === FREE_SILVER);
    if (free) {
      this.redChange(RedSlot.Silver, Number(free.state === 1));
      if (free.ctime > 0) this.after(free.ctime * 1000, this.lightSilver);
    }
    this.dispatchEvent("getShopSliverSuccess");
  },
  lightSilver(): void {
    this.redChange(RedSlot.Silver, 1);
  },

  /** Takes the free silver (1), buys some for gold (2), or the VIP's share (3). */
  doGetBuyShopSilver(id: number): void {
    this.request(core.doGetBuyShopSilver, new ShopSilverGetRequest({ id }));
    // The next price comes together with the silver, so that the next tap can pay it.
    this.doGetShopSilver();
  },
  getBuyShopSilverCallback({ values }: ShopSilverGetResponse, { id }: ShopSilverGetRequest): void {
    const offer = this.silverValues?.find((it) => it.id === id);
    const most = DataManager.getJsonItem("JsonVip", DataManager.userValue.vip)?.Goldcoin_time ?? 0;
    const left = Math.max(0, most - (offer ? offer.buyNum + 1 : 0));
    this.knowsSilverPrices = false;
    this.dispatchEvent("getBuyShopSliverSuccess", values);
    if (id === FREE_SILVER) this.receiveGlod(values);
    else this.buyGlod(values, left);
  },
  buyGlod(values: readonly ResourceValue[], purchasesLeft: number): void {
    hooks.notice(text("shop_getglod", values[0]?.num ?? 0, purchasesLeft));
    this.dispatchEvent("buyglod", values, purchasesLeft);
  },
  receiveGlod(values: readonly ResourceValue[]): void {
    hooks.notice(text("shop_receiveglod", values[0]?.num ?? 0));
    this.dispatchEvent("receiveGlod", values);
  },
});
