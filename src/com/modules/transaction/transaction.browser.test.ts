/*
 * Plays the older market through its screen, both selling and buying, while other players act on
 * it by direct requests. The tests share one session and depend on their order: the second and
 * third start on the page where the one before stopped, and goods, gold and the opened stall carry
 * over.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core } from "@com/server/operations/index.ts";
import type * as olderMarket from "@practice/areas/olderMarket.ts";
import type * as stall from "@practice/areas/stall.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { beforeAll, expect, test } from "vitest";

let rival: OtherPlayer;

beforeAll(async () => {
  await game.enter({ record: { level: 40, gold: 5000 }, goods: "9,99901,100000|6,12080,3" });
  // Both markets use the same commands, so the server has to be switched to the older messages
  // before the module opens.
  await game.player.area<typeof olderMarket>("olderMarket").speakOlderMessages();
  await game.player.area<typeof stall>("stall").keepNeighboursAway();
  rival = await game.join({ record: { gold: 5000 } });
  await game.open("Transaction");
});

test("goods are listed at a free price, taken down and listed again", async () => {
  const list = async () => {
    await game.tap("StallShelves/ItemList/蜀锦");
    await game.tap("OlderShelvesPopup/Add");
    await game.tap("Nums/Max");
    // The total is for all three pieces: 138 / 3 gives 46 each, the unit price the rival pays
    // below.
    await game.reads("ZGlod", "总价：138");
    await game.reads("SxfNum", "手续费：1");
    await game.tap("Yes");
  };
  await game.tap("SellThings");
  await list();
  // The stall is not open yet, so the first Yes only asks for the opening silver. Confirming opens
  // it, and the second Yes puts the goods up. Later calls of `list` skip this question.
  await game.tap("BtnConfirm");
  await game.tap("Yes");
  await game.sees("1/4");
  await game.tap("ShopList/0");
  await game.reads("Zjia", "138");
  await game.tap("Yes");
  await game.sees("0/4");
  expect(DataManager.getDirectById(12080)?.num).toBe(3);
  await list();
  // With four slots the next one costs (4 - 3) * 100 = 100 gold. Only the slot count rises; the
  // listing stays.
  await game.tap("解锁货架");
  await game.sees("1/5");
  await game.tap("BtnShop");
  await game.sees("上架数量：1");
  await game.tap("Yes");

  const [{ upPid: pid }] = (await rival.ask(core.doTransaction, { pid: 0 })).values;
  await rival.ask(core.doBusinessBuy, { pid, num: 2, buyGold: 46 });
  await game.tap("BtnAccounts");
  // Two pieces at 46 make the 92 in the account line.
  await game.reads("TextList", "蜀锦 2 92");
  await game.tap("Yes");
});

test("goods are priced anew after a reconnection, and the price of other goods is not shown", async () => {
  await game.player.giveUnbound(7011);
  await game.tap("TransactionSellView/Close");
  await game.tap("SellThings");
  await game.disturb({ kind: "cut", on: "28-4" });
  await game.tap("StallShelves/ItemList/轩辕剑");
  await game.gone("OlderShelvesPopup");
  await game.tap("StallShelves/ItemList/轩辕剑");
  await game.reads("Glods", "245");

  const { model } = await game.screen("Transaction");
  const prices: number[] = [];
  const stop = GlobalModel.instance.subscribe("TransferData", (price) => prices.push(price));
  // The request for the other goods goes first, so its answer is already outdated by the second.
  // Only the price of 7011 may reach the subscriber.
  model.doBusGlod(12080);
  model.doBusGlod(7011);
  await game.answered();
  stop();
  expect(prices).toEqual([245]);
  await game.tap("No");
  await game.tap("TransactionSellView/Close");
});

test("an offer is found by name and bought; one that has gone is told and the offers are asked again", async () => {
  game.allowRefusal(core.doBusinessBuy);
  await rival.player.give("9,99901,3000000");
  await rival.player.giveUnbound(7011, 7011);
  await rival.player.area<typeof stall>("stall").keepNeighboursAway();
  await rival.ask(core.doSellOpen, {});
  const { upValues } = await rival.ask(core.doBusinessSellInfo);
  for (const { res } of upValues.filter((it) => it.res?.id === 7011)) {
    // Each piece has its own `tid` and becomes a separate listing, which gives the buyer two
    // offers. The filter has matched `res.id`, so `res` is present here.
    await rival.ask(core.doBusSellUp, { bid: 1, id: 7011, tid: res!.tid, num: 1, buyGold: 245 });
  }
  await game.tap("Shopping");
  await game.tap("Cla1");
  // A kind without a chosen item yields an empty list, whatever the server sent.
  await game.tap("Item/道具");
  await game.sees("暂无此类物品出售");
  await game.type("SearchFor", "轩辕");
  await game.tap("Item/轩辕剑");
  await game.tap("ProductList/0/IconBox");
  await game.reads("Details/Name", "轩辕剑");
  await game.tap("Yes");

  const offers = async () => (await game.screen("Transaction")).model.transaction!.values;
  const [first, second, ...rest] = await offers();
  const { gold } = DataManager.userValue;
  await game.tap("Buy");
  await game.tap("Yes");
  await game.gone("OlderBuyPopup");
  expect(DataManager.userValue.gold).toBe(gold - first!.buyGold);

  await game.tap("Buy");
  // The third player buys the second offer while the popup for it is already open, so the
  // following Yes is refused.
  const third = await game.join({ record: { gold: 5000 } });
  await third.ask(core.doBusinessBuy, { pid: second!.res!.tid, num: 1, buyGold: second!.buyGold });
  await game.tap("Yes");
  await game.sees("购买失败,商品已被购买");
  // Both offers are gone from the list, but only the first was paid for.
  expect([(await offers()).length, DataManager.userValue.gold]).toEqual([rest.length, gold - first!.buyGold]);
  await game.tap("TransactionShoppingView/Close");
  await game.tap("TransactionOveView/Close");
  await game.gone("TransactionModule");
});
