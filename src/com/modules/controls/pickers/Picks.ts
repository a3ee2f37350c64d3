/** One entry of a grid to choose from. */
export interface SelectData<Thing> {
  /** The player's own record. Null for the entry that leads to more of them. */
  readonly thing: Thing | null;
  selected: boolean;
  /** Greyed, since it is in use. */
  readonly locked?: boolean;
}

/** The chosen entries of a grid, in the order of choosing. Past the limit, the oldest gives way. */
export class Picks<Thing> {
  readonly #limit: number;
  readonly #entries: SelectData<Thing>[] = [];

  constructor(limit: number) {
    this.#limit = Math.max(1, limit);
  }

  get things(): Thing[] {
    return this.#entries.flatMap((it) => it.thing ?? []);
  }

  add(entry: SelectData<Thing>): void {
    if (entry.selected) return;
    if (this.#entries.length >= this.#limit) this.remove(this.#entries[0]!);
    entry.selected = true;
    this.#entries.push(entry);
  }

  remove(entry: SelectData<Thing>): void {
    if (!entry.selected) return;
    entry.selected = false;
    this.#entries.splice(this.#entries.indexOf(entry), 1);
  }
}
