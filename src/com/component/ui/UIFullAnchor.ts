/*
 * Enlarges a node in proportion once the game area is taller than the design, through either its
 * size or its scale.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import type { Node } from "@engine";

/** Fits backgrounds to the whole screen. */
export class UIFullAnchor {
  static SetSizeFull(node: Node): void {
    if (GameConfig.designAspect > 1) node.size(GameConfig.winWidth * GameConfig.designAspect, GameConfig.gameHeight);
  }

  static SetScaleFull(node: Node): void {
    node.scale = Math.max(1, GameConfig.designAspect);
  }
}
