import { LineupOverviewViewUI } from "@generated/ui/controls/preview/LineupOverviewViewUI.ts";
import { LineupLine } from "./LineupLine.ts";
import { LineupSlot } from "./LineupSlot.ts";
import { attributeLines, bondNames, type CheckedHero, equipSlots } from "./readings.ts";

/** The preview's tab of attributes, bonds and equipment. */
export class LineupOverviewView extends LineupOverviewViewUI<CheckedHero> {
  readonly #attributes = this.Attributes.of(LineupLine);
  readonly #bonds = this.Unions.of(LineupLine);
  readonly #slots = this.Slots.of(LineupSlot);

  override commitData(): void {
    this.#attributes.array = attributeLines(this.Data.heroValue);
    this.#bonds.array = bondNames(this.Data.heroValue);
    this.#slots.array = equipSlots(this.Data.equipValue);
  }
}
