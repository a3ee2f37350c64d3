/*
 * Takes the WebGL context away through the browser's own extension and gives it back, to check
 * that the picture returns unchanged and that input and the "blind" event behave meanwhile. The
 * ticker is stepped by hand, so frames and seconds pass only when a test says so. The second test
 * uses the stage that the first one started, so the order matters.
 */
import { drawPixels } from "@test/pixels.ts";
import type { WebGLRenderer } from "pixi.js";
import { expect, test, vi } from "vitest";
import { Label } from "./components/label.ts";
import { RichText } from "./components/richText.ts";
import { Node } from "./node.ts";
import { stage } from "./stage.ts";
import { ticker } from "./ticker.ts";

const size = 200;

/**
 * The timeout lets the event's other listeners finish first. Call it right after the loss or
 * restoration, before the event arrives.
 */
const event = (name: string) => new Promise((done) => stage.canvas!.addEventListener(name, () => setTimeout(done)));

test("texts look the same after the browser has taken the WebGL context away and given it back", async () => {
  drawPixels();
  await stage.start({ width: size, height: size, host: document.createElement("div"), background: "#3060a0" });
  ticker.manual = true;
  const { gl } = stage.renderer as WebGLRenderer;
  // Drawing and reading happen in one go, because the browser may clear the drawing buffer once it
  // has shown it.
  const picture = () => {
    ticker.step(16);
    const pixels = new Uint8Array(size * size * 4);
    gl.readPixels(0, 0, size, size, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    return pixels;
  };
  // So many different texts that the last ones lie in the upper texture units.
  for (let i = 0; i < 20; i++) stage.addChild(new Label(10 + i)).pos(40 * (i % 5), 30 * Math.floor(i / 5));
  stage.addChild(new Label("1234567")).pos(0, 130);
  stage.addChild(new RichText("<font color='red'>123456</font>789012")).pos(0, 160);
  const before = picture();

  const context = gl.getExtension("WEBGL_lose_context")!;
  context.loseContext();
  await event("webglcontextlost");
  context.restoreContext();
  await event("webglcontextrestored");
  // Counts differing bytes; comparing the arrays directly could print 160000 values.
  expect(picture().filter((value, i) => value !== before[i]).length).toBe(0);
});

test("while the graphics are gone no tap counts, and after some seconds the game is told", async () => {
  const context = (stage.renderer as WebGLRenderer).gl.getExtension("WEBGL_lose_context")!;
  const canvas = stage.canvas!;
  canvas.style.width = canvas.style.height = `${size}px`;
  // Outside the document the canvas would have no box to aim the taps at.
  document.body.append(canvas.parentElement!);
  const [tapped, blind] = [vi.fn(), vi.fn()];
  const button = stage.addChild(new Node().size(size, size));
  button.onTap(button, tapped);
  stage.subscribe("blind", blind);
  const tap = () => {
    const { x, y } = canvas.getBoundingClientRect();
    for (const type of ["pointerdown", "pointerup"]) {
      canvas.dispatchEvent(new PointerEvent(type, { clientX: x + 9, clientY: y + 9, pointerId: 1, isPrimary: true }));
    }
  };
  context.loseContext();
  await event("webglcontextlost");
  tap();
  const pass = (seconds: number) => {
    for (let i = 0; i < seconds; i++) ticker.step(1000);
  };
  // A page in the background gets them back only when it is looked at again, perhaps after the device has slept.
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  pass(60);
  hidden.mockRestore();
  // One huge step, as after a sleep, must not count as an hour of waiting.
  ticker.step(3_600_000);
  expect(blind).not.toHaveBeenCalled();
  pass(4);
  // Four visible seconds are enough, and the event fires once.
  expect([tapped.mock.calls.length, blind.mock.calls.length]).toEqual([0, 1]);
  context.restoreContext();
  await event("webglcontextrestored");
  tap();
  // Exactly one: the tap made during the loss was dropped, not delivered late.
  expect(tapped).toHaveBeenCalledTimes(1);
});
