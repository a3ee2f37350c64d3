// Draws every picture whose drawing has changed since it was last drawn.
import { mkdirSync } from "node:fs";
import { dirname, join } from "node:path";
import { atlases } from "@content/pictures/index.ts";
import { sprites } from "@content/pictures/sprites.ts";
import type { Picture, Sprite } from "@content/pictures/style.ts";
import { type Product, produce } from "../cache.ts";
import { fingerprint } from "../sources.ts";
import { atlasCode, packPictures, writeAtlas } from "./atlas.ts";
import { type Pixels, picture } from "./pixels.ts";
import { fontsFor, render } from "./render.ts";

/** Pixels for one unit of the stage: phones have two. */
const density = 2;

/**
 * The list is built only when the first drawing with lettering asks for its fonts. Atlases and
 * sprites share this one getter, so the fonts are cut down once, to the characters of both
 * together.
 */
const fonts = fontsFor(() => [...Object.values(atlases).flat(), ...sprites].map(({ svg }) => svg));

async function drawAtlas(name: string, pictures: Picture[], folder: string): Promise<void> {
  // The drawings are rendered side by side, and `Promise.all` below hands them on in the order of
  // `pictures`. A picture without borders gets no `slice` key at all.
  const frames = pictures.map(async ({ name: title, svg, slice }) => ({
    name: `images/${name}/${title}.png`,
    image: await render(svg, density, fonts),
    ...(slice && { slice }),
  }));
  await writeAtlas(join(folder, `res/atlas/images/${name}.atlas`), packPictures(await Promise.all(frames), density));
}

/**
 * Reads the first width that is directly followed by a height, both plain numbers in double
 * quotes. A drawing without such a pair, for instance with "100%", throws here.
 */
const sizeOf = (svg: string): [number, number] => {
  const [, width, height] = /width="([\d.]+)" height="([\d.]+)"/.exec(svg)!;
  return [Number(width), Number(height)];
};

/** How much larger than its drawing a picture shows things. */
const zoomOf = ({ svg, cut, size }: Sprite): number => (size ? size[0] / (cut?.[2] ?? sizeOf(svg)[0]) : 1);

async function writeSprite(sprite: Sprite, drawn: Pixels, zoom: number, folder: string): Promise<void> {
  const { path, svg, mask } = sprite;
  // A cut is in units of the drawing, and a missing one means the whole drawing. Without a `size`
  // the picture is shown as large as its cut.
  const cut = sprite.cut ?? [0, 0, ...sizeOf(svg)];
  const [width, height] = (sprite.size ?? [cut[2], cut[3]]).map((length) => Math.round(length! * density)) as [
    number,
    number,
  ];
  const [left, top, cutWidth, cutHeight] = cut.map((length) => Math.round(length * zoom)) as typeof cut;
  // Left edge and width are rounded apart, so together they can pass the edge of the drawing, and
  // sharp refuses such a cut. At zoom 2, a cut from 5.25 with width 5.25 gives 11 and 11, but a
  // drawing 21 pixels wide has only 10 left.
  const image = picture(drawn)
    .extract({
      left,
      top,
      width: Math.min(cutWidth, drawn.width - left),
      height: Math.min(cutHeight, drawn.height - top),
    })
    .resize(width, height, { fit: "fill" });
  if (mask) {
    const shape = await picture(await render(mask, density, fonts))
      .png()
      .toBuffer();
    // Only the alpha of the mask counts: "dest-in" keeps the colours of the sprite and multiplies
    // its alpha by that of the mask. The mask may not come out larger than the resized picture, or
    // sharp throws.
    image.composite([{ input: shape, blend: "dest-in" }]);
  }
  const out = join(folder, path);
  mkdirSync(dirname(out), { recursive: true });
  // JPEG has no alpha, so `flatten` first lays the picture on sharp's default black.
  await (path.endsWith(".jpg") ? image.flatten().jpeg({ quality: 92 }) : image.png({ compressionLevel: 4 })).toFile(
    out,
  );
}

/** All pictures that show something of one drawing. */
async function drawSprites(group: Sprite[], folder: string): Promise<void> {
  // The drawing is rendered once, for the sprite that enlarges it most; the others are scaled down
  // from that. If one sprite shows 50 units at a width of 100 and another shows the whole drawing
  // as it is, the zoom is 2 * max(2, 1) = 4.
  const zoom = density * Math.max(...group.map(zoomOf));
  const drawn = await render(group[0]!.svg, zoom, fonts);
  for (const sprite of group) await writeSprite(sprite, drawn, zoom, folder);
}

function* products(): Generator<Product> {
  // The drawing code is part of each source, but the packing code only of the atlases, so a change
  // to packing leaves the sources of the sprites as they were.
  const code = fingerprint(["build", "pixels", "render"].map((name) => `tools/pictures/${name}.ts`));
  const packing = fingerprint(atlasCode);
  for (const [name, pictures] of Object.entries(atlases)) {
    yield { source: [code, packing, name, pictures], make: (folder) => drawAtlas(name, pictures, folder) };
  }
  const groups = new Map<string, Sprite[]>();
  // Sprites with the same SVG text form one product. Their common zoom depends on the whole group,
  // so the source must hold all of them.
  for (const sprite of sprites) groups.set(sprite.svg, [...(groups.get(sprite.svg) ?? []), sprite]);
  for (const group of groups.values()) yield { source: [code, group], make: (folder) => drawSprites(group, folder) };
}

export const buildPictures = (): Promise<void> => produce("pictures", products());
