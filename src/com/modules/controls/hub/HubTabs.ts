import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { List } from "@engine";
import { HubTabCellUI } from "@generated/ui/controls/hub/HubTabCellUI.ts";
import { type HubTab, isListed, isTabLit } from "./HubTab.ts";

class HubTabCell extends HubTabCellUI<HubTab> {
  draw(isSelected: boolean): void {
    const { index, label } = this.Data;
    const isLit = isTabLit(this.Data);
    this.name = `Tab${index}`;
    this.TabName.text = label;
    this.TabName.color = isSelected ? ColorHelper.GreenString : "#ffffff";
    this.TabButton.selected = isSelected;
    this.Red.visible = isLit;
    AnimHelper.planAndStopAnim("AnimTab", isLit, this);
  }
}

/**
 * Turns a horizontal list into the tabs of a hub: each opens its content and closes the one before. The tabs follow the
 * player's level and red dots, and the content closes when the list leaves the stage. See `HubView` for the usual screen.
 */
export class HubTabs {
  /** The selected tab; null while the hub is closed or has none. */
  current: HubTab | null = null;
  /** Called when a tab is selected, before its content is loaded. */
  onOpening: (() => void) | null = null;
  /** Called when a tab's content has opened, or has failed to. */
  onOpened: (() => void) | null = null;
  readonly #tabs: readonly HubTab[];
  readonly #list: List<HubTabCell>;

  constructor(list: List, tabs: readonly HubTab[]) {
    this.#tabs = tabs;
    this.#list = list.of(HubTabCell, {
      render: (cell) => cell.draw(cell.Data === this.current),
      // Content may have closed by its own button: then a tap on its tab brings it back.
      tap: (tab) => (tab === this.current && tab.content.isShown()) || this.#select(tab),
    });
    list.listen(GlobalModel.instance, "playerLevelUp", () => this.relist());
    list.listen(GlobalModel.instance, "TypeRedDisplay", () => this.redraw());
    list.listen(list, "undisplay", () => this.#select(null));
  }

  get listed(): readonly HubTab[] {
    return this.#list.array;
  }

  /** Lists the tabs and selects the one that a jump asked for, else `usual`, else the first. */
  start(usual?: number): void {
    this.relist();
    const global = GlobalModel.instance;
    const jump = global.gotoModuleType;
    global.gotoModuleType = -1;
    this.select(jump >= 0 ? jump : usual);
  }

  /** Opens the tab of this index anew, or the first when it isn't listed, and scrolls to it. */
  select(index?: number): void {
    const position = Math.max(
      0,
      this.listed.findIndex((tab) => tab.index === index),
    );
    // One tab before it stays in view, so that the player sees that there are more.
    this.#list.scrollTo(position - 1);
    this.#select(this.listed[position] ?? null);
  }

  /** The open content stays open. */
  relist(): void {
    this.#list.array = this.#tabs.filter(isListed);
  }

  redraw(): void {
    this.#list.refresh();
  }

  #select(tab: HubTab | null): void {
    const before = this.current;
    this.current = tab;
    before?.content.close();
    this.redraw();
    if (tab) this.onOpening?.();
    void tab?.content.open().then(() => this.current === tab && this.onOpened?.());
  }
}
