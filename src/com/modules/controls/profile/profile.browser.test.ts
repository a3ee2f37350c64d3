import { attributeName } from "@com/component/helper/bonuses.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalConst } from "@com/data/GlobalConst.ts";
import { FirstFlag } from "@com/data/UserValue.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { hidePopup, openPopup } from "@com/modules/controls/popups.ts";
import { attributeLines, fullName, stoneSlots, stoneSums } from "@com/modules/controls/preview/readings.ts";
import { RewardPopup } from "@com/modules/controls/rewards/RewardPopup.ts";
import { core } from "@com/server/operations/core.ts";
import { host, sound, storage, type TextInput, ticker } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import type * as officers from "@practice/areas/officers.ts";
import type * as profile from "@practice/areas/profile.ts";
import { game } from "@test/game.ts";
import type { OtherPlayer } from "@test/OtherPlayer.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";

let rival: OtherPlayer;

beforeAll(async () => {
  await game.enter({ record: { level: 12 } });
  // Some servers don't mark the new player's gift, which then comes at level 2 alone.
  const { ext_First } = DataManager.userValue;
  await game.player.change({ extFirst: ext_First.fill(1) });
  rival = await game.join({ nickname: "<b>曹操", record: { vipLv: 3, godjade: 5 } });
});

// The idle income brings levels too.
afterEach(() => {
  game.showsLevelUps = false;
});

const { lastLetter } = game.player.area<typeof profile>("profile");
const reachGoals = () => game.player.area<typeof officers>("officers").reachGoals();

test("two levels at once wait for the rewards, and lead through the story to the notice", async () => {
  game.showsLevelUps = true;
  RewardPopup.Show([new ResourceValue({ bid: 9, id: 99902, num: 1 })]);
  GlobalConst.PlotId = 2;
  await game.player.change({ level: 14 });
  await game.pass(1500);
  expect(game.shows("UpgradeMainPopup")).toBe(false);
  await game.dismiss("RewardPopup");
  await game.sees("UpgradeMainPopup");
  await game.tapAt({ x: 320, y: 900 });
  await game.reads("LevelFrame", "12级 14级");
  await game.reads("UpgradeList", "探索");
  expect(GlobalModel.instance.isRedBool).toBe(false);
  await game.tap("UpgradeMainPopup/Close");

  // The notice doesn't run out behind the story.
  await game.pass(4000);
  await game.tap("PlotPopup/BoxPanel");
  await game.tap("PlotPopup/BoxPanel");
  await game.reads("PlotPopup/Content", "官虽小，却是霸业之始。");
  await game.tap("PlotPopup/BoxPanel");
  await game.reads("UpgradePopup/Point", /派遣斥候/);
  expect(game.sent(core.doActUpgradeGift)).toBe(0);
  await game.gone("UpgradePopup");
  expect([game.sent(core.doActUpgradeGift), GlobalConst.PlotId, GlobalModel.instance.isRedBool]).toEqual([1, 0, true]);
});

test("the new player's gift comes once; later levels start their guide, or else offer their gift", async () => {
  await game.tap("CreateGiftPopup/Receive");
  await game.dismiss("RewardPopup");
  game.showsLevelUps = true;
  const steps: number[] = [];
  let step = 0;
  // A guide may end at once, so its start is recorded.
  Object.defineProperty(DataManager.userValue, "step_point", {
    get: () => step,
    set(value) {
      step = value;
      steps.push(value);
    },
  });
  await game.player.change({ level: 20, exp: 0 });
  await game.levelUp();
  await game.pass(1000);
  expect(steps).toContain(13901);
  expect([game.shows("CreateGiftPopup"), game.shows("UpgradeLimitedTimeGiftPopup")]).toEqual([false, false]);
  hooks.tutorial.hide();
  await game.player.change({ level: 31, exp: 0 });
  await game.levelUp();
  await game.sees("UpgradeLimitedTimeGiftPopup");
  await game.player.change({ level: 32, exp: 0 });
  await game.levelUp();
  await game.gone("UpgradeLimitedTimeGiftPopup");
  expect(steps).toContain(13401);
  hooks.tutorial.hide();
});

test("a promotion needs all goals, and ends in the story and the ceremony", async () => {
  await game.open("Formation");
  // A goal that is reached already has its reward.
  await game.sees("AnimTarget");
  await game.tap("BtnTarget");
  await game.tap("Promote");
  await game.sees("目标尚未全部完成");
  await game.tap("Goals/Rows/1/BtnGo");
  await game.tap("GashaponModule/Close");
  await game.tap("BtnTarget");
  await game.tap("Goals/Rows/0/BtnGo");
  await game.gone("Promote");
  await game.gone("BtnTarget");

  await reachGoals();
  await game.open("Formation");
  await game.tap("BtnTarget");
  for (const goal of [0, 1, 2, 3]) {
    await game.tap(`Goals/Rows/${goal}/领取`);
    await game.dismiss("RewardPopup");
  }
  await game.tap("Promote");
  await game.tap("PlotPopup/Skin");
  await game.reads("TargetPopup/Tips3", "里正");
  await game.reads("TargetPopup/PositionName", "亭长");
  await game.tap("TargetPopup/Frame");
  await game.gone("TargetPopup");
});

test("rewards that were left unclaimed come with the promotion, before its story", async () => {
  await reachGoals();
  await game.tap("BtnTarget");
  await game.tap("Promote");
  await game.sees("RewardPopup");
  expect(game.shows("PlotPopup")).toBe(false);
  await game.dismiss("RewardPopup");
  await game.tap("PlotPopup/Skin");
  await game.tap("TargetPopup/Frame");
  await game.gone("TargetPopup");
  expect(DataManager.officerLevel).toBe(3);
});

test("advice leads to its screen", async () => {
  await game.open("BStrongerPopup", 1);
  await game.reads("BqList", "挂机积累经验 前往 完成每日任务 前往 挑战下一关 前往");
  await game.tap("BqList/0");
  await game.gone("BtnTarget");
  await game.open("BStrongerPopup", 2);
  await game.tap("BqList/穿戴更好的装备");
  await game.screen("Formation");
  await game.open("BStrongerPopup", 1);
  await game.tap("BqList/0");
});

test("the profile counts stamina up to its limit", async () => {
  await game.player.change({ orders: 98, orderLeftTime: 3, orderFullTime: 8 });
  await game.tap("PlayerName");
  await game.reads("Official", "官阶：亭长");
  await game.reads("NumYs", "99");
  await game.reads("isTime", "00:05");
  await game.reads("NumYs", "100");
  expect(game.texts("PersonalPopup").join()).not.toMatch(/\d:\d/);
});

test("a name must be new; a level-up waits until it is chosen", async () => {
  game.allowRefusal(core.doPlayerName);
  await game.tap("Gaim");
  await game.reads("CreatePopup/GoldNum", "元宝:0");
  game.showsLevelUps = true;
  await game.player.change({ level: 53, exp: 0 });
  for (const [name, answer] of [
    ["", "名字不能为空"],
    ["刘玄德", "新名字与现在相同"],
    [rival.nickname, "名字已被使用，请换一个"],
  ]) {
    await game.type("NameInput", name);
    await game.tap("BtnCreate");
    await game.sees(answer);
  }
  expect(game.shows("UpgradeMainPopup")).toBe(false);
  await game.type("NameInput", "刘皇叔");
  await game.tap("BtnCreate");
  expect(await game.levelUp()).toEqual(expect.arrayContaining(["恭喜您升级！", "53级"]));
  await game.reads("PersonalPopup/Name", "刘皇叔");
  await game.reads("PlayerName", "刘皇叔");
});

test("another head is chosen", async () => {
  const before = DataManager.userValue.fashionId;
  await game.tap("Ghtx");
  await game.tap("HeadList/5");
  await game.tap("BtnSelect");
  await game.sees("头像更换成功");
  expect((await game.player.record()).fashionId).not.toBe(before);
  await game.tap("Gaim");
  await game.reads("CreatePopup/GoldNum", /元宝:[1-9]/);
  await game.tap("BtnChange");
  await game.reads("HeadList/5", "当前");
  await game.tap("BtnReturn");
  const { gold } = DataManager.userValue;
  await game.type("NameInput", "刘豫州");
  await game.tap("BtnCreate");
  await game.gone("CreatePopup");
  expect(DataManager.userValue.gold).toBe(gold - 200);
});

test("once a free name may have been taken, the next one has its price", async () => {
  const { userValue: user } = DataManager;
  // Only the first time does the game reconnect.
  for (const name of ["刘使君", "刘荆州"]) {
    await game.player.change({ extFirst: user.ext_First.with(FirstFlag.Rename, 1) });
    user.ext_First[FirstFlag.Rename] = 1;
    await game.tap("Gaim");
    await game.reads("CreatePopup/GoldNum", "元宝:0");
    await game.type("NameInput", name);
    await game.disturb({ kind: "lose", on: `${core.doPlayerName.dest}-${core.doPlayerName.cmd}` });
    await game.tap("BtnCreate");
    await game.reads("CreatePopup/GoldNum", /元宝:[1-9]/);
    expect(await game.read("NameInput")).toBe(name);
    await game.tap("CreatePopup/Close");
  }
});

test("settings apply at once and are stored", async () => {
  const state = () => [sound.musicMuted, sound.effectsMuted, storage.get("setting_push"), ticker.frameRate];
  const switchAll = async (frameRate: number) => {
    await game.tap("Setting");
    for (const it of ["YyChe", "YxChe", "TsChe", `Radio/${frameRate}`]) await game.tap(it);
    await game.tap("PersonalSettingPopup/BtnClose");
  };
  await switchAll(0);
  expect(state()).toEqual([true, true, "0", "mouse"]);
  expect(["music", "sound", "radio"].map((it) => storage.get(`setting_${it}`))).toEqual(["0", "0", "0"]);
  await switchAll(1);
  expect(state()).toEqual([false, false, "1", "fast"]);
});

test("a code is redeemed once", async () => {
  game.allowRefusal(core.doPlayerExchange);
  const redeem = async (code: string) => {
    await game.type("DhmText", code);
    await game.tap("DhmBuy");
  };
  await game.tap("Setting");
  await redeem("|错");
  expect(game.sent(core.doPlayerExchange)).toBe(0);
  await redeem("nothing");
  await game.sees("兑换码无效");
  await redeem("sanguo666");
  expect(await game.dismiss("RewardPopup")).toContain("兑换成功");
  await redeem("SANGUO666");
  await game.sees("兑换码已使用");
  await game.tap("PersonalSettingPopup/BtnClose");
});

test("feedback at night needs a contact, and counts as sent only when the server has taken it", async () => {
  game.allowRefusal(core.doPlayerFeed);
  const hours = vi.spyOn(Date.prototype, "getHours").mockReturnValue(19);
  await game.tap("PersonalPopup/Feedback");
  hours.mockRestore();
  await game.tap("PersonalFeedbackPopup/Tab/1");
  for (const [message, contact, answer] of [
    ["", "", "请输入您遇到的问题或建议"],
    ["好玩", "", "请留下QQ、邮箱或手机号"],
    ["好玩", "1234", "请填写正确的QQ、邮箱或手机号"],
    ["好玩", "liu@.cn", "请填写正确的QQ、邮箱或手机号"],
    ["好".repeat(201), " 12345 ", "反馈内容不能超过200字"],
    ["好玩", "liu@shu.cn", "反馈成功，感谢主公的建议"],
  ]) {
    await game.type("YjText", message);
    await game.type("InfoText", contact);
    await game.tap("Yes");
    await game.sees(answer);
  }
  await game.gone("PersonalFeedbackPopup");
  expect(game.sent(core.doPlayerFeed)).toBe(2);
  expect(await lastLetter()).toEqual({ type: 1, desc: "好玩", info: "liu@shu.cn" });
});

test("logging out asks first", async () => {
  const reload = vi.spyOn(host, "reload").mockImplementation(() => {});
  for (const [button, reloads] of [
    ["BtnCancel", 0],
    ["BtnConfirm", 1],
  ] as const) {
    await game.tap("Logout");
    await game.tap(button);
    expect(reload).toHaveBeenCalledTimes(reloads);
  }
  await game.tap("PersonalPopup/BtnClose");
});

test("another player's card reports and blocks him, and leads to his lineup", async () => {
  await game.open("PersonalInformationPopup", rival.id);
  await game.reads("PersonalInformationPopup/Name", "<b>曹操");
  await game.reads("VIP", "VIP3");
  expect(await game.read("Rank")).toContain(DataManager.getJsonItem("JsonRankMatchLevel", 5)!.name);
  await game.tap("Report");
  await game.tap("ReportPopup/Confirm");
  await game.sees("请填写举报内容");
  await game.type("ContentInput", "挟天子");
  await game.tap("ReportPopup/Confirm");
  expect(await lastLetter()).toEqual({ about: rival.id, report: "挟天子" });
  await game.tap("AddFriend");
  await game.tap("Shield");
  expect(game.sent(core.doAddPlayerBlack)).toBe(0);
  await game.tap("BtnConfirm");
  await game.sees("已加入黑名单");
  expect([core.doPlayerReport, core.doGetFriendAdd].map((it) => game.sent(it))).toEqual([1, 1]);

  await game.tap("PersonalSpace");
  await game.reads("LineupPreView/Title", "<b>曹操的阵容");
  await game.reads("LineupHeroView", "张飞+0");
  await game.tap("TypeList/3");
  await game.tap("LineupPreView/HeroList/1");
  await game.reads("LineupHeroView", "孙尚香+0");
  await game.sees("当前未佩戴符石");
  await game.tap("TypeList/1");
  await game.reads("Values/0", /^生命：\d+ \+0%$/);
  await game.tap("TypeList/2");
  await game.reads("Slots/7", "未佩戴");
  await game.tap("LineupPreView/BtnClose");
});

test("a preview takes only its own player's reply, and says when he has no heroes", async () => {
  await openPopup("LineupPreView", rival.id);
  hidePopup("LineupPreView");
  await game.open("LineupPreView", 0);
  await game.pass(500);
  await game.reads("LineupPreView", /^阵容 这位主公还没有上阵武将/);
  await game.tap("LineupPreView/BtnClose");
});

test("the preview names renamed heroes, cuts rates off, and skips what its tables don't know", () => {
  const { id, name } = DataManager.getRows("JsonHero")[0];
  const names = ["", name, "阿斗"].map((heroName) => fullName(new HeroValue({ id, heroName, reliveLevel: 2 })));
  expect(names).toEqual([`${name}+2`, `${name}+2`, `阿斗(${name})+2`]);
  expect(attributeLines(new HeroValue({ hitRate: 159 }))).toContain("命中率：15%");

  const [stoneId, { minor_type }] = Object.entries(DataManager.getJson("JsonFuShi")!)[0];
  const stones = [
    new StoneValue({ stoneId: -1, mainAttr: "1,10", washAttr: "99999,5|12,25" }),
    new StoneValue({ stoneId: Number(stoneId), level: 3, mainAttr: "1,15", washAttr: "12,30" }),
  ];
  expect(stoneSlots(stones)[minor_type - 1].level).toBe(3);
  expect(stoneSums(stones)).toEqual([`${attributeName(1)}：+25`, `${attributeName(12)}：+5.5%`]);
});

test("a guild's declaration is checked, and is read-only for members", async () => {
  const onConfirm = vi.fn();
  await game.open("UnionDeclarationPopup", { declaration: "匡扶汉室", onConfirm });
  for (const [declaration, answer] of [
    ["匡扶汉室", "请先填写或修改内容"],
    ["汉", "宣言长度需在2至50字之间"],
    ["<b>汉室</b>", "名字与宣言中不能含有标点符号"],
  ]) {
    await game.type("UnionInput", declaration);
    await game.tap("BtnYes");
    await game.sees(answer);
  }
  await game.type("UnionInput", "还于旧都");
  await game.tap("BtnYes");
  expect(onConfirm.mock.calls).toEqual([["还于旧都"]]);
  await game.gone("UnionDeclarationPopup");

  DataManager.userValue.family_place = 3;
  await game.open("UnionDeclarationPopup", { declaration: "还于旧都", onConfirm });
  expect([(await game.sees<TextInput>("UnionInput")).editable, game.shows("BtnYes")]).toEqual([false, false]);
});
