/*
 * Sends synthetic pointer events to a real stage and counts the taps that reach its nodes. One
 * host, stage and button serve all tests, and only the counter is reset between them, so the
 * height of 900 pixels set by the second test still holds in the third.
 */
import { afterEach, beforeAll, expect, test } from "vitest";
import { Node } from "./node.ts";
import { stage } from "./stage.ts";
import { ticker } from "./ticker.ts";

const host = document.createElement("div");
let taps = 0;

beforeAll(async () => {
  host.style.cssText = "position: relative; height: 600px";
  document.body.append(host);
  await stage.start({ width: 640, height: 1136, host });
  const button = stage.addChild(new Node());
  button.size(100, 100);
  button.pos(270, 1000);
  button.onTap(button, () => taps++);
  look();
});
afterEach(() => {
  taps = 0;
});

/** Nobody taps on what he has not seen yet. */
function look(): void {
  ticker.watchTime += 1000;
}

/** A finger touches or leaves the button; the first one on the page is number 1. */
function send(type: string, pointerId: number, place = placeOnPage()): void {
  const [clientX, clientY] = place;
  const isPrimary = pointerId === 1;
  stage.canvas!.dispatchEvent(new PointerEvent(type, { pointerId, isPrimary, clientX, clientY, bubbles: true }));
}

function placeOnPage(): [number, number] {
  const box = stage.canvas!.getBoundingClientRect();
  // The button spans 270 to 370 across and 1000 to 1100 down, so its centre is half the stage's
  // width and 1050 of its 1136 units of height, at whatever scale the canvas has.
  return [box.x + box.width / 2, box.y + (box.height * 1050) / 1136];
}

test("taps count while a thumb rests beside the stage, and one finger at a time", () => {
  for (const type of ["pointerdown", "pointerup"]) send(type, 2);
  expect(taps).toBe(1);
  send("pointerdown", 2);
  for (const type of ["pointerdown", "pointerup"]) send(type, 3);
  expect(taps).toBe(1);
  send("pointerup", 2);
  expect(taps).toBe(2);
});

test("a press that closes the keyboard hits what was under the finger", async () => {
  const place = placeOnPage();
  send("pointerdown", 1, place);
  host.style.height = "900px";
  // Leaves time for the ResizeObserver to report the new height. The stage puts off fitting while
  // the finger is down, so the old place still hits the button, and the canvas grows only after
  // the release.
  await new Promise((done) => setTimeout(done, 100));
  send("pointerup", 1, place);
  expect(taps).toBe(1);
  expect(stage.canvas!.clientHeight).toBeGreaterThan(700);
});

test("beside the stage only a tap counts, and only on what fills it", () => {
  const backdrop = stage.addChild(new Node());
  backdrop.size(640, 1136);
  backdrop.onTap(backdrop, () => taps++);
  look();
  const field = document.body.appendChild(document.createElement("input"));
  const beside = (type: string, clientX: number, target: Element = host): void => {
    target.dispatchEvent(
      new PointerEvent(type, { pointerId: 1, isPrimary: true, clientX, clientY: 300, bubbles: true }),
    );
  };
  const tapped = (from: number, to: number, pressed?: Element): number => {
    taps = 0;
    beside("pointerdown", from, pressed);
    beside("pointerup", to);
    return taps;
  };
  // In turn: a tap on the margin, which is moved to the nearest edge of the stage and hits the
  // backdrop; a swipe, too long for a tap; and a press that began on the text field instead of the
  // host.
  expect([tapped(5, 5), tapped(5, 300), tapped(5, 5, field)]).toEqual([1, 0, 0]);
  field.focus();
  expect(tapped(5, 5)).toBe(0);
  field.remove();
  backdrop.destroy();
  expect(tapped(5, 5)).toBe(0);
});
