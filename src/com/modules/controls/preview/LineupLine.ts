import { LineupLineUI } from "@generated/ui/controls/preview/LineupLineUI.ts";

/** An attribute or a bond, on a plate. */
export class LineupLine extends LineupLineUI<string> {
  override commitData(): void {
    this.Text.text = this.Data;
  }
}
