/*
 * Fills the inherited intimacy panel from the hero in `Data`, falling back to level 0 and no
 * experience, and swaps the gift controls for `MaxText` once the level reaches `TOP_INTIMACY`.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { TOP_INTIMACY } from "@com/global/formation/trainingRules.ts";
import { IntimacyPanel } from "../panels/IntimacyPanel.ts";

/** Up to this level the table shows the hero's row without being scrolled. */
const ROWS_IN_VIEW = 7;

/** The intimacy tab. At the top level it offers no more gifts. */
export class FormationIntimacyView extends IntimacyPanel {
  constructor() {
    super();
    this.NoFoodLabel.text = text("formation_nofood");
    this.subscribe("display", () => advanceTutorialAt(TutorialStep.IntimacyOpenTab));
  }

  override commitData(): void {
    super.commitData();
    const { intimacyLevel = 0, intimacyExp = 0, heroValue = null } = this.Data ?? {};
    const isTop = intimacyLevel >= TOP_INTIMACY;
    this.Stats.show(heroValue);
    const level = `${text("formation_herointimacylabel")}Lv.${intimacyLevel}`;
    // Must run before the label is rewritten, since the old text tells whether the level changed;
    // new experience alone leaves the table where the player scrolled it. Level 7 scrolls to 0,
    // level 8 to 6.
    if (level !== this.Level.text) this.AttrList.scrollTo(intimacyLevel > ROWS_IN_VIEW ? intimacyLevel - 2 : 0);
    this.Level.text = level;
    this.ProLabel.text = `${intimacyExp}/${this.nextExp}`;
    for (const node of [this.ItemList, this.BtnGoldGive, this.BtnOneGive]) node.visible = !isTop;
    this.MaxText.visible = isTop;
  }

  override showStock(): void {
    super.showStock();
    // Can only hide the label that the base class has just decided on, so `super.showStock()` has
    // to come first.
    this.NoFoodLabel.visible &&= (this.Data?.intimacyLevel ?? 0) < TOP_INTIMACY;
  }
}
