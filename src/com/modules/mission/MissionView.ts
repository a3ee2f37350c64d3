import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { hasReward } from "@com/global/areas/tasks.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { RewardDisplayPopup } from "@com/modules/controls/rewards/RewardDisplayPopup.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import type { TaskActiveValue } from "@generated/proto/com/data/vo/mission.ts";
import type { AchievementValue } from "@generated/proto/com/modules/mission/data/vo.ts";
import { MissionModuleUI } from "@generated/ui/mission/MissionModuleUI.ts";
import { type MissionModel, stageOf } from "./MissionModel.ts";
import { dailyTasks, MissionRender } from "./MissionRender.ts";

const Page = { Daily: 0, Achievements: 1 } as const;

/** The daily tasks under their chests, and the achievements, on two tabs. */
export class MissionView extends MissionModuleUI {
  declare readonly model: MissionModel;
  readonly #tasks = this.MissList.of(MissionRender, {
    // The tutorial locks the list while it points at a row.
    select: () => (this.MissList.scrollEnable = true),
  });
  /** The list in front has yet to play its entrance. */
  #isEntering = true;
  /** The daily tasks have been told since the screen was opened. */
  #hasTasks = false;

  override initialize(): void {
    const global = GlobalModel.instance;
    this.BatTab.selectHandler = () => {
      this.#turn();
      if (this.Waiting.visible) global.doMission();
    };
    this.onTap(this.OneButtonAward, this.#claimAll);
    this.listen(this, "display", this.#enter);
    this.listen(global, "outdated", () => global.doMission());
    this.listen(global, "GmissionUpSuccessEvent", () => {
      this.#hasTasks = true;
      this.commitData();
      global.doAchievementInfo();
    });
    // The red dot of a task that is done comes with its new state.
    this.listen(global, ["playerLevelUp", "achievementsLoaded", "TypeRedDisplay"], this.commitData);
    this.listen(global, "GachievementGetUpSuccessEvent", () => {
      this.commitData();
      // What can be claimed next stands first.
      this.MissList.scrollTo(0);
    });
    this.listen(global, "achievementsLoaded", () => advanceTutorialAt(TutorialStep.MissionOpen));
  }

  override commitData(): void {
    const { taskInfo } = DataManager;
    const { achievements } = GlobalModel.instance;
    const tasks = this.#hasTasks && this.#isDaily ? taskInfo : null;
    const lines = this.#isDaily ? null : achievements;
    this.MissBox.visible = tasks !== null;
    this.MissBox1.visible = lines !== null;
    if (!tasks && !lines) return;
    this.Waiting.visible = false;
    if (tasks) this.#showDaily(tasks.active, tasks.actives);
    if (lines) this.MissList1.show(lines.flatMap((it) => this.#tierOf(it)));
    if (this.#isEntering && this.#isDaily) {
      this.MissList.scrollTo(0);
      ControlsHelper.startListAnimation(this.MissList, 1);
    } else if (this.#isEntering) this.MissList1.enter();
    this.#isEntering = false;

    this.DailyRed.visible = hasReward(taskInfo?.values) || hasReward(taskInfo?.actives);
    this.AchievementRed.visible = hasReward(achievements ?? []);
    this.OneButtonAward.unlit = !this.#hasClaim;
  }

  get #isDaily(): boolean {
    return this.BatTab.selectedIndex === Page.Daily;
  }

  /** Whether the page on show has something to claim, besides the chests. */
  get #hasClaim(): boolean {
    return hasReward((this.#isDaily ? DataManager.taskInfo?.values : GlobalModel.instance.achievements) ?? []);
  }

  #enter(): void {
    GlobalModel.instance.achievements = null;
    this.#hasTasks = false;
    this.DailyRed.visible = this.AchievementRed.visible = false;
    this.BatTab.selectedIndex = Page.Daily;
    this.#turn();
    GlobalModel.instance.doMission();
  }

  #turn(): void {
    this.#isEntering = true;
    this.Waiting.wait();
    this.commitData();
  }

  #showDaily(points: number, chests: readonly TaskActiveValue[]): void {
    this.ProgressText.text = text("mission_CurrentActivity", points);
    this.ActivityProgressBar.show(
      text("mission_activity"),
      points,
      chests.map((chest) => ({ need: chest.id, state: chest.state, onTap: () => this.#previewChest(chest) })),
    );
    this.#tasks.array = dailyTasks();
  }

  #previewChest({ id, state }: TaskActiveValue): void {
    RewardDisplayPopup.Show({
      title: text("mission_jdjl"),
      rewards: DataManager.getJsonItem("JsonEverydayTaskGift", id)?.vitality_reward ?? null,
      state,
      ready: text("puList_lq"),
      notYet: text("puList_wdc"),
      claimed: text("puList_ylq"),
      onClose: (claim) => claim && this.model.doTaskNormalGet(id),
    });
  }

  /** A line that the table doesn't know gets no row. */
  #tierOf(line: AchievementValue): Tier[] {
    const stage = stageOf(line);
    if (!stage) return [];
    const goal = StringHelper.stringFormat(stage.desc, [stage.reach_times]);
    return [
      {
        title: text("mission_stage", stage.achievement_name, goal),
        rewards: stage.reach_ac_rewards,
        state: line.state,
        ready: text("mission_ReceiveAPrize"),
        onClaim: () => line.state === ClaimState.Ready && this.model.doTaskActiveGet(line.id),
      },
    ];
  }

  #claimAll(): void {
    if (this.Waiting.visible) return;
    if (!this.#hasClaim) {
      LabelAlert.Show(text(this.#isDaily ? "mission_mrrwlq" : "mission_cjrwlq"));
    } else if (this.#isDaily) GlobalModel.instance.doAchievementGet(0);
    else this.model.doTaskActiveGet(0);
  }
}
