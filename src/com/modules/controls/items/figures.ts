import { AnimationHelper } from "@com/component/helper/AnimationHelper.ts";
import { FrameAnimation } from "@engine";
import { RoleAnimItemRenderUI } from "@generated/ui/controls/items/RoleAnimItemRenderUI.ts";

// Heroes and players as they stand in popups and on maps. Owners keep them in the pool, under "roleanim_" or "pixelrole_"
// and the id that they show.

/** A hero on a stone, for popups and boss screens. */
export class RoleAnimItemRender extends RoleAnimItemRenderUI {
  /** Shows a hero's `model_id` or a player's dress; 0 removes the figure. The same figure is not restarted. */
  onRender(fashionId: number, scale = 2, isAuto = true): void {
    if (fashionId === this.Anim.model && this.Anim.hasFrames) return;
    this.Anim.model = fashionId;
    this.Anim.scale = scale;
    this.doPlay();
    if (!isAuto) this.doStop();
  }

  doPlay(): void {
    this.grey = false;
    this.Anim.play();
  }

  /** With `isBlack` the figure is grey: beaten. */
  doStop(isBlack = false): void {
    this.grey = isBlack;
    this.Anim.stop();
  }
}

/** A small figure that walks on the spot, with the feet at x and y: players and enemies on maps. */
export class PixelRoleItemRender extends FrameAnimation {
  constructor() {
    super();
    this.anchorX = 0.5;
    this.anchorY = 1;
    this.interval = 180;
  }

  onRender(fashionId: number, scale = 2, isAuto = true): void {
    this.pictures = AnimationHelper.getAnimationUrls(fashionId, "up", 4);
    this.scale = scale;
    this.doPlay();
    if (!isAuto) this.doStop();
  }

  doPlay(): void {
    this.grey = false;
    this.play();
  }

  doStop(isBlack = false): void {
    this.grey = isBlack;
    this.stop();
  }
}
