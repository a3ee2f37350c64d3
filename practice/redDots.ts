import type { RedSlot } from "@com/data/RedSlot.ts";
import { core } from "@com/server/operations/index.ts";
import { PushPlayerExtResponse, PushPlayerExtValue } from "@generated/proto/com/data/vo/red.ts";
import type { Player } from "./player.ts";

/** Turns a red dot on; for a daily task it also pushes the task's new state. The client turns the dot off. */
export function lightRedDot(player: Player, slot: RedSlot, [task, state]: readonly [number, number] = [0, 0]): void {
  player.record.extIcon[slot] = 1;
  const dot = new PushPlayerExtValue({ order: slot, state: 1, value: task, extra: state });
  player.push(core.pushRed, new PushPlayerExtResponse({ values: [dot] }));
}
