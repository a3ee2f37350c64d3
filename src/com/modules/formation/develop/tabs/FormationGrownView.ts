/*
 * Adds two value tables and the tutorial steps of this tab to GrowthPanel, whose own commit and
 * use still run through super. Both tables are filled from the same hero on each commit.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { advanceTutorialAt, isTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { GrowthPanel } from "../panels/GrowthPanel.ts";
import { statKeys } from "../parts/StatTable.ts";

/** The growth tab: the hero's real values above its base values and their growth. */
export class FormationGrownView extends GrowthPanel {
  constructor() {
    super();
    this.subscribe("display", () => {
      // Opening the tab at any other step hides a tutorial that is showing.
      if (isTutorialAt(TutorialStep.GrowthOpenTab)) hooks.tutorial.advance();
      else if (hooks.tutorial.isShown()) hooks.tutorial.hide();
    });
  }

  override commitData(): void {
    super.commitData();
    const hero = this.Data?.heroValue ?? null;
    const captions = statKeys.map((key) => text(`common_base${key}label`));
    this.RealStats.show(hero);
    this.Stats.show(hero, readNumbers(hero?.basevalue), captions);
    // Growth goes in as signed text beside the base values, so 12 reads "+12".
    this.Stats.showNext(readNumbers(hero?.grownvalue).map((it) => `+${it}`));
  }

  protected override use(): void {
    advanceTutorialAt(TutorialStep.GrowthUse);
    super.use();
  }
}
