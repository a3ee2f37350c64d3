import type { RowList } from "@com/modules/controls/lists/RowList.ts";
import { type OfferEntry, OfferList } from "@com/modules/controls/offers/OfferList.ts";
import { type Tier, TierList } from "@com/modules/controls/rewards/TierList.ts";
import type { Node } from "@engine";
import { ActivityScreen } from "./ActivityScreen.ts";

/** A screen whose body is a list, named `ActivityList`. Its rows slide in when they first appear. */
export abstract class ListScreen<State extends object, Row> extends ActivityScreen<State> {
  protected abstract readonly list: RowList<Row>;

  protected abstract rows(record: State): Row[];

  /** Draws what stands above the list. */
  protected head(_record: State): void {}

  protected draw(record: State): void {
    this.head(record);
    this.list.name = "ActivityList";
    this.list.show(this.rows(record));
    this.list.enterOnce();
  }

  /** Puts a scene above the list. */
  protected above<T extends Node>(panel: T): T {
    this.list.top = panel.height + 4;
    return this.Body.addChild(panel);
  }
}

export abstract class TierScreen<State extends object> extends ListScreen<State, Tier> {
  protected readonly list = this.body(new TierList());
}

export abstract class OfferScreen<State extends object> extends ListScreen<State, OfferEntry> {
  protected readonly list = this.body(new OfferList());
  override readonly place: string = "market";
}
