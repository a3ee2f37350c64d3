import type { Node } from "./node.ts";
import { ticker } from "./ticker.ts";
import { Tween } from "./tween.ts";

/** A finger has rested once it has left a place of this size alone for so long. A price is read in the same time. */
const restTime = 1000;
export const placeSize = 60;
/** Who taps on a gold price once a second is early at times, by some frames. */
const unevenness = 50;
/** For so long something has to lie, as it is, under a finger that goes on tapping. */
const glanceTime = 500;
/** A finger that comes down so soon after a change was on its way before. */
const reactionTime = 300;

/** As the time of what has not happened. */
const never = Number.NEGATIVE_INFINITY;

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

/** A node and all that hold it, from the inside out. */
export function pathOf(node: Node | null): Node[] {
  const path: Node[] = [];
  for (let it = node; it; it = it.parent) path.push(it);
  return path;
}

/** What shows the gold or real money that a tap there takes now. */
export function priceAt(path: readonly Node[]): Node | null {
  const known = path.flatMap((it) => [...(prices.get(it) ?? [])]);
  const isShown = (price: Node): boolean => price.onStage && pathOf(price).every((it) => it.visible);
  return known.find(([price, isTaken]) => isShown(price) && isTaken())?.[0] ?? null;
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

/**
 * Judges which taps can be meant, by what the player could see and read before. All times are watched ones: a touch that
 * the page notices only after a hang was made before.
 */
class PlayerAttention {
  /** Where the finger tapped last, and whether it goes on there: it has not rested since. */
  #x = 0;
  #y = 0;
  #goesOn = false;
  /** The control that took the last tap, and the one that took the last payment. */
  #tapped: Node | null = null;
  #payer: Node | null = null;
  /** When the last tap on a control was, if it took no gold. While that control stays, its price is news. */
  readonly #freeAt = new WeakMap<Node, number>();
  /**
   * The control that was touched last, also in vain, and when that or an answer was. A tap counts from when the finger
   * came down: that is how a player keeps time. Only real money counts from when the finger has left.
   */
  #touched: Node | null = null;
  #touchTime = never;
  #liftTime = never;
  /** Since when the player could read the price there: since a touch elsewhere, a payment or a late answer. */
  #readTime = never;

  /** A finger comes down. Tells whether a tap there can be meant; if not, its price trembles. */
  pressed(path: readonly Node[], x: number, y: number): boolean {
    const now = ticker.watchTime;
    const control = actorOf(path);
    const price = priceAt(path);
    // Two thumbs that take turns on one button don't rest either.
    const isThere = (price !== null && control === this.#tapped) || Math.hypot(x - this.#x, y - this.#y) < placeSize;
    if (!isThere || now - this.#touchTime >= restTime) this.#goesOn = false;
    // Whoever comes back to where he has paid last knows the price.
    if (price && control !== this.#touched && control !== this.#payer) this.#readTime = this.#touchTime;
    const changedAt = Math.max(...path.map((it) => changes.get(it) ?? never));
    const isMeant = price ? this.#isRead(price, control!, changedAt) : this.#isSeen(control, changedAt, isThere);
    [this.#touched, this.#touchTime] = [control, now];
    // Whoever taps on has seen what was there.
    if (isMeant) for (const it of path) changes.delete(it);
    else if (price) stir(price);
    return isMeant;
  }

  /** The finger is lifted. After a swipe something else lies under it, and is meant. */
  lifted(isSwipe: boolean): void {
    this.#liftTime = ticker.watchTime;
    if (isSwipe || this.#liftTime - this.#touchTime >= reactionTime) this.#touchTime = this.#liftTime;
    if (isSwipe) this.#goesOn = false;
  }

  /** A tap that can be meant ends. False if what is there has changed since the finger came down. */
  tapped(path: readonly Node[], x: number, y: number): boolean {
    if (path.some((it) => changes.has(it))) return false;
    const control = actorOf(path);
    [this.#x, this.#y, this.#goesOn] = [x, y, true];
    if (!control?.hasEventListener("click")) return true;
    this.#tapped = control;
    if (priceAt(path)) {
      [this.#payer, this.#readTime] = [control, this.#touchTime];
      this.#freeAt.delete(control);
    } else {
      if (this.#payer === control) this.#payer = null;
      this.#freeAt.set(control, ticker.watchTime);
    }
    return true;
  }

  /** The player learns only now what a tap has led to, and has to read a price again if he has waited for that. */
  answered(): void {
    this.#touchTime = ticker.watchTime;
    if (ticker.watchTime - this.#readTime > glanceTime) this.#readTime = ticker.watchTime;
  }

  /** What costs nothing has to be seen: for half a second where a finger goes on tapping, otherwise before it came down. */
  #isSeen(control: Node | null, changedAt: number, isThere: boolean): boolean {
    const now = ticker.watchTime;
    const shownAt = control?.shownAt ?? never;
    // Whoever has paid with the last tap, or would with the next one there, has yet to read what it has brought.
    const isCostly = this.#tapped !== null && (this.#tapped === this.#payer || priceAt(pathOf(this.#tapped)) !== null);
    if (isCostly && now - Math.max(shownAt, changedAt) < (isThere ? restTime : glanceTime)) return false;
    // What lies beside the last tap has come to light with what lies there, at the earliest when a dialog has closed.
    const isNew = this.#goesOn && control !== this.#tapped;
    const isClosing = pathOf(this.#tapped?.parent ?? null).some((it) => it.locked && it.onStage);
    const cameAt = isNew ? Math.max(shownAt, isClosing ? now : (this.#tapped?.goneAt ?? never)) : never;
    return now - Math.max(cameAt, changedAt) >= (this.#goesOn ? glanceTime : reactionTime);
  }

  /** A price has to be read, as it is now, and by a finger that doesn't go on from something else. */
  #isRead(price: Node, control: Node, changedAt: number): boolean {
    const now = ticker.watchTime;
    const isOther = this.#goesOn && !(control === this.#tapped && control === this.#payer);
    // Who taps on after a free draw hopes for another one, also when he has closed its result elsewhere.
    const wasFree = (this.#freeAt.get(control) ?? never) > control.shownAt;
    const pause = isMoneyPrice(price) || wasFree ? restTime : glanceTime;
    const touchTime = isMoneyPrice(price) ? Math.max(this.#touchTime, this.#liftTime) : this.#touchTime;
    const hasPaused = now - touchTime >= pause;
    const readFor = now - Math.max(changedAt, control.shownAt, this.#readTime);
    return !isOther && hasPaused && readFor >= restTime - (isMoneyPrice(price) ? 0 : unevenness);
  }
}

export const attention = new PlayerAttention();
