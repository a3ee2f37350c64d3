import { GameConfig } from "@com/config/GameConfig.ts";
import type { Node } from "@engine";

/** Centres a popup, whose anchor is its middle, between a top and a bottom margin. */
export class UIPopupAnchor {
  static SetCenterPopup(popup: Node, top = 0, bottom = 0, y = 0): void {
    const { width, height } = popup;
    popup.pos(width / 2, height / 2 + (GameConfig.gameHeight - top - bottom) / 2 + y - height / 2);
  }

  /** Shrinks it until it fits. */
  static SetScale(popup: Node, top = 0, bottom = 0): void {
    popup.scale = Math.min(1, (GameConfig.gameHeight - top - bottom) / popup.height);
  }
}
