import type { Atlas } from "./atlas.ts";
import { loader } from "./loader.ts";

const byNumber = new Intl.Collator("en", { numeric: true });

/**
 * Picture sequences by name, shared by all frame animations.
 * Only the pictures' names are stored, so that a released atlas can be freed and loaded again when needed.
 */
class FrameSets {
  readonly #sets = new Map<string, readonly string[]>();

  /** Names a list of pictures, in the order in which they are shown. */
  define(name: string, pictures: readonly string[]): void {
    this.#sets.set(name, pictures);
  }

  /** Loads an atlas and makes all its pictures one set; false when it could not be loaded. */
  async load(atlasPath: string, name = atlasPath): Promise<boolean> {
    const known = this.#sets.get(name);
    if (known?.every((picture) => loader.texture(picture))) return true;
    await loader.load(atlasPath);
    const atlas = loader.get<Atlas>(atlasPath);
    // An atlas is packed by size; its pictures are numbered.
    if (atlas) this.define(name, [...atlas.keys()].sort(byNumber.compare));
    return atlas !== null;
  }

  get(name: string): readonly string[] | null {
    return this.#sets.get(name) ?? null;
  }
}

export const frameSets = new FrameSets();
