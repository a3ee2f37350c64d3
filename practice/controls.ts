import type { Init } from "@com/server/wire/index.ts";
import type { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { Fault } from "./faults.ts";
import type { Practice } from "./index.ts";

/** What tests may do to the practice server, by name. */
export interface Controls {
  /** Plans faults for the next frames that the client is sent. */
  disturb(...faults: Fault[]): void;
  /** Breaks all connections now. */
  cut(): void;
  /** Moves the servers' clock forward. */
  wait(seconds: number): void;
  /** Gives "kind,id,count|…" to everybody. */
  give(rewards: string): void;
  /** Changes everybody's player record, for instance `{ level: 50 }`. */
  change(record: Init<PlayerValue>): void;
  /** Forgets everybody and all that was planned. */
  reset(): void;
}

export const controlPath = "/practice/control";

/** The same from inside the page; every call is done when its promise settles. */
export const practice = new Proxy(
  {} as { [K in keyof Controls]: (...args: Parameters<Controls[K]>) => Promise<void> },
  {
    get:
      (_, name: string) =>
      async (...args: unknown[]) => {
        const response = await fetch(controlPath, { method: "POST", body: JSON.stringify([name, ...args]) });
        if (!response.ok) throw new Error(`practice.${name}: ${await response.text()}`);
      },
  },
);

export function controlsOf({ world, faults, disconnect }: Practice): Controls {
  return {
    disturb: (...planned) => faults.plan(...planned),
    cut: disconnect,
    wait(seconds) {
      world.ahead += seconds * 1000;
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
  };
}
