import { GameConfig } from "@com/config/GameConfig.ts";
import type { LayoutAnchors, Node } from "@engine";

const free: LayoutAnchors = { left: null, right: null, top: null, bottom: null, centerX: null, centerY: null };

/** The horizontal and vertical anchors for each of the position codes below. */
const places: readonly (readonly ["left" | "centerX" | "right", "top" | "centerY" | "bottom"])[] = [
  ["left", "bottom"],
  ["left", "centerY"],
  ["left", "top"],
  ["centerX", "top"],
  ["right", "top"],
  ["right", "centerY"],
  ["right", "bottom"],
  ["centerX", "bottom"],
  ["centerX", "centerY"],
];

/** Fits backgrounds to the whole screen and anchors nodes to its edges. */
export class UIFullAnchor {
  static readonly BottomLeft = 0;
  static readonly Left = 1;
  static readonly TopLeft = 2;
  static readonly Top = 3;
  static readonly TopRight = 4;
  static readonly Right = 5;
  static readonly BottomRight = 6;
  static readonly Bottom = 7;
  static readonly Center = 8;

  static SetSizeFull(node: Node): void {
    if (GameConfig.designAspect > 1) node.size(GameConfig.winWidth * GameConfig.designAspect, GameConfig.gameHeight);
  }

  static SetHeightFull(node: Node): void {
    node.size((node.width * GameConfig.gameHeight) / node.height, GameConfig.gameHeight);
  }

  static SetScaleFull(node: Node): void {
    node.scale = Math.max(1, GameConfig.designAspect);
  }

  /** Anchors a node to an edge, a corner or the centre, by the codes above. */
  static Reposition(node: Node, place: number = UIFullAnchor.Top, x = 0, y = 0): void {
    const [across, down] = places[place] ?? [];
    if (!across || !down) return;
    const extra = GameConfig.winHeight - GameConfig.gameHeight;
    const offset = { top: 0, centerY: -extra / 2, bottom: extra };
    node.anchorTo({ ...free, [across]: x, [down]: y + offset[down] });
  }
}
