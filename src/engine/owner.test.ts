/*
 * Runs the same scenarios against two kinds of owner, a view and a part of it, then tests plain
 * owners. Moving the view on and off the shared root pauses and resumes what they own, and
 * stepping the ticker by hand drives their timers. Handlers report to one shared mock.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { EventDispatcher } from "./events.ts";
import { Node } from "./node.ts";
import { Owner } from "./owner.ts";
import { ticker } from "./ticker.ts";
import type { PointerInfo } from "./touch.ts";
import { ViewPart } from "./viewPart.ts";

class Root extends Node {
  constructor() {
    super();
    this.enterStage();
  }
}

ticker.manual = true;
const root = new Root();
const told = vi.fn();
let model: EventDispatcher<{ won: [score: number]; lost: [] }>;
let view: Node;

function pass(ms: number): void {
  for (let i = 0; i < ms; i += 50) ticker.step(50);
}

// The reset also drops an implementation that a test gave the mock, which would otherwise run in
// the next one.
beforeEach(() => {
  root.destroyChildren();
  told.mockReset();
  model = new EventDispatcher();
  view = new Node();
});

// Functions, because the table is built before beforeEach first assigns the view.
describe.each<[string, () => Owner]>([
  ["a view", () => view],
  ["a part of a view", () => new ViewPart(view)],
])("%s", (_, makeOwner) => {
  test("listens while it is on the stage, and is not held by the source otherwise", () => {
    const owner = makeOwner();
    owner.listen(model, "won", told);
    owner.listen(model, "won", told);
    // The index is the score sent after each step. Only 1 and 3 find the view on the stage, and
    // they arrive once each because the second listen replaced the first.
    for (const [score, step] of [
      () => {},
      () => root.addChild(view),
      () => view.removeSelf(),
      () => root.addChild(view),
      () => view.destroy(),
    ].entries()) {
      step();
      expect(model.dispatchEvent("won", score)).toBe(view.onStage);
    }
    expect(told.mock.calls).toEqual([[1], [3]]);
    expect(told.mock.contexts[0]).toBe(owner);
  });

  test("hears its own nodes off the stage too", () => {
    const child = view.addChild(new Node());
    const owner = makeOwner();
    owner.listenOnce(view, "added", () => told("added"));
    owner.listen(child, "undisplay", () => told("undisplay"));
    root.addChild(view).removeSelf();
    root.addChild(view);
    expect(told.mock.calls).toEqual([["added"], ["undisplay"]]);
  });

  test("catches up with what it watches, also when that takes it off the stage", () => {
    makeOwner().watch(model, ["won", "lost"], told);
    root.addChild(view);
    model.dispatchEvent("lost");
    expect(told).toHaveBeenCalledTimes(2);
    view.removeSelf();
    // The redraw now removes the view while the watch is still starting, so the subscriptions just
    // made must end at once.
    told.mockImplementation(() => view.removeSelf());
    root.addChild(view);
    expect([told.mock.calls.length, model.hasEventListener("won")]).toEqual([3, false]);
  });

  test("on leaving, rests its repeated calls, cancels its single ones and skips its tweens", () => {
    const owner = makeOwner();
    owner.every(200, () => told("every"));
    owner.after(100, () => told("early"));
    owner.after(400, () => told("late"));
    pass(1000);
    root.addChild(view);
    owner.tween(view, { x: 100 }, 1000, { complete: told });
    pass(250);
    view.removeSelf();
    expect(view.x).toBe(100);
    pass(1000);
    root.addChild(view);
    // Two periods of 200 fit into 450 ms, after the one in the 250 ms before leaving. The call due
    // at 400 was cancelled on leaving.
    pass(450);
    expect(told.mock.calls.flat()).toEqual(["early", "every", "every", "every"]);
  });
});

test("a handler that is given again waits anew, may arm itself, and can be taken off", () => {
  const owner = new Owner();
  told.mockImplementation(() => owner.after(200, told));
  owner.after(200, told);
  pass(150);
  // The wait restarts at 150, so calls come at 350 and 550, not at 200, 400 and 600. The next, due
  // at 750, is taken off at 600.
  owner.after(200, told);
  pass(450);
  owner.off(told);
  pass(450);
  expect(told).toHaveBeenCalledTimes(2);
});

test("a new tap handler replaces the one of the same owner alone", () => {
  const [first, second] = [new Owner(), new Owner()];
  first.onTap(view, () => told("old"));
  second.onTap(view, () => told("other"));
  // Replacing subscribes anew, so this handler runs after the other owner's.
  first.onTap(view, () => told("new"));
  view.dispatchEvent("click", {} as PointerInfo);
  expect(told.mock.calls.flat()).toEqual(["other", "new"]);
});

test("a listener that is ended during an event is not called by it", () => {
  const owner = new Owner();
  // Subscribed before the owner listens, so that it runs first.
  model.subscribe("lost", () => owner.releaseOwned());
  owner.listen(model, "lost", told);
  model.dispatchEvent("lost");
  expect(told).not.toHaveBeenCalled();
});
