import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { Label } from "@engine";

const RISE_TIME = 500;

/** A number that counts up, in green, when it has risen. */
export class RisingNumber extends Label {
  format: (value: number) => string = String;
  #value = 0;
  #shown = 0;
  #restColor = "";
  #count: { skip(): void } | null = null;

  constructor() {
    super();
    Object.assign(this, { fontSize: 20, color: ColorHelper.WhiteString, bold: true });
  }

  get shown(): number {
    return this.#shown;
  }
  set shown(value: number) {
    this.#shown = value;
    this.text = this.format(Math.round(value));
    if (value === this.#value) this.color = this.#restColor;
  }

  /** `animate` is false where the number belongs to something else than before. */
  show(value: number, animate: boolean): void {
    if (animate && value === this.#value) return;
    this.#restColor ||= this.color;
    this.#count?.skip();
    const rises = animate && value > this.#value && this.onStage;
    this.#value = value;
    if (rises) {
      this.color = ColorHelper.GreenString;
      this.#count = this.tween(this as RisingNumber, { shown: value }, RISE_TIME);
    } else {
      this.shown = value;
    }
  }
}
