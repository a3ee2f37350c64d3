// Renders frame animations and packs each into an atlas of its own. What has not changed is left alone.

import type { AtlasFrame } from "../../src/engine/atlas.ts";
import { produce } from "../cache.ts";
import { atlasCode, packPictures, writeAtlas } from "../pictures/atlas.ts";
import type { Pixels } from "../pictures/pixels.ts";
import { render } from "../pictures/render.ts";
import { fingerprint } from "../sources.ts";

export interface Animation {
  /** Name of the atlas; the frames are called "animation/<id>/<frame>.png". */
  id: string;
  width: number;
  height: number;
  /** Pixels for one unit: 2 stays sharp when it is doubled. */
  density: number;
  /** By frame name: a drawing without the `<svg>` around it, or what paints the frame. */
  frames: Record<string, string | (() => Promise<Pixels>)>;
  /** Changes whenever painted frames would come out differently. */
  version?: string;
  /** Frames that show the picture of another one: name → the other's name. */
  repeated?: Record<string, string>;
  /** Frames that show another one mirrored: name → the other's name. */
  mirrored?: Record<string, string>;
  /** Of colours and of soft edges, 1 to 100. */
  quality?: number;
  alphaQuality?: number;
}

const frameName = (id: string, frame: string) => `animation/${id}/${frame}.png`;

function mirror(frame: AtlasFrame, width: number): AtlasFrame {
  const { ox = 0, w } = frame;
  return { ...frame, ox: Math.round((width - ox - w) * 100) / 100, flip: true };
}

export const drawing = (body: string, width: number, height: number, density: number): Promise<Pixels> =>
  render(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(width * density)}" height="${Math.round(height * density)}" viewBox="0 0 ${width} ${height}">${body}</svg>`,
  );

async function write(
  { id, width, height, density, frames, repeated = {}, mirrored = {}, quality = 82, alphaQuality = 85 }: Animation,
  folder: string,
): Promise<void> {
  const pictures = await Promise.all(
    Object.entries(frames).map(async ([name, frame]) => ({
      name: frameName(id, name),
      image: await (typeof frame === "string" ? drawing(frame, width, height, density) : frame()),
    })),
  );
  const packed = packPictures(pictures, density);
  const { frames: places } = packed;
  for (const [name, other] of Object.entries(repeated)) places[frameName(id, name)] = places[frameName(id, other)]!;
  for (const [name, other] of Object.entries(mirrored)) {
    places[frameName(id, name)] = mirror(places[frameName(id, other)]!, width);
  }
  await writeAtlas(`${folder}/res/atlas/animation/${id}.atlas`, packed, { quality, alphaQuality });
}

/** `name` keeps apart what different callers have made. */
export function writeAnimations(name: string, animations: Iterable<Animation>): Promise<void> {
  const code = fingerprint(["tools/figures/animations.ts", ...atlasCode]);
  return produce(
    name,
    Array.from(animations, (animation) => ({ source: [code, animation], make: (folder) => write(animation, folder) })),
  );
}
