import { stage, ticker } from "@engine";
import type { Point } from "./nodes.ts";
import { priceWatch } from "./priceWatch.ts";

// The page's own pointer events, so that a touch takes the same way as a player's.

function send(type: string, { x, y }: Point): void {
  const canvas = stage.canvas!;
  const box = canvas.getBoundingClientRect();
  const place = { clientX: box.x + (x * box.width) / stage.width, clientY: box.y + (y * box.height) / stage.height };
  canvas.dispatchEvent(new PointerEvent(type, { ...place, isPrimary: true, bubbles: true }));
}

/** Lets the finger rest and the player look for a second, while the game's time stands still. */
export function rest(): void {
  ticker.watchTime += 1000;
}

export function press(point: Point): void {
  priceWatch.pressed(point);
  send("pointerdown", point);
}

export const move = (point: Point): void => send("pointermove", point);
export const release = (point: Point): void => send("pointerup", point);

/** Taps an element of the page, such as a marker on the map. Tells what covers it, if anything does. */
export function tapElement(element: Element): Element | null {
  const box = element.getBoundingClientRect();
  const place = { clientX: box.x + box.width / 2, clientY: box.y + box.height / 2, isPrimary: true, bubbles: true };
  const top = document.elementFromPoint(place.clientX, place.clientY) ?? document.documentElement;
  if (!element.contains(top)) return top;
  priceWatch.pressedElement(element);
  for (const type of ["pointerdown", "mousedown", "pointerup", "mouseup", "click"]) {
    top.dispatchEvent(new PointerEvent(type, place));
  }
  return null;
}
