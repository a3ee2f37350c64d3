import { priceIn } from "@com/component/helper/prices.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { refuse } from "@com/modules/controls/alerts/refuse.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { noteChange } from "@engine";
import type { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { ExpeditionModuleUI } from "@generated/ui/expedition/ExpeditionModuleUI.ts";
import {
  GOOD_QUALITY,
  kindOf,
  MAX_STAMINA,
  Order,
  REFRESH_PRICE,
  speedUpPrice,
  TaskState,
  token,
} from "./ExpeditionConst.ts";
import { ExpeditionHeroSelectPopup } from "./ExpeditionHeroSelectPopup.ts";
import { ExpeditionListRender } from "./ExpeditionListRender.ts";
import type { ExpeditionModel } from "./ExpeditionModel.ts";
import { ExpeditionTipPopup } from "./ExpeditionTipPopup.ts";

const listOf = (tasks: readonly ExpeditionTaskInfo[]): string => tasks.map((it) => it.taskPid).join(",");
const tokensHeld = (): number => DataManager.getDirectById(token.id)?.num ?? 0;
const tell = (key: TextKey): void => void LabelAlert.Show(text(key));

/** In gold; nothing while a token pays for it, or when the table has no price. */
function refreshPrice(): number {
  if (tokensHeld() > 0) return 0;
  return priceIn(REFRESH_PRICE)?.num ?? 0;
}

/** The board: the stamina, the tasks, and the buttons that exchange or claim them all. */
export class ExpeditionView extends ExpeditionModuleUI {
  declare readonly model: ExpeditionModel;
  readonly #tasks = this.TaskList.of(ExpeditionListRender, {
    setUp: (cell) => {
      cell.onTap(cell.Complete, () => this.#complete(cell.Data));
      cell.onTap(cell.Accelerate, () => this.#accelerate(cell.Data));
      cell.every(1000, () => cell.Data && cell.showTime(this.model.secondsLeft(cell.Data)));
    },
    render: (cell) => cell.draw(this.model.secondsLeft(cell.Data)),
  });

  override initialize(): void {
    this.Token.show(token);
    this.RefreshCaption.text = `${text("shop_diamonds")}:`;
    this.onTap(this.Help, () => ExplainPopup.Show("expedition_info"));
    this.onTap(this.Refresh, this.#refresh);
    this.RefreshPrice.payer = this.Refresh;
    this.onTap(this.AllReward, this.#claimAll);
    this.watch(GlobalModel.instance, "outdated", () => this.model.doHeroExpedition());
    this.watch(
      this.model,
      [
        "getHeroExpeditionSuccesEvent",
        "getHeroExpeditionAcceptSuccesEvent",
        "getHeroExpeditionOperateSuccesEvent",
        "getTaskComplete",
      ],
      this.commitData,
    );
    this.listen(GlobalModel.instance, "belongingsChanged", this.#showTokens);
    // What has finished moves up, and another task comes under the finger.
    this.listen(this.model, "getTaskComplete", () => noteChange(this.TaskList));
    // Not left to the rows: a task also finishes while it is scrolled out of view.
    this.every(1000, () => this.model.taskComplete());
  }

  override commitData(): void {
    const { expeditionInfo: info, tasks } = this.model;
    this.ProgressBarNum.text = info ? `${info.staminaNum}/${MAX_STAMINA}` : "";
    this.ProgressBarValue.value = (info?.staminaNum ?? 0) / MAX_STAMINA;
    this.#tasks.array = tasks;
    this.None.visible = info !== null && tasks.length === 0;
    this.AllReward.unlit = this.model.tasksIn(TaskState.Finished).length === 0;
    this.#showTokens();
  }

  #showTokens(): void {
    this.Num.text = tokensHeld();
    this.Num.color = tokensHeld() > 0 ? "#00ff00" : "#ff5c5a";
    this.RefreshPrice.amount = refreshPrice();
    this.RefreshCost.visible = this.RefreshPrice.amount > 0;
  }

  #complete(task: ExpeditionTaskInfo): void {
    if (task.state === TaskState.Offered) this.#accept(task);
    else if (task.state === TaskState.Finished) this.model.doHeroExpeditionOperate(Order.Claim, task.taskPid);
  }

  #accept({ taskPid, taskId }: ExpeditionTaskInfo): void {
    const { expeditionInfo: info, taskNum } = this.model;
    const kind = kindOf(taskId);
    if (!kind || !info) return;
    if (info.staminaNum <= kind.need_stamina) refuse("expedition_insufficient");
    else if (taskNum >= info.taskNumLimit) refuse("expedition_tasklimit");
    else ExpeditionHeroSelectPopup.Show(taskPid, taskId);
  }

  #accelerate(task: ExpeditionTaskInfo): void {
    const kind = kindOf(task.taskId);
    if (kind && UseItemAlert.CheckShow(UseItemAlert.GOLD, speedUpPrice(kind.gold, this.model.secondsLeft(task)))) {
      this.model.doHeroExpeditionOperate(Order.Claim, task.taskPid);
    }
  }

  #refresh(): void {
    if (!this.model.expeditionInfo) {
      refuse("list_waiting");
      return;
    }
    const offers = this.model.tasksIn(TaskState.Offered);
    const kinds = offers.map((it) => kindOf(it.taskId));
    const hasGoodOffer = kinds.some((it) => it && it.quality >= GOOD_QUALITY);
    // An offer of an unknown kind may be a good one, and is not discarded unasked.
    if (!hasGoodOffer && kinds.includes(null)) return;
    if (!UseItemAlert.CheckShow(UseItemAlert.GOLD, refreshPrice())) return;
    if (hasGoodOffer) ExpeditionTipPopup.Show(listOf(offers), refreshPrice());
    else this.model.doHeroExpeditionOperate(Order.Refresh, 0, "", listOf(offers));
  }

  #claimAll(): void {
    const finished = this.model.tasksIn(TaskState.Finished);
    if (finished.length === 0) tell("expedition_nonetask");
    else this.model.doHeroExpeditionOperate(Order.ClaimAll, 0, listOf(finished));
  }
}
