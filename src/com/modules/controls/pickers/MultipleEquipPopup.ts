import { DataManager } from "@com/data/DataManager.ts";
import { equipExtra, ordinaryFirst } from "@com/global/formation/extras.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { Picker } from "./Picker.ts";
import { equipKind } from "./pickerKinds.ts";

export interface MultipleEquipOptions {
  /** In the order of choosing. There may be too few: the caller judges the count. */
  onSelect(pids: number[]): void;
  title?: string;
  quality: number;
  /** How many can be chosen. */
  num: number;
  /** Those chosen before. */
  pids?: readonly number[];
  /** The piece that they are used for. */
  refinedPid: number;
}

/** Chooses unworn, bound pieces of one quality as material for refining. */
export class MultipleEquipPopup extends popup("MultipleEquipPopup", Picker<EquipValue>) {
  onShow({ onSelect, title, quality, num, pids, refinedPid }: MultipleEquipOptions): void {
    this.offer({
      kind: equipKind,
      title,
      limit: num,
      picked: pids,
      rows: () =>
        ordinaryFirst(DataManager.getEquipQualiyNum(quality), equipExtra).filter((it) => it.pid !== refinedPid),
      confirm: (equips) => {
        onSelect(equips.map(equipKind.pidOf));
        this.close();
      },
    });
  }
}
