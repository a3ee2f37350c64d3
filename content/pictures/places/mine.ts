// The mountainside in which the ore holes lie.
import { bush, foliage, pineTree, rock } from "../props/index.ts";
import { at, darker, fill, haze, lighter, line, mix, r, times } from "../props/paint.ts";
import { birds, dice, ridge } from "../scenes/landscape.ts";
import { background, hanging, lit } from "../scenes/stage.ts";
import { linear } from "../style.ts";

/**
 * One seeded sequence feeds every cliff, so the order of calls is part of the picture: a roll
 * added or removed in crag or slope reshapes all cliffs after it. The finished rows lie over the
 * sky and under the trail, and the plants are placed on top by hand to suit them.
 */
const roll = dice(26);
const air = "#f6dcae";

/** A cliff with its top at (x, y): lit from the left, with grass on its crown. */
function crag(x: number, y: number, wide: number, colour: string): string {
  const off = (size: number) => r((roll() - 0.5) * size);
  // For a width of 100 the shoulders fall near -42 and 40, give or take 10, and the edge between
  // light and shade within 25 of the middle.
  const [left, right, edge] = [r(-wide * 0.42 + off(20)), r(wide * 0.4 + off(20)), off(wide * 0.5)];
  const [low, high] = [r(22 + off(16)), r(16 + off(20))];
  // Left open, so that it can begin the outline and also close as the patch of grass.
  const crown = `M${left} ${low}L${r(left / 2)} ${off(10)} ${r(right / 3)} -6 ${right} ${high}`;
  const outline = `${crown}L${r(wide * 0.7)} 110 ${wide} 260H${-wide}L${r(-wide * 0.66)} 96Z`;
  const cracks = times(
    7,
    () => `M${off(wide * 1.1)} ${r(48 + roll() * 70)}l${off(12)} 18 ${off(14)} ${r(roll() * 30)}`,
  );
  return at(
    x,
    y,
    fill(outline, colour) +
      fill(`M${edge} 34L${right} ${high} ${r(wide * 0.7)} 110 ${wide} 260H${edge + 20}l-26-150Z`, darker(colour), 0.7) +
      fill(`${crown}L${edge} 34Z`, mix(lighter(colour, 0.3), "#8fa858", 0.5)) +
      line(outline, darker(colour, 0.6), 1.4, 0.7) +
      line(cracks, darker(colour, 0.55), 1.2, 0.5),
  );
}

/** Rows of cliffs from the summit down, each in front of the last and clearer than it. */
const slope = times(8, (row, t) => {
  const colour = mix(mix("#b8a284", air, 0.3), "#b39a7a", t);
  // Rows start 100 apart but cliffs are 260 tall, so they overlap, and the last, from 936, reaches
  // below the picture's foot at 1136.
  const y = 236 + row * 100;
  // Outer cliffs come first, so the middle one overlaps its neighbours. Odd rows shift by 64, half
  // the spacing. The 34 * (1 - t) lowers the outer cliffs less as t nears 1.
  const cliffs = [-3, 3, -2, 2, -1, 1, 0].map((i) =>
    crag(320 + i * 128 + (row % 2) * 64, y + Math.abs(i) * 34 * (1 - t) + roll() * 30, 100 + roll() * 30, colour),
  );
  // The haze precedes its own cliffs, so it veils just the rows behind them.
  return haze(row % 2 ? 120 : 520, y + 50, 300, 50, air, 0.45) + cliffs.join("");
});

/**
 * One path for three strokes: a dark edge, the trail, and dashes as steps.
 */
const path = "M330 1136Q250 960 340 880T300 740 420 600 310 470 330 330";
const trail = `${line(path, "#4a3a2c", 30, 0.55)}${line(path, "#c9ab7c", 24)}
  <path d="${path}" fill="none" stroke="#8a6c46" stroke-width="22" stroke-dasharray="3 11"/>`;

const sky = `${linear("sky", [
  [0, "#3a6f98"],
  [0.55, "#a9c4c4"],
  [1, air],
])}<rect width="640" height="480" fill="url(#sky)"/>${haze(110, 240, 220, 160, "#fff6dc", 0.8)}
  ${ridge({ seed: 5, foot: 430, height: 220, peaks: 6, spread: 0.1, colour: "#6f9498", mist: air, opaque: true })}
  ${birds(3, 520, 200, 5, "#35545c", 7)}`;

/**
 * The sky must come first, since its rectangle is opaque.
 */
const mine = lit(
  [
    sky + slope + trail,
    hanging([
      [pineTree(2, -0.5), 268, 372, 0.36],
      [pineTree(3), 378, 420, 0.42],
      [bush(foliage.maple, 4), 262, 476, 0.6],
      [pineTree(4, 0.7), 96, 650, 0.6],
      [bush(foliage.green, 2), 150, 662, 0.8],
      [pineTree(6, -0.6), 548, 660, 0.62],
      [bush(foliage.ginkgo, 7), 500, 668, 0.7],
      [rock("#8a7c6a"), 384, 800, 0.6],
      [bush(foliage.green, 9), 268, 872, 0.8],
    ]),
  ],
  { ambient: "#fff2e0", glow: 0.2 },
);

export default [background("mine", mine)];
