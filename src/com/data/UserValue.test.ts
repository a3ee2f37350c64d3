import { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import { expect, test } from "vitest";
import { UserValue } from "./UserValue.ts";

test("the record takes over what the server says, under its own names", () => {
  const user = new UserValue();
  Object.assign(user, { privateKey: "secret", battleKey: "3_1" });
  const identity = { id: 7, nickname: "甲", maxExp: 90, familyPlace: 2, floorStar: 8, vipLv: 4, huid: "3" };
  const amounts = { silver: "5000000000", battleNum: 123_456_789_012n };
  const lists = { payMoney: ["com.ubo.1"], extIcon: [0, 1, -1], extFirst: [1] };
  user.setValue(new PlayerValue({ ...identity, ...amounts, ...lists }));
  expect(user).toMatchObject({
    id: 7,
    nickname: "甲",
    max_exp: 90,
    family_place: 2,
    floor_star: 8,
    vip: 4,
    start_day: 3,
  });
  expect(user).toMatchObject({ silver: 5_000_000_000, battleNum: 123_456_789_012 });
  expect(user).toMatchObject({ pay_money: ["com.ubo.1"], ext_icon: [0, 1, -1], ext_First: [1] });
  expect(user).toMatchObject({ privateKey: "secret", battleKey: null, gj: null });
  // A reconnect fills the same record again.
  user.setValue(new PlayerValue({ id: 7, silver: "", huid: null }));
  expect(user).toMatchObject({ nickname: null, silver: 0, start_day: 0, ext_icon: [], privateKey: "secret" });
});

test("only numbers can be pushed, and never who the player is", () => {
  const user = new UserValue();
  const fields = [
    "orders",
    "vip",
    "business_currency",
    "id",
    "nickname",
    "ext_icon",
    "privateKey",
    "setValue",
    "unknown",
  ];
  expect(fields.filter((it) => user.setNumber(it, 35))).toEqual(["orders", "vip", "business_currency"]);
  expect([user.setNumber("orders", Number.NaN), user.setNumber("orders", 0.5), user.orders]).toEqual([
    false,
    false,
    35,
  ]);
  Object.assign(user, { silver: 1, prestige: 2, medal: 3 });
  expect([99901, 99907, 99930, 99921, 99902].map((id) => user.getRes(id))).toEqual([1, 2, 3, 0, 0]);
});
