import { DataManager } from "@com/data/DataManager.ts";
import { RoleValue } from "@generated/proto/com/data/vo.ts";
import { FamilyMemberRoleValue } from "@generated/proto/com/modules/unionJoin/data/vo.ts";
import { expect, test } from "vitest";
import { damageReward } from "./boss/bosses.ts";
import { inMemberOrder } from "./members/UnionMemberModel.ts";
import { outranks } from "./posts.ts";

test("members are ordered by post, then by how recently they were online; those without a post are left out", () => {
  const postsAndAbsences = [
    [3, 900],
    [3, 0],
    [2, 60],
    [1, 7200],
    [2, 0],
    [0, 0],
    [3, 30],
  ];
  const members = postsAndAbsences.map(
    ([familyPlace, online], id) => new FamilyMemberRoleValue({ online, role: new RoleValue({ id, familyPlace }) }),
  );
  expect(inMemberOrder(members).map((it) => it.role?.id)).toEqual([3, 4, 2, 1, 6, 0]);
});

test("officers manage only those below them", () => {
  const managed = [1, 2, 3].map((post) => {
    DataManager.userValue.family_place = post;
    return [1, 2, 3].filter(outranks);
  });
  expect(managed).toEqual([[2, 3], [3], []]);
});

test.each([
  ["9,99901,50|4,12071,1", 2000, "9,99901,20|4,12071,1"],
  ["4,12071,1", 2000, "4,12071,1"],
  ["", 150, "9,99901,2"],
])("the reward %j for %i damage is %j", (rewards, damage, shown) => {
  expect(damageReward(rewards, damage)).toBe(shown);
});
