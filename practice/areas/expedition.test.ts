import { expedition } from "@com/server/operations/index.ts";
import { people } from "@content/tables/heroes.ts";
import { ExpeditionAccRequest, ExpeditionOperateRequest } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { expect, test } from "vitest";
import { testPlayer } from "../testPlayer.ts";
import { offer } from "./expedition.ts";

test("a hero is on one task at a time, and a task pays once", () => {
  const { player, ask } = testPlayer();
  Object.assign(player.record, { level: 30, staminaNum: 5000, gold: 100 });
  const [{ heroValue }] = player.own.heroes.add(people.find((it) => it.name === "关羽")!.id);
  const { pid } = heroValue!;
  offer(player, [1, 1, 2]);
  const tasks = ask(expedition.getHeroExpedition).expeditionTaskInfo.map((it) => it.taskPid);
  const send = (task: number, sentHero = `${pid}`) =>
    ask(expedition.getHeroExpeditionAccept, new ExpeditionAccRequest({ taskPid: tasks[task - 1], sentHero })).msg;
  const [taskPid] = tasks;
  const claim = (order: number) =>
    ask(expedition.getHeroExpeditionOperate, new ExpeditionOperateRequest({ order, taskPid, taskPidArr: `${taskPid}` }))
      .actionResult.msg;
  expect([send(3), send(1, `${pid},${pid}`), send(1), send(2)]).toEqual([
    "expedition_dissatisfaction",
    "39_2_2",
    "",
    "39_2_2",
  ]);
  expect([claim(2), claim(1), claim(1), send(2), player.record.gold]).toEqual(["39_3_1", "", "39_2_1", "", 90]);
});
