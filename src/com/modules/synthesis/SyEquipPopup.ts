import { DataManager } from "@com/data/DataManager.ts";
import { equipKind } from "@com/modules/controls/pickers/pickerKinds.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { equipMaterial, spareEquips } from "@com/modules/controls/synthesis/materials.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { type MaterialDemand, MaterialPicker } from "./MaterialPicker.ts";

/** Chooses a piece to merge. Those that can still be traded are not offered. */
export class SyEquipPopup extends popup("SyEquipPopup", MaterialPicker<EquipValue>) {
  onShow(demand: MaterialDemand): void {
    this.offerMaterial(demand, {
      kind: equipKind,
      title: "synthesis_zbxz",
      qualities: [2, 3, 4, 5],
      names: "synthesis_equipys",
      wrongQuality: "synthesis_equipyes",
      owned: DataManager.Equips,
      spare: () => spareEquips().filter((it) => it.isBind === 1),
      materialOf: equipMaterial,
    });
  }
}
