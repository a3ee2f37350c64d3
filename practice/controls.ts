import { type Init, layoutOf, Message, type MessageClass } from "@com/server/wire/message.ts";
import type { PlayerValue } from "@generated/proto/com/modules/login/data/vo.ts";
import type { Fault } from "./faults.ts";
import type { Practice } from "./index.ts";
import type { Liberty } from "./liberties.ts";
import type { Taken } from "./player.ts";

/** What tests may do to the practice server, by name. */
export interface Controls {
  /** Plans faults for the next frames that the client is sent. */
  disturb(...faults: Fault[]): void;
  /** Drops the faults that have not struck yet. */
  calm(): void;
  /** Breaks all connections now. */
  cut(): void;
  /** Takes these liberties from now on, and no others; `reset` leaves it so. */
  take(liberties: readonly Liberty[]): void;
  takes(liberty: Liberty): boolean;
  /** Moves the servers' clock forward, and tells what it shows. */
  wait(seconds: number): number;
  /** Gives "kind,id,count|…" to everybody. */
  give(rewards: string): void;
  /** Changes everybody's player record, for instance `{ level: 50 }`. */
  change(record: Init<PlayerValue>): void;
  /** Removes all players and planned faults. */
  reset(): void;
  /** Makes the guest account of a device, and tells where to connect with it. */
  guest(udid: string): { userid: string; privateKey: string; ports: Practice["ports"] };
  /** What a player's requests have taken since the last call. */
  taken(playerId: number): Taken[];
  /** Calls a function that an area exports, with a player as its first argument. */
  call(area: string, name: string, playerId: number, args: unknown[]): unknown;
}

/** JSON in which 64-bit numbers survive, and messages become plain objects. */
export const toJson = (value: unknown): string =>
  JSON.stringify(value ?? null, (_, it: unknown) => {
    if (typeof it === "bigint") return { $bigint: String(it) };
    if (!(it instanceof Message)) return it;
    const { fields } = layoutOf(it.constructor as MessageClass);
    return Object.fromEntries(fields.map(({ name }) => [name, Reflect.get(it, name)]));
  });

export const fromJson = (text: string) => JSON.parse(text, (_, it) => (it?.$bigint ? BigInt(it.$bigint) : it));

export const controlPath = "/practice/control";

/** The same controls for use inside the page; a call is complete when its promise settles. */
export const practice = new Proxy(
  {} as { [K in keyof Controls]: (...args: Parameters<Controls[K]>) => Promise<ReturnType<Controls[K]>> },
  {
    get:
      (_, name: string) =>
      async (...args: unknown[]) => {
        const response = await fetch(controlPath, { method: "POST", body: toJson([name, ...args]) });
        if (!response.ok) throw new Error(`practice.${name}: ${await response.text()}`);
        return fromJson(await response.text());
      },
  },
);
