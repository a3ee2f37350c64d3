import { AnimHelper } from "@com/component/helper/AnimHelper.ts";
import { ColorHelper } from "@com/component/helper/ColorHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { itemLook } from "@com/modules/controls/items/itemLook.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { WornSlotUI } from "@generated/ui/formation/itemRender/WornSlotUI.ts";

export interface WornSlotData {
  worn: { bid: number; id: number; level: number; refineLevel?: number } | null;
  /** The caption while nothing is worn. In the small size it stands inside the place, with room for a number. */
  placeholder: string;
  isLocked?: boolean;
  /** Something can be put on here, or what is worn can be replaced or trained. */
  canImprove: boolean;
}

/** A place where a hero wears a piece of equipment, a rune stone or a halo. */
export class WornSlot<Data = WornSlotData> extends WornSlotUI<Data> {
  #isCompact = false;

  /** The small size, for rows. It has room for the first part of a name only. */
  set compact(value: boolean) {
    this.#isCompact = value;
    if (!value) return;
    this.size(52, 74);
    this.Frame.bottom = 22;
    this.Add.size(22, 22);
    this.Better.size(20, 20);
    this.Level.fontSize = 14;
    Object.assign(this.Name, { left: -5, right: -5 });
  }

  show({ worn, placeholder, isLocked = false, canImprove }: WornSlotData): void {
    const look = worn && itemLook(new ResourceValue({ bid: worn.bid, id: worn.id }));
    const empty = canImprove ? "equip_bg_gee" : "equip_bg";
    this.Frame.skin = GameConfig.getImagePath("Common", look ? `item_bg_${look.quality}` : empty);
    this.Icon.skin = look?.icon ?? "";
    this.Name.text = this.#isCompact ? look?.name.split("·")[0] : (look?.name ?? placeholder);
    this.Name.color = look?.color ?? ColorHelper.GetColorStr(0);
    this.Level.text = worn?.level ?? (this.#isCompact ? placeholder : "");
    this.Refine.text = worn?.refineLevel ? `+${worn.refineLevel}` : "";
    this.Lock.visible = !worn && isLocked;
    this.Add.visible = !worn && !isLocked;
    this.Better.visible = worn !== null && canImprove;
    AnimHelper.planAndStopAnim("AddAnim", this.Add.visible && canImprove, this);
    if (!canImprove) this.Add.alpha = 0.25;
    AnimHelper.planAndStopAnim("BetterAnim", this.Better.visible, this);
  }
}
