import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { mission } from "@com/server/operations/welfare.ts";
import {
  AchievementGetRequest,
  type AchievementGetResponse,
  type AchievementInfoResponse,
  type AchievementValue,
  TaskActiveGetRequest,
  type TaskActiveGetResponse,
} from "@generated/proto/com/modules/mission/data/vo.ts";

type MissionEvents = {
  /** The achievements have come. */
  loaded: [];
  failed: [];
  /** A chest was claimed. */
  claimed: [];
};

/** The table row of the stage at which a line of achievements stands. */
export function stageOf({ id, num }: AchievementValue) {
  const first = DataManager.getRows("JsonAchievement").find((it) => it.ac_id === id)?.ac_id_a;
  return first === undefined ? null : DataManager.getJsonItem("JsonAchievement", first + num - 1);
}

/** The achievements, and the claims of chests. The daily tasks belong to `GlobalModel`: the home screen shows them too. */
export class MissionModel extends Model<MissionEvents> {
  achievement: AchievementInfoResponse | null = null;

  override initialize(): void {
    this.addRequest(mission.taskNormalGet, this.taskNormalGetCallback);
    this.addRequest(mission.achievementInfo, this.achievementInfoCallback, {
      refused: () => this.dispatchEvent("failed"),
    });
    this.addRequest(mission.taskActiveGet, this.taskActiveGetCallback);
  }

  /** Claims the chest that opens at this many activity points. */
  doTaskNormalGet(id: number): void {
    this.request(mission.taskNormalGet, new TaskActiveGetRequest({ id }));
  }
  taskNormalGetCallback({ values }: TaskActiveGetResponse, { id }: TaskActiveGetRequest): void {
    const chest = DataManager.taskInfo?.actives.find((it) => it.id === id);
    if (chest) chest.state = ClaimState.Claimed;
    hooks.rewards(values, text("mission_mrrw"), text("mission_jl"));
    this.dispatchEvent("claimed");
  }

  doAchievementInfo(): void {
    this.request(mission.achievementInfo);
  }
  achievementInfoCallback(reply: AchievementInfoResponse): void {
    reply.values.sort((a, b) => a.id - b.id);
    GlobalModel.instance.stateSort(reply.values);
    this.achievement = reply;
    this.dispatchEvent("loaded");
  }

  /** Claims a line's present stage, or with 0 every one that is reached. */
  doTaskActiveGet(id: number): void {
    this.request(mission.taskActiveGet, new AchievementGetRequest({ id }));
  }
  taskActiveGetCallback({ values }: AchievementGetResponse, { id }: AchievementGetRequest): void {
    const line = this.achievement?.values.find((it) => it.id === id);
    if (line) line.state = ClaimState.Claimed;
    hooks.rewards(values, text("mission_cjrw"), text("mission_jl"));
    // Only the server knows whether the next stages are reached.
    this.doAchievementInfo();
  }

  clean(): void {
    this.achievement = null;
  }
}
