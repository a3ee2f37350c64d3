import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { askToBind } from "./askToBind.ts";
import { Picker } from "./Picker.ts";
import { equipKind } from "./pickerKinds.ts";
import { filteredEquips } from "./thingFilters.ts";

export interface EquipSelectOptions {
  onSelect(equip: EquipValue): void;
  /** Codes of `EquipFilter`. */
  filters?: readonly number[];
  /** The slot; without one, pieces of all slots are offered. */
  minorType?: number;
  title?: string;
  button?: string;
}

/** Chooses one piece of equipment. Using a piece binds it, so the player is asked before an unbound one is chosen. */
export class EquipSelectPopup extends popup("EquipSelectPopup", Picker<EquipValue>) {
  onShow({ onSelect, filters = [], minorType = 0, title, button }: EquipSelectOptions): void {
    const handOver = (equip: EquipValue): void => {
      onSelect(equip);
      this.close();
    };
    this.offer({
      kind: equipKind,
      title,
      button,
      rows: () => filteredEquips(minorType, filters),
      onPick: () => advanceTutorialAt(TutorialStep.EquipPick),
      confirm: ([equip]) => {
        if (equip.isBind !== 0) handOver(equip);
        else askToBind((mayBind) => mayBind && this.isOpen && handOver(equip), "formation_qx");
      },
    });
  }
}
