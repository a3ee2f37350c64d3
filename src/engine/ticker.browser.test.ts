/*
 * Watches the shared ticker run on the browser's real frames and intervals, judging its pace by
 * the deltas that one handler collects. What a test changes is put back afterwards, since both use
 * the same ticker.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ticker } from "./ticker.ts";

let frames: number[] = [];
const note = () => frames.push(ticker.delta);

afterEach(() => {
  ticker.remove(note);
  ticker.draw = null;
  ticker.frameRate = "fast";
  // Uncovers the browser's own property again; the event then makes the ticker choose its drive
  // anew.
  Reflect.deleteProperty(document, "hidden");
  document.dispatchEvent(new Event("visibilitychange"));
});

function pause(ms: number): Promise<void> {
  return new Promise((done) => setTimeout(done, ms));
}

test("goes on slowly and without drawing while the page is hidden", async () => {
  ticker.add(note);
  ticker.draw = vi.fn();
  await vi.waitFor(() => expect(ticker.draw).toHaveBeenCalled());

  Object.defineProperty(document, "hidden", { value: true, configurable: true });
  document.dispatchEvent(new Event("visibilitychange"));
  frames = [];
  vi.mocked(ticker.draw).mockClear();
  // Time for one beat of 1000 ms; at 60 frames a second there would be 78.
  await pause(1300);
  await vi.waitFor(() => expect(frames.length).toBeGreaterThan(0));
  expect(frames.length).toBeLessThan(3);
  expect(ticker.draw).not.toHaveBeenCalled();
});

test("saves frames while nobody touches the page, but not under the finger", async () => {
  document.dispatchEvent(new Event("pointerdown"));
  ticker.frameRate = "mouse";
  ticker.add(note);
  await pause(2200);
  frames = [];
  await vi.waitFor(() => expect(frames.length).toBeGreaterThan(2));
  expect(Math.min(...frames)).toBeGreaterThanOrEqual(30);

  document.dispatchEvent(new Event("pointerdown"));
  frames = [];
  // The minimum of no frames is Infinity, so this waits for one.
  await vi.waitFor(() => expect(Math.min(...frames)).toBeLessThan(30));
});
