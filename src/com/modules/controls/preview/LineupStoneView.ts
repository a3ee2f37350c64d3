import { LineupStoneViewUI } from "@generated/ui/controls/preview/LineupStoneViewUI.ts";
import { LineupLine } from "./LineupLine.ts";
import { LineupSlot } from "./LineupSlot.ts";
import { type CheckedHero, stoneSlots, stoneSums } from "./readings.ts";

/** The preview's tab of stones. */
export class LineupStoneView extends LineupStoneViewUI<CheckedHero> {
  readonly #slots = this.Slots.of(LineupSlot);
  readonly #sums = this.Sums.of(LineupLine);

  override commitData(): void {
    this.#slots.array = stoneSlots(this.Data.stoneValue);
    this.#sums.array = stoneSums(this.Data.stoneValue);
    this.NoText.visible = this.#sums.array.length === 0;
  }
}
