import { heroMark } from "@com/global/formation/extras.ts";
import type { HeroInfo } from "@generated/proto/com/data/vo/hero.ts";
import { HeroSelectItemRenderUI } from "@generated/ui/controls/pickers/HeroSelectItemRenderUI.ts";
import type { SelectData } from "./Picks.ts";

/** A hero in a grid to choose from; without a hero, the entry that leads to more of them. */
export class HeroSelectItemRender extends HeroSelectItemRenderUI<SelectData<HeroInfo>> {
  override commitData(): void {
    const { thing, selected, locked = false } = this.Data;
    this.Card.show(thing?.heroValue ?? null);
    this.Card.grey = locked;
    this.Card.mark = thing ? heroMark(thing) : "";
    this.More.visible = thing === null;
    this.Selectsd.visible = selected;
  }
}
