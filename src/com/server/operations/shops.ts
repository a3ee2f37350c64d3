import { ActionResult } from "@generated/proto/com/data/vo.ts";
import {
  ShopSummonInfoResponse,
  ShopSummonRequest,
  ShopSummonResponse,
} from "@generated/proto/com/modules/gashapon/data/vo.ts";
import {
  MysteryShopBuyRequest,
  MysteryShopBuyResponse,
  MysteryShopInfoRequest,
  MysteryShopInfoResponse,
  RefreshMysterShopRequest,
  RefreshMysterShopResponse,
} from "@generated/proto/com/modules/mysteriousShop/data/vo.ts";
import {
  BusinessBuyInfoRequest,
  BusinessBuyInfoResponse,
  BusinessBuyRequest,
  BusinessFinanceInfoRequest,
  BusinessFinanceInfoResponse,
  BusinessInfoResponse,
  BusinessSellDownRequest,
  BusinessSellInfoResponse,
  BusinessSellOpenRequest,
  BusinessSellPriceRequest,
  BusinessSellUpRequest,
} from "@generated/proto/com/modules/transaction/data/vo.ts";
import { operation, payment } from "./operation.ts";

export const gashapon = {
  getGashapon: operation(11, 3, null, ShopSummonInfoResponse),
  getGashaponReward: payment(11, 4, ShopSummonRequest, ShopSummonResponse),
};

export const mysteriousShop = {
  MysteriousShopInfoReq: operation(40, 1, MysteryShopInfoRequest, MysteryShopInfoResponse),
  MysteriousShopRefreshReq: payment(40, 2, RefreshMysterShopRequest, RefreshMysterShopResponse),
  MysteriousShopBuyReq: payment(40, 3, MysteryShopBuyRequest, MysteryShopBuyResponse),
};

/**
 * The older market. Same addresses as the market of `core`, other messages: a server speaks one of the two, and the
 * practice server speaks that of `core` by default.
 */
export const transaction = {
  transactionInfoReq: operation(28, 1, BusinessBuyInfoRequest, BusinessBuyInfoResponse),
  transactionBuyReq: payment(28, 2, BusinessBuyRequest, ActionResult),
  transactionSellInfoReq: operation(28, 3, null, BusinessSellInfoResponse),
  transactionBuyNumReq: operation(28, 4, BusinessSellPriceRequest, ActionResult),
  transactionSellUpReq: operation(28, 5, BusinessSellUpRequest, ActionResult),
  transactionSellDownReq: payment(28, 6, BusinessSellDownRequest, ActionResult),
  transactionOpenGzReq: operation(28, 7, null, ActionResult),
  transactionFinanceInfoReq: operation(28, 8, BusinessFinanceInfoRequest, BusinessFinanceInfoResponse),
  transactionSellOpenReq: payment(28, 9, BusinessSellOpenRequest, ActionResult),
  transactionUserZh: operation(28, 10, null, BusinessInfoResponse),
};
