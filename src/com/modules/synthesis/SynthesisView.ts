import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { advanceTutorialAt, isTutorialPending, TutorialStep } from "@com/data/tutorial.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { openPopup } from "@com/modules/controls/popups.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { findSet, type Material, mergePrice } from "@com/modules/controls/synthesis/materials.ts";
import {
  canMerge,
  heroes,
  isMergeHinted,
  type SynthesisKind,
  synthesisKinds,
} from "@com/modules/controls/synthesis/synthesisKinds.ts";
import { sound, Tween } from "@engine";
import { SynthesisModuleUI } from "@generated/ui/synthesis/SynthesisModuleUI.ts";
import { askAboutGear, canPay } from "./checks.ts";
import { SyEquipPopup } from "./SyEquipPopup.ts";
import { SynthesisBatchView } from "./SynthesisBatchView.ts";
import type { SynthesisModel } from "./SynthesisModel.ts";
import { SynthesisRecastView } from "./SynthesisRecastView.ts";
import type { SynthesisSlot } from "./SynthesisSlot.ts";
import { SySelectHeroPopup } from "./SySelectHeroPopup.ts";
import { SyStonePopup } from "./SyStonePopup.ts";

const pickers = [SySelectHeroPopup, SyEquipPopup, SyStonePopup] as const;
const MERGE_TIME = 600;

/** Five slots around the furnace. Its data is the tab to show. */
export class SynthesisView extends SynthesisModuleUI<number> {
  declare readonly model: SynthesisModel;
  readonly #slots = [this.Bordar0, this.Bordar1, this.Bordar2, this.Bordar3, this.Bordar4];
  readonly #homes = this.#slots.map(({ x, y }) => ({ x, y }));
  #tab = 0;
  /** The quality of what was put in last, which the others must have; 0 for none. */
  #quality = 0;
  #isMoving = false;
  /** Tells the result of a merge that was answered before the slots had met. */
  #tell: (() => void) | null = null;

  override initialize(): void {
    this.synthesisTab.selectHandler = (tab) => tab >= 0 && this.#openTab(tab);
    for (const slot of this.#slots) this.onTap(slot, () => this.#choose(slot));
    this.onTap(this.OneAdd, this.#addFive);
    this.onTap(this.syns, this.#merge);
    this.onTap(this.batchBreakdown, () => this.#openDialog(SynthesisBatchView));
    this.onTap(this.recast, () => this.#openDialog(SynthesisRecastView));
    this.onTap(this.FjBtn, () => openPopup("BreakdownPopup", Math.sign(this.#tab), this.#tab));
    this.listen(this.model, "SynthesisFailed", (isKnown) => {
      this.#restore();
      if (!isKnown) this.#fill([]);
    });
    this.listen(GlobalModel.instance, ["belongingsChanged", "UpdatePushResources", "reconnected"], this.#showDots);
    this.listen(GlobalModel.instance, ["resolveEvent", "reconnected"], this.#dropGone);
  }

  override commitData(): void {
    this.#restore();
    this.synthesisTab.selectedIndex = -1;
    this.synthesisTab.selectedIndex = this.Data in synthesisKinds ? this.Data : 0;
    advanceTutorialAt(TutorialStep.SynthesisOpen);
  }

  /** A merge has succeeded. `tell` runs when the slots have met, or at once if the screen is closed. */
  merged(tell: () => void): void {
    this.#tell = tell;
    if (!this.#isMoving) this.#finish();
  }

  clear(): void {
    for (const popup of [...pickers, SynthesisBatchView, SynthesisRecastView]) popup.Hide();
    this.#isMoving = false;
    this.#finish();
  }

  /** Of the two buttons, the one that comes next is marked. */
  #showDots(): void {
    for (const [i, dot] of [this.AminImg0, this.AminImg1, this.AminImg2].entries())
      dot.visible = canMerge(synthesisKinds[i]!);
    this.synsAnim.visible = this.#isComplete && isMergeHinted(this.#kind, this.#quality);
    this.OneAddAnim.visible = canMerge(this.#kind) && !this.synsAnim.visible;
  }

  get #kind(): SynthesisKind {
    return synthesisKinds[this.#tab]!;
  }

  get #isComplete(): boolean {
    return this.#slots.every((it) => it.Data?.quality === this.#quality);
  }

  get #pids(): number[] {
    return this.#slots.flatMap((it) => it.Data?.pid ?? []);
  }

  #openTab(tab: number): void {
    this.#tab = tab;
    this.FjBtn.label = text(this.#kind === heroes ? "breakdown_xianji" : "breakdown_fenjie");
    this.syns.label = text(this.#kind === heroes ? "synthesis_hcfh" : "synthesis_Title");
    this.#fill([]);
  }

  #openDialog(dialog: typeof SynthesisBatchView | typeof SynthesisRecastView): void {
    (dialog as typeof SynthesisBatchView).Show(this.#tab);
    this.#fill([]);
  }

  #fill(materials: readonly (Material | null)[], quality = materials.find(Boolean)?.quality ?? 0): void {
    for (const [i, slot] of this.#slots.entries()) slot.Data = materials[i] ?? null;
    this.#quality = quality;
    this.syns.unlit = !this.#isComplete;
    this.gold.amount = this.#isComplete ? (mergePrice(this.#kind.type, quality) ?? 0) : 0;
    this.#showDots();
  }

  /** A filled slot takes any quality, which is how the player changes it. */
  #choose(slot: SynthesisSlot): void {
    (pickers[this.#tab] as typeof SyEquipPopup).Show({
      quality: slot.Data ? 0 : this.#quality,
      taken: this.#pids,
      onSelect: (material) =>
        this.#fill(
          this.#slots.map((it) => (it === slot ? material : it.Data)),
          material.quality,
        ),
    });
  }

  #addFive(): void {
    const kind = this.#kind;
    const set = findSet(kind.spare(), kind.qualities, this.Bordar0.Data);
    if (set) this.#fill(set);
    else LabelAlert.Show(text(kind.lacking()));
    if (!set && kind === heroes) hooks.tutorial.hide();
    advanceTutorialAt(TutorialStep.SynthesisAddAll);
  }

  /** Empties the slots of what was used up, trained or put to use meanwhile. Returns whether there was any. */
  #dropGone(): boolean {
    const spare = this.#kind.spare();
    const left = this.#slots.map(({ Data }) => (spare.some((it) => it.pid === Data?.pid) ? Data : null));
    const hasLost = left.filter(Boolean).length < this.#pids.length;
    if (hasLost) this.#fill(left);
    return hasLost;
  }

  /** If the slots can't be merged, the player is told why. */
  #check(): boolean {
    let reason: TextKey | undefined;
    if (this.#dropGone()) reason = "picker_gone";
    else if (this.#slots.some((it) => !it.Data)) reason = "synthesis_xtozbz";
    else if (this.#slots.some((it) => it.Data?.quality !== this.#quality)) reason = "synthesis_pzxtwfhc";
    else if (new Set(this.#pids).size < this.#slots.length) reason = "synthesis_DataError";
    if (reason) LabelAlert.Show(text(reason));
    return !reason && canPay(UseItemAlert.SILVER, mergePrice(this.#kind.type, this.#quality));
  }

  #merge(): void {
    if (isTutorialPending()) hooks.tutorial.hide();
    if (this.#check()) askAboutGear(this.#kind === heroes ? this.#pids : [], () => this.#check() && this.#send());
  }

  #send(): void {
    if (!this.model.doSynthesis(this.#pids.join(","), this.#kind.type)) return;
    const { x, y } = this.SyYes;
    // Until the answer, nothing may change the slots or start another request.
    this.Shield.visible = true;
    this.#isMoving = true;
    sound.play(GameConfig.getSoundPath("qianghua"));
    for (const slot of this.#slots) this.tween(slot, { x, y, scale: 0.5 }, MERGE_TIME, { ease: "circOut" });
    this.tween(this.SyYes, { alpha: 1, rotation: 90 }, MERGE_TIME);
    this.after(MERGE_TIME, this.#met);
  }

  #met(): void {
    this.#isMoving = false;
    if (this.#tell) this.#finish();
  }

  #finish(): void {
    const tell = this.#tell;
    this.#tell = null;
    this.#restore();
    this.#fill([]);
    tell?.();
  }

  #restore(): void {
    this.off(this.#met);
    this.#isMoving = false;
    this.Shield.visible = false;
    for (const [i, slot] of this.#slots.entries()) {
      Tween.clearAll(slot);
      Object.assign(slot, this.#homes[i], { scale: 1 });
    }
    Tween.clearAll(this.SyYes);
    Object.assign(this.SyYes, { alpha: 0, rotation: 0 });
  }
}
