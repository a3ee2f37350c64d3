/*
 * Turns test commands into direct changes to the running world and its planned faults. Commands
 * that alter players then call `update` on each of them, while `wait` leaves that to `tick`, which
 * does it for players with a `game`.
 */
import { tick } from "./clock.ts";
import type { Controls } from "./controls.ts";
import type { Practice } from "./index.ts";

/** The files of `areas` by their path, with what they export. */
export type Areas = Record<string, Record<string, unknown>>;

/** The server's side of the controls. */
export function controlsOf({ world, faults, ports, disconnect }: Practice, areas: Areas): Controls {
  return {
    disturb: (...planned) => faults.plan(...planned),
    calm: () => faults.clear(),
    cut: disconnect,
    take: (liberties) => world.take(liberties),
    takes: (liberty) => world.takes(liberty),
    // One tick follows the whole jump, so an action set for each minute runs once, not ten times,
    // after `wait(600)`.
    wait(seconds) {
      world.ahead += seconds * 1000;
      tick(world);
      return world.now;
    },
    give(rewards) {
      for (const player of world.players.values()) {
        player.give(rewards);
        player.update();
      }
    },
    change(record) {
      for (const player of world.players.values()) {
        Object.assign(player.record, record);
        player.update();
      }
    },
    reset() {
      disconnect();
      faults.clear();
      world.forget();
    },
    guest(udid) {
      const { userid, privateKey } = world.createAccount({ username: "", password: "", isGuest: true, udid });
      return { userid, privateKey, ports };
    },
    // `splice(0)` empties the list as it returns it, so a second call yields only newer entries;
    // an unknown player yields an empty list.
    taken: (playerId) => world.players.get(playerId)?.taken.splice(0) ?? [],
    call(area, name, playerId, args) {
      const action = areas[`./areas/${area}.ts`]?.[name];
      const player = world.players.get(playerId);
      if (typeof action !== "function") throw new Error(`The area ${area} exports no function ${name}.`);
      if (!player) throw new Error(`There is no player ${playerId}.`);
      const result = action(player, ...args);
      // The action may have touched players other than the one it was given, so everyone is
      // brought up to date.
      for (const it of world.players.values()) {
        it.followUp();
        it.update();
      }
      return result;
    },
  };
}
