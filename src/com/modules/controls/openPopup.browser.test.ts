import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { LayerManager } from "@com/manager/LayerManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { host } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { popupPackages } from "@generated/popups.ts";
import { game } from "@test/game.ts";
import { startWidgets } from "@test/widgets.ts";
import { afterEach, beforeAll, expect, test, vi } from "vitest";
import { cdp } from "vitest/browser";
import { hidePopup, openPopup } from "./popups.ts";

// No popup is imported here: each is downloaded by its name.

const devtools = cdp() as unknown as { send(method: string, parameters?: object): Promise<unknown> };
const open = (): string[] => CustomPopUpManager.dialogs.map(({ name }) => name);

beforeAll(startWidgets, 60_000);
afterEach(async () => {
  vi.restoreAllMocks();
  CustomPopUpManager.removeAllPopup();
  await game.pass(500);
});

test("a popup opens once, closes by its name or its scene's node, and can be opened again while it goes", async () => {
  const [, first] = await Promise.all([openPopup("EditTextPopup", vi.fn()), openPopup("EditTextPopup", vi.fn())]);
  expect(open()).toEqual(["EditTextPopup"]);
  hidePopup("EditTextPopup");
  const second = (await openPopup("EditTextPopup", vi.fn()))!;
  await game.pass(500);
  expect([first!.destroyed, second.isOpen]).toEqual([true, true]);
  await game.tap(second.Close);
  await game.pass(500);
  expect([second.destroyed, LayerManager.modal!.numChildren]).toEqual([true, 0]);
});

test("one that is hidden while it loads, or that declines, leaves nothing on the screen", async () => {
  const coming = openPopup("RestraintPopup");
  hidePopup("RestraintPopup");
  expect([await coming, await openPopup("WayIntroductionPopup", null)]).toEqual([null, null]);
  expect(LayerManager.modal!.numChildren).toBe(0);
});

test("the popup of a module that was never opened gets that module's model", async () => {
  const popup = await openPopup("HangupThreeRewPopup", []);
  expect(popup!.model).toBe(ModuleManager.getModuleByName("HangupThree")!.model);
}, 30_000);

test("a failed download is told, and the next try opens the popup", async () => {
  const notice = vi.spyOn(hooks, "notice").mockReturnValue();
  game.allow(/HandbookChallengePopup could not be loaded/);
  await devtools.send("Network.enable");
  await devtools.send("Network.setBlockedURLs", { urls: ["*/handbook-*"] });
  const failed = await openPopup("HandbookChallengePopup").finally(() =>
    devtools.send("Network.setBlockedURLs", { urls: [] }),
  );
  expect([failed === null, notice.mock.calls.length]).toEqual([true, 1]);
  await openPopup("HandbookChallengePopup");
  expect(open()).toEqual(["HandbookChallengePopup"]);
}, 30_000);

test("a download that hangs is told, and when it keeps hanging the player is asked to reload", async () => {
  game.allow(/BossRankPopup doesn't come/);
  const notice = vi.spyOn(hooks, "notice").mockReturnValue();
  const alert = vi.spyOn(hooks, "alert").mockReturnValue(() => {});
  const reload = vi.spyOn(host, "reload").mockReturnValue();
  vi.spyOn(popupPackages.BossRankPopup, "load").mockReturnValue(new Promise(() => {}));
  for (let i = 0; i < 3; i++) {
    const opening = openPopup("BossRankPopup");
    await game.pass(20_500);
    expect(await opening).toBeNull();
  }
  const [coming, failed] = [text("list_waiting"), text("common_loadfailed")];
  expect(notice.mock.calls.map(([it]) => it)).toEqual([coming, failed, coming, failed, coming]);
  expect(alert.mock.calls.length).toBe(1);
  // Without a network there is no page to be had, and the alert stays.
  alert.mock.lastCall![2]();
  expect([reload.mock.calls.length, alert.mock.calls.length]).toEqual([1, 2]);
});

test("a module that hangs while it is fetched ahead is told to whoever opens it meanwhile", async () => {
  game.allow(/MailModule doesn't come/);
  const notice = vi.spyOn(hooks, "notice").mockReturnValue();
  vi.spyOn(modulePackages.Mail, "load").mockReturnValue(new Promise(() => {}));
  const ahead = ModuleManager.registerModule("Mail", false);
  const opening = ModuleManager.openByClass("Mail");
  await game.pass(20_500);
  expect([await ahead, await opening]).toEqual([null, false]);
  expect(notice.mock.calls.map(([it]) => it)).toEqual([text("list_waiting"), text("common_loadfailed")]);
});
