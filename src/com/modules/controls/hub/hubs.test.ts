/*
 * Checks which tabs two hubs list when the table of opening conditions is empty.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { allTables } from "@content/tables/index.ts";
import { expect, test } from "vitest";
import { isListed, isTabLit } from "./HubTab.ts";
import { tabsOf } from "./hubs.ts";

test("only the welfare hub lists tabs whose level no table tells, and without a red dot", () => {
  const { JsonOpenConditions, ...tables } = allTables();
  for (const [name, table] of Object.entries(tables)) DataManager.addJson(name, table);
  // Must come before `tabsOf`, which builds a hub's tabs once and keeps them.
  DataManager.addJson("JsonOpenConditions", {});
  // The slot of tab 1 is above 0, yet the tab stays unlit: without its row it is given no slots.
  for (const slot of [RedSlot.OnlineRewards, RedSlot.Arena]) DataManager.userValue.ext_icon[slot] = 1;
  expect(
    tabsOf("Courtesy")
      .filter(isListed)
      .map((it) => [it.index, isTabLit(it)]),
  ).toEqual([[1, false]]);
  expect(tabsOf("Battlefield").filter(isListed)).toEqual([]);
});
