import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { DailyTreasureInterfacePopupUI } from "@generated/ui/dailyTreasure/DailyTreasureInterfacePopupUI.ts";
import { buyAttempts, showHeader } from "./attempts.ts";
import { DailyTreasureInterfaceRender } from "./DailyTreasureInterfaceRender.ts";
import { recordEvents } from "./DailyTreasureModel.ts";
import { difficultiesOf, vipPurchases } from "./dungeons.ts";

const waitingSteps = [
  TutorialStep.TreasureSilverDetail,
  TutorialStep.TreasureSoulDetail,
  TutorialStep.TreasureAdvanceDetail,
  TutorialStep.TreasureRefineDetail,
  TutorialStep.TreasureStarDetail,
];

/** One type of dungeon by itself, with what a higher VIP level would add. */
export class DailyTreasureInterfacePopup extends popup("DailyTreasureInterfacePopup", DailyTreasureInterfacePopupUI, {
  module: "DailyTreasure",
  layer: "top",
  effect: false,
}) {
  /** `popupList` with the type of its cells; the tutorial points at their buttons. */
  readonly rows = this.popupList.of(DailyTreasureInterfaceRender, { setUp: (cell) => cell.settle(this.model) });
  /** The attempts that are left. */
  num = 0;
  #type = 0;

  onShow(type: number): void {
    if (!this.model.recordOf(type)) {
      this.close();
      return;
    }
    this.#type = type;
    this.onTap(this.Increases, () => buyAttempts(this.model, type, vipPurchases(type)));
    this.Recharge.visible = GameConfig.isPay;
    this.onTap(this.Recharge, () => openPopup("RechargePopup"));
    this.listen(this.model, ["fukumotoListUpSuccessEvent", ...recordEvents], this.commitData);
    this.commitData();
    if (isTutorialAt(...waitingSteps)) hooks.tutorial.advance();
    else hooks.tutorial.hide();
  }

  override commitData(): void {
    const record = this.model.recordOf(this.#type);
    if (!record) return;
    this.num = record.cnum;
    showHeader(this, record);
    this.rows.array = difficultiesOf(record);
    this.VipPurchase.text = vipPurchases(this.#type);
  }
}
