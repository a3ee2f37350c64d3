/*
 * Plays animations against a stubbed network and a ticker moved by hand, so that frames, labels
 * and the end fall on exact steps. The tests share one log, and each gets a new animation that
 * writes its events there. What was loaded or defined under a name is not reset between them.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { frameSets } from "../animationFrames.ts";
import { loader } from "../loader.ts";
import { ticker } from "../ticker.ts";
import { FrameAnimation } from "./frameAnimation.ts";

const log: string[] = [];
let animation: FrameAnimation;

/** Atlases "1" and "2" have three frames each, packed out of order; there is no other. */
beforeAll(() => {
  ticker.manual = true;
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("fetch", async (url: string) => {
    const id = /animation\/([12])\.atlas/.exec(url)?.[1];
    // Sorted as text, 10 would come before 2, so the order expected below shows that the numbers
    // count.
    const frames = [10, 2, 1].map((n) => [`animation/${id}/${n}.png`, { p: 0, x: 0, y: 0, w: n, h: 5 }]);
    const atlas = JSON.stringify({ pages: ["x.png"], frames: Object.fromEntries(frames) });
    return url.endsWith(".png") ? new Response("") : new Response(id ? atlas : "", { status: id ? 200 : 404 });
  });
});
afterAll(() => {
  ticker.manual = false;
  vi.unstubAllGlobals();
});
beforeEach(() => {
  log.length = 0;
  animation = new FrameAnimation();
  animation.subscribe("complete", () => log.push("complete"));
  // The frame is already set when a label is told, so the listener can read it.
  animation.subscribe("label", (label: string) => log.push(`${label} at ${animation.frame}`));
});
afterEach(() => animation.destroy());

test("plays an atlas in the order of its numbers, once or looping, and tells labels and the end", async () => {
  expect(await animation.load("res/atlas/animation/1.atlas", "one")).toBe(true);
  expect(frameSets.get("one")).toEqual(["animation/1/1.png", "animation/1/2.png", "animation/1/10.png"]);
  animation.addLabel(1, "hit");
  animation.addLabel(2, "off");
  animation.removeLabel("off");
  animation.interval = 100;
  animation.play(0, false);
  ticker.step(100);
  expect(log).toEqual(["hit at 1"]);
  // This reaches the last frame, which stays for a full interval; the end comes with the third
  // step.
  ticker.step(100);
  expect(animation.isPlaying).toBe(true);
  ticker.step(100);
  expect(log).toEqual(["hit at 1", "complete"]);
  expect([animation.frame, animation.isPlaying]).toEqual([2, false]);

  // Looping is the default, so the step after the last frame leads to 0.
  animation.play(2);
  ticker.step(100);
  expect(animation.frame).toBe(0);
});

test("starts when its pictures have come, and still ends when there are none", async () => {
  frameSets.define("late", ["animation/2/1.png", "animation/2/10.png"]);
  frameSets.define("none", ["animation/3/1.png"]);
  animation.play(0, true, "late");
  // No timer runs while pictures are loading, so these 500 ms move nothing on.
  ticker.step(500);
  expect(animation.hasFrames).toBe(false);
  await vi.waitFor(() => expect(animation.hasFrames).toBe(true));
  ticker.step(83);
  expect(animation.frame).toBe(1);

  animation.play(0, false, "none");
  await vi.waitFor(() => {
    // The timer starts only after loading has failed, at an unknown moment, hence a step in every
    // try.
    ticker.step(83);
    expect(log).toEqual(["complete"]);
  });
});

test("a late atlas does not replace a newer one", async () => {
  loader.release("res/atlas/animation/1.atlas");
  const first = animation.load("res/atlas/animation/1.atlas", "one");
  // Each load first puts in a new empty list; the first call finds its own list replaced and gives
  // up.
  const second = animation.load("res/atlas/animation/2.atlas", "two");
  expect(await Promise.all([first, second])).toEqual([false, true]);
  expect(animation.pictures[0]).toBe("animation/2/1.png");
  expect(await animation.load("res/atlas/animation/9.atlas")).toBe(false);
});
