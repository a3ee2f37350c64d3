import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { StringHelper, type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { clamp } from "@com/utils/Mathf.ts";
import type { ExpeditionTaskInfo } from "@generated/proto/com/modules/expedition/data/vo.ts";
import { ExpeditionListRenderUI } from "@generated/ui/expedition/ExpeditionListRenderUI.ts";
import { kindOf, speedUpPrice, TaskState } from "./ExpeditionConst.ts";

const EMBLEMS = 6;
/** The main button of each state: its label, its picture and the label's colour. */
const buttons: Record<number, [TextKey, string, string]> = {
  [TaskState.Offered]: ["expedition_accept", "btn_gold", "#5b2f0c"],
  [TaskState.Finished]: ["expedition_complete", "btn_green", "#f2ffe0"],
  [TaskState.Ended]: ["expedition_end", "btn_gold", "#e2ddd2"],
};

/** One task of the board. */
export class ExpeditionListRender extends ExpeditionListRenderUI<ExpeditionTaskInfo> {
  constructor() {
    super();
    this.Price.payer = this.Accelerate;
  }

  draw(secondsLeft: number): void {
    const { taskId, state } = this.Data;
    const kind = kindOf(taskId);
    for (const child of this.children) child.visible = kind !== null || child === this.Frame;
    if (!kind) return;
    const [label, skin, color] = buttons[state] ?? [];
    this.Emblem.skin = GameConfig.getSpritePath("Expedition", `task_${clamp(kind.quality, 1, EMBLEMS)}`);
    this.Name.text = kind.name;
    this.Name.color = ColorHelper.GetColorStr(kind.quality);
    this.RewardList.show(kind.rewards);
    this.Duration.text = text("expedition_time") + StringHelper.formatTime1(kind.need_time);
    this.ConsumeNum.text = kind.need_stamina;
    this.Duration.visible = this.ConsumeFrame.visible = state === TaskState.Offered;
    this.Accelerate.visible = this.PriceFrame.visible = state === TaskState.Running;
    this.ProgressBarValue.visible = state !== TaskState.Offered;
    this.ProgressBarValue.value = 1;
    this.TimeRemaining.text = label && text(label);
    this.Complete.visible = label !== undefined;
    this.Complete.disabled = state === TaskState.Ended;
    if (label && skin) {
      this.Complete.label = text(label);
      this.Complete.labelColors = `${color},${color},${color}`;
      this.Complete.skin = GameConfig.getImagePath("Common", skin);
    }
    this.showTime(secondsLeft);
  }

  /** The progress of a running task, and what it costs to finish it now. */
  showTime(secondsLeft: number): void {
    const kind = this.Data.state === TaskState.Running && kindOf(this.Data.taskId);
    if (!kind) return;
    const price = speedUpPrice(kind.gold, secondsLeft);
    this.ProgressBarValue.value = 1 - secondsLeft / Math.max(1, kind.need_time);
    this.TimeRemaining.text = StringHelper.formatTime1(secondsLeft);
    this.OtherConsumeNum.text = price > 0 ? `${text("shop_diamonds")}:` : text("expedition_free");
    this.Price.amount = price;
    this.Price.visible = price > 0;
  }
}
