import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { SpaceBattleArraySlotUI } from "@generated/ui/spaceBattle/SpaceBattleArraySlotUI.ts";

const openings: Record<number, [level: number, hint: TextKey]> = {
  3: [10, "formation_10levelunlocklabel"],
  4: [20, "formation_20levelunlocklabel"],
  5: [30, "formation_30levelunlocklabel"],
  6: [40, "formation_40levelunlocklabel"],
};

/** One battle position of the lineup, 1 to 6. */
export class SpaceBattleArraySlot extends SpaceBattleArraySlotUI {
  readonly position: number;
  hero: HeroValue | null = null;

  constructor(position: number) {
    super();
    this.position = position;
    this.name = `BoxAnim${position}`;
    this.pos(this.home.x, this.home.y);
  }

  get home(): { x: number; y: number } {
    return { x: ((this.position - 1) % 3) * 182, y: this.position > 3 ? 245 : 0 };
  }

  /** Says at which level it opens; empty once it is open. */
  get lockText(): string {
    const opening = openings[this.position];
    return opening && DataManager.userValue.level < opening[0] ? text(opening[1]) : "";
  }

  draw(hero: HeroValue | null): void {
    this.hero = hero;
    this.Card.show(hero);
    this.Hint.text = this.lockText || (hero ? "" : text("formation_huanwei"));
  }

  /** While a pick waits, its position is marked and the open ones are offered. */
  mark(waiting: SpaceBattleArraySlot | null): void {
    this.SelectBg.visible = waiting === this;
    this.Open.visible = waiting !== null && waiting !== this && !this.lockText;
  }
}
