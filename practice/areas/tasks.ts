import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { core, mission } from "@com/server/operations/index.ts";
import type { Deed } from "@content/tables/deeds.ts";
import { exp } from "@content/tables/rows.ts";
import { TaskActiveValue, TaskValue } from "@generated/proto/com/data/vo/mission.ts";
import { AchievementValue } from "@generated/proto/com/modules/mission/data/vo.ts";
import { onDeed } from "../deeds.ts";
import { mailUnclaimed } from "../mails.ts";
import { handle, refuse } from "../operations.ts";
import { goodsOf, type Player } from "../player.ts";
import { followRedDots, lightRedDot } from "../redDots.ts";
import { hasOpened, row, table } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";

// Daily tasks with their chests, and achievements.

const { NotYet, Ready, Claimed } = ClaimState;

const OPENING = 48;

const today = perDay(() => ({ active: 0, tasks: new Set<number>(), chests: new Set<number>() }));
const taskIds = Object.keys(table("JsonEverydayTask")).map(Number);
const chestIds = Object.keys(table("JsonEverydayTaskGift")).map(Number);

function taskState(player: Player, id: number): number {
  const { deed, mission_limit, level_limit } = row("JsonEverydayTask", id)!;
  if (today(player).tasks.has(id)) return Claimed;
  const isDone = player.deeds.countToday(deed as Deed) >= mission_limit && player.record.level >= level_limit;
  return isDone ? Ready : NotYet;
}

function chestState(player: Player, id: number): number {
  if (today(player).chests.has(id)) return Claimed;
  return today(player).active >= id ? Ready : NotYet;
}

const CHEST_MAIL = 17;

const chestsOf = (player: Player) =>
  chestIds.map((id) => ({ state: chestState(player, id), rewards: row("JsonEverydayTaskGift", id)!.vitality_reward }));

mailUnclaimed("活跃度宝箱", chestsOf, { template: CHEST_MAIL });

handle(core.doMission, (player) => ({
  active: today(player).active,
  values: taskIds.map((id) => {
    const pro = player.deeds.countToday(row("JsonEverydayTask", id)!.deed as Deed);
    return new TaskValue({ id, state: taskState(player, id), pro });
  }),
  actives: chestIds.map((id) => new TaskActiveValue({ id, state: chestState(player, id) })),
}));

handle(core.doAchievementGet, (player, { id }) => {
  const wanted = id === 0 ? taskIds : taskIds.filter((it) => it === id);
  const done = wanted.filter((it) => taskState(player, it) === Ready);
  if (done.length === 0) refuse("mission_mrrwlq");
  const rewards = done.flatMap((it) => {
    const { main_reward, get_exp, minor_reward } = row("JsonEverydayTask", it)!;
    today(player).tasks.add(it);
    today(player).active += main_reward;
    return [exp(goodsOf(get_exp)[0].num * player.record.level), minor_reward];
  });
  return { active: today(player).active, values: player.give(rewards.join("|")) };
});

handle(mission.taskNormalGet, (player, { id }) => {
  if (!chestIds.includes(id) || chestState(player, id) !== Ready) refuse("mission_mrrwlq");
  today(player).chests.add(id);
  return { values: player.give(row("JsonEverydayTaskGift", id)!.vitality_reward) };
});

onDeed((player, deed, value) => {
  for (const id of taskIds) {
    const { deed: counted, mission_limit } = row("JsonEverydayTask", id)!;
    const wasUnfinished = counted === deed && player.deeds.countToday(deed) - value < mission_limit;
    if (wasUnfinished && taskState(player, id) === Ready) lightRedDot(player, RedSlot.DailyTasks, [id, Ready]);
  }
});

const stages = Object.values(table("JsonAchievement"));
/** The achievement lines, without the carnival's groups in the same table. */
const lines = [...new Set(stages.filter((it) => it.ac_id_b === 0).map((it) => it.ac_id))];
/** Stages claimed of each line. */
const claimed = perPlayer(() => new Map<number, number>());

/** The stage that comes next, or the last one when all are claimed. */
function stageOf(player: Player, line: number) {
  const steps = stages.filter((it) => it.ac_id === line);
  const done = claimed(player).get(line) ?? 0;
  const stage = steps[Math.min(done, steps.length - 1)];
  const isReached = player.deeds.count(stage.deed as Deed) >= stage.reach_times;
  return { stage, done, state: done === steps.length ? Claimed : isReached ? Ready : NotYet };
}

handle(mission.achievementInfo, (player) => ({
  values: lines.map((id) => {
    const { stage, state } = stageOf(player, id);
    return new AchievementValue({ id, num: stage.id - stage.ac_id_a + 1, state });
  }),
}));

handle(mission.taskActiveGet, (player, { id }) => {
  const wanted = lines.filter((it) => id === 0 || it === id);
  const done = wanted.map((it) => stageOf(player, it)).filter((it) => it.state === Ready);
  if (done.length === 0) refuse("mission_mrrwlq");
  for (const { stage, done: before } of done) claimed(player).set(stage.ac_id, before + 1);
  return { values: player.give(done.map(({ stage }) => stage.reach_ac_rewards).join("|")) };
});

followRedDots((player) => {
  const states = [
    ...taskIds.map((id) => taskState(player, id)),
    ...chestIds.map((id) => chestState(player, id)),
    ...lines.map((id) => stageOf(player, id).state),
  ];
  return [[RedSlot.DailyTasks, Number(hasOpened(player, OPENING) && states.includes(Ready))]];
});
