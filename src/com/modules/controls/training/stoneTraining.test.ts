/*
 * Puts small text and attribute tables into DataManager, then checks the lines suitTiers builds
 * from them.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { expect, test } from "vitest";
import { suitTiers } from "./stoneTraining.ts";

test("a suit's rates are given in percent, and its plain amounts as they are", () => {
  DataManager.addJson("JsonLanguage", { stone_tzsxo: "{0}件：{1}+{2}%", stone_tzsxt: "{0}件：{1}+{2}" });
  DataManager.addJson("JsonNumericCell", { 2: { display: "生命", num_type: 1 }, 12: { display: "生命", num_type: 2 } });
  // Attribute 12 counts as a rate, so 55 becomes 5.5; attribute 2 keeps its 300.
  expect(suitTiers("2#12,55|4#2,300")).toEqual(["2件：生命+5.5%", "4件：生命+300"]);
});
