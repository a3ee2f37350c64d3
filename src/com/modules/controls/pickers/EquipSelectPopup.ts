import { text } from "@com/component/helper/StringHelper.ts";
import { advanceTutorialAt, TutorialStep } from "@com/data/tutorial.ts";
import { CustomAlert } from "@com/modules/controls/alerts/CustomAlert.ts";
import { popup } from "@com/modules/controls/popup.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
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
export class EquipSelectPopup extends popup("EquipSelectPopup", Picker<EquipValue>, { closedByJumps: true }) {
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
      confirm: ([equip]) => (equip.isBind === 0 ? this.#askToBind(() => handOver(equip)) : handOver(equip)),
    });
  }

  #askToBind(agreed: () => void): void {
    CustomAlert.Show(text("formation_xdwwgh"), {
      title: text("formation_tsyu"),
      ask: true,
      yes: text("formation_equipreplacelabel"),
      no: text("formation_qx"),
      onClose: (yes) => yes && this.isOpen && agreed(),
    });
  }
}
