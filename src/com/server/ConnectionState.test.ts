/*
 * Takes a `ConnectionState` through losses, failed attempts and endings, with the clock moved by
 * hand and the hooks replaced by mocks. `beforeEach` brings it to "playing" through the same calls
 * as a sign-in, and the tests then count reconnections and alerts. `reconnects` and `closeAlert`
 * live for the whole file, so their calls are cleared after each test.
 */
import { hooks } from "@com/config/hooks.ts";
import { ticker } from "@engine";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ConnectionState } from "./ConnectionState.ts";

let connection: ConnectionState;
const reconnects = vi.fn();
const closeAlert = vi.fn();
/**
 * The hook is called only when the cover changes, so its last call is the present state, and no
 * call means uncovered.
 */
const isCovered = () => vi.mocked(hooks.busy).mock.lastCall?.[0] ?? false;
/** Presses the button of the alert that was shown last. */
const confirm = () => vi.mocked(hooks.alert).mock.lastCall![2]();

beforeEach(() => {
  ticker.manual = true;
  Object.assign(hooks, { busy: vi.fn(), alert: vi.fn(() => closeAlert), mustReload: () => false });
  connection = new ConnectionState();
  connection.subscribe("reconnect", reconnects);
  connection.signIn();
  connection.entered();
  connection.complete();
});
afterEach(() => {
  connection.releaseOwned();
  ticker.manual = false;
  vi.clearAllMocks();
});

test("one recovery runs at a time, whatever reports the loss", () => {
  expect(isCovered()).toBe(false);
  connection.lost();
  connection.lost();
  ticker.step(500);
  connection.lost();
  expect(reconnects).toHaveBeenCalledTimes(1);
  expect([isCovered(), connection.takesRequests]).toEqual([true, false]);
  connection.entered();
  // The first lists are lost, too.
  connection.lost();
  // A loss while entering counts as a failed entry, and the first of these still waits 500 ms.
  ticker.step(500);
  expect(reconnects).toHaveBeenCalledTimes(2);
  connection.entered();
  connection.complete();
  expect([isCovered(), connection.takesRequests]).toEqual([false, true]);
});

test("an outage shows one alert, which closes when the line is back, whenever it is confirmed", () => {
  const confirmed = vi.fn();
  connection.lost();
  ticker.step(500);
  for (let i = 0; i < 3; i++) {
    connection.unreachable(confirmed);
    expect(isCovered()).toBe(false);
    ticker.step(5000);
  }
  // The loss brings one reconnection after 500 ms, and the three pauses of 5000 ms bring one each,
  // which makes four. The first alert is still open, so the later reports add none.
  expect([reconnects, vi.mocked(hooks.alert)].map((it) => it.mock.calls.length)).toEqual([4, 1]);
  // An attempt is under way behind the alert: the button starts no second one.
  confirm();
  expect([reconnects.mock.calls.length, isCovered()]).toEqual([4, true]);
  connection.unreachable(confirmed);
  // Between two attempts it begins the next at once.
  confirm();
  // The button's attempt replaces the one that was pending, so a full pause later there must be no
  // sixth.
  ticker.step(5000);
  expect([reconnects.mock.calls.length, isCovered()]).toEqual([5, true]);
  expect(closeAlert).not.toHaveBeenCalled();
  connection.unreachable(confirmed);
  ticker.step(5000);
  connection.entered();
  connection.complete();
  expect([closeAlert.mock.calls.length, isCovered(), connection.now]).toEqual([1, false, "playing"]);
  // Two of the three alerts were confirmed; `entered` closed the third itself.
  expect(confirmed).toHaveBeenCalledTimes(2);
});

test("what no new connection can resume ends with one alert, and nothing follows it", () => {
  hooks.mustReload = () => true;
  connection.lost();
  connection.lost();
  connection.end("", "", () => {});
  ticker.step(60_000);
  expect([reconnects, vi.mocked(hooks.alert)].map((it) => it.mock.calls.length)).toEqual([0, 1]);
  expect([isCovered(), connection.now]).toEqual([false, "ended"]);
});

test("the alert at the end stays until the page is reloaded", () => {
  const logOut = vi.fn();
  connection.end("", "", logOut);
  // A store may refuse, or the player may think better of it there.
  confirm();
  confirm();
  // Each press runs `logOut` and shows the alert again: the first showing and two more make three.
  expect([logOut, vi.mocked(hooks.alert)].map((it) => it.mock.calls.length)).toEqual([2, 3]);
});

test("a sign-in that stops leaves the screen free, one during a recovery is tried again", () => {
  connection = new ConnectionState();
  connection.subscribe("reconnect", reconnects);
  connection.signIn();
  expect(isCovered()).toBe(true);
  connection.signInStopped();
  expect([isCovered(), connection.now]).toEqual([false, "signedOut"]);
  connection.signIn();
  connection.entered();
  connection.lost();
  // A server that has just been started lets nobody in for a while. Once it does, nobody waits much longer.
  const pauses: number[] = [];
  while (connection.now !== "ended") {
    let pause = 0;
    for (const before = reconnects.mock.calls.length; reconnects.mock.calls.length === before; pause += 500) {
      ticker.step(500);
    }
    pauses.push(pause);
    connection.signInStopped();
  }
  // The pause doubles with each failed entry and would be 8000 at the fifth, but is capped at
  // 5000. Attempts go on until a failure comes 45,000 ms or more after the first: the pauses add
  // up to 42,500 after eleven and 47,500 after twelve, where the state becomes "ended".
  expect(pauses.slice(0, 5)).toEqual([500, 1000, 2000, 4000, 5000]);
  expect(Math.max(...pauses)).toBe(5000);
  expect(isCovered()).toBe(false);
});
