/*
 * Adds short-lived images to a node, each with one tween for its flight and a later one for its
 * fading.
 */
import { GameConfig } from "@com/config/GameConfig.ts";
import { Image, type Node } from "@engine";

/** Lets pictures of `sprites/Activity` rise from a node in a fan and fade out. */
export function sendUp(from: Node, picture: string, count: number, ms: number): void {
  for (let i = 0; i < count; i++) {
    const piece = from.addChild(new Image(GameConfig.getSpritePath("Activity", picture))).size(56, 56);
    Object.assign(piece, { anchorX: 0.5, anchorY: 0.5, touch: "none", scale: 0.4 });
    // Runs from -1 to 1: three pieces aim at x -240, 0 and 240. A single one would divide 0 by 0.
    const side = count > 1 ? (2 * i) / (count - 1) - 1 : 0;
    const goal = { x: side * 240, y: -110 - Math.random() * 110, scale: 1.2, rotation: side * 20 };
    from.tween(piece, goal, ms, { ease: "strongOut" });
    from.tween(piece, { alpha: 0 }, ms / 2, { delay: ms, complete: () => piece.destroyLater() });
  }
}
