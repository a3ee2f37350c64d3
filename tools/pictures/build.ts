// Draws every picture whose drawing has changed since it was last drawn.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { atlases } from "@content/pictures/index.ts";
import { sprites } from "@content/pictures/sprites.ts";
import type { Picture, Sprite } from "@content/pictures/style.ts";
import { contentOut, inRoot } from "../step.ts";
import { packPictures, writeAtlas } from "./atlas.ts";
import { type Pixels, picture } from "./pixels.ts";
import { render } from "./render.ts";

/** Pixels for one unit of the stage: phones have two. */
const density = 2;

/** Bump it when the same drawing comes out differently. */
const version = 4;

const cacheFile = inRoot("build/cache/pictures.json");

async function drawAtlas(name: string, pictures: Picture[]): Promise<void> {
  const frames = pictures.map(async ({ name: title, svg, slice }) => ({
    name: `images/${name}/${title}.png`,
    image: await render(svg, density),
    ...(slice && { slice }),
  }));
  await writeAtlas(contentOut(`res/atlas/images/${name}.atlas`), packPictures(await Promise.all(frames), density));
}

const sizeOf = (svg: string): [number, number] => {
  const [, width, height] = /width="([\d.]+)" height="([\d.]+)"/.exec(svg)!;
  return [Number(width), Number(height)];
};

/** How much larger than its drawing a picture shows things. */
const zoomOf = ({ svg, cut, size }: Sprite): number => (size ? size[0] / (cut?.[2] ?? sizeOf(svg)[0]) : 1);

async function writeSprite(sprite: Sprite, drawn: Pixels, zoom: number): Promise<void> {
  const { path, svg, mask } = sprite;
  const cut = sprite.cut ?? [0, 0, ...sizeOf(svg)];
  const [width, height] = (sprite.size ?? [cut[2], cut[3]]).map((length) => Math.round(length! * density)) as [
    number,
    number,
  ];
  const [left, top, cutWidth, cutHeight] = cut.map((length) => Math.round(length * zoom)) as typeof cut;
  const image = picture(drawn)
    .extract({
      left,
      top,
      width: Math.min(cutWidth, drawn.width - left),
      height: Math.min(cutHeight, drawn.height - top),
    })
    .resize(width, height, { fit: "fill" });
  if (mask) {
    const shape = await picture(await render(mask, density))
      .png()
      .toBuffer();
    image.composite([{ input: shape, blend: "dest-in" }]);
  }
  const out = contentOut(path);
  mkdirSync(dirname(out), { recursive: true });
  await (path.endsWith(".jpg")
    ? image.flatten().jpeg({ quality: 80, mozjpeg: true })
    : image.png({ palette: true, quality: 100, effort: 4 })
  ).toFile(out);
}

/** All pictures that show something of one drawing. */
async function drawSprites(group: Sprite[]): Promise<void> {
  const zoom = density * Math.max(...group.map(zoomOf));
  const drawn = await render(group[0]!.svg, zoom);
  for (const sprite of group) await writeSprite(sprite, drawn, zoom);
}

export async function buildPictures(): Promise<void> {
  const before: Record<string, string> = existsSync(cacheFile) ? JSON.parse(readFileSync(cacheFile, "utf8")) : {};
  const now: Record<string, string> = {};
  const stale = (path: string, source: unknown): boolean => {
    now[path] = createHash("sha1")
      .update(`${version}${JSON.stringify(source)}`)
      .digest("hex");
    return before[path] !== now[path] || !existsSync(contentOut(path));
  };

  const jobs = Object.entries(atlases)
    .filter(([name, pictures]) => stale(`res/atlas/images/${name}.atlas`, pictures))
    .map(
      ([name, pictures]) =>
        () =>
          drawAtlas(name, pictures),
    );
  const groups = new Map<string, Sprite[]>();
  for (const sprite of sprites) {
    if (stale(sprite.path, sprite)) groups.set(sprite.svg, [...(groups.get(sprite.svg) ?? []), sprite]);
  }
  for (const group of groups.values()) jobs.push(() => drawSprites(group));

  // As many at once as there are threads for drawing.
  const next = jobs.values();
  await Promise.all(
    Array.from({ length: 6 }, async () => {
      for (const job of next) await job();
    }),
  );
  for (const path of Object.keys(before)) if (!now[path]) rmSync(contentOut(path), { force: true });
  mkdirSync(inRoot("build/cache"), { recursive: true });
  writeFileSync(cacheFile, JSON.stringify(now));
}
