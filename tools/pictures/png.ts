// Pixels in and out of PNG files. Inside the tools a picture is what the SVG renderer gives: RGBA, colours multiplied
// by alpha.
import { crc32, deflateSync } from "node:zlib";
import { Resvg } from "@resvg/resvg-js";

export interface Pixels {
  width: number;
  height: number;
  pixels: Uint8Array;
}

/** The renderer copies its pixels each time that they are asked for. */
export const plainPixels = ({ width, height, pixels }: Pixels): Pixels => ({ width, height, pixels });

export function readPng(png: Buffer): Pixels {
  // A PNG starts with an 8 byte signature, then the length and type of IHDR, 4 bytes each, so the
  // width lies at 16 and the height at 20.
  const [width, height] = [png.readUInt32BE(16), png.readUInt32BE(20)];
  const href = `data:image/png;base64,${png.toString("base64")}`;
  // Letting the renderer decode the file gives pixels multiplied by alpha, like any other drawing.
  // The sizes match, so one pixel of the file becomes one pixel of the result.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><image width="${width}" height="${height}" image-rendering="optimizeSpeed" href="${href}"/></svg>`;
  return plainPixels(new Resvg(svg).render());
}

/**
 * The length counts the data alone, while the checksum covers the type as well.
 */
function chunk(type: string, data: Uint8Array): Buffer {
  const body = Buffer.concat([Buffer.from(type, "latin1"), data]);
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  const check = Buffer.alloc(4);
  check.writeUInt32BE(crc32(body) >>> 0);
  return Buffer.concat([length, body, check]);
}

/** Each row takes the filter that leaves the smallest differences, which is what compresses best. */
function filterRows(data: Uint8Array, stride: number, bytes: number): Buffer {
  const rows = data.length / stride;
  const out = Buffer.alloc(rows * (stride + 1));
  // The position in this list is the filter's number in the PNG format, so `best` can be written
  // in front of the row as it is.
  const tries = [0, 1, 2, 3, 4].map(() => new Uint8Array(stride));
  const [none, sub, above, average, paeth] = tries as [Uint8Array, Uint8Array, Uint8Array, Uint8Array, Uint8Array];
  const size = (row: Uint8Array): number => {
    let sum = 0;
    // Differences wrap around, so a byte counts as signed: 255 stands for -1 and adds 1, not 255.
    for (let i = 0; i < stride; i++) sum += row[i]! < 128 ? row[i]! : 256 - row[i]!;
    return sum;
  };
  for (let y = 0; y < rows; y++) {
    const row = y * stride;
    for (let i = 0; i < stride; i++) {
      const here = data[row + i]!;
      // `bytes` back is the same channel of the pixel to the left. Neighbours outside the picture
      // count as 0, as decoders assume.
      const left = i >= bytes ? data[row + i - bytes]! : 0;
      const up = y > 0 ? data[row + i - stride]! : 0;
      const corner = y > 0 && i >= bytes ? data[row + i - stride - bytes]! : 0;
      const toLeft = Math.abs(up - corner);
      const toUp = Math.abs(left - corner);
      const toCorner = Math.abs(left + up - 2 * corner);
      none[i] = here;
      sub[i] = here - left;
      above[i] = here - up;
      average[i] = here - ((left + up) >> 1);
      // Takes the neighbour closest to left + up - corner. With left 10, up 20 and corner 12 that
      // is 18, the distances are 8, 2 and 6, and `up` wins. Ties must go to left, then up, or
      // decoders restore other values.
      paeth[i] = here - (toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner);
    }
    const sizes = tries.map(size);
    const best = sizes.indexOf(Math.min(...sizes));
    out[y * (stride + 1)] = best;
    out.set(tries[best]!, y * (stride + 1) + 1);
  }
  return out;
}

export function writePng({ width, height, pixels }: Pixels): Buffer {
  // Without any transparency the alpha channel is dropped, and a pixel takes 3 bytes instead of 4.
  const opaque = pixels.every((value, i) => i % 4 !== 3 || value === 255);
  const bytes = opaque ? 3 : 4;
  const data = new Uint8Array(width * height * bytes);
  for (let from = 0, to = 0; from < pixels.length; from += 4, to += bytes) {
    const alpha = pixels[from + 3]!;
    // Clear pixels stay all zero, which also avoids a division by 0.
    if (alpha === 0) continue;
    // Undoes the multiplication, since PNG stores plain colours: 100 at alpha 128 becomes 199.
    for (let i = 0; i < 3; i++) data[to + i] = Math.min(255, Math.round((pixels[from + i]! * 255) / alpha));
    if (!opaque) data[to + 3] = alpha;
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // 8 bits a channel, then colour type 2 for RGB or 6 for RGBA. The last three bytes stay 0:
  // standard compression and filters, no interlacing.
  header.set([8, opaque ? 2 : 6], 8);
  return Buffer.concat([
    Buffer.from("\x89PNG\r\n\x1a\n", "latin1"),
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(filterRows(data, width * bytes, bytes), { level: 9 })),
    chunk("IEND", new Uint8Array()),
  ]);
}
