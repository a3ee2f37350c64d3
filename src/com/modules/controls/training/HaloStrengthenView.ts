import { attributeName, readBonuses, signedAmount } from "@com/component/helper/bonuses.ts";
import { ControlsHelper } from "@com/component/helper/ControlsHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import type { SelectData } from "@com/modules/controls/pickers/Picks.ts";
import { HaloSelectItemRender } from "@com/modules/controls/pickers/thingCells.ts";
import { feedingHalos, halosToFeed } from "@com/modules/controls/pickers/thingFilters.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { GenuineMasterValue, GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { HaloStrengthenViewUI } from "@generated/ui/controls/training/HaloStrengthenViewUI.ts";
import { HaloAutomaticSelectionPopup } from "./HaloAutomaticSelectionPopup.ts";
import { HaloSuitRender } from "./HaloSuitRender.ts";
import { expOf, progressWith } from "./haloTraining.ts";

type Material = SelectData<GenuineValue>;

/** Feeds other halos to a worn one. The bar and the numbers show what the picked ones will bring. */
export class HaloStrengthenView extends HaloStrengthenViewUI<GenuineValue> {
  readonly #materials = this.HaloList.of(HaloSelectItemRender, { tap: (it) => this.#toggle(it) });
  readonly #suits = this.HaloSuitFrame.of(HaloSuitRender);
  #sentExp = 0;

  constructor() {
    super();
    this.onTap(this.Deselected, () => this.#pickAll([]));
    this.onTap(this.AutomaticSelection, () => {
      if (this.#isFull) LabelAlert.Show(text("halo_levelfull"));
      else HaloAutomaticSelectionPopup.Show((it) => this.#pickAll(it));
    });
    this.onTap(this.Confirm, this.#confirm);
  }

  override commitData(): void {
    this.#listMaterials();
    ControlsHelper.startListAnimation(this.#materials, 10);
    this.#showProgress();
  }

  /** Draws the halo's new record. Of the others, the picked ones stay so. */
  renew(halo: GenuineValue): void {
    this.dataSource = halo;
    this.#listMaterials(this.#picked.map((it) => it.pid));
    this.#showProgress();
  }

  /** Draws the halo after it was fed, and returns what it has gained. */
  showTrained(halo: GenuineValue): string[] {
    this.dataSource = halo;
    this.#listMaterials();
    const gains = this.#showProgress(true);
    return gains.some(Boolean) ? gains : [text("gear_exp", this.#sentExp)];
  }

  showSuits(masters: readonly GenuineMasterValue[]): void {
    const suits = [1, 2, 3].map((suitId) => ({ suitId, master: masters.find((it) => it.suitId === suitId) }));
    this.#suits.array = masters.length > 0 ? suits : [];
  }

  get #isFull(): boolean {
    return this.Data.level >= (haloRow(this.Data)?.level_limit ?? 0);
  }

  get #picked(): GenuineValue[] {
    return this.#materials.array.flatMap((it) => (it.selected && it.thing) || []);
  }

  get #pickedExp(): number {
    return sumOf(this.#picked.map(expOf));
  }

  /** The halo that reaches the highest level is the last one taken. */
  get #takesMore(): boolean {
    return progressWith(this.Data, this.#pickedExp).expMax > 0;
  }

  #listMaterials(picked: readonly number[] = []): void {
    this.#materials.array = feedingHalos().map((thing) => ({ thing, selected: picked.includes(thing.pid) }));
    this.None.visible = this.#materials.array.length === 0;
  }

  #showProgress(trained = false): string[] {
    const { level } = this.Data;
    const next = progressWith(this.Data, this.#pickedExp);
    const [[named] = [0], [attribute, each] = [0, 0]] = readBonuses(haloRow(this.Data)?.base_attrl.replace("#", "|"));
    this.Confirm.unlit = this.#isFull || this.#picked.length === 0;
    this.Progress.text = next.expMax > 0 ? `${next.exp}/${next.expMax}` : "Max/Max";
    this.tween(this.ProgressBarValue, { value: next.expMax > 0 ? next.exp / next.expMax : 1 }, 200);
    const format = (amount: number): string => signedAmount(attribute, amount);
    const name = attributeName(named);
    return [
      this.LevelRow.show({ name: text("gear_level"), now: level, next: next.level }, trained),
      this.AttributeRow.show({ name, now: each * level, next: each * next.level, format }, trained),
    ];
  }

  #toggle(material: Material): void {
    if (material.selected || this.#takesMore) material.selected = !material.selected;
    else LabelAlert.Show(text("halo_levellimit"));
    this.#materials.refresh();
    this.#showProgress();
  }

  /** Picks untrained ones of some qualities in place of the earlier picks, the least valuable first. */
  #pickAll(qualities: readonly number[]): void {
    const materials = this.#materials.array;
    const picks = new Set<GenuineValue>();
    let exp = 0;
    for (const halo of halosToFeed(materials.flatMap((it) => it.thing ?? []))) {
      if (!qualities.includes(haloRow(halo)!.quality) || progressWith(this.Data, exp).expMax === 0) continue;
      picks.add(halo);
      exp += expOf(halo);
    }
    for (const material of materials) material.selected = picks.has(material.thing!);
    if (exp > 0) this.#materials.scrollTo(materials.findIndex((it) => it.selected));
    else if (qualities.length > 0) LabelAlert.Show(text("halo_none"));
    this.#materials.refresh();
    this.#showProgress();
  }

  #confirm(): void {
    const pids = this.#picked.map((it) => it.pid);
    const free = new Set(feedingHalos().map((it) => it.pid));
    if (this.#isFull) {
      LabelAlert.Show(text("halo_levelfull"));
    } else if (pids.length === 0) {
      LabelAlert.Show(text("halo_pleasechoose"));
    } else if (pids.some((pid) => !free.has(pid))) {
      LabelAlert.Show(text("picker_gone"));
      this.commitData();
    } else {
      this.#sentExp = this.#pickedExp;
      GlobalModel.instance.doGetHaloUpLevel(this.Data.pid, pids.join(","));
    }
  }
}
