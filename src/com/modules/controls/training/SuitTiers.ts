import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import type { Label } from "@engine";
import { SuitTiersUI } from "@generated/ui/controls/training/SuitTiersUI.ts";

/** The bonuses for two, four and six pieces of a suit: green once they are reached, red before. */
export class SuitTiers extends SuitTiersUI {
  /** Without a name there is no suit. */
  show(name: string | undefined, worn: number, tiers: readonly string[]): void {
    this.visible = name !== undefined;
    this.Title.text = text("gear_suit", name, worn);
    for (const [i, label] of (this.Tiers.children as Label[]).entries()) {
      label.text = tiers[i];
      label.color = worn >= 2 * i + 2 ? ColorHelper.GreenString : ColorHelper.RedString;
    }
  }
}
