import { GameConfig } from "@com/config/GameConfig.ts";
import { Image } from "@engine";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { itemLook } from "./itemLook.ts";

/** The picture of a thing in the frame of its quality, in any size and without texts. */
export class ThingIcon extends Image {
  readonly picture = new Image();

  constructor() {
    super();
    this.touch = "none";
    this.addChild(this.picture).anchorTo({ left: 2, right: 2, top: 2, bottom: 2 });
    // The frame shrinks as a whole: its corners would not fit a small icon.
    this.slice = "0,0,0,0";
    this.size(40, 40);
  }

  /** Shows nothing for a thing that is in no table. */
  show(entry: ResourceValue | null): void {
    const look = itemLook(entry);
    this.skin = look && GameConfig.getImagePath("Common", `item_bg_${look.quality}`);
    this.picture.skin = look?.icon ?? "";
  }
}
