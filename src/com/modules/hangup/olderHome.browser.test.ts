/*
 * Plays through the home screen in a running game: the walking party and its staged fights, the
 * goal card, the side buttons, both navigation lists and the gift button. One home is opened
 * before the first test and shared by all, so floors won, claimed rewards, levels and red dots
 * carry over from test to test. The order therefore matters, and each test has to close what it
 * opens. Waiting goes through the game helper, either until a condition holds or for a stretch of
 * time.
 */
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import type { HomeNavigationItemRender } from "@com/modules/controls/home/HomeNavigationItemRender.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { jumpToSource } from "@com/modules/controls/sources/jump.ts";
import { hangup } from "@com/server/operations/index.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as campaign from "@practice/areas/campaign.ts";
import { game } from "@test/game.ts";
import { wayNamed } from "@test/ways.ts";
import { beforeAll, expect, test, vi } from "vitest";
import type { HangupFloorBoxView } from "./HangupFloorBoxView.ts";
import type { HangupView } from "./HangupView.ts";
import { HangupMapView } from "./map/HangupMapView.ts";
import { MapGeometry } from "./map/MapGeometry.ts";

let home: HangupView;
const party = () => home.mapView!.mineRoleView;
/**
 * Copies the numbers, because the party itself moves on and would be equal to itself at any later
 * time.
 */
const place = () => ({ x: party().x, y: party().y });
const labels = (list: HangupView["TopList"]) => (list.array as readonly { label: string }[]).map((it) => it.label);

beforeAll(async () => {
  await game.enter({ record: { level: 25 } });
  home = await game.screen("Hangup");
});

test("the team walks from way point to way point, with its heroes in file", async () => {
  const map = new MapGeometry(DataManager.getJsonItem("JsonPixelMap", 1)!);
  // The walk begins at the second way point, so the third and fourth are the first ones it heads
  // for.
  for (const point of map.mapAstarArr.slice(2, 4)) {
    const { x, y } = map.getRolePositionByXYAStar(point);
    // A figure in motion is rarely caught exactly on the middle of a cell, hence the tolerance of
    // 28.
    await game.until(() => Math.hypot(party().x - x, party().y - y) < 28, `for the way point ${point}`);
  }
  const heroes = DataManager.getTeamHeros().filter(Boolean);
  // Followers stay invisible until their first step, so this also proves that the whole file has
  // joined; the one extra figure is the leader.
  expect(party().pixelRole.filter((it) => it.visible && it.Anim.hasFrames)).toHaveLength(heroes.length + 1);
  expect(party().Name.text).toBe("刘玄德");
});

test("the idle timer brings a staged fight, which holds the team for four seconds", async () => {
  // An enemy left from an earlier fight would satisfy the next wait at once, before the timer has
  // sent its request.
  await game.until(() => !party().enemy.visible);
  const asked = game.sent(hangup.getHangupInfo);
  await game.until(() => party().enemy.visible, "for the enemy");
  expect(game.sent(hangup.getHangupInfo)).toBe(asked + 1);
  // The enemy is rendered with fashion 0 and so falls back to the model of its hero kind, which
  // has to match the floor's.
  expect(party().enemy.fashionId).toBe(home.model.curFloorValue!.fashionId);
  // A step lasts 600 ms, so after 700 the tween that was under way has ended and the place must
  // hold still.
  await game.pass(700);
  const stop = place();
  // A second request doesn't prolong it.
  home.mapView!.startPlayFight();
  await game.sees("DropSilver");
  expect(place()).toEqual(stop);
  // Had the second request started the hold anew, the enemy could still be standing here.
  await game.pass(1300);
  expect(party().enemy.visible).toBe(false);
  expect(place()).not.toEqual(stop);
});

test("a fight that was cut short by leaving the screen doesn't stop the walk", async () => {
  home.mapView!.startPlayFight();
  const parent = home.parent!;
  home.removeSelf();
  const left = place();
  parent.addChild(home);
  // Longer than one step of 600 ms, so a walk that goes on must have left its place.
  await game.pass(700);
  expect(place()).not.toEqual(left);
});

test("an absence is paid here, too", async () => {
  await game.cut();
  await game.later({ hours: 1 });
  await game.reads("HangupThreeOfflinePopup/Time", "01小时00分钟");
  await game.tap("Btn_mf");
  await game.dismiss("RewardPopup");
});

/** The flags of the goal card: "+" passed, ">" the current one, "." still ahead. */
async function flags(): Promise<string> {
  const card = await game.sees<HangupFloorBoxView>("HangupFloorBoxView");
  // Hidden flags are dropped, so the length of the string tells how many flags the card shows.
  return ([1, 2, 3, 4, 5] as const)
    .filter((i) => card[`Flag${i}`].visible)
    .map((i) => (card[`FloorPass${i}`].visible ? "+" : card[`FloorArrow${i}`].visible ? ">" : "."))
    .join("");
}

test("floors are fought from the goal card, and the boss's gift is claimed there", async () => {
  // The first card has a single flag and the next five have a row of five, which makes six fights
  // to win.
  for (const marks of [">", ">....", "+>...", "++>..", "+++>.", "++++>"]) {
    await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
    // Read before the fight, since winning can move the model on to another floor.
    const hasStory = DataManager.getJsonItem("JsonHangupDrop", home.model.floor!)?.desc_after;
    await game.tap("BtnNewEvent");
    expect(await flags()).toBe(marks);
    // The boss is fought from the details.
    if (marks === "++++>") await game.tap("BtnCheck");
    await game.tap(marks === "++++>" ? "HangupThreeFightPopup/BtnFight" : "BtnFight");
    await game.fight();
    if (hasStory) await game.tap("DialoguePopup/Skip");
  }
  // The card may already be open again after the last fight, so the button is tapped only if it
  // isn't.
  if (!game.shows("HangupFloorBoxView")) await game.tap("BtnNewEvent");
  expect(await flags()).toBe("+++++");
  await game.tap("BtnNextFloor");
  await game.dismiss("RewardPopup");
  expect(await game.player.area<typeof campaign>("campaign").floorOf()).toBe(6);
  expect(await flags()).toBe(">....");
  await game.tap("HangupFloorBoxView/Close");
  await game.reads("FloorLabel", "第2章");
  expect(await game.differences()).toEqual([]);
});

test("the stars and the mop-up open, also by a table's jump to either home", async () => {
  await game.tap("BtnCollectStar");
  await game.tap("HangupThreeStarRewardView/Close");
  await game.tap("BtnFast");
  await game.tap("BtnMopup");
  await game.dismiss("RewardPopup");
  await game.tap("HangupThreeFastView/Close");
  for (const name of ["Hangup", "HangupThree"]) {
    // Without this wait the next tap on Close could hit the card of the round before.
    await game.gone("HangupThreeFastView");
    gotoModule(name, 2);
    await game.tap("HangupThreeFastView/Close");
  }
  // A jump to the other home's name ends in the home that is already there, and no second module
  // is opened.
  expect(ModuleManager.getModuleByName("HangupThree")).toBeNull();
});

test("a reward's source is not covered by the card that showed the reward", async () => {
  for (const [button, card, reward] of [
    ["BtnNewEvent", "HangupFloorBoxView", "Rewards/0"],
    ["BtnCollectStar", "HangupThreeStarRewardView", "NormalItem"],
    ["BtnFast", "HangupThreeFastView", "FixRewards/0"],
  ]) {
    await game.tap(button);
    await game.tap(`${card}/${reward}`);
    await game.dismiss("WayIntroductionPopup");
    jumpToSource(wayNamed("道具商店"), "limitLevel_djbz", "index");
    await game.screen("Shop");
    await game.gone(card);
    ModuleManager.CloseShowView();
  }
});

test("mail, friends and chat open from their buttons", async () => {
  for (const [button, name] of [
    ["Mail", "Mail"],
    ["Friend", "Friend"],
    ["ChatFrame", "Chat"],
  ] as const) {
    await game.tap(`HangupModule/${button}`);
    await game.screen(name);
    await game.tap("ContactModule/BtnClose");
    // All three screens sit in the same ContactModule, so it must be gone before the next button
    // is tapped.
    await game.gone("ContactModule");
  }
});

test("the guide panel claims a task's reward, slides away, and lists the guides", async () => {
  DataManager.guide!.values = [];
  home.guide.onOpenGui();
  expect([home.guide.goal.kind, home.GuideDesc.color]).toEqual(["taskReward", ColorHelper.GreenString]);
  const done = home.GuideDesc.text;
  await game.tap("BtnGuideText");
  await game.dismiss("RewardPopup");
  expect(home.GuideDesc.text).not.toBe(done);

  await game.tap("BtnDetailed");
  await game.tap("GuideListPopup/Close");
  // Distances from the right edge: the first tap puts the panel 250 outside and the handle on the
  // edge, the second brings both back.
  for (const [handle, panel] of [
    [0, -250],
    [250, 0],
  ]) {
    await game.tap("BtnMap");
    await game.pass(600);
    expect([home.BtnMap.right, home.BtnGuideText.right]).toEqual([handle, panel]);
  }
});

test("an icon is lit while its slot is above 0, whatever stands there", async () => {
  const dot = () => (home.TopList.getCell(1) as HomeNavigationItemRender).Red.visible;
  // The 2 shows that any positive value lights the dot; the zeros between make sure that it goes
  // out again and isn't just left on.
  for (const value of [0, 2, 0, 1]) {
    GlobalModel.instance.redChange(RedSlot.OnlineRewards, value);
    await game.until(() => dot() === value > 0, `for the dot of ${value}`);
  }
});

test("activities are listed by level until they end, and open the hub", async () => {
  expect(labels(home.TopList).slice(0, 3)).toEqual(["充值", "在线奖励", "福利活动"]);
  expect(labels(home.TopList)).not.toContain("通商令");
  // Looked up by its label, because the position depends on which activities are listed at the
  // moment.
  await game.tap(`TopList/${labels(home.TopList).indexOf("首充好礼")}/button`);
  await game.screen("PuList");
  expect(ModuleManager.getModelByName("PuList")!.current?.activityId).toBe(1002);
  await game.tap("PuListModule/BtnBack");
  home.model.extIconRad(RedSlot.FirstRecharge);
  expect(labels(home.TopList)).not.toContain("首充好礼");
  await game.tap("BtnTop");
  await game.tap("TopList/0/button");
  await game.dismiss("RechargePopup");
});

test("features unfold, and open unless they are locked", async () => {
  // BtnChange toggles, so it may be tapped only while the list is folded, which is bottomType 2.
  const unfold = async () => home.navigation.bottomType === 2 && (await game.tap("BtnChange"));
  await game.player.change({ level: 25 });
  await unfold();
  await game.sees("BottomList/28级开放");
  // Entry 6 is Transaction in the table of features. It is still locked at level 25, so a popup
  // comes instead of its screen.
  await game.tap("BottomList/6/button");
  await game.dismiss("BStrongerPopup");
  await unfold();
  await game.tap("BottomList/0/button");
  await game.screen("Handbook");
  ModuleManager.closeModelPopup();
  GlobalModel.instance.isUboThreeView()!.navigation.ordinaryGotoModel("Shop", 0);
  await game.screen("Shop");
  ModuleManager.CloseShowView();
});

test("every entry of both lists leads to a screen", async () => {
  // Above 31, the highest level in the table of activities, so none is held back by its level.
  await game.player.change({ level: 40 });
  home.navigation.onClickTop();
  for (const list of ["TopList", "BottomList"] as const) {
    // The labels are copied before the loop, so a list that changes while screens open doesn't
    // disturb the count.
    for (const [i, label] of labels(home[list]).entries()) {
      if (home.navigation.bottomType === 2) await game.tap("BtnChange");
      await game.tap(`${list}/${i}/button`);
      // Toasts and marquees come by themselves.
      const isScreen = ({ name }: { name: string }) => !/^(LabelAlert|MarqueePopup)/.test(name);
      const opened = () => game.openModules().size > 0 || CustomPopUpManager.dialogs.some(isScreen);
      await game.until(opened, `for the screen of ${label}`);
      await game.settle(400);
      // One screen may bring another.
      while (opened()) await game.closeAll();
    }
  }
});

test("the fold button reaches its corner, although the pointer leaves it on the way", async () => {
  // A lit red dot would unfold the features again.
  DataManager.userValue.ext_icon.fill(0);
  await game.pass(3000);
  if (home.navigation.bottomType === 2) home.navigation.onClickChange();
  await game.pass(600);
  await game.tap("BtnChange");
  // Enlarges the button as a pointer over it would, with nothing to shrink it afterwards; the
  // scale of 1 below shows that folding resets it.
  home.BtnChange.scaleBig();
  await game.pass(600);
  expect([home.BtnChange.x, home.BtnChange.scale, game.shows("BottomList")]).toEqual([25, 1, false]);
});

test("the packages are offered until the server ends them, also without their red dot", async () => {
  GlobalModel.instance.redChange(RedSlot.StraightPackage, 1);
  await game.tap("Btnzcdlb");
  await game.tap("StraightPackagePopup/BtnBack");
  await game.gone("Btnzcdlb/Red");
  // The dot and the button have different conditions: the button asks only for a slot value above
  // 0, so it stays when the dot goes out.
  await game.sees("Btnzcdlb");
  GlobalModel.instance.redChange(RedSlot.StraightPackage, 0);
  await game.gone("Btnzcdlb");
});

test("the party follows a new name and a smaller lineup", async () => {
  GlobalModel.instance.doPlayerName("刘皇叔", 0, 0);
  await game.until(() => party().Name.text === "刘皇叔");
  const team = DataManager.getTeamHeros();
  // A lineup with a gap: the null is dropped and doesn't take a place, so one hero is left and the
  // file has two figures.
  vi.spyOn(DataManager, "getTeamHeros").mockReturnValueOnce([null, team.findLast(Boolean)!]);
  home.mapView!.heroArr();
  await game.pass(1300);
  expect(party().pixelRole).toHaveLength(2);
  const [first, last] = [team.find(Boolean)!.heroValue!, party().pixelRole[1]];
  party().addHero(1, first.pid);
  // No hero has this pid, so nothing is inserted. Only the call before counts, which moved the
  // last hero from place 1 to 2.
  party().addHero(1, -1);
  expect(party().pixelRole.indexOf(last)).toBe(2);
  vi.restoreAllMocks();
  home.mapView!.heroArr();
  // Added followers show themselves only with a step of the walk, so their number has to be waited
  // for.
  await game.until(() => party().pixelRole.filter((it) => it.visible).length === team.filter(Boolean).length + 1);
});

test("without the map's row the team stands", async () => {
  const map = new HangupMapView();
  map.settle(home.model);
  // Only the next lookup yields null, the one for the map's row; later ones, such as the enemy's
  // hero, find the table again.
  vi.spyOn(DataManager, "getJsonItem").mockReturnValueOnce(null);
  map.init();
  vi.restoreAllMocks();
  home.addChild(map).startPlayFight();
  await game.pass(5000);
  // 320 is half the viewport's width of 640. With no steps to reveal them, the followers are
  // visible only because the party was set up standing, and the end of the fight must not change
  // that.
  expect([map.mineRoleView.x, map.mineRoleView.pixelRole.every((it) => it.visible)]).toEqual([320, true]);
  map.destroy();
});
