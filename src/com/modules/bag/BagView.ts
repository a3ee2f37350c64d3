import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { isOpened } from "@com/data/openings.ts";
import { advanceTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { ModuleManager } from "@com/manager/ModuleManager.ts";
import { GoodsSelectItemRender } from "@com/modules/controls/items/GoodsSelectItemRender.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { noteChange } from "@engine";
import { BagModuleUI } from "@generated/ui/bag/BagModuleUI.ts";
import { BagBatchUsePopup } from "./BagBatchUsePopup.ts";
import { BagDirectSelectPopup } from "./BagDirectSelectPopup.ts";
import type { BagEntry } from "./BagEntry.ts";
import { BagExpansionPopup } from "./BagExpansionPopup.ts";
import { BagSynthesisPopup } from "./BagSynthesisPopup.ts";
import { type BagPanel, type BagTab, bagTabs } from "./bagTabs.ts";

const SYNTHESIS_OPENING = 12;

/** The bag: six tabs over one grid, and below it the panel of the picked entry. */
export class BagView extends BagModuleUI {
  readonly #list = this.BagList.of(GoodsSelectItemRender, { tap: (_, index) => this.onSelectList(index) });
  readonly #panels = new Map<BagTab, BagPanel>();
  #tab = bagTabs[0]!;
  #entries: BagEntry[] = [];
  #isStale = false;
  /** Position of the picked entry; -1 once that is used up. */
  nowSelectedItems = 0;

  constructor() {
    super();
    this.TabList.selectHandler = (index) => index >= 0 && this.#open(bagTabs[index]!);
    this.onTap(this.Expansion, () => this.#tab.room && BagExpansionPopup.Show(this.#tab.room));
    this.onTap(this.Synthesis, this.#openSynthesis);
    this.listen(
      GlobalModel.instance,
      [
        "belongingsChanged",
        "getDirectSuccess",
        "getUseDirectSuccess",
        "BuyBagNumSuccessEvent",
        "playerLevelUp",
        "reconnected",
      ],
      this.#invalidate,
    );
  }

  /** Shows a tab from its top; the first for a number that names none. */
  onSelectTab(index: number): void {
    this.TabList.selectedIndex = -1;
    this.TabList.selectedIndex = index in bagTabs ? index : 0;
  }

  onSelectList(index: number): void {
    const entry = this.#entries[index];
    if (!entry) return;
    // The tutorial holds the list still while it points at an entry.
    this.BagList.scrollEnable = true;
    advanceTutorialAt(TutorialStep.StonePickInBag);
    if (this.#tab.details) void openPopup(this.#tab.details, entry);
    this.#pick(index);
    this.#list.refresh();
  }

  /**
   * Lists the tab anew. The list stays where it is, and the picked thing stays picked while it is there. A finger that goes
   * on using a stack goes on with its like. Without any, nothing is picked, so that nothing else is used in its place.
   */
  override commitData(): void {
    const picked = this.#entries[this.nowSelectedItems];
    this.#isStale = false;
    this.#entries = this.#tab.entries();
    let found = picked ? this.#entries.findIndex((it) => it.key === picked.key) : this.nowSelectedItems;
    if (picked && found < 0 && this.#tab.usesUp) {
      found = this.#entries.findIndex((it) => it.resourceValue.id === picked.resourceValue.id);
    } else if (picked && found < 0) {
      found = this.nowSelectedItems in this.#entries ? this.nowSelectedItems : 0;
      noteChange(this.Bottom);
    }
    this.#pick(found);
    this.#list.array = this.#entries;
    this.Empty.visible = this.#entries.length === 0 && !this.#tab.hasAny?.();
    this.#showHeader();
  }

  clear(): void {
    for (const popup of [BagBatchUsePopup, BagDirectSelectPopup, BagSynthesisPopup, BagExpansionPopup]) popup.Hide();
  }

  #open(tab: BagTab): void {
    this.#tab = tab;
    this.#entries = [];
    this.nowSelectedItems = 0;
    if (!isTutorialPending()) this.BagList.scrollEnable = true;
    this.Info.text = text(tab.empty);
    this.BagList.top = tab.room ? 186 : 136;
    this.BagList.scrollTo(0);
    this.commitData();
    ControlsHelper.startListAnimation(this.#list, 10);
  }

  /** One reply brings several pushes; they are drawn together. */
  #invalidate(): void {
    if (!this.#isStale) this.after(0, this.commitData);
    this.#isStale = true;
  }

  #showHeader(): void {
    const { room, synthesis } = this.#tab;
    this.Header.visible = room !== undefined;
    this.Synthesis.visible = synthesis !== undefined && isOpened(SYNTHESIS_OPENING);
    if (!room) return;
    const [used, capacity] = [room.used(), room.capacity()];
    this.LatticeNum.text = `${used}/${capacity}`;
    this.LatticeNum.color = used < capacity ? "#00ff00" : "#ff5c5a";
  }

  #pick(index: number): void {
    const [before, entry] = [this.#entries[this.nowSelectedItems], this.#entries[index]];
    this.nowSelectedItems = index;
    if (before) before.selected = false;
    this.Bottom.visible = this.#entries.length > 0;
    this.Ground.bottom = this.Bottom.visible ? 206 : 8;
    for (const [tab, panel] of this.#panels) panel.visible = entry !== undefined && tab === this.#tab;
    if (!entry) return;
    entry.selected = true;
    if (!this.#panels.has(this.#tab)) this.#panels.set(this.#tab, this.Bottom.addChild(new this.#tab.Panel()));
    this.#panels.get(this.#tab)!.Data = entry;
  }

  #openSynthesis(): void {
    GlobalModel.instance.modelNameAndIndex(StringHelper.stringModuleName("Synthesis", this.#tab.synthesis ?? 0, 0));
    void ModuleManager.openByClass("Synthesis");
  }
}
