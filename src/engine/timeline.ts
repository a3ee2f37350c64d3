import { type EaseName, ease as eases } from "./ease.ts";
import type { Node } from "./node.ts";
import { ticker } from "./ticker.ts";
import { timer } from "./timer.ts";

/** From this frame on a property has this value; numbers move there from the key before, unless the ease is "jump". */
export type Key = readonly [frame: number, value: number | string | boolean, ease?: EaseName | "jump"];

export interface TimelineData {
  /** Frames a second. */
  fps: number;
  /** Length in frames; by default up to the last key. */
  count?: number;
  /** Starts by itself when the view is built. */
  auto?: boolean;
  /** Node id or member name → property → keys in ascending order. */
  tracks: Record<string, Record<string, readonly Key[]>>;
}

interface Track {
  target: () => Node | null;
  property: string;
  keys: readonly Key[];
}

function valueAt(keys: readonly Key[], frame: number): Key[1] | undefined {
  let before: Key | undefined;
  for (const key of keys) {
    if (key[0] > frame) {
      const [to, value, ease = "linear"] = key;
      if (!before || ease === "jump" || typeof value !== "number" || typeof before[1] !== "number") break;
      const share = (frame - before[0]) / (to - before[0]);
      return before[1] + (value - before[1]) * eases[ease](share, 0, 1, 1);
    }
    before = key;
  }
  return (before ?? keys[0])?.[1];
}

/** A small keyframe animation that belongs to a view, and ends with it. */
export class Timeline {
  readonly count: number;
  readonly fps: number;
  readonly #view: Node;
  readonly #tracks: Track[] = [];
  #frame = 0;
  #playing = false;
  #loop = true;

  constructor(view: Node, data: TimelineData, find: (id: string) => Node | null) {
    this.#view = view;
    let last = 0;
    for (const [id, properties] of Object.entries(data.tracks)) {
      for (const [property, keys] of Object.entries(properties)) {
        this.#tracks.push({ target: () => find(id), property, keys });
        last = Math.max(last, keys[keys.length - 1]?.[0] ?? 0);
      }
    }
    this.count = data.count ?? last;
    this.fps = data.fps;
  }

  get isPlaying(): boolean {
    return this.#playing;
  }

  /** The present frame, with its fraction while playing. */
  get frame(): number {
    return this.#frame;
  }

  play(from = 0, loop = true): void {
    this.#loop = loop;
    this.#show(from);
    if (this.#playing) return;
    this.#playing = true;
    timer.frameLoop(this, this.#step);
  }

  stop(): void {
    this.#playing = false;
    timer.clearAll(this);
  }

  /** The frame equal to `count` is the last look. */
  gotoAndStop(frame: number): void {
    this.stop();
    this.#show(frame);
  }

  #step(): void {
    if (this.#view.destroyed) {
      this.stop();
      return;
    }
    let next = this.#frame + (ticker.delta * this.fps) / 1000;
    if (next >= this.count) {
      if (!this.#loop) {
        this.gotoAndStop(this.count);
        return;
      }
      next %= this.count || 1;
    }
    this.#show(next);
  }

  #show(frame: number): void {
    this.#frame = Math.max(0, Math.min(frame, this.count));
    for (const { target, property, keys } of this.#tracks) {
      const node = target();
      const value = valueAt(keys, this.#frame);
      if (node && !node.destroyed && value !== undefined) Reflect.set(node, property, value);
    }
  }
}
