/*
 * Keeps the player's own entry in a separate row under the scrolling list, and gives that space
 * back to the list when there is no such entry.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { RowList } from "@com/modules/controls/lists/RowList.ts";
import { type RankEntry, RankRow } from "./RankRow.ts";

/** A ranking, with the player's own row fixed below it. */
export class RankList extends RowList<RankEntry> {
  readonly Own = this.addChild(new RankRow());

  constructor() {
    super(RankRow, "rank_empty");
    this.Own.name = "Own";
    this.Own.anchorTo({ left: 0, right: 0, bottom: 0 });
    this.Own.Frame.skin = GameConfig.getImagePath("Common", "row_select");
    this.Own.Mine.visible = true;
    this.#showOwn();
  }

  /** `own` is mostly `{ rank, person: ownPerson(), value }`. */
  override show(rows: readonly RankEntry[], own?: RankEntry): void {
    this.#showOwn(own);
    super.show(rows);
  }

  override wait(): void {
    this.#showOwn();
    super.wait();
  }

  #showOwn(own?: RankEntry): void {
    this.Own.visible = Boolean(own);
    // The width comes before Data, because the row fits its name and detail to its own width when
    // it commits the data.
    this.Own.width = this.width;
    this.Rows.bottom = own ? this.Own.height + 18 : 0;
    if (own) this.Own.Data = own;
  }
}
