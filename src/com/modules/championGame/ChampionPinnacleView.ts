import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { ChampionPinnacleViewUI } from "@generated/ui/championGame/ChampionPinnacleViewUI.ts";
import type { Barrage } from "./Barrage.ts";
import { ChampionGameGeneralView } from "./ChampionGameGeneralView.ts";
import { ChampionQuizView } from "./ChampionQuizView.ts";
import { Stage } from "./phases.ts";

/** The tournament under its tabs: the guess, and the brackets of the two knockout stages. */
export class ChampionPinnacleView extends ChampionPinnacleViewUI {
  readonly #pages = new FreshPages(this.InnerGame);

  constructor(barrage: Barrage) {
    super();
    const tabs = [
      () => new ChampionQuizView(barrage),
      () => new ChampionGameGeneralView(Stage.Promotion),
      () => new ChampionGameGeneralView(Stage.Championship),
    ];
    this.BtnTab.selectHandler = (index) => this.#pages.show(tabs[index](), this.model);
  }

  override initialize(): void {
    this.BtnTab.selectedIndex = 0;
  }
}
