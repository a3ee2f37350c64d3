// Packs pictures into atlas pages: `X.atlas` (JSON, an `AtlasFile`) with its pages `X.webp`, `X-1.webp`, ... beside it.
import { mkdirSync, writeFileSync } from "node:fs";
import { basename, dirname, join } from "node:path";
import type { AtlasFile, AtlasFrame } from "../../src/engine/atlas.ts";
import { pack, pageSize } from "./pack.ts";
import { type Pixels, picture } from "./pixels.ts";
import { shortened } from "./shorten.ts";

export type Slice = NonNullable<AtlasFrame["slice"]>;

export interface AtlasPicture {
  /** The whole name that skins use, such as "images/Common/star.png". */
  name: string;
  image: Pixels;
  slice?: Slice;
}

/** The part of the picture that is not fully transparent. A stretched picture keeps its edges. */
function visibleBox({ width, height, pixels }: Pixels): { x: number; y: number; width: number; height: number } {
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let y = 0; y < height; y++) {
    const isEmpty = (x: number): boolean => pixels[(y * width + x) * 4 + 3] === 0;
    let [from, to] = [0, width];
    while (from < width && isEmpty(from)) from++;
    if (from === width) continue;
    while (isEmpty(to - 1)) to--;
    [left, right] = [Math.min(left, from), Math.max(right, to)];
    [top, bottom] = [Math.min(top, y), y + 1];
  }
  if (right === 0) return { x: 0, y: 0, width: 1, height: 1 };
  return { x: left, y: top, width: right - left, height: bottom - top };
}

/** Copies `box` of the picture to (x, y) of the page. A picture that is stretched needs its edge repeated around it. */
function copy(
  from: Pixels,
  box: { x: number; y: number; width: number; height: number },
  to: Pixels,
  x: number,
  y: number,
  edge: 0 | 1,
) {
  const length = box.width * 4;
  for (let row = -edge; row < box.height + edge; row++) {
    if (y + row < 0 || y + row >= to.height) continue;
    const fromRow = box.y + Math.min(Math.max(row, 0), box.height - 1);
    const source = (fromRow * from.width + box.x) * 4;
    const target = ((y + row) * to.width + x) * 4;
    to.pixels.set(from.pixels.subarray(source, source + length), target);
    if (edge && x > 0) to.pixels.copyWithin(target - 4, target, target + 4);
    if (edge && x + box.width < to.width) to.pixels.copyWithin(target + length, target + length - 4, target + length);
  }
}

/** The code that decides how an atlas comes out. */
export const atlasCode = ["atlas", "pack", "shorten", "pixels", "render"].map((name) => `tools/pictures/${name}.ts`);

export interface PackedPictures {
  /** Pixels for one unit of the frames' sizes. */
  density: number;
  pages: Pixels[];
  frames: AtlasFile["frames"];
}

/** The pictures on as few pages as they need; the frames are in the order of their names. */
export function packPictures(pictures: AtlasPicture[], density = 1): PackedPictures {
  const names = pictures.map(({ name }) => name);
  const twice = names.find((name, i) => names.indexOf(name) !== i);
  if (twice) throw new Error(`Two pictures are named ${twice}`);
  const units = (pixels: number): number => Math.round((pixels / density) * 1000) / 1000;
  const sorted = [...pictures].sort((a, b) => (a.name < b.name ? -1 : 1));
  const boxes = sorted.map(({ name, image: drawn, slice }) => {
    const image = slice ? shortened(drawn, slice, density) : drawn;
    const box = slice ? { x: 0, y: 0, width: image.width, height: image.height } : visibleBox(image);
    if (box.width > pageSize - 2 || box.height > pageSize - 2) throw new Error(`${name} is larger than an atlas page`);
    return { ...box, name, drawn, image, slice };
  });
  const frames: AtlasFile["frames"] = Object.fromEntries(
    sorted.map(({ name }) => [name, { p: 0, x: 0, y: 0, w: 0, h: 0 }]),
  );
  const pages = pack(boxes).map(({ width, height, places }, p) => {
    const page = { width, height, pixels: new Uint8Array(width * height * 4) };
    for (const { x, y, box } of places) {
      const { name, drawn, image, slice } = box;
      copy(image, box, page, x, y, slice ? 1 : 0);
      const trimmed = box.width !== image.width || box.height !== image.height;
      frames[name] = {
        p,
        x: units(x),
        y: units(y),
        w: units(box.width),
        h: units(box.height),
        ...(trimmed && { ox: units(box.x), oy: units(box.y), sw: units(image.width), sh: units(image.height) }),
        ...(slice && { slice }),
        ...(image.pixels.length < drawn.pixels.length && { size: [units(drawn.width), units(drawn.height)] }),
      };
    }
    return page;
  });
  return { density, pages, frames };
}

/** Of colours and of soft edges, 1 to 100. */
export interface PageQuality {
  quality: number;
  alphaQuality: number;
}

/**
 * `path` is that of the ".atlas" file; its pages come to lie beside it. Without a quality they lose nothing: gradients
 * that are stretched show every loss.
 */
export async function writeAtlas(
  path: string,
  { density, pages, frames }: PackedPictures,
  loss?: PageQuality,
): Promise<void> {
  const title = basename(path, ".atlas");
  const file: AtlasFile = {
    ...(density !== 1 && { density }),
    pages: pages.map((_, p) => `${title}${p ? `-${p}` : ""}.webp`),
    frames,
  };
  mkdirSync(dirname(path), { recursive: true });
  await Promise.all(
    pages.map((page, p) =>
      picture(page)
        .webp(loss ? { ...loss, effort: 2 } : { lossless: true, effort: 0 })
        .toFile(join(dirname(path), file.pages[p]!)),
    ),
  );
  writeFileSync(path, JSON.stringify(file));
}
