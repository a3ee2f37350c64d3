import { GameConfig } from "@com/config/GameConfig.ts";
import { Button, sound, Tween } from "@engine";

/** The game's button, which gives way under the finger with a click. */
export class CustomButton extends Button {
  scaleTime = 100;
  scaleSize = 0.9;
  #isPressed = false;

  constructor(skin = "", label = "") {
    super(skin, label);
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.listen(this, "mousedown", this.scaleSmal);
    this.listen(this, "mouseup", this.scaleBig);
    this.listen(this, "mouseout", this.scaleBig);
  }

  /** It keeps its area while it gives way, or taps on its rim would miss it. */
  override hitTest(x: number, y: number): boolean {
    const scale = this.#isPressed ? this.scale : 1;
    return super.hitTest(this.pivotX + (x - this.pivotX) * scale, this.pivotY + (y - this.pivotY) * scale);
  }

  scaleSmal(): void {
    this.#isPressed = true;
    sound.play(GameConfig.getSoundPath("normal_button"));
    Tween.clear(this, "scale");
    this.tween(this, { scale: this.scaleSize }, this.scaleTime);
  }

  scaleBig(): void {
    this.#isPressed = false;
    Tween.clear(this, "scale");
    this.tween(this, { scale: 1 }, this.scaleTime);
  }
}
