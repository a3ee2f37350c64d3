import { ShopSummonInfoResponse } from "@generated/proto/com/modules/gashapon/data/vo.ts";
import { expect, test } from "vitest";
import { GashaponModel } from "./GashaponModel.ts";

test.each<[Partial<ShopSummonInfoResponse>, number]>([
  [{ heroFreeNum: 1, heroFreeTime: 0 }, 0],
  [{ heroFreeNum: 1 }, 0],
  [{ heroFreeNum: 0 }, -1],
  [{}, -1],
])("of %o the free draw is %i seconds away", (reply, seconds) => {
  const model = new GashaponModel();
  model.getGashaponCallback(new ShopSummonInfoResponse(reply));
  expect(model.hero.freeTime).toBe(seconds);
});
