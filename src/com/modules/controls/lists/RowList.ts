import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import type { TextKey } from "@com/component/helper/StringHelper.ts";
import type { List, View } from "@engine";
import { RowListUI } from "@generated/ui/controls/lists/RowListUI.ts";

/**
 * The base of the shared lists: rows as wide as the list (520 to 620), and a hint in their place while there are none.
 * A feature maps its records to the plain rows of a list and calls `show` again whenever they change.
 */
export abstract class RowList<Row> extends RowListUI {
  /** The key of what an empty list says. */
  emptyKey: TextKey;
  readonly rows: List<View<Row>>;
  /** There was nothing before the rows that are shown. */
  #isNew = true;

  protected constructor(Cell: new () => View<Row>, emptyKey: TextKey = "common_emptylist") {
    super();
    this.emptyKey = emptyKey;
    this.rows = this.Rows.of(Cell, {
      render: (cell) => {
        cell.width = this.width;
        cell.commitData();
      },
    });
  }

  /** Not set in the scene, where it would overrule the anchors of a list that is to fill its parent. */
  protected override contentHeight(): number {
    return 600;
  }

  /** Keeps the scroll position. */
  show(rows: readonly Row[]): void {
    this.#isNew = this.rows.array.length === 0;
    this.Rows.array = rows as unknown as typeof this.Rows.array;
    this.Hint.say(rows.length > 0 ? null : this.emptyKey);
  }

  /** Scrolls to a row and plays the entrance: after `show`, when the list is another one than before. */
  enter(index = 0): void {
    this.rows.scrollTo(index);
    ControlsHelper.startListAnimation(this.rows, 1);
  }

  /** The same for rows that have come in place of none. Those that are only up to date again keep their place. */
  enterOnce(): void {
    if (this.#isNew) this.enter();
  }

  /** Empties the list until the reply arrives. At first it waits by itself. */
  wait(): void {
    this.Rows.array = [];
    this.Hint.wait();
  }
}
