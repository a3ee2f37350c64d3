import { readNumbers } from "@com/utils/lists.ts";
import { GrowthPanel } from "../panels/GrowthPanel.ts";

/** The growth page: the hero's real values, each with its growth in percent. */
export class FormationDGrowingUpView extends GrowthPanel {
  constructor() {
    super();
    this.Hero.isDevelop = true;
    // They take the room of the tab's second table.
    Object.assign(this.Stats, { isShort: true, y: 30, rowHeight: 38 });
    this.GrownImg.y = 44;
  }

  override commitData(): void {
    super.commitData();
    const hero = this.Data?.heroValue ?? null;
    this.Stats.show(hero);
    this.Stats.showNext(readNumbers(hero?.grownvalue).map((it) => `+${it / 10}%`));
  }
}
