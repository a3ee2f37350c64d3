import { decode, type Message, type MessageClass } from "@com/server/wire/index.ts";

/** How the things of one kind are told apart and made. */
export interface ShelfRules<T extends Counted> {
  type: MessageClass<T>;
  /** The thing's own number. */
  pid(thing: T): number;
  /** The row of its table. */
  id(thing: T): number;
  make(pid: number, id: number): T;
  /** Whether many of this id lie in one stack. */
  stacks(id: number): boolean;
}

/** Everything that can be owned has a count; at 0 the client takes it for gone. */
type Counted = Message & { num: number };

let lastPid = 0;

/** All that a player owns of one kind. Change the things as you like: `changes` finds what the client must learn. */
export class Shelf<T extends Counted> {
  readonly all: T[] = [];
  readonly #rules: ShelfRules<T>;
  /** The things as the client knows them. */
  #told = new Map<number, Buffer>();

  constructor(rules: ShelfRules<T>) {
    this.#rules = rules;
  }

  find(pid: number): T | undefined {
    return this.all.find((it) => this.#rules.pid(it) === pid);
  }

  countOf(id: number): number {
    return this.all.filter((it) => this.#rules.id(it) === id).reduce((sum, it) => sum + it.num, 0);
  }

  /** Answers the things that are new or have grown. */
  add(id: number, amount = 1): T[] {
    const { make, stacks, id: idOf } = this.#rules;
    const stack = stacks(id) && this.all.find((it) => idOf(it) === id);
    if (stack) {
      stack.num += amount;
      return [stack];
    }
    const things = Array.from({ length: stacks(id) ? 1 : amount }, () => make(++lastPid, id));
    for (const thing of things) thing.num = stacks(id) ? amount : 1;
    this.all.push(...things);
    return things;
  }

  /** Takes things of this id, as many as there are. */
  take(id: number, amount = 1): void {
    let rest = amount;
    for (const thing of this.all.filter((it) => this.#rules.id(it) === id)) {
      const taken = Math.min(rest, thing.num);
      rest -= taken;
      thing.num -= taken;
      if (thing.num === 0) this.remove(thing);
    }
  }

  remove(thing: T): void {
    const index = this.all.indexOf(thing);
    if (index >= 0) this.all.splice(index, 1);
  }

  /** What is new, different or gone since the last time. */
  changes(): T[] {
    const { type, pid } = this.#rules;
    const now = new Map(this.all.map((it) => [pid(it), Buffer.from(it.toBytes())]));
    const changed = this.all.filter((it) => !this.#told.get(pid(it))?.equals(now.get(pid(it))!));
    for (const [key, bytes] of this.#told) {
      if (!now.has(key)) changed.push(Object.assign(decode(type, bytes), { num: 0 }));
    }
    this.#told = now;
    return changed;
  }
}
