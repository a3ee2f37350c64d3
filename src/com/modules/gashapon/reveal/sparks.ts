import { GameConfig } from "@com/config/GameConfig.ts";
import { Image, type Node } from "@engine";

export interface Flight {
  /** The point around which they fly; the parent's origin by default. */
  x?: number;
  y?: number;
  /** Their distances from it at the start and at the end. */
  from: number;
  to: number;
  count: number;
  ms: number;
  tint: number;
}

/** Sparks that fly towards a point or away from it, and vanish. */
export function sparks(parent: Node, { x = 0, y = 0, from, to, count, ms, tint }: Flight): void {
  for (let i = 0; i < count; i++) {
    const angle = ((i + Math.random()) / count) * 2 * Math.PI;
    const reach = 0.6 + 0.4 * Math.random();
    const at = (distance: number) => ({
      x: x + Math.cos(angle) * distance * reach,
      y: y + Math.sin(angle) * distance * reach,
    });
    const size = 26 + 34 * Math.random();
    const spark = parent.addChild(new Image(GameConfig.getImagePath("Gashapon", "spark"))).size(size, size);
    Object.assign(spark, at(from), { anchorX: 0.5, anchorY: 0.5, touch: "none", tint: i % 3 ? tint : 0xffffff });
    spark.tween(spark, at(to), ms, { ease: to > from ? "strongOut" : "linear" });
    spark.tween(spark, { alpha: 0, rotation: 90 }, ms, { ease: "strongIn", complete: () => spark.destroy() });
  }
}
