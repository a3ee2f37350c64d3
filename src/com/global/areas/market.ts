import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { ActionResultCheck } from "@com/server/ActionResultCheck.ts";
import { core } from "@com/server/operations/core.ts";
import { serverTime } from "@com/utils/time.ts";
import {
  BusinessBuyInfoRequest,
  BusinessBuyInfoResponse,
  BusinessBuyRequest,
  BusinessFinanceInfoRequest,
  type BusinessFinanceInfoResponse,
  type BusinessInfoResponse,
  BusinessSellDownRequest,
  type BusinessSellInfoResponse,
  BusinessSellOpenRequest,
  BusinessSellPriceRequest,
  BusinessSellUpRequest,
  BusinessValue,
} from "@generated/proto/com/data/vo/transaction.ts";
import { type ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import { sign } from "../sign.ts";
import { area } from "./area.ts";

/** Names the trading pass in `JsonChargeGift`, and in the `params` of a payment. */
export const TRADING_PASS = 6002;
const PASS_SECONDS = 2_592_000;

/** Each kind of goods may have its own pids, so the pid alone doesn't tell a piece of equipment from a stack of items. */
const isOfStock = ({ res }: BusinessValue, { bid, tid }: { bid: number; tid: number }): boolean =>
  res?.bid === bid && res.tid === tid;

/** Trade between players: the towns' markets and the player's own shop. */
export const marketArea = area({
  // The price reply for the goods asked about last. All 0: there is none, and nothing can be listed.
  /** Recommended price. */
  glod: 0,
  goldTop: 0,
  goldButt: 0,
  /** What the system pays for a unit that nobody buys; 0 = it doesn't. */
  goldDese: 0,
  /** The town and the goods that were asked about last. Replies about earlier ones are dropped. */
  askedTown: null as BusinessBuyInfoRequest | null,
  askedGoods: 0,

  serveMarket(): void {
    this.addRequest(core.doTransaction, (reply, { pid, isSys, latlng }) => {
      const town = this.askedTown;
      if (town?.pid === pid && town.isSys === isSys && town.latlng === latlng) this.transactionCallback(reply);
    });
    this.addRequest(core.doBusinessBuy, this.businessBuyCallback, { quiet: true, refused: this.businessBuyRefused });
    this.addRequest(core.doBusinessSellInfo, this.businessSellInfoCallback);
    this.addRequest(core.doBusGlod, this.businessSellPriceCallback, {
      refused: ({ id }) => id === this.askedGoods && this.setPrices(0, 0, 0, 0),
    });
    this.addRequest(core.doBusSellUp, this.businessSellUpCallback);
    this.addRequest(core.doBusSellDown, this.businessSellDownCallback);
    this.addRequest(core.doOpenGz, this.shelfCallback);
    this.addRequest(core.doBill, this.billCallback);
    this.addRequest(core.doSellOpen, this.sellOpenCallback);
    this.addRequest(core.doBusinessInfo, this.businessInfoCallback);
    this.addRequest(core.doBusionessQf, this.arrearsCallback);
    this.listen(this, "monthlyBuyCard", (_id, _money, _gold, params) => params === TRADING_PASS && this.startPass());
  },

  /** What was left of the last pass is not added. */
  startPass(): void {
    DataManager.userValue.endurace = 1;
    DataManager.userValue.setNumber("endu_left_time", PASS_SECONDS);
  },

  /** Asks what a town's market offers. */
  doTransaction(pid: number, isSys: number, latlng: string): void {
    this.askedTown = new BusinessBuyInfoRequest({ pid, isSys, latlng });
    this.request(core.doTransaction, this.askedTown);
  },
  transactionCallback(reply: BusinessBuyInfoResponse): void {
    DataManager.transaction = reply;
    this.dispatchEvent("GtransactionInfoSu");
  },

  /** The tutorial's market: one free listing. */
  GuideJsj(): void {
    const res = new ResourceValue({ bid: ResourceType.DirectBid, id: 12080, num: 1, tid: 5474 });
    const gift = new BusinessValue({ upPid: 618, buyGold: 0, inTime: 1577815869, params: "", res });
    this.transactionCallback(new BusinessBuyInfoResponse({ values: [gift] }));
  },

  doBusinessBuy(pid: number, num: number, buyGold: number): void {
    this.request(core.doBusinessBuy, sign(new BusinessBuyRequest({ pid, num, buyGold })));
  },
  businessBuyCallback(_: ActionResult, { pid, num }: BusinessBuyRequest): void {
    const { businessInfo, transaction } = DataManager;
    if (businessInfo) businessInfo.cnum--;
    const listing = transaction?.values.find((it) => it.upPid === pid);
    if (transaction && listing?.res) {
      listing.res.num -= num;
      if (listing.res.num <= 0) transaction.values = transaction.values.filter((it) => it !== listing);
    }
    hooks.notice(text("transaction_gmcg"));
    this.dispatchEvent("GtransactionBuySi");
  },
  businessBuyRefused({ num }: BusinessBuyRequest, result: ActionResult | null): void {
    const code = result?.msg ?? "";
    if (code === "28_2_14") {
      hooks.notice(text("需充值{0}元才能进行交易", Number(result?.gold)));
    } else if (code === "28_2_6" || code === "28_2_12") {
      hooks.notice(text("商品已售空"));
    } else if (code === "28_2_8") {
      hooks.notice(text("商品数量不足{0}个", num));
    } else {
      ActionResultCheck.ShowMsg(code);
    }
    this.dispatchEvent("GtransactionBuyNo");
  },

  /** Requests the player's listings and the goods that could be listed. */
  doBusinessSellInfo(): void {
    this.request(core.doBusinessSellInfo);
  },
  businessSellInfoCallback(reply: BusinessSellInfoResponse): void {
    DataManager.businessSell = reply;
    this.dispatchEvent("GtransactionInfoSu");
  },

  /** Asks what goods of a kind are worth. */
  doBusGlod(id: number): void {
    this.askedGoods = id;
    this.request(core.doBusGlod, new BusinessSellPriceRequest({ id }));
  },
  businessSellPriceCallback({ gold, silver, orders, coldTime }: ActionResult, { id }: BusinessSellPriceRequest): void {
    if (id === this.askedGoods) this.setPrices(Number(gold), Number(silver), Number(orders), Number(coldTime));
  },
  setPrices(recommended: number, highest: number, lowest: number, recycled: number): void {
    Object.assign(this, { glod: recommended, goldTop: highest, goldButt: lowest, goldDese: recycled });
    this.zyData(recommended);
  },
  /** Passes the recommended price to the dialog that lists goods. */
  zyData(price: number): void {
    this.dispatchEvent("TransferData", price);
  },

  /** Offers goods; `tid` is their stack or piece, `isGc` 1 lets the system buy what stays unsold. */
  doBusSellUp(bid: number, id: number, tid: number, num: number, buyGold: number, isGc: number): void {
    this.request(core.doBusSellUp, sign(new BusinessSellUpRequest({ bid, id, tid, num, buyGold, isGc })));
  },
  businessSellUpCallback({ orders, coldTime }: ActionResult, request: BusinessSellUpRequest): void {
    const { bid, id, tid, num, buyGold } = request;
    const shop = DataManager.businessSell;
    const goods = shop?.upValues.find((it) => isOfStock(it, request));
    if (shop) {
      const res = new ResourceValue({ bid, id, tid, num });
      const { strength = 0, params = "" } = goods ?? {};
      const listing = { upPid: Number(orders), buyGold, strength, params, inTime: Number(coldTime), res };
      shop.sellValues = [...shop.sellValues, new BusinessValue(listing)];
    }
    if (shop && goods?.res) {
      goods.res.num -= num;
      if (goods.res.num <= 0) shop.upValues = shop.upValues.filter((it) => it !== goods);
    }
    if (bid === ResourceType.EquipBid) DataManager.removeEquip({ pid: tid });
    hooks.notice(text("transaction_sjcg"));
    this.dispatchEvent("GtransactionSellUpSu");
  },

  /** Withdraws a listing. */
  doBusSellDown(pid: number): void {
    this.request(core.doBusSellDown, sign(new BusinessSellDownRequest({ pid })));
  },
  businessSellDownCallback({ orders }: ActionResult, { pid }: BusinessSellDownRequest): void {
    const shop = DataManager.businessSell;
    const listing = shop?.sellValues.find((it) => it.upPid === pid);
    if (shop && listing?.res) {
      const { res } = listing;
      const stacks = shop.upValues.flatMap((it) => (isOfStock(it, res) ? it.res! : []));
      for (const stack of stacks) {
        stack.num += res.num;
        stack.tid = DataManager.getDirectById(res.id)?.pid ?? 0;
      }
      if (stacks.length === 0) {
        listing.res.tid = Number(orders);
        shop.upValues = [...shop.upValues, listing];
      }
      shop.sellValues = shop.sellValues.filter((it) => it !== listing);
    }
    hooks.notice(text("transaction_xjcg"));
    this.dispatchEvent("GtransactionSellDOWNSu");
  },

  /** Buys one more shelf. */
  doOpenGz(): void {
    this.request(core.doOpenGz);
  },
  shelfCallback(): void {
    if (DataManager.businessSell) DataManager.businessSell.upNum++;
    hooks.notice(text("transaction_kqgzcgg"));
    this.dispatchEvent("GtransactionOpenGzSu");
  },

  /** Asks for the accounts of a day, written 2020-01-05. */
  doBill(day: string): void {
    this.request(core.doBill, new BusinessFinanceInfoRequest({ timeStr: day }));
  },
  billCallback(reply: BusinessFinanceInfoResponse): void {
    DataManager.timeBill = reply;
    this.RefreshData();
  },
  RefreshData(): void {
    this.dispatchEvent("RefreshData");
  },

  /** Opens the player's shop. */
  doSellOpen(): void {
    this.request(core.doSellOpen, sign(new BusinessSellOpenRequest()));
  },
  sellOpenCallback(): void {
    if (DataManager.businessInfo) DataManager.businessInfo.isOpen = 1;
    // The stall was asked for before it had an opening date.
    if (DataManager.businessSell) DataManager.businessSell.openTime ||= serverTime();
    this.dispatchEvent("GtransactionInfoSu");
  },

  /** Asks whether and how much the player may trade. */
  doBusinessInfo(): void {
    this.request(core.doBusinessInfo);
  },
  businessInfoCallback(reply: BusinessInfoResponse): void {
    DataManager.businessInfo = reply;
  },

  /** Pays what the shop owes. */
  doBusionessQf(): void {
    this.request(core.doBusionessQf);
  },
  arrearsCallback(): void {
    if (DataManager.businessInfo) DataManager.businessInfo.arrearsNum = 0;
    this.dispatchEvent("GtransactionInfoSu");
  },
});
