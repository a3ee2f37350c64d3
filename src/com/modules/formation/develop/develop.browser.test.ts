import { DataManager } from "@com/data/DataManager.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sixValues } from "@com/modules/controls/heroes/heroTexts.ts";
import type { Price } from "@com/modules/controls/items/Price.ts";
import type { SelectData } from "@com/modules/controls/pickers/Picks.ts";
import { formation } from "@com/server/operations/index.ts";
import type { List, Node } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import type * as heroes from "@practice/areas/heroes.ts";
import { game } from "@test/game.ts";
import { areaOf, middleOf } from "@test/nodes.ts";
import { beforeAll, expect, test, vi } from "vitest";
import type { FormationView } from "../FormationView.ts";
import type { MaterialSlot } from "./parts/MaterialSlot.ts";

// One hero of the lineup goes through all nine tabs, and one from the bench through its popup.

const [SILVER, GOLD, SOUL] = [99901, 99902, 99903].map((id) => [9, id] as const);
const [ADVANCE_ITEM, EVOLVE_ITEM, STAR_ITEM] = [12071, 12072, 12077].map((id) => [6, id] as const);
const stats = ["Hp", "PAtk", "MAtk", "PDef", "MDef", "Speed"];

let lineup: FormationView;
/** The hero in training, and the name of the node that holds its tab or page. */
let hero: HeroInfo;
let host = "TabHost";

const value = () => hero.heroValue!;
const tap = (path: string) => game.tap(`${host}/${path}`);
const openTab = (training: Training) => game.tap([lineup.TabList, training]);
const hasDot = (training: Training) => game.shows([lineup.TabList, training, "Red"]);
const priceIn = async (place: string, name: string) => (await game.sees<Price>(`${place}/${name}`)).amount;
const price = (name: string) => priceIn(host, name);
const numbers = (prefix: string, names = stats) =>
  Promise.all(names.map(async (name) => Number(await game.read(`${host}/${prefix}${name}`))));

/** Does something, and checks what it cost. */
async function paying(costs: [thing: readonly [number, number], amount: number][], act: () => Promise<void>) {
  const held = () => Promise.all(costs.map(([thing]) => game.player.countOf(...thing)));
  const before = await held();
  await act();
  expect((await held()).map((it, i) => before[i] - it)).toEqual(costs.map(([, amount]) => amount));
}

/** Client and server agree on the hero's values, which are the promised ones where there was a promise. */
async function expectValues(promised = sixValues(value())): Promise<void> {
  expect(await game.player.area<typeof heroes>("heroes").valuesOf(value().pid)).toEqual(promised);
  expect(sixValues(value())).toEqual(promised);
}

async function takeAll(...items: number[]): Promise<void> {
  for (const id of items) await game.player.take(`6,${id},${await game.player.countOf(6, id)}`);
}

/** The first row is chosen from the start. */
async function pick(...rows: number[]): Promise<void> {
  for (const row of rows) await game.tap(`PickList/${row}`);
  await game.tap("BtnSelect");
  await game.gone("PickList");
}

beforeAll(async () => {
  await game.enter({ veteran: true, goods: "6,12071,100000" });
  await game.open("Formation");
  lineup = await game.screen("Formation");
  hero = DataManager.upHeros[0].heroInfo!;
});

test("equipment: a piece is bound only with consent, and the master strengthens all six", async () => {
  const worn = () => DataManager.getEquipListWithHeroPid(value().pid).map((it) => it.equipId);
  await game.player.giveUnbound(7011);
  // Refining would keep the dot lit.
  await takeAll(12061);
  await openTab(Training.Equip);
  const bond = await game.read("AssistName");
  await tap("LeftMove");
  expect(await game.read("AssistName")).not.toBe(bond);
  await tap("RightMove");
  await game.reads("AssistName", bond);

  await tap("BtnOneEquip");
  await game.tap("CustomAlert/BtnCancel");
  await game.gone("CustomAlert");
  expect(worn().sort()).toEqual([6011, 6012, 6013, 6014, 6015, 6016]);
  await tap("BtnOneEquip");
  await game.tap("CustomAlert/BtnConfirm");
  await game.gone("BtnOneEquip/Red");
  expect(worn()).toContain(7011);
  const sent = game.sent(formation.heroEquip);
  await tap("BtnOneEquip");
  await game.sees("没有更好的装备");
  expect(game.sent(formation.heroEquip)).toBe(sent);

  await tap("BtnMaster");
  await game.reads("Title2", "已激活强化大师0级");
  const price = await priceIn("FormationEquipMasterView", "CostNum");
  const silver = DataManager.userValue.silver;
  await game.tap("FormationEquipMasterView/BtnStrength");
  await game.reads("ProgressLabel1", "2/10");
  expect(silver - DataManager.userValue.silver).toBe(price);
  for (const { pid } of DataManager.getEquipListWithHeroPid(value().pid))
    await game.player.changeEquip(pid, { level: 119 });
  await game.tap("FormationEquipMasterView/BtnStrength");
  await game.reads("Title2", "已激活强化大师12级");
  await game.reads("ProgressLabel1", "120/130");
  expect(game.shows("BtnStrength/Red")).toBe(false);
  await game.tap("FormationEquipMasterView/Close");
  expect(hasDot(Training.Equip)).toBe(false);
  await expectValues();
  await game.reads("TabHost/Hp", String(value().hp));
});

test("level: a preview's values and price are those of the act, up to the player's level", async () => {
  await openTab(Training.Level);
  const promised = await numbers("Next");
  await paying([[SOUL, await price("UpMoney")]], () => tap("upOneBtn"));
  await expectValues(promised);
  expect([game.shows("TabHost/Red1"), game.shows("TabHost/Red2")]).toEqual([false, true]);
  // Steady taps gain a level each, also over a slow line.
  await game.disturb({ kind: "delay", on: "2-3", ms: 500, times: 6 });
  await game.keepTapping("upOneBtn", 900, 3);
  expect(value().level).toBe(49);
  // The last of these gives only one level.
  for (let i = 0; i < 3; i++) await paying([[SOUL, await price("UpFiveMoney")]], () => tap("upFiveBtn"));
  await game.reads("TabHost/Level", "等级：60/60");
  expect([hasDot(Training.Level), game.shows("TabHost/Red1"), game.shows("TabHost/Red2")]).toEqual([
    false,
    false,
    false,
  ]);
});

test("while a preview is under way nothing is spent, and another hero's preview is not shown", async () => {
  const button = middleOf(areaOf(await game.sees("upOneBtn")));
  // The buttons rest for a moment when a hero has reached the cap.
  await game.pass(400);
  const other = DataManager.upHeros[1].heroInfo!.heroValue!;
  // The second request for the same hero is not sent again, so the first hero's reply comes last.
  for (const slot of [1, 0, 1]) lineup.onSelectHead(slot);
  await game.answered();
  expect(await price("UpMoney")).toBe(8300);
  // A quick player has moved on before the first hero's answer.
  for (const slot of [0, 1]) lineup.onSelectHead(slot);
  await game.answered();
  expect(await price("UpMoney")).toBe(8300);
  for (const slot of [0, 1]) lineup.onSelectHead(slot);
  await game.tapAt(button);
  expect([other.level, value().level]).toEqual([45, 60]);
  await game.tap("ListHead/0");
});

test("advance: gains and costs are the promised ones, until the hero has to evolve", async () => {
  await openTab(Training.Relive);
  const gains = await numbers("Add", stats.slice(0, 5));
  const promised = sixValues(value()).map((it, i) => it + (gains[i] ?? 0));
  const costs: Parameters<typeof paying>[0] = [
    [ADVANCE_ITEM, await price("MaterialNum")],
    [SILVER, await price("GoldNum")],
  ];
  // A double tap pays once.
  await paying(costs, () => game.tap(`${host}/OneTraining`, { times: 2 }));
  await expectValues(promised);
  await game.player.give("9,99901,50000000");
  while (value().reliveLevel < 32) await tap("OneTraining");
  await tap("OneTraining");
  await game.sees("请先进化该武将");
  expect([value().reliveLevel, hasDot(Training.Relive), game.shows("OneTraining/Red")]).toEqual([32, false, false]);
  await tap("Talent");
  await game.sees("TalentList/0");
  await game.tap("FormationReliveFramePopup/Close");
});

test("evolution: opening the tab only previews; its button turns the hero into its next form", async () => {
  const { id, qualifications, quality } = value();
  await paying([[EVOLVE_ITEM, 0]], () => openTab(Training.Evolve));
  expect([value().id, hasDot(Training.Evolve)]).toEqual([id, true]);
  const promised = await numbers("Next");
  await paying([[EVOLVE_ITEM, await price("MaterialNum")]], () => tap("BtnEvolve"));
  await expectValues(promised);
  expect(value()).toMatchObject({ id: id + 1, quality: quality + 1, qualifications: qualifications + 1 });
  expect([hasDot(Training.Evolve), hasDot(Training.Relive)]).toEqual([false, true]);
  await tap("BtnEvolve");
  await game.sees("进阶等级不足，无法进化");
});

test("intimacy: one food, gold for the rest of a level, then all food", async () => {
  await openTab(Training.Intimacy);
  const foods = DataManager.FoodItems!;
  const cheapest = foods.findIndex((it) => it.foodId === 30001);
  // A double tap gives one, and whoever goes on after the last gives no other food.
  await game.player.take(`18,30001,${foods[cheapest]!.num - 2}`);
  await game.tapTwice(`${host}/ItemList/${cheapest}`, 100);
  await game.reads("ProLabel", "10/28");
  await game.keepTapping(`${host}/ItemList/${cheapest}`, 600, 5);
  await game.reads("ProLabel", "20/28");
  await paying([[GOLD, await price("GoldNum")]], () => game.tapTwice(`${host}/BtnGoldGive`));
  await game.reads("TabHost/Panel/Level", "好感Lv.1");
  await tap("BtnOneGive");
  await game.sees("NoFoodLabel");
  expect([hasDot(Training.Intimacy), game.shows("BtnOneGive/Red")]).toEqual([false, false]);
  await game.player.give("18,30006,100");
  await tap("BtnOneGive");
  await game.sees("MaxText");
  expect([hero.intimacyLevel, game.shows("BtnGoldGive"), hasDot(Training.Intimacy)]).toEqual([150, false, false]);
  await expectValues();
});

test("rune stones: worn by the picker and all at once, and taken off in the slot's popup", async () => {
  const count = () => DataManager.getStoneHeroPid(value().pid).length;
  await openTab(Training.Stone);
  await tap("Qh");
  await game.sees("无镶嵌纯晶，无法进入");
  await tap("Img2");
  await pick();
  expect(count()).toBe(1);
  await tap("Yjzb");
  expect([count(), game.shows("NoText")]).toEqual([6, false]);
  await tap("Img2");
  await game.reads("TzNr0", /^2件.+\+5%$/);
  await game.tap("Xx");
  await game.gone("FormationStonePopup");
  expect(count()).toBe(5);
  await tap("Yjzb");
  await tap("Yjzb");
  await game.sees("没有更好的符石");

  // With dust for one level of the others, the strengthened first one is not what the dot means.
  await tap("Qh");
  for (const level of ["2", "3"]) {
    await game.tap("StoneTrainView/Qh");
    await game.reads("LevelRow/Now", level);
  }
  await game.tap("StoneList/1");
  const dust = await priceIn("StoneTrainView", "XhNum");
  await game.dismiss("StoneTrainView");
  await takeAll(12094);
  await game.player.give(`6,12094,${dust}`);
  await tap("Qh");
  await game.tap("StoneTrainView/Qh");
  await game.reads("LevelRow/Now", "2");
  await game.dismiss("StoneTrainView");
  expect([hasDot(Training.Stone), game.shows("Yjzb/Red"), game.shows("Qh/QhRed")]).toEqual([false, false, false]);
  await expectValues();
});

test("character: a washed one waits for the decision, also across a change of hero", async () => {
  const { cha } = value();
  await openTab(Training.Cha);
  await paying([[GOLD, 0]], () => tap("BtnChange"));
  await tap("BtnNth");
  expect([value().cha, game.shows("ButtBox")]).toEqual([cha, false]);
  await takeAll(12074, 12078);
  await game.player.give("6,12078,1");
  await tap("IsFix");
  await paying([[GOLD, await price("FixCostNum")]], () => game.tapTwice(`${host}/BtnChange`));
  await game.gone("BtnChange/Red");
  expect(hasDot(Training.Cha)).toBe(false);
  const promised = await game.read("Washed/Lines");
  await game.tap("ListHead/1");
  expect(game.shows("ButtBox")).toBe(false);
  // It stays also when another wash is asked for before it shows again.
  await game.player.give("6,12074,1");
  await tap("IsFix");
  await game.disturb({ kind: "delay", on: "2-6", ms: 500 });
  await game.tapMeanwhile("ListHead/0");
  await game.tapMeanwhile(`${host}/BtnChange`, 300);
  await game.reads("Washed/Lines", promised);
  await tap("BtnTh");
  await game.tap("CustomAlert/BtnConfirm");
  await game.reads("Current/Lines", promised);
  await expectValues();
});

test("halos: put on, seen in the suits, and taken off by the slot's small button", async () => {
  await openTab(Training.Halo);
  await game.reads("TabHost/Border8", "80级解锁");
  for (const pos of [1, 2, 3, 4]) {
    await tap(`Border${pos}`);
    await pick();
  }
  await tap("BtnMaster");
  await game.reads("Current/Title", "套装1级");
  await game.tap("FormationHaloMasterView/TabList/1");
  await game.reads("Current/Lines", "暂无加成");
  await game.tap("FormationHaloMasterView/Close");
  await tap("More2");
  await game.tap("Unload");
  await game.reads("TabHost/Border2", "未佩戴");
  await expectValues();
});

test("growth: no more items can be allotted than are held, the linked ones included", async () => {
  await takeAll(12075, 12079);
  await game.player.give("6,12075,2|6,12079,1");
  await openTab(Training.Grown);
  await tap("BtnUse");
  await game.tap("FormationGrownUseView/BtnUse");
  await game.sees("请先分配培元丹");
  for (const row of [1, 1, 6, 2]) await game.tap(`Row${row}/BtnAdd`);
  await game.tap("FormationGrownUseView/BtnUse");
  await game.reads("TabHost/Stats/NextHp", "+2");
  await game.gone("TabHost/Red");
  expect([value().grownvalue, hasDot(Training.Grown)]).toEqual(["2,0,0,0,0,1", false]);
  await expectValues();
});

async function reconnect(): Promise<void> {
  let isBack = false;
  GlobalModel.instance.listenOnce(GlobalModel.instance, "reconnected", () => (isBack = true));
  await game.cut();
  await game.until(() => isBack);
  await game.answered();
}

test("after a reconnection the open tab goes on with its hero", async () => {
  await openTab(Training.Relive);
  await reconnect();
  await tap("OneTraining");
  await game.reads("TabHost/Relive", "+33");
});

test("the lineup's popup has six pages, and keeps the page when the hero changes or the line breaks", async () => {
  await openTab(Training.Relive);
  await game.tap("BtnLevel");
  host = "FormationDevelopPopup";
  await game.reads(`${host}/TabList`, "升级 进阶 升星 好感 成长 性格");
  for (const page of [1, 2, 3, 4]) await tap(`TabList/${page}`);
  await tap("Tshi");
  await game.dismiss("ExplainPopup");
  for (const page of [5, 0]) await tap(`TabList/${page}`);
  await tap("ListHead/1");
  await game.reads("InnerBox/Level", "等级：45");
  await reconnect();
  // Too little for five levels buys what it can, and then the dot goes out.
  await game.player.take(`9,99903,${(await game.player.countOf(...SOUL)) - 10_000}`);
  await tap("upFiveBtn");
  await game.reads("InnerBox/Level", "等级：46");
  expect(game.shows(`${host}/TabList/0/Red`)).toBe(false);
  await tap("Close");
  await game.gone(host);
  await game.player.give("9,99903,1000000");
});

test("a benched hero gains levels, and advances with the help of an untrained free hero", async () => {
  const isBenched = (it: HeroInfo) => DataManager.getJsonItem("JsonHero", it.heroValue!.id)?.name === "典韦";
  hero = DataManager.Heros!.find(isBenched)!;
  await game.tap("BtnHeroes");
  await game.tap(["ListHero", { row: isBenched }]);
  host = "FormationDCueHeroPopup";
  await game.reads(`${host}/TabList`, "升级 进阶 升星");
  await game.answered();
  for (let i = 0; i < 3; i++) await paying([[SOUL, await price("UpFiveMoney")]], () => tap("upFiveBtn"));
  expect(value().level).toBe(16);

  await tap("TabList/1");
  while (value().reliveLevel < 19) await tap("OneTraining");
  await tap("OneTraining");
  await game.sees("缺少进阶所需的武将");
  // Who was given something is left to the player's own choice.
  const free = DataManager.getHeroStateba();
  const ordinary = free.find((it) => it !== hero && it.heroValue!.quality === value().quality)!;
  const onlySpecial = "只剩进阶过或另有培养的武将，请手动选择";
  for (const it of free) it.intimacyExp++;
  await tap("BtnOne");
  await game.sees(onlySpecial);
  await game.gone(onlySpecial);
  // The same where one more is needed than there are ordinary ones.
  ordinary.intimacyExp--;
  value().reliveLevel = 59;
  for (const page of [0, 1]) await tap(`TabList/${page}`);
  await tap("BtnOne");
  await game.sees(onlySpecial);
  await game.reads("HeroNum/Num", "已选1/2");
  ordinary.intimacyExp++;
  value().reliveLevel = 19;
  for (const page of [0, 1]) await tap(`TabList/${page}`);
  for (const it of free) it.intimacyExp--;
  const before = [...DataManager.Heros!];
  const promised = await numbers("Next");
  // A hero with favour is seen where he is offered, and when he is chosen.
  const liked = await game.player.giveHero(value().id, { intimacyExp: 125 });
  await tap("HeroNum");
  await game.sees(["PickList", { row: ({ thing }: SelectData<HeroInfo>) => thing?.heroValue?.pid === liked }, "好感"]);
  await game.tap("MultipleHeroPopup/BtnClose");
  (await game.sees<MaterialSlot>("HeroNum")).pids = [liked];
  await game.sees(["HeroNum", "好感"]);
  await tap("BtnOne");
  await game.gone(["HeroNum", "好感"]);
  await paying([[ADVANCE_ITEM, await price("MaterialNum")]], () => tap("OneTraining"));
  await expectValues(promised);
  const used = before.filter((it) => !DataManager.Heros!.includes(it));
  expect(used).toMatchObject([{ state: 8, heroValue: { level: 1, reliveLevel: 0, quality: value().quality } }]);
});

test("it gains a star once every group of heroes is chosen, and keeps the quality that growth has brought", async () => {
  await game.take(["growthGrades"]);
  await game.player.give("6,12075,2");
  for (let i = 0; i < 2; i++) {
    lineup.model.doHeroGrownUp(value().pid, "1,0,0,0,0,0");
    await game.answered();
  }
  const { quality } = value();
  const { id, qualifications } = value();
  const kin = DataManager.getRows("JsonHero").find(
    (it) => it.hero_star === 4 && it.race_new === DataManager.getJsonItem("JsonHero", id)!.race_new,
  )!;
  await game.player.give(`7,${id},1|7,${kin.id},2`);
  await tap("TabList/2");
  await tap("BtnOwn1");
  await pick();
  const sent = game.sent(formation.heroEvolveUp);
  await tap("BtnEvolution");
  await game.sees(/4星武将不足2名/);
  expect(game.sent(formation.heroEvolveUp)).toBe(sent);
  await tap("BtnOwn2");
  await pick(1);
  const promised = await numbers("Next");
  const count = DataManager.Heros!.length;
  await paying([[STAR_ITEM, await price("MaterialNum")]], () => tap("BtnEvolution"));
  await expectValues(promised);
  expect([value().id, value().qualifications, DataManager.Heros!.length]).toEqual([id, qualifications + 1, count - 3]);
  expect(value().quality).toBe(quality);
  await game.reads("BtnOwn1/Num", /^已选0/);
});

test("at the top star and the top relive level nothing more is offered", async () => {
  // The client's record is enough here: nothing is spent.
  Object.assign(value(), { qualifications: 12, reliveLevel: 150 });
  await tap("TabList/1");
  await game.reads("AdvancedDescLabel", "已进阶至最高阶");
  await tap("OneTraining");
  await game.sees("进阶已达最高等级");
  await tap("TabList/2");
  await game.reads("AdvancedDesc", "已达最高星级");
  expect(["BtnEvolution", "BtnOwn1", "InnerBox/Cost"].filter((it) => game.shows(it))).toEqual([]);
  await tap("Close");
  await game.gone(host);
});

test("a copy that is chosen for a star isn't offered again among the other heroes", async () => {
  const [kind] = DataManager.getRows("JsonHero").filter((it) => it.hero_star === 3);
  const held = new Set(DataManager.Heros);
  await game.player.give(`7,${kind!.id},2`);
  hero = DataManager.Heros!.find((it) => !held.has(it))!;
  await game.tap(["ListHero", { row: (it: HeroInfo) => it === hero }]);
  await tap("TabList/2");
  const offered = async (): Promise<(number | undefined)[]> => {
    await tap("BtnOwn2");
    const { array } = await game.sees<List<Node & { dataSource: SelectData<HeroInfo> }>>("PickList");
    const pids = array.map((it) => it.thing?.heroValue?.pid);
    await game.dismiss("MultipleHeroPopup");
    return pids;
  };
  const before = await offered();
  await tap("BtnOwn1");
  await pick();
  const [copy] = (await game.sees<MaterialSlot>(`${host}/BtnOwn1`)).pids;
  expect([before.includes(copy), (await offered()).includes(copy)]).toEqual([true, false]);
});

test("one tap that needn't ask gives consent to binding, but binds no lesser or equal piece", async () => {
  await game.player.give("1,7012,3");
  await game.player.bindEquips();
  const helmets = () => DataManager.Equips!.filter((it) => it.equipId === 7012);
  const [lesser, equal, best] = helmets().map((it) => it.pid);
  await game.player.changeEquip(lesser!, { isBind: 0 });
  await game.player.changeEquip(equal!, { isBind: 0, level: 2 });
  await game.player.changeEquip(best!, { level: 2 });
  await game.take(["latestFirst"]);
  const { Equips } = DataManager;
  await game.cut();
  await game.until(() => DataManager.Equips !== Equips);
  await game.closeAll();
  await game.open("Formation");
  lineup = await game.screen("Formation");
  await openTab(Training.Equip);
  const send = vi.spyOn(lineup.model, "request");
  await game.tap("TabHost/BtnOneEquip");
  expect(send).toHaveBeenCalledWith(formation.heroEquip, expect.objectContaining({ isSubmit: 1 }));
  await game.until(() => helmets().some((it) => it.heroPid > 0));
  expect(helmets().filter((it) => it.heroPid > 0 || it.isBind === 1)).toMatchObject([{ pid: best }]);
});
