import { text } from "@com/component/helper/StringHelper.ts";
import { wearsSortElsewhere } from "@com/global/formation/halos.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import { Picker } from "./Picker.ts";
import { haloKind } from "./pickerKinds.ts";
import { wearableHalos } from "./thingFilters.ts";

export interface HaloSelectOptions {
  onSelect(halo: GenuineValue): void;
  /** The position to fill, 1 to 8. */
  pos: number;
  heroPid: number;
}

/** Chooses a halo for one position of a hero, who can wear only one of each sort. */
export class HaloSelectPopup extends popup("HaloSelectPopup", Picker<GenuineValue>) {
  onShow({ onSelect, pos, heroPid }: HaloSelectOptions): void {
    this.offer({
      kind: haloKind,
      button: text("picker_putin"),
      rows: () => wearableHalos(heroPid, pos),
      whyGone: (halo) => (wearsSortElsewhere(heroPid, pos)(halo) ? "halo_cannotsame" : undefined),
      confirm: ([halo]) => {
        onSelect(halo);
        this.close();
      },
    });
  }
}
