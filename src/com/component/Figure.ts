import { FrameAnimation } from "@engine";
import { AnimationHelper } from "./helper/AnimationHelper.ts";

/** The feet stand a little above the lower edge of a picture. */
const feet = 122 / 130;

/** The animation of a look has its number, with the first digit raised by one. */
export const figureId = (look: number): number => look + (look > 100_000 ? 100_000 : 10_000);

/** A hero's idle animation, with the feet at x and y. */
export class Figure extends FrameAnimation {
  #model = 0;

  constructor() {
    super();
    this.anchorX = 0.5;
    this.anchorY = feet;
    this.interval = 83;
  }

  /** A hero's `model_id`, or a player's dress; 0 for nobody. */
  get model(): number {
    return this.#model;
  }
  set model(id: number) {
    // A figure that failed to load is requested again.
    if (id === this.#model && this.hasFrames) return;
    this.#model = id;
    const standing = figureId(id);
    this.pictures = id > 0 ? AnimationHelper.getAnimationUrlsAttack(standing, "stand", 6) : [];
  }
}
