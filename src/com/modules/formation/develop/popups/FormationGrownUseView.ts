import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { sumOf } from "@com/utils/lists.ts";
import { FormationGrownUseViewUI } from "@generated/ui/formation/develop/FormationGrownUseViewUI.ts";
import type { GrowthRow } from "../parts/GrowthRow.ts";
import { statKeys } from "../parts/StatTable.ts";

const held = (): number => DataManager.getDirectByIdNum(ResourceType.HeroGrownItemId);

/** Distributes growth items over a hero's six attributes. */
export class FormationGrownUseView extends popup("FormationGrownUseView", FormationGrownUseViewUI, {
  module: "Formation",
}) {
  readonly #rows = [this.Row1, this.Row2, this.Row3, this.Row4, this.Row5, this.Row6];

  constructor() {
    super();
    for (const [i, row] of this.#rows.entries()) {
      row.Caption.text = text(`common_${statKeys[i]}label`);
      this.listen(row, "wanted", (count) => this.#allot(row, count));
    }
    this.listen(GlobalModel.instance, ["UpdatePushResources", "belongingsChanged"], this.#showHeld);
  }

  onShow(heroPid: number): void {
    this.onTap(this.BtnUse, () => this.#use(heroPid));
    this.#reset();
  }

  get #sum(): number {
    return sumOf(this.#rows.map((it) => it.count));
  }

  #reset(): void {
    for (const row of this.#rows) row.count = 0;
    this.#showHeld();
  }

  #showHeld(): void {
    for (const row of this.#rows) row.Slider.max = held();
    this.Num.amount = Math.max(0, held() - this.#sum);
  }

  #allot(row: GrowthRow, count: number): void {
    const fits = count >= 0 && (count < row.count || this.#sum - row.count + count <= held());
    // Setting it again also moves the slider back.
    row.count = fits ? count : row.count;
    this.#showHeld();
  }

  #use(heroPid: number): void {
    if (this.#sum <= 0) {
      LabelAlert.Show(text("formation_nogrownitemlabel"));
    } else if (this.#sum > held()) {
      LabelAlert.Show(text("formation_grownitemenoughlabel"));
      this.#reset();
    } else {
      this.model.doHeroGrownUp(heroPid, this.#rows.map((it) => it.count).join(","));
      this.close();
    }
  }
}
