/*
 * Tests the cache with small products in a temporary folder, and the search for imports on a real
 * step. `generate` turns names and texts into products, runs `produce` and reads back what lies in
 * the output folder, while `made` notes each text that was really generated.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { produce } from "./cache.ts";
import { withImports } from "./sources.ts";
import { inRoot } from "./step.ts";

test("a product is made once, comes back from the cache, and leaves when nothing wants it", async () => {
  const folder = mkdtempSync(join(tmpdir(), "cache-"));
  onTestFinished(() => {
    vi.useRealTimers();
    // The record lies in the project's own build folder, whatever the output folder is.
    for (const path of [folder, inRoot("build/stamps/sample.made.json")]) rmSync(path, { recursive: true });
  });
  vi.stubEnv("GENERATE_CACHE", join(folder, "cache"));
  // Only intervals are faked, so the timer count at the end tells whether the progress line is
  // still running.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const out = join(folder, "out");
  const made: string[] = [];
  const generate = async (files: Record<string, string>) => {
    const products = Object.entries(files).map(([name, text]) => ({
      source: [name, text],
      make(to: string) {
        made.push(text);
        writeFileSync(join(to, name), text);
        // It fails after writing, so that a half-filled draft exists.
        if (text === "broken") throw new Error("half done");
      },
    }));
    await produce("sample", products, out);
    return readdirSync(out).map((name) => readFileSync(join(out, name), "utf8"));
  };
  expect(await generate({ a: "a1", b: "b1" })).toEqual(["a1", "b1"]);
  // `b` is no longer among the products, so its file has to go.
  expect(await generate({ a: "a2" })).toEqual(["a2"]);
  // The second attempt must run `make` again: a failure leaves no entry in the cache.
  for (const _ of [1, 2]) await expect(generate({ a: "broken" })).rejects.toThrow("half done");
  expect(await generate({ a: "a1", b: "b1" })).toEqual(["a1", "b1"]);
  // The return to `a1` and `b1` adds nothing here, as both were copied from the cache.
  expect(made).toEqual(["a1", "b1", "a2", "broken", "broken"]);
  // Nor does a failure leave the line that tells of the progress.
  expect(vi.getTimerCount()).toBe(0);
});

test("a step depends on what it imports, through aliases and other files", () => {
  expect(withImports("tools/steps/sounds.ts")).toEqual(
    expect.arrayContaining(["content/sounds/music.ts", "tools/sounds/instruments.ts"]),
  );
});
