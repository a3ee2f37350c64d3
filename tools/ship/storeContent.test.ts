/*
 * Stores a small content tree twice in a temporary folder, with one text changed and the version
 * raised in between, and compares the two lists of names that come back.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { storeContent } from "./storeContent.ts";

test("a file gets another stored name exactly when its contents change", () => {
  const folder = mkdtempSync(join(tmpdir(), "content-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const [from, to, compressed] = [join(folder, "from"), join(folder, "to"), join(folder, "compressed")];
  const write = (file: string, text: string) => {
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), text);
  };
  // None of these paths belongs to a pack, so each file gets a stored name of its own, without a
  // byte range.
  write("from/py.ttf", "letters");
  write("from/res/A.txt", "first");
  write("from/sprites/a.png", "a picture");
  // With 4 bytes against the 9 of the PNG, this one is stored in its place; a larger one would be
  // passed over.
  write("compressed/sprites/a.png.webp", "less");
  const first = storeContent(from, to, "1", compressed);
  expect(first["res/A.txt"]).toMatch(/^content\/res\/A-[0-9a-f]{10}\.txt$/);
  expect(first["sprites/a.png"]).toMatch(/\.webp$/);
  const stored = (path: string) => readFileSync(join(to, first[path]!), "utf8");
  expect([stored("res/A.txt"), stored("sprites/a.png")]).toEqual(["first", "less"]);

  write("from/res/A.txt", "second");
  const second = storeContent(from, to, "2", compressed);
  // The name's mark is a hash of the bytes alone, so the new version does not touch it.
  expect(second["py.ttf"]).toBe(first["py.ttf"]);
  expect(second["res/A.txt"]).not.toBe(first["res/A.txt"]);
  expect(JSON.parse(readFileSync(join(to, "version2.json"), "utf8"))).toEqual(second);
});
