import { Container } from "pixi.js";
import { Node } from "../node.ts";
import { extent } from "./extent.ts";
import { Scroller } from "./scroller.ts";

/** A viewport whose children scroll as far as they extend beyond it. */
export class Panel extends Node {
  direction: "vertical" | "horizontal" | "both" = "vertical";
  /** Whether the player can scroll. */
  scrollEnable = true;

  readonly #inner = new Container();
  readonly #scroller: Scroller;

  constructor() {
    super();
    this.display.addChild(this.#inner);
    this.#scroller = new Scroller(this, {
      beforeDrag: () => {
        this.refresh();
        return this.scrollEnable;
      },
      scrolled: () => this.#inner.position.set(-this.scrollX, -this.scrollY),
    });
    this.clip = true;
  }

  protected override get childLayer(): Container {
    return this.#inner;
  }

  protected override get isControl(): boolean {
    return this.#scroller.overflows;
  }

  protected override sizeChanged(): void {
    super.sizeChanged();
    this.refresh();
  }

  protected override onChildChanged(): void {
    this.refresh();
  }

  /** Measures the content; needed only after changes to nested nodes, and before reading its end. */
  refresh(): void {
    let right = 0;
    let bottom = 0;
    for (const child of this.children) {
      if (!child.visible) continue;
      const sides = extent(child);
      right = Math.max(right, sides.right);
      bottom = Math.max(bottom, sides.bottom);
    }
    this.#scroller.setEnds(
      this.direction === "vertical" ? 0 : right - this.width,
      this.direction === "horizontal" ? 0 : bottom - this.height,
    );
  }

  /** How many pixels the content is scrolled by. */
  get scrollX(): number {
    return this.#scroller.x.position;
  }
  set scrollX(value: number) {
    this.#scroller.moveTo(value, this.scrollY);
  }

  get scrollY(): number {
    return this.#scroller.y.position;
  }
  set scrollY(value: number) {
    this.#scroller.moveTo(this.scrollX, value);
  }

  scrollToStart(): void {
    this.#scroller.moveTo(0, 0);
  }

  /** Shows the end of the content as it is now. */
  scrollToEnd(): void {
    this.refresh();
    this.#scroller.moveTo(this.#scroller.x.end, this.#scroller.y.end);
  }

  /** How far the content can be dragged beyond its ends; 0 for not at all. */
  get elasticDistance(): number {
    return this.#scroller.elasticDistance;
  }
  set elasticDistance(value: number) {
    this.#scroller.elasticDistance = value;
  }

  /** Milliseconds that it takes to spring back. */
  get elasticBackTime(): number {
    return this.#scroller.elasticBackTime;
  }
  set elasticBackTime(value: number) {
    this.#scroller.elasticBackTime = value;
  }
}
