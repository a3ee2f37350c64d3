import { Node } from "../node.ts";
import { extent } from "./extent.ts";

const shares = { top: 0, left: 0, middle: 0.5, center: 0.5, bottom: 1, right: 1 };

/** Lays out its visible children in a row, and again whenever one of them changes. */
class RowBox extends Node {
  readonly #vertical: boolean;
  #space = 0;
  #align: keyof typeof shares | "none" = "none";
  #length = 0;
  #across = 0;
  #arranging = false;

  constructor(vertical: boolean) {
    super();
    this.#vertical = vertical;
  }

  /** Pixels between two children; below 0 they overlap. */
  get space(): number {
    return this.#space;
  }
  set space(value: number) {
    this.#space = value;
    this.refresh();
  }

  /** Alignment across the row, such as "bottom" in a horizontal one; "none" leaves the children as they are. */
  get align(): keyof typeof shares | "none" {
    return this.#align;
  }
  set align(value: keyof typeof shares | "none") {
    this.#align = value;
    this.refresh();
  }

  protected override contentWidth(): number {
    return this.#vertical ? this.#across : this.#length;
  }
  protected override contentHeight(): number {
    return this.#vertical ? this.#length : this.#across;
  }

  protected override onChildChanged(): void {
    this.refresh();
  }

  protected override sizeChanged(): void {
    super.sizeChanged();
    this.refresh();
  }

  /** Lays the children out again; needed only after changes that they do not report, such as a new scale. */
  refresh(): void {
    if (this.#arranging) return;
    this.#arranging = true;
    const children = this.children.filter((it) => it.visible);
    let length = 0;
    let across = 0;
    for (const child of children) {
      const { left, top, right, bottom } = extent(child);
      if (this.#vertical) child.y += length - top;
      else child.x += length - left;
      length += (this.#vertical ? bottom - top : right - left) + this.#space;
      if (this.#align === "none") across = Math.max(across, this.#vertical ? right : bottom);
      else across = Math.max(across, this.#vertical ? right - left : bottom - top);
    }
    length = Math.max(0, length - this.#space);
    const resized = length !== this.#length || across !== this.#across;
    this.#length = length;
    this.#across = across;
    if (resized) super.sizeChanged();
    if (this.#align !== "none") for (const child of children) this.#alignChild(child, shares[this.#align]);
    this.#arranging = false;
  }

  #alignChild(child: Node, share: number): void {
    const { left, top, right, bottom } = extent(child);
    if (this.#vertical) child.x += (this.width - (right - left)) * share - left;
    else child.y += (this.height - (bottom - top)) * share - top;
  }
}

/** Children side by side. */
export class HBox extends RowBox {
  constructor() {
    super(false);
  }
}

/** Children below each other. */
export class VBox extends RowBox {
  constructor() {
    super(true);
  }
}
