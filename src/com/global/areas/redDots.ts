import { DataManager } from "@com/data/DataManager.ts";
import type { RedSlot } from "@com/data/RedSlot.ts";
import { dependentSlots, showsDot } from "@com/data/redDots.ts";
import { noteSeen } from "@com/data/seenOffers.ts";
import { area } from "./area.ts";

/** The red dots that screens turn on and off, and those that go by what the player owns. */
export const redDotArea = area({
  serveRedDots(): void {
    let lit: readonly RedSlot[] = [];
    this.listen(this, "TypeRedDisplay", () => (lit = dependentSlots.filter(showsDot)));
    // Whoever shows a dot redraws it only when it has changed.
    this.listen(this, ["UpdatePushResources", "belongingsChanged", "pricesOutdated", "ForMationEvent"], () => {
      const changed = dependentSlots.filter((slot) => showsDot(slot) !== lit.includes(slot));
      for (const slot of changed) this.dispatchEvent("TypeRedDisplay", slot);
    });
  },

  /** Lights (1 or a count), clears (0) or ends (-1) a red dot. */
  redChange(slot: RedSlot, value: number): void {
    const { ext_icon } = DataManager.userValue;
    if (ext_icon[slot] === value) return;
    ext_icon[slot] = value;
    this.dispatchEvent("TypeRedDisplay", slot);
  },
  /** The player looks at what is for sale behind a red dot. */
  seeOffer(slot: RedSlot): void {
    noteSeen(slot);
    this.dispatchEvent("TypeRedDisplay", slot);
  },
  forMationRed(): void {
    this.dispatchEvent("ForMationEvent");
  },
});
