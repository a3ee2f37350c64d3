import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { CardCellUI } from "@generated/ui/formation/itemRender/CardCellUI.ts";

/** The card of an owned hero in a grid, or an empty place for one. Its list adds the marks. */
export class CardCell extends CardCellUI<HeroInfo | null> {
  override commitData(): void {
    const hero = this.Data?.heroValue ?? null;
    this.Hero.visible = hero !== null;
    this.Empty.visible = hero === null;
    if (hero) this.Hero.show(hero);
  }
}
