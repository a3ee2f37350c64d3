import type { Node, PointerEventName } from "./node.ts";
import { ticker } from "./ticker.ts";
import { Tween } from "./tween.ts";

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
/** A finger has rested once it has left a place of this size alone for so long. */
const restTime = 1000;
const placeSize = 60;
/** For so long something has to lie, as it is, under a finger that goes on tapping. */
const glanceTime = 500;
/** A finger that comes down so soon after a change was on its way before. */
const reactionTime = 300;

/** As the time of what has not happened. */
const never = Number.NEGATIVE_INFINITY;

const dragOwners = new WeakMap<Node, DragOwner>();

export function setDragOwner(node: Node, owner: DragOwner): void {
  dragOwners.set(node, owner);
}

/** When controls have last become something else. */
const changes = new WeakMap<Node, number>();
/** What shows the gold or real money that a control may take, and whether it does. */
const prices = new WeakMap<Node, Map<Node, () => boolean>>();
/** Those of them that show real money. */
const moneyPrices = new WeakSet<Node>();

/** Tells that a control, or each within it, now does something else: no tap that was meant for the former reaches it. */
export const noteChange = (control: Node): void => void changes.set(control, ticker.watchTime);

/** Names what shows the gold or real money that a tap on the control takes, while it is shown and `isTaken`. */
export function setPrice(control: Node, price: Node, isTaken = () => true): void {
  const known = prices.get(control) ?? new Map();
  prices.set(control, known.set(price, isTaken));
}

/** The same for real money, which nobody pays by the way: even a tap that was ignored has to be a second ago. */
export function setMoneyPrice(control: Node, price = control, isTaken = () => true): void {
  moneyPrices.add(price);
  setPrice(control, price, isTaken);
}

export const isMoneyPrice = (price: Node): boolean => moneyPrices.has(price);

/** What shows the gold or real money that a tap there takes now. */
export function priceAt(path: readonly Node[]): Node | null {
  const known = path.flatMap((it) => [...(prices.get(it) ?? [])]);
  const isShown = (price: Node): boolean => price.onStage && pathOf(price).every((it) => it.visible);
  return known.find(([price, isTaken]) => isShown(price) && isTaken())?.[0] ?? null;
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

function pathOf(node: Node | null): Node[] {
  const path: Node[] = [];
  for (let it = node; it; it = it.parent) path.push(it);
  return path;
}

/** The node that a tap is for. */
const actorOf = (path: readonly Node[]): Node | null =>
  path.find((it) => it.hasEventListener("click")) ?? path[0] ?? null;

/** Lets a node tremble for a moment: the price for whose sake a tap was ignored, or what tells where to tap instead. */
export function stir(node: Node): void {
  const shaking = {
    get time(): number {
      return 0;
    },
    set time(value: number) {
      if (!node.destroyed) node.display.x = node.x + 8 * Math.sin(value * 6 * Math.PI) * (1 - value);
    },
  };
  Tween.to(shaking, { time: 1 }, 400);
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
  // All times are watched ones: a touch that the page notices only after a hang was made before.
  /** Where the finger tapped last, and when. */
  #x = 0;
  #y = 0;
  #time = never;
  /** The control that took the last tap, and whether that paid gold or real money. */
  #tapped: Node | null = null;
  #hasPaid = false;
  /** What lies there now, and since when, unless it is that control again. */
  #top: Node | null = null;
  #since = never;
  /** The control that was touched last, when that or its answer was, and the same for the control before. */
  #touched: Node | null = null;
  #touchTime = never;
  #elsewhereTime = never;
  /** The press goes on with earlier taps. */
  #goesOn = false;
  /** The player has looked at everything before the next tap. */
  #hasLooked = false;

  constructor(root: Node) {
    this.#root = root;
  }

  /** The next tap is made by a finger that has rested, and knows what is there. */
  startAnew(): void {
    this.#time = this.#touchTime = this.#elsewhereTime = never;
    this.#hasLooked = true;
  }

  /** The player learns only now what a tap has led to, and has to read that before he can mean to pay again. */
  answered(): void {
    this.#touchTime = this.#elsewhereTime = ticker.watchTime;
  }

  /** After a swipe something else lies under the finger, and is meant, but its price has yet to be read. */
  #swiped(): void {
    this.#time = never;
    this.#touchTime = this.#elsewhereTime = ticker.watchTime;
  }

  readonly #watch = (): void => {
    // A drag has to be smooth, and needs no look.
    if (this.#drag || ticker.watchTime - this.#time >= restTime) ticker.remove(this.#watch);
    else this.#look(actorOf(pathOf(hit(this.#root, this.#x, this.#y))));
  };

  /** A control that was only covered for a while, as by the busy indicator, is no other one. */
  #look(top: Node | null): void {
    if (top === this.#top) return;
    this.#top = top;
    this.#since = top === this.#tapped ? never : ticker.watchTime;
  }

  /** What costs nothing has to be seen: for half a second where a finger goes on tapping, otherwise before it came down. */
  #isSeen(control: Node | null, changedAt: number, isThere: boolean): boolean {
    const now = ticker.watchTime;
    const shownAt = control?.shownAt ?? never;
    // Whoever has paid with the last tap, or would with the next one there, has yet to read what it has brought.
    const isCostly = this.#hasPaid || priceAt(pathOf(this.#tapped)) !== null;
    if (isCostly && now - Math.max(shownAt, changedAt) < (isThere ? restTime : glanceTime)) return false;
    // What lies beside the last tap has come to light with what lies there.
    const isNew = this.#goesOn && control !== this.#tapped;
    const cameAt = isNew ? Math.max(this.#since, shownAt) : never;
    return now - Math.max(cameAt, changedAt) >= (this.#goesOn ? glanceTime : reactionTime);
  }

  /** A price has to be read: as it is now, for a second without a touch elsewhere, and by a finger that has rested. */
  #isRead(price: Node, control: Node, changedAt: number): boolean {
    const now = ticker.watchTime;
    const since = Math.max(changedAt, control.shownAt, this.#elsewhereTime);
    // Taps that were ignored count, too.
    const hasPaused = now - this.#touchTime >= (isMoneyPrice(price) ? restTime : glanceTime);
    return !this.#goesOn && hasPaused && now - since >= restTime;
  }

  /** Whether a tap there can be meant. If not, its price trembles. */
  #takesTap(path: readonly Node[], x: number, y: number): boolean {
    const now = ticker.watchTime;
    const control = actorOf(path);
    const price = priceAt(path);
    // Two thumbs that take turns on one button don't rest either.
    const isThere = (price !== null && control === this.#tapped) || Math.hypot(x - this.#x, y - this.#y) < placeSize;
    this.#goesOn = isThere && now - this.#time < restTime;
    if (this.#goesOn) this.#watch();
    if (control !== this.#touched) this.#elsewhereTime = this.#touchTime;
    const changedAt = Math.max(...path.map((it) => changes.get(it) ?? never));
    const isClear = price ? this.#isRead(price, control!, changedAt) : this.#isSeen(control, changedAt, isThere);
    const isMeant = this.#hasLooked || isClear;
    this.#hasLooked = false;
    [this.#touched, this.#touchTime] = [control, now];
    if (!isMeant && price) stir(price);
    // Whoever taps on has seen what was there.
    if (isMeant) for (const it of path) changes.delete(it);
    // A tap that was ignored begins nothing.
    if (!isMeant && !this.#goesOn) return false;
    [this.#x, this.#y, this.#time] = [x, y, now];
    this.#top = control;
    if (isMeant) this.#since = never;
    if (isMeant && control?.hasEventListener("click")) [this.#tapped, this.#hasPaid] = [control, price !== null];
    ticker.add(this.#watch);
    return isMeant;
  }

  press(x: number, y: number): void {
    if (this.#down) this.cancel();
    this.#down = true;
    this.#moved = false;
    this.#startX = x;
    this.#startY = y;
    this.#pressed = pathOf(hit(this.#root, x, y));
    this.#isMeant = this.#takesTap(this.#pressed, x, y);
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
    this.#touchTime = ticker.watchTime;
    const isFar = Math.hypot(x - this.#startX, y - this.#startY) >= placeSize;
    // A finger that has only slipped goes on tapping, but begins nothing.
    if (isFar || ((drag || this.#moved) && !this.#goesOn)) this.#swiped();
    else if (this.#isMeant || this.#goesOn) {
      this.#time = ticker.watchTime;
      ticker.add(this.#watch);
    }
    if (drag || !this.#isMeant) return;
    const path = pathOf(hit(this.#root, x, y));
    this.#fire("mouseup", path, x, y);
    if (this.#moved) return;
    // Pressed on one part of a cell and released on another is a tap on the cell, where the finger came down.
    const common = path.filter((it) => pressed.includes(it));
    // What has changed under the finger is not what it was put on.
    if (common.length > 0 && !common.some((it) => changes.has(it)))
      this.#fire("click", common, this.#startX, this.#startY);
  }

  /** Scrolls the innermost component under the pointer that can be scrolled; the distances are in stage pixels. */
  wheel(x: number, y: number, dx: number, dy: number): void {
    const path = pathOf(hit(this.#root, x, y));
    if (this.#down || path.some((it) => it.locked)) return;
    this.#swiped();
    path.some((node) => dragOwners.get(node)?.wheel?.(dx, dy));
  }

  /** The browser cancelled the touch: no release, no tap. */
  cancel(): void {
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
