import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { heroMark } from "@com/global/formation/extras.ts";
import { showItem, writeGrade } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { SynthesisSlotUI } from "@generated/ui/synthesis/SynthesisSlotUI.ts";
import type { Material } from "./materials.ts";

export const entryOf = ({ bid, id, quality, heroName }: Material): ResourceValue =>
  new ResourceValue({ bid, id, tid: quality, heroName });

/** A place for one thing that is merged or recast; a plus sign while it is empty. */
export class SynthesisSlot extends SynthesisSlotUI<Material | null> {
  override commitData(): void {
    this.Frame.visible = !this.Data;
    showItem(this, this.Data && entryOf(this.Data), "");
    const { bid = 0, pid = 0 } = this.Data ?? {};
    const hero = bid === ResourceType.HeroBid ? DataManager.getHeroByPid(pid) : null;
    const equip = bid === ResourceType.EquipBid ? DataManager.getEquipByPid(pid) : null;
    writeGrade(this.Grade, equip);
    if (equip?.isBind === 0) this.Grade.text ||= text("common_tradable");
    if (hero) this.Grade.text = heroMark(hero);
  }
}
