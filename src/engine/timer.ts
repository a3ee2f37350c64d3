import { guarded, ticker } from "./ticker.ts";

type Handler = (...args: never[]) => unknown;

interface Call {
  timer: Timer;
  caller: unknown;
  handler: Handler;
  args: readonly unknown[];
  due: number;
  /** Null for a single call, 0 for one at every frame. */
  period: number | null;
}

/** After a stall (a hidden page, a slow frame) at most this much time is caught up. */
const LONGEST_CATCH_UP = 250;
/** Schedules a call for after the current frame. */
const NEXT_FRAME = 0.001;

/** The calls of all timers, the next one first. */
const schedule: Call[] = [];
/** While a handler runs: the time it was due. Timers that it sets count from there, so that chains do not drift. */
let handlerDue: number | null = null;

function insert(call: Call): void {
  schedule.splice(schedule.findLastIndex((it) => it.due <= call.due) + 1, 0, call);
}

function dropCalls(matches: (call: Call) => boolean): void {
  for (let i = schedule.length - 1; i >= 0; i--) if (matches(schedule[i]!)) schedule.splice(i, 1);
}

function runDueCalls(): void {
  const now = ticker.now;
  for (let call = schedule[0]; call && call.due <= now; call = schedule[0]) {
    schedule.shift();
    const { caller, handler, args, period } = call;
    const due = Math.max(call.due, now - LONGEST_CATCH_UP);
    if (period !== null) {
      call.due = period === 0 ? now + NEXT_FRAME : due + period;
      insert(call);
    }
    handlerDue = period === 0 ? now : due;
    guarded(() => handler.call(caller, ...(args as never[])));
    handlerDue = null;
  }
}

/**
 * Calls handlers later, once or repeatedly, whether or not their caller is on the stage. A call is identified by its
 * caller and handler: scheduling it again replaces it, unless `cover` is false.
 * Periods shorter than a frame tick several times in it; after a long stall a call ticks only once.
 */
export class Timer {
  /** Calls every `ms` milliseconds, first after one full period. */
  loop(ms: number, caller: unknown, handler: Handler, args: readonly unknown[] = [], cover = true): void {
    this.#arm(ms, true, caller, handler, args, cover);
  }

  once(ms: number, caller: unknown, handler: Handler, args: readonly unknown[] = [], cover = true): void {
    this.#arm(ms, false, caller, handler, args, cover);
  }

  frameLoop(caller: unknown, handler: Handler, args: readonly unknown[] = [], cover = true): void {
    this.#arm(0, true, caller, handler, args, cover);
  }

  frameOnce(caller: unknown, handler: Handler, args: readonly unknown[] = [], cover = true): void {
    this.#arm(0, false, caller, handler, args, cover);
  }

  has(caller: unknown, handler: Handler): boolean {
    return schedule.some((it) => it.timer === this && it.caller === caller && it.handler === handler);
  }

  clear(caller: unknown, handler: Handler): void {
    dropCalls((it) => it.timer === this && it.caller === caller && it.handler === handler);
  }

  clearAll(caller: unknown): void {
    dropCalls((it) => it.timer === this && it.caller === caller);
  }

  /** Cancels a destroyed caller's calls on every timer. */
  static forget(caller: unknown): void {
    dropCalls((it) => it.caller === caller);
  }

  #arm(ms: number, again: boolean, caller: unknown, handler: Handler, args: readonly unknown[], cover: boolean): void {
    if (cover) this.clear(caller, handler);
    // A delay that is too short or not a number waits for the next frame.
    const delay = ms >= 1 ? ms : 0;
    const due = delay === 0 ? ticker.now + NEXT_FRAME : (handlerDue ?? ticker.now) + delay;
    insert({ timer: this, caller, handler, args, due, period: again ? delay : null });
  }
}

/** The timer that everybody shares. */
export const timer = new Timer();

ticker.add(runDueCalls);
