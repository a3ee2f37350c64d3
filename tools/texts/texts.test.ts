/*
 * Checks that text files merge only if no key is in two of them, and that scene nodes refer to
 * their texts by key.
 */
import { mergeTexts } from "@content/texts/index.ts";
import { expect, test } from "vitest";
import { textFaults } from "./sceneTexts.ts";

test("a key stands in one file only", () => {
  const arena = { arena_title: "竞技场", common_go: "前往" };
  expect(mergeTexts({ arena, mine: { mine_title: "矿洞" } })).toEqual({ ...arena, mine_title: "矿洞" });
  // The error must name the key first, then both files in the order they were merged.
  expect(() => mergeTexts({ arena, mine: { common_go: "出发" } })).toThrow(/common_go.*arena.*mine/);
});

test.each([
  [{ text: "@title" }, null],
  [{ sample: "关羽" }, null],
  [{ text: "/", skin: "images/Common/line.png" }, null],
  [{ label: "@titel" }, /no text "titel"/],
  [{ parts: { caption: { text: "竞技场" } } }, /must be a key/],
  [{ text: "@left" }, /placeholders/],
])("the texts of the node %j", (node, fault) => {
  const faults = textFaults({ children: [node] }, { title: "竞技场", left: "剩余{0}次" });
  // Without an expected fault the list must be empty; otherwise it holds exactly one, so a second
  // fault fails too.
  expect(faults).toEqual(fault ? [expect.stringMatching(fault)] : []);
});
