import { AttributeCellUI } from "@generated/ui/controls/heroes/AttributeCellUI.ts";

/** The name of an attribute and its value, on a plate. */
export class AttributeCell extends AttributeCellUI<readonly [name: string, value: string]> {
  override commitData(): void {
    [this.Name.text, this.Value.text] = this.Data;
  }
}
