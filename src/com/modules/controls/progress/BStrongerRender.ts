import { BStrongerRenderUI } from "@generated/ui/controls/progress/BStrongerRenderUI.ts";
import type { Advice } from "./advice.ts";
import { emblemOf } from "./emblems.ts";

/** One way to become stronger. */
export class BStrongerRender extends BStrongerRenderUI<Advice> {
  override commitData(): void {
    this.Icon.skin = emblemOf(this.Data.module);
    this.Name.text = this.Data.module_name;
  }
}
