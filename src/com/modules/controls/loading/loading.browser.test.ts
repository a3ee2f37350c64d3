import { Module } from "@com/base/Module.ts";
import { JSManager } from "@com/manager/JSManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { loader, stage } from "@engine";
import { expect, test, vi } from "vitest";
import { tap } from "../../../../engine/components/finger.fixture.ts";
import { LoadAlertNew } from "./LoadAlertNew.ts";

class BrokenModule extends Module {
  readonly model = null;
  readonly view = null;
  override readonly controller = null;
  override initialize(): void {
    throw new Error("broken");
  }
}

test("a missing file is asked for again when the player says so, and a broken module keeps nobody out", async () => {
  let missing = "Hangup.atlas";
  const load = loader.load.bind(loader);
  vi.spyOn(loader, "load").mockImplementation((files, options) =>
    missing && JSON.stringify(files).includes(missing) ? Promise.resolve({ failed: [missing] }) : load(files, options),
  );
  const loadJS = JSManager.loadJS;
  vi.spyOn(JSManager, "loadJS").mockImplementation((name) =>
    name === "Chat" ? Promise.resolve(BrokenModule) : loadJS(name),
  );
  const told = vi.spyOn(console, "error").mockReturnValue();
  await import("../../../../index.ts");

  const timeouts = { timeout: 90_000 };
  const screen = await vi.waitFor(() => {
    const it = stage.children.find((it) => it instanceof LoadAlertNew);
    expect(it?.BtnRetry.visible).toBe(true);
    return it!;
  }, timeouts);
  expect(screen.LblLoadText.text).toContain(missing);
  missing = "";
  const { x, y } = screen.BtnRetry.localToGlobal(20, 20);
  tap(x, y);
  await vi.waitFor(() => expect(ModuleManager.getViewByName("Login")?.onStage).toBe(true), timeouts);
  expect(screen.onStage).toBe(false);
  expect(told.mock.calls).toEqual([[expect.stringContaining("Chat"), new Error("broken")]]);
}, 120_000);
