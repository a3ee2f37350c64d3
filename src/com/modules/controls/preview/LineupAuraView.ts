import { LineupAuraViewUI } from "@generated/ui/controls/preview/LineupAuraViewUI.ts";
import { LineupLine } from "./LineupLine.ts";
import { LineupSlot } from "./LineupSlot.ts";
import { attributeLines, type CheckedHero, haloSlots } from "./readings.ts";

/** The preview's tab of halos. */
export class LineupAuraView extends LineupAuraViewUI<CheckedHero> {
  readonly #attributes = this.Attributes.of(LineupLine);
  readonly #slots = this.Slots.of(LineupSlot);

  override commitData(): void {
    this.#attributes.array = attributeLines(this.Data.heroValue);
    this.#slots.array = haloSlots(this.Data.genuineValue);
  }
}
