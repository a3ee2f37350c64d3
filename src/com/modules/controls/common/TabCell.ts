import { TabCellUI } from "@generated/ui/controls/common/TabCellUI.ts";

/** A plain tab as the cell of a list, for tabs that come from data or take several rows. */
export class TabCell extends TabCellUI<{ name: string; selected: boolean }> {
  override commitData(): void {
    this.TabButton.label = this.Data.name;
    this.TabButton.selected = this.Data.selected;
  }
}
