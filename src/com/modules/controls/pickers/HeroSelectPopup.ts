import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { filteredHeroes, type HeroFilters, raceTabs } from "./heroFilters.ts";
import { Picker } from "./Picker.ts";
import { heroKind } from "./pickerKinds.ts";

export interface HeroSelectOptions extends HeroFilters {
  onSelect(hero: HeroInfo): void;
  title?: string;
  button?: string;
}

/** Chooses one hero, by race. */
export class HeroSelectPopup extends popup("HeroSelectPopup", Picker<HeroInfo>) {
  onShow(options: HeroSelectOptions): void {
    this.offer({
      kind: heroKind,
      title: options.title,
      button: options.button,
      tabs: raceTabs(),
      rows: (race) => filteredHeroes(race, options),
      onPick: () => advanceTutorialAt(TutorialStep.MapBattlePickHero),
      confirm: ([hero]) => {
        options.onSelect(hero);
        this.close();
      },
    });
  }

  override onOpened(): void {
    advanceTutorialAt(TutorialStep.MapBattleOpenHeroPicker, TutorialStep.LineupOpenHeroPicker);
  }
}
