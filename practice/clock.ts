import { MINUTE_MS } from "@com/utils/durations.ts";
import { sumOf } from "@com/utils/lists.ts";
import type { Player } from "./player.ts";
import { perPlayer, perWorld, type World } from "./world.ts";

type Action = (player: Player) => void;

const everySecond: Action[] = [];

/** Runs an action every second for each online player. */
export const eachSecond = (action: Action): void => void everySecond.push(action);

/** The same, at an interval of minutes. */
export function eachMinutes(minutes: number, action: Action): void {
  const pace = minutes * MINUTE_MS;
  const next = perPlayer((player) => ({ time: player.world.now + pace }));
  eachSecond((player) => {
    const { now } = player.world;
    if (now < next(player).time) return;
    next(player).time = now + pace;
    action(player);
  });
}

const worldActions: ((world: World) => void)[] = [];

/** Runs an action for the whole world at an interval of minutes, whoever is online. Simulated players act this way. */
export function inWorldEach(minutes: number, action: (world: World) => void): void {
  const pace = minutes * MINUTE_MS;
  const next = perWorld((world) => ({ time: world.startedAt + pace }));
  worldActions.push((world) => {
    if (world.now < next(world).time) return;
    next(world).time = world.now + pace;
    action(world);
  });
}

/**
 * The world's current phase in a repeating cycle, given the phases' lengths in minutes. Most cycles are short, so that
 * every state of a screen can be seen in one session.
 */
export function phaseOf(world: World, minutes: readonly number[], since = world.startedAt) {
  const length = sumOf(minutes) * MINUTE_MS;
  const round = Math.floor((world.now - since) / length);
  let endsAt = since + round * length;
  const phase = minutes.findIndex((it) => {
    endsAt += it * MINUTE_MS;
    return world.now < endsAt;
  });
  return { round, phase, endsAt, secondsLeft: Math.ceil((endsAt - world.now) / 1000) };
}

const WEEK = 7 * 24 * 60;
/** Minutes in which the ladders rest while a season's prizes are paid. */
const SETTLEMENT = 2;

/**
 * The ladders' seasons last from Monday to the end of Sunday, or begin and end some hours earlier. The second phase is
 * their settlement.
 */
export function seasonOf(world: World, hoursEarly = 0) {
  const monday = new Date(world.startedAt);
  monday.setDate(monday.getDate() - ((monday.getDay() + 6) % 7));
  return phaseOf(world, [WEEK - SETTLEMENT, SETTLEMENT], monday.setHours(-hoursEarly, SETTLEMENT, 0, 0));
}

/** The number of seasons that have ended. */
export function seasonsOver(world: World, hoursEarly = 0): number {
  const { round, phase } = seasonOf(world, hoursEarly);
  return round + phase;
}

/** Called once a second. */
export function tick(world: World): void {
  world.act(() => {
    if (world.players.size > 0) for (const action of worldActions) action(world);
    for (const player of world.players.values()) {
      if (!player.game) continue;
      for (const action of everySecond) action(player);
      player.update();
    }
  });
}
