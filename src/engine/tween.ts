import { type Ease, type EaseName, ease as eases } from "./ease.ts";
import { guarded, ticker } from "./ticker.ts";

export interface TweenOptions {
  ease?: EaseName | Ease;
  /** Milliseconds to wait before it begins to move. */
  delay?: number;
  /** Called once at the end, never after a stop. */
  complete?: () => void;
}

type Target = Record<string, number | null>;

let running: Tween[] = [];
const byTarget = new Map<object, Tween[]>();

/**
 * Moves numeric properties of any object over time.
 * A tween starts from where the object stands when it begins to move. When two drive the same property, the one that
 * began last keeps it; the other still runs to its end and calls back.
 */
export class Tween {
  static {
    ticker.add(() => Tween.#update());
  }

  readonly #target: Target;
  #keys: string[];
  #ends: number[];
  #starts: number[] | null = null;
  readonly #startTime: number;
  readonly #duration: number;
  readonly #ease: Ease;
  readonly #complete: (() => void) | undefined;
  #active = true;

  /** Moves to the given values. With 0 ms they apply at once, and `complete` follows in the next frame. */
  static to<K extends string>(
    target: Record<NoInfer<K>, number | null>,
    values: Record<K, number>,
    ms: number,
    options: TweenOptions = {},
  ): Tween {
    return new Tween(target, values, ms, options);
  }

  /** Jumps to the given values at once, also before a delay, and moves from there to the present ones. */
  static from<K extends string>(
    target: Record<NoInfer<K>, number | null>,
    values: Record<K, number>,
    ms: number,
    options: TweenOptions = {},
  ): Tween {
    const present: Record<string, number> = {};
    for (const key of Object.keys(values) as K[]) {
      present[key] = target[key] ?? 0;
      target[key] = values[key];
    }
    return new Tween(target, present, ms, options);
  }

  /** Stops all tweens of an object where they are. */
  static clearAll(target: object): void {
    for (const tween of byTarget.get(target)?.slice() ?? []) tween.stop();
  }

  /** Stops only the tweens that move this value of the target. */
  static clear(target: object, key: string): void {
    for (const tween of byTarget.get(target)?.slice() ?? []) if (tween.#keys.includes(key)) tween.stop();
  }

  private constructor(target: Target, values: Record<string, number>, ms: number, options: TweenOptions) {
    const { ease = "linear", complete } = options;
    const delay = Math.max(options.delay ?? 0, 0);
    this.#target = target;
    this.#keys = Object.keys(values);
    this.#ends = Object.values(values);
    this.#duration = Math.max(ms, 0);
    this.#ease = typeof ease === "string" ? eases[ease] : ease;
    this.#complete = complete;
    this.#startTime = ticker.now + delay;
    running.push(this);
    const siblings = byTarget.get(target);
    if (siblings) siblings.push(this);
    else byTarget.set(target, [this]);
    if (delay === 0) this.#begin();
    if (delay === 0 && this.#duration === 0) this.#move(1);
  }

  get active(): boolean {
    return this.#active;
  }

  /** Leaves the object where it is and never calls back. */
  stop(): void {
    if (!this.#active) return;
    this.#active = false;
    const siblings = byTarget.get(this.#target)!;
    if (siblings.length === 1) byTarget.delete(this.#target);
    else siblings.splice(siblings.indexOf(this), 1);
  }

  /** Jumps to the end and never calls back. */
  skip(): void {
    if (!this.#active) return;
    if (!this.#starts) this.#begin();
    this.#move(1);
    this.stop();
  }

  /** Advances all tweens by one frame. */
  static #update(): void {
    const now = ticker.now;
    const present = running;
    // Those that start meanwhile wait for the next frame.
    running = [];
    for (const tween of present) {
      if (tween.#active) guarded(() => tween.#step(now));
    }
    const started = running;
    running = present.filter((it) => it.#active);
    for (const tween of started) running.push(tween);
  }

  #step(now: number): void {
    const elapsed = now - this.#startTime;
    if (elapsed < 0) return;
    if (!this.#starts) this.#begin();
    if (elapsed < this.#duration) {
      this.#move(this.#ease(elapsed, 0, 1, this.#duration));
      return;
    }
    this.#move(1);
    if (!this.#active) return;
    this.stop();
    this.#complete?.();
  }

  #move(share: number): void {
    const starts = this.#starts!;
    for (let i = 0; i < this.#keys.length; i++) {
      const start = starts[i]!;
      const end = this.#ends[i]!;
      this.#target[this.#keys[i]!] = share === 1 ? end : start + (end - start) * share;
    }
  }

  /** Takes shared properties over from other tweens, and records the start values. */
  #begin(): void {
    for (const other of byTarget.get(this.#target) ?? []) {
      if (other === this || !other.#starts) continue;
      const kept = other.#keys.map((key) => !this.#keys.includes(key));
      if (!kept.includes(false)) continue;
      other.#keys = other.#keys.filter((_, i) => kept[i]);
      other.#ends = other.#ends.filter((_, i) => kept[i]);
      other.#starts = other.#starts.filter((_, i) => kept[i]);
    }
    this.#starts = this.#keys.map((key) => this.#target[key] ?? 0);
  }
}
