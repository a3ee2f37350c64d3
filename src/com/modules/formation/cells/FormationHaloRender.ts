/*
 * Turns a halo position's record into what `WornSlot.show` draws; a position without a halo passes
 * null and gets its caption, plus a lock while unopened.
 */
import { text } from "@com/component/helper/StringHelper.ts";
import { ResourceType } from "@com/data/ResourceType.ts";
import { isHaloOpen } from "@com/global/formation/halos.ts";
import type { FormationHaloData } from "../gear.ts";
import { WornSlot } from "./WornSlot.ts";

/** One of a hero's eight halo positions. */
export class FormationHaloRender extends WornSlot<FormationHaloData> {
  constructor() {
    super();
    // The compact size makes `show` write the position caption into `Level` instead of `Name`.
    this.compact = true;
  }

  override commitData(): void {
    const { pos, data, canImprove } = this.Data;
    this.show({
      worn: data && { bid: ResourceType.GenuineEnergyBid, id: data.genuineId, level: data.level },
      placeholder: text("formation_halopos", pos),
      isLocked: !isHaloOpen(pos),
      canImprove,
    });
  }
}
