import { NineSliceSprite, Sprite, type Texture } from "pixi.js";
import { drawnSizeOf, drawnSizes } from "../atlas.ts";
import { loader } from "../loader.ts";
import { Node, type NodeEvents } from "../node.ts";

/** Border widths for stretching a picture: top, right, bottom, left. */
export type Slice = readonly [top: number, right: number, bottom: number, left: number];

export function parseSlice(text: string | null): Slice | null {
  const parts = text?.split(",").map(Number) ?? [];
  return parts.length >= 4 && parts.every(Number.isFinite) ? (parts.slice(0, 4) as unknown as Slice) : null;
}

/**
 * A picture, named by the path of an atlas frame or of a loose file, which is loaded on first use.
 * Fires "loaded" once its picture is there.
 */
export class Image extends Node {
  declare readonly eventTypes: NodeEvents & { loaded: [] };
  #skin = "";
  #slice: Slice | null = null;
  #look: Sprite | NineSliceSprite | null = null;
  #texture: Texture | null = null;
  #tint = 0xffffff;

  constructor(skin = "") {
    super();
    if (skin) this.skin = skin;
  }

  get skin(): string {
    return this.#skin;
  }
  set skin(path: string | null) {
    const wanted = path ?? "";
    if (wanted === this.#skin) return;
    this.#skin = wanted;
    const ready = wanted ? loader.texture(wanted) : null;
    if (ready || !wanted) {
      this.#show(ready);
      return;
    }
    this.#show(null);
    // A late picture must not replace a newer one.
    const isWanted = () => !this.destroyed && this.#skin === wanted;
    void loader.loadTexture(wanted, isWanted).then((texture) => {
      if (!texture || !isWanted()) return;
      this.#show(texture);
      this.dispatchEvent("loaded");
    });
  }

  /** Borders for a picture that comes with none: "top,right,bottom,left". "0,0,0,0" scales any picture as a whole. */
  get slice(): string {
    return this.#slice?.join(",") ?? "";
  }
  set slice(value: string) {
    this.#slice = parseSlice(value);
    this.#show(this.#texture);
  }

  get tint(): number {
    return this.#tint;
  }
  set tint(value: number) {
    this.#tint = value;
    if (this.#look) this.#look.tint = value;
  }

  get loaded(): boolean {
    return this.#texture !== null;
  }

  protected override contentWidth(): number {
    return drawnSizeOf(this.#texture).width;
  }
  protected override contentHeight(): number {
    return drawnSizeOf(this.#texture).height;
  }

  protected override sizeChanged(): void {
    this.#fit();
    super.sizeChanged();
  }

  /** Shows a texture that is not a loaded file, such as one state of a button's skin. */
  showTexture(texture: Texture | null): void {
    this.#skin = "";
    this.#show(texture);
  }

  #show(texture: Texture | null): void {
    this.#texture = texture;
    // A shortened picture is only itself when it is stretched between its own borders.
    const slice = texture && drawnSizes.has(texture) ? null : this.#slice;
    const borders = slice
      ? { top: slice[0], right: slice[1], bottom: slice[2], left: slice[3] }
      : texture?.defaultBorders;
    const nine = Boolean(texture && borders);
    if (this.#look && nine !== this.#look instanceof NineSliceSprite) {
      this.#look.destroy();
      this.#look = null;
    }
    if (!texture) {
      if (this.#look) this.#look.visible = false;
    } else {
      if (!this.#look) {
        this.#look = nine ? new NineSliceSprite({ texture }) : new Sprite(texture);
        this.#look.tint = this.#tint;
        this.display.addChildAt(this.#look, this.clip ? 1 : 0);
      }
      this.#look.visible = true;
      this.#look.texture = texture;
      if (this.#look instanceof NineSliceSprite && borders) {
        this.#look.topHeight = borders.top;
        this.#look.rightWidth = borders.right;
        this.#look.bottomHeight = borders.bottom;
        this.#look.leftWidth = borders.left;
      }
    }
    if (this.hasOwnWidth && this.hasOwnHeight) this.#fit();
    else this.sizeChanged();
  }

  #fit(): void {
    if (!this.#look || !this.#texture) return;
    const width = this.width;
    const height = this.height;
    if (this.#look instanceof NineSliceSprite) {
      const whole = this.#slice?.every((it) => it === 0) ? drawnSizes.get(this.#texture) : undefined;
      this.#look.width = whole?.width ?? width;
      this.#look.height = whole?.height ?? height;
      this.#look.scale.set(whole ? width / whole.width : 1, whole ? height / whole.height : 1);
    } else {
      this.#look.scale.set(width / (this.#texture.width || 1), height / (this.#texture.height || 1));
    }
  }
}
