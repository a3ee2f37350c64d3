import { storage } from "@engine";
import { expect, test, vi } from "vitest";

let pages = 0;

/** What a newly opened page remembers: a file that is imported by another address runs again. */
const fresh = async () => {
  const code = await import(/* @vite-ignore */ `./credentials.ts?page=${pages++}`);
  return (code as typeof import("./credentials.ts")).credentials;
};

test("a password outlives the page, sealed, and an old open one is taken in", async () => {
  await (await fresh()).save("桃园#1");
  expect(await (await fresh()).load()).toBe("桃园#1");
  storage.set("password", "old one");
  expect(await (await fresh()).load()).toBe("old one");
  expect(storage.get("password")).toBeNull();
  expect(await (await fresh()).load()).toBe("old one");
});

test("where the browser can't seal, an old open password stays until another one takes its place", async () => {
  vi.spyOn(crypto.subtle, "encrypt").mockRejectedValue(new Error("no HTTPS"));
  storage.set("password", "open");
  const page = await fresh();
  await page.save((await page.load())!);
  expect(await (await fresh()).load()).toBe("open");
  await page.save("new one");
  expect(storage.get("password")).toBeNull();
});
