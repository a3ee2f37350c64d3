// Expeditions: a board of timed tasks for each player, paid for with stamina that comes back by the clock.
import { expedition } from "@com/server/operations/index.ts";
import { HOUR_SECONDS } from "@com/utils/durations.ts";
import { anyOf, readNumbers } from "@com/utils/lists.ts";
import { gold, item, list } from "@content/tables/rows.ts";
import { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { newId } from "../ids.ts";
import { handle, refuse } from "../operations.ts";
import type { Player } from "../player.ts";
import { hasOpened, row, table } from "../tables.ts";
import { perDay, perPlayer } from "../world.ts";

const OPENING = 80;
const TOKEN = 12102;
const REFRESH_PRICE = 7026;
const MAX_STAMINA = 22_000;
const MS_PER_STAMINA = 4000;
const OFFERS = 6;
const TASK_LIMIT = 4;
const [OFFERED, RUNNING, FINISHED] = [0, 1, 2];
const [CLAIM, CLAIM_ALL, REFRESH] = [1, 2, 3];

interface Task {
  readonly pid: number;
  readonly id: number;
  /** Empty for an offer. */
  heroes: number[];
  endsAt: number;
}

const boards = perPlayer((player) => ({ tasks: [] as Task[], restedAt: player.world.now }));
const today = perDay(() => ({ isStocked: false }));

const kindOf = (task: Task) => row("JsonExpedition", task.id)!;
const secondsLeft = ({ world }: Player, task: Task): number => world.secondsUntil(task.endsAt);
const stateOf = (player: Player, task: Task): number =>
  task.heroes.length === 0 ? OFFERED : secondsLeft(player, task) > 0 ? RUNNING : FINISHED;
const anyKinds = (count: number): number[] =>
  Array.from({ length: count }, () => anyOf(Object.values(table("JsonExpedition"))).id);

/** Replaces all offers by tasks of these kinds. */
export function offer(player: Player, ids: readonly number[]): void {
  const board = boards(player);
  const offers = ids.map((id) => ({ pid: newId(), id, heroes: [], endsAt: 0 }));
  board.tasks = [...board.tasks.filter((it) => it.heroes.length > 0), ...offers];
  today(player).isStocked = true;
}

/** The player's tasks, with each day's new offers and the stamina that has come back. */
function tasksOf(player: Player): Task[] {
  if (!hasOpened(player, OPENING)) refuse("39_1_1");
  const board = boards(player);
  const points = Math.floor((player.world.now - board.restedAt) / MS_PER_STAMINA);
  board.restedAt += points * MS_PER_STAMINA;
  const { staminaNum } = player.record;
  // Provisions may bring more.
  player.record.staminaNum = Math.max(staminaNum, Math.min(MAX_STAMINA, staminaNum + points));
  if (!today(player).isStocked) offer(player, anyKinds(OFFERS));
  return board.tasks;
}

const taskOf = (player: Player, pid: number): Task => tasksOf(player).find((it) => it.pid === pid) ?? refuse("39_2_1");

handle(expedition.getHeroExpedition, (player) => {
  const tasks = tasksOf(player);
  const infoOf = (task: Task) => {
    const { gold: needGold, need_stamina: needStamina, limit: taskLimit } = kindOf(task);
    const progress = { state: stateOf(player, task), remainTime: secondsLeft(player, task) };
    return new ExpeditionTaskInfo({
      taskPid: task.pid,
      taskId: task.id,
      ...progress,
      needGold,
      needStamina,
      taskLimit,
    });
  };
  return {
    taskingHero: tasks.flatMap((it) => it.heroes).join(","),
    taskNumLimit: TASK_LIMIT,
    staminaNum: player.record.staminaNum,
    expeditionTaskInfo: tasks.map(infoOf),
  };
});

handle(expedition.getHeroExpeditionAccept, (player, { taskPid, sentHero }) => {
  const task = taskOf(player, taskPid);
  const accepted = tasksOf(player).filter((it) => it.heroes.length > 0);
  const { limit, max, need_stamina, need_time } = kindOf(task);
  const pids = readNumbers(sentHero);
  const heroes = pids.map((pid) => player.own.heroes.find(pid)?.heroValue ?? refuse("2_2_1"));
  const [stars, races] = limit.split("|");
  const hasRace = (race: number) => heroes.some(({ id }) => row("JsonHero", id)!.race_new === race);
  const fits = heroes.some((it) => it.qualifications >= Number(stars)) && readNumbers(races).every(hasRace);
  const busy = [...accepted.flatMap((it) => it.heroes), ...pids];
  if (accepted.includes(task)) refuse("39_2_1");
  if (new Set(busy).size < busy.length) refuse("39_2_2");
  if (!fits || pids.length > max) refuse("expedition_dissatisfaction");
  if (accepted.length >= TASK_LIMIT) refuse("expedition_tasklimit");
  if (player.record.staminaNum < need_stamina) refuse("expedition_insufficient");
  player.record.staminaNum -= need_stamina;
  Object.assign(task, { heroes: pids, endsAt: player.world.now + need_time * 1000 });
});

function claim(player: Player, tasks: Task[]) {
  boards(player).tasks = boards(player).tasks.filter((it) => !tasks.includes(it));
  return { values: player.give(list(...tasks.map((it) => kindOf(it).rewards))) };
}

handle(expedition.getHeroExpeditionOperate, (player, { order, taskPid, taskPidArr, undoneArr }) => {
  const named = (pids: string | null) => [...new Set(readNumbers(pids))].map((pid) => taskOf(player, pid));
  if (order === CLAIM) {
    const task = taskOf(player, taskPid);
    const left = secondsLeft(player, task);
    if (stateOf(player, task) === OFFERED) refuse("39_3_1");
    if (left > HOUR_SECONDS / 2) player.pay(gold(kindOf(task).gold - (left > HOUR_SECONDS ? 0 : 10)));
    return claim(player, [task]);
  }
  if (order === CLAIM_ALL) {
    const tasks = named(taskPidArr);
    if (tasks.length === 0 || tasks.some((it) => stateOf(player, it) !== FINISHED)) refuse("39_3_1");
    return claim(player, tasks);
  }
  const count = named(undoneArr).filter((it) => stateOf(player, it) === OFFERED).length;
  if (order !== REFRESH || count === 0) refuse("39_3_2");
  player.pay(player.countOf(6, TOKEN) > 0 ? item(TOKEN, 1) : row("JsonConsumeItem", REFRESH_PRICE)!.info);
  offer(player, anyKinds(count));
  return {};
});

// No screen offers the privilege, and this server has none to sell.
handle(expedition.getHeroExpeditionPriBuy, () => refuse("hangup_notopenyet"));
