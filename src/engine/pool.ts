/** Optional methods that a pool calls on objects when they are returned or discarded. */
interface Poolable {
  resetForPool?(): void;
  destroy?(): void;
}

/** Keeps objects that are expensive to create for reuse, under string keys. */
class Pool {
  /** Only the free objects; the pool does not track those in use. */
  readonly #shelves = new Map<string, Set<object>>();

  /** A free object of this key, or else a new one. */
  take<T extends object>(key: string, create: () => T): T {
    const shelf = this.#shelves.get(key);
    for (const object of shelf ?? []) {
      shelf!.delete(object);
      return object as T;
    }
    return create();
  }

  /** Takes an object back; nodes leave their parent and lose listeners, tweens, filters, scale, rotation and pivot. */
  give(key: string, object: object): void {
    (object as Poolable).resetForPool?.();
    const shelf = this.#shelves.get(key);
    if (shelf) shelf.add(object);
    else this.#shelves.set(key, new Set([object]));
  }

  /** Destroys the free objects of a key. */
  clear(key: string): void {
    const shelf = this.#shelves.get(key);
    this.#shelves.delete(key);
    for (const object of shelf ?? []) (object as Poolable).destroy?.();
  }
}

export const pool = new Pool();
