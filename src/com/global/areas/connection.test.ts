import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { PlatformManager } from "@com/platform/PlatformManager.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { allTables } from "@content/tables/index.ts";
import { host, storage, ticker, useHost } from "@engine";
import { UserLocationResponse } from "@generated/proto/com/data/vo/location.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { type Practice, startPractice } from "@practice/index.ts";
import type { Player } from "@practice/player.ts";
import { enterGame } from "@practice/testClient.ts";
import { TestShell } from "@test/shell.ts";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { CorvaneAndroidPlatform } from "../CorvaneAndroidPlatform.ts";
import { FormationRedAlert } from "../FormationRedAlert.ts";
import { GlobalModel } from "../GlobalModel.ts";
import { BattleType } from "./battles.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

/** As at the start of a page. */
function freshModel(): GlobalModel {
  const model = new GlobalModel();
  model.initialize();
  return model;
}

let practice: Practice;
let player: Player;
let model: GlobalModel;
const begun = vi.fn();
/** What the login module does on a reconnect. */
const comeBack = vi.fn();

beforeEach(async () => {
  practice = await startPractice();
  Object.assign(hooks, { alert: vi.fn(), notice: vi.fn(), busy: vi.fn() });
  vi.spyOn(ModuleManager, "getControllerByName").mockReturnValue({ onSocket: comeBack } as never);
  // Some tests end the game.
  connectionState.entered();
  connectionState.complete();
  player = await enterGame(practice, "甲");
  model = freshModel();
  model.subscribe("EnterGameRequestCompleteEvent", begun);
});
afterEach(async () => {
  model.stopHeartbeat();
  model.destroy();
  SocketConnection.instance.disconnect();
  await practice.close();
  ticker.manual = false;
  useHost(null);
  vi.restoreAllMocks();
  vi.clearAllMocks();
});

test("the game begins with all twelve lists, and what comes later changes them", async () => {
  player.give("6,12071,5|18,1,2");
  DataManager.userValue.battleKey = "3_1";
  const unfinished = vi.fn();
  model.subscribe("RecoverBattleReadyTips", unfinished);
  model.DoInitializeData();
  await vi.waitFor(() => expect(begun).toHaveBeenCalled());
  expect(unfinished).toHaveBeenCalledExactlyOnceWith("3_1");
  expect(DataManager.Heros?.length).toBe(player.own.heroes.all.length);
  expect(DataManager.getDirectByIdNum(12071)).toBe(5);
  // Two of the first three heroes stand in the lineup, and can be made stronger.
  const redDots = vi.fn();
  model.subscribe("ForMationEvent", redDots);
  model.refreshLineup();
  expect(redDots).toHaveBeenCalled();
  expect(FormationRedAlert.instance.formationHeroRed.filter((it) => it.heroID > 0)).toHaveLength(2);

  player.give("6,12071,2|9,99901,100");
  player.own.foods.take(1, 2);
  player.update();
  await vi.waitFor(() => expect(DataManager.FoodItems).toEqual([]));
  expect(DataManager.getDirectByIdNum(12071)).toBe(7);
  expect(DataManager.userValue.silver).toBe(Number(player.record.silver));
  // Screens ask for lists again: the game does not begin twice.
  const teams = new Promise<void>((done) => model.subscribe("getTeamInfoSuccess", done));
  model.doGetTeam();
  await teams;
  expect(begun).toHaveBeenCalledTimes(1);
});

test("a damaged or missing list is asked for again", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  ticker.manual = true;
  Object.assign(DataManager, { Equips: null, FoodItems: null });
  practice.faults.plan({ kind: "garble", on: "50-3" }, { kind: "lose", on: "50-6" });
  model.DoInitializeData();
  await vi.waitFor(() => expect(model.awaitedLists?.size).toBe(1));
  ticker.step(15_000);
  await vi.waitFor(() => expect(begun).toHaveBeenCalledTimes(1));
  expect([DataManager.Equips, DataManager.FoodItems]).toEqual([[], []]);
  // One list is no reason to break the connection.
  expect(SocketConnection.instance.isConnected).toBe(true);
});

test.each(["garble", "lose"] as const)(
  "a list that never comes (%s) keeps nobody out, and is asked for again until it does",
  async (kind) => {
    vi.spyOn(console, "error").mockImplementation(() => {});
    ticker.manual = true;
    player.give("18,1,2");
    DataManager.FoodItems = null;
    practice.faults.plan({ kind, on: "50-6", times: 100 });
    model.DoInitializeData();
    if (kind === "lose") {
      for (let i = 0; i < 2; i++) {
        await vi.waitFor(() => expect(model.awaitedLists?.size).toBe(1));
        ticker.step(15_000);
      }
    }
    await vi.waitFor(() => expect(begun).toHaveBeenCalledTimes(1));
    expect([DataManager.FoodItems, comeBack.mock.calls.length]).toEqual([null, 0]);
    // The next entry doesn't wait for it any more.
    model.DoInitializeData();
    await vi.waitFor(() => expect(begun).toHaveBeenCalledTimes(2));
    practice.faults.clear();
    for (let i = 0; i < 8; i++) ticker.step(5000);
    await vi.waitFor(() => expect(DataManager.FoodItems).toHaveLength(1));
  },
);

test.each([
  ["no list at all", "replies"],
  ["no heroes", "50-1"],
  ["no lineup", "50-2"],
])("a server that gives %s is entered anew, and in the end the player is asked to reload", async (_, on) => {
  ticker.manual = true;
  practice.faults.plan({ kind: "lose", on, times: 1000 });
  const alerts = () => vi.mocked(hooks.alert).mock.calls.length;
  for (let entries = 0; alerts() === 0; entries++) {
    expect(entries).toBeLessThan(5);
    await SocketConnection.instance.connect("localhost", practice.ports.game);
    connectionState.entered();
    model.DoInitializeData();
    while (SocketConnection.instance.isConnected) ticker.step(1000);
    ticker.step(20_000);
  }
  expect([begun.mock.calls.length, alerts()]).toEqual([0, 1]);
});

test("a broken connection brings the player back once, and the lists are asked for anew", async () => {
  ticker.manual = true;
  practice.faults.plan({ kind: "cut", on: "50-4" });
  model.DoInitializeData();
  await vi.waitFor(() => expect(SocketConnection.instance.isConnected).toBe(false));
  model.disAndReConnect();
  expect(comeBack).not.toHaveBeenCalled();
  ticker.step(500);
  expect(comeBack).toHaveBeenCalledTimes(1);
  expect([begun.mock.calls.length, model.isReConnect]).toEqual([0, true]);
  await enterGame(practice, "乙");
  // A feature that has been opened on the way asks too early.
  model.doGetDirect();
  expect(SocketConnection.instance.isConnected).toBe(true);
  connectionState.entered();
  model.onReEntered();
  await vi.waitFor(() => expect(begun).toHaveBeenCalledTimes(1));
});

test("heartbeats without an answer lead to a recovery, answered ones don't, nor those that never are", async () => {
  ticker.manual = true;
  model.startHeartbeat();
  const beat = async (): Promise<void> => {
    const heard = new Promise<void>((done) => SocketConnection.instance.subscribe("frame", () => done()));
    ticker.step(15_000);
    await heard;
  };
  const loseThree = (): void => {
    practice.faults.plan({ kind: "lose", on: "99-5", times: 3 });
    for (let i = 0; i < 3; i++) ticker.step(15_000);
    ticker.step(500);
    practice.faults.clear();
  };
  for (let i = 0; i < 4; i++) await beat();
  loseThree();
  expect(comeBack).toHaveBeenCalledTimes(1);

  await SocketConnection.instance.connect();
  connectionState.entered();
  connectionState.complete();
  loseThree();
  expect(comeBack).toHaveBeenCalledTimes(1);
  await beat();
  loseThree();
  expect(comeBack).toHaveBeenCalledTimes(2);
});

test("a line that dies after heartbeats were lost beside other answers is noticed all the same", async () => {
  ticker.manual = true;
  model.startHeartbeat();
  practice.faults.plan({ kind: "lose", on: "99-5", times: 1e9 });
  ticker.step(15_000);
  for (let i = 0; i < 3; i++) {
    const heard = new Promise<void>((done) => SocketConnection.instance.subscribe("frame", () => done()));
    ticker.step(5000);
    model.doGetDirect();
    await heard;
    ticker.step(10_000);
  }
  expect(comeBack).not.toHaveBeenCalled();
  for (let i = 0; i < 3; i++) ticker.step(15_000);
  ticker.step(500);
  expect(comeBack).toHaveBeenCalledTimes(1);
});

test("out of a battle only a reload leads back", () => {
  ticker.manual = true;
  const reload = vi.fn();
  useHost({ ...host, reload } as typeof host);
  model.dispatchEvent("battleStart", "3_1", BattleType.Hangup);
  model.disAndReConnect();
  ticker.step(1000);
  expect([comeBack.mock.calls.length, model.isReConnect]).toEqual([0, false]);
  vi.mocked(hooks.alert).mock.calls[0]![2]();
  expect(reload).toHaveBeenCalledTimes(1);
});

test("an account that plays elsewhere stays out", () => {
  ticker.manual = true;
  model.pushOtherDeviceLoginToServerCallBack(new ActionResult({ result: false }));
  expect(SocketConnection.instance.isConnected).toBe(true);
  model.pushOtherDeviceLoginToServerCallBack(new ActionResult({ result: true, msg: "99_1_2" }));
  expect(SocketConnection.instance.isConnected).toBe(false);
  model.disAndReConnect();
  ticker.step(1000);
  expect(comeBack).not.toHaveBeenCalled();
});

test("nobody plays on with an account that the store has signed out, also while the page is out of reach", async () => {
  const shell = new TestShell().install();
  const reload = vi.fn();
  useHost({ request: host.request.bind(host), reload } as unknown as typeof host);
  const platform = new CorvaneAndroidPlatform();
  shell.does = { logout: () => "0" };
  await platform.PlatformLogout();
  expect([connectionState.now, reload.mock.calls.length]).toEqual(["playing", 0]);
  shell.does = {};
  await platform.PlatformLogout();
  expect([connectionState.now, reload.mock.calls.length]).toEqual(["ended", 1]);
  vi.mocked(hooks.alert).mock.lastCall![2]();
  expect([vi.mocked(hooks.alert).mock.calls.length, reload.mock.calls.length]).toEqual([2, 2]);
  shell.remove();
});

test("who is away for half a minute starts again from the login, once", () => {
  const calls: string[] = [];
  const phone = { call: (method: string, ...args: unknown[]) => calls.push(`${method}${args[0]}`) };
  hooks.location = { ...hooks.location, iosSDKClass: phone };
  const reload = vi.fn();
  useHost({ ...host, reload } as typeof host);
  const now = vi.spyOn(Date, "now");
  const away = (seconds: number) => {
    now.mockReturnValue(1_000_000);
    PlatformManager.instance.onPause();
    now.mockReturnValue(1_000_000 + seconds * 1000);
    PlatformManager.instance.onResume();
    return [reload.mock.calls.length, calls.splice(0).length];
  };
  const { os } = GameConfig;
  GameConfig.os = "android";
  const notices = DataManager.getRows("JsonNotification").length;
  expect(notices).toBeGreaterThan(0);
  expect(away(29)).toEqual([0, notices + 1]);
  storage.set("setting_push", "0");
  expect(away(29)).toEqual([0, 1]);
  // Before the home screen is shown there is nothing to leave.
  expect(away(40)).toEqual([0, 0]);
  model.isLogin = true;
  GameConfig.os = "ios";
  expect(away(60)).toEqual([0, 0]);
  GameConfig.os = "android";
  expect(away(30)).toEqual([1, 0]);
  expect(away(60)).toEqual([1, 0]);
  storage.remove("setting_push");
  GameConfig.os = os;
});

test("who pays in a store may be away for longer, since a reload would lose the payment", async () => {
  const { LOGIN_PLATFORM } = GameConfig;
  GameConfig.LOGIN_PLATFORM = "corvane_android";
  const logOut = vi.spyOn(PlatformManager.instance, "Logout").mockReturnValue();
  const pay = vi.spyOn(PlatformManager.instance, "Pay");
  const now = vi.spyOn(Date, "now").mockReturnValue(1_000_000);
  const pass = (minutes: number) => {
    now.mockReturnValue(Date.now() + 60_000 * minutes);
    ticker.step(60_000 * minutes);
  };
  ticker.manual = true;
  model.isLogin = true;

  // Whether the store has answered or not, he may pass through the game on his way to his bank.
  for (const answer of [Promise.resolve(), new Promise<never>(() => {})]) {
    pay.mockReturnValue(answer);
    expect(model.doRecharge("gold", 6, 0)).not.toBeNull();
    await Promise.resolve();
    for (const _ of ["store", "bank"]) {
      model.OnApplicationPause(true);
      pass(2);
      model.OnApplicationPause(false);
    }
  }
  expect(logOut).not.toHaveBeenCalled();

  pass(5);
  model.OnApplicationPause(true);
  pass(1);
  model.OnApplicationPause(false);
  expect(logOut).toHaveBeenCalledTimes(1);
  GameConfig.LOGIN_PLATFORM = LOGIN_PLATFORM;
});

test("the place that the server accepts is the player's", () => {
  const place = (adcode: string) => {
    model.getGeolocationCallBack(new UserLocationResponse({ lat: "30.5", lng: "114.25", adcode, addesc: "武汉" }));
    const { adCode1, adCode2, adCode3 } = GameConfig.geoLocationPos!;
    return [adCode1, adCode2, adCode3];
  };
  expect(place("1,42,4201,420106")).toEqual(["42", "4201", "420106"]);
  expect(GameConfig.geoLocationPos).toMatchObject({ lat: 30.5, lng: 114.25, adDesc: "武汉" });
  expect(place("42,4201,420106")).toEqual(["", "", ""]);
});
