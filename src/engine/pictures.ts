import { type Container, ImageSource, type Texture, type TextureSource } from "pixi.js";
import { ticker } from "./ticker.ts";

const MB = 1_000_000;

/** While the decoded pictures take more than `above`, those that were not shown for `after` milliseconds are released. */
const limits = [
  { above: 64 * MB, after: 10_000 },
  { above: 120 * MB, after: 1000 },
];

/** A loose picture or all pages of an atlas: the frames of an animation come and go together. */
interface Picture {
  pages: { source: ImageSource; file: Blob }[];
  /** Decoded. */
  bytes: number;
  shownAt: number;
  state: "decoded" | "released" | "decoding" | "broken";
}

/** A picture that is never released. */
export async function decodePage(file: Blob, resolution = 1): Promise<ImageSource> {
  // Outside a page nothing is drawn, and an atlas's sizes are read from its file.
  if (typeof createImageBitmap === "undefined") return new ImageSource({ width: 1, height: 1 });
  return new ImageSource({ resource: await createImageBitmap(file), resolution });
}

/** Puts other pixels, or none, behind all textures of a source, which keep their sizes. */
function setPixels(source: ImageSource, bitmap: ImageBitmap | null): void {
  (source.resource as ImageBitmap | null)?.close();
  Object.assign(source, { resource: bitmap, uploadMethodId: bitmap ? "image" : "unknown" });
  source.unload();
}

/**
 * Bounds the memory of decoded pictures, which take about fifty times the size of their files. A picture that nothing on
 * the stage has shown for a while gives up its pixels, and is decoded again from its file when it is next shown. Its
 * textures stay valid throughout, so closed views and pooled cells need not let go of anything.
 */
class Pictures {
  /** What all decoded pictures take now. */
  bytes = 0;

  readonly #bySource = new WeakMap<TextureSource, Picture>();
  readonly #decoded = new Set<Picture>();
  #releasedAt = 0;

  /** Decodes pages that belong together. */
  async decode(files: readonly Blob[], resolution = 1): Promise<ImageSource[]> {
    const pages = await Promise.all(files.map(async (file) => ({ file, source: await decodePage(file, resolution) })));
    const bytes = pages.reduce((sum, { source }) => sum + source.pixelWidth * source.pixelHeight * 4, 0);
    const picture: Picture = { pages, bytes, shownAt: 0, state: "decoded" };
    for (const { source } of pages) this.#bySource.set(source, picture);
    this.#keep(picture);
    return pages.map(({ source }) => source);
  }

  /** Before each frame: notes what is shown, brings back what it needs and releases the rest. False until all is back. */
  prepare(root: Container): boolean {
    const now = ticker.now;
    const ready = this.#note(root, now);
    if (Math.abs(now - this.#releasedAt) >= 250) this.#releaseUnused(now);
    return ready;
  }

  #note(container: Container, now: number): boolean {
    if (!container.visible) return true;
    let ready = true;
    const source = (container as { texture?: Texture }).texture?.source;
    const picture = source && this.#bySource.get(source);
    if (picture) {
      picture.shownAt = now;
      if (picture.state === "released") void this.#bringBack(picture);
      ready = picture.state !== "decoding";
    }
    for (const child of container.children) ready = this.#note(child, now) && ready;
    return ready;
  }

  #releaseUnused(now: number): void {
    this.#releasedAt = now;
    if (this.bytes <= limits[0]!.above) return;
    for (const picture of [...this.#decoded].sort((a, b) => a.shownAt - b.shownAt)) {
      if (!limits.some(({ above, after }) => this.bytes > above && now - picture.shownAt > after)) return;
      for (const { source } of picture.pages) setPixels(source, null);
      picture.state = "released";
      this.#decoded.delete(picture);
      this.bytes -= picture.bytes;
    }
  }

  async #bringBack(picture: Picture): Promise<void> {
    picture.state = "decoding";
    try {
      await Promise.all(
        picture.pages.map(async ({ source, file }) => setPixels(source, await createImageBitmap(file))),
      );
      this.#keep(picture);
    } catch (error) {
      // Short of memory, most likely. The game goes on without the picture, and tries again later.
      console.warn("A picture could not be decoded again:", error);
      picture.state = "broken";
      setTimeout(() => (picture.state = "released"), 5000);
    }
  }

  #keep(picture: Picture): void {
    picture.state = "decoded";
    picture.shownAt = ticker.now;
    this.#decoded.add(picture);
    this.bytes += picture.bytes;
  }
}

export const pictures = new Pictures();
