// Heaps of gold and silver, from a handful to a hoard.
import { good } from "../goods/index.ts";
import { type Picture, svg } from "../style.ts";

/**
 * Describes one good in a heap, in the order of the arguments of good, because heap spreads the
 * tuple straight into that call. Pieces are painted in the order given on a canvas of 160 by 120,
 * so chests and pouches come first and the ingots lie in front of them.
 */
type Piece = [good: string, x: number, y: number, size: number];

const heap = (name: string, ...pieces: Piece[]): Picture => ({
  name,
  svg: svg(160, 120, pieces.map((piece) => good(...piece)).join("")),
});

/**
 * At the default size an ingot at 98, 58 ends exactly in the corner at 160, 120.
 */
const ingot = (x: number, y: number, size = 62): Piece => ["ingot_gold", x, y, size];

export default [
  heap("heap0", ingot(40, 26, 80)),
  heap("heap1", ingot(16, 22, 76), ingot(62, 38, 82)),
  heap("heap2", ingot(44, 6, 72), ingot(10, 44, 74), ingot(76, 44, 74)),
  heap("heap3", ["gold-pouch_red", 28, 2, 104], ingot(4, 58), ingot(94, 58)),
  heap("heap4", ["chest_red", 24, 0, 112], ingot(0, 58), ingot(98, 58)),
  heap(
    "heap5",
    ["open-chest_red", 20, 0, 118],
    ingot(0, 40, 52),
    ingot(108, 40, 52),
    ingot(6, 62, 58),
    ingot(96, 62, 58),
  ),
  heap("silver0", ["ingot_silver", 34, 16, 92]),
  heap("silver1", ["silver-pouch_blue", 32, 2, 104], ["ingot_silver", 8, 56, 62]),
  heap("silver2", ["silver-chest_silver", 24, 0, 112], ["ingot_silver", 0, 58, 62], ["ingot_silver", 98, 58, 62]),
] satisfies Picture[];
