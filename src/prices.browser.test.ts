import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import { kindOf, objectsOn } from "@com/modules/controls/map/mapObjects.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { ActivityId } from "@com/modules/puList/ActivityId.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { halo, hangup, mine, puList } from "@com/server/operations/index.ts";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type * as luck from "@practice/areas/activities/luck.ts";
import { game } from "@test/game.ts";
import { type Address, dialogs, enterWithGoods, type Opening } from "@test/payments.ts";
import type { Target } from "@test/targets.ts";
import { beforeAll, expect, test } from "vitest";

// A price is paid once, and as it was shown, whatever happens between the quotation and the tap.

beforeAll(enterWithGoods);

test.each(dialogs)("%s: its dialog outlives neither a lost answer nor the day", async (_, open, pay, request) => {
  await open();
  const sent = game.sent(request);
  await game.disturb({ kind: "lose", on: `${request.dest}-${request.cmd}` });
  await game.tap(pay);
  await game.sees(text("quotes_unanswered"));
  await game.tap("CustomAlert/确定");
  await game.settle();
  expect([game.sent(request), game.shows(pay)]).toEqual([sent + 1, false]);
  await game.closeAll();

  await open();
  await game.sees(pay);
  await game.later({ days: 1 });
  await game.sees(text("quotes_renewed"));
  await game.gone(pay);
  expect(game.sent(request)).toBe(sent + 1);
  await game.closeAll();
});

test("a lost connection warns of no purchase where nothing was bought", async () => {
  await game.open("Shop");
  await game.tap("TabList/2");
  await game.tap("ShopList/1");
  await game.sees("ShopBuyGoodsView/Buy");
  await game.cut();
  await game.sees(text("quotes_renewed"));
  await game.gone("ShopBuyGoodsView");
  await game.closeAll();
});

test("after an outage the new price is there before the screen can be touched", async () => {
  await openActivity(ActivityId.Cornucopia);
  const price = async () => (await game.sees<Price>("CornucopiaView/Price")).amount;
  const before = await price();
  const { accCornucopiaBuy: buy, accCornucopia: ask } = puList;
  await game.disturb(
    { kind: "cut", on: `${buy.dest}-${buy.cmd}` },
    { kind: "delay", on: `${ask.dest}-${ask.cmd}`, ms: 200 },
  );
  await game.tap("GetTreasure");
  await game.until(() => connectionState.now === "playing" && !connectionState.isCovered);
  expect(await price()).toBeGreaterThan(before);
  await game.closeAll();
});

test("a purchase that is never answered is not offered again at once, however often it is tried", async () => {
  await game.open("Shop");
  for (let i = 0; i < 2; i++) {
    await game.tap("TabList/2");
    await game.tap("ShopList/1");
    await game.disturb({ kind: "lose", on: "56-2" });
    await game.tap("ShopBuyGoodsView/Buy");
    await game.sees(text("quotes_unanswered"));
    await game.gone("ShopBuyGoodsView");
    await game.pass(5000);
  }
  await game.closeAll();
});

/** Each purchase makes the next one dearer. The last tap pays. */
const rising: [name: string, open: Opening, taps: Target[], request: Address, state: Address][] = [
  [
    "a fast reward",
    () => game.open("HangupThreeFastView"),
    ["BtnMopup"],
    hangup.getHangupFloorMopup,
    hangup.getHangupFloorInfo,
  ],
  [
    "an attempt in the mine",
    () => game.open("Mine"),
    ["AddOccupyTimes", "BuyAttemptsPopup/Buy"],
    mine.getBuyMineOccupyTimes,
    mine.getMine,
  ],
];

test.each(rising)("%s: the old price is gone before the screen can be touched again", async (...row) => {
  const [, open, taps, request, state] = row;
  const on = ({ dest, cmd }: Address) => `${dest}-${cmd}`;
  await open();
  for (const fault of ["cut", "lose"] as const) {
    for (const tap of taps.slice(0, -1)) await game.tap(tap);
    await game.disturb(
      { kind: fault, on: on(request) },
      { kind: fault, on: on(state) },
      { kind: "delay", on: on(state), ms: 300 },
    );
    await game.settle(1500);
    await game.tapMeanwhile(taps.at(-1)!);
    await game.until(() => connectionState.now !== "playing");
    await game.until(() => connectionState.now === "playing" && !connectionState.isCovered);
    await game.tap("CustomAlert/确定");
    await game.gone("CustomAlert");
    for (const tap of taps.slice(0, -1)) await game.tap(tap);
    // The price watch compares what these take with what can be read.
    for (const pause of [100, 1500]) {
      await game.pass(pause);
      const isFree = !connectionState.isCovered && !game.shows("RewardPopup");
      if (isFree && game.shows(taps.at(-1)!)) await game.tapMeanwhile(taps.at(-1)!);
    }
    await game.calm();
    await game.settle();
    while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
  }
  await game.closeAll();
});

const { userValue: user } = DataManager;
const dust = () => DataManager.getDirectByIdNum(12094);

/** Besieges a town from the list, and gives what the row has said and what it has taken. */
async function besiege(level: number): Promise<[shown: string, taken: string]> {
  await game.open("WorldFalsePopup");
  await game.tap(`BtnMap${level - 1}`);
  const { id } = await game.until(() => objectsOn(level).find((it) => kindOf(it) === "town"));
  const part = (node: string) => ["EventList", { row: (it: EventValue) => it.id === id }, node] as const;
  await game.tap(part("BtnCkan"));
  await game.sees(part("BtnTre"));
  const [shown, before] = [await game.read(part("ConsumeDesc")), user.silver];
  await game.tap(part("BtnBattle"));
  await game.tap("CustomAlert/确定");
  return [shown, text("common_gcsh", StringHelper.formatNumber(before - user.silver))];
}

test("a siege takes the silver that its row names, also before the player's position is known", async () => {
  const place = GameConfig.geoLocationPos;
  for (const [level, known] of [
    [1, place],
    [4, null],
  ] as const) {
    GameConfig.geoLocationPos = known;
    const [shown, taken] = await besiege(level);
    expect(shown).toBe(taken);
    await game.closeAll();
  }
  GameConfig.geoLocationPos = place;
});

const gold = () => user.gold;
const silver = () => user.silver;

/** Neighbouring buttons of one screen, and what the first one costs. */
const pairs: [name: string, open: Opening, one: Target, many: Target, price: Target, held: () => number, Address][] = [
  [
    "the wheel",
    async () => {
      await game.player.area<typeof luck>("activities/luck").rigWheel(1);
      await openActivity(ActivityId.LuckyWheel);
    },
    "Ybuy1",
    "Ybuy2",
    "YbuyNum1",
    gold,
    puList.accLuckyTabGet,
  ],
  ["a prayer", () => openActivity(ActivityId.Prayer), "butt1", "butt2", "num1", gold, puList.accEatingFruitBuy],
  [
    "a halo",
    async () => {
      await game.open("Halo");
      // The first draw of all is free.
      await game.tap("BlessingOne");
      await game.dismiss("RewardPopup");
    },
    "BlessingOne",
    "BlessingThirty",
    "Price2",
    silver,
    halo.getHaloStart,
  ],
];

test.each(pairs)("%s: while one is on its way, the button for several costs nothing", async (...pair) => {
  const [, open, one, many, price, held, request] = pair;
  await open();
  const { amount } = (await game.sees(price)) as Price;
  const middles = [one, many].map(async (button) => {
    const node = await game.sees(button);
    return node.localToGlobal(node.width / 2, node.height / 2);
  });
  const points = await Promise.all(middles);
  const [sent, before] = [game.sent(request), held()];
  await game.disturb({ kind: "delay", on: `${request.dest}-${request.cmd}`, ms: 300 });
  await Promise.all(points.map((it) => game.tapAt(it)));
  await game.dismiss("RewardPopup");
  expect([game.sent(request) - sent, before - held()]).toEqual([1, amount]);

  // No dialog tells of this price, but it is paid all the same.
  await game.disturb({ kind: "lose", on: `${request.dest}-${request.cmd}` });
  await game.tap(one);
  await game.sees(text("quotes_unanswered"));
  await game.closeAll();
});

test.each([
  ["rune stones", TutorialStep.StoneOpenShop, dust],
  ["halos", TutorialStep.HaloOpenTab, silver],
  ["the market", TutorialStep.MarketOpen, gold],
])("the guide to %s promises a gift, and leads to no other purchase", async (_, step, money) => {
  for (const isFirst of [1, 0]) {
    await game.player.change({ extFirst: user.ext_First.map(() => isFirst) });
    user.ext_First.fill(isFirst);
    const before = money();
    await startTutorial(step);
    await game.follow();
    expect(money()).toBeGreaterThanOrEqual(before);
    await game.closeAll();
  }
});

/** At this level the first rune stone is a gift. */
async function promiseGift(): Promise<void> {
  await game.player.change({ level: 32, extFirst: user.ext_First.map(() => 1) });
  user.ext_First.fill(1);
  await game.until(() => user.level === 32);
}

test("a gift that ends with the player's level is not sold instead", async () => {
  await promiseGift();
  await game.open("Shop");
  await game.tap("TabList/符石");
  await game.tap("ShopList/0");
  expect(((await game.sees("ShopBuyGoodsView/Price")) as Price).amount).toBe(0);
  await game.player.change({ level: 33 });
  await game.sees(text("quotes_renewed"));
  await game.gone("ShopBuyGoodsView");
  await game.closeAll();
});

test("a gift that was lost in its guide is not sold instead", async () => {
  await promiseGift();
  await startTutorial(TutorialStep.StoneOpenShop);
  await game.follow(TutorialStep.StoneBuy);
  await game.disturb({ kind: "lose", on: "56-2" });
  await game.tap("ShopBuyGoodsView/Buy");
  await game.sees(text("quotes_unanswered"));
  hooks.tutorial.hide();
  await game.tap("ShopList/0");
  expect(((await game.sees("ShopBuyGoodsView/Price")) as Price).amount).toBe(2000);
  await game.closeAll();
});

test("the gift of rune stones is one stone, also when its guide is left at the last step", async () => {
  await promiseGift();
  await startTutorial(TutorialStep.StoneOpenShop);
  await game.follow(TutorialStep.StoneBuy);
  hooks.tutorial.hide();
  const before = dust();
  await game.tap("ShopBuyGoodsView/Plus");
  expect([await game.read("Stepper/Num"), ((await game.sees("ShopBuyGoodsView/Price")) as Price).amount]).toEqual([
    "1",
    0,
  ]);
  await game.tap("ShopBuyGoodsView/Buy");
  await game.dismiss("RewardPopup");
  expect(dust()).toBe(before);
  await game.tap("ShopList/0");
  expect(((await game.sees("ShopBuyGoodsView/Price")) as Price).amount).toBe(2000);
  await game.closeAll();
});

test("a screen shows its new price after a lost answer, and takes it", async () => {
  await game.open("Halo");
  // The first draw of all is free. From the top star no jump leads on, but another draw leads down.
  do {
    await game.tap("BlessingOne");
    await game.dismiss("RewardPopup");
  } while ((await game.screen("Halo")).model.star === 5);
  await game.disturb({ kind: "lose", on: `${halo.getHaloStartTop.dest}-${halo.getHaloStartTop.cmd}` });
  const price = async () => (await game.sees<Price>("Price2")).amount;
  const before = await price();
  await game.tap("DirectAccess");
  await game.until(async () => (await price()) > before);
  for (const [button, name] of [
    ["BlessingOne", "Price2"],
    ["BlessingThirty", "Price3"],
  ] as const) {
    const [shown, silver] = [(await game.sees<Price>(name)).amount, DataManager.userValue.silver];
    await game.tap(button);
    await game.dismiss("RewardPopup");
    expect(silver - DataManager.userValue.silver).toBe(shown);
  }
});
