import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { sumOf } from "@com/utils/lists.ts";
import { noteChange } from "@engine";
import { ListingBrowserUI } from "@generated/ui/controls/trade/ListingBrowserUI.ts";
import type { FilterPicker } from "./FilterPicker.ts";
import { type Filter, type Listing, noFilter, tradableEquipment, tradableItems } from "./goods.ts";
import { type Shelf, TransactionShoppingRender } from "./TransactionShoppingRender.ts";

/** The quality of the first entry of the quality picker. */
const LOWEST_QUALITY = 5;

/** Where a town's market and the trading module's buying page differ. */
export interface BrowserRules<Item> {
  /** The second picker's caption for items and for equipment, and the notices of a filled and an empty grid. */
  texts: { item: TextKey; quality: TextKey; filled?: TextKey; empty: TextKey };
  /** The listings to show, in their order. */
  narrow(listings: readonly Item[], filter: Filter, search: string): Item[];
  shelf(listing: Item): Shelf;
  /** Whether a typed text leaves the suggestions as they are. */
  ignores?(typed: string): boolean;
  /** A kind or a suggested name was chosen. */
  submitted?(): void;
  filtered?(): void;
  tapped?(): void;
}

interface Entry {
  id: number;
  name: string;
}

const keyOf = ({ upPid, inTime, buyGold, res }: Listing): string =>
  upPid ? `${upPid}` : [inTime, buyGold, res?.bid, res?.id, res?.tid].join();

const textEntries = (key: TextKey): Entry[] =>
  text(key)
    .split(",")
    .map((name) => ({ id: 0, name }));

/** Listings in a grid with one of them selected, under a search box and four pickers. Its owner handles the buttons. */
export class ListingBrowser<Item extends Listing> extends ListingBrowserUI {
  filter = noFilter();
  /** The name searched for. */
  search = "";
  readonly #rules: BrowserRules<Item>;
  readonly #names = [...tradableEquipment(), ...tradableItems()].map(({ name }) => name);
  /** Null until the first reply. */
  #listings: readonly Item[] | null = null;
  #shown: readonly Item[] = [];
  #selectedIndex = 0;
  /** The picker that the drop-down was opened for last; null for suggestions. */
  #picker: FilterPicker | null = null;
  readonly #grid = this.ProductList.of(TransactionShoppingRender, {
    tap: (_, index) => {
      this.#rules.tapped?.();
      this.#select(index);
    },
  });

  constructor(rules: BrowserRules<Item>) {
    super();
    this.#rules = rules;
    this.Cla1.Caption.text = text("transaction_kind");
    this.Cla3.Caption.text = text("transaction_bwwz");
    this.Cla4.Caption.text = text("transaction_mz");
    for (const picker of [this.Cla1, this.Cla2, this.Cla3, this.Cla4]) this.onTap(picker, () => this.#press(picker));
    this.listen(this.SearchFor, "input", this.#suggest);
    this.clear();
  }

  get selected(): Item | undefined {
    return this.#shown[this.#selectedIndex];
  }

  clear(): void {
    this.#resetPickers();
    this.#setSearch("");
    this.Item.fold();
    this.show(null);
    this.Hint.wait();
  }

  /** What the player has selected stays so while it is listed. Then what has come in its place is selected. */
  show(listings: readonly Item[] | null): void {
    const { selected } = this;
    this.#listings = listings;
    this.#narrow();
    const index = selected ? this.#shown.findIndex((it) => keyOf(it) === keyOf(selected)) : -1;
    this.#select(index >= 0 ? index : Math.max(0, Math.min(this.#selectedIndex, this.#shown.length - 1)));
    if (listings) this.#rules.filtered?.();
  }

  applyFilters(): void {
    this.#narrow();
    this.#select(0);
    this.#grid.scrollTo(0);
    if (this.#listings) this.#rules.filtered?.();
  }

  #narrow(): void {
    const { filled, empty } = this.#rules.texts;
    this.#shown = this.#rules.narrow(this.#listings ?? [], this.filter, this.search);
    this.Desc.text = filled && this.#shown.length > 0 ? text(filled) : "";
    if (this.#listings) this.Hint.say(this.#shown.length > 0 ? null : empty);
  }

  #select(index: number): void {
    this.#selectedIndex = index;
    this.#grid.array = this.#shown.map((it, i) => ({ ...this.#rules.shelf(it), slect: i === index }));
  }

  #setSearch(name: string): void {
    this.search = this.SearchFor.text = name;
  }

  #resetPickers(): void {
    this.filter = noFilter();
    this.Cla1.show();
    this.Cla2.visible = this.Cla3.visible = this.Cla4.visible = false;
  }

  #suggest(): void {
    const typed = this.SearchFor.text;
    if (this.#rules.ignores?.(typed)) return;
    const names = typed ? this.#names.filter((name) => name.includes(typed)) : [];
    this.#picker = null;
    this.Item.unfold(names, { x: 26, y: 68, unfolds: false }, (index) => {
      this.#setSearch(names[index]!);
      this.#resetPickers();
      this.#rules.submitted?.();
      this.applyFilters();
    });
  }

  #press(picker: FilterPicker): void {
    noteChange(picker);
    if (this.Item.visible && this.#picker === picker) {
      this.Item.fold();
      return;
    }
    this.#picker = picker;
    if (picker !== this.Cla4) this.filter.id = 0;
    const entries = this.#entriesOf(picker);
    const place = { x: Math.min(picker.x + 12, this.width - this.Item.width - 8), y: picker.y + picker.height };
    this.Item.unfold(
      entries.map(({ name }) => name),
      place,
      (index) => this.#choose(picker, entries[index]!, index),
    );
  }

  #entriesOf(picker: FilterPicker): Entry[] {
    if (picker === this.Cla1) return textEntries("transaction_zbdj");
    if (picker === this.Cla3) return textEntries("transaction_wqyfxztkjz");
    if (picker === this.Cla4) return this.#offerEquipment();
    return this.filter.bid === ResourceType.DirectBid ? this.#offerItems() : textEntries("transaction_csjshs");
  }

  #choose(picker: FilterPicker, entry: Entry, index: number): void {
    this.#setSearch("");
    if (picker === this.Cla1) {
      this.#chooseKind(index === 1 ? ResourceType.DirectBid : ResourceType.EquipBid);
    } else if (picker === this.Cla3) {
      this.filter.minorType = index + 1;
      this.#offerEquipment();
    } else if (picker === this.Cla2 && this.filter.bid === ResourceType.EquipBid) {
      this.filter.quality = index + LOWEST_QUALITY;
      if (!this.Cla3.visible) this.Cla3.show();
      if (this.Cla4.visible) this.#offerEquipment();
    } else {
      this.filter.id = entry.id;
    }
    picker.show(entry.name);
    if (picker === this.Cla1) this.#rules.submitted?.();
    this.applyFilters();
  }

  #chooseKind(bid: number): void {
    const { item, quality } = this.#rules.texts;
    this.#resetPickers();
    this.filter.bid = bid;
    this.Cla2.Caption.text = text(bid === ResourceType.DirectBid ? item : quality);
    if (bid === ResourceType.DirectBid) this.#offerItems();
    else this.Cla2.show();
  }

  #offerItems(): Entry[] {
    return this.#offer(this.Cla2, ResourceType.DirectBid, tradableItems());
  }

  #offerEquipment(): Entry[] {
    const { quality, minorType } = this.filter;
    const rows = tradableEquipment().filter((it) => it.quality === quality && it.minor_type === minorType);
    return this.#offer(this.Cla4, ResourceType.EquipBid, rows);
  }

  /** Names with their units on sale. Until one is chosen, all are listed. */
  #offer(picker: FilterPicker, bid: number, rows: readonly Entry[]): Entry[] {
    const goods = (this.#listings ?? []).flatMap(({ res }) => (res?.bid === bid ? res : []));
    const entries = rows.map(({ id, name }) => {
      const units = sumOf(goods.map((it) => (it.id === id ? it.num : 0)));
      return { id, name: text("transaction_onsale", name, units) };
    });
    if (this.filter.id === 0) picker.show(entries.length > 0 ? text("transaction_all") : undefined);
    return entries;
  }
}
