import { attention, pathOf, placeSize } from "./attention.ts";
import type { Node, PointerEventName } from "./node.ts";

/** The argument of pointer listeners. One object is reused for a whole press, so its position is always the latest. */
export interface PointerInfo {
  /** In stage coordinates. */
  stageX: number;
  stageY: number;
  /** The node that was hit. */
  readonly target: Node;
  /** The node whose listener runs. */
  currentTarget: Node;
  /** Stops the event from bubbling to the parents. */
  stopPropagation(): void;
}

/** A component that moves its content with the finger. It is asked once a press has moved far enough. */
export interface DragOwner {
  /** It was pressed. True if that stopped its moving content, in which case the release is not a tap. */
  pressed(): boolean;
  /** Whether it wants this drag, by the direction of its first steps. */
  wantsDrag(dx: number, dy: number): boolean;
  dragStart(x: number, y: number): void;
  dragMove(x: number, y: number): void;
  dragEnd(): void;
  /** The mouse wheel has turned over it. False if it has nothing to scroll, so that an outer one is asked. */
  wheel?(dx: number, dy: number): boolean;
}

/** A press that moves this far is a drag for scrolling components. */
const dragDistance = 10;
/** After moving this far, a release is never a tap. */
export const tapDistance = 30;

const dragOwners = new WeakMap<Node, DragOwner>();

export function setDragOwner(node: Node, owner: DragOwner): void {
  dragOwners.set(node, owner);
}

/** The topmost node at a point that takes touches, or null. */
export function hit(root: Node, stageX: number, stageY: number): Node | null {
  if (!root.visible || root.touch === "none") return null;
  const { x, y } = root.globalToLocal(stageX, stageY);
  if (root.clip && !root.hitTest(x, y)) return null;
  const children = root.drawOrder;
  for (let i = children.length - 1; i >= 0; i--) {
    const found = hit(children[i]!, stageX, stageY);
    if (found) return found;
  }
  return root.takesTouch && root.hitTest(x, y) ? root : null;
}

/** Turns presses, moves and releases on the canvas into events of nodes. One finger counts at a time. */
export class TouchInput {
  readonly #root: Node;
  #pressed: Node[] = [];
  #over: Node[] = [];
  #down = false;
  /** The press may become a tap, and not only a swipe. */
  #isMeant = false;
  #startX = 0;
  #startY = 0;
  #moved = false;
  #drag: DragOwner | null = null;

  constructor(root: Node) {
    this.#root = root;
  }

  /** How far down the finger has touched last. */
  get lastY(): number {
    return this.#startY;
  }

  press(x: number, y: number): void {
    if (this.#down) this.cancel();
    this.#down = true;
    this.#moved = false;
    this.#startX = x;
    this.#startY = y;
    this.#pressed = pathOf(hit(this.#root, x, y));
    this.#isMeant = attention.pressed(this.#pressed, x, y);
    for (const node of this.#pressed) if (dragOwners.get(node)?.pressed()) this.#moved = true;
    if (!this.#isMeant) return;
    this.#setOver(this.#pressed, x, y);
    this.#fire("mousedown", this.#pressed, x, y);
  }

  move(x: number, y: number): void {
    if (this.#drag) {
      this.#drag.dragMove(x, y);
      return;
    }
    const path = pathOf(hit(this.#root, x, y));
    this.#setOver(path, x, y);
    if (this.#down) {
      const dx = x - this.#startX;
      const dy = y - this.#startY;
      if (Math.hypot(dx, dy) > tapDistance) this.#moved = true;
      if (Math.hypot(dx, dy) > dragDistance && this.#startDrag(dx, dy, x, y)) return;
    }
    this.#fire("mousemove", path, x, y);
  }

  release(x: number, y: number): void {
    if (!this.#down) return;
    this.#down = false;
    const pressed = this.#pressed;
    this.#pressed = [];
    const drag = this.#drag;
    if (drag) {
      this.#drag = null;
      drag.dragEnd();
    }
    const path = pathOf(hit(this.#root, x, y));
    // Pressed on one part of a cell and released on another is a tap on the cell, where the finger came down.
    const common = path.filter((it) => pressed.includes(it));
    const isTap = !drag && this.#isMeant && !this.#moved && attention.tapped(common);
    attention.lifted(Math.hypot(x - this.#startX, y - this.#startY) >= placeSize);
    if (drag || !this.#isMeant) return;
    this.#fire("mouseup", path, x, y);
    if (isTap) this.#fire("click", common, this.#startX, this.#startY);
  }

  /** Scrolls the innermost component under the pointer that can be scrolled; the distances are in stage pixels. */
  wheel(x: number, y: number, dx: number, dy: number): void {
    const path = pathOf(hit(this.#root, x, y));
    if (this.#down || path.some((it) => it.locked)) return;
    attention.lifted(path.some((node) => dragOwners.get(node)?.wheel?.(dx, dy)));
  }

  /** The browser cancelled the touch: no release, no tap. */
  cancel(): void {
    if (this.#down) attention.lifted(false);
    this.#down = false;
    this.#pressed = [];
    this.#drag?.dragEnd();
    this.#drag = null;
    this.#setOver([], this.#startX, this.#startY);
  }

  #startDrag(dx: number, dy: number, x: number, y: number): boolean {
    for (const node of this.#pressed) {
      const owner = dragOwners.get(node);
      if (!owner?.wantsDrag(dx, dy)) continue;
      this.#setOver([], x, y);
      this.#drag = owner;
      owner.dragStart(this.#startX, this.#startY);
      owner.dragMove(x, y);
      return true;
    }
    return false;
  }

  #setOver(path: Node[], x: number, y: number): void {
    const before = this.#over;
    this.#over = path;
    const left = before.filter((it) => !path.includes(it));
    const entered = path.filter((it) => !before.includes(it));
    if (left.length > 0) this.#fire("mouseout", left, x, y);
    if (entered.length > 0) this.#fire("mouseover", entered, x, y);
  }

  #fire(type: PointerEventName, path: readonly Node[], x: number, y: number): void {
    const target = path[0];
    if (!target || path.some((it) => it.locked)) return;
    let stopped = false;
    const info: PointerInfo = {
      stageX: x,
      stageY: y,
      target,
      currentTarget: target,
      stopPropagation: () => {
        stopped = true;
      },
    };
    for (const node of path) {
      if (node.destroyed) continue;
      info.currentTarget = node;
      node.dispatchEvent(type, info);
      if (stopped) return;
    }
  }
}
