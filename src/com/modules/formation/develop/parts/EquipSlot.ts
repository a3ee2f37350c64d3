import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { DataManager } from "@com/data/DataManager.ts";
import { equipRow } from "@com/data/thingRows.ts";
import { equipsInSlots } from "@com/global/formation/Stock.ts";
import type { EquipValue } from "@generated/proto/com/data/vo/equip.ts";
import { loopEffect } from "./effects.ts";
import { GearSlot } from "./GearSlot.ts";

/** What a hero wears in each of the six slots. */
export const wornEquips = (heroPid = 0): (EquipValue | null)[] =>
  equipsInSlots(heroPid > 0 ? DataManager.getEquipListWithHeroPid(heroPid) : []);

/** One of a hero's six slots for equipment. */
export class EquipSlot extends GearSlot {
  show(equip: EquipValue | null, glows = false): void {
    const row = equipRow(equip);
    loopEffect(this.Anim, glows ? "equip_tx" : null);
    if (!equip || !row) this.showEmpty(text("formation_noequiplabel"));
    else this.showThing(row, GameConfig.getEquipImagePath(row.head_icon), `${equip.level}`, `+${equip.refineLevel}`);
  }
}
