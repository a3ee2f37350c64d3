import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { askAboutSpecial } from "@com/modules/controls/pickers/askAboutSpecial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { UseItemAlert } from "@com/modules/controls/sources/UseItemAlert.ts";
import { mergePrice, SET_SIZE } from "@com/modules/controls/synthesis/materials.ts";
import { heroes, synthesisKinds } from "@com/modules/controls/synthesis/synthesisKinds.ts";
import { SynthesisBatchViewUI } from "@generated/ui/synthesis/SynthesisBatchViewUI.ts";
import { canPay } from "./checks.ts";
import { QualityCell } from "./QualityCell.ts";

const MOST_MERGES = 40;
/** The fourth quality of a tab is for players of this VIP level. */
const VIP_OPTION = 3;
const VIP_LEVEL = 7;

const isLocked = (option: number): boolean => option === VIP_OPTION && DataManager.userValue.vip < VIP_LEVEL;

function vipNotice(): string {
  const row = DataManager.getJsonItem("JsonVipLevelup", VIP_LEVEL);
  return row ? text("synthesis_jsvip", row.display_name) : text("synthesis_vipjs", VIP_LEVEL);
}

/** Many merges of one quality at once. The server chooses the spare things that are used up. */
export class SynthesisBatchView extends popup("SynthesisBatchView", SynthesisBatchViewUI, {
  module: "Synthesis",
  effect: false,
}) {
  readonly #options = this.qualityChoice.of(QualityCell, { tap: (_, option) => this.#choose(option) });
  #kind = heroes;
  #option = 0;

  override initialize(): void {
    this.batchTab.selectHandler = (tab) => {
      this.#kind = synthesisKinds[tab] ?? heroes;
      this.#choose(this.#firstUseful());
    };
    this.Stepper.jumpToEnds(text("bag_min"), text("bag_max"));
    this.Stepper.changeHandler = () => this.#showPrice();
    this.listen(
      this.Stepper.Plus,
      "mousedown",
      () => this.Stepper.value >= MOST_MERGES && LabelAlert.Show(text("synthesis_numMax")),
    );
    this.onTap(this.synthesisSubmit, this.#submit);
    this.listen(GlobalModel.instance, ["belongingsChanged", "UpdatePushResources", "reconnected"], () =>
      this.#count(this.Stepper.value),
    );
    this.listen(
      this.model,
      synthesisKinds.map((it) => it.batch.event),
      () => this.#count(1),
    );
  }

  onShow(tab: number): void {
    this.batchTab.selectedIndex = tab;
  }

  get #price(): number | undefined {
    return mergePrice(this.#kind.type, this.#kind.batch.qualities[this.#option]!);
  }

  /** The first quality of which there is enough for a merge. */
  #firstUseful(): number {
    const spare = this.#kind.spare();
    const isUseful = (quality: number, option: number) =>
      !isLocked(option) && spare.filter((it) => it.quality === quality).length >= SET_SIZE;
    return Math.max(0, this.#kind.batch.qualities.findIndex(isUseful));
  }

  #choose(option: number): void {
    if (isLocked(option)) LabelAlert.Show(vipNotice());
    else this.#option = option;
    this.#count(1);
  }

  /** Counts the spare things anew, and comes as near to a number of merges as they allow. */
  #count(merges: number): void {
    const { qualities, names } = this.#kind.batch;
    const spare = this.#kind.spare();
    this.#options.array = qualities.map((quality, i) => ({
      quality,
      name: text(names).split(",")[i] ?? "",
      spare: spare.filter((it) => it.quality === quality),
      selected: i === this.#option,
      locked: isLocked(i),
    }));
    // Who can't pay for one is told so when he tries.
    const affordable = Math.max(1, DataManager.userValue.silver / (this.#price ?? Infinity));
    this.Stepper.max = Math.min(MOST_MERGES, affordable, this.#options.array[this.#option]!.spare.length / SET_SIZE);
    this.Stepper.value = merges;
    this.#showPrice();
  }

  #showPrice(): void {
    this.gold.amount = this.Stepper.value * (this.#price ?? 0);
    this.synthesisSubmit.unlit = this.Stepper.value === 0;
  }

  /** Whether so many merges are possible and can be paid for; otherwise the player is told. */
  #check(merges: number): boolean {
    this.#count(merges);
    if (merges > 0 && merges === this.Stepper.value) return canPay(UseItemAlert.SILVER, this.#price, merges);
    LabelAlert.Show(text("synthesis_noQuantity"));
    return false;
  }

  #submit(): void {
    const merges = this.Stepper.value;
    if (!this.#check(merges)) return;
    const { type, batch } = this.#kind;
    const send = (): void => {
      if (this.isOpen && this.#check(merges)) this.model.doBatchSynthesis(batch.qualities[this.#option]!, type, merges);
    };
    if (this.#options.array[this.#option]!.spare.every((it) => it.marks.length === 0)) send();
    else askAboutSpecial(send);
  }
}
