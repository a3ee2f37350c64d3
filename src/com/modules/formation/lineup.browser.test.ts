import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { HeroHelper } from "@com/component/helper/HeroHelper.ts";
import { StringHelper } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { nextLevelFee } from "@com/global/formation/trainingRules.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { core, formation } from "@com/server/operations/index.ts";
import type { Label } from "@engine";
import { GetUpgradeGiftInfoResponse } from "@generated/proto/com/data/vo/pulist.ts";
import type * as teams from "@practice/areas/teams.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import type { FormationView } from "./FormationView.ts";

// A veteran looks after the lineup, by taps: one step builds on the other.

const { userValue } = DataManager;
let view: FormationView;
let lastPower = 0;

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.tap("阵容");
  view = await game.screen("Formation");
});

/** The team, the bar and the selected hero agree with the server. Returns by how much the power has changed. */
async function powerChange(): Promise<number> {
  await game.settle();
  const { power, ...lists } = await game.player.area<typeof teams>("teams").currentTeam();
  expect(DataManager.getCurHeroTeam()?.teamInfo).toMatchObject(lists);
  const powers = DataManager.upHeros.map(({ heroInfo }) =>
    heroInfo ? HeroHelper.GetAbilityNum(heroInfo.heroValue!) : 0,
  );
  expect([userValue.battleNum, powers.reduce((a, b) => a + b)]).toEqual([power, power]);
  expect(await game.read("Cultivation")).toContain(StringHelper.formatNumber(power));
  if (power > 0) expect(view.Ability.text).toBe(`战力 ${powers[view.model.curSelectHeroIndex]}`);
  const change = power - lastPower;
  lastPower = power;
  return change;
}

async function pick(target = "PickList/0"): Promise<void> {
  await game.tap(target);
  await game.tap("BtnSelect");
}

test("a tap selects a hero, and a second one replaces it and takes over its gear", async () => {
  await powerChange();
  await game.tap("ListHead/1");
  await game.reads("HeroName", "赵云+20");
  await game.tap("ListHead/1");
  await pick("PickList/黄忠+0");
  await game.reads("HeroName", "黄忠+0");
  expect(await powerChange()).toBeLessThan(0);
  expect(game.shows("EquipImg1/武器")).toBe(false);
});

test("two heroes swap positions, but not when the server refuses", async () => {
  game.allowRefusal(formation.heroTeamPos);
  await game.tap("BtnPositions");
  await game.tap("Positions/0");
  await game.tap("Positions/4");
  await game.sees("Positions/4/关羽+20");
  await game.sees("Positions/0/孙尚香+20");
  expect(await powerChange()).toBe(0);

  view.model.doHeroTeamPos(DataManager.upHeros[0]!.heroInfo!.heroValue!.pid, 7, 1);
  await game.sees("该位置尚未开启");
  expect(await powerChange()).toBe(0);
});

test("a partner completes a bond in any form, and a slot is bought ahead of its level", async () => {
  await game.tap("BtnBuddy");
  // 孙尚香, 关羽 and 张飞 all have a bond with him.
  const first = DataManager.getRows("JsonHero").find((it) => it.name === "刘备")!;
  const { id, name } = DataManager.getJsonItem("JsonHero", first.evolve_next)!;
  const bondColor = async () => (await game.sees<Label>("FettersList/0/Attribute1")).color;
  await game.player.give(`7,${id},1`);
  await game.tap("IconList/关羽");
  expect(await bondColor()).toBe(ColorHelper.WhiteString);
  await game.tap("FormationBuddyPopup/Slots/0");
  await pick(`PickList/${name}+0`);
  await game.sees(`FormationBuddyPopup/Slots/0/${name}`);
  expect(await powerChange()).toBeGreaterThan(0);
  expect(await bondColor()).toBe(ColorHelper.GreenString);

  await game.tap("FormationBuddyPopup/Slots/6");
  await game.sees("请先解锁前面的助战位");
  const { gold } = userValue;
  await game.tap("FormationBuddyPopup/Slots/5");
  // The slot shows as bought even if the answer is lost.
  await game.disturb({ kind: "cut", on: "51-3" });
  await game.tap("BtnConfirm");
  await game.sees("FormationBuddyPopup/Slots/6/80级开放");
  expect([gold - userValue.gold, game.sent(core.doGetAssistUnlock)]).toEqual([300, 1]);
  await game.dismiss("FormationBuddyPopup");
  await game.dismiss("FormationSelectPopup");
});

test("a team is unlocked, filled and left again", async () => {
  await game.tap("BtnTeams");
  await game.tap("TeamList/0");
  await game.sees("该队伍正在出战");
  await game.tap("TeamList/1/BtnUnlock");
  await game.sees("TeamList/2/GoldNum");
  await game.tap("TeamList/1/未上阵武将");
  await game.reads("TeamName", "队伍2");
  await powerChange();
  expect(lastPower).toBe(0);
  await game.tap("BtnPartner");
  await game.sees("请先上阵至少一名武将");

  await game.tap("ListHead/2");
  await pick("PickList/关羽+20");
  await game.reads("HeroName", "关羽+20");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.tap("BtnTeams");
  await game.tap("TeamList/0");
  await game.reads("TeamName", "队伍1");
  expect(await powerChange()).toBeGreaterThan(0);
});

test("a piece is worn after the question about binding it, strengthened and refined", async () => {
  await game.player.giveUnbound(7011, 7012);
  await game.tap("ListHead/1");
  await game.tap("EquipImg1");
  await game.tap("BtnRemove");
  await game.sees("EquipImg1/武器");
  expect(await powerChange()).toBeLessThan(0);
  await game.tap("EquipImg1");
  await pick(`PickList/${DataManager.getJsonItem("JsonItemArm", 7011)!.name}`);
  await game.tap("BtnConfirm");
  await game.gone("EquipImg1/武器");
  expect(await powerChange()).toBeGreaterThan(0);

  await game.tap("ListHead/0");
  await game.tap("EquipImg1");
  await game.tap("BtnStrength");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.tap("AddEquip");
  await game.tap("BtnRefine");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.dismiss("EquipTrainView");
  await game.sees("EquipImg1/+1");
});

test("one tap wears the best pieces, leaving out unbound ones if the player says so, and one strengthens all", async () => {
  await game.tap("ListHead/5");
  const unbound = () => DataManager.Equips!.filter((it) => it.isBind === 0).length;
  const [before, sent] = [unbound(), game.sent(formation.heroEquip)];
  await game.tap("EquipBtnOne");
  await game.tap("BtnCancel");
  await powerChange();
  expect(unbound()).toBe(before);
  await game.tap("EquipBtnOne");
  await game.tap("BtnConfirm");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.tap("EquipBtnOne");
  await game.sees("没有更好的装备");
  expect(game.sent(formation.heroEquip)).toBe(sent + 2);

  await game.tap("EquipBtnSting");
  await game.sees("一键强化成功");
  expect(await powerChange()).toBeGreaterThan(0);

  // The silver pays for the cheapest of them.
  const [first, second] = DataManager.getEquipListWithHeroPid(view.model.selectedHero!.heroValue!.pid);
  await game.player.changeEquip(first!.pid, { level: 80 });
  await game.player.changeEquip(second!.pid, { level: 1 });
  const { silver } = userValue;
  await game.player.change({ silver: String(nextLevelFee(second!)) });
  await game.tap("EquipBtnSting");
  await game.until(() => second!.level === 2);
  await game.gone("EquipAminSting");
  await game.tap("EquipBtnSting");
  await game.dismiss("DropForwardAlert");
  await game.player.change({ silver: String(silver) });
});

test("stones are worn and washed", async () => {
  await game.tap("StoneImg1");
  await pick();
  expect(await powerChange()).toBeGreaterThan(0);
  await game.tap("StoneBtnOne");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.gone("StoneAmin");

  await game.tap("ListHead/2");
  await game.tap("StoneImg1");
  const stone = () => DataManager.getStoneHeroPid(view.model.selectedHero!.heroValue!.pid).find((it) => it.curWashAttr);
  await game.tap("Xl1");
  const washed = await game.until(stone);
  const { washAttr } = washed;
  await game.tap("Xl5");
  await powerChange();
  expect(washed.washAttr).not.toBe(washAttr);
  await game.dismiss("StoneTrainView");
});

test("a halo is worn and another levelled; a locked position says when it opens", async () => {
  await game.tap("HaloList/7");
  await game.sees(`该命格位${DataManager.getJsonItem("JsonZhenQiHold", 8)?.need_lv}级开放`);
  await game.tap("HaloList/4");
  await pick();
  await game.gone("命格5");
  await powerChange();

  await game.tap("HaloList/1");
  await game.tap("HaloDevelopPopup/HaloList/0");
  await game.tap("HaloDevelopPopup/HaloList/1");
  await game.tap("Confirm");
  expect(await powerChange()).toBeGreaterThan(0);
  await game.dismiss("HaloDevelopPopup");
  expect(Number(await game.read("HaloList/1/Level"))).toBeGreaterThan(3);
});

test("a tab stays open for another hero and closes at a second tap; a benched hero is developed alone", async () => {
  await game.tap("TabList/1");
  await game.gone("HeiBox");
  await game.tap("ListHead/0");
  expect(view.tabViews[view.curSelect]?.Data).toBe(DataManager.upHeros[0]!.heroInfo);
  await game.tap("TabList/1");
  await game.reads("HeroName", "关羽+20");

  await game.tap("BtnHeroes");
  await game.tap("ListHero/0");
  await game.dismiss("FormationDevelopPopup");
  await game.tap("ListHero/6");
  await game.dismiss("FormationDCueHeroPopup");
  await game.dismiss("FormationDCuePopup");
});

test("the gift that ends first is counted down, also while the screen is closed", async () => {
  const global = GlobalModel.instance;
  await game.tap("BtnBack");
  const reply = new GetUpgradeGiftInfoResponse();
  reply.values = [500, 120].map((actTime, giftId) => ({ giftId, actTime })) as typeof reply.values;
  global.upgradeGiftCallback(reply);
  await game.later({ minutes: 1 });
  await game.tap("阵容");
  await game.reads("UpgradeGiftTime", /^00:0(0:5\d|1:00)$/);
  await game.later({ minutes: 1 });
  await game.gone("BtnUpgradeGift");

  // One without a time limit stays.
  reply.values[0]!.actTime = -1;
  global.upgradeGiftCallback(reply);
  await game.later({ minutes: 10 });
  await game.sees("BtnUpgradeGift");
  expect(view.UpgradeGiftTime.text).toBe("");
  await game.tap("BtnBack");
});

test("a jump selects a tab and a hero, opens the popup that it names, and leaves its way back", async () => {
  const global = GlobalModel.instance;
  global.modelNameAndIndex("Formation,4,2|Synthesis,2,0");
  global.gotoModuleType = 8;
  await game.tap("阵容");
  await game.sees("FormationBuddyPopup");
  expect([view.curSelect, view.model.curSelectHeroIndex, global.getModule(), global.gotoModuleType]).toEqual([
    4,
    2,
    "Synthesis,2,0|,0,0",
    -1,
  ]);
  view.close();
  await game.gone("FormationBuddyPopup");
});

test("advice opens its tab on the screen that is open already, and not again at the next visit", async () => {
  await game.tap("阵容");
  await game.open("BStrongerPopup", 2);
  await game.tap("BqList/提升武将等级");
  expect(view.curSelect).toBe(1);
  await game.tap("BtnBack");
  await game.tap("阵容");
  await game.sees("HeiBox");
});
