import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { filteredHeroes, raceTabs } from "@com/modules/controls/pickers/heroFilters.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationDCuePopupUI } from "@generated/ui/formation/FormationDCuePopupUI.ts";
import { CardCell } from "../cells/CardCell.ts";
import { slotsOf } from "../teams.ts";

/** All heroes of the player by camp, the lineup first. A tap hands one to the caller, and the popup stays open. */
export class FormationDCuePopup extends popup("FormationDCuePopup", FormationDCuePopupUI) {
  #onPick: (hero: HeroInfo) => void = () => {};
  #lineup: number[] = [];
  readonly #heroes = this.ListHero.of(CardCell, {
    render: (card) => this.#draw(card),
    tap: (hero) => hero && this.#onPick(hero),
  });

  onShow(onPick: (hero: HeroInfo) => void): void {
    this.#onPick = onPick;
    this.RaceTab.labels = raceTabs().join(",");
    this.RaceTab.selectedIndex = 0;
    this.RaceTab.selectHandler = () => this.selectHero();
    // Training changes heroes and uses others up.
    this.listen(GlobalModel.instance, "ForMationEvent", this.upDataHero);
    this.selectHero();
  }

  selectHero(): void {
    this.upDataHero();
    this.#heroes.scrollTo(0);
    ControlsHelper.startListAnimation(this.#heroes, 10);
  }

  upDataHero(): void {
    const race = this.RaceTab.selectedIndex;
    this.#lineup = slotsOf(DataManager.getCurHeroTeam()?.teamInfo.upHerosPid);
    const heroes = filteredHeroes(race, {});
    const isFielded = (it: HeroInfo): boolean => this.#lineup.includes(it.heroValue?.pid ?? -1);
    this.#heroes.array = [...heroes.filter(isFielded), ...heroes.filter((it) => !isFielded(it))];
    this.Empty.visible = heroes.length === 0;
  }

  #draw(card: CardCell): void {
    const pid = card.Data?.heroValue?.pid ?? 0;
    card.commitData();
    card.Hero.mark = this.#lineup.includes(pid) ? text("common_sz") : "";
    card.Red.visible = FormationRedAlert.instance.isDevelopRed(pid);
  }
}
