// Renders frame animations and packs each into an atlas of its own. What has not changed is left alone.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { type AtlasFrame, packPictures, writeAtlas } from "../pictures/atlas.ts";
import type { Pixels } from "../pictures/pixels.ts";
import { render } from "../pictures/render.ts";
import { contentOut, inRoot } from "../step.ts";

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
  /** Frames that show another one mirrored: name → the other's name. */
  mirrored?: Record<string, string>;
  /** Of colours and of soft edges, 1 to 100. */
  quality?: number;
  alphaQuality?: number;
}

const folder = contentOut("res/atlas/animation");
const stampFile = (name: string) => inRoot("build/stamps", `${name}.json`);

const frameName = (id: string, frame: string) => `animation/${id}/${frame}.png`;

function mirror(frame: AtlasFrame, width: number): AtlasFrame {
  const { ox = 0, w } = frame;
  return { ...frame, ox: Math.round((width - ox - w) * 100) / 100, flip: true };
}

export const drawing = (body: string, width: number, height: number, density: number): Promise<Pixels> =>
  render(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(width * density)}" height="${Math.round(height * density)}" viewBox="0 0 ${width} ${height}">${body}</svg>`,
  );

async function write({
  id,
  width,
  height,
  density,
  frames,
  mirrored = {},
  quality = 82,
  alphaQuality = 85,
}: Animation): Promise<void> {
  const pictures = await Promise.all(
    Object.entries(frames).map(async ([name, frame]) => ({
      name: frameName(id, name),
      image: await (typeof frame === "string" ? drawing(frame, width, height, density) : frame()),
    })),
  );
  const packed = packPictures(pictures, density);
  const { frames: places } = packed;
  for (const [name, other] of Object.entries(mirrored)) {
    places[frameName(id, name)] = mirror(places[frameName(id, other)]!, width);
  }
  await writeAtlas(`${folder}/${id}.atlas`, packed, { quality, alphaQuality });
}

/** `name` keeps apart what different callers have made. Returns how many atlases were drawn anew. */
export async function writeAnimations(name: string, animations: Iterable<Animation>): Promise<number> {
  mkdirSync(folder, { recursive: true });
  const before: Record<string, string> = existsSync(stampFile(name))
    ? JSON.parse(readFileSync(stampFile(name), "utf8"))
    : {};
  const now: Record<string, string> = {};
  let drawn = 0;
  const running = new Set<Promise<void>>();
  for (const animation of animations) {
    const { id } = animation;
    now[id] = createHash("sha1").update(JSON.stringify(animation)).digest("hex");
    if (before[id] === now[id] && existsSync(`${folder}/${id}.atlas`)) continue;
    drawn++;
    const job = write(animation).finally(() => running.delete(job));
    running.add(job);
    if (running.size >= 3) await Promise.race(running);
  }
  await Promise.all(running);
  writeFileSync(stampFile(name), JSON.stringify(now));
  return drawn;
}
