import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { Button } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { BreakdownPopupUI } from "@generated/ui/controls/breakdown/BreakdownPopupUI.ts";
import { BreakdownRewPopup } from "./BreakdownRewPopup.ts";
import { BreakdownRewViewPopup } from "./BreakdownRewViewPopup.ts";
import { type BreakdownRow, breakdownKinds, heroes, listedRows, requestBreakdown, titleOf } from "./breakdownKinds.ts";

const HERO_SELECT_NUM_TOP = 15;

/** Picks heroes, equipment or rune stones to break down. The server previews the yield before anything is lost. */
export class BreakdownPopup extends popup("BreakdownPopup", BreakdownPopupUI, { effect: false }) {
  #kind = heroes;
  #rows: BreakdownRow[] = [];
  /** Pids, in the order of picking. */
  #picks: number[] = [];
  /** Whether the last preview was asked for by the button that goes on to the confirmation. */
  #confirms = false;

  constructor() {
    super();
    this.ItemTab.labels = breakdownKinds.map((it) => text(it.texts.name)).join(",");
    this.ItemTab.selectHandler = (tab) => tab >= 0 && this.#openTab(tab);
    this.QueryTab.selectHandler = (filter) => filter >= 0 && this.#openFilter();
    this.onTap(this.BtnKsfr, this.#pickWeakest);
    this.onTap(this.BtnXj, () => this.#preview(true));
    this.onTap(this.BtnCk, () => this.#preview(false));
    this.listen(GlobalModel.instance, "resolveEvent", this.#answered);
    this.listen(GlobalModel.instance, ["belongingsChanged", "reconnected"], this.#fill);
  }

  /** `tab`: 0 heroes, 1 equipment, 2 rune stones. Every tab opens with its first filter. */
  onShow(_query: number, tab: number): void {
    this.ItemTab.selectedIndex = -1;
    this.ItemTab.selectedIndex = tab;
  }

  #openTab(tab: number): void {
    this.#kind = breakdownKinds[tab] ?? heroes;
    const { cell, filters, firstQuality, texts } = this.#kind;
    this.Title.text = this.BtnXj.label = text(texts.action);
    this.FjText.text = text(texts.yields);
    this.Texts.text = text(texts.empty);
    this.BorList.of(cell, { tap: (_, index) => this.#tap(this.#rows[index]!) });
    this.QueryTab.labels = filters().join(",");
    if (firstQuality !== undefined) {
      for (const [i, option] of this.QueryTab.options.entries()) {
        (option as Button).labelColors = `${ColorHelper.GetColorStr(firstQuality + i)},#fff3d0`;
      }
    }
    this.QueryTab.selectedIndex = -1;
    this.QueryTab.selectedIndex = 0;
  }

  #openFilter(): void {
    this.#picks = [];
    this.BorList.scrollTo(0);
    this.#fill();
    ControlsHelper.startListAnimation(this.BorList, 10);
  }

  /** Picks that are gone or in use by now are dropped. */
  #fill(): void {
    this.#rows = listedRows(this.#kind, this.QueryTab.selectedIndex);
    const free = this.#rows.filter((it) => !it.locked);
    this.HeroNum.text = text(this.#kind.texts.free, free.length);
    this.Empty.visible = this.#rows.length === 0;
    this.#setPicks(this.#picks.filter((pid) => free.some((it) => it.pid === pid)));
  }

  #setPicks(pids: number[]): void {
    this.#picks = pids;
    for (const row of this.#rows) row.selected = pids.includes(row.pid);
    this.BorList.array = this.#rows as never[];
    this.BtnXj.unlit = this.BtnCk.unlit = pids.length === 0;
    this.FrText.text = text(this.#kind.texts.picked, pids.length, HERO_SELECT_NUM_TOP);
  }

  #tap(row: BreakdownRow): void {
    if (row.locked) LabelAlert.Show(text(this.#kind.texts.locked));
    else if (row.selected) this.#setPicks(this.#picks.filter((it) => it !== row.pid));
    else this.#add([row]);
  }

  /** They are seen together at the top of the list. */
  #pickWeakest(): void {
    const left = this.#rows.filter((it) => !it.locked && !it.selected);
    const ordinary = left.filter((it) => it.extra === 0);
    this.BorList.scrollTo(0);
    if (ordinary.length > 0 || this.#picks.length >= HERO_SELECT_NUM_TOP) this.#add(ordinary);
    else if (left.length > 0) LabelAlert.Show(text(this.#kind.texts.onlySpecial));
    else if (this.#picks.length === 0) LabelAlert.Show(text(this.#kind.texts.empty));
  }

  #add(rows: readonly BreakdownRow[]): void {
    if (this.#picks.length >= HERO_SELECT_NUM_TOP) LabelAlert.Show(text("breakdown_axzydsx"));
    else this.#setPicks([...this.#picks, ...rows.map((it) => it.pid)].slice(0, HERO_SELECT_NUM_TOP));
  }

  #preview(confirms: boolean): void {
    this.#confirms = confirms;
    if (this.#picks.length > 0) requestBreakdown(this.#kind, this.#picks.join(","), 0);
    else LabelAlert.Show(text(confirms ? this.#kind.texts.nothing : "breakdown_dqwxzdx"));
  }

  /** The answer names its own kind and pids: the player may have gone to another tab meanwhile. */
  #answered(values: readonly ResourceValue[], view: number, type: number, pids: string): void {
    const kind = breakdownKinds.find((it) => it.type === type) ?? heroes;
    const name = text(kind.texts.name);
    const title = titleOf(kind);
    if (view !== 0) {
      this.#setPicks([]);
    } else if (kind !== this.#kind || pids !== this.#picks.join(",")) {
      // The player has gone on picking, and means what is picked now.
      if (this.#picks.length > 0) this.#preview(this.#confirms);
    } else if (this.#confirms) {
      BreakdownRewPopup.Show(
        values,
        pids,
        title,
        text(kind === heroes ? "breakdown_jlfjhdzy" : "breakdown_cjlhdzy", name),
        kind,
      );
    } else {
      BreakdownRewViewPopup.Show(values, title);
    }
  }
}
