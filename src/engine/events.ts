import { Owner } from "./owner.ts";
import { guarded } from "./ticker.ts";

/** The name of each event with the arguments that its listeners get. Write one as a `type`, not an `interface`. */
export type EventMap = Record<string, unknown[]>;
export type NoEvents = Record<never, never>;

/** A map that takes any name would check nothing, so it has none. */
export type EventName<Events> = string extends keyof Events ? never : keyof Events & string;
export type Listener<Events extends EventMap, Name extends keyof Events> = (...data: Events[Name]) => unknown;

/** A dispatcher of these events. */
export type EventSource<Events extends EventMap> = Pick<EventDispatcher, "subscribe"> & { readonly eventTypes: Events };

type AnyListener = (...args: never[]) => unknown;

/**
 * The event emitter of nodes, models, modules, sockets and the loader.
 * Names and arguments are checked against `Events`.
 */
export class EventDispatcher<Events extends EventMap = NoEvents> extends Owner {
  /** For the compiler alone. A subclass that fires more events than its base declares it again. */
  declare readonly eventTypes: Events;
  #listeners: Map<string, Set<{ listener: AnyListener }>> | null = null;

  /** Listens without an owner, until the returned function is called. Whatever is an `Owner` uses `listen`. */
  subscribe<E extends EventMap, Name extends EventName<E>>(
    this: { readonly eventTypes: E },
    type: Name,
    listener: NoInfer<Listener<E, Name>>,
  ): () => void;
  subscribe(type: string, listener: AnyListener): () => void {
    this.#listeners ??= new Map();
    const entries = this.#listeners.get(type) ?? new Set();
    const entry = { listener };
    this.#listeners.set(type, entries.add(entry));
    return () => void entries.delete(entry);
  }

  /**
   * Calls the listeners before it returns, the oldest first; false if there was none. An error in one is reported as
   * uncaught, and keeps neither the others from hearing nor the caller from going on.
   */
  dispatchEvent<E extends EventMap, Name extends EventName<E>>(
    this: { readonly eventTypes: E },
    type: Name,
    ...data: NoInfer<E>[Name]
  ): boolean;
  dispatchEvent(type: string, ...data: unknown[]): boolean {
    const entries = this.#listeners?.get(type);
    if (!entries?.size) return false;
    // A copy: listeners may add and remove listeners while the event runs.
    for (const entry of [...entries]) {
      if (entries.has(entry)) guarded(() => entry.listener(...(data as never[])));
    }
    return true;
  }

  hasEventListener(type: keyof Events & string): boolean {
    return Boolean(this.#listeners?.get(type)?.size);
  }

  /** Also removes all listeners on this object. */
  override releaseOwned(): void {
    super.releaseOwned();
    for (const entries of this.#listeners?.values() ?? []) entries.clear();
  }
}
