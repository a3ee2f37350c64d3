import type { Tween } from "@engine";
import { GainRowUI } from "@generated/ui/controls/training/GainRowUI.ts";

export interface Gain {
  name: string;
  now: number;
  /** What the next training makes of it, where that is known. */
  next?: number;
  /** Plain numbers by default. */
  format?(value: number): string;
}

/** A number that training raises: what it is now, and what it will be. */
export class GainRow extends GainRowUI {
  #now = 0;
  #rolling: Tween | null = null;

  /** After a training the number rolls up from the one shown before. Returns the gain as "攻击+120"; empty for none. */
  show({ name, now, next = now, format = String }: Gain, trained = false): string {
    const { Now } = this;
    const before = this.#now;
    this.#now = now;
    this.Name.text = name;
    this.Next.text = format(next);
    this.Arrow.visible = this.Next.visible = next !== now;
    this.#rolling?.stop();
    const rises = trained && now > before;
    Now.text = format(rises ? before : now);
    if (!rises) return "";
    const counter = {
      get value(): number {
        return before;
      },
      set value(value: number) {
        Now.text = format(Math.round(value));
      },
    };
    this.#rolling = this.tween(counter, { value: now }, 500, { ease: "strongOut" });
    return `${name}+${format(now - before).replace(/^[+-]/, "")}`;
  }
}
