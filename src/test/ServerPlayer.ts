import type * as setup from "@practice/areas/setup.ts";
import { practice } from "@practice/controls.ts";
import type { Player } from "@practice/player.ts";

/** The functions of a practice area whose first parameter is a player, as a page calls them. */
export type Remote<Area> = {
  [K in keyof Area as Area[K] extends (player: Player, ...args: never[]) => unknown ? K : never]: Area[K] extends (
    player: Player,
    ...args: infer Args
  ) => infer Result
    ? (...args: Args) => Promise<Result>
    : never;
};

/** A player as the practice server knows them: `areas/setup.ts`, and through `area` what any other area exports. */
export type ServerPlayer = Remote<typeof setup> & {
  /**
   * Calls what `practice/areas/<name>.ts` exports, for this player. Arguments and results travel as plain data.
   *
   *     await game.player.area<typeof import("@practice/areas/campaign.ts")>("campaign").floorOf();
   */
  area<Area>(name: string): Remote<Area>;
};

/** `arrived` waits until the player's client has heard of the changes. */
export function serverPlayer(id: () => number, arrived: () => Promise<void>): ServerPlayer {
  const area = (name: string, own: object = {}): unknown =>
    new Proxy(own, {
      get(_, member: string) {
        // Not to be taken for a promise.
        if (member in own || member === "then") return Reflect.get(own, member);
        return async (...args: unknown[]) => {
          const result = await practice.call(name, member, id(), args);
          await arrived();
          return result;
        };
      },
    });
  return area("setup", { area }) as ServerPlayer;
}
