import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { GashaponTenSuccessPopupUI } from "@generated/ui/gashapon/GashaponTenSuccessPopupUI.ts";
import { Drawn } from "./reveal/Drawn.ts";
import { SummonCard } from "./reveal/SummonCard.ts";
import { showBonus } from "./reveal/showBonus.ts";

/** Cards in each row, and the distances between their middles. */
const ROWS = [3, 4, 3];
const STEP = { x: 155, y: 226 };
const CARD_SCALE = 0.81;
/** Milliseconds from one card to the next, until a dealt card turns over, and for which a rare result stays. */
const DEAL_EVERY = 250;
const TURN_AFTER = 350;
const ARRIVAL_STAYS = 2800;

/** Where each of so many cards lies, around (0, 0). */
function placesOf(count: number): { x: number; y: number }[] {
  const slots = ROWS.flatMap((length, row) => new Array<number>(length).fill(row)).slice(0, count);
  const lastRow = slots.at(-1) ?? 0;
  return slots.map((row, i) => ({
    x: (i - (slots.indexOf(row) + slots.lastIndexOf(row)) / 2) * STEP.x,
    y: (row - lastRow / 2) * STEP.y,
  }));
}

/**
 * Reveals several draws. The cards are dealt one by one and turn over; rare ones stay face down, and then arrive one
 * after another. It can't be closed before all are shown.
 */
export class GashaponTenSuccessPopup extends popup("GashaponTenSuccessPopup", GashaponTenSuccessPopupUI, {
  effect: false,
}) {
  /** The rare cards that have yet to arrive. */
  #waiting: SummonCard[] = [];

  constructor() {
    super();
    this.Dim.drawRect(0, 0, this.width, this.height, "#06040c", 0.85);
    this.onTap(this.Spotlight, () => this.Next.visible && this.#showNextRare());
  }

  onShow(results: readonly ResourceValue[], bonus: ResourceValue | null): void {
    showBonus(this, bonus);
    AnimHelper.planAndStopAnim("AnimTenGet", true, this);
    this.stopTimers();
    this.#allowClosing(false);
    this.Spotlight.visible = false;
    this.Cards.destroyChildren();
    this.Glows.destroyChildren();
    const cards = placesOf(results.length).map(({ x, y }, i) => {
      const card = this.Cards.addChild(new SummonCard()).pos(this.Seal.x + x, this.Seal.y + y);
      card.name = `Content${i + 1}`;
      card.scale = CARD_SCALE;
      // No glow may lie over the card beside it.
      this.Glows.addChild(card.Glow).pos(card.x, card.y);
      card.show(new Drawn(results[i]!));
      this.after(DEAL_EVERY * i + 10, () => this.#deal(card));
      return card;
    });
    this.#waiting = cards.filter((it) => it.Data.isRare);
    this.after(DEAL_EVERY * cards.length + TURN_AFTER, this.#showNextRare);
  }

  #deal(card: SummonCard): void {
    card.drop();
    this.after(TURN_AFTER, () => (card.Data.isRare ? card.shine(card.Data.tint, 1) : card.turnOver()));
  }

  #showNextRare(): void {
    const card = this.#waiting.shift();
    const { RareCard, Spotlight } = this;
    this.off(this.#showNextRare);
    this.Next.visible = false;
    Spotlight.visible = card !== undefined;
    this.Bonus.alpha = card ? 0 : 1;
    if (!card) {
      this.#allowClosing(true);
      return;
    }
    card.visible = false;
    this.Arrival.prepare(card.Data);
    RareCard.show(card.Data);
    Object.assign(RareCard, { x: card.x, y: card.y, scale: CARD_SCALE, visible: true });
    this.tween(RareCard, { x: this.RareSeal.x, y: this.RareSeal.y, scale: 1.7 }, 450, { ease: "strongOut" });
    this.RareSeal.charge(RareCard, card.Data, () => this.#arrive(card), card.Data.quality - 1);
  }

  #arrive(card: SummonCard): void {
    card.visible = true;
    card.turnOver();
    this.Arrival.play();
    this.after(700, () => (this.Next.visible = true));
    this.after(ARRIVAL_STAYS, this.#showNextRare);
  }

  #allowClosing(isAllowed: boolean): void {
    this.CloseTips.visible = isAllowed;
    this.Close.touch = isAllowed ? "area" : "none";
    this.Cards.touch = isAllowed ? "through" : "none";
  }
}
