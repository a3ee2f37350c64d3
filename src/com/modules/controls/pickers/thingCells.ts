import { text } from "@com/component/helper/StringHelper.ts";
import { equipEntry, haloEntry, stoneEntry } from "@com/data/thingRows.ts";
import { haloProgress, stoneExtra } from "@com/global/formation/extras.ts";
import { itemLook, writeGrade } from "@com/modules/controls/items/itemLook.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import type { GenuineValue } from "@generated/proto/com/data/vo/halo.ts";
import type { StoneValue } from "@generated/proto/com/data/vo/stone.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { ThingSelectItemRenderUI } from "@generated/ui/controls/pickers/ThingSelectItemRenderUI.ts";
import type { SelectData } from "./Picks.ts";

// Equipment, rune stones and halos in a grid to choose from.

abstract class ThingCell<Thing> extends ThingSelectItemRenderUI<SelectData<Thing>> {
  protected draw(entry: ResourceValue, level: string): void {
    const look = itemLook(entry);
    this.Icon.show(entry);
    this.Icon.grey = this.Data.locked === true;
    this.Name.text = look?.name;
    if (look) this.Name.color = look.color;
    this.Level.text = level;
    this.Selectsd.visible = this.Data.selected;
  }
}

export class EquipSelectItemRender extends ThingCell<EquipValue> {
  override commitData(): void {
    const equip = this.Data.thing;
    if (!equip) return;
    this.draw(equipEntry(equip), `${text("equip_qhdj", equip.level)} ${text("equip_jldj", equip.refineLevel)}`);
    this.Trade.visible = equip.isBind === 0;
    writeGrade(this.Grade, equip);
  }
}

export class StoneSelectItemRender extends ThingCell<StoneValue> {
  override commitData(): void {
    const stone = this.Data.thing;
    if (!stone) return;
    this.draw(stoneEntry(stone), text("common_levellabel", stone.level));
    this.Grade.text = stoneExtra(stone) > 0 ? text("stone_washed") : "";
  }
}

export class HaloSelectItemRender extends ThingCell<GenuineValue> {
  override commitData(): void {
    const halo = this.Data.thing;
    if (!halo) return;
    this.draw(haloEntry(halo), text("common_levellabel2") + halo.level);
    this.Grade.text = haloProgress(halo);
  }
}
