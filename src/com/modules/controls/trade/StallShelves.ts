import { DropForwardAlert } from "@com/modules/controls/sources/DropForwardAlert.ts";
import { TRADING_GOODS } from "@com/modules/controls/sources/ways.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { StallShelvesUI } from "@generated/ui/controls/trade/StallShelvesUI.ts";
import type { Listing } from "./goods.ts";
import { TransactionSellRedner } from "./TransactionSellRedner.ts";
import { type Shelf, TransactionShoppingRender } from "./TransactionShoppingRender.ts";

const MOST_SLOTS = 10;

interface Stall<Item> {
  upNum: number;
  sellValues: readonly Item[];
  upValues: readonly Item[];
}

interface StallActions<Item> {
  list(goods: Item): void;
  takeDown(listing: Item): void;
  buySlot(): void;
}

interface StallLook<Item> {
  counter: string;
  listing(listing: Item): Shelf;
  free: Shelf;
  locked: Shelf;
}

/** A stall's slots above the goods that can be listed. Its owner handles the two buttons. */
export class StallShelves<Item extends Listing> extends StallShelvesUI {
  readonly #actions: StallActions<Item>;
  #listings: readonly Item[] = [];
  readonly #slots = this.ShopList.of(TransactionShoppingRender, {
    tap: ({ locked }, index) => {
      const listing = this.#listings[index];
      if (locked) this.#actions.buySlot();
      else if (listing) this.#actions.takeDown(listing);
    },
  });
  readonly #goods = this.ItemList.of(TransactionSellRedner<Item>, {
    tap: (goods) => {
      if (goods) this.#actions.list(goods);
      else DropForwardAlert.Show(new ResourceValue({ bid: TRADING_GOODS, id: TRADING_GOODS }));
    },
  });

  constructor(actions: StallActions<Item>) {
    super();
    this.#actions = actions;
  }

  show({ upNum, sellValues, upValues }: Stall<Item>, { counter, listing, free, locked }: StallLook<Item>): void {
    this.#listings = sellValues;
    this.Num.text = counter;
    this.#slots.array = [
      ...sellValues.map(listing),
      ...Array.from({ length: upNum - sellValues.length }, () => free),
      ...(upNum < MOST_SLOTS ? [{ ...locked, locked: true }] : []),
    ];
    this.#goods.array = [...upValues, null];
  }
}
