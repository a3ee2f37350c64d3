import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { Training } from "@com/global/formation/trainingRules.ts";
import { ExplainPopup } from "@com/modules/controls/alerts/ExplainPopup.ts";
import { readNumbers } from "@com/utils/lists.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { GrowthPanelUI } from "@generated/ui/formation/develop/GrowthPanelUI.ts";
import { canTrainNow, followHero } from "../heroChanges.ts";
import type { FormationModel } from "../model.ts";
import { FormationGrownUseView } from "../popups/FormationGrownUseView.ts";

/** What the growth tab and page share: the radar, the growth items, and the dialog that spends them. */
export class GrowthPanel extends GrowthPanelUI<HeroInfo | null> {
  declare readonly model: FormationModel;
  /** The hero for which the dialog was last opened. */
  #fed = 0;

  override initialize(): void {
    this.onTap(this.BtnUse, this.use);
    this.onTap(this.Tshi, () => ExplainPopup.Show("formation_czgsinfo"));
    followHero(this, this.model);
    this.listen(this.model, "heroGrownUpSuccessEvent", () => {
      if (this.#fed === this.Data?.heroValue?.pid) void this.Hero.celebrate("ubo_growing_up");
    });
  }

  override commitData(): void {
    const hero = this.Data?.heroValue;
    const held = DataManager.getDirectByIdNum(ResourceType.HeroGrownItemId);
    this.Hero.Data = this.Data;
    this.GrownImg.calulatePoly(readNumbers(hero?.basevalue), readNumbers(hero?.grownvalue));
    this.MaterialNum.amount = held;
    if (held <= 0) this.MaterialNum.label.color = ColorHelper.RedString;
    this.Red.visible = canTrainNow(Training.Grown, this.Data);
  }

  protected use(): void {
    this.#fed = this.Data?.heroValue?.pid ?? 0;
    if (this.#fed > 0) FormationGrownUseView.Show(this.#fed);
  }
}
