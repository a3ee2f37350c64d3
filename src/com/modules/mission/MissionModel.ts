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
  type AchievementValue,
  TaskActiveGetRequest,
  type TaskActiveGetResponse,
} from "@generated/proto/com/modules/mission/data/vo.ts";

/** The table row of the stage at which a line of achievements stands. */
export function stageOf({ id, num }: AchievementValue) {
  const first = DataManager.getRows("JsonAchievement").find((it) => it.ac_id === id)?.ac_id_a;
  return first === undefined ? null : DataManager.getJsonItem("JsonAchievement", first + num - 1);
}

/** Claims chests and achievements. What there is belongs to `GlobalModel`: the home screen shows it, too. */
export class MissionModel extends Model {
  override initialize(): void {
    this.addRequest(mission.taskNormalGet, this.taskNormalGetCallback);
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
    GlobalModel.instance.doAchievementInfo();
  }

  /** Claims a line's present stage, or with 0 every one that is reached. */
  doTaskActiveGet(id: number): void {
    this.request(mission.taskActiveGet, new AchievementGetRequest({ id }));
  }
  taskActiveGetCallback({ values }: AchievementGetResponse, { id }: AchievementGetRequest): void {
    const line = GlobalModel.instance.achievements?.find((it) => it.id === id);
    if (line) line.state = ClaimState.Claimed;
    hooks.rewards(values, text("mission_cjrw"), text("mission_jl"));
    GlobalModel.instance.doAchievementInfo();
  }
}
