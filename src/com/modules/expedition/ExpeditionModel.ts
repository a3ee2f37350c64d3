import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { expedition } from "@com/server/operations/adventures.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { inSeconds, secondsUntil } from "@com/utils/time.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  ExpeditionAccRequest,
  type ExpeditionInfoResponse,
  ExpeditionOperateRequest,
  type ExpeditionOperateResponse,
  type ExpeditionTaskInfo,
} from "@generated/proto/com/modules/expedition/data/vo.ts";
import { inBoardOrder, kindOf, Order, TaskState } from "./ExpeditionConst.ts";

type ExpeditionEvents = {
  /** `expeditionInfo` is new. */
  getHeroExpeditionSuccesEvent: [];
  getHeroExpeditionAcceptSuccesEvent: [];
  getHeroExpeditionOperateSuccesEvent: [rewards: readonly ResourceValue[]];
  /** The time of a running task is up. */
  getTaskComplete: [];
};

/** The board of tasks. Each accepted change is applied here at once, and then the server's board is fetched. */
export class ExpeditionModel extends Model<ExpeditionEvents> {
  /** Null until the first reply. */
  expeditionInfo: ExpeditionInfoResponse | null = null;
  /** When each running task ends, in the ticker's time. */
  readonly #ends = new WeakMap<ExpeditionTaskInfo, number>();

  override initialize(): void {
    const options = { busy: false };
    this.addRequest(expedition.getHeroExpedition, this.#store, options);
    this.addRequest(expedition.getHeroExpeditionAccept, this.#accepted, options);
    this.addRequest(expedition.getHeroExpeditionOperate, this.#operated, options);
  }

  /** Sorted as the board lists them. */
  get tasks(): ExpeditionTaskInfo[] {
    return inBoardOrder(this.expeditionInfo?.expeditionTaskInfo ?? []);
  }

  /** The number of tasks that are accepted and not yet claimed. */
  get taskNum(): number {
    return this.tasksIn(TaskState.Running).length + this.tasksIn(TaskState.Finished).length;
  }

  /** The pids of the heroes who are on a task. */
  get heroesAway(): number[] {
    return readNumbers(this.expeditionInfo?.taskingHero);
  }

  tasksIn(state: number): ExpeditionTaskInfo[] {
    return this.tasks.filter((it) => it.state === state);
  }

  secondsLeft(task: ExpeditionTaskInfo): number {
    return secondsUntil(this.#ends.get(task) ?? 0);
  }

  /** Marks the running tasks whose time is up as finished. */
  taskComplete(): void {
    const due = this.tasksIn(TaskState.Running).filter((it) => this.secondsLeft(it) === 0);
    for (const task of due) task.state = TaskState.Finished;
    if (due.length > 0) this.dispatchEvent("getTaskComplete");
  }

  doHeroExpedition(): void {
    this.request(expedition.getHeroExpedition);
  }

  /** `sentHero` holds pids, joined by ",". */
  doHeroExpeditionAccept(taskPid: number, sentHero: string): void {
    this.request(expedition.getHeroExpeditionAccept, new ExpeditionAccRequest({ taskPid, sentHero }));
  }

  /** `taskPidArr` names the tasks to claim and `undoneArr` those to exchange, joined by ",". */
  doHeroExpeditionOperate(order: number, taskPid = 0, taskPidArr = "", undoneArr = ""): void {
    const request = new ExpeditionOperateRequest({ order, taskPid, taskPidArr, undoneArr });
    this.request(expedition.getHeroExpeditionOperate, request);
  }

  #store(info: ExpeditionInfoResponse): void {
    this.expeditionInfo = info;
    for (const task of info.expeditionTaskInfo) this.#endIn(task, task.remainTime);
    this.dispatchEvent("getHeroExpeditionSuccesEvent");
  }

  #accepted(_: unknown, { taskPid, sentHero }: ExpeditionAccRequest): void {
    const info = this.expeditionInfo;
    const task = info?.expeditionTaskInfo.find((it) => it.taskPid === taskPid);
    if (task) {
      task.state = TaskState.Running;
      // An offer has no time left, which would count as finished until the fresh board arrives.
      this.#endIn(task, kindOf(task.taskId)?.need_time ?? 0);
    }
    if (info) info.taskingHero = [info.taskingHero, sentHero].filter(Boolean).join(",");
    this.doHeroExpedition();
    this.dispatchEvent("getHeroExpeditionAcceptSuccesEvent");
  }

  #operated({ values }: ExpeditionOperateResponse, { order, taskPid, taskPidArr }: ExpeditionOperateRequest): void {
    const info = this.expeditionInfo;
    const claimed = order === Order.Claim ? [taskPid] : readNumbers(taskPidArr);
    if (order === Order.Refresh) hooks.notice(text("刷新成功"));
    else if (info) info.expeditionTaskInfo = info.expeditionTaskInfo.filter((it) => !claimed.includes(it.taskPid));
    this.doHeroExpedition();
    this.dispatchEvent("getHeroExpeditionOperateSuccesEvent", values);
  }

  #endIn(task: ExpeditionTaskInfo, seconds: number): void {
    this.#ends.set(task, inSeconds(seconds));
  }
}
