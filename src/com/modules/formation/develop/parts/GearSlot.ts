import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { GearSlotUI } from "@generated/ui/formation/develop/GearSlotUI.ts";

/** A place for something that a hero wears. */
export class GearSlot extends GearSlotUI {
  protected showEmpty(name: string, sign = "images/Controls/add.png"): void {
    this.showThing({ name, quality: 1 });
    this.Sign.skin = sign;
  }

  protected showThing({ name, quality }: { name: string; quality: number }, icon = "", level = "", mark = ""): void {
    this.Frame.skin = GameConfig.getImagePath("Common", `item_bg_${quality}`);
    this.Sign.skin = "";
    this.Icon.skin = icon;
    this.Name.text = name;
    this.Name.color = ColorHelper.GetColorStr(quality);
    this.Level.text = level;
    this.Refine.text = mark;
  }
}
