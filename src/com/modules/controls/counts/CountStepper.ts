import type { Node } from "@engine";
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
  /** The count that each button leads to. */
  readonly #steps = new Map<Node, () => number>();

  constructor() {
    super();
    this.#button(this.Min, () => this.#value - 10);
    this.#button(this.Cut, () => this.#value - 1);
    this.#button(this.Plus, () => this.#value + 1);
    this.#button(this.Max, () => this.#value + 10);
    this.listen(this.Num, "input", this.#typed);
    this.listen(this.Num, "blur", this.#show);
    this.listen(this, "undisplay", this.stopTimers);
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
    const known = this.#steps.has(button);
    this.#steps.set(button, next);
    if (known) return;
    const step = (): void => this.#change(this.#steps.get(button)!());
    const repeat = (): void => {
      this.#repeated = true;
      this.every(pace, step);
      step();
    };
    this.listen(button, "mousedown", () => {
      this.#repeated = false;
      this.after(timeouts, repeat);
    });
    this.listen(button, ["mouseup", "mouseout"], this.stopTimers);
    this.onTap(button, () => this.#repeated || step());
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
