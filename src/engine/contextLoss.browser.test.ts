import { drawPixels } from "@test/pixels.ts";
import type { WebGLRenderer } from "pixi.js";
import { expect, test } from "vitest";
import { Label } from "./components/label.ts";
import { RichText } from "./components/richText.ts";
import { stage } from "./stage.ts";
import { ticker } from "./ticker.ts";

const size = 200;

test("texts look the same after the browser has taken the WebGL context away and given it back", async () => {
  drawPixels();
  await stage.start({ width: size, height: size, host: document.createElement("div"), background: "#3060a0" });
  ticker.manual = true;
  const { gl } = stage.renderer as WebGLRenderer;
  const picture = () => {
    ticker.step(16);
    const pixels = new Uint8Array(size * size * 4);
    gl.readPixels(0, 0, size, size, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    return pixels;
  };
  const texts = ["12", "12", "345", "678", "9"].map((text) => new Label(text));
  for (const [i, text] of [...texts, new RichText("<font color='red'>0</font>1")].entries()) {
    stage.addChild(text).pos(10, 30 * i);
  }
  const [, twin, changing, hidden] = texts as [Label, Label, Label, Label];
  picture();
  // Texts share their pictures, and pass them on when they change.
  for (const text of ["1", "12", "22", "345"]) {
    changing.text = text;
    picture();
  }
  stage.renderer!.resize(size, size, 2);
  picture();
  stage.renderer!.resize(size, size, 1);
  const before = picture();

  const event = (name: string) => new Promise((done) => stage.canvas!.addEventListener(name, () => setTimeout(done)));
  const context = gl.getExtension("WEBGL_lose_context")!;
  hidden.visible = false;
  twin.removeSelf();
  picture();
  context.loseContext();
  await event("webglcontextlost");
  changing.text = "0";
  picture();
  changing.text = "345";
  picture();
  context.restoreContext();
  await event("webglcontextrestored");
  picture();
  hidden.visible = true;
  stage.addChild(twin);
  expect(picture().filter((value, i) => value !== before[i]).length).toBe(0);
});
