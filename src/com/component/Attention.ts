import { type Key, Node, Timeline } from "@engine";

/** Properties with their keys, as in the timelines of scenes. */
type Track = Record<string, readonly Key[]>;

/**
 * A looping attention animation for its parent: a scene puts it into a button, a label or a picture, and `AnimHelper`
 * starts and stops it by name.
 */
export class Attention extends Node {
  #timeline = new Timeline(this, { fps: 60, tracks: {} }, () => null);
  #playing = false;
  /** The parent's width at rest; 0 while this does not change it. */
  #width = 0;

  constructor() {
    super();
    this.touch = "none";
    this.listen(this, "display", this.#resume);
    this.listen(this, "undisplay", () => this.#timeline.stop());
  }

  /** How the parent changes during one loop of a second. */
  set moves(track: Track) {
    const { swell, ...parent } = track;
    this.#timeline = new Timeline(
      this,
      { fps: 60, count: 60, tracks: { parent, ...(swell && { this: { swell } }) } },
      (id) => (id === "this" ? this : this.parent),
    );
  }

  /** The parent's width as a share of its own. */
  set swell(share: number) {
    if (this.parent && this.#width > 0) this.parent.width = this.#width * share;
  }

  get count(): number {
    return this.#timeline.count;
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  play(): void {
    if (this.#playing) return;
    this.#playing = true;
    this.#width = this.parent?.width ?? 0;
    this.#resume();
  }

  gotoAndStop(frame: number): void {
    this.#playing = false;
    this.#timeline.gotoAndStop(frame);
    this.#width = 0;
  }

  #resume(): void {
    if (this.#playing && this.onStage) this.#timeline.play(this.#timeline.frame);
  }
}
