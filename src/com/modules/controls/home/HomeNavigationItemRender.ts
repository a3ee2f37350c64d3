import { StringHelper, text } from "@com/component/helper/StringHelper.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { Countdown } from "@com/modules/controls/common/Countdown.ts";
import { FrameAnimation } from "@engine";
import { HomeNavigationItemRenderUI } from "@generated/ui/controls/home/HomeNavigationItemRenderUI.ts";
import { isLocked, type NavigationEntry, openLevel, secondsLeft } from "./navigationEntry.ts";

/** One icon of the home screen's lists, with its red dot, its unlock level and the countdown to its reward. */
export class HomeNavigationItemRender extends HomeNavigationItemRenderUI<NavigationEntry> {
  readonly #countdown = new Countdown(this, (left) => this.#showTime(left));
  #light: FrameAnimation | null = null;

  override commitData(): void {
    const entry = this.Data;
    const locked = isLocked(entry);
    this.button.skin = GameConfig.getImagePath("City", entry.skin);
    this.labelname.text = entry.label;
    this.Red.slots = locked ? [] : entry.istype;
    this.IsImg.visible = locked;
    if (locked) this.IsLevel.text = text("limitLevel_djkf", openLevel(entry));
    const left = secondsLeft(entry);
    if (left === null) {
      this.#countdown.stop();
      this.Time.text = "";
    } else {
      this.#countdown.start(left);
    }
    this.#shine(entry.Special);
  }

  #showTime(left: number): void {
    this.Time.text = left > 0 ? StringHelper.formatTime1(left) : text("common_klj");
  }

  #shine(on: boolean): void {
    if (on && !this.#light) {
      this.#light = this.addChildAt(new FrameAnimation(), 1).pos(-20, -15);
      this.#light.scale = 0.8;
      this.#light.touch = "none";
      void this.#light.load(GameConfig.getAnimationPath("DungeonBoxLightEffects"));
    }
    if (!this.#light) return;
    this.#light.visible = on;
    if (on) this.#light.play();
    else this.#light.stop();
  }
}
