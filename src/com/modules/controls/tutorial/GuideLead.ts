import { GlobalModel } from "@com/global/GlobalModel.ts";
import { Logger } from "@com/utils/Logger.ts";
import { hit, type Node, Owner, stage, ticker, ViewPart } from "@engine";
import type { GuidePopup } from "./GuidePopup.ts";
import type { Find, Route, Spot } from "./stepHandlers.ts";

/** Milliseconds from one look at the screen to the next. */
const PERIOD = 100;
/** For so long the screen stays locked while one control has gone and the next is not there yet. */
const LOCKED_FOR = 1500;
/** After so long without a control to point at, every tutorial but the opening one ends. */
const LONGEST_SEARCH = 20_000;
/** A step that can't be left frees the screen when a tap on its control has led nowhere for so long. */
const LONGEST_ANSWER = 8000;
/** The length of a pause, unless a fight follows. */
const PAUSE = 3000;

const nodeOf = (spot: Spot): Node => ("anywhere" in spot ? spot.anywhere : spot);

function isUsable(node: Node): boolean {
  for (let it: Node | null = node; it; it = it.parent) if (!it.visible || it.alpha < 0.5 || it.locked) return false;
  return node.onStage;
}

/**
 * Follows the route of a step: points at the control that the player can use now, and steps aside while there is none,
 * as under a reward, an alert or a fight. So the overlay never locks a screen that it can't lead out of.
 */
export class GuideLead extends ViewPart<GuidePopup> {
  #route: Route | null = null;
  #target: Node | null = null;
  readonly #taps = new Owner();
  #searched = 0;
  #paused = 0;
  /** The controls that the player has tapped in this step, and when he first did. */
  readonly #tapped = new Map<Node, number>();
  #isFree = false;

  follow(route: Route): void {
    this.stop();
    this.#route = route;
    this.every(PERIOD, this.#look);
  }

  /** Whether a tap on the target is still what the step waits for. The last look may be some moments old. */
  get isAwaitingTap(): boolean {
    const route = this.#route;
    if (!route || route.done?.()) return false;
    const found = this.#find(route);
    return found !== null && nodeOf(found.spot) === this.#target;
  }

  /** The hand still points, but the player may use the whole screen. */
  get isFree(): boolean {
    return this.#isFree;
  }

  stop(): void {
    this.stopTimers();
    this.#route = null;
    this.#searched = this.#paused = 0;
    this.#isFree = false;
    this.#tapped.clear();
    this.#forgetTarget();
  }

  pause(): void {
    this.#paused = PAUSE;
    this.#searched = LOCKED_FOR;
    this.#forgetTarget();
  }

  #forgetTarget(): void {
    this.#taps.releaseOwned();
    this.#target = null;
  }

  #look(): void {
    this.view.attempt(() => {
      const route = this.#route!;
      if (route.done?.()) this.view.nextGuide();
      else if (route.hopeless?.()) this.view.close();
      else if (this.#paused > 0) this.#rest();
      else this.#search(route);
    });
  }

  #rest(): void {
    this.#paused -= PERIOD;
    if (this.#paused <= 0) this.view.unblockHome();
  }

  /** What the player can use now. */
  #find(route: Route): { spot: Spot; find: Find } | null {
    for (const find of [route.at, ...(route.via ?? [])]) {
      const spot = find(this.view);
      if (spot && this.#canReach(spot)) return { spot, find };
    }
    return null;
  }

  #search(route: Route): void {
    const found = this.#find(route);
    if (found) {
      this.#searched = 0;
      if (nodeOf(found.spot) !== this.#target) this.#aim(found.spot, found.find === route.at ? route : null);
      else this.#freeIfStuck();
      return;
    }
    this.#forgetTarget();
    this.#searched = GlobalModel.instance.isBattle ? LOCKED_FOR : this.#searched + PERIOD;
    if (!this.view.isOpening && this.#searched >= LONGEST_SEARCH) {
      Logger.log(`The tutorial step ${this.view.guideId} has no target.`);
      this.view.close();
    } else this.view.showNothing(this.#searched < LOCKED_FOR);
  }

  /** `goal` is the route if this is its end. */
  #aim(spot: Spot, goal: Route | null): void {
    const target = nodeOf(spot);
    const { view } = this;
    const step = view.guideId;
    const to = goal?.dragTo?.(view);
    this.#forgetTarget();
    this.#target = target;
    if (to) view.playHandMove(target, nodeOf(to));
    else view.pointAt(target, spot === target && !this.#isFree);
    if (spot !== target) return;
    this.#taps.listen(target, goal?.endsAt ?? "click", () => {
      if (view.guideId !== step) return;
      if (goal?.endsAt) view.nextGuide();
      else if (!this.#tapped.has(target)) this.#tapped.set(target, ticker.now);
    });
  }

  /** The target may have been covered or gone since it was tapped, as by the busy indicator or a lost fight. */
  #freeIfStuck(): void {
    const tappedAt = this.#tapped.get(this.#target!) ?? ticker.now;
    if (this.#isFree || this.view.isOptional || ticker.now - tappedAt < LONGEST_ANSWER) return;
    this.#isFree = true;
    this.view.pointAt(this.#target!, false);
  }

  /** Whether a touch in its middle would get to it, were it not for the overlay. */
  #canReach(spot: Spot): boolean {
    const node = nodeOf(spot);
    if (!isUsable(node)) return false;
    const { x, y } = node.localToGlobal(node.width / 2, node.height / 2);
    // A screen may still be sliding in.
    if (!stage.hitTest(x, y)) return false;
    const { view } = this;
    view.touch = "none";
    const top = hit(stage, x, y);
    view.touch = "through";
    // A cell's taps are handled by its list, and a hint's by its screen's backdrop.
    const listener = spot === node ? top : top?.parent;
    return node.contains(top) || Boolean(listener?.contains(node));
  }
}
