/*
 * Checks the unlock boundary of talentsOf against two tiny tables put into DataManager.
 */
import { DataManager } from "@com/data/DataManager.ts";
import { expect, test } from "vitest";
import { talentsOf } from "./heroTraits.ts";

test("a talent is active from the very advance that unlocks it, and never in the catalogue", () => {
  DataManager.addJson("JsonSkillAwake", { 1: { name: "", info: "" } });
  DataManager.addJson("JsonHero", { 5: { awakeskill_id_group: "0,1|20,1|21,1" } });
  expect(talentsOf(5, 20).map((it) => it.active)).toEqual([true, true, false]);
  // The default level of -1 lies below even the entry at level 0.
  expect(talentsOf(5).some((it) => it.active)).toBe(false);
});
