import { GlobalModel } from "@com/global/GlobalModel.ts";
import type { Frame } from "@com/server/frame.ts";
import { battle } from "@com/server/operations/adventures.ts";
import { core } from "@com/server/operations/index.ts";
import type { SocketConnection } from "@com/server/SocketConnection.ts";
import { ticker } from "@engine";
import { Faults } from "@practice/faults.ts";

/** Milliseconds that a request takes to the server, and a slow one. */
const [USUAL, SLOW] = [100, 300];
/** Which quarter of the operations is slow, from 0 to 3. Tests must pass with each. */
const SLOW_QUARTER = 0;
/** On a slow line, what comes for a battle takes so long, and what follows it comes later by these, in turn. */
const BATTLE = 1100;
const gaps = [0, 900, 0, 300, 0, 600, 100];

interface Held {
  connection: SocketConnection;
  due: number;
  /** It is a request or a reply. */
  isAwaited: boolean;
  arrive(): void;
}

/**
 * What is on its way between the page and the practice server. That takes the game's time, so a busy machine changes
 * nothing about what comes first.
 */
class Line {
  /** Some requests take longer, and later ones overtake them. */
  slowsRequests = false;
  /** What the server sends during a battle takes a while. */
  slowsBattles = false;
  /** What a test has planned to happen to frames from the server. */
  readonly faults = new Faults();
  /** The next one first. */
  #held: Held[] = [];
  #battleDue = 0;
  #battleFrames = 0;

  constructor() {
    ticker.add(() => this.#deliver());
  }

  /** Whether a request or a reply is on its way. */
  get isAwaited(): boolean {
    return this.#held.some((it) => it.isAwaited);
  }

  send(connection: SocketConnection, { dest, cmd, sn }: Frame, arrive: () => void): void {
    const isHeartbeat = dest === core.doHearBeat.dest && cmd === core.doHearBeat.cmd;
    const isSlow = this.slowsRequests && (dest + cmd) % 4 === SLOW_QUARTER;
    // The driver uses the heartbeat to hear what the server has sent so far.
    this.#hold(isHeartbeat ? 0 : isSlow ? SLOW : USUAL, { connection, isAwaited: sn > 0, arrive });
  }

  receive(connection: SocketConnection, frame: Frame, arrive: () => void): void {
    const { dest, cmd, sn } = frame;
    const fault = this.faults.strike(`${dest}-${cmd}`, sn > 0);
    if (fault?.kind === "lose") return;
    if (fault?.ms) this.#hold(fault.ms, { connection, isAwaited: sn > 0, arrive });
    // Who skips a battle doesn't wait for the rest of it.
    else this.#hold(this.#delayInBattle(frame), { connection, isAwaited: false, arrive });
  }

  /** All of a battle comes in order, and late, so that no battle ends because the server is waited for. */
  #delayInBattle({ dest }: Frame): number {
    if (dest !== battle.pushEnterBattle.dest) return 0;
    if (this.slowsBattles && GlobalModel.instance.isBattle) {
      const gap = gaps[this.#battleFrames++ % gaps.length]!;
      this.#battleDue = Math.max(ticker.now + BATTLE, this.#battleDue + gap);
    }
    return Math.max(0, this.#battleDue - ticker.now);
  }

  /** What is on its way when the connection ends is lost. */
  end(connection: SocketConnection): void {
    this.#held = this.#held.filter((it) => it.connection !== connection);
  }

  #hold(ms: number, held: Omit<Held, "due">): void {
    const due = ticker.now + ms;
    if (ms > 0) this.#held.splice(this.#held.findLastIndex((it) => it.due <= due) + 1, 0, { ...held, due });
    else held.arrive();
  }

  #deliver(): void {
    while (this.#held[0] && this.#held[0].due <= ticker.now) this.#held.shift()!.arrive();
  }
}

export const line = new Line();
