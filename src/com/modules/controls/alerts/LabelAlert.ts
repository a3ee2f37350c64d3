import { UICustomEffect } from "@com/component/ui/UICustomEffect.ts";
import { GameConfig } from "@com/config/GameConfig.ts";
import { hooks } from "@com/config/hooks.ts";
import { CustomPopUpManager } from "@com/manager/CustomPopUpManager.ts";
import { popup } from "@com/modules/controls/popup.ts";
import { LabelAlertUI } from "@generated/ui/controls/alerts/LabelAlertUI.ts";

/** A short notice that disappears by itself and blocks no taps. */
export class LabelAlert extends popup("LabelAlert", LabelAlertUI, {
  many: true,
  modal: false,
  center: false,
  stays: true,
}) {
  #time = 0;

  onShow(text = "", time = 1000): void {
    this.#time = time;
    this.popupEffect = UICustomEffect.alphaPopupEffect;
    this.closeEffect = UICustomEffect.yPosDown100CloseEffect;
    this.TxtLabel.text = text;
    this.height += Math.max(0, this.TxtLabel.height - 34);
    this.pos((GameConfig.gameWidth - this.width) / 2, this.#top());
  }

  /** The first place that hides no notice with other words. */
  #top(): number {
    const others = CustomPopUpManager.dialogs.filter(
      (it) => it instanceof LabelAlert && it.TxtLabel.text !== this.TxtLabel.text,
    );
    // Above the world map.
    let top = hooks.worldMap.isShown() ? 250 : 480;
    for (const it of others.sort((a, b) => a.y - b.y))
      if (top < it.y + it.height && it.y < top + this.height) top = it.y + it.height + 6;
    return top;
  }

  override onOpened(): void {
    this.after(this.#time, this.close);
  }
}
