import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DrawButtonUI } from "@generated/ui/gashapon/DrawButtonUI.ts";

/** A button that draws, with what a press will cost. */
export class DrawButton extends DrawButtonUI {
  set label(value: string) {
    this.Button.label = value;
  }

  /** A dark colour of the theme's buttons, in place of gold. */
  set look(color: string) {
    this.Button.skin = GameConfig.getImagePath("Common", `btn_${color}_big`);
    this.Button.labelColors = "#f4fbff";
  }

  /** Whether it pulses, to tell that it can be used without gold. */
  set isLit(value: boolean) {
    this.Red.visible = value;
    AnimHelper.planAndStopAnim("Anim", value, this);
  }

  /** An empty currency is the free draw. With `withStock` it reads "have/need". */
  showCost(currency: string, amount: number, withStock: boolean): void {
    const mode = withStock ? "need" : "cost";
    this.Free.visible = currency === "";
    if (this.Price.mode !== mode) this.Price.mode = mode;
    this.Price.show(currency || null, amount);
  }
}
