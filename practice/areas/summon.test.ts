import { gashapon } from "@com/server/operations/index.ts";
import { ShopSummonRequest } from "@generated/proto/com/modules/gashapon/data/vo.ts";
import { expect, test } from "vitest";
import { row } from "../tables.ts";
import { testPlayer } from "../testPlayer.ts";
import { rig } from "./summon.ts";

test("the tenth special draw after nine poor ones is rare, and the free draw is given once", () => {
  const { player, ask } = testPlayer();
  const draw = (num: number) =>
    ask(gashapon.getGashaponReward, new ShopSummonRequest({ type: 2, isGold: 1, num, isGoldItem: 0 }));
  player.give("9,99902,9000");
  for (let round = 0; round < 5; round++) {
    rig(player, ...new Array<number>(9).fill(4011));
    const { values, fixNum } = draw(10);
    expect([row("JsonItemArm", values[9].id)!.quality, fixNum]).toEqual([6, 10]);
  }
  expect([0, 0, 1, 7].map((num) => draw(num).actionResult?.msg ?? "")).toEqual(["", "11_4_1", "9_99902", "11_4_2"]);
});
