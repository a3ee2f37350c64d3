import { text } from "@com/component/helper/StringHelper.ts";
import { positionLock } from "@com/modules/controls/heroes/heroTexts.ts";
import type { HeroValue } from "@generated/proto/com/data/vo/hero.ts";
import { SpaceBattleArraySlotUI } from "@generated/ui/spaceBattle/SpaceBattleArraySlotUI.ts";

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
    return positionLock(this.position);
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
