import { BitmapFont, bitmapFontTextParser, bitmapFontXMLStringParser, Cache, Texture } from "pixi.js";
import { type Atlas, type AtlasFile, atlasOf, cutAtlas } from "./atlas.ts";
import { download, FileMissing, heardAt } from "./download.ts";
import { EventDispatcher } from "./events.ts";
import { secured } from "./http.ts";
import { decodePage, pictures } from "./pictures.ts";
import { guarded } from "./ticker.ts";
import { timer } from "./timer.ts";

/** How a file is decoded; read the result with `loader.get`. */
export interface Loaded {
  /** Its pictures are also found one by one with `loader.texture`. */
  atlas: Atlas;
  json: unknown;
  image: Texture;
  sound: ArrayBuffer;
  text: string;
  /** Registered with the page under the file's name: "py.ttf" gives the font "py". */
  ttf: FontFace | null;
  /** Registered for number texts under the file's name. */
  fnt: BitmapFont;
}
export type FileType = keyof Loaded;

export interface LoadEntry {
  url: string;
  /** By default derived from the file extension. */
  type?: FileType;
  /** What is loaded, in words, for whoever shows the progress. */
  desc?: string;
  /** Keeps the file until `releaseGroup`; without one it stays until `release`. */
  group?: string;
}

export interface LoadOptions {
  /** Called after each file with the share done, 0 to 1. */
  progress?: (share: number) => void;
}

export interface LoadReport {
  /** The paths of the files that could not be loaded; loading them again tries again. */
  failed: string[];
}

interface Resource {
  /** Undefined until it is there. */
  data: Loaded[FileType] | undefined;
  /** Settles when loading has ended, with whether it succeeded. */
  done: Promise<boolean>;
  /** The groups that use it; "" stands for all users without a group. */
  groups: Set<string>;
}

const typesByEnding: Record<string, FileType> = {
  atlas: "atlas",
  json: "json",
  png: "image",
  jpg: "image",
  wav: "sound",
  mp3: "sound",
  ttf: "ttf",
  fnt: "fnt",
};

/** Pixels of loose pictures per stage unit, so that they are sharp on phones. Atlases state their own. */
const looseDensity = 2;

/** Milliseconds for which a pack is kept for its other files; later they come from the browser's cache. */
const PACK_KEPT = 30_000;

/** Milliseconds before a picture is tried again, at first and at most. */
const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 5000;

const textOf = (file: ArrayBuffer) => new TextDecoder().decode(file);
const folderOf = (path: string) => path.slice(0, path.lastIndexOf("/") + 1);
const titleOf = (path: string) => path.slice(path.lastIndexOf("/") + 1, path.lastIndexOf("."));

/**
 * Fetches files and keeps them by their plain path, whatever name they are stored under.
 * Fires "error" once for each failed file, and "font" with its name when a font has arrived.
 */
class Loader extends EventDispatcher<{ error: [path: string, reason: unknown]; font: [name: string] }> {
  /** The prefix of every relative path. */
  basePath = "";

  #storedNames = new Map<string, string>();
  readonly #resources = new Map<string, Resource>();
  readonly #textures = new Map<string, Texture>();
  readonly #packs = new Map<string, Promise<ArrayBuffer>>();
  /** Pictures that do not exist, and are not requested again. */
  readonly #missing = new Set<string>();

  /**
   * Sets under which names files are stored: path → name. Paths it lacks keep their own. A name "pack#120-480" stands
   * for these bytes of a file that holds many.
   */
  setManifest(names: Readonly<Record<string, string>> | null): void {
    this.#storedNames = new Map(Object.entries(names ?? {}));
  }

  /** The address at which a file is stored, also for page elements, which fetch on their own. */
  resolve(path: string): string {
    if (/^([a-z][a-z\d+.-]*:|\/\/)/i.test(path)) return secured(path);
    const name = this.#storedNames.get(path) ?? path;
    return this.basePath ? secured(`${this.basePath.replace(/\/$/, "")}/${name.replace(/^\//, "")}`) : name;
  }

  /** Loads the files that are not loaded yet. Always resolves; the report names the files that failed. */
  async load(
    what: string | LoadEntry | readonly (string | LoadEntry)[],
    { progress }: LoadOptions = {},
  ): Promise<LoadReport> {
    const list = typeof what === "string" || "url" in what ? [what] : what;
    const entries = list.map((it) => (typeof it === "string" ? { url: it } : it));
    const failed: string[] = [];
    let done = 0;
    await Promise.all(
      entries.map(async (entry) => {
        if (!(await this.#want(entry))) failed.push(entry.url);
        done++;
        if (progress) guarded(() => progress(done / entries.length));
      }),
    );
    return { failed };
  }

  /** When any file last made progress, by the engine's clock. */
  get heardAt(): number {
    return heardAt;
  }

  /** A loaded file, or null. */
  get<T = unknown>(path: string): T | null {
    return (this.#resources.get(path)?.data as T | undefined) ?? null;
  }

  /** Keeps data under a path as if it had been loaded from there. */
  put(path: string, data: unknown): void {
    this.#resources.set(path, {
      data: data as Loaded[FileType],
      done: Promise.resolve(true),
      groups: new Set([""]),
    });
  }

  /** A picture by its name in an atlas or its path, if it is there. */
  texture(path: string): Texture | null {
    const texture = this.#textures.get(path) ?? this.#resources.get(path)?.data;
    return texture instanceof Texture ? texture : null;
  }

  /**
   * The same, fetching it, or the atlas that holds it, where needed. Null when there is no such picture. A download that
   * fails is tried again while the picture `isWanted`.
   */
  async loadTexture(path: string, isWanted = () => false): Promise<Texture | null> {
    const file = atlasOf(path) ?? path;
    for (let pause = FIRST_PAUSE; ; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
      if (!this.texture(path) && !this.#isMissing(path, file)) await this.#want({ url: file });
      const texture = this.texture(path);
      if (!texture && this.get(file)) this.#noteMissing(path);
      if (texture || this.#isMissing(path, file) || !isWanted()) return texture;
      await new Promise<void>((done) => timer.once(pause, {}, done));
    }
  }

  #isMissing(path: string, file: string): boolean {
    return this.#missing.has(path) || this.#missing.has(file);
  }

  /**
   * Releases a file that was loaded without a group. Nodes that still show its pictures keep them; the memory is freed
   * after the last of them.
   */
  release(path: string): void {
    this.#release(path, "");
  }

  /** Releases all files of a group that no other group uses. */
  releaseGroup(group: string): void {
    for (const path of [...this.#resources.keys()]) this.#release(path, group);
  }

  #release(path: string, group: string): void {
    const resource = this.#resources.get(path);
    if (!resource?.groups.delete(group) || resource.groups.size > 0) return;
    this.#resources.delete(path);
    if (!(resource.data instanceof Map)) return;
    for (const [name, texture] of resource.data as Atlas) {
      if (this.#textures.get(name) === texture) this.#textures.delete(name);
    }
  }

  #want({ url, type, group = "" }: LoadEntry): Promise<boolean> {
    const known = this.#resources.get(url);
    if (known) {
      known.groups.add(group);
      return known.done;
    }
    const resource: Resource = { data: undefined, done: Promise.resolve(false), groups: new Set([group]) };
    this.#resources.set(url, resource);
    resource.done = this.#fetch(url, type ?? typesByEnding[url.slice(url.lastIndexOf(".") + 1)] ?? "text").then(
      (data) => {
        resource.data = data;
        // Unless it was released meanwhile.
        if (data instanceof Map && this.#resources.get(url) === resource) {
          for (const [name, texture] of data as Atlas) this.#textures.set(name, texture);
        }
        return true;
      },
      (reason) => {
        if (this.#resources.get(url) === resource) this.#resources.delete(url);
        if (reason instanceof FileMissing) this.#noteMissing(url);
        else console.warn(`Could not load ${url}:`, reason);
        guarded(() => this.dispatchEvent("error", url, reason));
        return false;
      },
    );
    return resource.done;
  }

  #noteMissing(path: string): void {
    if (!this.#missing.has(path)) console.warn(`There is no file ${path}.`);
    this.#missing.add(path);
  }

  async #fetch(path: string, type: FileType): Promise<Loaded[FileType]> {
    const file = await this.#download(path);
    switch (type) {
      case "json":
        return JSON.parse(textOf(file));
      case "text":
        return textOf(file);
      case "sound":
        return file;
      case "image":
        return new Texture({ source: (await pictures.decode([new Blob([file])], looseDensity))[0], label: path });
      case "atlas": {
        const atlas = JSON.parse(textOf(file)) as AtlasFile;
        return cutAtlas(atlas, await pictures.decode(await this.#pages(path, atlas.pages)));
      }
      case "ttf":
        return this.#font(titleOf(path), file);
      case "fnt": {
        const text = textOf(file);
        const data = (bitmapFontTextParser.test(text) ? bitmapFontTextParser : bitmapFontXMLStringParser).parse(text);
        const pages = await this.#pages(
          path,
          data.pages.map((it) => it.file),
        );
        const textures = await Promise.all(pages.map(async (page) => new Texture({ source: await decodePage(page) })));
        const font = new BitmapFont({ data, textures }, path);
        Cache.set(`${titleOf(path)}-bitmap`, font);
        return font;
      }
    }
  }

  #pages(path: string, names: string[]): Promise<Blob[]> {
    return Promise.all(names.map(async (name) => new Blob([await this.#download(folderOf(path) + name)])));
  }

  async #download(path: string): Promise<ArrayBuffer> {
    const address = this.resolve(path);
    const [, url, start, end] = /^(.*)#(\d+)-(\d+)$/.exec(address) ?? [];
    if (!url) return download(address);
    let pack = this.#packs.get(url);
    if (!pack) {
      pack = download(url);
      this.#packs.set(url, pack);
      const forget = () => this.#packs.delete(url);
      pack.then(() => setTimeout(forget, PACK_KEPT), forget);
    }
    return (await pack).slice(Number(start), Number(end));
  }

  async #font(name: string, data: ArrayBuffer): Promise<FontFace | null> {
    if (typeof FontFace === "undefined") return null;
    const font = await new FontFace(name, data).load();
    document.fonts.add(font);
    guarded(() => this.dispatchEvent("font", name));
    return font;
  }
}

export const loader = new Loader();
