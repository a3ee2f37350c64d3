import { DataManager } from "@com/data/DataManager.ts";
import { stoneKind } from "@com/modules/controls/pickers/pickerKinds.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { spareStones, stoneMaterial } from "@com/modules/controls/synthesis/materials.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import { type MaterialDemand, MaterialPicker } from "./MaterialPicker.ts";

/** Chooses a rune stone to merge. */
export class SyStonePopup extends popup("SyStonePopup", MaterialPicker<StoneValue>) {
  onShow(demand: MaterialDemand): void {
    this.offerMaterial(demand, {
      kind: { ...stoneKind, empty: "synthesis_wcjxz" },
      title: "synthesis_cjxz",
      qualities: [1, 2, 3, 4, 5],
      names: "synthesis_stoneys",
      wrongQuality: "synthesis_stoneyes",
      owned: DataManager.Stone,
      spare: spareStones,
      materialOf: stoneMaterial,
    });
  }
}
