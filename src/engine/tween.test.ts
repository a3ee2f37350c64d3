/*
 * Steps the ticker by hand and checks where tweens have moved their objects, so that each expected
 * number follows from the milliseconds passed. The tests never set the time back; a tween counts
 * from the ticker's time at its creation, so only the steps within a test matter. Completions
 * write to one shared log, which a test that reads it empties first.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { backOut, type EaseName, ease as eases } from "./ease.ts";
import { ticker } from "./ticker.ts";
import { Tween } from "./tween.ts";

let log: string[] = [];
/**
 * Gives back a function, so that the text is logged when the tween completes and not when its
 * options are written.
 */
const note = (text: string) => () => log.push(text);

beforeAll(() => {
  ticker.manual = true;
});
afterAll(() => {
  ticker.manual = false;
});

test("starts from where the object stands after the delay", () => {
  log = [];
  const it = { x: 0, alpha: 1 };
  Tween.to(it, { x: 100 }, 100, { delay: 50, complete: note("done") });
  // Still within the delay: the start is recorded when the movement begins, so it will be 20 and
  // not 0.
  it.x = 20;
  ticker.step(50);
  expect(it.x).toBeCloseTo(20);
  ticker.step(50);
  // Half of the 100 ms have passed since the delay: 20 + (100 - 20) * 0.5 = 60.
  expect(it.x).toBeCloseTo(60);
  ticker.step(500);
  expect(it).toEqual({ x: 100, alpha: 1 });
  expect(log).toEqual(["done"]);
});

test("from given values: they count at once, the way back ends at the old ones", () => {
  const it = { x: 7, right: null };
  Tween.from(it, { x: 100 }, 100, { delay: 100 });
  expect(it.x).toBe(100);
  ticker.step(150);
  // 50 ms after the delay it is half-way back: 100 + (7 - 100) * 0.5 = 53.5.
  expect(it.x).toBeCloseTo(53.5);
  ticker.step(50);
  expect(it.x).toBe(7);
});

test("on a shared property the newer tween wins for good; the older still ends", () => {
  log = [];
  const it = { x: 0, y: 0 };
  Tween.to(it, { x: 100, y: 100 }, 100, { complete: note("old") });
  ticker.step(50);
  // It begins at x = 50 and takes x away from the older tween, which keeps only y. 10 ms later x
  // is 50 - 50 * 0.5 = 25, and y is 60.
  Tween.to(it, { x: 0 }, 20, { complete: note("new") });
  ticker.step(10);
  expect(it).toEqual({ x: 25, y: 60 });
  ticker.step(20);
  // The step before ended the newer tween, with the older at 80 of its 100 ms; this one ends the
  // older.
  ticker.step(20);
  expect(it).toEqual({ x: 0, y: 100 });
  expect(log).toEqual(["new", "old"]);
});

test("a stopped tween stays where it is and never calls back", () => {
  log = [];
  const it = { x: 0 };
  const first = Tween.to(it, { x: 100 }, 100, { complete: note("first") });
  ticker.step(50);
  first.stop();
  Tween.to(it, { x: 100 }, 100, { complete: note("second") });
  // One ends in the frame in which its completion stops the other.
  Tween.to({ x: 0 }, { x: 1 }, 10, { complete: () => Tween.clearAll(it) });
  // The second tween moves first, from 50 to 50 + 50 * 0.1 = 55, and is then stopped by the
  // completion of the short one.
  ticker.step(10);
  ticker.step(500);
  expect(it.x).toBeCloseTo(55);
  expect(log).toEqual([]);
});

test("0 ms count at once, and a chain goes on from a completion", () => {
  log = [];
  const it = { x: 0 };
  Tween.to(it, { x: 5 }, 0, {
    complete: () => {
      log.push("first");
      Tween.to(it, { x: 15 }, 100, { complete: note("second") });
    },
  });
  expect(it.x).toBeCloseTo(5);
  expect(log).toEqual([]);
  // The completion runs in this frame, and the tween it starts counts from here but first moves in
  // the next. So 50 ms later x is 5 + 10 * 0.5 = 10.
  ticker.step(16);
  ticker.step(50);
  expect(it.x).toBe(10);
  ticker.step(50);
  expect(log).toEqual(["first", "second"]);
});

test("every ease runs from begin to end", () => {
  for (const name of Object.keys(eases) as EaseName[]) {
    const ease = eases[name];
    // The arguments are elapsed time, begin, change and duration, so the end is 10 + 20 = 30.
    expect(ease(0, 10, 20, 300), name).toBeCloseTo(10, 6);
    expect(ease(300, 10, 20, 300), name).toBeCloseTo(30, 6);
    const half = ease(150, 0, 1, 300);
    // Names in InOut also end in Out, so they must be tested first.
    if (name.endsWith("InOut") || name === "linear") expect(half, name).toBeCloseTo(0.5, 6);
    else if (name.endsWith("Out")) expect(half, name).toBeGreaterThan(0.5);
    else expect(half, name).toBeLessThan(0.5);
  }
  const peak = Math.max(...Array.from({ length: 100 }, (_, i) => eases.backOut(i, 0, 1, 100)));
  expect(peak).toBeCloseTo(1.1, 2);
  // A larger fifth argument overshoots further: half-way it is already beyond 1.4, where the
  // default peaks at about 1.1.
  expect(backOut(50, 0, 1, 100, 5.00158)).toBeGreaterThan(1.4);
});
