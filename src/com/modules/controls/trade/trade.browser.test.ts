import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { goHome } from "@com/modules/controls/jumps.ts";
import { core, mail } from "@com/server/operations/index.ts";
import { DAY_MS } from "@com/utils/durations.ts";
import { BusinessBuyInfoResponse, BusinessValue } from "@generated/proto/com/data/vo/transaction.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type * as stall from "@practice/areas/stall.ts";
import { practice } from "@practice/controls.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { scrollLists } from "@test/reopening.ts";
import { beforeAll, expect, test, vi } from "vitest";

const BROCADE = 12080;
/** 虎豹玄刀, an orange weapon. */
const SABRE = 5011;
const goods = "9,99901,4000000|6,12080,10";
const user = () => DataManager.userValue;
const own = game.player.area<typeof stall>("stall");
let rival: OtherPlayer;
let before: number[];

/** Gold, brocade and sabres of both players together. */
async function sums(): Promise<number[]> {
  const both = async (bid: number, id: number) =>
    (await game.player.countOf(bid, id)) + (await rival.player.countOf(bid, id));
  return [await both(9, 99902), await both(6, BROCADE), await both(1, SABRE)];
}

async function rivalLists(bid: number, id: number, num: number, buyGold: number): Promise<number> {
  const { upValues } = await rival.ask(core.doBusinessSellInfo);
  const { tid } = upValues.find(({ res }) => res?.id === id)!.res!;
  return Number((await rival.ask(core.doBusSellUp, { bid, id, tid, num, buyGold, isGc: 0 })).orders);
}

/** The system buys what nobody else does, unless the player declines. */
async function declineSystem(): Promise<void> {
  if (!(await practice.takes("piecesUnwanted"))) await game.tap("isSj");
}

async function claimMail(): Promise<void> {
  await rival.ask(mail.mailallreward);
  await game.open("Mail");
  await game.tap("一键领取");
  await game.dismiss("RewardPopup");
  await game.dismiss("ContactModule");
}

/** A town of nobody's, in which only the real players' listings are on sale. */
const openMarket = () => game.open("TransactionShoppingPopup", 0, 1, "30,114", "许昌城");
const shown = () => game.texts("ProductList").filter((it) => !it.includes("："));

async function pick(picker: string, entry: string): Promise<void> {
  await game.tap(picker);
  await game.tap(`Item/${entry}`);
}

beforeAll(async () => {
  await game.enter({ record: { level: 40, gold: 2000 }, goods });
  rival = await game.join({ record: { level: 40, gold: 2000 }, goods });
  for (const { player } of [game, rival]) {
    await player.giveUnbound(SABRE);
    await player.area<typeof stall>("stall").keepNeighboursAway();
  }
  before = await sums();
});

test("the stall is opened on the way to a first listing, whose goods leave the bag", async () => {
  await game.tap("集市");
  await game.tap("SellThings");
  await game.sees("货架 0/4");
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.reads("Glods", "45");
  await game.hold("Reduce", 3100);
  await game.reads("Tuij", "推荐价格的50%");
  await game.hold("TransactionShelvesPopup/Add", 3100);
  await game.tap("Reduce");
  await game.type("Nums/Num", "4");
  await game.reads("ZGlod", "总价：324元宝");
  await game.reads("SxfNum", "手续费：26");
  await game.tap("Yes");
  await game.sees("上架商品需要先开启店铺，是否花费300万银币开启？");
  await game.tap("BtnConfirm");
  await game.tap("Yes");
  await game.tap("确定上架");
  await game.gone("TransactionShelvesPopup");
  await game.reads("ShopList/0", /蜀锦 数量：4 元宝：81/);
  expect(await own.recycles()).toEqual([true]);
  expect(DataManager.getDirectById(BROCADE)?.num).toBe(6);
  await game.tap("BtnShop");
  await game.reads("Shelves", "1");
  await game.reads("Opening", /^2/);
  await game.tap("Yes");
});

test("a piece that was taken down is back and can be listed again; a listing that was sold meanwhile is told", async () => {
  game.allowRefusal(core.doBusSellDown);
  for (let i = 0; i < 2; i++) {
    await game.tap("StallShelves/ItemList/虎豹玄刀");
    await declineSystem();
    await game.tap("Yes");
    await game.sees("ShopList/1");
    expect(await own.recycles()).toEqual([true, false]);
    await game.tap("ShopList/1");
    await game.reads("TransactionTakeoPopup/Time", /^71:5/);
    await game.tap("Yes");
    await game.sees("货架 1/4");
  }
  const [{ upPid: pid, buyGold }] = (await rival.ask(core.doTransaction, { pid: 0 })).values;
  await game.tap("ShopList/0");
  await rival.ask(core.doBusinessBuy, { pid, num: 1, buyGold });
  await game.reads("ShopList/0", /数量：3/);
  await game.reads("TransactionTakeoPopup/Zjia", "元宝:243");
  await rival.ask(core.doBusinessBuy, { pid, num: 3, buyGold });
  await game.tap("Yes");
  await game.sees("商品已售空");
  await game.tap("No");
  await game.sees("货架 0/4");
});

test("the accounts list the day's sales, and the stall can be left", async () => {
  await game.tap("BtnAccounts");
  await game.reads("TextList", "蜀锦 1 81 蜀锦 3 243");
  await game.tap("BtnItem");
  await game.tap("TransactionAccPopup/ItemList/1");
  await game.sees("当日没有交易");
  await game.tap("Yes");
  await game.tap("TransactionSellPopup/Close");
  await game.gone("TransactionSellPopup");
});

test("listings are found by the pickers and by name", async () => {
  await rival.ask(core.doSellOpen, {});
  await rivalLists(1, SABRE, 1, 125);
  await rivalLists(6, BROCADE, 5, 50);
  await openMarket();
  await game.sees("ProductList/1");
  expect(shown()).toEqual(["蜀锦", "虎豹玄刀"]);
  await pick("Cla1", "装备");
  await pick("Cla2", "红色");
  await game.sees("该城池暂无此类物品出售");
  await pick("Cla2", "橙色");
  await pick("Cla3", "武器");
  await pick("Cla4", "虎豹玄刀(出售:1)");
  expect(shown()).toEqual(["虎豹玄刀"]);
  await game.tap("ProductList/0/Name");
  await game.reads("Equrt", "品质：橙色");
  await game.tap("Yes");

  await game.type("SearchFor", "蜀");
  await game.tap("Item/蜀锦");
  expect([shown(), game.shows("Cla2")]).toEqual([["蜀锦"], false]);
  await game.type("SearchFor", "玄刀");
  await game.tap("Search");
  expect(shown()).toEqual(["虎豹玄刀"]);
});

test("of two buyers one gets a listing and the other keeps the gold; gold and goods add up but for the fees", async () => {
  game.allowRefusal(core.doBusinessBuy);
  await game.tap("Buy");
  await game.tap("Yes");
  await game.gone("TransactionBuyPopup");
  await pick("Cla1", "道具");
  await game.tap("Buy");
  await game.tap("Stepper/Max");
  await game.reads("Glod", "元宝:250");
  await game.type("Stepper/Num", "2");
  await game.tap("Yes");
  await game.reads("ProductList/0", /数量：3/);

  await game.tap("Buy");
  const third = await game.join({ record: { gold: 150 } });
  await third.ask(core.doBusinessBuy, { pid: DataManager.transaction!.values[0]!.upPid, num: 3, buyGold: 50 });
  await game.tap("Yes");
  await game.sees("商品已售空");
  await game.tap("No");
  await game.reads("GoldNum", "元宝：1773");
  expect(shown()).toEqual([]);
  await game.tap("TransactionShoppingPopup/Close");

  await claimMail();
  // The last two are for what was taken down.
  const fees = 26 + 10 + 20 + 1 + 1;
  expect(await sums()).toEqual([before[0]! + 150 - fees, before[1]! - 3, before[2]]);
  expect(await game.differences()).toEqual([]);
});

test("a late reply about another town is not shown", async () => {
  await rivalLists(6, BROCADE, 1, 50);
  const global = GlobalModel.instance;
  let replies = 0;
  const stop = global.subscribe("GtransactionInfoSu", () => replies++);
  global.doTransaction(1, 0, "1,1");
  global.doTransaction(2, 0, "2,2");
  await game.answered();
  stop();
  expect(replies).toBe(1);
});

test("a piece keeps its grade when it is taken down, sold and bought back; a trained one can't be listed", async () => {
  const grade = { strength: 5, strengthAttr: "40" };
  const graded = () => DataManager.Equips!.filter((it) => it.strength === 5);
  await game.player.giveUnbound(SABRE, SABRE);
  await game.answered();
  const [fine, trained] = DataManager.Equips!.filter((it) => it.equipId === SABRE).slice(-2);
  await game.player.changeEquip(fine!.pid, grade);
  await game.player.changeEquip(trained!.pid, { level: 2 });
  const list = async () => {
    await game.tap("StallShelves/ItemList/神品 +40%");
    await declineSystem();
    await game.tap("TransactionShelvesPopup/Yes");
    await game.reads("ShopList/0", /神品 \+40%/);
  };
  await game.open("TransactionSellPopup");
  await list();
  await game.tap("ShopList/0");
  await game.tap("TransactionTakeoPopup/Yes");
  await game.sees("货架 0/4");
  await game.answered();
  expect(graded()).toMatchObject([{ ...grade, isBind: 0 }]);
  expect(DataManager.businessSell!.upValues.map((it) => it.res?.tid)).not.toContain(trained!.pid);
  await list();
  await game.tap("TransactionSellPopup/Close");

  const [{ upPid: pid, buyGold }] = (await rival.ask(core.doTransaction, { pid: 0 })).values;
  await rival.ask(core.doBusinessBuy, { pid, num: 1, buyGold });
  await rival.ask(mail.mailallreward);
  const { upValues } = await rival.ask(core.doBusinessSellInfo);
  const { tid } = upValues.find((it) => it.strength === 5 && it.params === "40")!.res!;
  await rival.ask(core.doBusSellUp, { bid: 1, id: SABRE, tid, num: 1, buyGold: 63, isGc: 0 });
  await openMarket();
  await game.reads("ProductList/1", /神品 \+40%/);
  await game.tap("ProductList/1");
  await game.tap("Buy");
  await game.reads("TransactionBuyPopup/Grade", "神品 +40%");
  await game.tap("Yes");
  await game.gone("TransactionBuyPopup");
  await game.tap("TransactionShoppingPopup/Close");
  await claimMail();
  expect(graded()).toMatchObject([{ ...grade, isBind: 0 }]);
});

test("a market that was left open knows how often the player may buy today", async () => {
  await openMarket();
  await game.sees("ProductList/0");
  await game.answered();
  DataManager.businessInfo!.cnum = 0;
  await game.tap("Buy");
  await game.sees("购买次数已用完");
  await game.later({ hours: 1 });
  await game.tap("Buy");
  await game.tap("TransactionBuyPopup/No");
  await game.tap("TransactionShoppingPopup/Close");
});

test("of two alike listings the chosen one is bought, also after a short break", async () => {
  await rival.player.giveUnbound(SABRE, SABRE);
  const [first, second] = [await rivalLists(1, SABRE, 1, 125), await rivalLists(1, SABRE, 1, 125)];
  await openMarket();
  await game.tap("ProductList/2");
  let isBack = false;
  const stop = GlobalModel.instance.subscribe("reconnected", () => (isBack = true));
  await game.cut();
  await game.until(() => isBack);
  stop();
  await game.tap("Buy");
  await game.tap("Yes");
  await game.gone("TransactionBuyPopup");
  const left = DataManager.transaction!.values.map((it) => it.upPid);
  expect([left.includes(first), left.includes(second)]).toEqual([true, false]);
  await game.tap("TransactionShoppingPopup/Close");
});

test("a reduced listing shows its former price, a graded piece its grade and bonus", async () => {
  await openMarket();
  await game.sees("ProductList/0");
  const res = new ResourceValue({ bid: 1, id: SABRE, num: 1 });
  const graded = new BusinessValue({ buyGold: 90, originalPrice: 120, strength: 3, params: "15", res });
  const plain = new BusinessValue({ buyGold: 95, originalPrice: 95, params: "", res });
  GlobalModel.instance.transactionCallback(new BusinessBuyInfoResponse({ values: [plain, graded] }));
  await game.reads("ProductList/0/Former", "元宝：120");
  expect(game.shows("ProductList/1/Former")).toBe(false);
  await game.tap("ProductList/0/Name");
  await game.reads("Details", /珍品.*\(\+15%\)|\(\+15%\).*珍品/);
  await game.tap("Yes");
  await game.tap("ProductList/1/Name");
  expect(await game.read("Details")).not.toMatch(/珍品|%/);
  await game.tap("Yes");
  await game.tap("TransactionShoppingPopup/Close");
});

test("the list stays where it is when a listing is sold, and the next one is selected", async () => {
  await openMarket();
  await game.sees("ProductList/0");
  const res = new ResourceValue({ bid: 1, id: SABRE, num: 1 });
  const values = Array.from({ length: 40 }, (_, i) => new BusinessValue({ upPid: 900 + i, buyGold: 900 + i, res }));
  const list = (listed: BusinessValue[]) =>
    GlobalModel.instance.transactionCallback(new BusinessBuyInfoResponse({ values: listed }));
  list(values);
  await game.tap("ProductList/20");
  const jumped = scrollLists(16);
  list(values.toSpliced(20, 1));
  expect(jumped()).toEqual([]);
  await game.tap("Buy");
  await game.reads("TransactionBuyPopup/Glod", /921$/);
  await game.tap("No");
  await game.tap("TransactionShoppingPopup/Close");
});

test("the tutorial's purchase is free, once", async () => {
  const { gold } = user();
  await game.player.change({ extFirst: user().ext_First.with(FirstFlag.Market, 1) });
  user().ext_First[FirstFlag.Market] = 1;
  user().step_point = TutorialStep.MarketShowList;
  await openMarket();
  await game.reads("ProductList/0", /元宝：0/);
  user().step_point = TutorialStep.MarketOpenBuy;
  await game.tap("Buy");
  user().step_point = TutorialStep.MarketConfirm;
  await game.tap("Yes");
  await game.gone("TransactionBuyPopup");
  user().step_point = 0;
  expect([user().gold, user().ext_First[FirstFlag.Market]]).toEqual([gold, 0]);
  await game.tap("TransactionShoppingPopup/Close");
});

test("in the hub a slot is bought, and arrears are paid before anything is listed", async () => {
  await game.later({ days: 1 });
  const { gold } = user();
  await game.tap("通商");
  await game.tap("货铺");
  await game.tap("解锁");
  await game.tap("BtnConfirm");
  await game.sees("货架 0/5");
  await game.sees("200元宝");
  expect([user().gold, game.shows("TransactionSellPopup/Close")]).toEqual([gold - 100, false]);
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.tap("Yes");
  await game.sees("欠费通知");
  await game.tap("BtnConfirm");
  await game.tap("Yes");
  await game.tap("确定上架");
  await game.sees("货架 1/5");
  goHome();
});

test("only its own payment starts the pass, which halves the fee and runs out by the clock", async () => {
  await game.tap("通商令");
  GlobalModel.instance.dispatchEvent("monthlyBuyCard", "other", 6, 60, 0, "");
  await game.dismiss("RewardPopup");
  await game.tap("￥18");
  await game.dismiss("RewardPopup");
  await game.reads("TradeCardPopup/Time", "剩余时间：30天");
  await game.tap("TradeCardPopup/Close");
  // The device's clock is set ahead for another game.
  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 31 * DAY_MS);
  await game.open("TradeCardPopup");
  await game.reads("TradeCardPopup/Time", "剩余时间：29天");
  expect(game.shows("TradeCardPopup/Yes")).toBe(false);
  await game.tap("TradeCardPopup/Close");
  clock.mockRestore();
  await game.tap("集市");
  await game.tap("SellThings");
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.reads("SxfNum", "手续费：1");
  await game.tap("No");
  await game.tap("TransactionSellPopup/Close");
  await game.later({ days: 29, hours: 23 });
  await game.open("TradeCardPopup");
  await game.reads("TradeCardPopup/Yes", "￥18续费");
  await game.tap("TradeCardPopup/Close");

  await game.later({ hours: 2 });
  await game.open("TradeCardPopup");
  await game.reads("TradeCardPopup/Yes", "￥18");
  await game.tap("TradeCardPopup/Close");
  await game.open("TransactionSellPopup");
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.reads("SxfNum", "手续费：4");
  await game.tap("No");
  await game.tap("TransactionSellPopup/Close");
});

test("a listing that was begun with the pass doesn't go on at its fee once it has ended", async () => {
  await game.player.change({ endurace: 1, enduLeftTime: 60 });
  await game.cut();
  await game.until(() => user().hasPass);
  await game.open("TransactionSellPopup");
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.reads("SxfNum", "手续费：1");
  await game.pass(61_000);
  await game.gone("TransactionShelvesPopup");
  await game.tap("StallShelves/ItemList/蜀锦");
  await game.reads("SxfNum", "手续费：4");
  await game.tap("No");
  await game.tap("TransactionSellPopup/Close");
});

test("the way to goods leads from the stall to the map, from a town to its market, and back", async () => {
  const isMapSeen = () => document.querySelector("#mapcontainer")?.checkVisibility({ visibilityProperty: true });
  await game.open("TransactionSellPopup");
  await game.tap("资源获得");
  await game.tap("IconList/0");
  await game.tapElement(".map-marker[data-kind=town]");
  await game.tapElement(".map-market");
  await game.sees("TransactionShoppingPopup/ProductList/0");
  expect(isMapSeen()).toBeFalsy();
  await game.tap("TransactionShoppingPopup/Close");
  await game.until(isMapSeen);
  await game.tapElement(".map-back");
  await game.gone("MapPopup");
});

test("a thumb that goes on tapping lists the chosen piece, and none of those that lie under the dialog", async () => {
  const listed = () => DataManager.businessSell!.sellValues.length;
  await game.take(["piecesUnwanted"]);
  await game.player.giveUnbound(SABRE, 5012, 5013, 5014, 6011, 6012);
  await game.open("TransactionSellPopup");
  const before = listed();
  await game.tap("StallShelves/ItemList/虎豹玄刀");
  await game.pass(1500);
  await game.keepTapping("TransactionShelvesPopup/Yes", 600, 12);
  expect(listed()).toBe(before + 1);
  await game.closeAll();
});
