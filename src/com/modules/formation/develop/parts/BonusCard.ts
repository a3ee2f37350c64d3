import { BonusCardUI } from "@generated/ui/formation/develop/BonusCardUI.ts";

const MOST_LINES = 5;

/** One level of a master or a suit, and what it gives. */
export class BonusCard extends BonusCardUI {
  show(title: string, subTitle: string, lines: readonly string[]): void {
    this.Title.text = title;
    this.SubTitle.text = subTitle;
    this.Lines.text = lines.slice(0, MOST_LINES).join("\n");
  }
}
