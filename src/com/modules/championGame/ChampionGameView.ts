import { GlobalModel } from "@com/global/GlobalModel.ts";
import { FreshPages } from "@com/modules/controls/common/FreshPages.ts";
import { ChampionGameModuleUI } from "@generated/ui/championGame/ChampionGameModuleUI.ts";
import { Barrage } from "./Barrage.ts";
import type { ChampionGameModel } from "./ChampionGameModel.ts";
import { ChampionGameShowView } from "./ChampionGameShowView.ts";
import { ChampionPinnacleView } from "./ChampionPinnacleView.ts";

/** Shows the opening screen or the tournament, and the barrage above either. */
export class ChampionGameView extends ChampionGameModuleUI {
  declare readonly model: ChampionGameModel;
  readonly barrage = new Barrage(this.BarrageBox);
  readonly #pages = new FreshPages(this.InnerGame);

  override initialize(): void {
    this.listen(this, "display", this.#showOpening);
    this.listen(this, "undisplay", () => this.#pages.show(null));
    this.listen(this.model, "PinnacleGetBarrageEvent", (lines) => this.barrage.setLines(lines));
    this.listen(
      GlobalModel.instance,
      "reconnected",
      () => this.model.isSendBool && this.model.doPinnacleGetBarrageInfo(),
    );
  }

  #showOpening(): void {
    this.#pages.show(new ChampionGameShowView(() => this.#showTournament()), this.model);
  }

  #showTournament(): void {
    const tournament = new ChampionPinnacleView(this.barrage);
    tournament.onTap(tournament.BtnClose, () => this.#showOpening());
    this.#pages.show(tournament, this.model);
  }
}
