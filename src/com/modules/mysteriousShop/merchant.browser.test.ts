/*
 * Plays the merchant's screen through its buttons and labels, and reaches into the model only
 * where the order of requests matters. The game is entered once, so the tests share one player and
 * must run in order: refresh counts, spent gold and sold slots carry over from one to the next.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { mysteriousShop } from "@com/server/operations/shops.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const model = () => ModuleManager.getModelByName("MysteriousShop")!;

beforeAll(() => game.enter({ record: { level: 24, gold: 5000 }, goods: "9,99901,900000|9,99928,1000" }));

test("the hub opens at the merchant, its only tab, who refreshes for free and then for gold", async () => {
  await game.tap("通商");
  for (const free of [3, 2]) await game.tap(`免费刷新${free}/3`);
  await game.keepTapping("免费刷新1/3", 600, 4);
  await game.tap("20元宝");
  await game.reads("BtnBuy", "30元宝");
  // Three free refreshes and one paid make four. Only the paid one costs gold: 5000 - 20 = 4980.
  await game.sees("4/10");
  expect(DataManager.userValue.gold).toBe(4980);
});

test("goods sell once, and the countdown goes on", async () => {
  await game.later({ hours: 1 });
  const name = await game.read("Render3/Name");
  await game.tap("Render3");
  await game.tap("BtnConfirm");
  expect((await game.dismiss("RewardPopup")).join()).toContain(name);
  await game.reads("Render3", /已购/);
  // A purchase redraws the slots without restocking; a restock would start the countdown again
  // from the seconds of the last reply.
  await game.reads("MysteriousShopModule/Time", /^00:59/);
  await game.tap("Render3");
  await game.sees("您已经购买过该商品");
});

test("a purchase that is answered after a change of tabs marks nothing there", async () => {
  model().doMysteriousShop(2);
  // By the time this is answered the model holds type 2, so slot 5 there must stay unmarked
  // although its number matches.
  model().doBuyMysterious(1, 5);
  await game.dismiss("RewardPopup");
  expect(game.texts("GoodsList")).not.toContain("已购");
  await game.tap("杂货");
  await game.reads("Render5", /已购/);
});

test("a refresh and a purchase are for the shop that is shown", async () => {
  await game.tap("兵甲");
  await game.answered();
  await game.tap("BtnBuy");
  await game.sees("5/10");
  const name = await game.read("Render1/Name");
  await game.tap("Render1");
  await game.tap("BtnConfirm");
  expect((await game.dismiss("RewardPopup")).join()).toContain(name);
  await game.tap("杂货");
  await game.answered();
  // Slot 5 was bought two tests ago in type 1; the refresh of the other tab must not have
  // restocked it.
  await game.reads("Render5", /已购/);
});

test("too high a price and the daily cap are told before anything is sent", async () => {
  // The count stands at 5 of 10 here, so five more reach the cap.
  for (let i = 0; i < 5; i++) await game.tap("BtnBuy");
  const sent = () =>
    [mysteriousShop.MysteriousShopRefreshReq, mysteriousShop.MysteriousShopBuyReq].map((it) => game.sent(it));
  const before = sent();
  await game.tap("BtnBuy");
  await game.sees("今日刷新已达上限");
  await game.player.change({ gold: 0, silver: "0", businessCurrency: 0 });
  await game.tap("Render1");
  await game.tap("BtnConfirm");
  // Which alert opens depends on the currency of the goods in the first slot.
  await game.dismiss(await game.until(() => ["MoneyAlert", "DropForwardAlert"].find((it) => game.shows(it))));
  expect(sent()).toEqual(before);
});

test("at the end of the countdown the server is asked again", async () => {
  await game.later({ hours: 1 });
  await game.reads("BtnBuy", "免费刷新1/3");
});

test("the chosen tab stays when the server is asked again, so that a refresh is for its goods", async () => {
  await game.tap("兵甲");
  await game.answered();
  GlobalModel.instance.askAgain();
  await game.answered();
  // Asking with 0 instead of the chosen type would bring back the server's current shop.
  expect(model().shopType).toBe(2);
});
