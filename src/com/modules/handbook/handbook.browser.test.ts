/*
 * Plays the handbook in a running game, from the first reached milestone to a debug battle, and
 * checks labels, popups, the red dot and the number of requests sent. One player is entered once
 * and shared, so the tests depend on their order: what one gives, claims or leaves open is where
 * the next one starts.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { handbook } from "@com/server/operations/heroes.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const redDot = () => DataManager.userValue.ext_icon[RedSlot.Handbook];

/** Adds some heroes that the player doesn't have yet. */
function giveHeroes(from: number, to: number): Promise<unknown> {
  // Rows are taken in table order and `to` is excluded, so (0, 5) followed by (5, 10) gives ten
  // different rows.
  const heroes = DataManager.getRows("JsonHandbook").filter((it) => it.major_type === 7);
  return game.player.give(
    heroes
      .slice(from, to)
      .map(({ id }) => `7,${id},1`)
      .join("|"),
  );
}

beforeAll(() => game.enter({ record: { level: 30 } }));

test("a reached milestone is claimed, and the next one is only previewed", async () => {
  await giveHeroes(0, 5);
  await game.open("Formation");
  await game.later({ seconds: 2 });
  await game.sees("AnimHandbook");
  await game.tap("BtnHandbook");
  await game.reads("IfReceive", "可领取");
  expect(game.shows("HandbookModule/Challenge")).toBe(false);
  await game.disturb({ kind: "refuse", on: "15-2" });
  await game.tap("ItemRewardImg");
  // The refused claim leaves the threshold as it was, so the gift is still due and the next tap
  // can ask again.
  expect([redDot(), await game.read("IfReceive")]).toEqual([1, "可领取"]);
  await game.tap("ItemRewardImg");
  await game.dismiss("RewardPopup");
  await game.reads("IfReceive", "未达成");
  expect([redDot(), game.shows("AnimHandbook")]).toEqual([0, false]);
  await game.tap("ItemRewardImg");
  await game.sees("当图鉴收集数达到10时，可领取下列奖励");
  await game.dismiss("RewardDisplayPopup");
  // The refused claim and its repetition make two; the third tap finds the milestone not reached
  // and opens the preview without a request.
  expect(game.sent(handbook.getHandbookReward)).toBe(2);
});

test("a gift that comes after the screen was left is shown, and puts out the red dot", async () => {
  await game.tap("HandbookModule/BtnClose");
  await giveHeroes(5, 10);
  await game.later({ seconds: 2 });
  await game.tap("BtnHandbook");
  await game.reads("IfReceive", "可领取");
  await game.disturb({ kind: "delay", on: "15-2", ms: 1000 });
  await game.tapMeanwhile("ItemRewardImg", 500);
  await game.tapMeanwhile("HandbookModule/BtnClose", 300);
  // The view handles the reward through the model's own listener, so the popup comes even though
  // the handbook is closed.
  await game.dismiss("RewardPopup");
  expect(redDot()).toBe(0);
  await game.tap("BtnHandbook");
});

test("a gift that is itself a new piece counts at once", async () => {
  const pieces = DataManager.getRows("JsonHandbook").filter((it) => it.major_type === 1);
  await game.player.give(
    pieces
      .slice(0, 6)
      .map(({ id }) => `1,${id},1`)
      .join("|"),
  );
  await game.tap("HandbookModule/BtnClose");
  await game.tap("BtnHandbook");
  await game.tap("HandbookModule/EquipTab");
  await game.reads("Progress", "6/6");
  await game.tap("ItemRewardImg");
  await game.dismiss("RewardPopup");
  // The claim moves the threshold from 6 to 12, and the catalogue requested after it counts the
  // gift as the seventh piece.
  await game.reads("Progress", "7/12");
  await game.tap("HandbookModule/HeroTab");
});

test("the filters exclude each other, and a cell opens its details", async () => {
  await game.tap("NotHave");
  await game.reads("HandBookList/0/IfHave", "未拥有");
  // Were NotHave still selected as well, the two filters together would hide every entry.
  await game.tap("Have");
  await game.reads("HandBookList/0/IfHave", "已拥有");
  // A second tap clears the filter, which would otherwise stay on for the equipment tab too.
  await game.tap("Have");
  await game.tap("HandBookList/0");
  await game.dismiss("HeroShowPopup");
  await game.tap("HandbookModule/EquipTab");
  await game.tap("HandBookList/0");
  await game.dismiss("EquipShowPopup");
});

test("it asks again after a reconnection", async () => {
  const asked = game.sent(handbook.getHandbook);
  await game.cut();
  await game.until(() => game.sent(handbook.getHandbook) > asked);
});

test("a debug build fights the heroes whose ids are typed, and comes back to the handbook", async () => {
  await game.tap("HandbookModule/BtnClose");
  // The view reads this flag only when it is displayed, hence the closing before and the reset
  // once the popup is open.
  GameConfig.isDebugger = true;
  await game.tap("BtnHandbook");
  await game.tap("HandbookModule/Challenge");
  GameConfig.isDebugger = false;
  await game.type("HandbookChallengePopup/Input", "10100,10229");
  await game.tap("HandbookChallengePopup/Challenge");
  await game.screen("Battle");
  expect([game.shows("HandbookModule"), game.shows("HandbookChallengePopup")]).toEqual([false, false]);
  await game.fight();
  await game.dismiss("HandbookChallengePopup");
  await game.sees("HandbookModule");
});
