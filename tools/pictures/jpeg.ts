// Opaque pictures of a whole screen are a fifth of the size as JPEG.
import { readFileSync } from "node:fs";
import encode, { init } from "@jsquash/jpeg/encode.js";
import { inRoot } from "../step.ts";
import type { Pixels } from "./png.ts";

let ready: Promise<void> | null = null;

export async function writeJpeg({ width, height, pixels }: Pixels, quality = 84): Promise<Buffer> {
  ready ??= init({
    wasmBinary: readFileSync(inRoot("node_modules/@jsquash/jpeg/codec/enc/mozjpeg_enc.wasm")).buffer as ArrayBuffer,
  });
  await ready;
  const data = new Uint8ClampedArray(pixels);
  return Buffer.from(await encode({ width, height, data, colorSpace: "srgb" } as ImageData, { quality }));
}
