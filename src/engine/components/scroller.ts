import type { Node } from "../node.ts";
import { ticker } from "../ticker.ts";
import { type DragOwner, setDragOwner } from "../touch.ts";

/** In this many milliseconds, flung content loses two thirds of its speed. */
const glide = 325;
/** The same beyond an end. */
const brake = 40;
/** The speed, in pixels per millisecond, below which movement stops. */
const standstill = 0.02;
/** The same below which a tap means what it hits, and doesn't only stop the movement. */
const crawl = 0.1;
/** A finger that rested this long before release does not fling. */
const restTime = 100;

const within = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high));

/** One scrolling axis. */
class Axis {
  /** How far the content is scrolled: 0 to `end`, and a little beyond while it is pulled. */
  position = 0;
  end = 0;
  #grabbed = 0;
  #speed = 0;
  #markPosition = 0;
  #markTime = 0;
  #springFrom = 0;
  #springTime = 0;

  /** It runs on between its ends. */
  get gliding(): boolean {
    return Math.abs(this.#speed) > crawl && this.position > 0 && this.position < this.end;
  }

  grab(): void {
    this.#grabbed = this.position;
    this.#speed = 0;
    this.#markPosition = this.position;
    this.#markTime = ticker.now;
  }

  /** The finger has moved `distance` since the drag began; beyond the ends the content follows half as far. */
  pull(distance: number, elastic: number): void {
    const wanted = this.#grabbed - distance;
    const inside = within(wanted, 0, this.end);
    this.position = inside + within((wanted - inside) / 2, -elastic, elastic);
    const time = ticker.now - this.#markTime;
    if (time < 8) return;
    this.#speed = (wanted - this.#markPosition) / time;
    this.#markPosition = wanted;
    this.#markTime = ticker.now;
  }

  letGo(): void {
    if (ticker.now - this.#markTime > restTime) this.#speed = 0;
    this.#spring();
  }

  /** Stops at a position, clamped and rounded: texts are sharp only on whole pixels. */
  rest(position: number): void {
    this.#speed = 0;
    this.position = Math.round(within(position || 0, 0, this.end));
  }

  /** Advances the inertia; false once it has stopped. */
  run(ms: number, elastic: number, backTime: number): boolean {
    const rest = within(this.position, 0, this.end);
    if (this.#speed !== 0) {
      const slowing = this.position === rest ? glide : brake;
      const left = Math.exp(-ms / slowing);
      const wanted = this.position + this.#speed * slowing * (1 - left);
      this.position = within(wanted, -elastic, this.end + elastic);
      this.#speed = wanted !== this.position || Math.abs(this.#speed * left) < standstill ? 0 : this.#speed * left;
      this.#spring();
      return true;
    }
    if (this.position === rest) return false;
    this.#springTime += ms;
    const share = Math.min(1, this.#springTime / Math.max(1, backTime));
    this.position = rest + this.#springFrom * (1 - share) ** 3;
    return true;
  }

  #spring(): void {
    this.#springFrom = this.position - within(this.position, 0, this.end);
    this.#springTime = 0;
  }
}

/** What a scroller moves. */
export interface Scrolled {
  /** Called before a drag begins, to update the ends; false prevents the drag. */
  beforeDrag(): boolean;
  /** The position has changed. */
  scrolled(): void;
}

/** Drag scrolling for a component: its content follows the finger, glides on, and springs back at its ends. */
export class Scroller implements DragOwner {
  readonly x = new Axis();
  readonly y = new Axis();
  /** How far the content can be pulled beyond its ends; 0 for not at all. */
  elasticDistance = 100;
  /** Milliseconds that it takes to spring back. */
  elasticBackTime = 300;

  readonly #owner: Node;
  readonly #content: Scrolled;
  #startX = 0;
  #startY = 0;
  #running = false;

  constructor(owner: Node, content: Scrolled) {
    this.#owner = owner;
    this.#content = content;
    setDragOwner(owner, this);
  }

  /** The content is larger than its window. */
  get overflows(): boolean {
    return this.x.end > 0 || this.y.end > 0;
  }

  /** Jumps to a position, or to the nearest one there is. */
  moveTo(x: number, y: number): void {
    this.#rest();
    const beforeX = this.x.position;
    const beforeY = this.y.position;
    this.x.rest(x);
    this.y.rest(y);
    if (this.x.position !== beforeX || this.y.position !== beforeY) this.#content.scrolled();
  }

  /** Sets the ends. Content resting beyond them is moved back at once. */
  setEnds(x: number, y: number): void {
    this.x.end = Math.max(0, x);
    this.y.end = Math.max(0, y);
    if (!this.#running) this.moveTo(this.x.position, this.y.position);
  }

  pressed(): boolean {
    const gliding = this.#running && (this.x.gliding || this.y.gliding);
    if (gliding) this.moveTo(this.x.position, this.y.position);
    return gliding;
  }

  wantsDrag(dx: number, dy: number): boolean {
    if (!this.#content.beforeDrag()) return false;
    return (Math.abs(dx) > Math.abs(dy) ? this.x : this.y).end > 0;
  }

  dragStart(x: number, y: number): void {
    this.#rest();
    const start = this.#owner.globalToLocal(x, y);
    this.#startX = start.x;
    this.#startY = start.y;
    this.x.grab();
    this.y.grab();
  }

  dragMove(x: number, y: number): void {
    const point = this.#owner.globalToLocal(x, y);
    if (this.x.end > 0) this.x.pull(point.x - this.#startX, this.elasticDistance);
    if (this.y.end > 0) this.y.pull(point.y - this.#startY, this.elasticDistance);
    this.#content.scrolled();
  }

  dragEnd(): void {
    this.x.letGo();
    this.y.letGo();
    this.#running = true;
    ticker.add(this.#run);
  }

  wheel(dx: number, dy: number): boolean {
    if (!this.#content.beforeDrag()) return false;
    const { x, y } = this;
    const [fromX, fromY] = [x.position, y.position];
    // Most mice have one wheel, which then moves a strip sideways.
    this.moveTo(fromX + (y.end > 0 ? dx : dx + dy), fromY + dy);
    return x.position !== fromX || y.position !== fromY;
  }

  readonly #run = (): void => {
    if (this.#owner.destroyed) {
      this.#rest();
      return;
    }
    const { elasticDistance, elasticBackTime } = this;
    const movesX = this.x.run(ticker.delta, elasticDistance, elasticBackTime);
    const movesY = this.y.run(ticker.delta, elasticDistance, elasticBackTime);
    if (!movesX && !movesY) {
      this.moveTo(this.x.position, this.y.position);
      return;
    }
    this.#content.scrolled();
  };

  #rest(): void {
    this.#running = false;
    ticker.remove(this.#run);
  }
}
