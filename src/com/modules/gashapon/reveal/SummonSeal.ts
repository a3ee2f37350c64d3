import { GameConfig } from "@com/config/GameConfig.ts";
import { sound } from "@engine";
import { SummonSealUI } from "@generated/ui/gashapon/SummonSealUI.ts";
import { type Drawn, tintOf } from "./Drawn.ts";
import type { SummonCard } from "./SummonCard.ts";
import { sparks } from "./sparks.ts";

/** The quality at which a charge begins, and the milliseconds for which it stays at each. */
const LOWEST = 2;
const STEP_MS = 380;
const RESTING_TINT = 0x9a7a48;

/** The turning seal behind the cards. While it charges, its colour climbs through the qualities to that of the result. */
export class SummonSeal extends SummonSealUI {
  constructor() {
    super();
    this.#tint(RESTING_TINT);
  }

  charge(card: SummonCard, drawn: Drawn, done: () => void, from = LOWEST): void {
    const step = (quality: number): void => {
      this.#pulse(quality);
      card.shine(tintOf(quality), (quality - LOWEST) * 0.8);
      if (quality < drawn.quality) this.after(STEP_MS, () => step(quality + 1));
      // The last pause before a rare result is longer.
      else this.after(STEP_MS * (drawn.isRare ? 2 : 1.3), release);
    };
    const release = (): void => {
      this.tween(this.Beam, { alpha: 0.25 }, 500);
      this.tween(this.Rings, { scale: 1 }, 500, { ease: "backOut" });
      if (!drawn.isRare) sound.play(GameConfig.getSoundPath("get_award"));
      done();
    };
    this.stopTimers();
    step(Math.min(from, drawn.quality));
  }

  #pulse(quality: number): void {
    const tint = tintOf(quality);
    const power = Math.max(0, quality - LOWEST) / 5;
    this.#tint(tint);
    Object.assign(this.Wave, { alpha: 0.9, scale: 3.2 });
    this.tween(this.Wave, { alpha: 0, scale: 0.8 }, STEP_MS);
    this.tween(this.Rings, { scale: 1 - 0.2 * power }, STEP_MS, { ease: "backOut" });
    this.tween(this.Beam, { alpha: power, scaleX: 0.6 + 1.4 * power }, STEP_MS);
    sparks(this, { from: 520, to: 90, count: 6 + quality * 3, ms: STEP_MS * 1.6, tint });
  }

  #tint(tint: number): void {
    for (const light of [this.Beam, this.Glow, this.Outer, this.Inner, this.Wave]) light.tint = tint;
  }
}
