/*
 * Steps the engine's ticker by hand, so that seconds and delays pass without waiting, and compares
 * the order in which handlers wrote to a log. The manager is one shared instance, so handlers left
 * registered outlast their test.
 */
import { Node, ticker, timer } from "@engine";
import { afterEach, beforeEach, expect, test } from "vitest";
import { UpdateManager } from "./UpdateManager.ts";

const manager = UpdateManager.instance;
let log: unknown[] = [];
const note = (value: unknown) => log.push(value);

beforeEach(() => {
  log = [];
  ticker.manual = true;
});
afterEach(() => {
  ticker.manual = false;
});

test("every second all handlers run, the last one first, and a name takes back its first", () => {
  for (const [name, value] of Object.entries({ a: 1, b: 2 })) manager.addTimerHandler(name, null, () => note(value));
  manager.addTimerHandler("a", null, () => note(3));
  manager.startUpdate();
  ticker.step(1001);
  manager.removeTimerHandler("a");
  ticker.step(1001);
  manager.stopUpdate();
  ticker.step(1001);
  // Registered as 1, 2, 3 and run backwards; removing "a" drops the 1, and the step after
  // stopUpdate adds nothing.
  expect(log).toEqual([3, 2, 1, 3, 2]);
});

test("a delayed call is replaced, runs beside, is taken back, and dies with its node", () => {
  const node = new Node();
  manager.delayCall(node, note, 100, "first");
  ticker.step(60);
  manager.delayCall(node, note, 100, "second");
  manager.delayCall(node, note, 100, "beside", false);
  ticker.step(60);
  // At 120 ms the first call, due at 100, would have run; its replacement is due at 160.
  expect(log).toEqual([]);
  ticker.step(60);
  expect(log).toEqual(["second", "beside"]);
  timer.once(100, node, note, ["armed elsewhere"]);
  manager.delayCall(node, note, 100, "taken back");
  // Same node and handler as the call on the engine's timer, which has to survive this.
  manager.removeDelayCall(node, note);
  ticker.step(101);
  manager.delayCall(node, note, 100, "too late");
  node.destroy();
  ticker.step(101);
  expect(log).toEqual(["second", "beside", "armed elsewhere"]);
});
