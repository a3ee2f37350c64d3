import { ticker } from "@engine";
import type { Operation } from "./operations/operation.ts";

/** Where something is paid: a feature by its `dest`, or an offer for real money. */
type Place = number | string;
type Address = Pick<Operation, "dest">;

interface Doubt {
  /** The features whose screens show what is paid there. */
  dests: readonly number[];
  /** What the server has told since, and when. */
  told: Map<Address, number>;
}

/**
 * The places whose last payment got no answer. It may have changed the price, and what the screens have asked for since
 * may be lost or refused, too. The next payment there waits until the open screens know.
 */
class Doubts {
  readonly #doubts = new Map<Place, Doubt>();
  /** What the open screens are asking for, while that is being found out. */
  #asked: Set<Address> | null = null;

  begin(place: Place, dests: readonly number[]): void {
    this.#doubts.set(place, { dests, told: new Map() });
  }

  has(place: Place): boolean {
    return this.#doubts.has(place);
  }

  /** Something is being asked for. */
  asks(operation: Address): void {
    this.#asked?.add(operation);
  }

  /** The server has accepted a request. */
  told(operation: Address): void {
    for (const { told } of this.#doubts.values()) told.set(operation, ticker.now);
  }

  /** Asks for what no price depends on. */
  aside(ask: () => void): void {
    const asked = this.#asked;
    this.#asked = null;
    ask();
    this.#asked = asked;
  }

  /**
   * Has the open screens `ask` for their state. If they had all of it already, the doubt ends, and this returns since when;
   * otherwise null.
   */
  resolve(place: Place, ask: () => void): number | null {
    const { dests, told } = this.#doubts.get(place)!;
    const asked = new Set<Address>();
    this.#asked = asked;
    ask();
    this.#asked = null;
    const needed = [...asked].filter(({ dest }) => dests.includes(dest));
    if (!needed.every((it) => told.has(it))) return null;
    this.#doubts.delete(place);
    return Math.max(0, ...needed.map((it) => told.get(it)!));
  }
}

export const doubts = new Doubts();
