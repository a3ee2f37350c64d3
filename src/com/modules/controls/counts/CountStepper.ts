import { type Node, timer } from "@engine";
import { CountStepperUI } from "@generated/ui/controls/counts/CountStepperUI.ts";

/** A button held this long goes on by itself … */
const timeouts = 400;
/** … once in so many milliseconds. */
const pace = 60;

/** Chooses a count from 1 to the most there is: by steps, by holding a button, or typed. */
export class CountStepper extends CountStepperUI {
  /** Told of every change by the player. */
  changeHandler: ((value: number) => void) | null = null;
  #value = 1;
  #max = 1;
  #repeated = false;

  constructor() {
    super();
    this.#button(this.Min, () => this.#value - 10);
    this.#button(this.Cut, () => this.#value - 1);
    this.#button(this.Plus, () => this.#value + 1);
    this.#button(this.Max, () => this.#value + 10);
    this.Num.addEventListener("input", this, this.#typed);
    this.Num.addEventListener("blur", this, this.#show);
    this.addEventListener("undisplay", this, this.#release);
  }

  get value(): number {
    return this.#value;
  }
  set value(count: number) {
    // Of nothing nothing can be chosen.
    this.#value = Math.max(Math.min(1, this.#max), Math.min(Math.floor(count) || 0, this.#max));
    this.#show();
  }

  get max(): number {
    return this.#max;
  }
  set max(count: number) {
    this.#max = Math.max(0, Math.floor(count) || 0);
    this.value = this.#value;
  }

  /** The outer buttons go to the ends, and say so, instead of ten steps on. */
  jumpToEnds(least: string, most: string): void {
    this.Min.label = least;
    this.Max.label = most;
    this.#button(this.Min, () => 1);
    this.#button(this.Max, () => this.#max);
  }

  #button(button: Node, next: () => number): void {
    button.removeCaller(this);
    const step = (): void => this.#change(next());
    const repeat = (): void => {
      this.#repeated = true;
      timer.loop(pace, this, step);
      step();
    };
    button.addEventListener("mousedown", this, () => {
      this.#repeated = false;
      timer.once(timeouts, this, repeat);
    });
    button.addEventListener("mouseup", this, this.#release);
    button.addEventListener("mouseout", this, this.#release);
    button.addEventListener("click", this, () => this.#repeated || step());
  }

  #release(): void {
    timer.clearAll(this);
  }

  #change(count: number): void {
    const before = this.#value;
    this.value = count;
    if (this.#value !== before) this.changeHandler?.(this.#value);
  }

  /** What is half written stands as it is, unless it is too much. */
  #typed(): void {
    const { text } = this.Num;
    this.#change(Number(text));
    if (Number(text) <= this.#max) this.Num.text = text;
  }

  #show(): void {
    this.Num.text = this.#value;
  }
}
