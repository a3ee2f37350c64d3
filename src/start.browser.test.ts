import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { LoadServiceBar } from "@com/modules/controls/loading/LoadServiceBar.ts";
import type { ShowArguments } from "@com/modules/controls/popup.ts";
import { SocketConnection } from "@com/server/SocketConnection.ts";
import { storage, ticker } from "@engine";
import { practice } from "@practice/controls.ts";
import type { Fault } from "@practice/faults.ts";
import { openClient } from "@test/testGame.ts";
import { beforeAll, expect, test, vi } from "vitest";

// The real client in a real page against the practice server, over a line that fails in every way at every step.

const global = GlobalModel.instance;
const timeouts = { timeout: 50_000, interval: 50 };
const kinds = ["cut", "lose", "garble", "short"] as const;

/** Lets the time pass after which an answer counts as lost. */
function passLimit(): void {
  ticker.manual = true;
  ticker.step(15_100);
  ticker.manual = false;
}

/** Runs until something is true; where an answer was swallowed, the clock helps. */
async function until(done: () => unknown, kind?: Fault["kind"]): Promise<void> {
  if (kind === "lose" || kind === "short") {
    await new Promise((ready) => setTimeout(ready, 300));
    passLimit();
  }
  await vi.waitFor(() => expect(done()).toBeTruthy(), timeouts);
}

const login = () => ModuleManager.getModuleByName("Login")!;
const creation = () => ModuleManager.getModuleByName("CreateCharacter");

beforeAll(openClient, 70_000);

test("a module whose files can't be had says so, and comes at the next try", async () => {
  const load = vi.spyOn(JSManager, "loadJS").mockRejectedValueOnce(new Error("offline"));
  const alert = vi.spyOn(hooks, "alert").mockReturnValue();
  const open = () => ModuleManager.openByClass("CreateCharacter", { as: "full", toggle: false });
  // A second tap while it is on its way asks for nothing more.
  await Promise.all([open(), open()]);
  expect([load.mock.calls.length, alert.mock.calls.length, creation()]).toEqual([1, 1, null]);
  await open();
  expect(creation()?.view.onStage).toBe(true);
  await ModuleManager.openByClass("Login", { as: "full" });
  expect([creation()?.view.onStage, login().view.onStage]).toEqual([false, true]);
});

test("who can't reach the server is told, and can try again", async () => {
  const { model, view } = login();
  const { channelData } = model;
  const told = vi.spyOn(CustomAlert, "Show").mockReturnValueOnce(null);
  model.channelData = { ...channelData, port: 1 };
  view.onClickEnter();
  await until(() => told.mock.calls.length);
  expect([view.isClick, LoadServiceBar.instance.parent]).toEqual([true, null]);
  model.channelData = channelData;
  (told.mock.calls[0] as unknown as ShowArguments<CustomAlert>)[1]!.onClose!(true);
  await until(() => creation()?.view.onStage);
  await ModuleManager.openByClass("Login", { as: "full" });
});

test("a failed sign-in can be tried again, whatever went wrong", async () => {
  for (const kind of kinds) {
    await practice.disturb({ kind, on: "99-1" });
    login().view.isClick = false;
    login().view.dispatchEvent("Start_Game_Event");
    await until(() => login().view.isClick, kind);
  }
  login().view.dispatchEvent("Start_Game_Event");
  await until(() => creation()?.view.onStage);
}, 60_000);

test("a new character gets into the game, whatever goes wrong on the way", async () => {
  for (const on of ["1-1", "1-2"]) {
    for (const kind of kinds) {
      const nickname = `${on}${kind[0]}`;
      storage.set("udid", nickname);
      const accepted = vi.fn();
      const hasEntered = () => DataManager.userValue.nickname === nickname;
      login().model.subscribe("Login_Game_Success_Event", accepted);
      login().view.dispatchEvent("Start_Game_Event");
      await until(() => accepted.mock.calls.length);
      await practice.disturb({ kind, on });
      // The player presses the button again whenever it can be pressed.
      while (!hasEntered()) {
        creation()!.view.dispatchEvent("Create_Character_Event", { nickname, sex: 1, role: 1 });
        await until(() => hasEntered() || !LoadServiceBar.instance.parent, kind);
      }
    }
  }
}, 120_000);

test("a broken line is mended while the player plays", async () => {
  for (const kind of kinds) {
    await practice.disturb({ kind, on: "50-4" });
    global.doGetDirect();
    await until(() => SocketConnection.instance.isConnected && !global.isRecovering, kind);
  }
  // The way back fails as well, between the lists that it asks for.
  await practice.disturb({ kind: "garble", on: "50-3" }, { kind: "cut", on: "50-7" });
  await practice.cut();
  await practice.give("6,12061,5");
  const listed = vi.fn();
  global.subscribe("getDirectSuccess", listed);
  global.doGetDirect();
  await until(() => listed.mock.calls.length);
  expect(DataManager.getDirectByIdNum(12061)).toBe(5);
}, 120_000);
