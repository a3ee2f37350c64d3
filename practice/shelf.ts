import { decode, type Message, type MessageClass } from "@com/server/wire/index.ts";
import { sumOf } from "@com/utils/lists.ts";
import { newId } from "./ids.ts";
import type { Liberty } from "./liberties.ts";

/** How things of one kind are identified and created. */
export interface ShelfRules<T extends Counted> {
  /** As rewards and prices name it. */
  kind: number;
  type: MessageClass<T>;
  /** The thing's unique id. */
  pid(thing: T): number;
  /** The row of its table. */
  id(thing: T): number;
  make(pid: number, id: number): T;
  /** Whether things of this id stack. */
  stacks(id: number): boolean;
}

/** Everything that can be owned has a count; the client removes a thing whose count is 0. */
export type Counted = Message & { num: number };

/** All that a player owns of one kind. Modify the things freely: `changes` finds what must be pushed to the client. */
export class Shelf<T extends Counted> {
  readonly all: T[] = [];
  readonly #takes: (liberty: Liberty) => boolean;
  readonly #rules: ShelfRules<T>;
  /** The things as the client knows them. */
  #told = new Map<number, Buffer>();
  #made = 0;

  constructor(takes: (liberty: Liberty) => boolean, rules: ShelfRules<T>) {
    this.#takes = takes;
    this.#rules = rules;
  }

  /** All of them as the list is told. */
  get listed(): T[] {
    return this.#takes("latestFirst") ? this.all.toReversed() : this.all;
  }

  find(pid: number): T | undefined {
    return this.all.find((it) => this.#rules.pid(it) === pid);
  }

  /** What a hero wears of these things; with 0, those that nobody wears. */
  wornBy<Worn extends T & { heroPid: number }>(this: { all: Worn[] }, heroPid: number): Worn[] {
    return this.all.filter((it) => it.heroPid === heroPid);
  }

  get kind(): number {
    return this.#rules.kind;
  }

  pidOf(thing: T): number {
    return this.#rules.pid(thing);
  }

  idOf(thing: T): number {
    return this.#rules.id(thing);
  }

  countOf(id: number): number {
    return sumOf(this.all.filter((it) => this.#rules.id(it) === id).map((it) => it.num));
  }

  /** The count of each thing, by pid. */
  counts(): Record<number, number> {
    return Object.fromEntries(this.all.map((it) => [this.#rules.pid(it), it.num]));
  }

  /** Returns the things that were added or whose count grew. */
  add(id: number, amount = 1): T[] {
    const { make, stacks, id: idOf } = this.#rules;
    const stack = stacks(id) && this.all.find((it) => idOf(it) === id);
    if (stack) {
      stack.num += amount;
      return [stack];
    }
    const things = Array.from({ length: stacks(id) ? 1 : amount }, () => make(this.#nextPid(), id));
    for (const thing of things) thing.num = stacks(id) ? amount : 1;
    this.all.push(...things);
    return things;
  }

  /** Removes things of this id, at most as many as there are. */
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

  /** The reply tells how things have changed; only gains and losses are still to be pushed. */
  toldByReply(): void {
    for (const thing of this.all) {
      const pid = this.#rules.pid(thing);
      if (this.#told.has(pid)) this.#told.set(pid, Buffer.from(thing.toBytes()));
    }
  }

  /** What was added, changed or removed since the last call. */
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

  #nextPid(): number {
    return this.#takes("otherIds") ? ++this.#made : newId();
  }
}
