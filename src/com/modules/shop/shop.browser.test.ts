/*
 * Plays through the shop in the running game and checks what is shown, what the player holds and
 * how many purchase requests were sent. The game is entered once for all tests, so they must run
 * in order: the first opens the shop, and later ones rely on the screen, the holdings and the
 * purchases left behind.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { hidePopup } from "@com/modules/controls/popups.ts";
import { jumpToSource } from "@com/modules/controls/sources/jump.ts";
import { core } from "@com/server/operations/core.ts";
import { ticker } from "@engine";
import { game } from "@test/game.ts";
import { wayNamed } from "@test/ways.ts";
import { beforeAll, expect, test } from "vitest";

const purchases = () => game.sent(core.doGetBuyShop);
const count = () => game.read("Stepper/Num");

async function buy(): Promise<string> {
  await game.tap("ShopBuyGoodsView/Buy");
  return (await game.dismiss("RewardPopup")).join();
}

/**
 * Both numbers are list positions from 0; the goods stand in order of id, not as the server sent
 * them.
 */
async function choose(tab: number, goods: number): Promise<void> {
  await game.tap(`TabList/${tab}`);
  await game.tap(`ShopList/${goods}`);
}

beforeAll(() => game.enter({ veteran: true, goods: "6,20001,300" }));

test("every tab sells, and the holding follows", async () => {
  await game.tap("商铺");
  for (let tab = 0; tab < 9; tab++) {
    await choose(tab, 0);
    const name = (await game.read("ShopBuyGoodsView/Name")).split("x")[0]!.trim();
    expect(await buy()).toContain(name);
    expect(game.shows("Goto")).toBe(tab === 7);
  }
  await game.reads("Resources", "充值碎片：0");
});

test("limited goods are bought up to their limit, and VIP goods not at all", async () => {
  const before = DataManager.getDirectByIdNum(12071);
  await choose(2, 1);
  await buy();
  await game.tap("ShopList/1");
  // One of five purchases is spent, so 4 are left: +10 stops at 4, the price is 4 × 20000, and all
  // five together bring 5 × 200 = 1000.
  await game.reads("BuyNum", /4$/);
  await game.tap("+10");
  expect(await count()).toBe("4");
  await game.reads("PriceBox", /80000/);
  await buy();
  expect(DataManager.getDirectByIdNum(12071) - before).toBe(1000);

  await game.sees("ShopList/1/IfSellOut");
  await game.tap("ShopList/1");
  await game.sees("已购买");
  await game.tap("ShopList/6");
  await game.sees("VIP等级不足，无法购买");
  expect(game.shows("ShopBuyGoodsView")).toBe(false);
});

test("goods that arrive after their dialog was closed are shown all the same", async () => {
  await choose(1, 1);
  const sent = purchases();
  await game.disturb({ kind: "delay", on: "56-2", ms: 1000 });
  // Not awaited yet, so that the dialog can be closed while the answer is still held back.
  const isAnswered = game.tap("ShopBuyGoodsView/Buy");
  await game.until(() => purchases() > sent);
  hidePopup("ShopBuyGoodsView");
  // The driver's time stands still until the answer.
  for (let i = 0; i < 10; i++) ticker.step(50);
  await isAnswered;
  await game.dismiss("RewardPopup");
  expect(game.shows("RewardPopup")).toBe(false);
});

test("the bag's room limits the count, and a full bag or a short purse sends nothing", async () => {
  const sent = purchases();
  const used = DataManager.getUnequippedEquipArr(DataManager.Equips).length;
  DataManager.EquipMaxNum = used + 3;
  await choose(1, 0);
  await game.tap("+10");
  expect(await count()).toBe("3");
  // The open dialog keeps its count of 3, but tapping Buy measures the bag again: 2 places are too
  // few, so it refuses.
  DataManager.EquipMaxNum = used + 2;
  await game.tap("Buy");
  await game.sees("装备背包已满，请先整理");
  await game.dismiss("ShopBuyGoodsView");

  // The first test spent this tab's currency down to 0, so the cost check fails and offers sources
  // instead.
  await choose(8, 0);
  await game.tap("Buy");
  await game.dismiss("DropForwardAlert");
  expect(purchases()).toBe(sent);
});

test("a jump selects its tab, whether the shop is open or not, and only once", async () => {
  jumpToSource(wayNamed("声望商店"), "等级不足{0}无法前往", "index");
  // The last test left this dialog open; the jump has to clear it away.
  await game.gone("ShopBuyGoodsView");
  await game.reads("Resources", /^声望/);
  await game.tap("BtnBack");
  GlobalModel.instance.isUboThreeView()!.navigation.ordinaryGotoModel("Shop", 5);
  await game.reads("Resources", /^符石粉尘/);
  await game.tap("BtnBack");
  await game.tap("商铺");
  await game.reads("Resources", /^元宝/);
});

test("the medal tab leads to the battlefield", async () => {
  await game.tap("TabList/7");
  await game.tap("Goto");
  await game.screen("Battlefield");
});
