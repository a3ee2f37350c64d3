import { GameConfig } from "@com/config/GameConfig.ts";
import { Image, Node } from "@engine";

/** A centred row of stars, each as high as the row. They overlap where the row is too narrow for all. */
export class StarRow extends Node {
  #count = 0;

  constructor() {
    super();
    this.touch = "none";
    this.size(160, 24);
  }

  get count(): number {
    return this.#count;
  }
  set count(value: number) {
    this.#count = value;
    while (this.numChildren < value) this.addChild(new Image(GameConfig.getImagePath("Common", "star")));
    const { width, height } = this;
    const step = Math.min(height, (width - height) / Math.max(1, value - 1));
    const left = (width - height - step * (value - 1)) / 2;
    this.clearDrawing();
    // Gold on a golden armour can't be seen.
    if (value > 0) this.drawRect(left - 3, 0, width - 2 * left + 6, height, "#140c08", 0.6);
    for (const [i, star] of this.children.entries()) {
      star.visible = i < value;
      star.size(height, height).pos(left + i * step, 0);
    }
  }
}
