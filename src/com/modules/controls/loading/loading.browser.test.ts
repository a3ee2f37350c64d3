import { Module } from "@com/base/Module.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { loader } from "@engine";
import { modulePackages } from "@generated/modules.ts";
import { game } from "@test/game.ts";
import { expect, test, vi } from "vitest";
import { LoadAlertNew } from "./LoadAlertNew.ts";

class BrokenModule extends Module {
  readonly model = null;
  readonly view = null;
  override readonly controller = null;
  override initialize(): void {
    throw new Error("broken");
  }
}

test("what is missing is asked for again when the player says so, and no module but the battles keeps anybody out", async () => {
  let missing = "Common.atlas";
  let isOffline = true;
  const load = loader.load.bind(loader);
  vi.spyOn(loader, "load").mockImplementation((files, options) =>
    missing && JSON.stringify(files).includes(missing) ? Promise.resolve({ failed: [missing] }) : load(files, options),
  );
  const loadJS = JSManager.loadJS;
  vi.spyOn(JSManager, "loadJS").mockImplementation((name) => {
    if (name === "Battle" && isOffline) return Promise.reject("offline");
    return name === "Chat" ? Promise.resolve(BrokenModule) : loadJS(name);
  });
  // This download hangs.
  vi.spyOn(modulePackages.Shop, "load").mockReturnValue(new Promise(() => {}));
  const told = vi.spyOn(console, "error").mockReturnValue();
  await import("../../../../index.ts");

  await game.sees("BtnRetry");
  expect(await game.read("LblLoadText")).toContain(missing);
  missing = "";
  await game.tap("BtnRetry");
  await game.screen("Login");
  await game.gone(LoadAlertNew);
  await game.until(() => told.mock.calls.length > 2);
  expect(told.mock.calls).toEqual([
    [expect.stringContaining("Battle"), "offline"],
    [expect.stringContaining("Shop"), new Error("ShopModule doesn't come.")],
    [expect.stringContaining("Chat"), new Error("broken")],
  ]);

  // Nobody enters without the battles.
  await game.dismiss("AnnouncementPopup");
  await game.tap("EnterButton");
  await game.sees("加载失败，请检查网络后重试");
  isOffline = false;
  await game.tap("EnterButton");
  await game.screen("CreateCharacter");
});
