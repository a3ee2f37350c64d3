import { ArenaModuleUI } from "@generated/ui/arena/ArenaModuleUI.ts";
import type { ArenaChallengeView } from "./ArenaChallengeView.ts";
import type { ArenaModel } from "./ArenaModel.ts";

const Page = { Challenge: 0, Championship: 1 } as const;

/** The arena's two pages under their tabs. */
export class ArenaView extends ArenaModuleUI {
  declare readonly model: ArenaModel;

  override initialize(): void {
    this.challengeView.settle(this.model);
    this.TabBar.selectHandler = () => this.#showPage();
    this.listen(this, "display", () => (this.TabBar.selectedIndex = Page.Challenge));
    // Also behind a fight.
    this.model.listen(this.model, "getArenaEvent", () => {
      this.#showPage();
      this.challengeView.commitData();
    });
  }

  /** The tutorial points at the buttons of its cells. */
  get ArenaList(): ArenaChallengeView["ladder"] {
    return this.challengeView.ladder;
  }

  #showPage(): void {
    const page = this.TabBar.selectedIndex;
    this.challengeView.visible = page === Page.Challenge && this.model.isKnown;
    this.championshipsView.visible = page === Page.Championship;
  }
}
