import { randRange } from "@com/utils/Mathf.ts";
import type { EaseName, Node, View } from "@engine";

export type Point = { x: number; y: number };
type Done = () => void;

// biome-ignore lint/suspicious/noExplicitAny: TypeScript asks this of the base of a mixin.
type BodyScene = new (...args: any[]) => View & { readonly Root: Node };

/**
 * The motions that a single hero and a whole army share. Each moves the scene's `Root`. Times are those at a time scale
 * of 1; a callback runs at the motion's peak.
 */
export function withMotions<Base extends BodyScene>(base: Base) {
  return class extends base {
    /** 1 stands on the left and strikes to the right, 2 the other way round. */
    direction = 1;
    /** Where `Root` stands at rest. */
    readonly rest: Point = { x: this.Root.x, y: this.Root.y };
    /** Where it stands between two motions: at rest, or at the end of a dash. */
    #stand = this.rest;
    #isFlashing = false;

    get forward(): number {
      return this.direction === 1 ? 1 : -1;
    }

    /** Turns the red flash of a hit on or off. */
    flash(_on: boolean): void {}

    injureOnce(timeScale: number): void {
      if (this.#isFlashing) return;
      this.#isFlashing = true;
      this.flash(true);
      const ms = Math.floor(200 / timeScale);
      this.#glide(-16, ms * 0.3, "strongOut", () => this.#glide(0, ms * 0.7));
      this.after(ms, this.#endFlash);
    }

    /** One hit of several: a short shudder. */
    injureMore(timeScale: number): void {
      this.flash(true);
      const ms = Math.floor(135 / timeScale);
      this.#glide(-randRange(6, 12), ms / 3, "strongOut", () => this.#glide(0, ms / 1.5, "backOut"));
      this.after(ms, this.#endFlash);
    }

    dodge(timeScale: number): void {
      const ms = Math.floor(150 / timeScale);
      this.#glide(-30, ms, "quadOut", () => this.#glide(0, ms));
    }

    /** Lunges and returns: a strike. */
    wave(timeScale: number, onFinish?: Done): void {
      this.#glide(30, Math.floor(200 / timeScale), "backIn", () => {
        this.#glide(0, Math.floor(100 / timeScale));
        onFinish?.();
      });
    }

    /** Winds up and swells: a spell. */
    zoom(timeScale: number, onFinish?: Done): void {
      const { Root } = this;
      const settle = (): void => {
        this.tween(Root, { scale: 1 }, Math.floor(120 / timeScale), { delay: 20 });
        onFinish?.();
      };
      const swell = (): void => void this.tween(Root, { scale: 1.1 }, Math.floor(20 / timeScale), { complete: settle });
      this.tween(Root, { scale: 0.85 }, Math.floor(280 / timeScale), { complete: swell });
    }

    /** Takes `Root` to a point, where it stays. */
    move(goal: Point, ms: number, onFinish?: Done): void {
      this.#stand = goal;
      this.tween(this.Root, { x: goal.x, y: goal.y }, ms, { complete: () => onFinish?.() });
    }

    /** Puts `Root` back at once; its tweens must have been stopped. */
    resetMotions(): void {
      this.#stand = this.rest;
      this.#endFlash();
      this.Root.pos(this.rest.x, this.rest.y).scale = 1;
    }

    #endFlash(): void {
      this.#isFlashing = false;
      this.flash(false);
    }

    #glide(forwards: number, ms: number, ease: EaseName = "linear", complete: Done = () => {}): void {
      this.tween(this.Root, { x: this.#stand.x + forwards * this.forward }, ms, { ease, complete });
    }
  };
}
