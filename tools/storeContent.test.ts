/*
 * Stores a small folder twice, with one file changed in between, and compares the two lists of
 * names. Both runs write to the same target, as successive releases would.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { storeContent } from "./storeContent.ts";

test("a file gets another stored name exactly when its contents change", () => {
  const folder = mkdtempSync(join(tmpdir(), "content-"));
  const [from, to] = [join(folder, "from"), join(folder, "to")];
  mkdirSync(join(from, "res"), { recursive: true });
  writeFileSync(join(from, "py.ttf"), "letters");
  writeFileSync(join(from, "res/A.atlas"), "first");
  const first = storeContent(from, to, "1");
  // The mark goes before the ending, and the subfolder stays part of the name.
  expect(first["res/A.atlas"]).toMatch(/^res\/A-[0-9a-f]{10}\.atlas$/);
  expect(readFileSync(join(to, first["res/A.atlas"]!), "utf8")).toBe("first");

  writeFileSync(join(from, "res/A.atlas"), "second");
  const second = storeContent(from, to, "2");
  // The version differs between the runs, yet an untouched file keeps its name: only contents
  // count.
  expect(second["py.ttf"]).toBe(first["py.ttf"]);
  expect(second["res/A.atlas"]).not.toBe(first["res/A.atlas"]);
  expect(JSON.parse(readFileSync(join(to, "version2.json"), "utf8"))).toEqual(second);
  rmSync(folder, { recursive: true });
});
