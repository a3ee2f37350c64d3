import { DataManager } from "@com/data/DataManager.ts";
import { HeroInfo, HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { expect, test } from "vitest";
import { Dispatch } from "./Dispatch.ts";
import { inBoardOrder, speedUpPrice } from "./ExpeditionConst.ts";

// A task's id is its quality; a hero's id is its camp, plus 10 for a god.
DataManager.addJson("JsonExpedition", Object.fromEntries([2, 3, 5, 6].map((quality) => [quality, { quality }])));
DataManager.addJson(
  "JsonHero",
  Object.fromEntries([1, 2, 3, 11].map((id) => [id, { race_new: id % 10, if_god: Math.floor(id / 10) }])),
);

const owned = [
  [1, 1, 3, 4],
  [2, 11, 3, 2],
  [3, 2, 5, 6],
  [4, 2, 4, 3],
  [5, 3, 2, 5],
].map(
  ([pid, id, quality, qualifications]) =>
    new HeroInfo({ heroValue: new HeroValue({ pid, id, quality, qualifications }) }),
);
const pids = (heroes: readonly { pid: number }[]) => heroes.map((it) => it.pid);

test("the board shows what can be claimed first and what is running last", () => {
  const tasks = ["1/5", "0/3", "2/2", "1/2", "0/6"].map((it) => {
    const [state, taskId] = it.split("/").map(Number);
    return new ExpeditionTaskInfo({ state, taskId });
  });
  expect(inBoardOrder(tasks).map((it) => `${it.state}/${it.taskId}`)).toEqual(["2/2", "0/6", "0/3", "1/2", "1/5"]);
});

test("finishing at once gets cheaper in the last hour, and free in the last half", () => {
  expect([1800, 1801, 3600, 3601].map((left) => speedUpPrice(50, left))).toEqual([0, 40, 40, 50]);
});

test.each([
  ["one hero may meet both conditions", "5|1,2", 3, [], [2, 3], true],
  ["the stars need a hero of their own", "5|1", 3, [], [2, 3], true],
  ["those who are away stay out", "5|2", 3, [3], [4, 5], true],
  ["the camps leave no place for the stars", "6|1,3", 2, [], [2, 5], false],
  ["nobody fits", "9|4", 3, [], [], false],
])("choosing the best: %s", (_, limit, max, away, chosen, isReady) => {
  const dispatch = new Dispatch({ limit, max }, owned, away);
  dispatch.add(dispatch.heroes.find((it) => it.pid === 1));
  dispatch.chooseBest();
  expect([pids(dispatch.chosen), dispatch.isReady]).toEqual([chosen, isReady]);
});

test("heroes who are away come last and can't be chosen; the request keeps the order of the list", () => {
  const dispatch = new Dispatch({ limit: "1|1", max: 2 }, owned, [3, 4]);
  expect(pids(dispatch.heroes)).toEqual([2, 1, 5, 4, 3]);
  for (const hero of [...dispatch.heroes].reverse()) dispatch.add(hero);
  expect([pids(dispatch.chosen), dispatch.sentHero]).toEqual([[5, 1], "1,5"]);
});
