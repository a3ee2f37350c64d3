import { text } from "@com/component/helper/StringHelper.ts";
import { Box, Label } from "@engine";

type Values = readonly (number | string)[];

/** Clockwise from the upper left, each with the index of the attribute that it shows. */
const corners = [
  { x: -40, y: -70, stat: 0 },
  { x: 40, y: -70, stat: 1 },
  { x: 80, y: 0, stat: 3 },
  { x: 40, y: 70, stat: 5 },
  { x: -40, y: 70, stat: 4 },
  { x: -80, y: 0, stat: 2 },
];
/** The value that reaches a corner, and how far growth may pass it. */
const FULL = 130;
const MOST = 150;
const center = { x: 140, y: 110 };
const names = ["hp", "patk", "matk", "pdef", "mdef", "speed"] as const;

const polygon = (share: (stat: number) => number) =>
  corners.map(({ x, y, stat }) => [x * share(stat), y * share(stat)] as const);

/**
 * A hero's six base values and their growth as a hexagon, 280 x 220. All lists are in the order hp, physical attack,
 * magic attack, physical defence, magic defence, speed.
 */
export class StatRadar extends Box {
  readonly #grownPoly = this.addChild(Object.assign(new Box(), { alpha: 0.8 }));
  readonly #basePoly = this.addChild(Object.assign(new Box(), { alpha: 0.5 }));
  readonly #labels: Label[] = [];

  constructor() {
    super();
    this.size(2 * center.x, 2 * center.y);
    this.touch = "none";
    for (const share of [1, 2 / 3, 1 / 3]) {
      const ring = polygon(() => share);
      this.drawPoly(center.x, center.y, ring, share === 1 ? "#15222b" : null, "#8a7344", share === 1 ? 2 : 1);
    }
    // Thin lines over the polygons keep a small one readable.
    const axes = this.addChild(new Box());
    for (const { x, y } of corners)
      axes.drawPoly(
        center.x,
        center.y,
        [
          [0, 0],
          [x, y],
        ],
        null,
        "#8a7344",
      );
    for (const { x, y, stat } of corners) {
      const label = this.addChild(new Label(text(`common_${names[stat]}label2`)));
      Object.assign(label, { fontSize: 18, color: "#f7dd9c", stroke: 2, strokeColor: "#1d120a", align: "center" });
      // Captions stand beside the hexagon, which so has the whole height.
      label.anchorX = Number(x < 0);
      label.anchorY = 0.5;
      label.pos(center.x + x + Math.sign(x) * 8, center.y + y * 1.08);
      this.#labels[stat] = label;
    }
  }

  /** Replaces the names at the corners; a caption may have several lines. */
  set captions(captions: readonly string[]) {
    for (const [stat, label] of this.#labels.entries()) label.text = captions[stat];
  }

  set labelSize(size: number) {
    for (const label of this.#labels) label.fontSize = size;
  }

  /** Draws both polygons; an incomplete list draws none. */
  calulatePoly(base: Values, grown: Values = [0, 0, 0, 0, 0, 0]): void {
    this.#basePoly.clearDrawing();
    this.#grownPoly.clearDrawing();
    if (base.length < 6 || grown.length < 6) return;
    const own = polygon((stat) => Math.min(Number(base[stat]), FULL) / FULL);
    const total = polygon((stat) => Math.min(Number(base[stat]) + Number(grown[stat]), MOST) / FULL);
    this.#basePoly.drawPoly(center.x, center.y, own, "#f5f563", "#ffffff", 2);
    this.#grownPoly.drawPoly(center.x, center.y, total, "#b3e586", "#b7b1b3", 2);
  }
}
