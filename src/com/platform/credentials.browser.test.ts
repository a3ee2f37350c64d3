/*
 * Checks that a password passes from one `Credentials` instance to the next. Each `fresh()`
 * remembers nothing, so what it loads must come from the database or from `storage`.
 */
import { storage } from "@engine";
import { expect, test, vi } from "vitest";
import { Credentials } from "./credentials.ts";

/** What a newly opened page remembers. */
const fresh = () => new Credentials();

test("a password outlives the page, sealed, and an old open one is taken in", async () => {
  await fresh().save("桃园#1");
  expect(await fresh().load()).toBe("桃园#1");
  storage.set("password", "old one");
  expect(await fresh().load()).toBe("old one");
  expect(storage.get("password")).toBeNull();
  expect(await fresh().load()).toBe("old one");
});

test("where the browser can't seal, an old open password stays until another one takes its place", async () => {
  vi.spyOn(crypto.subtle, "encrypt").mockRejectedValue(new Error("no HTTPS"));
  storage.set("password", "open");
  const page = fresh();
  // This saves the very text that `storage` still holds, so the failed sealing must not cost the
  // player that copy.
  await page.save((await page.load())!);
  expect(await fresh().load()).toBe("open");
  await page.save("new one");
  expect(storage.get("password")).toBeNull();
});
