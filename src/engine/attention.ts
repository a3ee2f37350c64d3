import { EventDispatcher } from "./events.ts";
import type { Node } from "./node.ts";
import { ticker } from "./ticker.ts";

// Milliseconds. What they are for stands in the table above `PlayerAttention`.
const restTime = 1000;
const glanceTime = 500;
const reactionTime = 300;
/** The second half of a double tap comes within so long. */
const doubleTapTime = 450;
/** A thumb that goes on tapping comes down within so many pixels. */
export const placeSize = 110;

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
      node.display.x = node.x + 8 * Math.sin(value * 6 * Math.PI) * (1 - value);
    },
  };
  node.tween(shaking, { time: 1 }, 400);
}

/** Since when what a tap there is for is on the screen, as it is. */
const cameAt = (path: readonly Node[]): number =>
  Math.max(actorOf(path)?.shownAt ?? 0, ...path.map((it) => changes.get(it) ?? 0));

/** Whether it has left the screen, or does so just now: what lay beneath has come to light. */
const hasGone = (node: Node): boolean =>
  !node.onStage || !node.visible || pathOf(node.parent).some((it) => !it.visible || it.locked);

interface Touch {
  readonly control: Node | null;
  readonly x: number;
  readonly y: number;
  /** What it has done. A tap that comes too early or hits nothing does nothing. */
  deed: "nothing" | "free" | "paid";
}

/**
 * Judges which taps can be meant. What is tapped must have been on the screen, as it is, for so long:
 *
 * | the tap takes | a finger that has rested | one that goes on tapping there                                     |
 * | ------------- | ------------------------ | ------------------------------------------------------------------ |
 * | nothing       | 300 ms                   | 500 ms                                                             |
 * | gold          | 500 ms                   | 500 ms, also since its last touch, if it has only paid this so far |
 * | real money    | 1 s                      | never, nor if it comes from elsewhere                              |
 *
 * A finger has rested when it has touched nothing for 1 s, and no answer has come meanwhile. All times are watched ones: a
 * touch that the page notices only after a hang was made before. Tells "hurried" when a tap on a price was in vain.
 */
class PlayerAttention extends EventDispatcher<{ hurried: [] }> {
  /** When the finger has left, or an answer has come. */
  #leftAt = 0;
  /** When a tap has done something last. */
  #actedAt = 0;
  /** The touches since the finger has rested, or has come to where it goes on tapping. */
  #touches: Touch[] = [];
  /** What each control has done last, and when. */
  readonly #deeds = new WeakMap<Node, { isFree: boolean; at: number }>();

  /** A finger comes down. Tells whether that can become a tap. */
  pressed(path: readonly Node[], x: number, y: number): boolean {
    const now = ticker.watchTime;
    const [control, price] = [actorOf(path), priceAt(path)];
    const hasRested = now - this.#leftAt >= restTime;
    // Whoever goes on to a price from what was there before it, and still is, has aimed at it.
    const isBeside = (other: Node | null): boolean =>
      price !== null && other !== null && !hasGone(other) && control!.shownAt <= other.shownAt;
    const isNear = (it: Touch): boolean =>
      it.control === control || (Math.hypot(x - it.x, y - it.y) < placeSize && !isBeside(it.control));
    const isThere = !hasRested && this.#touches.some(isNear);
    // Whoever misses has not gone elsewhere.
    const isHit = control?.hasEventListener("click") ?? false;
    if (hasRested || (isHit && !isThere)) this.#touches = [];
    if (isHit || isThere) this.#touches.push({ control, x, y, deed: "nothing" });
    const takesMoney = price !== null && isMoneyPrice(price);
    const isMeant = now - cameAt(path) >= (takesMoney ? restTime : reactionTime) && (hasRested || !takesMoney);
    if (!isMeant && price) this.#refuse(price);
    return isMeant;
  }

  /** The finger leaves what it has pressed. Tells whether that tap counts. */
  tapped(path: readonly Node[]): boolean {
    const [control, price] = [actorOf(path), priceAt(path)];
    const isMeant = price ? this.#isRead(path, control!) : this.#isSeen(path, control);
    if (!isMeant && price) this.#refuse(price);
    if (!isMeant || !control?.hasEventListener("click") || path.some((it) => it.locked)) return isMeant;
    this.#actedAt = ticker.watchTime;
    this.#touches.at(-1)!.deed = price ? "paid" : "free";
    this.#deeds.set(control, { isFree: !price, at: this.#actedAt });
    return true;
  }

  /** The finger has left. After a swipe something else lies under it, and is meant. */
  lifted(isSwipe: boolean): void {
    this.#leftAt = ticker.watchTime;
    if (isSwipe) this.#touches = [];
  }

  /** The player learns only now what a tap has led to. */
  answered(): void {
    this.#leftAt = ticker.watchTime;
  }

  /** For what takes nothing. */
  #isSeen(path: readonly Node[], control: Node | null): boolean {
    const last = this.#touches.findLast((it) => it.deed !== "nothing")?.control;
    // What lay beneath the last control has only come to light when that was tapped.
    const isBeneath = last && last !== control && hasGone(last);
    const since = Math.max(cameAt(path), isBeneath ? this.#actedAt : 0);
    return ticker.watchTime - since >= (last ? glanceTime : reactionTime);
  }

  /** For gold. Real money has been refused to a finger without a rest when that came down. */
  #isRead(path: readonly Node[], control: Node): boolean {
    const goesOn = this.#touches.some((it) => it.deed === "free" || (it.deed === "paid" && it.control !== control));
    const last = this.#deeds.get(control);
    // Whoever got it for nothing last time hopes for the same again. Whoever has paid this very price knows it.
    const wasFree = last?.isFree && last.at > control.shownAt;
    const isKnown = last?.isFree === false && last.at >= cameAt(path);
    if (ticker.watchTime - Math.max(this.#leftAt, cameAt(path)) < glanceTime) return false;
    return ticker.watchTime - this.#actedAt < restTime ? !goesOn && !wasFree : !goesOn || isKnown;
  }

  #refuse(price: Node): void {
    stir(price);
    if (ticker.watchTime - this.#actedAt > doubleTapTime) this.dispatchEvent("hurried");
  }
}

export const attention = new PlayerAttention();
