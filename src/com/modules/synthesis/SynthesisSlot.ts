import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { showItem, writeGrade } from "@com/modules/controls/items/itemLook.ts";
import type { Material } from "@com/modules/controls/synthesis/materials.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { SynthesisSlotUI } from "@generated/ui/synthesis/SynthesisSlotUI.ts";

export const entryOf = ({ bid, id, quality, heroName }: Material): ResourceValue =>
  new ResourceValue({ bid, id, tid: quality, heroName });

/** A place for one thing that is merged or recast; a plus sign while it is empty. */
export class SynthesisSlot extends SynthesisSlotUI<Material | null> {
  override commitData(): void {
    this.Frame.visible = !this.Data;
    showItem(this, this.Data && entryOf(this.Data), "");
    const { bid, pid = 0, marks = [] } = this.Data ?? {};
    // The grade's colour remains.
    writeGrade(this.Grade, bid === ResourceType.EquipBid ? DataManager.getEquipByPid(pid) : null);
    this.Grade.text = marks.join("\n");
  }
}
