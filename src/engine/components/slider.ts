import { Node } from "../node.ts";
import { type DragOwner, type PointerInfo, setDragOwner } from "../touch.ts";
import { Image } from "./image.ts";
import { ProgressBar } from "./progressBar.ts";

/**
 * Chooses a number with a handle on a bar. The handle's picture is named after the bar's:
 * "slider.png" goes with "slider_handle.png".
 */
export class Slider extends Node {
  /** Called when the player has moved the handle; it may reset `value`. */
  changeHandler: ((value: number) => void) | null = null;

  readonly #bar = new ProgressBar();
  readonly #handle = new Image();
  #min = 0;
  #max = 100;
  #step = 1;
  #value = 0;

  constructor(skin = "") {
    super();
    this.addChild(this.#bar);
    this.addChild(this.#handle);
    // The handle is higher than the bar, and can be grabbed there as well.
    this.#handle.touch = "area";
    this.#handle.anchorX = 0.5;
    this.#handle.centerY = 0;
    if (skin) this.skin = skin;
    const drag: DragOwner = {
      pressed: () => false,
      wantsDrag: (dx, dy) => Math.abs(dx) >= Math.abs(dy),
      dragStart: () => {},
      dragMove: (x, y) => this.#moveTo(x, y),
      dragEnd: () => {},
    };
    setDragOwner(this, drag);
    this.listen(this, "click", (touch: PointerInfo) => this.#moveTo(touch.stageX, touch.stageY));
  }

  protected override get isControl(): boolean {
    return true;
  }

  get skin(): string {
    return this.#bar.skin;
  }
  set skin(path: string | null) {
    this.#bar.skin = path;
    this.#handle.skin = path?.replace(/(\.\w+)$/, "_handle$1") ?? "";
  }

  get min(): number {
    return this.#min;
  }
  set min(value: number) {
    this.#min = value;
    this.value = this.#value;
  }

  get max(): number {
    return this.#max;
  }
  set max(value: number) {
    this.#max = value;
    this.value = this.#value;
  }

  /** The value is always a multiple of this above `min`. */
  get step(): number {
    return this.#step;
  }
  set step(value: number) {
    this.#step = value;
    this.value = this.#value;
  }

  get value(): number {
    return this.#value;
  }
  set value(value: number) {
    const steps = Math.round((value - this.#min) / this.#step) || 0;
    this.#value = Math.max(this.#min, Math.min(this.#max, this.#min + steps * this.#step));
    this.#place();
  }

  protected override contentWidth(): number {
    return this.#bar.width;
  }
  protected override contentHeight(): number {
    return this.#bar.height;
  }

  protected override sizeChanged(): void {
    if (this.hasOwnWidth) this.#bar.width = this.width;
    if (this.hasOwnHeight) this.#bar.height = this.height;
    super.sizeChanged();
    this.#place();
  }

  /** The picture of the bar has arrived. */
  protected override onChildChanged(): void {
    if (!this.hasOwnWidth || !this.hasOwnHeight) this.sizeChanged();
  }

  #moveTo(stageX: number, stageY: number): void {
    const { x } = this.globalToLocal(stageX, stageY);
    const before = this.#value;
    this.value = this.#min + (x / this.width) * (this.#max - this.#min);
    if (this.#value !== before) this.changeHandler?.(this.#value);
  }

  #place(): void {
    const share = this.#max > this.#min ? (this.#value - this.#min) / (this.#max - this.#min) : 0;
    this.#bar.value = share;
    this.#handle.x = share * this.width;
  }
}
