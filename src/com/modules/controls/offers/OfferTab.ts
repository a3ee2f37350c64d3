import { OfferTabUI } from "@generated/ui/controls/offers/OfferTabUI.ts";

export interface OfferTabData {
  name: string;
  selected: boolean;
  ifRed?: boolean;
}

/** A tab in a list of gifts or VIP levels. */
export class OfferTab extends OfferTabUI<OfferTabData> {
  override commitData(): void {
    const { name, selected, ifRed = false } = this.Data;
    this.TabName.text = name;
    this.tabBtn.selected = selected;
    this.Red.visible = ifRed;
  }
}
