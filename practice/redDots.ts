import type { RedSlot } from "@com/data/RedSlot.ts";
import { core, login } from "@com/server/operations/index.ts";
import { PushPlayerExtResponse, PushPlayerExtValue } from "@generated/proto/com/data/vo/red.ts";
import { eachSecond } from "./clock.ts";
import { whenAccepted } from "./operations.ts";
import type { Player } from "./player.ts";

/** Turns a red dot on; for a daily task it also pushes the task's new state. The client turns the dot off. */
export function lightRedDot(player: Player, slot: RedSlot, [task, state]: readonly [number, number] = [0, 0]): void {
  player.record.extIcon[slot] = 1;
  const dot = new PushPlayerExtValue({ order: slot, state: 1, value: task, extra: state });
  player.push(core.pushRed, new PushPlayerExtResponse({ values: [dot] }));
}

/** Keeps a slot at a value or count. Only its lighting is pushed; the client learns the other values when it next enters. */
function keepRedDot(player: Player, slot: RedSlot, value: number): void {
  if (value > 0 && player.record.extIcon[slot] <= 0) lightRedDot(player, slot);
  player.record.extIcon[slot] = value;
}

/** Lets slots follow a rule, from the player's entry on. */
export function followRedDots(rule: (player: Player) => [slot: RedSlot, value: number][]): void {
  whenAccepted(login.enterGame, (player) => {
    for (const [slot, value] of rule(player)) player.record.extIcon[slot] = value;
  });
  eachSecond((player) => {
    for (const [slot, value] of rule(player)) keepRedDot(player, slot, value);
  });
}
