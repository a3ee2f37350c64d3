/*
 * Plays the activities hub as a player does, by taps in a running game, and compares what is shown
 * with the records and the requests sent. The tests share one player and one game, so their order
 * matters: the table claims each reward first, and later tests build on what it has claimed, spent
 * and left open. Some tests move the clock on, end activities at the server or change the gold,
 * and these effects last. A test that needs a certain balance or a new day therefore sets it up
 * itself.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { stockOf } from "@com/data/stock.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { hostActivities } from "@com/modules/controls/hub/HubContent.ts";
import { openActivity } from "@com/modules/controls/jumps.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import { core, puList } from "@com/server/operations/index.ts";
import type * as running from "@practice/areas/activities/running.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { ActivityId } from "./ActivityId.ts";

/**
 * Things are named by kind and id, the two arguments that `stockOf` takes.
 */
const GOLD = [9, 99902] as const;
const SILVER = [9, 99901] as const;
const item = (id: number) => [6, id] as const;

const model = () => ModuleManager.getModelByName("PuList")!;
const dot = (slot: RedSlot) => DataManager.userValue.ext_icon[slot];
/**
 * If two activities have the same id, this is the first of them. The second can be reached only by
 * its pid.
 */
const entryOf = (id: number) => DataManager.PuList!.find((it) => it.activityId === id)!;
/**
 * Rows count from 0: `row("Buy", 2)` gives "ActivityList/Rows/2/Buy", the third row.
 */
const row = (button: string, index = 0) => `ActivityList/Rows/${index}/${button}`;
const CLAIM = row("Claim/Button");

/** Reaches a tab by taps, through the home screen when it is in the other category. */
async function visit(id: number, pid = entryOf(id).pid): Promise<void> {
  const { type } = entryOf(id);
  const isOpen = game.shows("PuListModule");
  // The category is chosen by the icon on the home screen, so a hub that shows the other one is
  // left first.
  if (isOpen && model().category !== type) await game.tap("PuListModule/BtnBack");
  // `isOpen` still holds the state from before the way back, hence the second condition. A closed
  // hub is opened, one in the right category is kept, and one in the other category is opened
  // again.
  if (!isOpen || model().category !== type) await game.tap(type === 1 ? "BtnRend3" : "BtnRend4");
  await game.tap(["PuListModule", "PuList", { row: (it) => it.activityId === id && it.pid === pid }]);
}

async function pay(chargeId: string): Promise<void> {
  game.allow(/^A tap .* took \d+ 元/); // Nobody taps here.
  GlobalModel.instance.doRecharge(chargeId, DataManager.getJsonItem("JsonCharge", chargeId)!.price, 0);
  await game.dismiss("RewardPopup");
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.player.take("9,99902,500");
  // The payment comes before all tests, as the table claims recharge rewards without paying for
  // them first.
  await pay("com.ubo.3");
});

test("the home screen shows what there is to claim before the hub was ever opened", () => {
  const slots = [RedSlot.RechargeActivities, RedSlot.WelfareActivities, RedSlot.LevelGift, RedSlot.OneGain];
  expect([...slots, RedSlot.MonthCard].map(dot)).toEqual([1, 1, 1, 1, 0]);
  // The record is there although no tab has been selected: it is requested for the home screen.
  expect(model().recommandInfo?.reCode).toBe(DataManager.userValue.id);
});

/** The taps that claim or buy once, "!" for a receipt on the way, and what that brings. Luck has no fixed thing. */
const visits: [name: keyof typeof ActivityId, taps: string[], thing: readonly [number, number] | null][] = [
  ["FirstRecharge", ["FirstRechargeView/Receive/Button"], item(12130)],
  ["AccumulatedRecharge", [CLAIM], item(12082)],
  ["PermanentRecharge", [CLAIM], item(12130)],
  ["RechargeRebate", [CLAIM], GOLD],
  ["DailyRecharge", [CLAIM], item(12082)],
  ["DayRechargeGift", [CLAIM], item(12074)],
  ["WeekRechargeGift", [CLAIM], item(12075)],
  ["MonthRechargeGift", [CLAIM], item(12131)],
  ["SingleRecharge", [CLAIM], item(12061)],
  ["ContinuousRecharge", ["ReceiveAndBuy/Button"], item(12082)],
  ["ContinuousRecharge", ["ItemTAB/1", "ReceiveAndBuy/Button"], item(12082)],
  ["GrowthPlan", ["GrowthPlanPanel/buy", CLAIM], null],
  ["PaidGrowthPlan", ["GrowthPlanPanel/buy", "!", CLAIM], item(12130)],
  ["MonthCard", [row("Buy"), "!", CLAIM], item(12082)],
  ["StraightPackage", [row("Buy")], SILVER],
  ["SuperFirstRecharge", ["Receive1/Button"], GOLD],
  ["LevelGift", [CLAIM], item(12071)],
  ["CheckIn", [CLAIM], item(12082)],
  ["CheckIn", ["Chest0", "RewardDisplayPopup/Receive"], item(12131)],
  ["Gain", ["GainView/Receive"], GOLD],
  ["RecommendedTeams", [row("heroList/0")], GOLD],
  ["RecommendedTeams", [row("BuyDesc/Button"), "RewardDisplayPopup/Receive"], item(12077)],
  ["RecommendNumber", [CLAIM], item(12082)],
  ["DailyConsumption", [CLAIM], item(12186)],
  ["ConsumerRebate", [CLAIM], item(12130)],
  ["ValuePackage", [row("Buy")], item(12071)],
  ["DayGift", [row("Buy"), "GiftConfirmPopup/Confirm"], SILVER],
  ["WeekGift", [row("Buy")], item(12082)],
  ["MonthGift", [row("Buy")], item(12130)],
  ["GoldGift", [row("Buy", 2), "GiftConfirmPopup/Confirm"], SILVER],
  ["Discount", [row("Buy", 2), "Panel/Buy"], item(12131)],
  ["PrivilegePackage", [row("Buy")], item(12061)],
  ["Cornucopia", ["GetTreasure"], GOLD],
  ["Prayer", ["butt2"], null],
  ["LuckyWheel", ["SelectA", "Ybuy2"], null],
  ["LuckyWheel", ["the bar", "TurnList/Rows/0/Claim/Button"], item(12077)],
];

test("the table holds every activity", () => {
  // The sets drop repeated names, as some activities have two visits. An activity that is added
  // without a visit fails here.
  expect(new Set(visits.map(([name]) => name))).toEqual(new Set(Object.keys(ActivityId)));
});

test.each(visits)("%s gives its reward, and its red dots agree with the server", async (name, taps, thing) => {
  const id = ActivityId[name];
  await visit(id);
  // Luck can bring anything, so those visits only check that the receipt and the dots come.
  const before = thing ? stockOf(...thing) : 0;
  for (const tap of taps) {
    // A receipt in the middle covers the screen and has to go before the next tap. The bar of the
    // wheel has no name to tap, so it is hit by its position.
    if (tap === "!") await game.dismiss("RewardPopup");
    else if (tap === "the bar") await game.tapAt({ x: 272, y: 1008 });
    else await game.tap(tap);
  }
  await game.dismiss("RewardPopup");
  // Only some visits bring up this popup, so it is answered when it is there.
  if (game.shows("TurntablePopup")) await game.tap("TurntablePopup/Yes");
  if (thing) expect(stockOf(...thing)).toBeGreaterThan(before);

  // Read before the list is requested again: the dot on the tab, and the one on the home icon of
  // its category. At this moment they rest on what the client has worked out after the claim.
  const shown = [
    game.shows(["PuList", { row: (it) => it === model().current }, "Red"]),
    dot(model().category === 1 ? 7 : 8),
  ];
  // Now the server's own list arrives. The tab must have had its entry's mark, and the home icon
  // must have been lit exactly if at least one tab of the category is.
  model().consciousRed();
  await game.answered();
  const tabs = model().activityOrRecharges;
  expect(shown).toEqual([entryOf(id).red === 1, Number(tabs.some((it) => it.red === 1))]);
});

test("home icons follow their activities", () => {
  const slots = [RedSlot.FirstRecharge, RedSlot.MonthCard, RedSlot.OneGain, RedSlot.LuckyWheel, RedSlot.GrowthPlan];
  // These values follow from the claims in the table. The first recharge has been claimed and is
  // at -1, which is neither lit nor merely dark, while the growth plan stays lit after one claim.
  expect(slots.map(dot)).toEqual([-1, 0, 0, 0, 1]);
});

test("the light stops on the prize, and leaving the wheel shows it at once", async () => {
  // The table ends on the wheel, and selecting the same tab again keeps its screen. The detour
  // opens a new one.
  await visit(ActivityId.Prayer);
  await visit(ActivityId.LuckyWheel);
  let slot = 0;
  // The reply tells the slot of the prize, which the light has to reach later.
  const stop = model().subscribe("accLuckyTabUpSuccessEvent", ([prize]) => (slot = prize!.tid));
  await game.tap("Ybuy1");
  await game.sees(`Slot${slot}/Won`);
  // Ten slots take 36 degrees each, and the remainder drops whole turns. Slot 4 after five turns
  // is at 1908 degrees: 1908 / 36 is 53, and 53 % 10 is 3, one less than the slot. The reward must
  // not be shown before the light has stopped.
  expect([((await game.sees("Light")).rotation / 36) % 10, game.shows("RewardPopup")]).toEqual([slot - 1, false]);
  await game.dismiss("RewardPopup");
  await game.tap("Ybuy2");
  // The second spin is left while it is still running, so its reward has to come without the
  // light.
  await visit(ActivityId.Prayer);
  await game.dismiss("RewardPopup");
  stop();
});

test("two activities of one kind keep their own records", async () => {
  const [first, second] = DataManager.PuList!.filter((it) => it.activityId === ActivityId.AccumulatedRecharge);
  // The table claimed from the first of the two, since `entryOf` finds that one. The second still
  // begins with its tier of 30, while the first now begins with 68.
  await visit(first!.activityId, second!.pid);
  await game.reads(row("Title"), text("puList_czm", 30));
  await game.sees(CLAIM);
  await visit(first!.activityId, first!.pid);
  await game.reads(row("Title"), text("puList_czm", 68));
});

test("replies that arrive after the tab was changed reach their own activity", async () => {
  await visit(ActivityId.DailyRecharge);
  await game.sees(CLAIM);
  const { needNum } = model().accDayCharge!.values[0]!;
  // Nothing is awaited between these three calls, so both replies arrive when the month's tab is
  // already selected.
  model().doAccDayChargeGet(needNum);
  model().doAccDayCharge();
  model().deafultIdAndPid(ActivityId.MonthRechargeGift);
  await game.dismiss("RewardPopup");
  await game.reads("ActivityScreen/Desc", /本月/);
  // The getter is about the selected activity, so this is the month's record. The late replies
  // about the day must leave it alone.
  expect(model().accDayCharge!.values.map((it) => [it.needNum, it.state])).toEqual([
    [648, 0],
    [2000, 0],
    [68, 2],
  ]);
});

test("a sum that was paid twice brings its reward twice", async () => {
  for (let i = 0; i < 2; i++) await pay("com.ubo.1");
  await visit(ActivityId.SingleRecharge);
  // The row is found by its title, because a claim may change the order of the rows.
  const title = text("puList_dbcz", 6);
  const claim = [
    "ActivityList",
    "Rows",
    { row: (it: Tier) => it.title?.startsWith(title) },
    "Claim",
    "Button",
  ] as const;
  for (let i = 0; i < 2; i++) {
    // After the first claim the button must offer the same tier again, instead of counting it as
    // done.
    await game.reads(claim, "领取");
    await game.tap(claim);
    await game.dismiss("RewardPopup");
  }
});

test("a claim doesn't set the countdown back", async () => {
  await visit(ActivityId.DailyRecharge);
  await game.sees(CLAIM);
  // Lets the countdown move away from the value of the last reply, so that a restart from that
  // value would show.
  await game.pass(3000);
  const time = await game.read("ActivityScreen/Time");
  // The first number, the days, is dropped and the rest is read in base 60: 23, 59 and 57 give
  // 86397 seconds.
  const seconds = (label: string) =>
    label
      .match(/\d+/g)!
      .slice(1)
      .reduce((sum, it) => sum * 60 + Number(it), 0);
  await game.tap(CLAIM);
  // A countdown set back to the old value would read about three seconds more than before.
  expect(seconds(await game.read("ActivityScreen/Time"))).toBeLessThanOrEqual(seconds(time));
  await game.dismiss("RewardPopup");
});

test("another payment is not taken for a card's", async () => {
  await visit(ActivityId.MonthCard);
  const { mcard } = DataManager.userValue;
  // This product isn't the card that the screen offers, so the idle bonus must not rise.
  await pay("com.ubo.10");
  await game.sees(row("Buy", 1));
  expect(DataManager.userValue.mcard).toBe(mcard);
});

test.each(["ValuePackage", "LuckyWheel", "DailyRecharge", "DailyConsumption", "GoldGift"] as const)(
  "%s counts down to the end of its period",
  async (name) => {
    await visit(ActivityId[name]);
    // The label has to give between 0 and 6 full days, so less than a week is left.
    await game.reads("ActivityScreen/Time", /：[0-6]天/);
  },
);

test("a refused spin leaves the wheel ready, and what is spent there lights the spending ladder", async () => {
  // A new day starts the daily spending anew, so its tab is dark until something is spent.
  await game.later({ days: 1 });
  await visit(ActivityId.LuckyWheel);
  await game.tap("SelectA");
  await game.disturb({ kind: "refuse", on: "22-36" });
  await game.tap("Ybuy1");
  await game.answered();
  // A refused spin costs nothing, so it must not light the ladder. The same button then has to
  // work again without reopening the screen.
  expect(entryOf(ActivityId.DailyConsumption).red).toBe(0);
  await game.tap("Ybuy1");
  await game.dismiss("RewardPopup");
  // The paid spin is one of the spending events, after which the controller has the dots brought
  // up to date.
  expect(entryOf(ActivityId.DailyConsumption).red).toBe(1);
});

test("the cornucopia is marked while the gold suffices, also while no activity is open", async () => {
  const marked = async (gold: number) => {
    await game.player.change({ gold });
    await game.settle();
    return entryOf(ActivityId.Cornucopia).red;
  };
  // With the hub closed, only the model's listener for the gold can change the mark.
  await game.closeAll();
  expect([await marked(50), await marked(30_000)]).toEqual([0, 1]);
  await visit(ActivityId.Cornucopia);
  await game.sees("GetTreasure/Red");
  await marked(50);
  await game.gone("GetTreasure/Red");
  // This also leaves enough gold for the stakes in the tests that follow.
  await marked(30_000);
});

test("the cornucopia takes no stake whose price it hasn't shown", async () => {
  await visit(ActivityId.Cornucopia);
  await game.sees("GetTreasure");
  const stakes = game.sent(puList.accCornucopiaBuy);
  // This refusal doesn't hit the stake itself, whose reward still arrives below. It leaves the
  // screen without the next price.
  await game.disturb({ kind: "refuse", on: "22-14" });
  await game.tap("GetTreasure");
  await game.dismiss("RewardPopup");
  await game.tap("GetTreasure");
  await game.answered();
  // Two taps have sent a single stake. By now the record holds the new price, 800.
  expect([game.sent(puList.accCornucopiaBuy) - stakes, model().cornucopia?.buyGold]).toEqual([1, 800]);
});

// The prayer keeps its price, and the cornucopia raises it each time.
test.each([
  ["Prayer", "butt1", puList.accEatingFruitBuy, 3],
  ["Cornucopia", "GetTreasure", puList.accCornucopiaBuy, 1],
] as const)("%s is paid again by a finger that goes on tapping only while its price stays", async (...row) => {
  const [name, button, operation, times] = row;
  await game.later({ days: 1 });
  await visit(ActivityId[name]);
  await game.sees(button);
  const payments = game.sent(operation);
  await game.tapTwice(button);
  await game.dismiss("RewardPopup");
  // The second of two quick taps must not pay again.
  expect(game.sent(operation) - payments).toBe(1);
  await game.keepTapping(button, 600, 12);
  // With an unchanged price the prayer is paid three more times, 4 in all. The cornucopia takes
  // one more stake and then stops at its raised price, 2 in all.
  expect(game.sent(operation) - payments).toBe(1 + times);
  // The number of receipts that are still open isn't fixed, so they are closed until none is left.
  while (game.shows("RewardPopup")) await game.dismiss("RewardPopup");
});

test("the super first recharge stays on its gift after a claim, and shows the reward after the tab was left", async () => {
  await visit(ActivityId.SuperFirstRecharge);
  await game.tap("ActivityScreen/TabList/1");
  await game.reads("ActivityScreen/Recharge", text("superfirstrecharge_receive"));
  await game.tap("Receive1/Button");
  await game.dismiss("RewardPopup");
  // The text still belongs to the second gift, so the reply hasn't sent the player back to the
  // first.
  await game.reads("ActivityScreen/Tips", text("superfirstrecharge_rechargerewardtips", 30));
  await game.sees("Receive1/Stamp");
  // The tab is changed before the reply, which then finds no screen of its activity. The popup has
  // to come all the same.
  GlobalModel.instance.doSuperFirstRechargeReward(1, 2);
  model().deafultIdAndPid(ActivityId.MonthCard);
  await game.dismiss("RewardPopup");
});

test("an exchange for silver and gold, and one that names its gold twice, show and take the same, however many", async () => {
  await visit(ActivityId.Discount);
  // The largest number on offer is three pieces, so the gold is three times the price of one: 180
  // and 240.
  for (const [index, gold] of [
    [3, 3 * 60],
    [4, 3 * 80],
  ] as const) {
    const before = await game.player.countOf(...GOLD);
    await game.tap(row("Buy", index));
    await game.tap("最大");
    await game.tap("Panel/Buy");
    await game.dismiss("RewardPopup");
    expect(before - (await game.player.countOf(...GOLD))).toBe(gold);
  }
});

test("a purchase checks its full price first", async () => {
  await visit(ActivityId.Discount);
  // Too little for the largest number of pieces and for the dearer spin, so both end in the notice
  // about missing money.
  await game.player.change({ gold: 150 });
  const sent = [game.sent(puList.accSaleShopGet), game.sent(puList.accLuckyTabGet)];
  await game.tap(row("Buy"));
  await game.tap("最大");
  await game.tap("Panel/Buy");
  await game.dismiss("MoneyAlert");
  await visit(ActivityId.LuckyWheel);
  await game.tap("Ybuy2");
  await game.dismiss("MoneyAlert");
  // The counts haven't moved: the price was checked before anything was sent.
  expect([game.sent(puList.accSaleShopGet), game.sent(puList.accLuckyTabGet)]).toEqual(sent);
});

test("an activity that ends while it is shown gives way to the first tab", async () => {
  // The screen may ask about the activity once more after its end, and that refusal is expected.
  game.allowRefusal(puList.accExcessGift);
  await visit(ActivityId.ValuePackage);
  await game.player.area<typeof running>("activities/running").end(ActivityId.ValuePackage);
  await game.later({ days: 1 });
  await game.until(() => model().deafultId !== ActivityId.ValuePackage);
  // The selection is back at index 0, and the ended activity has left the tabs.
  expect([model().sott, model().activityOrRecharges.some((it) => it.activityId === ActivityId.ValuePackage)]).toEqual([
    0,
    false,
  ]);
});

test("an activity without a countdown goes once the server refuses it", async () => {
  game.allowRefusal(puList.accExcessGift, puList.accExcessGiftBuy);
  await visit(ActivityId.WeekGift);
  await game.sees(row("Buy"));
  // An earlier test left only 150 gold. Without more, the purchase would stop at the notice about
  // money and never meet the server's refusal.
  await game.player.change({ gold: 5000 });
  await game.player.area<typeof running>("activities/running").end(ActivityId.WeekGift);
  await game.tap(row("Buy"));
  await game.until(() => model().deafultId !== ActivityId.WeekGift);
  // The page may have asked once more.
  await game.settle(1000);
});

test("tabs leave out unknown activities and those above the player's level", async () => {
  const listed = () => model().activityOrRecharges.map((it) => it.activityId);
  const { userValue } = DataManager;
  // The entry is changed in place and stays so: from here on the prayer can't be found by its id.
  entryOf(ActivityId.Prayer).activityId = 1999;
  const { level } = userValue;
  userValue.level = 8;
  model().deafultIdAndPid(1);
  expect([1999, ActivityId.LuckyWheel, ActivityId.LevelGift].map((id) => listed().includes(id))).toEqual([
    false,
    false,
    true,
  ]);
  // The level belongs to the shared player, so the tests below need the old one back.
  userValue.level = level;
  await game.tap("PuListModule/BtnBack");
});

test("another hub hosts it without its title bar, on the activity that a jump names", async () => {
  const content = hostActivities(0);
  GlobalModel.instance.isPulistId = ActivityId.Gain;
  await content.open();
  await game.sees("GainView");
  // As a page the hub isn't in the window layer, so its own bar is hidden. The wish for an
  // activity is used once and then reset to -1, or the next opening would follow it again.
  expect([game.shows("PuListModule/OwnBar"), GlobalModel.instance.isPulistId]).toEqual([false, -1]);
  content.close();
  await game.gone("PuListModule");
});

test("a jump from the welfare hub's page to an activity opens it as a window, with its way back", async () => {
  GlobalModel.instance.isUboThreeView()?.navigation.ordinaryGotoModel("Courtesy", 9);
  await game.sees("ActivityList");
  await openActivity(ActivityId.MonthCard);
  await game.sees(row("Buy", 1));
  await game.tap("PuListModule/BtnBack");
  await game.gone("PuListModule");
});

test("the home screen's online rewards can be left, and are claimed once", async () => {
  await game.tap("在线奖励");
  // This label shows while the reward can't be claimed yet.
  await game.sees("OnlineRewardsPopup/End");
  await game.tap("OnlineRewardsPopup/BtnClose");
  await game.later({ minutes: 1 });
  await game.until(() => dot(RedSlot.OnlineRewards) === 1);
  await game.tap("在线奖励");
  // The popup closes itself before it sends the claim, so the receipt isn't covered and a second
  // tap has nothing to hit.
  await game.tap("ReceivePrize");
  await game.dismiss("RewardPopup");
  // One claim was sent, the reply about the next reward has put the dot out, and no second receipt
  // is open.
  expect([game.sent(core.doOnlineRewardsRecrive), dot(RedSlot.OnlineRewards), game.shows("RewardPopup")]).toEqual([
    1,
    0,
    false,
  ]);
});

test("an online reward that was left at midnight is gone, with its red dot", async () => {
  // After an hour the next reward is due and is left unclaimed.
  await game.later({ hours: 1 });
  await game.until(() => dot(RedSlot.OnlineRewards) === 1);
  await game.later({ days: 1 });
  // At the change of day the model asks again, and the new reply replaces the lit dot.
  await game.until(() => dot(RedSlot.OnlineRewards) === 0);
});

test("an activity that ends while the player is at home is refused once, without a notice", async () => {
  game.allowRefusal(puList.accGain);
  await game.player.area<typeof running>("activities/running").end(ActivityId.Gain);
  const sent = game.sent(puList.accGain);
  await game.later({ hours: 1 });
  await game.until(() => entryOf(ActivityId.Gain).ctime === 0, "for the end of the activity");
  // The refusal arrives while no screen of this activity is shown, so its message is kept from the
  // player.
  expect(game.shows(text("22_1_1"))).toBe(false);
  await game.later({ hours: 1 });
  // Another hour brings no further request, as an activity that has ended isn't asked about again.
  expect(game.sent(puList.accGain)).toBe(sent + 1);
});
