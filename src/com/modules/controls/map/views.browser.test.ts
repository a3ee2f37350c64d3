import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { core } from "@com/server/operations/core.ts";
import type { Answer } from "@engine";
import { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { UserLocationResponse } from "@generated/proto/com/data/vo/location.ts";
import { EventValue } from "@generated/proto/com/data/vo/map.ts";
import type * as battle from "@practice/areas/battle.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test, vi } from "vitest";
import { CatchPopup } from "./CatchPopup.ts";
import { hideInfoPopup, showInfoPopup } from "./infoPopups.ts";
import { MapHelper } from "./MapHelper.ts";
import { MapPopup } from "./MapPopup.ts";
import { kindOf, type MapKind, objectById, objectsOn } from "./mapObjects.ts";
import { PlayerInfoPopup } from "./PlayerInfoPopup.ts";
import { obstacleText, siegeCost } from "./towns.ts";

// The maps of the native shells, and the popups to which no button leads. The device gives no position here.

const first = (kind: MapKind) => objectsOn(1).find((it) => kindOf(it) === kind)!;

/** Opens the map in a shell that only records its calls. */
async function openIn(os: "android" | "ios") {
  const calls: [string, ...(string | Answer)[]][] = [];
  const shell = { call: (method: string, ...args: (string | Answer)[]) => void calls.push([method, ...args]) };
  const argsOf = (method: string) => calls.filter(([name]) => name === method).map(([, ...args]) => args);
  vi.stubGlobal("nativeShell", { findClass: () => shell });
  Object.assign(hooks.location, { iosSDKClass: shell });
  GameConfig.os = os;
  MapPopup.instance().destroy();
  await game.open("MapPopup");
  const tell = calls[0].at(-1) as Answer;
  tell("ready");
  await game.answered();
  await game.pass(100);
  return { argsOf, tell };
}

const recordsOf = (calls: (string | Answer)[][], { id }: EventValue) => {
  const [record, content, tapped] = calls.find(([it]) => JSON.parse(it as string).key === id)!;
  return { record: JSON.parse(record as string), content: JSON.parse(content as string), tap: tapped as Answer };
};

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.player.area<typeof battle>("battle").rig({ outcome: "win" });
});

test("distances count from the server's answer, and a place that was drawn by chance stays", () => {
  const position = GameConfig.geoLocationPos!;
  const north = (metres: number) =>
    new EventValue({ id: 9, latlng: `${position.lat + metres / 111_194.9},${position.lng}` });
  expect(position.adDesc).toContain("洛阳");
  expect([MapHelper.distanceText(north(1234.4)), siegeCost(north(1234.4))]).toEqual(["距离：1235m", 124]);
  for (const object of [north(0), { id: 9, latlng: "" }]) {
    expect(MapHelper.distanceTo(object)).toBeLessThan(160);
    expect(MapHelper.distanceTo(object)).toBe(MapHelper.distanceTo(object));
  }
  const notes = [0, 180, 180.5, 2e6].map((it) => MapHelper.getReduceStr(it, 6001));
  expect(notes).toEqual(["(无损耗)", "(无损耗)", "(损耗-10%)", "(损耗-40%)"]);
  expect(MapHelper.getWorldDrop(2001)).toBe("9,99901,60000|9,99911,800");

  GameConfig.geoLocationPos = null;
  expect([MapHelper.distanceText(north(50)), MapHelper.getLatLngWithStr({ id: 8, latlng: null })]).toEqual(["", null]);
  GameConfig.geoLocationPos = position;
});

test("an answer without a readable position changes nothing", () => {
  const position = { ...GameConfig.geoLocationPos };
  for (const [lat, lng] of [
    [null, null],
    ["", ""],
    ["north", "112"],
    ["112", "34"],
  ]) {
    GlobalModel.instance.getGeolocationCallBack(new UserLocationResponse({ lat, lng }));
    expect(GameConfig.geoLocationPos).toEqual(position);
  }
});

test("a player without sieges hears of the next VIP level with more, unless there is none", () => {
  const { userValue } = DataManager;
  const { vip } = userValue;
  expect([obstacleText("noneLeft"), obstacleText("tooMany")]).toEqual([
    "今日攻城次数已用完，VIP6每日可攻城6次",
    "同时攻城数已达上限，VIP10可同时攻打3座",
  ]);
  userValue.vip = DataManager.getJsonItem("JsonVipLevelup", vip)!.max_vip;
  expect([obstacleText("noneLeft"), obstacleText("tooMany")]).toEqual(["今日攻城次数已用完", "同时攻城数已达上限"]);
  userValue.vip = vip;
});

test("a map that never gets ready gives up, and offers the list", async () => {
  const deadline = new AbortController();
  vi.spyOn(AbortSignal, "timeout").mockReturnValueOnce(deadline.signal);
  vi.stubGlobal("nativeShell", { findClass: () => ({ call: () => {} }) });
  GameConfig.os = "android";
  await game.open("MapPopup");
  await game.reads("MapPopup/State", /正在/);
  expect(game.shows("BtnList")).toBe(false);
  deadline.abort();
  await game.tap("BtnList");
  await game.tap("WorldFalsePopup/BtnBack");
});

test("the Android map gets its markers, reports taps, and makes way for dialogs", async () => {
  const { argsOf, tell } = await openIn("android");
  const [boss, town] = [first("boss"), first("town")];
  const markers = argsOf("Map_createMarker");
  expect([markers.length, markers[0][1]]).toEqual([11, ""]);
  expect(recordsOf(markers, boss).record).toMatchObject({
    name: `BOSS${boss.name}`,
    border: "pohead_7",
    headicon: null,
  });
  expect(recordsOf(markers, town).content).toMatchObject({
    rewListName: ["银币x???", "", "", ""],
    btnFight: "攻城",
    btnFight2: "交易",
    bool: true,
    info: { id: town.id, level: 1, desc: "" },
  });

  game.allow(/^A tap .* took \d+ 银币/); // The shell's own window names the price.
  recordsOf(markers, town).tap(String(town.id));
  await game.answered();
  tell(`action,${town.id}`);
  await game.tap("CustomAlert/确定");
  await game.pass(1500);
  const refresh = JSON.parse(argsOf("Map_TownUpData").at(-1)![0] as string);
  expect(refresh).toMatchObject({ btnFight: "战斗中", bool: false, info: { desc: "fight" } });
  expect(argsOf("Map_setVisible").flat()).toEqual(["1", "0", "1"]);

  tell(`market,${town.id}`);
  await game.sees("TransactionShoppingPopup");
  await game.tap("TransactionShoppingPopup/Close");
  await game.sees("MapPopup");
  tell("level,2");
  await game.answered();
  expect(argsOf("Map_removeMarker").flat()).toEqual(objectsOn(1).map((it) => String(it.id)));
  expect(argsOf("Map_setVisible").flat().at(-1)).toBe("1");
  window.dispatchEvent(new Event("pagehide"));
  expect(argsOf("Map_setVisible").flat().at(-1)).toBe("0");
  tell("back");
});

test("the iOS map speaks in its own names, and follows the player", async () => {
  const { argsOf, tell } = await openIn("ios");
  const event = first("event");
  const { content } = recordsOf(argsOf("Map_createMarker::"), event);
  expect([content[7], content[8][0][0], content[12]]).toEqual([MapHelper.distanceText(event), "元宝", event.id]);
  const moves = argsOf("Map_moveToMap:").length;
  GlobalModel.instance.dispatchEvent("UpdateGeolocationPos");
  expect(argsOf("Map_moveToMap:")).toHaveLength(moves + 1);
  expect(argsOf("Map_setMarkerPosition::")[0][0]).toBe(`31-${DataManager.userValue.id}`);
  tell("back");
  GameConfig.os = "pc";
});

test("the detail popup and the marker popups act on the object that they show", async () => {
  const [troop, event, wild] = [first("troop"), first("event"), first("hero")];
  const placement = { parent: LayerManager.top!, top: 300 };
  await game.open("WorldRenderPopup", troop);
  await game.tap("BtnSelect");
  await game.fight();
  expect([objectById(troop.id), game.shows("WorldRenderPopup")]).toEqual([null, false]);

  await game.open(
    "HeroInfoPopup",
    new HeroValue({ id: wild.otherId, pid: wild.pid, hp: 1000n, remainHp: 300n }),
    placement,
  );
  await game.reads("Fatigue", "30%");
  await game.tap("HeroInfoPopup/BtnFight");
  await game.tap("PickList/2");
  await game.tap("BtnSelect");
  await game.fight();
  await game.gone("HeroInfoPopup/BtnFight");
  await game.reads("Fatigue", "0%");
  expect(objectById(wild.id)?.desc).toBe("catch");

  showInfoPopup(
    { bid: ResourceType.EventBid, data: { id: event.id, eventId: event.pid, level: 2, latlng: "" } },
    placement,
  );
  await game.tap("BtnCheck");
  await game.dismiss("RewardPopup");
  expect([game.shows("HeroInfoPopup"), game.shows("EventInfoPopup")]).toEqual([false, false]);
});

test("a player's popup fights the player's marker with the team, unless the player is too far away", async () => {
  const placement = { parent: LayerManager.top!, bottom: 100 };
  const { fashionId } = DataManager.userValue;
  const data = { id: 777, latlng: "", fashionId: 0, nickname: "孟德", level: 30, vip: 1, sex: 1 };
  showInfoPopup({ bid: ResourceType.RoleBid, data }, placement);
  await game.sees("PlayerInfoPopup/FarLabel");
  expect(game.shows("PlayerInfoPopup/BtnFight")).toBe(false);

  DataManager.addMapMarker({ info: new EventValue({ id: 9001, type: 0, pid: 777 }), marker: null }, 1);
  const fight = vi.spyOn(GlobalModel.instance, "doNpcFight").mockImplementation(() => {});
  showInfoPopup({ bid: ResourceType.RoleBid, data: { ...data, fashionId } }, placement);
  await game.until(() => PlayerInfoPopup.current()?.Role.hasFrames);
  await game.tap("PlayerInfoPopup/BtnFight");
  expect(fight.mock.calls).toEqual([[expect.stringContaining("|"), 9001, 777]]);
  fight.mockRestore();
  DataManager.removeMapMarkerById(9001);
  hideInfoPopup();
});

test("in the tutorial a gift needs no stock, and a refusal gives the way out back", async () => {
  game.allowRefusal(core.doCatchMonster);
  const { userValue } = DataManager;
  userValue.step_point = TutorialStep.CaptureCatch;
  DataManager.getCatchItemById(202301)!.num = 0;
  await game.open("CatchPopup", objectsOn(1).findLast((it) => kindOf(it) === "hero")!);
  expect(game.shows("CatchPopup/Close")).toBe(false);
  await game.tap("BtnCatch");
  await game.reads("ZbText", "招降失败");
  Object.assign(userValue, { is_newer: 1, step_point: TutorialStep.CaptureClose });
  await game.tap("CatchPopup/Close");
  await game.settle();
  expect([hooks.worldMap.isShown(), LayerManager.fullWindow!.visible]).toEqual([false, true]);
});

test("the opening dialogue ends with a gift, and then closes the popup", async () => {
  game.allowRefusal(core.doCatchMonster);
  const sent = game.sent(core.doCatchMonster);
  CatchPopup.Show(objectsOn(1).findLast((it) => kindOf(it) === "hero")!)!.playDesc();
  await game.tap("CatchPopup/GuideBox", { times: 3 });
  expect(game.sent(core.doCatchMonster)).toBe(sent + 1);
  await game.tap("CatchPopup/GuideBox");
  await game.sees("招降时间结束");
  await game.gone("CatchPopup");
});
