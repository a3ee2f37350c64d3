import { text } from "@com/component/helper/StringHelper.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { Tier } from "@com/modules/controls/rewards/TierList.ts";
import type { TaskValue } from "@generated/proto/com/data/vo/player.ts";
import { TargetShowViewUI } from "@generated/ui/controls/progress/TargetShowViewUI.ts";
import { jumpToGoal } from "./goalJumps.ts";
import { PlotPopup } from "./PlotPopup.ts";
import { rankOf, writeRank } from "./ranks.ts";

/** Ends the wait for a promotion, which outlasts the panel. */
let stopWaiting = (): void => {};

/** The player's rank as an officer, the four goals that lead to the next one, and the promotion. */
export class TargetShowView extends popup("TargetShowView", TargetShowViewUI, { effect: false }) {
  /** Null until the server has told them: those that the model holds may be an earlier rank's. */
  #goals: TaskValue[] | null = null;

  constructor() {
    super();
    const global = GlobalModel.instance;
    this.onTap(this.Promote, this.#promote);
    this.listen(global, ["TownTaskSuccessEvent", "TownTaskRewardSuccessEvent"], this.#showGoals);
    this.watch(global, "outdated", () => global.doGetTarget(DataManager.officerLevel));
  }

  onShow(): void {
    const next = rankOf(DataManager.officerLevel + 1);
    writeRank(this.CurrentPositionName, rankOf(DataManager.officerLevel));
    writeRank(this.PositionName, next);
    this.Next.visible = this.Promote.visible = next !== null;
    if (!next) this.Goals.emptyKey = "progress_toprank";
    this.tween(Object.assign(this.Frame, { alpha: 0, bottom: -400 }), { alpha: 1, bottom: 100 }, 500, {
      ease: "strongOut",
    });
  }

  #showGoals(): void {
    this.#goals = GlobalModel.instance.targetArr.toSorted((a, b) => a.id - b.id);
    this.Goals.show(this.Next.visible ? this.#goals.flatMap((it) => this.#tierOf(it)) : []);
    this.Goals.enterOnce();
    this.Promote.unlit = !this.#isDone;
  }

  #tierOf({ id, pro, state }: TaskValue): Tier[] {
    const goal = DataManager.getJsonItem("JsonTargetTask", id);
    if (!goal) return [];
    const go = (): void => {
      this.close();
      jumpToGoal(goal);
    };
    return [
      {
        title: goal.task_info,
        rewards: goal.reward ?? "",
        state,
        progress: [Math.min(pro, goal.limit_1), goal.limit_1],
        ready: text("target_receive"),
        onClaim: () => GlobalModel.instance.doGetTargetReward(id),
        onGo: goal.jump_name ? go : undefined,
      },
    ];
  }

  get #isDone(): boolean {
    return this.#goals?.every((it) => it.state !== ClaimState.NotYet) ?? false;
  }

  #promote(): void {
    if (this.#isDone) {
      stopWaiting();
      if (this.#goals?.every((it) => it.state === ClaimState.Claimed)) {
        stopWaiting = GlobalModel.instance.subscribe("getUpgradeBuildSuccessEvent", onUpgrade);
      }
      GlobalModel.instance.doGetUpgradeBuild(1, 0);
      this.close();
    } else {
      LabelAlert.Show(text("target_incomplete"));
    }
    advanceTutorialAt(TutorialStep.PromotionPress);
  }
}

/** Where the promotion brings rewards, the story follows their popup. */
function onUpgrade(rewards: readonly unknown[]): void {
  stopWaiting();
  if (rewards.length === 0) PlotPopup.Show([2, DataManager.officerLevel]);
}
