import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { TOP_VIP } from "@com/modules/controls/people/Person.ts";
import { DailyTreasureModuleUI } from "@generated/ui/dailyTreasure/DailyTreasureModuleUI.ts";
import { buyAttempts, showHeader } from "./attempts.ts";
import { DailyTreasureButtonRender } from "./DailyTreasureButtonRender.ts";
import { DailyTreasureInterfacePopup } from "./DailyTreasureInterfacePopup.ts";
import { DailyTreasureInterfaceRender } from "./DailyTreasureInterfaceRender.ts";
import { type DailyTreasureModel, recordEvents } from "./DailyTreasureModel.ts";
import { difficultiesOf, inTabOrder, tabLevelOf } from "./dungeons.ts";

/** A tab for each type of dungeon, and the difficulties of the selected one. */
export class DailyTreasureView extends DailyTreasureModuleUI {
  declare readonly model: DailyTreasureModel;
  #type = 0;
  readonly #tabs = this.dailyList.of(DailyTreasureButtonRender, {
    render: (cell) => cell.draw(cell.Data.type === this.#type),
    tap: ({ type }) => this.#select(type),
  });
  readonly #rows = this.popupList.of(DailyTreasureInterfaceRender, { setUp: (cell) => cell.settle(this.model) });

  override initialize(): void {
    this.onTap([this.Increases, this.RemainingTimesToday], () =>
      buyAttempts(this.model, this.#type, text("dailyTreasure_tsvip"), TOP_VIP),
    );
    this.onTap(this.Details, () => this.openInterface(this.#type));
    // Opening the hub while it is open closes it.
    this.onTap(this.daileClose, () => ModuleManager.openByClass("Play"));
    this.listen(this.model, "fukumotoListUpSuccessEvent", this.commitData);
    this.listen(this.model, recordEvents, this.#showType);
    this.listen(this, "display", () => {
      this.#type = 0;
      if (this.model.dailyTreasureArray.length > 0) this.commitData();
      ControlsHelper.enterList(this.#tabs);
    });
  }

  /** The type of dungeon whose tab is selected. */
  get type(): number {
    return this.#type;
  }

  get upDailyTreasurePopup(): DailyTreasureInterfacePopup | null {
    return DailyTreasureInterfacePopup.current();
  }

  /** The tab that the player has selected stays so. */
  override commitData(): void {
    if (this.#type) this.#showType();
    else this.#open(inTabOrder(this.model.dailyTreasureArray)[0]?.type ?? 0);
  }

  openInterface(type: number): void {
    DailyTreasureInterfacePopup.Show(type);
  }

  #select(type: number): void {
    const level = tabLevelOf(type);
    if (DataManager.userValue.level < level) {
      LabelAlert.Show(text("等级不足{0}级", level));
      return;
    }
    this.#open(type);
  }

  #open(type: number): void {
    this.#type = type;
    this.#showType();
    ControlsHelper.startListAnimation(this.#rows, 1);
  }

  #showType(): void {
    const record = this.model.recordOf(this.#type);
    this.#tabs.array = inTabOrder(this.model.dailyTreasureArray);
    this.Dungeon.visible = Boolean(record);
    this.Nothing.visible = !record;
    if (!record) return;
    showHeader(this, record);
    this.#rows.array = difficultiesOf(record);
  }
}
