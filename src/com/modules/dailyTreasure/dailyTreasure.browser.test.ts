/*
 * Drives the dungeon screen and its popup in a running game, with fights whose outcome is fixed
 * beforehand. Attempts, claimed rewards, level and the selected tab carry over, so each test
 * starts from the counts the one before has left. Most checks compare the label with what the
 * server was sent or with the player's own values.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { dailyTreasure } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// A player of level 20, for whom only the first dungeon is open, uses up its attempts.

const { userValue } = DataManager;
const rig = (outcome: "win" | "loss") => game.player.area<typeof battle>("battle").rig({ outcome });
/**
 * The popup has nodes of the same names as the view behind it, so its paths start with its own
 * name.
 */
const POPUP = "DailyTreasureInterfacePopup";

beforeAll(async () => {
  await game.enter({ veteran: true, record: { level: 20, vipLv: 2 } });
  await game.tap("玩法");
  await game.tap("TabList/Tab2");
});

test("dungeons and difficulties above the player's level say when they open", async () => {
  await game.reads("popupList/1/jsdj", "角色等级达到33级开启");
  await game.tap("将魂宝藏");
  await game.sees("等级不足21级");
  // A refused tab leaves the selection where it was.
  await game.reads("Dungeon/Title", "银币宝藏");
});

test("a fight that broke off is no win", async () => {
  const asked = game.sent(dailyTreasure.dailytreasure);
  // The records are fetched again after the break, so the fight must really be lost for 2/2 to be
  // right.
  await rig("loss");
  await game.disturb({ kind: "lose", on: "1000-995" });
  await game.tap("popupList/0/StatesAttitude");
  await game.tap("BtnSkip");
  await game.sees("战斗中断，未能取得结果。");
  await game.tap("BtnConfirm");
  await game.until(() => game.sent(dailyTreasure.dailytreasure) > asked, "for the records to be fetched again");
  await game.reads("Nums", "2/2");
  await game.reads("popupList/0/StatesAttitude", "挑战");
});

test("only a win costs an attempt, and brings a reward to claim once", async () => {
  await rig("loss");
  await game.tap("popupList/0/StatesAttitude");
  await game.fight();
  await game.reads("Nums", "2/2");
  await rig("win");
  await game.tap("popupList/0/StatesAttitude");
  await game.fight();
  await game.reads("Nums", "1/2");

  // Tapped twice to show that the claim is sent only once.
  await game.tap("popupList/0/userLivel1", { times: 2 });
  await game.dismiss("RewardPopup");
  await game.gone("popupList/0/userLivel1");
  await game.reads("popupList/0/StatesAttitude", "扫荡");
  // One request, and a dot that is still lit: the reward is gone, but one attempt is left.
  expect([game.sent(dailyTreasure.reward), userValue.ext_icon[RedSlot.DailyTreasure]]).toEqual([1, 1]);
});

test("the dungeon's popup follows a sweep and a purchase, and names the VIP level that may buy more", async () => {
  const { silver, gold } = userValue;
  await game.tap("Details");
  await game.tap(`${POPUP}/popupList/0/StatesAttitude`);
  await game.dismiss("RewardPopup");
  await game.reads(`${POPUP}/Nums`, "0/2");
  expect(userValue.silver - silver).toBeGreaterThanOrEqual(50000);
  expect(userValue.ext_icon[RedSlot.DailyTreasure]).toBe(0);

  // With no attempts left, the same button offers to sell one instead of sweeping.
  await game.tap(`${POPUP}/popupList/0/StatesAttitude`);
  await game.tap("NumAddCutPopup/Buy");
  await game.reads(`${POPUP}/Nums`, "1/2");
  expect(gold - userValue.gold).toBe(30);
  await game.tap(`${POPUP}/Increases`);
  // The one purchase of this VIP level is spent, so the popup names the level that allows two.
  await game.reads("TxtLabel", /4每日可购买2次/);
  await game.tap("closePopup");
  // The view behind listens to the same events and must show the purchase as well.
  await game.reads("Nums", "1/2");
});

test("the back button closes the hub, and the next day brings new attempts", async () => {
  await game.tap("daileClose");
  await game.gone("TabList");
  await game.later({ days: 1 });
  await game.open("DailyTreasure");
  await game.reads("Nums", "2/2");
  await game.reads("popupList/0/StatesAttitude", "扫荡");
});

test("scrolling the difficulties by a button's row uses up no attempt", async () => {
  const sweeps = game.sent(dailyTreasure.sweeping);
  // The drag starts on the sweep button itself, so a release there must not count as a tap.
  await game.drag("popupList/0/StatesAttitude", { dy: -80 });
  await game.reads("Nums", "2/2");
  expect(game.sent(dailyTreasure.sweeping)).toBe(sweeps);
});

test("attempts are bought for the dungeon that is shown", async () => {
  await game.player.change({ level: 21 });
  await game.tap("将魂宝藏");
  await game.tap("Details");
  await game.tap(`${POPUP}/Increases`);
  await game.tap("NumAddCutPopup/Buy");
  // Two daily attempts and a bought one: what is left may exceed the daily number.
  await game.reads(`${POPUP}/Nums`, "3/2");
});

test("a first win's reward is marked, also after the last attempt", async () => {
  const isLit = () => userValue.ext_icon[RedSlot.DailyTreasure] === 1;
  await game.tap("closePopup");
  await game.tap("popupList/0/StatesAttitude");
  // The win takes the count from 3 to 2, which is where the loop below starts.
  await game.fight();
  for (const [dungeon, attempts] of [
    ["将魂宝藏", 2],
    ["银币宝藏", 2],
  ] as const) {
    await game.tap(dungeon);
    for (let left = attempts; left > 0; left--) {
      // Waits until the last sweep has been counted before the next one is tapped.
      await game.reads("Nums", `${left}/2`);
      await game.tap("popupList/0/StatesAttitude");
      await game.dismiss("RewardPopup");
    }
  }
  // No attempts remain in either dungeon, so only the unclaimed reward can light the dot. Any
  // wrong dot would lengthen the array and fail the comparison.
  expect([isLit(), ...(await game.wrongDots())]).toEqual([true]);
  await game.tap("将魂宝藏");
  await game.tap("popupList/0/userLivel1");
  await game.dismiss("RewardPopup");
  expect([isLit(), ...(await game.wrongDots())]).toEqual([false]);
});
