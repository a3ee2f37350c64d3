import { type Node, ViewPart } from "@engine";

export const SLOTS = 10;
const IDLE_STEP = 1200;
const FAST_STEP = 40;
const SLOW_STEP = 200;
/** How long the light rests on a prize before it runs on, and on the last one. */
const REST = 800;
const LAST_REST = 1000;

interface Wheel {
  /** The light has made so many steps in all; the next one follows after `ms`. */
  moved(steps: number, ms: number): void;
  /** It has stopped on a prize. Slots count from 0. */
  stopped(slot: number): void;
}

/** The light that goes round the lucky wheel: slowly while nothing happens, and on a spin to each prize in turn. */
export class WheelLight extends ViewPart {
  isSpinning = false;
  readonly #wheel: Wheel;
  #curIndex = 0;
  #done = (): void => {};
  #next = (): void => {};

  constructor(view: Node, wheel: Wheel) {
    super(view);
    this.#wheel = wheel;
    this.every(IDLE_STEP, this.#idle);
  }

  /** Runs to these slots, and slows down for the last. */
  spin(slots: readonly number[], done: () => void): void {
    this.#done = done;
    this.#runTo(slots);
  }

  /** Ends a spin at once. */
  skip(): void {
    if (!this.isSpinning) return;
    this.off(this.#proceed);
    this.#runTo([]);
  }

  #runTo(slots: readonly number[]): void {
    const [slot, ...rest] = slots;
    this.isSpinning = slot !== undefined;
    if (slot === undefined) {
      this.#done();
      return;
    }
    const distance = (((slot - this.#curIndex) % SLOTS) + SLOTS) % SLOTS;
    const stop = (): void => {
      this.#wheel.stopped(this.#curIndex % SLOTS);
      this.#later(rest.length > 0 ? REST : LAST_REST, () => this.#runTo(rest));
    };
    if (rest.length > 0) this.#run(3 * SLOTS + distance, FAST_STEP, stop);
    else this.#run(2 * SLOTS, FAST_STEP, () => this.#run(2 * SLOTS + distance, SLOW_STEP, stop));
  }

  #idle(): void {
    if (!this.isSpinning) this.#wheel.moved(++this.#curIndex, IDLE_STEP);
  }

  #run(steps: number, ms: number, then: () => void): void {
    if (steps === 0) {
      then();
      return;
    }
    this.#wheel.moved(++this.#curIndex, ms);
    this.#later(ms, () => this.#run(steps - 1, ms, then));
  }

  #later(ms: number, then: () => void): void {
    this.#next = then;
    this.after(ms, this.#proceed);
  }

  #proceed(): void {
    this.#next();
  }
}
