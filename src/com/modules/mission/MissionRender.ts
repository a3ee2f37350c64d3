import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { readRewards } from "@com/component/helper/rewardString.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import type { TaskValue } from "@generated/proto/com/data/vo/mission.ts";
import { MissionRenderUI } from "@generated/ui/mission/MissionRenderUI.ts";

export interface DailyTask {
  task: TaskValue;
  row: Row<"JsonEverydayTask">;
}

const isLocked = ({ row }: DailyTask): boolean => row.level_limit > DataManager.userValue.level;

function groupOf(it: DailyTask): number {
  if (it.task.state === ClaimState.Ready) return 0;
  if (it.task.state === ClaimState.Claimed) return 3;
  return isLocked(it) ? 2 : 1;
}

/** Today's tasks as they are listed: claimable, open, locked by level, claimed. */
export const dailyTasks = (): DailyTask[] =>
  (DataManager.taskInfo?.values ?? [])
    .flatMap((task) => {
      const row = DataManager.getJsonItem("JsonEverydayTask", task.id);
      return row ? [{ task, row }] : [];
    })
    .sort((a, b) => groupOf(a) - groupOf(b));

/** A daily task: its button claims it, or leads to where it is done. */
export class MissionRender extends MissionRenderUI<DailyTask> {
  constructor() {
    super();
    this.ReceiveAPrize.notYet = text("mission_zwkf");
    this.ReceiveAPrize.ready = text("mission_ReceiveAPrize");
    this.onTap(this.ReceiveAPrize.Button, () => GlobalModel.instance.doAchievementGet(this.Data.task.id));
    this.onTap(this.BtnGo, this.#go);
  }

  #go(): void {
    const { module_name, module_type } = this.Data.row;
    // Some features open above the window, where the tasks would stay behind with their old counts.
    if (module_name) ModuleManager.CloseShowView();
    gotoModule(module_name, module_type);
  }

  override commitData(): void {
    const { task, row } = this.Data;
    const goal = row.mission_limit;
    // A push changes a task's state without its count.
    const isDone = task.pro === -1 || task.pro >= goal || task.state !== ClaimState.NotYet;
    const experience = (readRewards(row.get_exp)[0]?.num ?? 0) * DataManager.userValue.level;
    this.Frame.skin = GameConfig.getImagePath("Common", task.state === ClaimState.Ready ? "row_select" : "row");
    this.TextPrompt.text = row.mission_info;
    this.Activity.text = text("mission_PointActivity", row.main_reward);
    this.Experience.text = text("mission_experience", experience);
    this.RewardLook.show(row.minor_reward);
    this.NumberOfProgress.text = `${isDone ? goal : task.pro}/${goal}`;
    this.NumberOfProgress.color = isDone ? ColorHelper.GreenString : ColorHelper.RedString;
    this.BtnGo.visible = task.state === ClaimState.NotYet && !isLocked(this.Data);
    this.ReceiveAPrize.visible = !this.BtnGo.visible;
    this.ReceiveAPrize.state = task.state;
  }
}
