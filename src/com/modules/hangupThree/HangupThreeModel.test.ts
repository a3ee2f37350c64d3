import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { JsonHangup } from "@content/tables/campaign.ts";
import { ActionResult } from "@generated/proto/com/data/vo.ts";
import { HangupFloorFightRequest } from "@generated/proto/com/modules/battle/data/vo.ts";
import {
  HangupFloorGiftRequest,
  HangupFloorGiftResponse,
  HangupFloorInfoResponse,
  HangupInfoResponse,
  HangupPassRewardResponse,
  HangupPassRewardValue,
  HangupValue,
  PushHangupReward,
} from "@generated/proto/com/modules/hangupThree/data/vo.ts";
import { beforeEach, expect, test, vi } from "vitest";
import { HangupThreeModel } from "./HangupThreeModel.ts";

DataManager.addJson("JsonHangup", JsonHangup);

let model: HangupThreeModel;
const asked = vi.fn();

beforeEach(() => {
  model?.destroy();
  model = new HangupThreeModel();
  model.initialize();
  asked.mockClear();
  vi.spyOn(model, "doGetHangupFloorInfo").mockImplementation((...args) => asked(...args));
});

test.each<
  [name: string, tab: number, reds: number[], states: [number, number][], after: number[], redsAfter: number[]]
>([
  [
    "claimed last, in reverse",
    1,
    [1, 0],
    [
      [10, 2],
      [11, 2],
      [12, 1],
      [13, 0],
    ],
    [13, 12, 11, 10],
    [0, 0],
  ],
  [
    "others of the tab remain",
    1,
    [0, 0],
    [
      [5, 1],
      [12, 1],
    ],
    [5, 12],
    [1, 0],
  ],
  ["other tabs keep their dot", 2, [1, 1], [[12, 1]], [12], [1, 0]],
  ["no tab was asked for", 0, [0, 1], [[5, 1]], [5], [0, 1]],
])("a claimed reward for passed floors: %s", (_, tab, reds, states, after, redsAfter) => {
  model.fooltType = tab;
  const values = states.map(([id, state]) => new HangupPassRewardValue({ id, state }));
  model.hangupPassReward = new HangupPassRewardResponse({ values, reds });
  model.passSortState(12);
  expect(model.hangupPassReward.values.map((it) => it.id)).toEqual(after);
  expect(model.hangupPassReward.reds).toEqual(redsAfter);
  expect(DataManager.userValue.ext_icon[RedSlot.PassReward]).toBe(Math.max(...redsAfter));
});

test("a gift claimed before the list was seen asks for the list, which puts the red dot out", () => {
  vi.spyOn(LoadBar1, "instance", "get").mockReturnValue({ Hide: () => {} } as LoadBar1);
  const values = [new HangupPassRewardValue({ id: 5, state: 2 })];
  const list = new HangupPassRewardResponse({ values, reds: [0, 0] });
  vi.spyOn(model, "doHangupClear").mockImplementation(() => model.hangupClearCallback(list));
  DataManager.userValue.ext_icon[RedSlot.PassReward] = 1;
  model.hangupFloorGiftCallback(new HangupFloorGiftResponse(), new HangupFloorGiftRequest({ star: 5 }));
  expect(DataManager.userValue.ext_icon[RedSlot.PassReward]).toBe(0);
});

test("the first idle record leads to its floor, later ones don't", () => {
  const told = vi.fn();
  model.subscribe("getHangupInfoEvent", told);
  const reply = new HangupInfoResponse({ hangupValue: new HangupValue({ gid: 661007, ctime: 0 }) });
  model.getHangupInfoCallback(new HangupInfoResponse());
  expect(asked).not.toHaveBeenCalled();
  model.getHangupInfoCallback(reply);
  expect(asked).toHaveBeenCalledWith(661007);
  model.curFloorValue = new HangupFloorInfoResponse({ floor: 661008 });
  model.getHangupInfoCallback(reply);
  expect(asked).toHaveBeenCalledOnce();
  expect(told).toHaveBeenCalledTimes(3);
  // The floor record is the newer of the two.
  expect(model.floor).toBe(661008);
});

test("a won floor leads to the next one, unless that is known already", () => {
  const request = new HangupFloorFightRequest({ floor: 661007, difficulty: 1 });
  const fight = (key: string, isWin: boolean | null) => {
    model.hangupFloorFightCallback(new ActionResult(), request);
    GlobalModel.instance.onBattleStart(key, 3);
    GlobalModel.instance.onBattleFinish(isWin, key);
  };
  model.curFloorValue = new HangupFloorInfoResponse({ floor: 661007 });
  fight("a", false);
  fight("b", null);
  expect(asked).not.toHaveBeenCalled();
  fight("c", true);
  expect(asked).toHaveBeenCalledExactlyOnceWith(661008, 1);
  model.curFloorValue = new HangupFloorInfoResponse({ floor: 661008 });
  fight("d", true);
  expect(asked).toHaveBeenCalledOnce();
});

test("what the team earned adds up until the player looks", () => {
  const push = new PushHangupReward({ rewards: "9,99901,50|9,99911,20" });
  model.pushHangupRewardCallback(push);
  model.pushHangupRewardCallback(push);
  expect(model.takeEarnings().map((it) => it.num)).toEqual([100, 40]);
  expect(model.takeEarnings()).toEqual([]);
  expect(model.rewStr).toBe(push.rewards);
});
