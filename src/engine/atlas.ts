import { groupD8, Rectangle, type Size, Texture, type TextureSource } from "pixi.js";

/** One picture of an atlas: its page and its position there. */
export interface AtlasFrame {
  p: number;
  x: number;
  y: number;
  w: number;
  h: number;
  /** Only where transparent edges were cut off: offset in the whole picture, and the size of the whole. */
  ox?: number;
  oy?: number;
  sw?: number;
  sh?: number;
  /** Shown mirrored, left to right. */
  flip?: true;
  /** Borders that keep their size when the picture is stretched: top, right, bottom, left. */
  slice?: [number, number, number, number];
  /** Only where the middle between the borders is stored shorter: the size that the picture was drawn in. */
  size?: [width: number, height: number];
}

/** An ".atlas" file: many pictures on few pages. */
export interface AtlasFile {
  /** Page pixels per unit of the sizes here: 2 for double-resolution pictures. By default 1. */
  density?: number;
  /** Picture files, relative to the atlas file. */
  pages: string[];
  frames: Record<string, AtlasFrame>;
}

/** The pictures of a loaded atlas by name. */
export type Atlas = ReadonlyMap<string, Texture>;

/** The sizes of the pictures whose middle is stored shorter. Stretched to this size, they are as they were drawn. */
export const drawnSizes = new WeakMap<Texture, Size>();

const nothing: Size = { width: 0, height: 0 };

export const drawnSizeOf = (texture: Texture | null | undefined): Size =>
  texture ? (drawnSizes.get(texture) ?? texture) : nothing;

export function cutAtlas(file: AtlasFile, pages: TextureSource[]): Atlas {
  const textures = new Map<string, Texture>();
  for (const page of pages) page.resolution = file.density ?? 1;
  for (const [name, frame] of Object.entries(file.frames)) {
    const { p, x, y, w, h, ox = 0, oy = 0, sw = w, sh = h, flip, slice, size } = frame;
    const source = pages[p];
    if (!source) throw new Error(`The atlas has no page ${p} for ${name}.`);
    const [top, right, bottom, left] = slice ?? [];
    textures.set(
      name,
      new Texture({
        source,
        label: name,
        frame: new Rectangle(x, y, w, h),
        orig: new Rectangle(0, 0, sw, sh),
        rotate: flip ? groupD8.MIRROR_HORIZONTAL : 0,
        trim: sw === w && sh === h ? undefined : new Rectangle(ox, oy, w, h),
        defaultBorders: slice && { top: top!, right: right!, bottom: bottom!, left: left! },
      }),
    );
    if (size) drawnSizes.set(textures.get(name)!, { width: size[0], height: size[1] });
  }
  return textures;
}

/** Where a picture "images/Common/x.png" or "animation/11001/x.png" is packed; null for loose pictures. */
export function atlasOf(picture: string): string | null {
  const [, folder, name] = /^(images|animation)\/([^/]+)\/./.exec(picture) ?? [];
  return name ? `res/atlas/${folder}/${name}.atlas` : null;
}
