import { HeroHelper, type HeroSelectData } from "@com/component/helper/HeroHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { isTutorialPending } from "@com/data/tutorial.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { mayFightNow } from "@com/modules/controls/battle/HeroFightSelectPopup.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { sound } from "@engine";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { heroesOfRace, raceTabs, sortHero } from "./heroFilters.ts";
import { Picker } from "./Picker.ts";
import { heroKind } from "./pickerKinds.ts";

export interface FightOnceOptions {
  /** Gets the one hero, in position 1. */
  onSelect(heroes: HeroSelectData[]): void;
  /** The player closed the picker without a choice. */
  onCancel?(): void;
  title?: string;
  button?: string;
}

const isSupport = (heroInfo: HeroInfo): boolean => HeroHelper.isAllAuxiliaryHero([{ heroInfo, selectTeamPos: 1 }]);

/** Chooses the hero for a fight of one. It doesn't open while no fight is possible. */
export class HeroFightOnceSelectPopup extends popup("HeroFightOnceSelectPopup", Picker<HeroInfo>) {
  #onCancel: FightOnceOptions["onCancel"];

  constructor() {
    super();
    this.listen(this, "Close", () => this.#onCancel?.());
  }

  onShow({ onSelect, onCancel, title, button }: FightOnceOptions): void {
    if (!mayFightNow()) {
      this.close();
      return;
    }
    this.#onCancel = onCancel;
    const fighter = sortHero(heroesOfRace(0)).find((it) => !isSupport(it));
    this.offer({
      kind: heroKind,
      title,
      button: button || text("common_gofightlabel"),
      tabs: raceTabs(),
      rows: (race) => sortHero(heroesOfRace(race)),
      picked: fighter?.heroValue ? [fighter.heroValue.pid] : [],
      confirm: ([heroInfo]) => this.#fight([{ heroInfo, selectTeamPos: 1 }], onSelect),
    });
  }

  #fight(heroes: HeroSelectData[], onSelect: FightOnceOptions["onSelect"]): void {
    if (HeroHelper.isAllAuxiliaryHero(heroes)) {
      if (isTutorialPending()) hooks.tutorial.hide();
      LabelAlert.Show(text("common_allauxiliaryhero"));
      return;
    }
    this.#onCancel = undefined;
    onSelect(heroes);
    this.close();
    sound.play(GameConfig.getSoundPath("battle_buttom"));
  }
}
