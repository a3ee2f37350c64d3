import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { type Button, storage } from "@engine";
import * as finger from "@test/finger.ts";
import { game } from "@test/game.ts";
import { network } from "@test/network.ts";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";

// The real client in a real page against the practice server, over a line that fails in every way at every step.

const global = GlobalModel.instance;
const kinds = ["cut", "lose", "garble", "short"] as const;

const login = () => ModuleManager.getModuleByName("Login")!;
const creation = () => ModuleManager.getModuleByName("CreateCharacter");

beforeAll(async () => {
  await game.start();
  await game.dismiss("AnnouncementPopup");
});
// The client logs each frame that it can't read.
beforeEach(() => game.allow(/^\d+-\d+: /));

test("a module whose files can't be had says so, and comes at the next try", async () => {
  game.allow(/offline/);
  const load = vi.spyOn(JSManager, "loadJS").mockRejectedValueOnce(new Error("offline"));
  const alert = vi.spyOn(hooks, "alert").mockReturnValue(() => {});
  const open = () => ModuleManager.openByClass("CreateCharacter", { as: "full", toggle: false });
  // A second tap while it is on its way asks for nothing more.
  await Promise.all([open(), open()]);
  expect([load.mock.calls.length, alert.mock.calls.length, creation()]).toEqual([1, 1, null]);
  alert.mockRestore();
  await open();
  expect(creation()?.view.onStage).toBe(true);
  await ModuleManager.openByClass("Login", { as: "full" });
  expect([creation()?.view.onStage, login().view.onStage]).toEqual([false, true]);
});

test("who can't reach the server is told, and can try again", async () => {
  const { model } = login();
  const { channelData } = model;
  model.channelData = { ...channelData, port: 1 };
  await game.tap("EnterButton");
  await game.sees("网络提示");
  expect(game.shows(LoadServiceBar)).toBe(false);
  model.channelData = channelData;
  await game.tap("BtnConfirm");
  await game.tap("EnterButton");
  await game.screen("CreateCharacter");
  await ModuleManager.openByClass("Login", { as: "full" });
  // No button leads back here.
  login().view.isClick = true;
});

test("a line that dies unnoticed during the sign-in is given up, and the player is told", async () => {
  const { model } = login();
  vi.spyOn(model, "doLogin").mockImplementationOnce(() => {
    void network.begin("silent");
    model.doLogin();
  });
  await game.tap("EnterButton");
  await game.sees("网络连接已断开，请重新进入游戏。");
  expect([SocketConnection.instance.isConnected, login().view.isClick]).toEqual([false, true]);
  await network.end();
});

test("a failed sign-in can be tried again, whatever went wrong", async () => {
  for (const kind of kinds) {
    await game.disturb({ kind, on: "99-1" });
    await game.tap("EnterButton");
    await game.until(() => login().view.isClick);
  }
  // A refused sign-in leaves the line to its server open, on which the character would be made.
  await game.disturb({ kind: "refuse", on: "99-1" });
  await game.tap("EnterButton");
  await game.until(() => login().view.isClick);
  expect(SocketConnection.instance.isConnected).toBe(true);
  await game.tap("ChannelButton");
  await game.tap("BigServerList/0");
  await game.tap(["ServerList", /桃园结义/]);
  expect(SocketConnection.instance.isConnected).toBe(false);
  await game.dismiss("AnnouncementPopup");
  await game.tap("EnterButton");
  await game.screen("CreateCharacter");
});

test("a thumb that taps the story away makes no character unread", async () => {
  for (let i = 0; i < 16; i++) {
    const point = { x: 320, y: [1010, 1035, 985][i % 3]! };
    finger.press(point);
    finger.release(point);
    await game.pass(350);
  }
  expect(game.shows("BtnCreate")).toBe(true);
  // The next tests begin with the story, too.
  creation()!.view.onViewStart();
});

test("a connection that ends while a new player reads comes back at the next tap", async () => {
  while (game.shows("PlotFrame")) await game.tap("PlotFrame");
  await game.cut();
  await game.until(() => !SocketConnection.instance.isConnected);
  await game.tap("BtnGril");
  await game.type("InputNickname", "花木兰");
  await game.type("InputRecommendNumber", "810002");
  await game.tap("BtnConfirm");
  await game.sees("PlotFrame");
});

test("a name that is taken before the character is created can be changed, and all else stays as chosen", async () => {
  while (game.shows("PlotFrame")) await game.tap("PlotFrame");
  await game.tap("Select3");
  await game.disturb({ kind: "refuse", on: "1-1" });
  await game.tap("BtnCreate");
  await game.reads("InputRecommendNumber", "810002");
  await game.reads("InputNickname", "花木兰");
  expect((await game.sees<Button>("BtnGril")).selected).toBe(true);
  await game.tap("BtnConfirm");
  await game.sees("PlotFrame");
  while (game.shows("PlotFrame")) await game.tap("PlotFrame");
  expect((await game.sees<Button>("Select3")).selected).toBe(true);
  DataManager.recommendNumber = 0;
});

test("a new character gets into the game, whatever goes wrong on the way", async () => {
  // The first character's home screen still asks while the next one signs in, which no player can make it do.
  vi.spyOn(connectionState, "askForReload").mockReturnValue();
  for (const on of ["1-1", "1-2"]) {
    for (const kind of kinds) {
      const nickname = `${on}${kind[0]}`;
      storage.set("udid", nickname);
      const accepted = vi.fn();
      const hasEntered = () => DataManager.userValue.nickname === nickname;
      login().model.subscribe("Login_Game_Success_Event", accepted);
      login().view.dispatchEvent("Start_Game_Event");
      await game.until(() => accepted.mock.calls.length);
      await game.disturb({ kind, on });
      await game.until(() => {
        if (hasEntered()) return true;
        // The player presses the button again whenever it can be pressed.
        const { view } = creation()!;
        if (!LoadServiceBar.instance.parent)
          view.dispatchEvent("Create_Character_Event", { nickname, sex: 1, role: 1 });
        return false;
      }, `for ${nickname} to enter`);
    }
  }
});

test("a broken line is mended while the player plays", async () => {
  // During the tutorial a broken line asks for a reload instead.
  await game.player.change({ stepPoint: 0 });
  DataManager.userValue.step_point = 0;
  for (const kind of kinds) {
    await game.disturb({ kind, on: "50-4" });
    global.doGetDirect();
    // Long enough for a missing answer to count as lost.
    await game.pass(16_000);
    await game.until(() => connectionState.now === "playing");
  }
  // The way back fails as well, between the lists that it asks for.
  await game.disturb({ kind: "garble", on: "50-3" }, { kind: "cut", on: "50-7" });
  await game.cut();
  await game.player.give("6,12061,5");
  await game.until(() => DataManager.getDirectByIdNum(12061) === 5);
});
