import { text } from "@com/component/helper/StringHelper.ts";
import { hooks } from "@com/config/hooks.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { TOP_HERO_LEVEL, Training } from "@com/global/formation/trainingRules.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import type { HeroLevelUpResponse } from "@generated/proto/com/data/vo/hero.ts";
import { canTrainNow } from "../heroChanges.ts";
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
    this.Level.text = `${text("common_levellabel2")}${this.Data?.heroValue?.level ?? 0}/${level}`;
    this.showStock();
  }

  override showStock(): void {
    this.MaterialNum.amount = DataManager.userValue.hero_soul;
    this.#showDots();
  }

  override setNextData(reply: HeroLevelUpResponse): void {
    super.setNextData(reply);
    this.#showDots();
  }

  /** The dot stands on the larger step that is within reach. */
  #showDots(): void {
    const { level = 0 } = this.Data?.heroValue ?? {};
    const player = DataManager.userValue;
    this.Red2.visible = this.preview !== null && level + 5 < player.level && player.hero_soul >= this.preview.moreCost;
    this.Red1.visible = !this.Red2.visible && canTrainNow(Training.Level, this.Data);
  }

  #press(levels: number): void {
    const hero = this.Data?.heroValue;
    if (!hero) return;
    const { level } = DataManager.userValue;
    if (hero.level < level) {
      this.levelUp(hero.pid, levels);
      return;
    }
    if (level < TOP_HERO_LEVEL) void openPopup("BStrongerPopup", 1);
    else LabelAlert.Show(text("formation_heroExpTop"));
    hooks.tutorial.hide();
  }
}
