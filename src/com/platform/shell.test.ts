/*
 * Checks what `askShell` answers without a native shell, in a practice and a production build.
 */
import { expect, test, vi } from "vitest";

test.each([
  ["practice", "web_pc", "order", true, []],
  ["production", "corvane_android", "", false, ["charge_nostore", "charge_nostorelogin"]],
])("a page without a shell, built for %s", async (mode, channel, payment, logsIn, notices) => {
  vi.stubEnv("MODE", mode);
  vi.resetModules();
  const { askShell } = await import("./shell.ts");
  const { hooks } = await import("@com/config/hooks.ts");
  const notice = vi.spyOn(hooks, "notice").mockReturnValue();
  expect(JSON.parse(await askShell("enterPlatform", "")).platform).toBe(channel);
  expect(await askShell("pay", "order")).toBe(payment);
  expect((await askShell("login", "")) !== "").toBe(logsIn);
  expect(notice.mock.calls.flat()).toEqual(notices);
});
