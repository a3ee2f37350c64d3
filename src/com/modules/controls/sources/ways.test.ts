/*
 * Checks `description` for a rune stone against two small tables put into `DataManager`.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { expect, test } from "vitest";
import { description } from "./ways.ts";

test("a rune stone's description adds up its attributes, with rates in percent", () => {
  DataManager.addJson("JsonNumericCell", { 1: { display: "攻击", num_type: 1 }, 11: { display: "加成", num_type: 2 } });
  // Only the part before `#` counts, so attribute 1 gives 100 + 20; 99 has no name above and is
  // dropped.
  DataManager.addJson("JsonFuShi", { 7: { main_num: "1,100#1,10", add_new: "1,20|11,15|99,5" } });
  expect(description(ResourceType.StoneBid, 7)).toBe("攻击：+120\n加成：+1.5%");
});
