import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { LINEUP_PLACES } from "@com/data/stores/heroes.ts";
import { HeroCard } from "@com/modules/controls/heroes/HeroCard.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { ChampionLineUpPopupUI } from "@generated/ui/championGame/ChampionLineUpPopupUI.ts";
import { mayRefreshLineup } from "./phases.ts";

/** Shows the player's present lineup, and hands it to the championship while the phase allows that. */
export class ChampionLineUpPopup extends popup("ChampionLineUpPopup", ChampionLineUpPopupUI, {
  module: "ChampionGame",
}) {
  readonly #heroes = this.Heroes.of(HeroCard, {
    render: (card) => {
      card.commitData();
      if (!card.Data) card.Name.text = text("champion_nohero");
    },
  });

  override initialize(): void {
    const { model } = this;
    this.onTap(this.BtnBuddy, () => model.doPinnacleUpLine());
    this.watch(model, "FullChampionshipInfoEvent", () => {
      this.BtnBuddy.visible = mayRefreshLineup(model.fullChampionshipInfo);
      this.UpDesc.visible = !this.BtnBuddy.visible;
    });
  }

  onShow(): void {
    const open = DataManager.upHeros.filter((it) => it.openLevel <= DataManager.userValue.level);
    const heroAt = (position: number) => open.find((it) => it.heroInfo?.teamPos === position)?.heroInfo?.heroValue;
    this.#heroes.array = Array.from({ length: LINEUP_PLACES }, (_, i) => heroAt(i + 1) ?? null);
    // The phase may have changed since the opening screen was shown.
    this.model.doFullChampionshipInfo();
  }
}
