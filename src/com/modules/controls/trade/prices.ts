import { clamp } from "@com/utils/Mathf.ts";
/** The unit prices that a seller can choose from. */
export interface PriceScale {
  readonly price: number;
  /** The label's share of the recommended price. */
  readonly percent: number;
  /** One step down (-1) or up (1), if there is one. */
  step(direction: -1 | 1): void;
  /** To the lowest (-1) or the highest (1) price. */
  jump(direction: -1 | 1): void;
}

const RECOMMENDED_RUNG = 5;
const TOP_RUNG = 15;

/** Sixteen prices: five even steps below the recommended one and ten above. The ends take up the rounding. */
export class PriceLadder implements PriceScale {
  readonly #prices: number[];
  #rung = RECOMMENDED_RUNG;

  constructor(lowest: number, recommended: number, highest: number) {
    const down = Math.floor((recommended - lowest) / RECOMMENDED_RUNG);
    const up = Math.floor((highest - recommended) / (TOP_RUNG - RECOMMENDED_RUNG));
    const between = Array.from({ length: TOP_RUNG - 1 }, (_, i) => i + 1 - RECOMMENDED_RUNG);
    this.#prices = [lowest, ...between.map((steps) => recommended + steps * (steps < 0 ? down : up)), highest];
  }

  get price(): number {
    return this.#prices[this.#rung]!;
  }

  get percent(): number {
    return 50 + 10 * this.#rung;
  }

  step(direction: -1 | 1): void {
    const hasRoom = direction < 0 ? this.price > this.#prices[0]! : this.price < this.#prices[TOP_RUNG]!;
    if (hasRoom) this.#rung = clamp(this.#rung + direction, 0, TOP_RUNG);
  }

  jump(direction: -1 | 1): void {
    this.#rung = direction < 0 ? 0 : TOP_RUNG;
  }
}

/** Any whole price from half to double the recommended one, as the trading module offers them. */
export class FreePrice implements PriceScale {
  price: number;
  readonly #recommended: number;

  constructor(recommended: number) {
    this.price = this.#recommended = recommended;
  }

  get percent(): number {
    if (this.price === this.#recommended) return 100;
    const away = Math.floor(Math.abs(this.price / this.#recommended - 1) * 100);
    return this.price < this.#recommended ? 100 - away : 100 + away;
  }

  step(direction: -1 | 1): void {
    if (this.price !== this.#end(direction)) this.price += direction;
  }

  jump(direction: -1 | 1): void {
    this.price = this.#end(direction);
  }

  #end(direction: -1 | 1): number {
    return direction < 0 ? Math.floor(this.#recommended / 2) : this.#recommended * 2;
  }
}

/** What the market keeps of a listing's total. */
export const listingFee = (total: number, hasPass: boolean): number =>
  hasPass ? Math.max(1, Math.floor((4 * total) / 100)) : Math.ceil((8 * total) / 100);

/** The trading module's fee, and the one that both take-down dialogs name. */
export const flatFee = (total: number): number => Math.floor(total / 100);
