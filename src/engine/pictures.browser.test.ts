/*
 * Shows large one-colour pictures one after another and checks that the memory counted for them
 * stays bounded. The red value of a pixel read back from the screen tells which picture was drawn,
 * also after a closed one returns to the stage.
 */
import { drawPixels } from "@test/pixels.ts";
import type { WebGLRenderer } from "pixi.js";
import { expect, test, vi } from "vitest";
import { Image } from "./components/image.ts";
import { loader } from "./loader.ts";
import { pictures } from "./pictures.ts";
import { stage } from "./stage.ts";
import { ticker } from "./ticker.ts";

/** A picture of one colour that takes 16 MB when it is decoded. */
async function show(red: number): Promise<Image> {
  const canvas = new OffscreenCanvas(2000, 2000);
  const context = canvas.getContext("2d")!;
  context.fillStyle = `rgb(${red} 0 0)`;
  context.fillRect(0, 0, 2000, 2000);
  const url = URL.createObjectURL(await canvas.convertToBlob());
  await loader.load({ url, type: "image" });
  return stage.addChild(new Image(url));
}

function redOnScreen(): number {
  const { gl } = stage.renderer as WebGLRenderer;
  const pixel = new Uint8Array(4);
  gl.readPixels(1, 1, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  return pixel[0]!;
}

test("pictures that nothing shows are released, and are back before they are drawn again", async () => {
  drawPixels();
  await stage.start({ width: 8, height: 8, host: document.createElement("div") });
  ticker.manual = true;
  const below = await show(5);
  const closed: Image[] = [];
  for (let i = 1; i <= 12; i++) {
    const image = await show(i * 10);
    ticker.step(600);
    // Nine pictures of 16 MB fit below this limit; all 13 would take 208 MB.
    expect(pictures.bytes).toBeLessThan(150e6);
    image.removeSelf();
    closed.push(image);
  }
  ticker.step(11_000);
  // 64 MB is four pictures, and the one still on the stage, with red 5, must be drawn as before.
  expect([pictures.bytes, redOnScreen()]).toEqual([64e6, 5]);

  below.visible = false;
  const drawn: number[] = [];
  const render = stage.render.bind(stage);
  // Records the pixel after every render, so a frame drawn before the picture is back would add a
  // value other than 10.
  vi.spyOn(stage, "render").mockImplementation(() => {
    render();
    drawn.push(redOnScreen());
  });
  stage.addChild(closed[0]!);
  // Steps the ticker again on each retry until something has been rendered.
  await vi.waitFor(() => {
    ticker.step(16);
    expect(drawn).not.toEqual([]);
  });
  expect([drawn, closed[0]!.width]).toEqual([[10], 1000]);
});
