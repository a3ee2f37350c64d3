import type { TextKey } from "@com/component/helper/StringHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Row } from "@com/data/stores/tables.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { gotoModule } from "@com/modules/controls/jumps.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { continueTutorial } from "@com/modules/controls/tutorial/tutorialHook.ts";
import { Logger } from "@com/utils/Logger.ts";
import { noteChange, Tween, ViewPart } from "@engine";
import type { HomeScreen } from "./HomeScreen.ts";

/** From this level on there is no more advice. */
const ADVISED_UP_TO = 200;

/** How a home shows the panel. */
export interface GuideLook {
  /** Colours of the goal while a reward waits, and otherwise. */
  ready: string;
  plain: string;
  /** Where the handle stands and how it is turned, with the panel on the screen and slid out. */
  shown: { right: number; rotation: number };
  out: { right: number; rotation: number };
}

/** What the bubble says: a step of the tutorial or a daily task, with its reward ready or not. */
type Goal =
  | { kind: "unknown" | "nothing" }
  | { kind: "guideReward" | "guide" | "taskReward"; id: number }
  | { kind: "task"; row: Row<"JsonEverydayTask"> };

/** The rows of the tutorial that this panel may name, in the order of their ids. */
function guideRows(): Row<"JsonGuideNews">[] {
  const { level } = DataManager.userValue;
  return DataManager.getRows("JsonGuideNews").filter(
    (it) => it.oepn_level <= level && it.plot === 0 && it.isShow === 1,
  );
}

/** The bubble at the right edge that names the player's next goal, and leads there. */
export class GuidePanel extends ViewPart<HomeScreen> {
  goal: Goal = { kind: "unknown" };
  /** 1 on the screen, 2 slid out. */
  _guiType: 1 | 2 = 1;
  readonly #look: GuideLook;

  constructor(view: HomeScreen, look: GuideLook) {
    super(view);
    this.#look = look;
    this.onTap(view.BtnMap, this.onClickBtnMap);
    this.onTap(view.BtnGuideText, this.onBtnGuideText);
    this.onTap(view.BtnDetailed, () => openPopup("GuideListPopup"));
    this.watch(
      GlobalModel.instance,
      [
        "GetGuideRewardSuccess",
        "GetGuideInfoSuccess",
        "GetGuideInfoTuisong",
        "GachievementGetUpSuccessEvent",
        "GmissionUpSuccessEvent",
      ],
      this.onOpenGui,
    );
    this.watch(ModuleManager.windows, "changed", this.#followTasks);
    this.listen(GlobalModel.instance, ["battleFinish", "pricesOutdated"], this.#followTasks);
    this.every(1000, this.#continueTutorial);
  }

  #continueTutorial(): void {
    const isCovered = ModuleManager.showingWindow || CustomPopUpManager.dialogs.length > 0;
    if (!isCovered && !GlobalModel.instance.isBattle) continueTutorial();
  }

  /** The server announces a finished task, but not how far one has come: that is asked on every return to the home screen. */
  #followTasks(): void {
    const isTask = this.goal.kind === "task" || this.goal.kind === "taskReward" || this.goal.kind === "nothing";
    if (!ModuleManager.showingWindow && isTask) GlobalModel.instance.doMission();
  }

  onOpenGui(): void {
    const { kind } = this.goal;
    this.#findGoal();
    // Whoever taps on claims one reward after the other, but is led nowhere by that.
    if (this.goal.kind !== kind) noteChange(this.view.BtnGuideText);
  }

  /** Rewards first, the tutorial before the daily tasks. */
  #findGoal(): void {
    const guide = DataManager.guide?.values;
    this.goal = { kind: "unknown" };
    if (!guide) return;
    const rows = guideRows();
    const inState = (state: number) => (row: { id: number }) =>
      guide.some((it) => it.id === row.id && it.state === state);

    const ready = rows.findLast(inState(ClaimState.Ready));
    if (ready) {
      this.goal = { kind: "guideReward", id: ready.id };
      this.showGoal(ready.mission_desc, ready.pro_num, ready.pro_num, "guides_zywclj", true);
      return;
    }
    const open = rows.find(inState(ClaimState.NotYet));
    if (open) {
      const done = guide.find((it) => it.id === open.id)?.pro ?? 0;
      this.goal = { kind: "guide", id: open.id };
      this.showGoal(open.mission_desc, done, open.pro_num, "guides_kszy");
      return;
    }
    this.missionList();
  }

  missionList(): void {
    const tasks = DataManager.taskInfo?.values;
    if (!tasks) return;
    const rowOf = (id: number) => DataManager.getJsonItem("JsonEverydayTask", id);
    const ready = tasks.find((it) => it.state === ClaimState.Ready);
    const reward = ready && rowOf(ready.id);
    if (reward) {
      this.goal = { kind: "taskReward", id: ready.id };
      this.showGoal(reward.mission_info, reward.mission_limit, reward.mission_limit, "hangup_rcrwlq", true);
      return;
    }
    const { level } = DataManager.userValue;
    for (const task of tasks) {
      const row = task.state === ClaimState.NotYet ? rowOf(task.id) : null;
      if (!row || row.level_limit > level || row.isHangUp !== 1) continue;
      this.goal = { kind: "task", row };
      this.showGoal(row.mission_info, task.pro, row.mission_limit, "hangup_rcrwtext");
      return;
    }
    this.goal = { kind: "nothing" };
    this.highlight(false);
    this.view.GuideDesc.color = this.#look.plain;
    this.view.GuideDesc.text = text("hangup_zwzyhrw");
    this.view.GuideReward.text = "";
  }

  /** Rewards and steps of the tutorial bring the bubble back to the screen; a task to be done doesn't. */
  showGoal(says: string, done: number, target: number, hint: TextKey, hasReward = false): void {
    const goal = StringHelper.stringFormat("{0}({1}/{2})", [says, done, target]);
    this.view.GuideDesc.color = hasReward ? this.#look.ready : this.#look.plain;
    this.view.GuideDesc.text = goal;
    this.view.GuideReward.text = text(hint);
    this.highlight(hasReward);
    if (this._guiType === 2 && this.goal.kind !== "task") this.onClickBtnMap();
  }

  /** The frame that signals a reward. */
  highlight(on: boolean): void {
    this.view.AdminImg.visible = on;
    if (!on) this.view.ImgAdmin.stop();
    else if (!this.view.ImgAdmin.isPlaying) this.view.ImgAdmin.play();
  }

  onBtnGuideText(): void {
    const { goal } = this;
    if (goal.kind === "guideReward") {
      GlobalModel.instance.doGuideReward(goal.id);
    } else if (goal.kind === "guide") {
      Logger.log(`HangUp指引开始ID:${goal.id}`);
      hooks.tutorial.hide();
      void openPopup("GuidePopup", goal.id);
    } else if (goal.kind === "taskReward") {
      GlobalModel.instance.doAchievementGet(goal.id);
    } else if (goal.kind === "task") {
      gotoModule(goal.row.module_name, goal.row.module_type);
    } else if (goal.kind === "nothing" && DataManager.userValue.level < ADVISED_UP_TO) {
      void openPopup("BStrongerPopup", 1);
    }
  }

  /** Hides the panel beyond the edge, or brings it back. */
  onClickBtnMap(): void {
    const out = this._guiType === 1;
    this._guiType = out ? 2 : 1;
    const ease = "backOut";
    for (const part of [this.view.BtnMap, this.view.BtnGuideText, this.view.BtnDetailed, this.view.AdminImg])
      Tween.clear(part, "right");
    Tween.clear(this.view.BtnMap, "rotation");
    const { right, rotation } = out ? this.#look.out : this.#look.shown;
    this.tween(this.view.BtnMap, { right }, 250, { ease });
    this.tween(this.view.BtnMap, { rotation }, 500, { ease });
    for (const part of [this.view.BtnGuideText, this.view.BtnDetailed, this.view.AdminImg]) {
      this.tween(part, { right: out ? -250 : 0 }, 250, { ease });
    }
  }
}
