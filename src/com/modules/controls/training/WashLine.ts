import { amountText, attributeName } from "@com/component/helper/bonuses.ts";
import { WashLineUI } from "@generated/ui/controls/training/WashLineUI.ts";

export interface Wash {
  attribute: number;
  value: number;
  most: number;
  /** What taking the waiting result would add; 0 without one. */
  change: number;
}

/** One extra attribute of a rune stone against its maximum, and how a waiting wash would change it. */
export class WashLine extends WashLineUI<Wash> {
  override commitData(): void {
    const { attribute, value, most, change } = this.Data;
    this.Name.text = attributeName(attribute);
    this.Value.text = `${amountText(attribute, value)}/${amountText(attribute, most)}`;
    this.tween(this.Bar, { value: most > 0 ? value / most : 0 }, 350, { ease: "strongOut" });
    this.Change.text = change === 0 ? "" : `${change > 0 ? "▲" : "▼"} ${amountText(attribute, change)}`;
    this.Change.color = change > 0 ? "#00ff00" : "#ff3434";
  }
}
