import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { core } from "@com/server/operations/core.ts";
import { stage } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { OtherTownInfoResponse } from "@generated/proto/com/data/vo/town.ts";
import type * as battle from "@practice/areas/battle.ts";
import type * as world from "@practice/areas/map.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import { page } from "vitest/browser";
import { kindOf, type MapKind, objectById, objectsOn } from "./mapObjects.ts";

// A day in the world, first on the map and then in the list.

const WUHAN = { lat: 30.5, lng: 114.25 };
const rig = (outcome: "win" | "loss") => game.player.area<typeof battle>("battle").rig({ outcome });
const rigCatch = (succeeds: boolean) => game.player.area<typeof world>("map").rigCatch(succeeds);
const first = (kind: MapKind, level = 1) => objectsOn(level).find((it) => kindOf(it) === kind)!;
const element = (selector: string) => document.querySelector<HTMLElement>(selector);
const marker = ({ id }: EventValue) => `.map-marker[data-key="${id}"]`;
const row = ({ id }: EventValue, node: string) =>
  ["EventList", { row: (it: EventValue) => it.id === id }, node] as const;
const isMapSeen = () => element("#mapcontainer")?.checkVisibility({ visibilityProperty: true }) ?? false;
const windowReads = (words: RegExp) => game.until(() => words.test(element(".map-info")?.textContent ?? ""));

/** The last window has moved the map and covers a part of it. */
async function tapMarker(info: EventValue): Promise<void> {
  await game.tapElement(".map-level[aria-pressed=true]");
  await game.tapElement(marker(info));
}

async function duel(button: string): Promise<void> {
  await game.tap("PickList/2");
  await game.tap("BtnSelect");
  await game.fight(button);
}

beforeAll(async () => {
  game.moveTo(WUHAN);
  await game.enter({ veteran: true });
  await game.tap("征战");
  await game.tap("TabList/Tab6");
  await rig("win");
});

test("a map whose style doesn't load says so and leads back to the list", async () => {
  const { mapStyle } = GameConfig;
  GameConfig.mapStyle = "data:,broken";
  await game.tap("BtnMap");
  await game.reads("MapPopup/State", /加载失败/);
  expect(element("#mapcontainer")).toBeNull();
  await game.tap("BtnList");
  await game.gone("MapPopup");
  GameConfig.mapStyle = mapStyle;
});

test("the map shows the surroundings, and follows the device and the window", async () => {
  await game.tap("BtnMap");
  await game.until(isMapSeen);
  await game.answered();
  expect(GameConfig.geoLocationPos).toMatchObject(WUHAN);
  expect(document.querySelectorAll(".map-marker")).toHaveLength(11);

  const own = element("[data-kind=player]")!;
  const { y } = own.getBoundingClientRect();
  game.moveTo({ ...WUHAN, lat: 30.5001 });
  await game.later({ seconds: 30 });
  await game.until(() => own.getBoundingClientRect().y < y - 10);

  await page.viewport(500, 568);
  await game.until(() => stage.pageScale === 0.5);
  const { x, width, bottom } = element("#mapcontainer")!.getBoundingClientRect();
  expect([x, width, bottom]).toEqual([92.5, 315, 565.5]);
  await page.viewport(640, 1136);
  await game.until(() => stage.pageScale === 1);
});

test("a wild hero is beaten at the second try and won over by the second gift", async () => {
  const hero = first("hero");
  const heroes = DataManager.Heros!.length;
  await tapMarker(hero);
  await rig("loss");
  await game.tapElement(".map-action");
  await game.sees("HeroFightOnceSelectPopup");
  await game.until(() => !isMapSeen());
  await duel("Confirm");
  await windowReads(/单挑/);

  await rig("win");
  await game.tapElement(".map-action");
  await duel("Catch");
  await game.reads("CatchPopup/Name", hero.name!);
  await game.until(() => !isMapSeen());
  await rigCatch(false);
  // Whoever taps three times in a row, before and after the answer, gives one.
  await game.keepTapping("ItemList/0", 100, 3);
  await game.reads("ZbText", "招降失败");
  await game.reads("ItemList/0/Num", "数量：19");
  await rigCatch(true);
  await game.tap("BtnCatch");
  await game.reads("ZbText", "招降成功");
  await game.gone("CatchPopup");
  await game.until(isMapSeen);
  expect([DataManager.Heros!.length, element(marker(hero)), game.sent(core.doCatchMonster)]).toEqual([
    heroes + 1,
    null,
    2,
  ]);
});

test("an event is checked, and a late tap on its marker does nothing", async () => {
  const event = first("event");
  await tapMarker(event);
  const [button, action] = [element(marker(event))!, element(".map-action")!];
  await game.tapElement(".map-action");
  await game.dismiss("RewardPopup");
  button.click();
  action.click();
  expect([element(marker(event)), element(".map-info"), game.sent(core.doCheckMapEvent)]).toEqual([null, null, 1]);
});

test("a tap on a marker is never held back, though the last two have ended the connection", async () => {
  const town = first("town");
  const { dest, cmd } = core.doTownInfo;
  const sent = game.sent(core.doTownInfo);
  await game.disturb({ kind: "cut", on: `${dest}-${cmd}`, times: 2 });
  for (const taps of [1, 2, 3]) {
    await tapMarker(town);
    expect(game.sent(core.doTownInfo) - sent).toBe(taps);
    await game.pass(1000);
    await game.until(() => connectionState.now === "playing");
  }
});

test("a town is besieged, and its owner's name is never read as markup", async () => {
  await tapMarker(first("town"));
  const town = first("town");
  const { damage } = await game.until(() => DataManager.GetOtherTownInfo(town.pid, town.type)?.siegeInfo);
  await windowReads(new RegExp(`攻城消耗银币：${damage}`));
  // On the way there the price falls, while its window stays open.
  const [lat, lng] = town.latlng!.split(",").map(Number);
  const halfway = { lat: (WUHAN.lat + lat!) / 2, lng: (WUHAN.lng + lng!) / 2 };
  game.moveTo(halfway);
  await game.later({ seconds: 30 });
  await game.until(() => GameConfig.geoLocationPos!.lat === halfway.lat);
  const shown = Number(/攻城消耗银币：(\d+)/.exec(element(".map-info")!.textContent!)![1]);
  expect(shown).toBeLessThan(damage);
  const { silver } = DataManager.userValue;
  town.name = "<img src=x id=trap>";
  GlobalModel.instance.dispatchEvent("UpdateMapNearInfo");
  await windowReads(/<img src=x/);
  expect(element("#trap")).toBeNull();

  await game.tapElement(".map-action");
  await game.gone("MapPopup");
  await game.tap("CustomAlert/确定");
  expect(silver - DataManager.userValue.silver).toBe(shown);
  await tapMarker(town);
  await windowReads(/攻城剩余.*战斗中/s);
  await game.tapElement(".map-action");
  expect(game.sent(core.doTwonSiege)).toBe(1);
});

test("another level has markers of its own, all within reach", async () => {
  await game.tapElement(".map-level:nth-child(3)");
  expect(element(marker(first("boss")))).toBeNull();
  await game.tapElement(marker(first("boss", 3)));
  await game.tapElement(".map-action");
  await game.fight();
  await game.until(() => document.querySelectorAll(".map-marker").length === 10);
  await game.tapElement(".map-back");
  expect([hooks.worldMap.isShown(), isMapSeen()]).toEqual([false, false]);
});

test("the list leads to a duel, and to a catch with a gift that is bought on the spot", async () => {
  const hero = first("hero");
  await game.tap(row(hero, "BtnBattle"));
  await duel("Confirm");
  await game.reads(row(hero, "BtnBattle"), "招降");
  DataManager.getCatchItemById(202302)!.num = 0;
  await game.tap(row(hero, "BtnBattle"));
  await game.tap("ItemList/1");
  await game.tap("NumAddBuyPopup/Buy");
  await game.reads("ItemList/1/Syong", "点击使用");
  await game.tap("BtnCatch");
  await game.tap("BtnZbText");
  await game.gone("CatchPopup");
  expect([objectById(hero.id), hooks.worldMap.isShown()]).toEqual([null, false]);
});

test("the list checks an event and fights a troop on another level", async () => {
  await game.tap("BtnMap1");
  const [event, troop] = [first("event", 2), first("troop", 2)];
  await game.tap(row(event, "BtnBattle"));
  await game.dismiss("RewardPopup");
  await game.tap(row(troop, "BtnBattle"));
  await game.fight();
  await game.until(() => objectsOn(2).length === 8);
});

test("a town is scouted and besieged, and is asked for once when the siege ends out of view", async () => {
  const town = first("town", 2);
  await game.tap(row(town, "BtnCkan"), { times: 2 });
  await game.sees(row(town, "CkanPro"));
  await game.reads(row(town, "ConsumeDesc"), /攻城消耗银币：\d+/);
  await game.tap(row(town, "BtnBattle"));
  await game.tap("CustomAlert/确定");
  await game.reads(row(town, "Hint"), /攻城剩余/);
  await game.reads("TsDesc", "同时攻城：2/2");
  await game.tap(row(town, "BtnBattle"));
  await game.sees("您正在攻打该城池");
  const third = objectsOn(2).findLast((it) => kindOf(it) === "town")!;
  await game.tap(row(third, "BtnCkan"));
  await game.tap(row(third, "BtnBattle"));
  await game.sees(/同时攻城数/);
  expect(game.sent(core.doTwonSiege)).toBe(2);

  // The first siege was begun on another level, and both end while a third one is shown.
  const asked = game.sent(core.doTownInfo);
  await game.tap("BtnMap2");
  await game.later({ minutes: 11 });
  await game.reads("TsDesc", "同时攻城：0/2");
  await game.pass(3000);
  expect(game.sent(core.doTownInfo)).toBe(asked + 2);
  await game.tap("BtnMap1");
  await game.reads(row(town, "BtnBattle"), "进攻");
});

test("a siege whose answer is cut off is seen to go on, and to end", async () => {
  const town = first("town", 2);
  const { dest, cmd } = core.doTwonSiege;
  await game.disturb({ kind: "cut", on: `${dest}-${cmd}` });
  await game.tap(row(town, "BtnBattle"));
  await game.reads(row(town, "Hint"), /攻城剩余/);
  await game.reads("TsDesc", "同时攻城：1/2");
  await game.later({ minutes: 11 });
  await game.reads("TsDesc", "同时攻城：0/2");
});

test("a siege that was begun before a reload doesn't hold up the next one for longer than it takes", async () => {
  const [town, other] = objectsOn(2).filter((it) => kindOf(it) === "town");
  const { userValue } = DataManager;
  const { vip } = userValue;
  await game.tap(row(town!, "BtnBattle"));
  await game.tap("CustomAlert/确定");
  userValue.vip = 0;
  // What a reload leaves of it
  DataManager.SetOtherTownInfo(town!.pid, town!.type, new OtherTownInfoResponse());
  await game.tap(row(other!, "BtnBattle"));
  await game.sees(/同时攻城数/);
  await game.later({ minutes: 11 });
  await game.tap(row(other!, "BtnBattle"));
  await game.reads("TsDesc", "同时攻城：0/1");
  await game.tap(row(other!, "BtnBattle"));
  await game.tap("CustomAlert/确定");
  userValue.vip = vip;
});

test("without a map the list takes its place, and can be left", async () => {
  await game.tap("HubView/BtnBack");
  await game.gone("WorldFalsePopup");
  const { mapStyle } = GameConfig;
  GameConfig.mapStyle = "";
  hooks.worldMap.show();
  await game.tap("WorldFalsePopup/BtnBack");
  await game.gone("WorldFalsePopup");
  GameConfig.mapStyle = mapStyle;
});

test("the object list filters all levels by kind, and leads to the map", async () => {
  await game.open("RedBattle");
  const { SJLIst } = await game.screen("RedBattle");
  await game.tap("Sj");
  expect(SJLIst.array).toEqual([first("event", 3)]);
  await game.tap("SJLIst/0/BtnBattle");
  await game.dismiss("RewardPopup");
  await game.sees("这一带暂时风平浪静");
  await game.tap("World");
  await game.until(isMapSeen);
});
