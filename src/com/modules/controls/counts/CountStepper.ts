import type { Node } from "@engine";
import { CountStepperUI } from "@generated/ui/controls/counts/CountStepperUI.ts";

/** Milliseconds after which a button that is held repeats, and between its repetitions. */
const HOLD_TIME = 400;
const PERIOD = 60;

/** Chooses a count from 1 to a maximum: by steps, by holding a button, or by typing. */
export class CountStepper extends CountStepperUI {
  /** Called for every change by the player. */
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
    // With a maximum of 0 nothing can be chosen.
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

  /** The outer buttons jump to the minimum and maximum instead of stepping by ten. */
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
      this.every(PERIOD, step);
      step();
    };
    this.listen(button, "mousedown", () => {
      this.#repeated = false;
      this.after(HOLD_TIME, repeat);
    });
    this.listen(button, ["mouseup", "mouseout"], this.stopTimers);
    this.onTap(button, () => this.#repeated || step());
  }

  #change(count: number): void {
    const before = this.#value;
    this.value = count;
    if (this.#value !== before) this.changeHandler?.(this.#value);
  }

  /** Unfinished input is left alone unless it exceeds the maximum. */
  #typed(): void {
    const { text } = this.Num;
    this.#change(Number(text));
    if (Number(text) <= this.#max) this.Num.text = text;
  }

  #show(): void {
    this.Num.text = this.#value;
  }
}
