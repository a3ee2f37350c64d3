import { drawnSizeOf } from "../atlas.ts";
import { loader } from "../loader.ts";
import { Node } from "../node.ts";
import { looksOf } from "./button.ts";
import { Image } from "./image.ts";

/**
 * A progress bar. Its skin holds two states, stacked vertically: the empty track and the full bar. Children are drawn
 * whole, whatever the value.
 */
export class ProgressBar extends Node {
  readonly #trough = new Image();
  readonly #bar = new Image();
  #skin = "";
  #value = 0;
  #vertical = false;

  constructor(skin = "") {
    super();
    this.addChild(this.#trough);
    this.addChild(this.#bar);
    if (skin) this.skin = skin;
  }

  /** From 0 to 1; larger values count as 1, NaN as 0. */
  get value(): number {
    return this.#value;
  }
  set value(value: number) {
    this.#value = Math.max(0, Math.min(1, value || 0));
    this.#fill();
  }

  /** Fills from the top instead of from the left. */
  get vertical(): boolean {
    return this.#vertical;
  }
  set vertical(value: boolean) {
    this.#vertical = value;
    this.#fill();
  }

  get skin(): string {
    return this.#skin;
  }
  set skin(path: string | null) {
    const wanted = path ?? "";
    if (wanted === this.#skin) return;
    this.#skin = wanted;
    this.#show();
    if (!wanted || loader.texture(wanted)) return;
    const isWanted = () => !this.destroyed && this.#skin === wanted;
    void loader.loadTexture(wanted, isWanted).then(() => {
      if (isWanted()) this.#show();
    });
  }

  /** Borders that keep their shape, where other than the picture's own: "top,right,bottom,left". */
  get slice(): string {
    return this.#bar.slice;
  }
  set slice(value: string) {
    this.#trough.slice = value;
    this.#bar.slice = value;
  }

  protected override contentWidth(): number {
    return drawnSizeOf(this.#looks[0]).width;
  }
  protected override contentHeight(): number {
    return drawnSizeOf(this.#looks[0]).height;
  }

  protected override sizeChanged(): void {
    super.sizeChanged();
    this.#fill();
  }

  get #looks() {
    const texture = this.#skin ? loader.texture(this.#skin) : null;
    return texture ? looksOf(texture, 2) : [];
  }

  #show(): void {
    const [trough, bar] = this.#looks;
    this.#trough.showTexture(trough ?? null);
    this.#bar.showTexture(bar ?? null);
    this.sizeChanged();
  }

  #fill(): void {
    const { width, height } = this;
    this.#trough.size(width, height);
    this.#bar.size(this.#vertical ? width : width * this.#value, this.#vertical ? height * this.#value : height);
    this.#bar.visible = this.#value > 0;
  }
}
