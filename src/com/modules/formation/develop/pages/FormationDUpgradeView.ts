import { numberedText, text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { HeroLevelUpResponse } from "@generated/proto/com/data/vo/hero.ts";
import { LevelPanel } from "../panels/LevelPanel.ts";

/** The level page: one button, which asks for five levels. */
export class FormationDUpgradeView extends LevelPanel {
  constructor() {
    super();
    this.Hero.isDevelop = true;
    this.Stats.isShort = true;
    this.upOneBtn.visible = false;
    this.Material.text = text("formation_xhwjjy");
    this.MaterialNum.mode = "need";
    this.onTap(this.upFiveBtn, this.#press);
  }

  override commitData(): void {
    super.commitData();
    const hero = this.Data?.heroValue;
    const row = hero && DataManager.getJsonItem("JsonHero", hero.id);
    this.Level.text = text("formation_dengjilevel", hero?.level ?? 0);
    this.Position.text = row ? numberedText("common_herotypelabeldesc", row.hero_position) : "";
  }

  override setNextData(reply: HeroLevelUpResponse): void {
    super.setNextData(reply);
    advanceTutorialAt(TutorialStep.HeroUpgradeOpen);
  }

  protected override showPrices(preview: HeroLevelUpResponse | null): void {
    super.showPrices(preview);
    this.MaterialNum.amount = preview?.oneCost ?? null;
  }

  #press(): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    if (this.isCapped) LabelAlert.Show(text("formation_exceedrolelabel"));
    if (!this.isCapped && this.levelUp(hero.pid, 5)) advanceTutorialAt(TutorialStep.HeroUpgradePress);
    else hooks.tutorial.hide();
  }
}
