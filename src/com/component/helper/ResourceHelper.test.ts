import { DataManager } from "@com/data/DataManager.ts";
import { allTables } from "@content/tables/index.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { expect, test } from "vitest";
import { ColorHelper } from "./ColorHelper.ts";
import { ItemNameHelper } from "./ItemNameHelper.ts";
import { ResourceHelper } from "./ResourceHelper.ts";
import { StringHelper } from "./StringHelper.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);
DataManager.addJson("JsonLanguage", { common_wanlabel: "万" });

const plain = (list: ResourceValue[] | null) =>
  list?.map((it) => [it.bid, it.id, it.num, ...(it.hasTid() ? [it.tid] : [])]) ?? null;

test("reward strings become things, equal ones merged where asked", () => {
  const { itemStrToValue, itemStrToValueS, itemStrToValueAtOnce } = ResourceHelper;
  const twice = "6,12061,2|6,12061,3";
  expect(plain(itemStrToValue(twice))).toEqual([
    [6, 12061, 2],
    [6, 12061, 3],
  ]);
  expect(plain(itemStrToValueS(twice))).toEqual([[6, 12061, 5]]);
  expect(plain(itemStrToValueS("7,1001,1,5|7,1002,1"))).toEqual([
    [7, 1001, 1, 5],
    [7, 1002, 1],
  ]);
  expect(plain([itemStrToValueAtOnce("9,99901,100|6,12061,1")!])).toEqual([[9, 99901, 100]]);
  expect([itemStrToValue(""), itemStrToValueS(null), itemStrToValueAtOnce(undefined)]).toEqual([null, null, null]);
  expect(plain(itemStrToValue("6,12061,2|"))).toHaveLength(2);
  // Screens that walk the list want one in any case.
  expect([plain(StringHelper.formatTimeRew(twice)), StringHelper.formatTimeRew("")]).toEqual([
    plain(itemStrToValue(twice)),
    [],
  ]);
});

test("merging leaves the given records as they are", () => {
  const list = [new ResourceValue({ bid: 9, id: 1, num: 2 }), new ResourceValue({ bid: 9, id: 1, num: 3 })];
  const merged = [ResourceHelper.rewardOverlay(list), ResourceHelper.rewardOverlay(list)];
  expect(merged.map(plain)).toEqual([[[9, 1, 5]], [[9, 1, 5]]]);
});

test.each<[bid: number, id: number, name: string, frame: string]>([
  [1, 4011, "白马枪", "item_frame_4"],
  [6, 12071, "进阶丹", "item_frame_3"],
  [9, 99901, "银币", "item_frame_3"],
  [13, 4101, "一字长蛇阵残图", "item_frame_2"],
  [14, 5111, "山岳纯晶·天", "item_frame_5"],
  [17, 202301, "劝降书", "item_frame_3"],
  [18, 30001, "馒头", "item_frame_1"],
  // Heroes are coloured by their base values.
  [7, 10229, "关羽", "ring_6"],
])("%d,%d is %s in the frame %s", (bid, id, name, frame) => {
  const res = new ResourceValue({ bid, id, num: 12_345 });
  const look = ResourceHelper.GetResFromUrl(res);
  const bare = ResourceHelper.GetResFromUrlNoPrefix(res);
  expect([look.name, bare.name, bare.frame]).toEqual([name, name, frame]);
  expect(look.frame.toLowerCase()).toContain(`/${frame}.png`);
  expect(look.icon).toContain(`/${bare.icon}.png`);
  const color = ColorHelper.GetColorStr(look.quality);
  expect(ItemNameHelper.GetNameColor(res)).toEqual({ name, color, quality: look.quality });
  expect(ItemNameHelper.GetNameColor(res, true)?.name).toBe(`${name}x1.2万`);
});

test("what has no table, row or still picture has no look", () => {
  const of = (bid: number, id: number) => new ResourceValue({ bid, id });
  const nothing = { name: "", frame: "", icon: "", quality: 1 };
  for (const res of [null, of(12, 1), of(5, 1), of(6, 1)]) {
    expect([ResourceHelper.GetResFromUrl(res), ResourceHelper.GetResFromUrlNoPrefix(res)]).toEqual([nothing, nothing]);
  }
  expect([null, of(3, 1), of(5, 1), of(6, 1)].map((it) => ItemNameHelper.GetNameColor(it))).toEqual([
    null,
    null,
    null,
    null,
  ]);
  expect(ItemNameHelper.GetNameColor(of(6, 12071), true)?.name).toBe("进阶丹");
});
