/*
 * Adapts the shared intimacy panel to a page that adds level and experience texts after each panel
 * refresh.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { IntimacyPanel } from "../panels/IntimacyPanel.ts";

/** The favour page: intimacy without the list of attributes. */
export class FormationDFavorabilityView extends IntimacyPanel {
  constructor() {
    super();
    this.Hero.isDevelop = true;
    this.Stats.height = 30;
    this.NoFoodLabel.text = text("formation_zwkzwp");
  }

  override commitData(): void {
    super.commitData();
    const { intimacyLevel = 0, intimacyExp = 0 } = this.Data ?? {};
    const level = text("formation_hgddji", intimacyLevel);
    // Compared before the label is rewritten, so a refresh at an unchanged level leaves the list
    // where it is; level 5 scrolls to 3, level 1 to 0.
    if (level !== this.Level.text) this.AttrList.scrollTo(Math.max(0, intimacyLevel - 2));
    this.Level.text = level;
    this.ProLabel.text = text("formation_dqdsjy", intimacyExp, this.nextExp);
  }
}
