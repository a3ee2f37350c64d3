import { Image } from "@engine";
import type { EventValue } from "@generated/proto/com/data/vo/map.ts";
import { picturesOf } from "./mapObjects.ts";

/** The round picture of an object of the world map, in any size. */
export class MapEmblem extends Image {
  readonly #head = this.addChild(new Image());

  constructor() {
    super();
    this.touch = "none";
    this.#head.anchorTo({ left: 0, right: 0, top: 0, bottom: 0 });
  }

  show(info: EventValue): void {
    const [back, front = ""] = picturesOf(info);
    this.skin = back;
    this.#head.skin = front;
  }
}
