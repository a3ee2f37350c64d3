/*
 * Fills a fixed list with bare slot numbers, refilled on three `GlobalModel` events; each cell
 * looks up its own partner from its number, and a tap passes that number on as "picked".
 */
import { DataManager } from "@com/data/DataManager.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { List, View } from "@engine";
import { PARTNER_SLOTS } from "../partners.ts";
import { PartnerSlot } from "./PartnerSlot.ts";

/** The partner slots of the current team in two rows. It keeps itself up to date. */
export class PartnerSlots extends View<unknown, { picked: [slot: number] }> {
  readonly #slots = this.addChild(new List()).of(PartnerSlot, { tap: (slot) => this.dispatchEvent("picked", slot) });

  constructor() {
    super();
    this.size(556, 212);
    Object.assign(this.#slots.size(556, 212), { name: "Slots", repeatX: 6, spaceY: 8, scrollEnable: false });
    this.watch(
      GlobalModel.instance,
      ["getAssistUpdateSuccess", "getTeamInfoSuccess", "ForMationEvent"],
      this.setAssist,
    );
  }

  setAssist(): void {
    // Numbers start at 1 because `PartnerSlot` subtracts 1: slot 1 reads `partnerPids()[0]`.
    // Without `Assist`, no numbers are built.
    this.#slots.array = DataManager.Assist && Array.from({ length: PARTNER_SLOTS }, (_, i) => i + 1);
  }
}
