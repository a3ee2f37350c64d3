import type { RedSlot } from "@com/data/UserValue.ts";
import { core } from "@com/server/operations/index.ts";
import { PushPlayerExtResponse, PushPlayerExtValue } from "@generated/proto/com/data/vo/red.ts";
import type { Player } from "./player.ts";

/** Tells the player that there is news. The client itself puts the dot out. */
export function lightRedDot(player: Player, slot: RedSlot): void {
  player.record.extIcon[slot] = 1;
  player.push(core.pushRed, new PushPlayerExtResponse({ values: [new PushPlayerExtValue({ order: slot, state: 1 })] }));
}
