import type { EventMap, EventName, EventSource, Listener } from "./events.ts";
import type { Node } from "./node.ts";
import { Timer, timer } from "./timer.ts";
import { Tween, type TweenOptions } from "./tween.ts";

type Handler = (...args: never[]) => unknown;
type OneOrMore<T> = T | readonly T[];

/** A listener or a timer of an owner. */
interface Entry {
  /** What is listened to; null for a timer. */
  readonly source: object | null;
  readonly event: string;
  readonly handler: Handler;
  /** What happens to it when the owner is paused. */
  readonly onPause: "stay" | "pause" | "end";
  /** Starts it, and returns the function that stops it. */
  readonly start: () => () => void;
  stop: (() => void) | null;
}

const listOf = <T>(value: OneOrMore<T>): readonly T[] => (Array.isArray(value) ? value : [value as T]);

/** The tap handler of each owner on a node. Kept by node, so that a long-lived owner holds on to no dead cells. */
const taps = new WeakMap<Node, Map<Owner, () => void>>();

/**
 * Owns listeners, timers and tweens, so that none has to be removed by hand. Those of a node are active while it is on
 * the stage; those of a model or controller until it is destroyed.
 *
 * Handlers are called with the owner as `this`: pass its own methods as they are, and those of others in an arrow
 * function. Giving the same handler again replaces it.
 */
export class Owner {
  #entries: Entry[] | null = null;
  #tweens: Tween[] | null = null;
  #active: boolean;

  constructor(active = true) {
    this.#active = active;
  }

  /** Listens to one event or several. A node always hears itself and its children, also off the stage. */
  listen<Events extends EventMap, Name extends EventName<Events>>(
    source: EventSource<Events>,
    events: OneOrMore<Name>,
    handler: NoInfer<Listener<Events, Name>>,
  ): void {
    for (const event of listOf(events)) this.#listen(source, event, handler, false);
  }

  listenOnce<Events extends EventMap, Name extends EventName<Events>>(
    source: EventSource<Events>,
    event: Name,
    handler: NoInfer<Listener<Events, Name>>,
  ): void {
    this.#listen(source, event, handler, true);
  }

  /**
   * Keeps something up to date: `redraw` runs at these events, and whenever the owner becomes active, since it has
   * missed them until then.
   */
  watch<Events extends EventMap>(
    source: EventSource<Events>,
    events: OneOrMore<NoInfer<EventName<Events>>>,
    redraw: () => unknown,
  ): void {
    const run = (): unknown => redraw.call(this);
    const names = listOf(events);
    this.#add(source, names.join(), redraw, "pause", () => {
      const stops = names.map((name) => source.subscribe(name, run));
      run();
      return () => {
        for (const stop of stops) stop();
      };
    });
  }

  /** Sets a node's tap handler. An owner has one handler per node, so a cell may be given a new one at any time. */
  onTap(nodes: OneOrMore<Node>, handler: (this: this) => unknown): void {
    for (const node of listOf(nodes)) {
      const byOwner = taps.get(node) ?? new Map<Owner, () => void>();
      taps.set(node, byOwner);
      byOwner.get(this)?.();
      byOwner.set(
        this,
        node.subscribe("click", () => handler.call(this)),
      );
    }
  }

  /** Calls once; 0 is the next frame. Off the stage the time counts from the arrival; leaving the stage cancels it. */
  after(ms: number, handler: (this: this) => unknown): void {
    const entry = this.#add(null, "", handler, "end", () => {
      const run = (): void => {
        this.#remove((it) => it === entry);
        handler.call(this);
      };
      timer.once(ms, this, run);
      return () => timer.clear(this, run);
    });
  }

  /** Calls repeatedly, first after one period; 0 is every frame. It pauses while the owner is off the stage. */
  every(ms: number, handler: () => unknown): void {
    this.#add(null, "", handler, "pause", () => {
      timer.loop(ms, this, handler);
      return () => timer.clear(this, handler);
    });
  }

  /** Moves numbers of `target` to `values`. When the owner leaves the stage they jump there, without `complete`. */
  tween<Key extends string>(
    target: Record<NoInfer<Key>, number | null>,
    values: Record<Key, number>,
    ms: number,
    options?: TweenOptions,
  ): Tween {
    const tween = Tween.to(target, values, ms, options);
    this.#tweens = [...(this.#tweens ?? []).filter((it) => it.active), tween];
    return tween;
  }

  /** Ends the listeners and timers of this handler early. */
  off(handler: Handler): void {
    this.#remove((it) => it.handler === handler);
  }

  stopTimers(): void {
    this.#remove((it) => it.source === null);
  }

  /** Ends all listeners, timers and tweens for good. */
  releaseOwned(): void {
    this.#remove(() => true);
    for (const tween of this.#tweens ?? []) tween.stop();
    this.#tweens = null;
    Timer.forget(this);
  }

  /** Whether a source comes and goes with this owner, so that listening to it needs no pause. */
  protected owns(source: object): boolean {
    return source === this;
  }

  protected resumeOwned(): void {
    this.#active = true;
    for (const entry of this.#entries?.slice() ?? []) {
      if (this.#active && !entry.stop && this.#entries?.includes(entry)) this.#start(entry);
    }
  }

  protected pauseOwned(): void {
    this.#active = false;
    this.#remove((it) => it.onPause === "end");
    for (const entry of this.#entries ?? []) {
      if (entry.onPause === "stay") continue;
      entry.stop?.();
      entry.stop = null;
    }
    const tweens = this.#tweens ?? [];
    this.#tweens = null;
    for (const tween of tweens) tween.skip();
  }

  #listen<Events extends EventMap, Name extends EventName<Events>>(
    source: EventSource<Events>,
    event: Name,
    handler: Listener<Events, Name>,
    once: boolean,
  ): void {
    const entry = this.#add(source, event, handler, this.owns(source) ? "stay" : "pause", () =>
      source.subscribe(event, (...data) => {
        if (once) this.#remove((it) => it === entry);
        handler.apply(this, data);
      }),
    );
  }

  #add(
    source: object | null,
    event: string,
    handler: Handler,
    onPause: Entry["onPause"],
    start: Entry["start"],
  ): Entry {
    this.#remove((it) => it.source === source && it.event === event && it.handler === handler);
    const entry: Entry = { source, event, handler, onPause, start, stop: null };
    this.#entries ??= [];
    this.#entries.push(entry);
    if (this.#active || onPause === "stay") this.#start(entry);
    return entry;
  }

  #start(entry: Entry): void {
    const stop = entry.start();
    // The first redraw of `watch` may have closed the view.
    const wanted = this.#entries?.includes(entry) && (this.#active || entry.onPause === "stay") && !entry.stop;
    if (wanted) entry.stop = stop;
    else stop();
  }

  #remove(matches: (entry: Entry) => boolean): void {
    const entries = this.#entries ?? [];
    for (let i = entries.length - 1; i >= 0; i--) if (matches(entries[i]!)) entries.splice(i, 1)[0]!.stop?.();
  }
}
