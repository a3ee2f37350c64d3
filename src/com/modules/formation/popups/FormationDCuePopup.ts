import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { numberedText } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { FormationRedAlert } from "@com/global/FormationRedAlert.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { FormationDCuePopupUI } from "@generated/ui/formation/FormationDCuePopupUI.ts";
import { HeroCard } from "../cells/HeroCard.ts";
import { raceOf } from "../heroLook.ts";
import { slotsOf } from "../teams.ts";

const RACES = 5;

/** All heroes of the player by camp, the lineup first. A tap hands one to the caller, and the popup stays open. */
export class FormationDCuePopup extends popup("FormationDCuePopup", FormationDCuePopupUI, { closedByJumps: true }) {
  #onPick: (hero: HeroInfo) => void = () => {};
  #lineup: number[] = [];
  readonly #heroes = this.ListHero.of(HeroCard, {
    render: (card) => this.#draw(card),
    tap: (hero) => hero && this.#onPick(hero),
  });

  onShow(onPick: (hero: HeroInfo) => void): void {
    this.#onPick = onPick;
    this.RaceTab.labels = Array.from({ length: RACES + 1 }, (_, i) => numberedText("restraint_race", i)).join(",");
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
    const entries = (DataManager.Heros ?? []).flatMap((info) => {
      const hero = info.heroValue;
      if (!hero || hero.qualifications < 1 || (race > 0 && raceOf(hero) !== race)) return [];
      return [{ info, hero, fielded: Number(this.#lineup.includes(hero.pid)) }];
    });
    entries.sort(
      (a, b) =>
        b.fielded - a.fielded ||
        b.hero.qualifications - a.hero.qualifications ||
        b.hero.level - a.hero.level ||
        a.hero.id - b.hero.id,
    );
    this.#heroes.array = entries.map((it) => it.info);
    this.Empty.visible = entries.length === 0;
  }

  #draw(card: HeroCard): void {
    const pid = card.Data?.heroValue?.pid ?? 0;
    card.commitData();
    card.Tag.visible = this.#lineup.includes(pid);
    card.Red.visible = FormationRedAlert.instance.formationHeroRed.some((it) => it.heroID === pid && it.heroBool);
  }
}
