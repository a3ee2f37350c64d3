/*
 * Plays the tactics popup in a running game: choosing, strengthening, unlocking, red dots, and
 * recovery after a lost answer. One session is entered before the tests and shared by them, so
 * each starts from the tactic, level, goods and checkbox that the one before left behind, and
 * their order matters. Taps go through the view to the model, and results are read from the
 * screen, the player's record and DataManager.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { showsDot } from "@com/data/redDots.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

const power = async () => Number((await game.player.record()).battleNum);

beforeAll(() => game.enter({ record: { level: 30, gold: 1000 }, goods: "13,4101,500|13,4102,20" }));

test("the tactic in use and its level raise the power", async () => {
  const before = await power();
  await game.open("Formation");
  await game.sees("AnimTemperament");
  await game.tap("BtnTemperament");
  // The model changes isOn only in its reply handler, so a refusal must leave Selected hidden
  // until the second tap succeeds.
  await game.disturb({ kind: "refuse", on: "20-3" });
  await game.tap("TemperamentModule/Select");
  expect(game.shows("TemperamentModule/Selected")).toBe(false);
  await game.tap("TemperamentModule/Select");
  await game.sees("TemperamentModule/Selected");
  const chosen = await power();
  expect(chosen).toBeGreaterThan(before);
  await game.tap("OrNotDiamondStrengthening");
  await game.tapTwice("AllStrengthen");
  await game.reads("LV", "LV:2");
  expect(await power()).toBeGreaterThan(chosen);
  // The double tap costs 22 of the 1000 gold in all.
  expect(DataManager.userValue.gold).toBe(978);
});

test("the next tactic is unlocked once the level has reached the limit of the one before", async () => {
  await game.tap("RightMoveLittle");
  // Fragments are checked before the level, so the text below also shows that the 20 given at the
  // start suffice; with too few, DropForwardAlert would open instead.
  await game.tap("TemperamentModule/Unlock");
  await game.sees("需先将一字长蛇阵研习至满级");
  await game.tap("LeftMoveLittle");
  // The first test left gold selected; this switches to fragments.
  await game.tap("OrNotDiamondStrengthening");
  await game.tap("AllStrengthen");
  await game.reads("LV", "LV:22");
  expect(game.shows("StrengthenRed")).toBe(false);
  // The limit is checked before the price, so its text appears even with no gold.
  await game.player.change({ gold: 0 });
  await game.tap("OrNotDiamondStrengthening");
  await game.tap("AllStrengthen");
  await game.sees("已达此阵法的等级上限，领悟更高的阵法可继续提升");
  expect(await game.wrongDots()).toEqual([]);
  await game.sees("RightRed");
  await game.tap("RightMoveLittle");
  await game.sees("UnlockRed");
  await game.tap("TemperamentModule/Unlock");
  await game.tap("TemperamentModule/Select");
  await game.sees("TemperamentModule/Selected");
  await game.tap("LeftMoveLittle");
  await game.sees("TemperamentModule/Select");
});

test("the red dot is lit while any tactic's button would do something, whichever is shown", async () => {
  const isLit = () => showsDot(RedSlot.Tactics);
  await game.sees("RightRed");
  expect(isLit()).toBe(true);
  const spare = await game.player.countOf(13, 4101);
  await game.player.take(`13,4101,${spare}`);
  // One short of unlocking the third tactic; fragments of a locked tactic don't count as spare for
  // strengthening.
  await game.player.give("13,4103,29");
  await game.gone("RightRed");
  expect(isLit()).toBe(false);
  // The third tactic's fragments are there, but the second must be finished first.
  await game.player.give("13,4103,1");
  await game.settle();
  expect([isLit(), ...(await game.wrongDots())]).toEqual([false]);
});

test("a lost answer is made up for after the reconnection", async () => {
  await game.disturb({ kind: "lose", on: "20-3" });
  await game.tap("TemperamentModule/Select");
  await game.sees("TemperamentModule/Selected");
  expect(await game.read("TemperamentModule/Stage")).toContain("一字长蛇阵");
});

test("a new hour leaves the tactic that the player has paged to; the tab and the next visit show the one in use", async () => {
  await game.tap("RightMoveLittle");
  await game.later({ hours: 1 });
  await game.settle();
  expect(await game.read("TemperamentModule/Stage")).toContain("二龙出水阵");
  await game.tap("TemperamentModule/TabList/0");
  await game.reads("TemperamentModule/Stage", /一字长蛇阵/);
  // Closing on the second tactic lets the next visit prove that it starts from the one in use.
  await game.tap("RightMoveLittle");
  await game.tap("TemperamentModule/Close");
  await game.tap("BtnTemperament");
  await game.reads("TemperamentModule/Stage", /一字长蛇阵/);
});
