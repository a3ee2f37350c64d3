import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { DAY_SECONDS } from "@com/utils/durations.ts";
import { noteServerTime, serverTime } from "@com/utils/time.ts";
import { allTables } from "@content/tables/index.ts";
import { ActivityInfoResponse, ActivityValue } from "@generated/proto/com/data/vo/pulist.ts";
import * as vo from "@generated/proto/com/modules/puList/data/vo.ts";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { ActivityId, WheelAction } from "./ActivityId.ts";
import { ActivityTabsModel, Category } from "./ActivityTabsModel.ts";
import { PuListModel } from "./PuListModel.ts";
import * as records from "./records.ts";
import { Mark } from "./records.ts";

for (const [name, table] of Object.entries(allTables())) DataManager.addJson(name, table);

const global = GlobalModel.instance;
const { userValue } = DataManager;

beforeEach(() => void Object.assign(userValue, { level: 60, vip: 3, gold: 100 }));
afterEach(() => void vi.restoreAllMocks());

describe("tabs and red dots", () => {
  let model: ActivityTabsModel;

  /** Sends the server's list. The pids count from 1. */
  function list(...entries: [activityId: number, more?: Partial<ActivityValue>][]): ActivityValue[] {
    const values = entries.map(
      ([activityId, more], i) =>
        new ActivityValue({ activityId, pid: i + 1, type: Category.Welfare, ctime: 1, ...more }),
    );
    global.getPuListCallback(new ActivityInfoResponse({ values }));
    return values;
  }
  const pids = () => model.activityOrRecharges.map((it) => it.pid);

  beforeEach(() => {
    for (const slot of [RedSlot.WelfareActivities, RedSlot.GrowthPlan]) userValue.ext_icon[slot] = 0;
    model = new ActivityTabsModel();
    model.initialize();
  });
  afterEach(() => model.destroy());

  test("a category lists what runs, has a screen and is open at the player's level, in the server's order", () => {
    userValue.level = 1;
    list(
      [ActivityId.Prayer, { order: 9 }],
      [ActivityId.CheckIn, { ctime: 0 }],
      [1999],
      [ActivityId.LuckyWheel, { order: 5 }],
      [ActivityId.Discount, { order: 1 }],
      [ActivityId.DailyRecharge, { type: Category.Recharge }],
    );
    model.deafultIdAndPid(1);
    expect([pids(), model.pid]).toEqual([[5, 1], 5]);
    // The level decides about tabs alone: a jump leads there at once.
    model.deafultIdAndPid(ActivityId.LuckyWheel);
    expect([pids(), model.pid, model.sott]).toEqual([[5, 1], 4, -1]);
    userValue.level = 60;
    model.checkHasActivity();
    expect([pids(), model.pid, model.sott]).toEqual([[5, 4, 1], 4, 1]);
    model.deafultIdAndPid(ActivityId.DailyRecharge);
    expect(pids()).toEqual([6]);
    // One that isn't running leads to no other, until the player chooses.
    model.deafultIdAndPid(ActivityId.CheckIn);
    expect([pids(), model.current]).toEqual([[6], null]);
    GameConfig.isPay = false;
    model.deafultIdAndPid(ActivityId.DailyRecharge);
    expect(model.current).toBeNull();
    GameConfig.isPay = true;
    // Types without a category of their own are reached by name.
    list([ActivityId.Prayer], [ActivityId.Discount, { type: 3 }]);
    model.deafultIdAndPid(ActivityId.Discount);
    expect([pids(), model.pid]).toEqual([[2], 2]);
  });

  test("the selected one of two instances outlasts a new list, and gives way to the first tab when it ends", () => {
    const ended = vi.fn();
    list([ActivityId.Discount], [ActivityId.Discount]);
    model.subscribe("activityEnded", ended);
    model.deafultIdAndPid(ActivityId.Discount, 2);
    list([ActivityId.Discount], [ActivityId.Discount]);
    expect([model.pid, ended.mock.calls.length]).toEqual([2, 0]);
    list([ActivityId.Discount], [ActivityId.Discount, { ctime: 0 }]);
    expect([model.pid, ended.mock.calls.length]).toEqual([1, 1]);
  });

  test("an icon and a category are lit while any activity behind them is, and the icon goes with the last", () => {
    const [forGold, forMoney] = list(
      [ActivityId.GrowthPlan, { red: 1 }],
      [ActivityId.PaidGrowthPlan, { red: 1, pid: 1 }],
    );
    const dotsAfter = (activity: ActivityValue, mark: Mark) => {
      model.pulistRedState(activity, mark);
      return [userValue.ext_icon[RedSlot.GrowthPlan], userValue.ext_icon[RedSlot.WelfareActivities]];
    };
    expect(dotsAfter(forGold, Mark.Finished)).toEqual([1, 1]);
    expect(dotsAfter(forMoney, Mark.None)).toEqual([0, 0]);
    expect(dotsAfter(forMoney, Mark.Finished)).toEqual([-1, 0]);
  });

  test("the carnival's icon goes when the last one that is listed has ended", () => {
    const iconWith = (...days: number[]) => {
      userValue.ext_icon[RedSlot.Carnival1] = 1;
      list(...days.map((ctime): [number, Partial<ActivityValue>] => [1062, { ctime }]));
      return userValue.ext_icon[RedSlot.Carnival1];
    };
    expect([iconWith(0, 3), iconWith(7, 0), iconWith()]).toEqual([1, Mark.Finished, 1]);
  });

  test("a category is lit while a tab is, and one that only sells not again on the day on which it was looked at", () => {
    const isLit = (red: number) => {
      userValue.ext_icon[RedSlot.WelfareActivities] = 1;
      list([ActivityId.GoldGift, { red }]);
      return userValue.ext_icon[RedSlot.WelfareActivities] === 1;
    };
    expect([isLit(0), isLit(1)]).toEqual([false, true]);
    model.pulistRedState(DataManager.PuList![0]!, Mark.ForSale);
    expect(isLit(1)).toBe(false);
    userValue.id++;
    expect(isLit(1)).toBe(true);
    userValue.id--;
    noteServerTime(serverTime() + DAY_SECONDS);
    expect(isLit(1)).toBe(true);
  });

  test("a category that the server lights has its list asked again, once", () => {
    const ask = vi.spyOn(global, "doGetPuList").mockReturnValue();
    list([ActivityId.Gain], [ActivityId.DailyConsumption]);
    userValue.ext_icon[RedSlot.WelfareActivities] = 1;
    global.dispatchEvent("TypeRedDisplay");
    const [gain] = list([ActivityId.Gain], [ActivityId.DailyConsumption, { red: 1 }]);
    model.pulistRedState(gain, Mark.None);
    global.dispatchEvent("TypeRedDisplay");
    expect([ask.mock.calls.length, userValue.ext_icon[RedSlot.WelfareActivities]]).toEqual([1, 1]);
  });

  test("the list is asked again when a category's last lit tab goes out: another may have come to wait meanwhile", () => {
    const ask = vi.spyOn(global, "doGetPuList").mockReturnValue();
    const entries = list([ActivityId.Gain, { red: 1 }], [ActivityId.Cornucopia, { red: 1 }], [ActivityId.LuckyWheel]);
    const asked = entries.map((it) => {
      model.pulistRedState(it, Mark.None);
      return ask.mock.calls.length;
    });
    expect(asked).toEqual([0, 1, 1]);
  });
});

test("a card raises the idle bonus when it is paid, not by another payment", () => {
  const model = new PuListModel();
  userValue.mcard = 0;
  model.awaitBonus("com.ubo.12", 0, 10);
  const bonusAfter = (chargeId: string) => {
    global.dispatchEvent("monthlyBuyCard", chargeId, 30, 3000, 0, "");
    return userValue.mcard;
  };
  expect([bonusAfter("com.ubo.2"), bonusAfter("com.ubo.12")]).toEqual([0, 10]);
  model.destroy();
});

describe("records", () => {
  test.each([
    [{ vip: 4, gold: 50, goldMax: 100 }, Mark.None],
    [{ vip: 3, gold: 50, goldMax: 100 }, Mark.Lit],
    [{ vip: 3, gold: 0, goldMax: 100 }, Mark.None],
    [{ vip: 3, gold: 0, goldMax: 0 }, Mark.Finished],
  ])("saved gold of %o has the mark %i at VIP 3", (fields, mark) => {
    expect(records.gainMark(new vo.AccGainInfoResponse(fields))).toBe(mark);
  });

  test("level gifts rise while open and fall once claimed; one above the player's level lights nothing", () => {
    userValue.level = 12;
    const states = { 15: 1, 5: 2, 10: 0, 8: 2 };
    const values = Object.entries(states).map(([level, state]) => new vo.AccLevelGiftValue({ level: +level, state }));
    const record = new vo.AccLevelGiftInfoResponse({ values });
    expect([records.arrangeLevelGifts(record), record.values.map((it) => it.level)]).toEqual([
      Mark.None,
      [10, 15, 8, 5],
    ]);
  });

  test("ten spins wrap the cycle and open the chests that they reach, but no claimed one", () => {
    const proValues = [2, 0, 0].map((state, i) => new vo.AccLuckyTableProValue({ pro: 10 * (i + 1), state }));
    const record = new vo.AccLuckyTableInfoResponse({ num: 10, fixNum: 3, proValues });
    records.accLucky(record, new vo.AccLuckyTableGetRequest({ type: WheelAction.Spin, num: 10 }));
    expect([record.num, record.fixNum, proValues.map((it) => it.state)]).toEqual([20, 14, [2, 1, 0]]);
  });

  test("a package goes to the end with its last purchase", () => {
    const values = [1, 2].map((id) => new vo.AccExcessGiftValue({ id, buyNum: 2, state: 1 }));
    const record = new vo.AccExcessGiftInfoResponse({ values });
    const buyFirst = () => {
      records.numLess(record, new vo.AccExcessGiftBuyRequest({ id: 1 }));
      return record.values.map((it) => `${it.id}:${it.state}`);
    };
    expect([buyFirst(), buyFirst()]).toEqual([
      ["1:1", "2:1"],
      ["2:1", "1:2"],
    ]);
  });

  test("a hero's reward is claimed in the team with that id, wherever the team stands", () => {
    const team = (id: number) =>
      new vo.AccRecomTeamValue({ id, heros: [new vo.AccRecomHeroValue({ heroId: 7, state: 1 })] });
    const record = new vo.AccRecomTeamInfoResponse({ values: [team(2), team(5)] });
    records.applyTeam(record, new vo.AccRecomTeamGetRequest({ id: 2, heroId: 7 }));
    expect(record.values.map((it) => it.heros[0].state)).toEqual([2, 1]);
  });
});
