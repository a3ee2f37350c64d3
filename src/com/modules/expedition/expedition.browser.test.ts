import { DataManager } from "@com/data/DataManager.ts";
import { expedition } from "@com/server/operations/index.ts";
import type { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";
import type * as board from "@practice/areas/expedition.ts";
import { game } from "@test/game.ts";
import { beforeAll, expect, test } from "vitest";
import type { ExpeditionHeroSelectData } from "./Dispatch.ts";

// A day of expeditions: one step builds on the other.

const [PATROL, BANDITS, ESCORT, SCOUTING, RAID] = [1, 2, 3, 5, 9];
const { userValue } = DataManager;
const task = (id: number, ...path: string[]) =>
  ["TaskList", { row: (it: ExpeditionTaskInfo) => it.taskId === id }, ...path] as const;
const model = async () => (await game.screen("Expedition")).model;

async function send(id: number): Promise<void> {
  await game.tap(task(id, "Complete"));
  await game.tap("OneDispatch");
  await game.tap("Dispatch", { times: 2 });
  await game.sees("派遣成功");
  await game.gone("ExpeditionHeroSelectPopup");
  await game.answered();
}

beforeAll(async () => {
  await game.enter({ veteran: true });
  await game.player.area<typeof board>("expedition").offer([PATROL, BANDITS, ESCORT, SCOUTING, RAID]);
  await game.tap("玩法");
  await game.tap("TabList/Tab8");
});

test("heroes leave only when they meet the conditions, and can't leave twice", async () => {
  await game.tap(task(PATROL, "Complete"));
  await game.tap("HeroList/0");
  await game.tap("LatticeList/0");
  await game.tap("Dispatch");
  await game.sees("未满足任务条件");
  await game.tap("ExpeditionHeroSelectPopup/BtnClose");
  await send(PATROL);
  await game.reads(task(PATROL, "TimeRemaining"), /^00:59:/);
  expect(game.sent(expedition.getHeroExpeditionAccept)).toBe(1);

  const [away] = (await model()).heroesAway;
  const hero = ["HeroList", { row: (it: ExpeditionHeroSelectData) => it.pid === away }] as const;
  await game.tap(task(SCOUTING, "Complete"));
  await game.reads("ExpeditionHeroSelectPopup/Num", new RegExp(`^${(await model()).expeditionInfo?.staminaNum}/`));
  await game.tap(hero);
  expect(game.texts(hero)).toContain("远征中");
  expect(game.shows([...hero, "Selectsd"])).toBe(false);
  await game.tap("ExpeditionHeroSelectPopup/BtnClose");
});

test("a task is finished at once for gold, or claimed when its time is up", async () => {
  await send(SCOUTING);
  await send(BANDITS);
  await game.tap("AllReward");
  await game.sees("暂无已完成的任务");

  const { gold } = userValue;
  await game.tap(task(SCOUTING, "Accelerate"));
  await game.dismiss("RewardPopup");
  expect(userValue.gold).toBe(gold - 30);

  await game.later({ minutes: 40 });
  await game.reads(task(PATROL, "OtherConsumeNum"), "免费");
  await game.later({ minutes: 20 });
  await game.reads(task(PATROL, "TimeRemaining"), "完成");
  await game.reads(task(BANDITS, "TimeRemaining"), "完成");
  await game.tap("AllReward");
  expect(await game.dismiss("RewardPopup")).toEqual(expect.arrayContaining(["银币x2万", "将魂x1.5万"]));
  expect([(await model()).heroesAway, (await model()).taskNum]).toEqual([[], 0]);
});

test("a refresh asks before it discards a good offer among others, and takes a token", async () => {
  const tokens = Number(await game.read("Tokens/Num"));
  const sent = game.sent(expedition.getHeroExpeditionOperate);
  await game.tap("Refresh");
  await game.tap("ExpeditionTipPopup/BtnCancel");
  await game.gone("ExpeditionTipPopup");
  expect(game.sent(expedition.getHeroExpeditionOperate)).toBe(sent);
  await game.tap("Refresh");
  await game.tap("ExpeditionTipPopup/BtnConfirm");
  await game.sees("刷新成功");
  await game.reads("Tokens/Num", `${tokens - 1}`);
});

test("without a token a refresh costs gold; heroes whose answer was cut off are away all the same", async () => {
  await game.player.area<typeof board>("expedition").offer([PATROL]);
  await game.player.give("6,12102,-199");
  (await model()).doHeroExpedition();
  await game.sees(task(PATROL));
  await game.reads("Tokens/Num", "0");
  const { gold } = userValue;
  await game.tapTwice("Refresh");
  await game.until(() => userValue.gold === gold - 20);

  await game.player.area<typeof board>("expedition").offer([BANDITS]);
  (await model()).doHeroExpedition();
  await game.answered();
  await game.disturb({ kind: "cut", on: "39-2" });
  await game.tap(task(BANDITS, "Complete"));
  await game.tap("OneDispatch");
  await game.tap("Dispatch");
  await game.gone("ExpeditionHeroSelectPopup");
  await game.sees(task(BANDITS, "Accelerate"));
});
