/*
 * Draws one halo position: a worn halo appears as a looping effect with its name and level, and
 * otherwise the slot's text tells an unusable, an open and a locked position apart.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { haloRow } from "@com/data/thingRows.ts";
import { haloAt, haloOpenLevel, isHaloOpen } from "@com/global/formation/halos.ts";
import { loopEffect } from "./effects.ts";
import { GearSlot } from "./GearSlot.ts";

/** One of a hero's eight positions for halos. */
export class HaloSlot extends GearSlot {
  /** `heroPid` 0 stands for an empty slot of the lineup. */
  show(heroPid: number, pos: number): void {
    const halo = haloAt(heroPid, pos);
    const row = halo && haloRow(halo);
    const openLevel = haloOpenLevel(pos);
    // Called for empty slots too, since null clears the effect of a halo shown before.
    loopEffect(this.Anim, row ? row.head_icon : null);
    // The icon stays blank because the effect named by head_icon stands in its place.
    if (row) this.showThing(row, "", `${halo.level}`);
    else if (heroPid === 0 || openLevel === null) this.showEmpty(text("formation_noequiplabel"));
    else if (isHaloOpen(pos)) this.showEmpty(text("halo_unequipped"));
    else this.showEmpty(text("halo_unlock", openLevel), GameConfig.getImagePath("Formation", "lock1"));
  }
}
