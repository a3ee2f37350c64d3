// The middle of a picture with borders is stretched wherever it is shown. Where it is plain or a smooth gradient, a few
// of its columns or rows give the same picture in a fraction of the memory.
import type { Slice } from "./atlas.ts";
import type { Pixels } from "./pixels.ts";

/** By how much of 255 a colour may differ once the middle is stretched again: no more than gradients are rounded. */
const tolerance = 2;
const fewestRows = 8;

function transposed({ width, height, pixels }: Pixels): Pixels {
  const turned = new Uint8Array(pixels.length);
  for (let i = 0; i < width * height; i++) {
    turned.set(pixels.subarray(i * 4, i * 4 + 4), ((i % width) * height + Math.floor(i / width)) * 4);
  }
  return { width: height, height: width, pixels: turned };
}

/** The picture with `count` rows between its borders, blended as a graphics card blends them. */
function withRows({ width, height, pixels }: Pixels, top: number, bottom: number, count: number): Pixels {
  const line = width * 4;
  const result = new Uint8Array((top + count + bottom) * line);
  result.set(pixels.subarray(0, top * line));
  result.set(pixels.subarray((height - bottom) * line), (top + count) * line);
  for (let row = 0; row < count; row++) {
    const y = Math.max(0, top + ((row + 0.5) * (height - top - bottom)) / count - 0.5);
    const [above, below, share] = [Math.floor(y), Math.min(height - 1, Math.ceil(y)), y % 1];
    for (let i = 0; i < line; i++) {
      const value = pixels[above * line + i]! * (1 - share) + pixels[below * line + i]! * share;
      result[(top + row) * line + i] = Math.round(value);
    }
  }
  return { width, height: top + count + bottom, pixels: result };
}

function withFewestRows(image: Pixels, top: number, bottom: number): Pixels {
  const middle = image.height - top - bottom;
  for (let count = fewestRows; count <= middle / 2; count *= 2) {
    const short = withRows(image, top, bottom, count);
    const { pixels } = withRows(short, top, bottom, middle);
    if (pixels.every((value, i) => Math.abs(value - image.pixels[i]!) <= tolerance)) return short;
  }
  return image;
}

/** `slice` is in units of `density` pixels. Stacked states keep their height, since their edges lie in the middle. */
export function shortened(image: Pixels, slice: Slice, density: number): Pixels {
  const [top, right, bottom, left] = slice.map((it) => Math.ceil(it * density)) as Slice;
  return transposed(withFewestRows(transposed(withFewestRows(image, top, bottom)), left, right));
}
