import { Owner } from "./owner.ts";

/** The name of each event with the arguments that its listeners get. Write one as a `type`, not an `interface`. */
export type EventMap = Record<string, unknown[]>;
export type NoEvents = Record<never, never>;

/** A map that takes any name would check nothing, so it has none. */
export type EventName<Events> = string extends keyof Events ? never : keyof Events & string;
export type Listener<Events extends EventMap, Name extends keyof Events> = (...data: Events[Name]) => unknown;

/** A dispatcher of these events. */
export type EventSource<Events extends EventMap> = Pick<EventDispatcher, "subscribe"> & { readonly eventTypes: Events };

type AnyListener = (...args: never[]) => unknown;

interface Registration {
  caller: unknown;
  listener: AnyListener;
  args: readonly unknown[];
  once: boolean;
  /** Cleared when the registration is taken back, so that a firing under way skips it. */
  live: boolean;
}

/**
 * The one way in which parts tell each other that something happened: nodes, models, modules, sockets and the loader.
 * A listener is called with `caller` as its object, first with its own bound arguments, then with those of the event.
 */
export class EventDispatcher<Events extends EventMap = NoEvents> extends Owner {
  /** For the compiler alone. A subclass that fires more events than its base declares it again. */
  declare readonly eventTypes: Events;
  #events: Map<string, Registration[]> | null = null;

  /** Listens without an owner, until the returned function is called. Whatever is an `Owner` uses `listen`. */
  subscribe<E extends EventMap, Name extends EventName<E>>(
    this: { readonly eventTypes: E },
    type: Name,
    listener: NoInfer<Listener<E, Name>>,
  ): () => void;
  subscribe(type: string, listener: AnyListener): () => void {
    const key = {};
    this.#add(type, key, listener, [], false);
    return () => this.removeEventListener(type, key, listener);
  }

  /** Registers a listener; the same caller and listener again for this type only brings its new `args`. */
  addEventListener(type: string, caller: unknown, listener: AnyListener, args: readonly unknown[] = []): void {
    this.#add(type, caller, listener, args, false);
  }

  /** The same for one firing. */
  once(type: string, caller: unknown, listener: AnyListener, args: readonly unknown[] = []): void {
    this.#add(type, caller, listener, args, true);
  }

  /** Calls every listener at once, in the order of registration; tells whether there was one. */
  dispatchEvent<E extends EventMap, Name extends EventName<E>>(
    this: { readonly eventTypes: E },
    type: Name,
    ...data: NoInfer<E>[Name]
  ): boolean;
  dispatchEvent(type: string, ...data: unknown[]): boolean {
    const registered = this.#events?.get(type);
    if (!registered?.length) return false;
    // A copy: listeners may add and remove listeners while the event runs.
    for (const entry of registered.slice()) {
      if (!entry.live) continue;
      if (entry.once) this.#drop(type, entry);
      (entry.listener as (...args: unknown[]) => unknown).call(entry.caller, ...entry.args, ...data);
    }
    return true;
  }

  hasEventListener(type: string): boolean {
    return (this.#events?.get(type)?.length ?? 0) > 0;
  }

  /** Takes back one registration; with `onceOnly` only if it was made for one firing. */
  removeEventListener(type: string, caller: unknown, listener: AnyListener, onceOnly = false): void {
    const entry = this.#events?.get(type)?.find((it) => it.caller === caller && it.listener === listener);
    if (entry && (!onceOnly || entry.once)) this.#drop(type, entry);
  }

  /** Takes back all registrations of a type, or all there are. */
  removeEventListeners(type?: string): void {
    for (const [name, list] of this.#events ?? []) {
      if (type !== undefined && name !== type) continue;
      for (const entry of list) entry.live = false;
      this.#events?.delete(name);
    }
  }

  /** Takes back everything that one object listens to here. */
  removeCaller(caller: unknown): void {
    for (const [type, list] of this.#events ?? []) {
      for (const entry of list.slice()) if (entry.caller === caller) this.#drop(type, entry);
    }
  }

  #add(type: string, caller: unknown, listener: AnyListener, args: readonly unknown[], once: boolean): void {
    this.#events ??= new Map();
    const list = this.#events.get(type) ?? [];
    this.#events.set(type, list);
    const known = list.find((it) => it.caller === caller && it.listener === listener);
    if (known) {
      known.args = args;
      known.once = once;
    } else {
      list.push({ caller, listener, args, once, live: true });
    }
  }

  #drop(type: string, entry: Registration): void {
    entry.live = false;
    const list = this.#events?.get(type);
    const index = list?.indexOf(entry) ?? -1;
    if (index >= 0) list?.splice(index, 1);
    if (list?.length === 0) this.#events?.delete(type);
  }
}
