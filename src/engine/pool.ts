/** What a pool calls, where it exists, on what it takes back and throws away. */
interface Poolable {
  resetForPool?(): void;
  destroy?(): void;
}

/** Keeps objects that are costly to make, under text keys, for the next one who needs such a thing. */
class Pool {
  /** Only what lies here; the pool forgets what is out. */
  readonly #shelves = new Map<string, Set<object>>();

  /** One that was given back under this key, else a new one. */
  take<T extends object>(key: string, create: () => T): T {
    const shelf = this.#shelves.get(key);
    for (const object of shelf ?? []) {
      shelf!.delete(object);
      return object as T;
    }
    return create();
  }

  /** Takes an object back; nodes leave their parent and lose listeners, tweens, filters, scale and rotation. */
  give(key: string, object: object): void {
    (object as Poolable).resetForPool?.();
    const shelf = this.#shelves.get(key);
    if (shelf) shelf.add(object);
    else this.#shelves.set(key, new Set([object]));
  }

  /** Destroys what lies under a key. */
  clear(key: string): void {
    const shelf = this.#shelves.get(key);
    this.#shelves.delete(key);
    for (const object of shelf ?? []) (object as Poolable).destroy?.();
  }
}

export const pool = new Pool();
