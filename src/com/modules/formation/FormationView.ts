import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { Training } from "@com/global/formation/trainingRules.ts";
import { FormationModuleUI } from "@generated/ui/formation/FormationModuleUI.ts";
import { FormationTabItemRender } from "./cells/FormationTabItemRender.ts";
import { type HeroTab, heroTabs } from "./develop/heroTabs.ts";
import type { FormationModel } from "./FormationModel.ts";

/** The lineup screen. */
export class FormationView extends FormationModuleUI {
  declare readonly model: FormationModel;
  /** The open hero tab; -1 = none. */
  curSelect = -1;
  readonly #views: HeroTab[] = [];

  override initialize(): void {
    this.TabList.of(FormationTabItemRender, { tap: ({ type }) => this.onSelectTab(type) }).array = text(
      "formation_tabs",
    )
      .split(",")
      .map((name, type) => ({ name, type: type as Training, selected: false, openLevel: 0 }));
  }

  onSelectTab(type: Training): void {
    const Tab = heroTabs[type];
    if (!Tab) return;
    DataManager.initUpHeros();
    this.#views[this.curSelect]?.removeSelf();
    this.curSelect = type;
    const tab = this.#views[type] ?? new Tab();
    this.#views[type] = tab;
    tab.settle(this.model);
    this.TabHost.addChild(tab);
    tab.Data = this.model.selectedHero;
  }

  /** Lets the player choose another hero for the selected slot. */
  replaceHeros(): void {}

  /** Redraws the heads, the tabs' red dots and the selected hero. */
  refreshRed(): void {}

  haloUp(): void {}
}
