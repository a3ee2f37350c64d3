/*
 * Drives the shared `PlatformManager` with a new platform and `TestShell` for each test, then
 * compares what reached the shell with what was asked for. `shell.does` sets the shell's answers,
 * while `shell.orders` and `shell.asked` give back the requests. Orders arrive asynchronously, so
 * tests that read them poll with `vi.waitFor`. The player is set again each time, because one test
 * changes the id in the shared `DataManager`.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { CorvaneAndroidPlatform } from "@com/global/CorvaneAndroidPlatform.ts";
import { receipts } from "@com/global/receipts.ts";
import { connectionState } from "@com/server/ConnectionState.ts";
import { Http } from "@com/server/Http.ts";
import { storage, ticker } from "@engine";
import { TestShell } from "@test/shell.ts";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { PlatformManager } from "./PlatformManager.ts";

let shell: TestShell;
const orders = () => shell.orders.map(({ text }) => JSON.parse(text));
const manager = PlatformManager.instance;

beforeEach(() => {
  shell = new TestShell().install();
  shell.does = { pay: () => "" };
  Object.assign(hooks, { notice: vi.fn() });
  manager.platform = new CorvaneAndroidPlatform();
  DataManager.addJson("JsonCharge", {
    gold: { id: "gold", charge_id: 1, price: 0.1, coins_num: 60, is_month: 0 },
    month: { id: "month", charge_id: 2, price: 30, coins_num: 300, is_month: 1 },
  });
  // The doubled backslashes leave the escapes in the name as literal characters; the orders below
  // expect them turned into 礼包.
  DataManager.addJson("JsonChargeGift", { 12: { name: "\\u793c\\u5305" } });
  DataManager.addJson("JsonLanguage", {
    charge_chargenumlabel: "{0}元宝",
    charge_monthlabel: "月卡",
    charge_nochargelabel: "没有此商品",
    recommendnumber_copysuccessenjoy: "复制成功",
  });
  Object.assign(DataManager.userValue, { id: 7, level: 3, nickname: "刘备" });
});
afterEach(() => shell.remove());

test("the shell's record decides host, version and channel", async () => {
  shell.record.versionid = "2.1";
  PlatformManager.udid = "before";
  await manager.Initialize();
  expect([GameConfig.os, GameConfig.Version, GameConfig.LOGIN_PLATFORM]).toEqual(["android", "2.1", "corvane_android"]);
  expect([PlatformManager.mac, PlatformManager.channelType, PlatformManager.udid]).toEqual(["x", "9", "before"]);
});

test.each([
  ["gold", "0", "0", "", "60元宝", 60, "0.10"],
  ["gold", "12", "0", "", "礼包", 1, "0.10"],
  ["gold", "12", "5", "基金", "基金", 60, "0.10"],
  ["month", "12", "5", "基金", "月卡", 1, "30.00"],
])("an order of %s with %s and %s", async (id, parameter, packageId, name, goodsname, count, game_price) => {
  // The count is `coins_num` (60) for plain gold and for a named package, but 1 for gift 12 alone
  // and for the month card, whatever else is passed.
  manager.Pay(id, parameter, packageId, name);
  await vi.waitFor(() => expect(orders()).toMatchObject([{ goodsname, count, game_price, game_role_id: "7" }]));
});

test("two equal orders in one second are two orders, and what is not for sale is none", async () => {
  for (const id of ["gold", "gold", "nothing"]) manager.Pay(id, "0", "0");
  await vi.waitFor(() => expect(orders()).toHaveLength(2));
  const ids = orders().map((it) => it.game_orderid.split("_"));
  // The third part of the id is a whole second in milliseconds, so these parts can differ only if
  // one order is given another second, at least 1000 away.
  expect(ids[0][2]).not.toBe(ids[1][2]);
  for (const [, , time] of ids) expect(Number(time) % 1000).toBe(0);
  expect(hooks.notice).toHaveBeenCalledWith("没有此商品");
});

test("an order that is open is no other character's", () => {
  manager.Pay("month", "0", "0");
  const standing = () => receipts.standing({ chargeId: "month", params: 0 });
  // Nothing is awaited after `Pay`, so the order must be on record before `Pay` first gives up
  // control.
  expect(standing()).toBe("away");
  DataManager.userValue.id = 8;
  expect(standing()).toBeNull();
});

test("what the store says is paid is reported until the server has heard of it, and delivered goods are confirmed", async () => {
  ticker.manual = true;
  // A page that can't be reached is no answer of the server.
  const replies = ["corvane_pay", "corvane_pay", { result: "1", data: { game_orderid: "x" } }];
  const send = vi.spyOn(Http.instance, "send").mockImplementation(({ done }) => done(replies.shift()!));
  shell.does = { pay: () => '{"paid":"yes"}' };
  connectionState.entered();
  connectionState.complete();
  await manager.Pay("gold", "0", "0");
  // Tries 1 and 2 get the request's type back, so the receipt stays stored; the third reply is an
  // object and clears it. The steps of 2000 and 4000 ms let the next try fall due, and the last
  // one of 8000 would expose a fourth.
  for (const tries of [1, 2, 3]) {
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(tries));
    expect(storage.get("receipts")?.includes('"paid":"yes"')).toBe(tries < 3);
    await Promise.resolve();
    ticker.step(1000 * 2 ** tries);
  }
  expect(send.mock.calls.map(([{ type, fields }]) => [type, fields])).toEqual(
    Array(3).fill(["corvane_pay", { paid: "yes" }]),
  );
  expect(shell.asked("authorize").map(({ text }) => text)).toEqual(['{"game_orderid":"x"}']);
  ticker.manual = false;
});

test("a text is said to be copied unless the shell denies it", async () => {
  const answers = ["0", "1", ""];
  shell.does = { copy: () => answers.shift()! };
  // The empty text must not reach the shell. The three others get "0", a denial without a notice,
  // then "1" and an empty answer, which both count as copied.
  for (const text of ["", "ABC", "ABC", "ABC"]) manager.Copy(text);
  await vi.waitFor(() => expect(vi.mocked(hooks.notice).mock.calls).toEqual([["复制成功"], ["复制成功"]]));
  expect(shell.asked("copy")).toHaveLength(3);
});
