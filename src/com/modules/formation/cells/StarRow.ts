import { GameConfig } from "@com/config/GameConfig.ts";
import { Image, Node } from "@engine";

const MOST_STARS = 12;

/** A hero's stars in a row; they overlap where the row would be too wide. */
export class StarRow extends Node {
  starSize = 16;
  /** The greatest width. */
  most = 240;
  readonly #stars: Image[] = [];

  constructor() {
    super();
    this.touch = "none";
  }

  show(stars: number): void {
    const { starSize } = this;
    const count = Math.min(stars, MOST_STARS);
    const step = Math.min(starSize, (this.most - starSize) / Math.max(1, count - 1));
    while (this.#stars.length < count) {
      this.#stars.push(this.addChild(new Image(GameConfig.getImagePath("Common", "star"))));
    }
    for (const [i, star] of this.#stars.entries()) {
      star.visible = i < count;
      star.size(starSize, starSize).pos(i * step, 0);
    }
    this.size(starSize + step * Math.max(0, count - 1), starSize);
  }
}
