/*
 * Adds two buttons to the inherited level panel, both of which go through one press handler that
 * either levels the hero or, once `isCapped` holds, tells the player why not.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TOP_HERO_LEVEL } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { LevelPanel } from "../panels/LevelPanel.ts";

/** The level tab: one level or five. */
export class FormationUpgradeView extends LevelPanel {
  constructor() {
    super();
    this.Material.text = text("formation_hasexplabel");
    this.onTap(this.upOneBtn, () => this.#press(1));
    this.onTap(this.upFiveBtn, () => this.#press(5));
  }

  override commitData(): void {
    super.commitData();
    const { level } = DataManager.userValue;
    // The hero's level over the player's own: 42 and 50 end in "42/50", and no hero gives "0/50".
    this.Level.text = `${text("common_levellabel2")}${this.Data?.heroValue?.level ?? 0}/${level}`;
  }

  override showStock(): void {
    super.showStock();
    this.MaterialNum.amount = DataManager.userValue.hero_soul;
  }

  #press(levels: number): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    if (!this.isCapped) {
      this.levelUp(hero.pid, levels);
      return;
    }
    if (hero.level < TOP_HERO_LEVEL) void openPopup("BStrongerPopup", 1);
    else LabelAlert.Show(text("formation_heroExpTop"));
    // Reached only by a capped press, after either message; a press that levels the hero has
    // returned before.
    hooks.tutorial.hide();
  }
}
