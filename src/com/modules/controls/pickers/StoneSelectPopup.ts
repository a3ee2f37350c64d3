import { text } from "@com/component/helper/StringHelper.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { Picker } from "./Picker.ts";
import { stoneKind } from "./pickerKinds.ts";
import { freeStones } from "./thingFilters.ts";

export interface StoneSelectOptions {
  onSelect(stone: StoneValue): void;
  /** The slot, or -1 for all slots. */
  minorType: number;
}

/** Chooses one rune stone that nobody wears. */
export class StoneSelectPopup extends popup("StoneSelectPopup", Picker<StoneValue>) {
  onShow({ onSelect, minorType }: StoneSelectOptions): void {
    this.offer({
      kind: stoneKind,
      button: text("stone_xz"),
      rows: () => freeStones(minorType),
      confirm: ([stone]) => {
        onSelect(stone);
        this.close();
      },
    });
  }
}
