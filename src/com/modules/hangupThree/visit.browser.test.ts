/*
 * Plays one continuous session on the home screen and checks fights, star rewards, income, mop-ups
 * and the pay for absences, both on the screen and in the server's record. The tests share the
 * game entered in `beforeAll`, so floors, stars, gold and the counts of sent requests carry over.
 * They therefore depend on their order, and a test added in between can upset the numbers expected
 * later.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { startTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { hangup } from "@com/server/operations/index.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type * as campaign from "@practice/areas/campaign.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import type { HangupThreeView } from "./HangupThreeView.ts";
import type { HangupThreeClearRednder } from "./popups/HangupThreeClearRednder.ts";
import { HangupThreeRewPopup } from "./popups/HangupThreeRewPopup.ts";

// A visit to the home screen as players make it, with the practice server behind it: one step builds on the other.

const { userValue } = DataManager;
let home: HangupThreeView;

beforeAll(async () => {
  // At this level everything here is open.
  await game.enter({ record: { level: 30 }, earns: true });
  home = await game.screen("HangupThree");
});

/** Taps the picture until all has been told. */
async function hearStory(): Promise<void> {
  // Without this wait the loop could end before the dialogue has opened.
  await game.sees("DialoguePopup");
  while (game.shows("DialoguePopup")) await game.tap("DialoguePopup/Bg");
}

async function winFloor(): Promise<void> {
  // Fights are at least a second apart.
  await game.pass(1000);
  // Read before the fight, because a win moves the player on and the model may then name another
  // floor. The one answer decides about the dialogue before the fight and the one after it.
  const hasStory = DataManager.getJsonItem("JsonHangupDrop", home.model.floor!)?.desc_front;
  await game.tap("BtnNewEvent");
  if (hasStory) await hearStory();
  await game.fight();
  if (hasStory) await hearStory();
}

/** One screen takes the other's place, so the player doesn't come home in between. */
async function visitBagAndLineup(): Promise<void> {
  await game.open("Bag");
  await game.open("Formation");
  // Gives the popup time to appear, so that its absence means something.
  await game.settle(500);
  expect(game.shows("HangupThreeOfflinePopup")).toBe(false);
  await game.tap("FormationModule/BtnBack");
}

/** The line breaks for so long, while the home screen stays open. */
async function leaveFor(span: Parameters<typeof game.later>[0]): Promise<void> {
  await game.cut();
  await game.later(span);
  // The wait ends once `gj` is set, so callers can rely on the pay having arrived.
  await game.until(() => userValue.gj, "for the pay");
}

test("the first goal is fought for, and its reward claimed", async () => {
  await game.reads("GuideDesc", "击退黄巾贼(0/1)");
  await winFloor();
  await game.reads("GuideDesc", "击退黄巾贼(1/1)");
  // Copies the number; `userValue` itself goes on changing.
  const { silver } = userValue;
  await game.tap("BtnGuideText");
  expect(await game.dismiss("RewardPopup")).toContain("指引奖励");
  expect(userValue.silver).toBeGreaterThan(silver);
  await game.gone("击退黄巾贼(1/1)");
});

test("a boss falls, and gives the reward for passed floors once", async () => {
  for (let floor = 1; floor <= 5; floor++) await winFloor();
  await game.tap("BtnSetStar");
  // Looks the row up at each call, as the list may be filled anew after the claim.
  const row = () => game.sees<HangupThreeClearRednder>("ClearList/0");
  expect((await row()).getState).toBe(1);
  await game.reads("ClearList/0/ClearNumD", "5");
  await game.tap("ClearList/0/BtnBuy");
  await game.dismiss("RewardPopup");
  // One floor from the test before and five from here make 6.
  expect(await game.player.area<typeof campaign>("campaign").floorOf()).toBe(6);
  // The next boss stands first now.
  expect((await row()).getState).toBe(0);
  expect(game.sent(hangup.getHangupFloorGift)).toBe(1);
  await game.dismiss("HangupThreeClearPopup");
});

test("stars bring rewards, of which all but the first can be paid up", async () => {
  await game.player.area<typeof campaign>("campaign").giveStars(40);
  await game.player.give("9,99901,100000");
  await winFloor();
  await game.sees("StarRed");
  await game.tap("BtnCollectStar");
  // Each entry names the stars, the reward column expected, and the buttons tapped in turn. The
  // reward for 40 is the one paid up, and so it alone expects `reward2`.
  for (const [stars, reward, ...buttons] of [
    [20, "reward1", "BtnNormal"],
    [40, "reward2", "BtnNormal", "BtnPay"],
    [60, "reward1", "BtnNormal", "BtnNormal"],
  ] as const) {
    const [, item, count] = readNumbers(DataManager.getJsonItem("JsonHangupStar", stars)![reward]);
    const before = await game.player.countOf(6, item!);
    for (const button of buttons) await game.tap(button);
    await game.dismiss("RewardPopup");
    // The stars stand on both sides only so that a failure tells which entry it was.
    expect([stars, (await game.player.countOf(6, item!)) - before]).toEqual([stars, count]);
  }
  await game.gone("StarRed");
  expect(home.model.curFloorValue?.starCollect).toBe(60);
  await game.dismiss("HangupThreeStarRewardView");
});

test("ten minutes fill the box, which is empty once it was looked into", async () => {
  const { silver } = userValue;
  await game.later({ minutes: 10 });
  await game.sees("GoldBaImg");
  // Checked before the box is opened, so the rise in silver cannot come from opening it.
  expect(userValue.silver).toBeGreaterThan(silver);
  await game.tap("BtnBuy");
  expect((await game.sees(HangupThreeRewPopup)).RewardList.array.length).toBe(3);
  await game.tap("BtnSet");
  expect(game.shows("GoldBaImg")).toBe(false);
});

test("a finger that goes on tapping the free mop-up brings one income and costs nothing", async () => {
  // Taken from the server's record, so that the price is checked where it is charged.
  const { gold } = await game.player.record();
  const { cnum } = home.model.curFloorValue!;
  await game.tap("BtnFast");
  await game.reads("CostNum", "免费");
  await game.keepTapping("BtnMopup", 600, 5);
  // The count runs on through the test: 1 after the free mop-up, 2 after the first paid one, 3
  // after the last. Taps that are held back add nothing.
  expect(game.sent(hangup.getHangupFloorMopup)).toBe(1);
  expect(home.model.curFloorValue!.cnum).toBe(cnum - 1);
  expect((await game.player.record()).gold).toBe(gold);
  await game.reads("CostNum", "50");
  // Nor does it pay twice at once, though the price stays the same.
  await game.keepTapping("BtnMopup", 700, 3);
  expect((await game.player.record()).gold).toBe(gold - 50);
  // With too little gold the next one isn't even asked for.
  await game.player.change({ gold: 49 });
  await game.tap("BtnMopup");
  await game.dismiss("MoneyAlert");
  expect(game.sent(hangup.getHangupFloorMopup)).toBe(2);
  // Exactly the price is enough, and leaves 0.
  await game.player.change({ gold: 50 });
  await game.tap("BtnMopup");
  await game.dismiss("RewardPopup");
  expect((await game.player.record()).gold).toBe(0);
  await game.tap("HangupThreeFastView/Close");

  // Without a row for the player's VIP level no price is known.
  const { vip } = userValue;
  // Changed in the client only, and put back below because later tests use the same `userValue`.
  userValue.vip = 99;
  await game.tap("BtnFast");
  await game.tap("BtnMopup");
  expect(game.sent(hangup.getHangupFloorMopup)).toBe(3);
  userValue.vip = vip;
  await game.tap("HangupThreeFastView/Close");
});

// Both rounds start from 200 gold, so 200 is left after the free claim and 150 after the paid one.
test.each([
  ["Btn_mf", 0],
  ["Btn_sb", 50],
])("who was away for an hour is paid for it once: %s takes %i gold", async (button, price) => {
  await game.player.change({ gold: 200 });
  await leaveFor({ hours: 1 });
  await game.reads("HangupThreeOfflinePopup/Time", "01小时00分钟");
  await game.reads("SbGold", "50");
  // Read after the absence, so that only the claim can account for the rise.
  const { silver } = userValue;
  await game.tap(button);
  await game.dismiss("RewardPopup");
  await game.gone("HangupThreeOfflinePopup");
  expect([userValue.silver > silver, userValue.gold]).toEqual([true, 200 - price]);
  // Takes the screen off its parent and puts it back, which shows it afresh. `home.parent` is
  // evaluated before `removeSelf` runs, so the parent is still known.
  home.parent!.addChild(home.removeSelf());
  expect(userValue.gj).toBeNull();
});

test("the pay for an absence comes back after a guide, outlives a refused claim, and is given once", async () => {
  await leaveFor({ hours: 2 });
  await game.sees("HangupThreeOfflinePopup");
  // Not awaited, since the test itself has to close the guide further down.
  void startTutorial(TutorialStep.CheckInFight);
  await game.gone("HangupThreeOfflinePopup");
  await game.tap("GuidePopup/CloseRed");
  await game.sees("HangupThreeOfflinePopup");

  // The refused claim closes the popup but must not use up the pay: it returns with the same two
  // hours once the player is home again.
  await game.disturb({ kind: "refuse", on: "3-7" });
  await game.tap("Btn_mf");
  await game.gone("HangupThreeOfflinePopup");
  await visitBagAndLineup();
  await game.reads("HangupThreeOfflinePopup/Time", "02小时00分钟");

  await game.disturb({ kind: "delay", on: "3-7", ms: 3000 });
  // Left pending, so that the window change below falls between the claim and its delayed answer.
  // The popup must not come back in that gap.
  const claimed = game.tap("Btn_mf");
  await game.gone("HangupThreeOfflinePopup");
  ModuleManager.windows.dispatchEvent("changed");
  await claimed;
  await game.dismiss("RewardPopup");
  expect([game.shows("HangupThreeOfflinePopup"), userValue.gj]).toEqual([false, null]);
});

test("a short break is no absence to tell of, also where the server pays for it", async () => {
  await game.take(["shortAbsences"]);
  // Returns only when the pay has arrived, so the popup stays away although there is something to
  // claim.
  await leaveFor({ seconds: 20 });
  await game.settle(500);
  expect(game.shows("HangupThreeOfflinePopup")).toBe(false);
});
