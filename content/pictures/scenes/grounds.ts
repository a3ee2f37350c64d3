// What places stand on, from the height `top` down to the foot of the screen.
import { grass } from "../props/nature.ts";
import { at, colours, darker, fill, haze, lighter, line, mix, r, times, verticalFade } from "../props/paint.ts";
import { dice } from "./landscape.ts";
import { depthScale } from "./stage.ts";

/**
 * Takes the height of the horizon and returns the drawing, so one ground fits places with
 * different horizons and can be wrapped by another.
 */
export type Ground = (top: number) => string;

/** The point at height `y` that lies `across` to the right of the middle, measured like a prop. */
const point = (across: number, y: number): string => `${r(320 + across * depthScale(y))} ${r(y)}`;

const base = (top: number, colour: string): string =>
  fill(`M0 ${top}H640V1136H0Z`, colour) + verticalFade(top, top + 260, lighter(colour, 0.4), 0.7, 0);

/** Open country. `worn` is the colour of the road and of the trodden middle. */
export const soil =
  (colour: string, worn: string, plants = "", flowers = ""): Ground =>
  (top) => {
    // All layers below share this generator, so a change to one layer's count or rolls alters the
    // layers built after it.
    const roll = dice(top);
    /** Scatters things over the ground, more of them far away, where they are small. */
    const scatter = (count: number, draw: (x: number, y: number, scale: number) => string) =>
      times(count, (_, t) => {
        // Runs from `top` + 6 to 1136. With `t` 0.5 the power gives 0.33, so half of the things
        // lie in the upper third.
        const y = top + 6 + t ** 1.6 * (1130 - top);
        return draw(roll() * 680 - 20, y, depthScale(y));
      });
    // The trodden oval around 320, 680, or the road through it. This is the smooth form of the
    // outline in `ragged`, so the two must change together.
    const isWorn = (x: number, y: number) =>
      Math.hypot((x - 320) / 330, (y - 680) / 165) < 1 || Math.abs(x - 320) < 75 * depthScale(y);
    const patches = scatter(70, (x, y, s) =>
      haze(
        x,
        y,
        (50 + roll() * 70) * s,
        (7 + roll() * 10) * s,
        roll() > 0.5 ? darker(colour) : lighter(colour, 0.3),
        0.4,
      ),
    );
    // The road and the trodden middle, with a ragged rim.
    const ragged = (grow: number) => {
      const side = (sign: number) =>
        Array.from({ length: 130 }, (_, i) => {
          const y = top + (i / 129) ** 1.5 * (1140 - top);
          // The oval spans 515 to 845. Outside it the root would be of a negative number and put
          // NaN in the path, so it is held at 0 and the road's width takes over.
          const middle = 320 * Math.sqrt(Math.max(0, 1 - ((y - 680) / 165) ** 2));
          const half =
            Math.max(middle, 70 * depthScale(y)) + (grow + roll() * 20 + 9 * Math.sin(y / 17 + sign)) * depthScale(y);
          return `${r(320 + sign * half)} ${r(y)}`;
        });
      // Down the left side and back up the right, so the points form one closed outline.
      return `M${[...side(-1), ...side(1).reverse()].join("L")}Z`;
    };
    // The wider shape goes underneath as a soft rim. Each call rolls its own edge, so the rim
    // varies in width.
    const trodden = fill(ragged(8), mix(worn, darker(colour), 0.55), 0.6) + fill(ragged(-12), worn);
    const mottled = scatter(240, (x, y, s) =>
      isWorn(x, y)
        ? haze(
            x,
            y,
            (14 + roll() * 40) * s,
            (4 + roll() * 9) * s,
            roll() > 0.45 ? darker(worn) : lighter(worn, 0.5),
            0.3,
          )
        : "",
    );
    const grit = fill(
      scatter(900, (x, y, s) => `M${r(x)} ${r(y)}h${r((1 + roll() * 2) * s)}v${r(s * 0.8)}h${r(-s)}Z`),
      darker(worn, 0.5),
      0.3,
    );
    const ruts = [-26, 26]
      .map((across) =>
        line(
          `M${point(across, top)}Q${point(across - 34, top + 200)} ${point(across + 12, 1136)}`,
          darker(worn),
          3,
          0.13,
        ),
      )
      .join("");
    const pebbles = scatter(110, (x, y, s) =>
      at(
        x,
        y,
        fill("M-5 1h12l-3-3Z", darker(worn, 0.55), 0.5) +
          fill("M-4 0l1-3 4-1 3 4Z", mix(worn, "#8a8a88", 0.6)) +
          fill("M-3-3l4-1 1 2Z", lighter(worn, 0.6)),
        s * (0.3 + roll() * 0.7),
      ),
    );
    // Without `plants` nothing grows. On worn soil about 6 in 100 tufts survive.
    const tufts =
      plants &&
      scatter(330, (x, y, s) =>
        isWorn(x, y) && roll() > 0.06
          ? ""
          : at(
              x,
              y,
              grass(roll() > 0.5 ? plants : darker(plants, 0.2), Math.round(x), roll() > 0.75 ? flowers : "").svg,
              s * (0.2 + roll() * 0.26),
            ),
      );
    return (
      base(top, colour) +
      patches +
      trodden +
      mottled +
      grit +
      haze(320, 660, 330, 150, lighter(worn, 0.3), 0.35) +
      ruts +
      pebbles +
      tufts
    );
  };

/** Rows of slabs, each `wide` across; a row is `deep` times as far from the horizon as the one before. */
function slabs(top: number, colour: string, wide: number, deep: number, stagger: boolean): string {
  const roll = dice(wide);
  let drawn = "";
  // Each row starts where the last one ended. `depthScale` must be above 0 from `top` on, or `y`
  // would not advance and the loop would not end.
  for (let y = top, row = 0; y < 1136; row++) {
    const next = y + depthScale(y) * 300 * deep;
    // Enough slabs to cover half the screen at the row's far edge, plus one for the stagger. At a
    // scale of 0.5 and 62 wide that is 11 + 1 on each side.
    const reach = Math.ceil(320 / depthScale(y) / wide) + 1;
    for (let i = -reach; i < reach; i++) {
      const left = (i + (stagger ? (row % 2) / 2 : 0)) * wide;
      const slab = `M${point(left, y)}L${point(left + wide, y)}L${point(left + wide, next)}L${point(left, next)}Z`;
      const tone = roll() > 0.5 ? lighter(colour, roll() * 0.12) : darker(colour, roll() * 0.14);
      drawn += fill(slab, tone) + line(slab, darker(colour, 0.55), depthScale(y), 0.4);
    }
    y = next;
  }
  return drawn;
}

export const paving =
  (colour = colours.stone): Ground =>
  (top) =>
    slabs(top, colour, 62, 0.11, true);

/**
 * Long narrow boards without stagger, so their seams run unbroken towards the horizon.
 */
export const boards =
  (colour = colours.wood): Ground =>
  (top) =>
    slabs(top, colour, 22, 0.55, false);

/** A carpet down the middle of another ground. */
export const carpeted =
  (ground: Ground, colour = colours.red): Ground =>
  (top) => {
    // Left open at 1140, below the screen, so the gold lines have no stroke across the bottom.
    const edges = (half: number) =>
      `M${point(-half, 1140)}L${point(-half, top)}L${point(half, top)}L${point(half, 1140)}`;
    return (
      ground(top) +
      fill(edges(62), darker(colour, 0.12)) +
      line(edges(56), colours.gold, 3, 0.8) +
      line(edges(49), colours.gold, 1, 0.6)
    );
  };

/** A round fighting floor inlaid in another ground. */
export const ringed =
  (ground: Ground, colour = colours.red): Ground =>
  (top) => {
    const disc = (radius: number, paint: string) => `<circle r="${radius}" ${paint}/>`;
    // One turn of the pattern spans 58 at radius 268, where 28 copies lie about 60 apart, so they
    // nearly join into a ring.
    const fret = times(28, (i) =>
      at(0, 0, line("M-22-268v-26h40v18h-26v-9h14M-22-268h58", colours.gold, 3.5, 0.85), 1, (i * 360) / 28),
    );
    const petals = times(12, (i) =>
      at(0, 0, line("M-22-84Q-44-140 0-186Q44-140 22-84", darker(colours.stone), 4, 0.4), 1, i * 30),
    );
    const floor = `${disc(316, `fill="${darker(colours.stone)}"`)}${disc(306, `fill="${darker(colour, 0.15)}"`)}${fret}${disc(254, `fill="${lighter(colours.stone, 0.3)}" stroke="${colours.gold}" stroke-width="5"`)}${petals}${disc(84, `fill="none" stroke="${colour}" stroke-opacity=".4" stroke-width="8"`)}`;
    // The flat circle is squashed to lie on the ground. Its radius of 316 becomes about 335 by
    // 171, so the sides run slightly off the screen. Its place is fixed and does not follow `top`.
    return `${ground(top)}${haze(320, 690, 400, 220, "#140c14", 0.5)}<g transform="translate(320 676) scale(1.06 .54)">${floor}</g>`;
  };
