/*
 * Checks when calls run, on a clock that moves only in `ticker.step`, so no test waits for real
 * time. Each step runs the calls that are due, and `note` logs them in order. All tests share one
 * schedule, which is cleared by their common caller.
 */
import { afterEach, beforeAll, expect, test } from "vitest";
import { ticker } from "./ticker.ts";
import { Timer, timer } from "./timer.ts";

const caller = {};
let log: unknown[] = [];
const note = (...args: unknown[]) => log.push(...args);

beforeAll(() => {
  ticker.manual = true;
});
afterEach(() => {
  timer.clearAll(caller);
  log = [];
});

test("a loop first ticks after a full period and stops from inside its handler", () => {
  const tick = () => {
    note("tick");
    if (log.length === 2) timer.clear(caller, tick);
  };
  timer.loop(1000, caller, tick);
  ticker.step(990);
  expect(log).toEqual([]);
  // Without the clear, these 4800 ms would bring five ticks. A loop is scheduled again before its
  // handler runs, so the handler can cancel it.
  for (let i = 0; i < 300; i++) ticker.step(16);
  expect(log).toEqual(["tick", "tick"]);
});

test("arming the same call again replaces it, unless it is to run beside", () => {
  timer.once(100, caller, note, ["first"]);
  timer.once(200, caller, note, ["second"]);
  timer.once(200, caller, note, ["beside"], false);
  ticker.step(100);
  expect(log).toEqual([]);
  ticker.step(100);
  expect(log).toEqual(["second", "beside"]);
});

test("timers are separate", () => {
  const other = new Timer();
  other.once(10, caller, note, ["other"]);
  timer.once(10, caller, note, ["shared"]);
  timer.clear(caller, note);
  ticker.step(10);
  expect(log).toEqual(["other"]);
});

test("short periods and chains follow the clock, in the order of time", () => {
  timer.loop(10, caller, note, ["loop"]);
  let links = 0;
  const chain = () => {
    links++;
    timer.once(15, caller, chain);
  };
  timer.once(15, caller, chain);
  // One second holds 100 loop periods and 66 links of 15 ms. Links counted from the frame instead
  // of their due time would reach only 60.
  for (let i = 0; i < 60; i++) ticker.step(1000 / 60);
  expect(log.length).toBeGreaterThanOrEqual(99);
  expect(links).toBeGreaterThanOrEqual(65);
});

test("a long stall is not made up for", () => {
  let links = 0;
  const chain = () => {
    links++;
    timer.once(10, caller, chain);
  };
  timer.loop(1000, caller, note, ["second"]);
  timer.once(10, caller, chain);
  // Both calls count from 250 ms before the end: the loop is next due after it, and the chain fits
  // 26 links, from 59,750 to 60,000.
  ticker.step(60_000);
  expect(log).toEqual(["second"]);
  expect(links).toBeLessThanOrEqual(26);
});

test("calls without a delay wait for the next frame, and so does what is no number", () => {
  const again = () => {
    note("again");
    timer.once(0, caller, again);
  };
  timer.once(0, caller, again);
  timer.frameLoop(caller, note, ["frame"]);
  timer.once(Number.NaN, caller, () => note("once"));
  // What a handler arms without a delay is due just after this frame, so even 200 ms run it once.
  ticker.step(200);
  expect(log).toEqual(["again", "frame", "once"]);
  ticker.step(16);
  expect(log).toEqual(["again", "frame", "once", "again", "frame"]);
});
