/*
 * Drives the loader, the components that show pictures and the sound player in a real browser,
 * where pictures are decoded and audio nodes exist. A test puts its files into one shared record,
 * from which the stubbed `fetch` answers, then loads them and checks sizes, borders or started
 * sounds. Neither that record nor the loader is emptied between tests, so each test takes paths of
 * its own.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Button } from "./components/button.ts";
import { Image } from "./components/image.ts";
import { ProgressBar } from "./components/progressBar.ts";
import { loader } from "./loader.ts";
import { sound } from "./sound.ts";

const files: Record<string, BodyInit> = {};
beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("fetch", async (url: string) => new Response(files[url], { status: url in files ? 200 : 404 }));
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

function drawPicture(width: number, height: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext("2d")!.fillRect(0, 0, width, height);
  return canvas.convertToBlob();
}

/** A tenth of a second of silence: a WAV file's head in words of four bytes, and its samples. */
function silence(): Blob {
  const count = 800;
  // The size counts what follows the first eight bytes: the head has 11 words, 44 bytes, so 36 of
  // them and the 800 samples remain.
  const riff = [0x46464952, 36 + count, 0x45564157];
  const format = [0x20746d66, 16, 0x00010001, 8000, 8000, 0x00080001];
  const head = new Uint32Array([...riff, ...format, 0x61746164, count]);
  // Samples of one byte have no sign, so silence is the middle, 128, and not 0.
  return new Blob([head, new Uint8Array(count).fill(128)]);
}

test("pictures, atlases and number fonts become textures with their sizes, trims and borders", async () => {
  files["sprites/x.png"] = await drawPicture(30, 20);
  files["sprites/broken.png"] = "no picture";
  files["res/atlas/images/T.png"] = await drawPicture(64, 64);
  files["res/atlas/images/T.atlas"] = JSON.stringify({
    pages: ["T.png"],
    frames: {
      "images/T/cut.png": { p: 0, x: 1, y: 2, w: 10, h: 8, ox: 3, oy: 4, sw: 20, sh: 16 },
      "images/T/panel.png": { p: 0, x: 20, y: 20, w: 30, h: 30, slice: [1, 2, 3, 4] },
    },
  });
  files["bitmapFont/digits.png"] = await drawPicture(32, 32);
  files["bitmapFont/digits.fnt"] = [
    "info face=digits size=30",
    "common lineHeight=30 base=26 scaleW=32 scaleH=32 pages=1",
    'page id=0 file="digits.png"',
    "char id=49 x=0 y=0 width=12 height=20 xoffset=0 yoffset=0 xadvance=13 page=0",
  ].join("\n");

  // Loose pictures count two pixels per stage unit, so 30 by 20 become 15 by 10.
  const picture = await loader.loadTexture("sprites/x.png");
  expect([picture?.width, picture?.height]).toEqual([15, 10]);
  expect(loader.texture("sprites/x.png")).toBe(picture);
  expect(await loader.loadTexture("sprites/broken.png")).toBeNull();

  expect(await loader.load(["res/atlas/images/T.atlas", "bitmapFont/digits.fnt"])).toEqual({ failed: [] });
  // The atlas stores 10 by 8 pixels of a picture drawn at 20 by 16; the trim keeps where they lie
  // in it.
  const cut = loader.texture("images/T/cut.png")!;
  expect([cut.width, cut.height, cut.trim?.x, cut.trim?.y]).toEqual([20, 16, 3, 4]);
  expect(loader.texture("images/T/panel.png")!.defaultBorders).toEqual({ top: 1, right: 2, bottom: 3, left: 4 });

  const { BitmapText } = await import("pixi.js");
  expect(new BitmapText({ text: "111", style: { fontFamily: "digits", fontSize: 30 } }).width).toBeGreaterThan(35);
});

test("a picture whose middle is stored shorter behaves as it was drawn", async () => {
  const skin = "images/Short/plate.png";
  files["res/atlas/images/Short.png"] = await drawPicture(64, 64);
  // Of the 24 stored columns the borders take 10 each; the 4 between them stand for the 80 that
  // fill up the drawn width of 100.
  files["res/atlas/images/Short.atlas"] = JSON.stringify({
    pages: ["Short.png"],
    frames: { [skin]: { p: 0, x: 0, y: 0, w: 24, h: 60, slice: [8, 10, 8, 10], size: [100, 60] } },
  });
  await loader.loadTexture(skin);
  const image = new Image(skin);
  // All three start from the drawn 100 by 60: the button takes a third of the height, the bar
  // half.
  const sizes = [image, new Button(skin), Object.assign(new ProgressBar(), { skin })].map((it) => [
    it.width,
    it.height,
  ]);
  expect(sizes.join(" ")).toBe("100,60 100,20 100,30");

  // Scaled as a whole, its borders shrink with it.
  image.slice = "0,0,0,0";
  image.size(50, 30);
  expect(image.display.children[0]).toMatchObject({ width: 100, leftWidth: 10, scale: { x: 0.5, y: 0.5 } });
});

test("music waits for the first touch and effects for a page that may sound", async () => {
  const { userEvent } = await import("vitest/browser");
  files["m.mp3"] = silence();
  files["e.wav"] = silence();
  const start = vi.spyOn(AudioBufferSourceNode.prototype, "start");
  sound.playMusic("m.mp3");
  await sound.play("e.wav");
  expect(sound.musicPath).toBe("m.mp3");
  expect(start).not.toHaveBeenCalled();

  await userEvent.click(document.body);
  // The one start is the music; the effect asked for before the click is not made up for.
  await vi.waitFor(() => expect(start).toHaveBeenCalledTimes(1));
  sound.playMusic("m.mp3");
  await sound.play("e.wav");
  await sound.play("none.wav");
  sound.effectsMuted = true;
  await sound.play("e.wav");
  // The second start is the effect after the click. Music that already plays isn't started again,
  // and missing or muted effects start nothing.
  expect(start).toHaveBeenCalledTimes(2);
  sound.playMusic("none.mp3", false);
  sound.stopMusic();
  expect(sound.musicPath).toBe("");
});
