import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { stonesInSlots } from "@com/global/formation/Stock.ts";
import { nextLevelFee } from "@com/global/formation/trainingRules.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import type { SelectData } from "@com/modules/controls/pickers/Picks.ts";
import { filteredEquips } from "@com/modules/controls/pickers/thingFilters.ts";
import { core } from "@com/server/operations/index.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";

// One hero's equipment, stones and halos are trained by taps. What a view announces is what the server then does.

const SILVER = [9, 99901] as const;
const DUST = [6, 12094] as const;
const hero = () => DataManager.getUpHeros()[2]!.heroValue!;
const power = () => HeroHelper.GetAbilityNum(hero());
const weapon = () => DataManager.getEquipListWithHeroPid(hero().pid).find((it) => it.equipId % 10 === 1)!;
/** Stones and halos by their slots. */
const stones = () => stonesInSlots(DataManager.getStoneHeroPid(hero().pid)).flatMap((it) => it ?? []);
const halos = () => DataManager.getHaloListWithHeroPid(hero().pid).sort((a, b) => a.pos - b.pos);
const priceOf = async (name: string) => (await game.sees<Price>(name)).amount;

beforeAll(() => game.enter({ veteran: true }));

/** Presses a button: the rows then show what they announced, the gain is celebrated, and the hero is stronger. */
async function train(button: string, rows: string[]): Promise<void> {
  const before = power();
  const announced: string[] = [];
  for (const row of rows) announced.push(await game.read(`${row}/Next`));
  await game.tap(button);
  await game.until(() => game.shows("Stage/Effect"));
  await game.reads("Stage", /\+\d/);
  for (const [i, row] of rows.entries()) await game.reads(`${row}/Now`, announced[i]!);
  expect(power()).toBeGreaterThan(before);
}

/** How much of a thing an action costs, by the server's count. */
async function spent([kind, id]: readonly [number, number], action: () => Promise<void>): Promise<number> {
  const before = await game.player.countOf(kind, id);
  await action();
  return before - (await game.player.countOf(kind, id));
}

test("refining takes an ordinary piece before one of a special grade, which is seen when it is picked", async () => {
  const [first] = DataManager.getEquipQualiyNum(5);
  await game.player.changeEquip(first!.pid, { strength: 5, strengthAttr: "40" });
  await game.open("EquipTrainView", weapon(), 1);
  await game.tap("AddEquip");
  await game.reads("AddEquip", "一键添加（1/1）");
  expect(game.texts("PickedList")).not.toContain("神品 +40%");
  await game.tap("EquipNum");
  await game.tap(["PickList", "神品 +40%"]);
  await game.tap("BtnSelect");
  expect(game.texts("PickedList")).toContain("神品 +40%");
  await game.player.changeEquip(first!.pid, { strength: 0, strengthAttr: "" });
  await game.closeAll();
});

test("refining takes exactly the pieces needed, and never one that is gone", async () => {
  await game.open("EquipTrainView", weapon(), 1);
  await game.tap("BtnRefine");
  await game.sees(text("formation_enouthequipequiplabel"));
  await game.tap("EquipNum");
  await game.tap("PickList/2");
  await game.tap("BtnSelect");
  await game.reads("AddEquip", "一键添加（1/1）");
  const pieces = DataManager.Equips!.length;
  await train("BtnRefine", ["RefineRow"]);
  expect(DataManager.Equips).toHaveLength(pieces - 1);
  await game.reads("AddEquip", "一键添加（0/1）");

  await game.tap("AddEquip");
  for (const { pid } of DataManager.getEquipQualiyNum(5)) await game.player.changeEquip(pid, { isBind: 0 });
  await game.tap("BtnRefine");
  await game.reads("AddEquip", "一键添加（0/1）");
  expect(game.sent(core.doEquipRefine)).toBe(1);

  const trained = filteredEquips(2, [1]).find((it) => it.equipId === 5012)!;
  await game.player.changeEquip(trained.pid, { isBind: 1, level: 10 });
  await game.tap("AddEquip");
  await game.tap("BtnRefine");
  expect(await game.dismiss("RewardPopup")).toContain(text("common_zyfh"));
});

test("one key refines with strengthened pieces, but leaves refined ones to the player's own hand", async () => {
  await game.player.give("1,5011,4|6,12061,1000");
  await game.player.bindEquips();
  const material = () => DataManager.getEquipQualiyNum(5);
  for (const { pid } of material()) await game.player.changeEquip(pid, { level: 60, refineLevel: 8 });
  await game.open("EquipTrainView", weapon(), 1);
  expect(game.shows("AddRed")).toBe(false);
  await game.tap("AddEquip");
  await game.sees(text("picker_onlyequips"));
  await game.reads("AddEquip", "一键添加（0/1）");
  await game.tap("EquipNum");
  await game.tap("PickList/1");
  await game.tap("BtnSelect");
  await game.sees(["PickedList", /强化60\s精炼8/]);
  await game.tap("BtnRefine");
  expect(await game.dismiss("RewardPopup")).toContain("精炼石x360");

  await game.player.changeEquip(weapon().pid, { refineLevel: 12 });
  await game.player.give("1,5011,4");
  await game.player.bindEquips();
  for (const { pid, refineLevel } of material())
    if (refineLevel === 0) await game.player.changeEquip(pid, { level: 60 });
  await game.sees("AddRed");
  await game.tap("AddEquip");
  await game.reads("AddEquip", "一键添加（4/4）");
  await game.tap("BtnRefine");
  expect((await game.dismiss("RewardPopup")).join()).toContain("银币");
  await game.closeAll();
});

test("strengthening brings and costs what was shown, also for a graded piece just below the cap", async () => {
  for (const level of [20, 117]) {
    await game.player.changeEquip(weapon().pid, { level, strength: 3, strengthAttr: "12" });
    await game.open("EquipTrainView", weapon());
    const fee = await priceOf("CostFiveNum");
    expect(await spent(SILVER, () => train("BtnStrength", ["LevelRow", "AttributeRow"]))).toBe(fee);
  }
  expect(weapon().level).toBe(120);

  await game.reads("CostFiveNum", text("gear_capped"));
  await game.player.change({ level: 61 });
  const fee = await priceOf("CostFiveNum");
  expect(await spent(SILVER, () => train("BtnStrength", ["LevelRow"]))).toBe(fee);
});

test("a piece is replaced and taken off; the silver pays for as many levels as it can, and without it nothing is sent", async () => {
  const [best] = filteredEquips(1, [1]);
  await game.tap("EquipTrainView/BtnReplace");
  await game.tap("BtnSelect");
  await game.gone("EquipTrainView");
  expect(weapon()).toBe(best);

  const { silver } = DataManager.userValue;
  await game.player.take(`${SILVER},${silver - nextLevelFee(weapon())!}`);
  await game.open("EquipTrainView", weapon());
  const { level } = weapon();
  await game.tap("BtnStrength");
  await game.reads("LevelRow/Now", String(level + 1));
  await game.tap("BtnStrength");
  await game.dismiss("DropForwardAlert");
  expect(game.sent(core.doEquipStrength)).toBe(4);
  await game.player.give(`${SILVER},${silver}`);
  await game.tap("BtnRemove");
  await game.gone("EquipTrainView");
  expect(weapon()).toBeUndefined();
});

test("a stone is strengthened and washed; a result waits until it is taken or dropped", async () => {
  const [first, stone] = stones();
  await game.open("StoneTrainView", first!);
  await game.tap("StoneList/1");
  const cost = await priceOf("XhNum");
  expect(await spent(DUST, () => train("Qh", ["LevelRow"]))).toBe(cost);
  expect(stone!.level).toBe(11);

  const unwashed = stone!.washAttr;
  await game.tap("PayGold");
  // Whoever taps on drops the result, but pays for no other.
  expect(await spent([9, 99902], () => game.keepTapping("洗练一次", 700, 4))).toBe(await priceOf("GloBuy"));
  expect(stone!.washAttr).toBe(unwashed);

  // Nor does he drop it before he could read it.
  await game.pass(1000);
  await game.keepTapping("洗练一次", 450, 2);
  await game.sees("替换");
  await game.tap("保留");

  await game.tap("PaySilver");
  const dust = await priceOf("CJNum");
  expect(await spent(DUST, () => game.tap("洗练五次"))).toBe(5 * dust);
  const [before, change] = [power(), await game.read("WashList/0/Change")];
  await game.tap("替换");
  await game.reads("WashList/0/Value", `${change.replace("▲ ", "")}/5%`);
  expect(power()).toBeGreaterThan(before);

  // What it has brought may come before the answer, and is not taken before it is seen.
  await game.pass(1000);
  const decisions = game.sent(core.doStoneWashReplace);
  await game.disturb({ kind: "delay", on: "51-12", ms: 900 });
  await game.keepTapping("洗练五次", 450, 2);
  expect(game.sent(core.doStoneWashReplace)).toBe(decisions);
  await game.tap("保留");

  // Enough for four washes is not enough for five.
  await game.player.take(`${DUST},${(await game.player.countOf(...DUST)) - 4 * dust}`);
  await game.tap("洗练五次");
  await game.dismiss("DropForwardAlert");
  expect(game.sent(core.doStoneWash)).toBe(4);
});

test("a wash whose answer was lost waits for the player after the reconnection", async () => {
  await game.disturb({ kind: "cut", on: "51-12" });
  await game.tap("洗练一次");
  await game.tap("保留");
  await game.sees("洗练一次");
});

test("the stone view follows a replacement, and closes with the last stone", async () => {
  await game.tap("StoneTrainView/BtnReplace");
  await game.tap("BtnSelect");
  await game.reads("LevelRow/Now", "1");
  await game.tap("洗练一次");
  await game.sees("符石达到10级才能洗练");
  for (let i = 0; i < 4; i++) await game.tap("BtnRemove");
  await game.gone("StoneTrainView");
  expect(stones()).toEqual([]);
});

test("a halo reaches the level and experience that its material promised", async () => {
  await game.open("HaloDevelopPopup", halos()[0]!);
  await game.reads("HaloSuitFrame/0/Name", "四象归元3级");
  await game.tap("Left");
  await game.reads("Stage/Name", "麒麟·霞光");
  await game.tap("TabList/item1");
  await game.sees(text("halo_superiorquality"));
  await game.tap("Confirm");
  await game.sees(text("halo_pleasechoose"));

  await game.tap("AutomaticSelection");
  await game.tap("ThreeStar");
  await game.tap("HaloAutomaticSelectionPopup/Confirm");
  await game.gone("HaloAutomaticSelectionPopup");
  await game.tap("HaloList/0");
  const progress = await game.read("Progress");
  await train("Confirm", ["LevelRow", "AttributeRow"]);
  const { exp, expMax } = halos()[3]!;
  expect([`${exp}/${expMax}`, await game.read("Progress")]).toEqual([progress, progress]);
});

test("picking stops at the highest level", async () => {
  await game.player.give("12,8905,100");
  await game.tap("Right");
  await game.tap("Left");
  await game.tap("AutomaticSelection");
  await game.tap("FiveStar");
  await game.tap("HaloAutomaticSelectionPopup/Confirm");
  await game.reads("Progress", "Max/Max");
  await game.tap("HaloList/0");
  await game.sees(text("halo_levellimit"));
  await train("Confirm", ["LevelRow"]);
  expect(await game.player.countOf(12, 8905)).toBeGreaterThan(0);
  await game.tap("Confirm");
  await game.sees(text("halo_levelfull"));
});

test("a halo advances to the attribute that was shown, is replaced and taken off", async () => {
  await game.tap("Right");
  await game.tap("TabList/item1");
  const next = (await game.read("Attribute2")).split(":")[1]!;
  await game.tap("Advanced");
  await game.sees(text("halo_laststage"));
  await game.tap("TabList/item0");
  await game.reads("AttributeRow/Now", next);

  const inFirstPlace = () => halos().find((it) => it.pos === 1);
  await game.tap("Replace");
  await game.tap("BtnSelect");
  expect(inFirstPlace()?.level).toBe(1);
  await game.open("HaloDevelopPopup", inFirstPlace()!);
  await game.tap("Unload");
  await game.gone("HaloDevelopPopup");
  expect(inFirstPlace()).toBeUndefined();
});

test("a trained halo is fed to another one only by the player's own hand", async () => {
  await game.open("HaloDevelopPopup", halos()[0]!);
  await game.tap("Unload");
  await game.gone("HaloDevelopPopup");
  const trained = () => DataManager.getHaloListWithHeroPid(0).filter((it) => it.level > 1);
  const before = trained();
  const [{ genuineId, level }] = before;
  await game.player.give(`12,${genuineId},1`);
  await game.open("HaloDevelopPopup", halos()[0]!);
  // It gives no more than a new one of its kind.
  const given: string[] = [];
  for (const ofLevel of [1, level]) {
    const isOf = ({ thing }: SelectData<GenuineValue>) => thing?.genuineId === genuineId && thing.level === ofLevel;
    await game.tap(["HaloList", { row: isOf }]);
    given.push(await game.read("Progress"));
    await game.tap("Deselected");
  }
  expect(given[1]).toBe(given[0]);
  await game.tap("AutomaticSelection");
  await game.tap("FourStar");
  await game.tap("HaloAutomaticSelectionPopup/Confirm");
  await game.tap("HaloStrengthenView/Confirm");
  await game.answered();
  expect(trained()).toEqual(before);
  await game.tap(["HaloList", { row: ({ thing }: SelectData<GenuineValue>) => thing === before[0] }]);
  const promised = await game.read("Progress");
  await game.tap("HaloStrengthenView/Confirm");
  await game.answered();
  expect(trained()).toEqual(before.slice(1));
  await game.reads("Progress", promised);
});

test("a halo that has gained experience, but no level yet, is no ordinary one either", async () => {
  const isOf = (id: number) => ({ row: ({ thing }: SelectData<GenuineValue>) => thing?.genuineId === id });
  await game.player.give("12,8034,1|12,8012,1|12,8901,1");
  await game.open("HaloDevelopPopup", halos().at(-1)!);
  await game.tap("Replace");
  await game.tap(["PickList", isOf(8034)]);
  await game.tap("BtnSelect");
  const fed = halos().at(-1)!;
  await game.open("HaloDevelopPopup", fed);
  await game.tap(["HaloList", isOf(8012)]);
  await game.tap("HaloStrengthenView/Confirm");
  await game.until(() => fed.exp > 0);
  expect(fed.level).toBe(1);
  await game.tap("Unload");
  await game.open("HaloDevelopPopup", halos()[0]!);
  await game.tap("AutomaticSelection");
  await game.tap("AllSelect");
  await game.tap("HaloAutomaticSelectionPopup/Confirm");
  await game.tap("HaloStrengthenView/Confirm");
  await game.answered();
  expect(DataManager.getHaloByPid(fed.pid)).toBe(fed);
  // What is picked is whatever lights the page, the least valuable first.
  expect(await game.player.countOf(12, 8901)).toBe(0);
});
