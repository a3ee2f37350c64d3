import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { type TextKey, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Material } from "@com/modules/controls/synthesis/materials.ts";
import { QualityCellUI } from "@generated/ui/synthesis/QualityCellUI.ts";
import { entryOf } from "./SynthesisSlot.ts";

export interface QualityOption {
  quality: number;
  name: string;
  spare: readonly Material[];
  selected: boolean;
  locked: boolean;
}

const captions: readonly TextKey[] = ["synthesis_yxx", "synthesis_X2", "synthesis_X3", "synthesis_X4", "synthesis_wxx"];

/** One quality of the batch dialog, with how many spare things the player has of it. */
export class QualityCell extends QualityCellUI<QualityOption> {
  override commitData(): void {
    const { quality, name, spare, selected, locked } = this.Data;
    this.Back.skin = GameConfig.getImagePath("Common", selected ? "card_select" : "card");
    this.Frame.skin = GameConfig.getImagePath("Common", `item_bg_${quality}`);
    this.Icon.show(spare[0] ? entryOf(spare[0]) : null);
    this.Icon.grey = this.Lock.visible = locked;
    this.Name.text = name;
    this.Name.color = ColorHelper.GetColorStr(quality);
    this.Count.text = text(captions[quality - 1]!) + spare.length;
  }
}
