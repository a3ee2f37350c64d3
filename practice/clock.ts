import type { Player } from "./player.ts";
import { perPlayer, type World } from "./world.ts";

type Action = (player: Player) => void;

const everySecond: Action[] = [];

/** Does something each second for everybody who is in the game. */
export const eachSecond = (action: Action): void => void everySecond.push(action);

/** The same each so many minutes. */
export function eachMinutes(minutes: number, action: Action): void {
  const pace = minutes * 60_000;
  const next = perPlayer((player) => ({ time: player.world.now + pace }));
  eachSecond((player) => {
    const { now } = player.world;
    if (now < next(player).time) return;
    next(player).time = now + pace;
    action(player);
  });
}

/** One second has passed. */
export function tick(world: World): void {
  for (const player of world.players.values()) {
    if (!player.game) continue;
    for (const action of everySecond) action(player);
    player.update();
  }
}
