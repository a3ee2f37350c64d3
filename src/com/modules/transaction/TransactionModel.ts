import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { signForTrading } from "@com/global/sign.ts";
import { transaction as trade } from "@com/server/operations/shops.ts";
import { Logger } from "@com/utils/Logger.ts";
import { type ActionResult, ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  BusinessBuyInfoRequest,
  type BusinessBuyInfoResponse,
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
} from "@generated/proto/com/modules/transaction/data/vo.ts";

export const Page = { Overview: 0, Buying: 1, Selling: 2 } as const;
export type Page = (typeof Page)[keyof typeof Page];

/** Stands in for a recommended price that was refused. */
const UNKNOWN_PRICE = 99999;

type TransactionEvents = {
  transactionFormFeed: [page: Page];
  /** The offers or the stall have arrived. */
  transactionInfoSu: [];
  transactionBuySi: [];
  transactionBuyNo: [];
  transactionSellUpSu: [];
  transactionSellDOWNSu: [];
  transactionOpenGzSu: [];
  transactionFinanceInfoSu: [];
};

/** The older market's offers, stall and accounts. Its listings have no ids: they go by the `tid` of their goods. */
export class TransactionModel extends Model<TransactionEvents> {
  transaction: BusinessBuyInfoResponse | null = null;
  businessSell: BusinessSellInfoResponse | null = null;
  businessInfo: BusinessInfoResponse | null = null;
  timeBill: BusinessFinanceInfoResponse | null = null;
  /** The last recommended unit price. */
  glod = 0;
  /** The goods whose price was asked for last. Replies about earlier ones are dropped. */
  #askedGoods = 0;

  override initialize(): void {
    const global = GlobalModel.instance;
    this.addRequest(trade.transactionInfoReq, (reply) => {
      this.transaction = reply;
      this.dispatchEvent("transactionInfoSu");
    });
    this.addRequest(trade.transactionBuyReq, this.#bought, {
      refused: (_, result) => {
        Logger.log("购买失败");
        // Without an answer nobody knows whether the goods are gone.
        if (result) this.dispatchEvent("transactionBuyNo");
      },
    });
    this.addRequest(trade.transactionSellInfoReq, (reply) => {
      this.businessSell = reply;
      this.dispatchEvent("transactionInfoSu");
    });
    this.addRequest(
      trade.transactionBuyNumReq,
      ({ gold }, { id }) => {
        if (id !== this.#askedGoods) return;
        this.glod = Number(gold);
        global.zyData(this.glod);
      },
      { refused: ({ id }, result) => result && id === this.#askedGoods && global.zyData(UNKNOWN_PRICE) },
    );
    this.addRequest(trade.transactionSellUpReq, this.#listed);
    this.addRequest(trade.transactionSellDownReq, this.#takenDown);
    this.addRequest(trade.transactionOpenGzReq, () => {
      if (this.businessSell) this.businessSell.upNum++;
      this.dispatchEvent("transactionOpenGzSu");
    });
    this.addRequest(trade.transactionFinanceInfoReq, (reply) => {
      this.timeBill = reply;
      this.dispatchEvent("transactionFinanceInfoSu");
    });
    this.addRequest(trade.transactionSellOpenReq, () => {
      if (this.businessInfo) this.businessInfo.isOpen = 1;
      hooks.notice(text("transaction_dpkqcg"));
    });
    this.addRequest(trade.transactionUserZh, (reply) => (this.businessInfo = reply));
  }

  isIndex(page: Page): void {
    this.dispatchEvent("transactionFormFeed", page);
  }

  doTransaction(search = "", bid = 0, minorType = 0, quality = 0, id = 0): void {
    this.request(trade.transactionInfoReq, new BusinessBuyInfoRequest({ search, bid, minorType, quality, id }));
  }

  doBusinessBuy(pid: number, num: number, buyGold: number): void {
    this.request(trade.transactionBuyReq, signForTrading(new BusinessBuyRequest({ pid, num, buyGold })));
  }

  doBusinessSellInfo(): void {
    this.request(trade.transactionSellInfoReq);
  }

  doBusGlod(id: number): void {
    this.#askedGoods = id;
    this.request(trade.transactionBuyNumReq, new BusinessSellPriceRequest({ id }));
  }

  doBusSellUp(bid: number, id: number, tid: number, num: number, buyGold: number): void {
    this.request(trade.transactionSellUpReq, signForTrading(new BusinessSellUpRequest({ bid, id, tid, num, buyGold })));
  }

  doBusSellDown(pid: number): void {
    this.request(trade.transactionSellDownReq, signForTrading(new BusinessSellDownRequest({ pid })));
  }

  doOpenGz(): void {
    this.request(trade.transactionOpenGzReq);
  }

  /** Asks for the accounts of a day, written 2020-01-05. */
  doBill(day: string): void {
    this.request(trade.transactionFinanceInfoReq, new BusinessFinanceInfoRequest({ timeStr: `${day} 00:00:00` }));
  }

  doSellOpen(): void {
    this.request(trade.transactionSellOpenReq, signForTrading(new BusinessSellOpenRequest()));
  }

  doBusinessInfo(): void {
    this.request(trade.transactionUserZh);
  }

  #bought(_: ActionResult, { pid, num }: BusinessBuyRequest): void {
    const { businessInfo, transaction } = this;
    if (businessInfo) businessInfo.cnum--;
    const offer = transaction?.values.find(({ res }) => res?.tid === pid);
    if (transaction && offer?.res) {
      offer.res.num -= num;
      if (offer.res.num === 0) transaction.values = transaction.values.filter((it) => it !== offer);
    }
    this.dispatchEvent("transactionBuySi");
  }

  /** Goods that are all listed keep their entry, with a count of 0. */
  #listed({ coldTime }: ActionResult, { bid, id, tid, num, buyGold }: BusinessSellUpRequest): void {
    const stall = this.businessSell;
    const goods = stall?.upValues.find(({ res }) => res?.tid === tid);
    if (stall && goods?.res) {
      goods.res.num -= num;
      const { strength, params } = goods;
      const res = new ResourceValue({ bid, id, tid, num });
      const listing = new BusinessValue({ buyGold, strength, params, inTime: Number(coldTime), res });
      stall.sellValues = [...stall.sellValues, listing];
    }
    this.dispatchEvent("transactionSellUpSu");
  }

  #takenDown(_: ActionResult, { pid }: BusinessSellDownRequest): void {
    const stall = this.businessSell;
    const listing = stall?.sellValues.find(({ res }) => res?.tid === pid);
    if (stall && listing?.res) {
      const stacks = stall.upValues.flatMap(({ res }) => (res?.tid === pid ? res : []));
      for (const stack of stacks) stack.num += listing.res.num;
      if (stacks.length === 0) stall.upValues = [...stall.upValues, listing];
      stall.sellValues = stall.sellValues.filter((it) => it !== listing);
    }
    this.dispatchEvent("transactionSellDOWNSu");
  }
}
