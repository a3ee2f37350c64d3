import type { GoodsData } from "@com/modules/controls/items/GoodsData.ts";
import type { Init } from "@com/server/wire/index.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";

/** How the records of one kind are listed. */
export interface Listing<Thing> {
  /** Tells a record from the others of its kind. */
  keyOf(thing: Thing): number;
  /** The highest comes first. */
  rankOf(thing: Thing): number;
  fieldsOf(thing: Thing): Init<ResourceValue>;
}

/** An entry of the bag's grid. Most entries of a full bag are never drawn, so the value is made on demand. */
export class BagEntry<Thing = unknown> implements GoodsData {
  selected = false;
  readonly key: number;
  readonly rank: number;
  private value: ResourceValue | null = null;
  private readonly thing: Thing;
  private readonly listing: Listing<Thing>;

  constructor(thing: Thing, listing: Listing<Thing>) {
    this.thing = thing;
    this.listing = listing;
    this.key = listing.keyOf(thing);
    this.rank = listing.rankOf(thing);
  }

  get resourceValue(): ResourceValue {
    this.value ??= new ResourceValue(this.listing.fieldsOf(this.thing));
    return this.value;
  }
}

export const entriesOf = <Thing>(things: readonly Thing[] | null, listing: Listing<Thing>): BagEntry[] =>
  (things ?? []).map((it): BagEntry => new BagEntry(it, listing)).sort((a, b) => b.rank - a.rank);
