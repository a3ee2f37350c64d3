import { GameConfig } from "@com/config/GameConfig.ts";
import { Button, sound, Tween } from "@engine";

/** The game's button, which gives way under the finger with a click. */
export class CustomButton extends Button {
  scaleTime = 100;
  scaleSize = 0.9;

  constructor(skin = "", label = "") {
    super(skin, label);
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.listen(this, "mousedown", this.scaleSmal);
    this.listen(this, "mouseup", this.scaleBig);
    this.listen(this, "mouseout", this.scaleBig);
  }

  scaleSmal(): void {
    sound.play(GameConfig.getSoundPath("normal_button"));
    Tween.clear(this, "scale");
    this.tween(this, { scale: this.scaleSize }, this.scaleTime);
  }

  scaleBig(): void {
    Tween.clear(this, "scale");
    this.tween(this, { scale: 1 }, this.scaleTime);
  }
}
