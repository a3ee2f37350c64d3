import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/core.ts";
import { mission } from "@com/server/operations/welfare.ts";
import {
  GuideCompleteRequest,
  type GuideInfoResponse,
  GuideRewardRequest,
  type GuideRewardResponse,
  GuideValue,
} from "@generated/proto/com/data/vo/guide.ts";
import {
  type TaskInfoResponse,
  TaskNormalGetRequest,
  type TaskNormalGetResponse,
} from "@generated/proto/com/data/vo/mission.ts";
import {
  GetOfficerTaskRewRequest,
  type GetOfficerTaskRewResponse,
  type TaskValue,
  TownTaskInfoRequest,
  type TownTaskInfoResponse,
  UpgradeBuildRequest,
  type UpgradeBuildResponse,
} from "@generated/proto/com/data/vo/player.ts";
import type { AchievementInfoResponse, AchievementValue } from "@generated/proto/com/modules/mission/data/vo.ts";
import { area } from "./area.ts";

const byId = (a: { id: number }, b: { id: number }): number => a.id - b.id;

export const hasReward = (entries: readonly { state: number }[] = []): boolean =>
  entries.some((it) => it.state === ClaimState.Ready);

/** Daily tasks, achievements, the tasks of the tutorial, and the targets of the officer's rank. */
export const taskArea = area({
  achievements: null as AchievementValue[] | null,
  /** Targets of the present rank. */
  targetArr: [] as TaskValue[],

  serveTasks(): void {
    // A refused reward was claimed already, by a request whose answer was lost.
    this.addRequest(core.doAchievementGet, this.achievementGetCallback, { refused: () => this.doMission() });
    this.addRequest(mission.achievementInfo, this.achievementInfoCallback);
    this.addRequest(core.doGuideReward, this.guideRewardCallback, { refused: () => this.doGuideInfo() });
    this.addRequest(core.doGuiComplete, (_, { step }) => this.guideCompleted(step));
    this.addRequest(core.doGetTarget, this.getTargetCallback);
    this.addRequest(core.doGetTargetReward, this.getTargetRewardCallback);
    this.addRequest(core.doGetUpgradeBuild, this.upgradeBuildCallback);
  },

  doMission(): void {
    this.request(core.doMission);
  },
  missionCallback(reply: TaskInfoResponse): void {
    reply.values.sort(byId);
    reply.actives.sort(byId);
    this.stateSort(reply.values);
    DataManager.taskInfo = reply;
    this.dispatchEvent("GmissionUpSuccessEvent");
  },

  /** Puts what can be claimed first and what was claimed last, there in reverse order. */
  stateSort(list: { state: number }[]): void {
    const { Ready, Claimed } = ClaimState;
    const claimable = list.filter((it) => it.state === Ready);
    const open = list.filter((it) => it.state !== Ready && it.state !== Claimed);
    const claimed = list.filter((it) => it.state === Claimed).reverse();
    list.splice(0, list.length, ...claimable, ...open, ...claimed);
  },

  /** Claims one daily task, or with 0 every one that is done. */
  doAchievementGet(id: number): void {
    this.request(core.doAchievementGet, new TaskNormalGetRequest({ id }));
  },
  achievementGetCallback({ active, values }: TaskNormalGetResponse, { id }: TaskNormalGetRequest): void {
    const tasks = DataManager.taskInfo;
    if (tasks) {
      tasks.active = active;
      if (id === 0) {
        for (const task of tasks.values) if (task.state === ClaimState.Ready) task.state = ClaimState.Claimed;
        this.stateSort(tasks.values);
      } else {
        const claimed = tasks.values.filter((it) => it.id === id);
        for (const task of claimed) task.state = ClaimState.Claimed;
        tasks.values = [...tasks.values.filter((it) => it.id !== id), ...claimed];
      }
      for (const chest of tasks.actives) {
        if (chest.id <= active && chest.state === ClaimState.NotYet) chest.state = ClaimState.Ready;
      }
    }
    hooks.rewards(values, text("mission_mrrw"), text("mission_jl"));
    this.dispatchEvent("GachievementGetUpSuccessEvent");
    this.doAchievementInfo();
  },

  /** Asked after every claim: only the server knows what else has been reached, and with it whether the red dot stays. */
  doAchievementInfo(): void {
    this.request(mission.achievementInfo);
  },
  achievementInfoCallback({ values }: AchievementInfoResponse): void {
    values.sort(byId);
    this.stateSort(values);
    this.achievements = values;
    const tasks = DataManager.taskInfo;
    const isLit = [tasks?.values, tasks?.actives, values].some((it) => hasReward(it));
    this.redChange(RedSlot.DailyTasks, Number(isLit));
    this.dispatchEvent("achievementsLoaded");
  },

  /** A daily task's state has changed. */
  isMissionState(id: number, state: number): void {
    const tasks = DataManager.taskInfo?.values;
    const task = tasks?.find((it) => it.id === id);
    if (!tasks || !task) return;
    task.state = state;
    this.stateSort(tasks);
  },

  doGuideInfo(): void {
    this.request(core.doGuideInfo);
  },
  guideInfoCallback(reply: GuideInfoResponse): void {
    DataManager.guide = reply;
    this.dispatchEvent("GetGuideInfoSuccess");
  },

  /** Stores the progress of a tutorial task. The server may list a task only once it has begun. */
  stepId(step: number, state: number, progress?: number): void {
    const tasks = DataManager.guide?.values ?? [];
    const task = tasks.find((it) => it.id === step);
    if (task) Object.assign(task, { state, pro: progress ?? task.pro });
    else if (DataManager.getJsonItem("JsonGuideNews", step))
      tasks.push(new GuideValue({ id: step, state, pro: progress }));
  },

  doGuideReward(step: number): void {
    this.request(core.doGuideReward, new GuideRewardRequest({ step }));
  },
  guideRewardCallback({ values }: GuideRewardResponse, { step }: GuideRewardRequest): void {
    this.stepId(step, ClaimState.Claimed);
    hooks.rewards(values, text("guide_rewardtitlelabel"), text("guide_getrewardlabel"));
    this.dispatchEvent("GetGuideRewardSuccess");
  },

  /** Reports a tutorial task whose completion only the client can detect. */
  doGuiComplete(step: number): void {
    this.request(core.doGuiComplete, new GuideCompleteRequest({ step }));
  },
  guideCompleted(step: number): void {
    // A guide can be repeated, but is rewarded once.
    const isClaimed = DataManager.guide?.values.some((it) => it.id === step && it.state === ClaimState.Claimed);
    if (!isClaimed) this.stepId(step, ClaimState.Ready);
    this.dispatchEvent("GetGuideInfoTuisong");
  },

  /** Asks for the targets of an officer's rank. */
  doGetTarget(level: number): void {
    this.request(core.doGetTarget, new TownTaskInfoRequest({ level }));
  },
  getTargetCallback({ taskValue }: TownTaskInfoResponse): void {
    this.targetArr = taskValue;
    this.dispatchEvent("TownTaskSuccessEvent");
  },

  doGetTargetReward(fieldId: number): void {
    this.request(core.doGetTargetReward, new GetOfficerTaskRewRequest({ fieldId }));
  },
  getTargetRewardCallback({ values }: GetOfficerTaskRewResponse, { fieldId }: GetOfficerTaskRewRequest): void {
    for (const target of this.targetArr) if (target.id === fieldId) target.state = ClaimState.Claimed;
    this.dispatchEvent("TownTaskRewardSuccessEvent", values);
  },

  /** Asks for promotion to the next officer's rank: (1, 0). */
  doGetUpgradeBuild(buildType: number, houseType: number): void {
    this.request(core.doGetUpgradeBuild, new UpgradeBuildRequest({ buildType, houseType }));
  },
  upgradeBuildCallback({ values }: UpgradeBuildResponse): void {
    DataManager.officerLevel++;
    this.dispatchEvent("getUpgradeBuildSuccessEvent", values);
  },
});
