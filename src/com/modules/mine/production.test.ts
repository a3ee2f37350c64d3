import { RoleValue } from "@generated/proto/com/data/vo.ts";
import { OreHolePageInfoValue } from "@generated/proto/com/modules/mine/data/vo.ts";
import { expect, test } from "vitest";
import { holeAfter, ratesOf } from "./production.ts";

const rates = { output: 7200, stones: 3600 };

test.each([
  ["plain", { hasTime: 0 }, 0, [20, 10, 0]],
  ["with a bonus", { addNum: 100 }, 60, [40, 20, 100]],
  ["with a bonus that ends meanwhile", { addNum: 100 }, 4, [28, 14, 0]],
  ["stones end after 12 hours", { hasTime: 43_197 }, 0, [20, 3, 0]],
  ["silver ends after 24 hours", { hasTime: 86_399, silverNum: 5 }, 0, [7, 0, 0]],
  ["full", { hasTime: 90_000, silverNum: 5, itemNum: 2, addNum: 50 }, 60, [5, 2, 50]],
])("ten seconds of production: %s", (_, fields, bonusTime, expected) => {
  const hole = new OreHolePageInfoValue({ roleValue: new RoleValue({ id: 1 }), ...fields });
  const { silverNum, itemNum, addNum } = holeAfter(hole, rates, 10, bonusTime);
  expect([silverNum, itemNum, addNum]).toEqual(expected);
});

test.each([
  ["an hour", { hasTime: 3600, silverNum: 500, itemNum: 4 }, { output: 500, stones: 4 }],
  ["with a bonus", { hasTime: 1800, silverNum: 500, itemNum: 4, addNum: 100 }, { output: 500, stones: 4 }],
  ["full", { hasTime: 200_000, silverNum: 2400, itemNum: 24 }, { output: 100, stones: 2 }],
  ["just taken", { hasTime: 0 }, null],
])("rates that the table lacks are estimated from the yield: %s", (_, fields, expected) => {
  expect(ratesOf({}, new OreHolePageInfoValue({ roleValue: new RoleValue({ id: 1 }), ...fields }))).toEqual(expected);
});

test("a free hole produces nothing", () => {
  const { silverNum, hasTime } = holeAfter(new OreHolePageInfoValue(), rates, 10, 0);
  expect([silverNum, hasTime]).toEqual([0, 0]);
});
