import { randomBytes } from "node:crypto";
import { DAY_MS, HOUR_MS } from "@com/utils/durations.ts";
import { continueFrom, newId } from "./ids.ts";
import { type Liberty, libertiesOf } from "./liberties.ts";
import { Player } from "./player.ts";

/** An account, which may have one player on each game server. */
export interface Account {
  userid: string;
  username: string;
  /** Signed, as the client sends it. */
  password: string;
  /** The key that requests are signed with; only this account's clients know it. */
  privateKey: string;
  isGuest: boolean;
  udid: string;
}

const closings: ((world: World) => void)[] = [];

/** Runs an action in the last moment of each day. */
export const whenDayEnds = (action: (world: World) => void): void => void closings.push(action);

/** Everything that the practice server remembers. It ends with the process. */
export class World {
  readonly accounts = new Map<string, Account>();
  readonly players = new Map<number, Player>();
  /** How far the servers' clock is ahead of this device's, in milliseconds. */
  ahead = 0;
  /** When the world began, in milliseconds. Seasons and phases count from here. */
  startedAt = 0;
  /** The key under which `perWorld` stores its state; replacing it discards that state. */
  memory = {};
  #nextAccount = 1;
  #nextCharacter = 810_001;
  /** What the server does otherwise than usual. */
  #liberties: ReadonlySet<Liberty> = new Set();
  readonly #deviceTime: () => number;
  /** When the present action happens. */
  #moment: number | null = null;
  /** When something last happened. */
  #last: number;

  constructor(deviceTime = () => Date.now()) {
    this.#deviceTime = deviceTime;
    this.take(libertiesOf(process.env));
    this.startedAt = this.#last = this.now;
  }

  takes(liberty: Liberty): boolean {
    return this.#liberties.has(liberty);
  }

  /** Takes these liberties from now on, and no others. */
  take(liberties: readonly Liberty[]): void {
    this.#liberties = new Set(liberties);
    if (this.takes("otherIds")) continueFrom(2_100_000_000);
  }

  /** Milliseconds since 1970. */
  get now(): number {
    return this.#moment ?? this.#deviceTime() + this.ahead;
  }

  /**
   * All that happens on the servers happens in here, and the clock stands still meanwhile. A day that is over ends first, so
   * what comes in its last second still counts, and only once.
   */
  act<Result>(action: () => Result): Result {
    return this.at(this.now, () => {
      for (const end of this.endsSince(this.#last)) {
        this.#last = end + 1;
        this.at(end, () => {
          for (const close of closings) close(this);
        });
      }
      // The device's clock may be set back, but a day ends only once.
      this.#last = Math.max(this.#last, this.now);
      return action();
    });
  }

  /** The last moments of the days that have ended since a given time. */
  endsSince(time: number): number[] {
    const ends: number[] = [];
    for (let next = this.dayOf(time, 1); next <= this.now; next = this.dayOf(next, 1)) ends.push(next - 1);
    return ends;
  }

  /** Holds the clock at a given time during an action. */
  at<Result>(time: number, action: () => Result): Result {
    const former = this.#moment;
    this.#moment = time;
    try {
      return action();
    } finally {
      this.#moment = former;
    }
  }

  /** Whole seconds since 1970, the form in which messages carry dates. */
  get seconds(): number {
    return Math.floor(this.now / 1000);
  }

  /** Seconds left until a time in milliseconds, rounded up; 0 once it has passed. */
  secondsUntil(time: number): number {
    return Math.max(0, Math.ceil((time - this.now) / 1000));
  }

  /** Changes when a new day begins. */
  get day(): string {
    return new Date(this.dayOf(this.now)).toDateString();
  }

  /** Of the states of all days the present one, made when it is first needed. What comes late needs a former one. */
  today<State>(states: Map<string, State>, create: () => State): State {
    const { day } = this;
    const state = states.get(day) ?? create();
    states.set(day, state);
    return state;
  }

  /** When the day of a given time began, or begins so many days later, in milliseconds. */
  dayOf(time: number, days = 0): number {
    const hour = this.takes("lateDays") ? 5 : 0;
    return new Date(time - hour * HOUR_MS).setHours(hour + 24 * days, 0, 0, 0);
  }

  /** How many days have begun since a given time. */
  daysSince(time: number): number {
    return Math.round((this.dayOf(this.now) - this.dayOf(time)) / DAY_MS);
  }

  /** When the world is so many days old, in milliseconds. */
  midnightAfter(days: number): number {
    return this.dayOf(this.startedAt, days);
  }

  createAccount(account: Pick<Account, "username" | "password" | "isGuest" | "udid">): Account {
    const userid = `u${this.#nextAccount++}`;
    const created = { ...account, userid, privateKey: randomBytes(16).toString("hex") };
    this.accounts.set(userid, created);
    return created;
  }

  findAccount(username: string): Account | undefined {
    return [...this.accounts.values()].find((it) => !it.isGuest && it.username === username);
  }

  findPlayer(userid: string, serverId: number): Player | undefined {
    return [...this.players.values()].find((it) => it.account.userid === userid && it.serverId === serverId);
  }

  createPlayer(account: Account, serverId: number, nickname: string): Player {
    const id = this.takes("otherIds") ? newId() : this.#nextCharacter++;
    const player = new Player(this, account, serverId, id, nickname);
    this.players.set(player.id, player);
    return player;
  }

  /** Starts anew, without any players. */
  forget(): void {
    this.accounts.clear();
    this.players.clear();
    this.memory = {};
    this.ahead = 0;
    this.startedAt = this.#last = this.now;
  }
}

function remember<Of extends object, State>(
  create: (of: Of) => State,
  keyOf: (of: Of) => object = (of) => of,
): (of: Of) => State {
  const states = new WeakMap<object, State>();
  return (of) => {
    const key = keyOf(of);
    const known = states.get(key);
    if (known !== undefined) return known;
    const state = create(of);
    states.set(key, state);
    return state;
  };
}

/**
 * An area's state for each player, created on first use:
 *
 *     const stand = perPlayer(() => ({ fights: 0 }));
 *     stand(player).fights++;
 */
export const perPlayer = <State extends object>(create: (player: Player) => State) => remember(create);

/** The same, shared by all players: ladders, guilds, a market. */
export const perWorld = <State extends object>(create: (world: World) => State) =>
  remember(create, (world: World) => world.memory);

/** The same for each player, reset every day. */
export function perDay<State extends object>(create: (player: Player) => State): (player: Player) => State {
  const days = perPlayer(() => new Map<string, State>());
  return (player) => player.world.today(days(player), () => create(player));
}
