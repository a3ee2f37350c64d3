import { storage } from "@engine";
import { expect, test, vi } from "vitest";

const fresh = async () => {
  vi.resetModules();
  return (await import("./credentials.ts")).credentials;
};

test("a password outlives the page, sealed, and an old open one is taken in", async () => {
  await (await fresh()).save("桃园#1");
  expect(await (await fresh()).load()).toBe("桃园#1");
  storage.set("password", "old one");
  expect(await (await fresh()).load()).toBe("old one");
  expect(storage.get("password")).toBeNull();
  expect(await (await fresh()).load()).toBe("old one");
});
