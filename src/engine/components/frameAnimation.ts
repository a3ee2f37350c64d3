import { Sprite, type Texture } from "pixi.js";
import { frameSets } from "../animationFrames.ts";
import { loader } from "../loader.ts";
import { Node, type NodeEvents } from "../node.ts";
import { timer } from "../timer.ts";

/**
 * Shows pictures in sequence; if they are still loading, it starts when they arrive. Fires "complete" when a single
 * play ends (also one without pictures), and "label" with the label's text on reaching a labelled frame.
 */
export class FrameAnimation extends Node {
  declare readonly eventTypes: NodeEvents & { complete: []; label: [name: string] };
  /** Milliseconds per frame for animations without an interval of their own; applies to those started later. */
  static defaultInterval = 83;

  /** Milliseconds per frame, from the next start on. */
  interval: number | null = null;

  readonly #look = new Sprite({ visible: false });
  readonly #labels = new Map<number, string>();
  #pictures: readonly string[] = [];
  #frames: readonly Texture[] = [];
  #loading = false;
  #frame = 0;
  #playing = false;
  #loop = true;

  constructor() {
    super();
    this.display.addChildAt(this.#look, 0);
  }

  /** The names of the pictures, in order. */
  get pictures(): readonly string[] {
    return this.#pictures;
  }
  set pictures(names: readonly string[]) {
    // Setting the same pictures again retries those that failed to load.
    if (names === this.#pictures && (this.#loading || this.#frames.length === names.length)) return;
    this.#pictures = names;
    const ready = names.map((name) => loader.texture(name)).filter((it) => it !== null);
    this.#loading = ready.length < names.length;
    this.#show(this.#loading ? [] : ready);
    if (!this.#loading) return;
    timer.clear(this, this.#next);
    void Promise.all(names.map((name) => loader.loadTexture(name))).then((textures) => {
      if (this.destroyed || this.#pictures !== names) return;
      this.#loading = false;
      this.#show(textures.filter((it) => it !== null));
      if (this.#playing) this.#start();
    });
  }

  /**
   * Loads an atlas and takes its pictures; under a name that was loaded before it has them at once.
   * False if there is no such atlas, or if this animation was given other pictures or destroyed meanwhile.
   */
  async load(atlasPath: string, name = atlasPath): Promise<boolean> {
    this.clear();
    const wanted = this.#pictures;
    const loaded = await frameSets.load(atlasPath, name);
    if (!loaded || this.destroyed || this.#pictures !== wanted) return false;
    this.pictures = frameSets.get(name)!;
    return true;
  }

  get hasFrames(): boolean {
    return this.#frames.length > 0;
  }

  get count(): number {
    return this.#frames.length;
  }

  get frame(): number {
    return this.#frame;
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  /** Plays from a frame, looping or once; `set` names other pictures to play. */
  play(from = 0, loop = true, set?: string): void {
    if (set !== undefined) this.pictures = frameSets.get(set) ?? [];
    this.#loop = loop;
    this.#frame = from;
    this.#playing = true;
    this.#show(this.#frames);
    if (!this.#loading) this.#start();
  }

  /** Stops on the current frame. */
  stop(): void {
    this.#playing = false;
    timer.clear(this, this.#next);
  }

  gotoAndStop(frame: number): void {
    this.stop();
    this.#frame = frame;
    this.#show(this.#frames);
  }

  /** Stops and shows nothing. */
  clear(): void {
    this.stop();
    this.pictures = [];
  }

  /** Puts a label on a frame, counted from 0. */
  addLabel(frame: number, label: string): void {
    this.#labels.set(frame, label);
  }

  removeLabel(label: string): void {
    for (const [frame, text] of this.#labels) if (text === label) this.#labels.delete(frame);
  }

  override resetForPool(): void {
    super.resetForPool();
    this.stop();
    this.#labels.clear();
    this.interval = null;
  }

  protected override contentWidth(): number {
    return this.#frames[0]?.width ?? 0;
  }
  protected override contentHeight(): number {
    return this.#frames[0]?.height ?? 0;
  }

  #start(): void {
    timer.loop(this.interval ?? FrameAnimation.defaultInterval, this, this.#next);
  }

  #next(): void {
    if (this.#frame + 1 >= this.#frames.length) {
      if (!this.#loop || this.#frames.length === 0) {
        this.stop();
        if (!this.#loop) this.dispatchEvent("complete");
        return;
      }
      this.#frame = -1;
    }
    this.#frame++;
    this.#show(this.#frames);
    const label = this.#labels.get(this.#frame);
    if (label !== undefined) this.dispatchEvent("label", label);
  }

  #show(frames: readonly Texture[]): void {
    const texture = frames[Math.min(this.#frame, frames.length - 1)];
    this.#look.visible = texture !== undefined;
    if (texture) this.#look.texture = texture;
    if (frames === this.#frames) return;
    this.#frames = frames;
    this.sizeChanged();
  }
}
