import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { canAddPartner } from "@com/modules/controls/pickers/heroFilters.ts";
import { PartnerSlotUI } from "@generated/ui/formation/itemRender/PartnerSlotUI.ts";
import { heroRow } from "../heroLook.ts";
import { lockedTip, partnerPids } from "../partners.ts";

/** A partner slot, by its number: the partner, a free place, or what opens it. */
export class PartnerSlot extends PartnerSlotUI<number> {
  override commitData(): void {
    const slot = this.Data;
    const isOpen = DataManager.isPartnerPlaceOpen(slot);
    const hero = (isOpen && DataManager.getHeroByPid(partnerPids()[slot - 1] ?? 0)?.heroValue) || null;
    const tip = isOpen ? null : lockedTip(slot);
    this.Head.Data = hero;
    this.Name.text = hero ? (heroRow(hero)?.name ?? "") : text("assist_position") + slot;
    this.Name.color = ColorHelper.GetColorStr(hero?.quality ?? (isOpen ? 1 : 0));
    this.Tip.text = tip?.text;
    this.Tip.color = tip?.isMet ? ColorHelper.GreenString : ColorHelper.RedString;
    this.Lock.visible = !isOpen;
    this.Add.visible = !hero && !tip;
    AnimHelper.planAndStopAnim("AnimName", this.Add.visible && canAddPartner(), this);
  }
}
