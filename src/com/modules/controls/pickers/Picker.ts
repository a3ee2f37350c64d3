import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import type { Label, List, Node } from "@engine";
import { PickerUI } from "@generated/ui/controls/pickers/PickerUI.ts";
import { Picks, type SelectData } from "./Picks.ts";
import type { Details, PickerKind } from "./pickerKinds.ts";

export interface Choice<Thing> {
  kind: PickerKind<Thing>;
  /** By default the kind's. */
  title?: string;
  button?: string;
  /** Labels of tabs above the grid, and the one that is open at first. */
  tabs?: readonly string[];
  tab?: number;
  /** What a tab offers, in its order. It is asked again before a choice is handed over. */
  rows(tab: number): readonly Thing[];
  /** Up to so many can be chosen, and a second tap takes one back. Without it, always exactly one is chosen. */
  limit?: number;
  /** Pids that are chosen at first; without any, the first row is. */
  picked?: readonly number[];
  /** Adds a last entry that leads to more. */
  onMore?(): void;
  /** The player has chosen a row. */
  onPick?(): void;
  /** Why a chosen thing is offered no more, where the general notice would not do. */
  whyGone?(thing: Thing): TextKey | undefined;
  /** The button was pressed. The picker stays open until this closes it. */
  confirm(things: Thing[]): void;
}

/**
 * The one dialog for choosing among the player's heroes, equipment, rune stones or halos. A popup built on it says what
 * differs: `class X extends popup("X", Picker<HeroInfo>)` calls `offer` in its `onShow`.
 */
export class Picker<Thing> extends PickerUI {
  #choice!: Choice<Thing>;
  #list!: List<Node & { dataSource: SelectData<Thing> }>;
  #picks = new Picks<Thing>(1);

  constructor() {
    super();
    this.onTap(this.BtnSelect, this.#confirm);
  }

  offer(choice: Choice<Thing>): void {
    const { kind, title, button, tabs = [], tab = 0, picked = [] } = choice;
    this.#choice = choice;
    this.#list = this.PickList.of(kind.cell, { tap: (entry) => this.#tap(entry) });
    this.Title.text = title || text(kind.title);
    this.BtnSelect.label = button || text("common_selectlabel");
    this.NoneText.text = text(kind.empty);
    this.Grid.top = tabs.length > 0 ? 100 : 48;
    this.Tabs.selectHandler = null;
    this.Tabs.labels = tabs.join(",");
    this.Tabs.selectedIndex = tab;
    this.Tabs.selectHandler = () => this.#fill([]);
    this.#fill(picked);
  }

  #fill(picked: readonly number[]): void {
    const { kind, rows, limit = 1, onMore } = this.#choice;
    const entries: SelectData<Thing>[] = rows(this.Tabs.selectedIndex).map((thing) => ({ thing, selected: false }));
    const first = picked.length > 0 ? entries.filter((it) => picked.includes(kind.pidOf(it.thing!))) : entries;
    this.#picks = new Picks(limit);
    for (const entry of first.slice(0, picked.length > 0 ? Math.max(1, limit) : 1)) this.#picks.add(entry);
    this.None.visible = entries.length === 0;
    this.#showDetails((first[0] ?? entries[0])?.thing ?? null);
    if (onMore) entries.push({ thing: null, selected: false });
    this.#list.scrollTo(0);
    this.#list.array = entries;
    this.#showCount();
    ControlsHelper.startListAnimation(this.#list, 10);
  }

  #tap(entry: SelectData<Thing>): void {
    const { limit, onMore, onPick } = this.#choice;
    if (entry.thing === null) {
      onMore?.();
      return;
    }
    if (entry.selected && limit !== undefined) {
      this.#picks.remove(entry);
    } else {
      this.#picks.add(entry);
      this.#showDetails(entry.thing);
    }
    this.#list.refresh();
    this.#showCount();
    onPick?.();
  }

  #showCount(): void {
    const { limit } = this.#choice;
    this.Count.text = limit === undefined ? "" : text("picker_count", this.#picks.things.length, Math.max(1, limit));
  }

  #showDetails(thing: Thing | null): void {
    this.Bottom.visible = thing !== null;
    if (thing === null) return;
    const { entry, attribute, lines, note }: Details = this.#choice.kind.details(thing);
    const look = itemLook(entry);
    this.Icon.show(entry);
    this.ShownName.text = look?.name;
    if (look) this.ShownName.color = look.color;
    this.Attr.text = attribute;
    for (const [i, line] of this.Lines.children.entries()) (line as Label).text = lines?.[i];
    this.Note.text = note?.text;
    if (note) this.Note.color = note.color;
  }

  /** What was chosen may have been sold, used up or put to use while the picker was open. */
  #confirm(): void {
    const { kind, rows, confirm, whyGone } = this.#choice;
    const offered = new Map(rows(this.Tabs.selectedIndex).map((it) => [kind.pidOf(it), it]));
    const chosen = this.#picks.things;
    const gone = chosen.find((it) => !offered.has(kind.pidOf(it)));
    if (gone === undefined) {
      confirm(chosen.map((it) => offered.get(kind.pidOf(it))!));
      return;
    }
    LabelAlert.Show(text(whyGone?.(gone) ?? "picker_gone"));
    this.#fill(chosen.map(kind.pidOf).filter((pid) => offered.has(pid)));
  }
}
