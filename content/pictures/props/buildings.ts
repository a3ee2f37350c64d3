// Houses, gates and their parts.
import { jar, lantern, plaque, sack } from "./furnishings.ts";
import {
  at,
  box,
  colours,
  darker,
  dot,
  fill,
  type Light,
  lighter,
  line,
  mirrored,
  oval,
  type Prop,
  pole,
  r,
  solid,
  times,
  writing,
} from "./paint.ts";

/**
 * Draws houses, walls, gates and stalls as SVG text, wrapped in props that add lights and a shadow
 * where needed. A prop's origin is the middle of its foot, and y is negative upwards. Large pieces
 * reuse small ones: house stacks storey and roof, storey calls lattice, and gate sets a house on a
 * wall. Taking just the svg of a nested prop drops its lights, so the outer prop lists its own.
 * Later parts of a string paint over earlier ones.
 */
const { red, lacquer, gold, wood, darkWood, stone, cloth, jade, tiles, fire, ink } = colours;

/** A tiled roof with rising eaves over a row of brackets; (0, 0) is the middle of its lower edge. */
export function roof(half: number, high: number, colour: string): string {
  // Half the ridge's length, and how far the corners rise. A house of default size asks for a half
  // of 148 and a height of 56.4, which gives about 91.8 and 20.3.
  const [top, lift] = [half * 0.62, high * 0.36];
  // Runs from the left corner to the right one and must end there, because the tiled outline
  // carries on from that point up the hip and back along the ridge.
  const eaves = `M${-half} ${r(-lift)}Q${r(-half * 0.84)} 0 ${r(-half * 0.6)} 0H${r(half * 0.6)}Q${r(half * 0.84)} 0 ${half} ${r(-lift)}`;
  const rows = times(Math.round(half / 4.5), (_, t) => {
    const u = t * 2 - 1;
    // A row of tiles ends on the flat edge until u passes 0.72 to either side, then climbs with
    // the corner: at u = 1 it ends 0.28 * 1.3, or 0.364 of the lift, higher.
    return `M${r(u * top)} ${-high}Q${r(u * top * 1.12)} ${r(-high * 0.4)} ${r(u * half * 0.88)} ${r(-Math.max(0, Math.abs(u) - 0.72) * lift * 1.3)}`;
  });
  const hip = `M${r(top)} ${-high}Q${r(top * 1.2)} ${r(-high * 0.4)} ${half} ${r(-lift)}l4-6`;
  return `${box(-half * 0.76, -2, half * 1.52, 11, darker(jade))}${times(Math.round(half / 8), (_, t) => fill(`M${r((t - 0.5) * half * 1.4 - 4)} 2h8l-2 6h-4Z`, gold))}
    ${solid(`${eaves}Q${r(top * 1.2)} ${r(-high * 0.4)} ${r(top)} ${-high}H${r(-top)}Q${r(-top * 1.2)} ${r(-high * 0.4)} ${-half} ${r(-lift)}Z`, colour, "down")}
    ${line(rows, darker(colour, 0.55), 2.4, 0.7)}${at(-1.8, 0, line(rows, lighter(colour, 0.4), 1.2, 0.6))}${pole(eaves, gold, 1.8)}
    ${mirrored(pole(hip, lighter(colour, 0.15), 3) + solid(`M${r(top - 8)} ${-high}q10-4 6-16 14 6 7 18Z`, gold))}${pole(`M${r(-top)} ${-high}H${r(top)}`, lighter(colour, 0.15), 4)}`;
}

/** A paper window behind a lattice. */
export function lattice(x: number, y: number, w: number, h: number, paper = "#ffd98c"): string {
  const [columns, rows] = [Math.round(w / 10), Math.round(h / 12)];
  const bars =
    times(columns, (i) => `M${r(x + (i * w) / columns)} ${r(y)}v${r(h)}`) +
    times(rows, (i) => `M${r(x)} ${r(y + (i * h) / rows)}h${r(w)}`);
  return (
    box(x, y, w, h, paper, "down") +
    line(bars, darkWood, 1.2) +
    line(`M${r(x)} ${r(y)}h${r(w)}v${r(h)}h${r(-w)}Z`, darkWood, 2.6)
  );
}

/** One floor of a house: pillars with windows between them. */
function storey(half: number, high: number, wall: string, door: boolean): string {
  // The | 1 makes the count odd, so that there is a middle bay for the door: a half of 85.8 rounds
  // to 4 and becomes 5.
  const bays = Math.max(3, Math.round(half / 22) | 1);
  const step = (half * 2) / bays;
  const bay = (i: number) =>
    door && i === (bays - 1) / 2
      ? box(-step / 2, -high * 0.8, step, high * 0.8, "#c9762c", "down")
      : lattice(-half + (i + 0.2) * step, -high * 0.72, step * 0.6, high * 0.42);
  // The shade under the eaves comes last, so that it darkens the tops of the pillars too.
  return `${box(-half, -high, half * 2, high, wall)}${times(bays, bay)}${box(-half, -high * 0.06, half * 2, high * 0.06, darkWood)}
    ${times(bays + 1, (i) => box(-half + i * step - 3.5, -high, 7, high, red, "round"))}${fill(`M${-half} ${-high}h${half * 2}v${r(high * 0.22)}H${-half}Z`, ink, 0.35)}`;
}

interface House {
  width?: number;
  floors?: number;
  roofs?: string;
  wall?: string;
  name?: string;
}

/** A house, a hall or, with many floors, a pagoda. */
export function house({ width = 220, floors = 1, roofs = tiles, wall = cloth, name = "" }: House = {}): Prop {
  let [half, foot] = [width / 2, -12];
  let svg =
    box(-half - 14, -12, width + 28, 12, stone, "down") +
    times(2, (i) => box(-36 + i * 5, -4 - i * 6, 72 - i * 10, 6, lighter(stone), "down"));
  const lights: Light[] = [{ x: 0, y: -50, reach: half * 1.2, colour: fire }];
  for (let floor = 0; floor < floors; floor++) {
    const high = floor === 0 ? 96 : 62;
    // The topmost roof grows with the width of its floor, to 56.4 for a single floor 220 wide,
    // while the roofs below it stay at 32.
    const rise = floor === floors - 1 ? 30 + half * 0.24 : 32;
    svg +=
      at(0, foot, storey(half, high, wall, floor === 0)) + at(0, foot - high, roof(r(half * 1.2 + 16), r(rise), roofs));
    if (floor === 0) svg += mirrored(at(half + 6, foot - high + 4, lantern(6).svg, 0.55));
    // The 6 sinks the next floor below the ridge of this roof, and being painted later it covers
    // that ridge. The second floor stands at -12 - (96 + 32 - 6), or -134.
    foot -= high + rise - 6;
    half = r(half * 0.78);
  }
  // The ground floor is 96 high in any house, so the plaque can hang at a fixed height whatever
  // the number of floors.
  return { svg: svg + (name && at(0, -102, plaque(name).svg, 0.62)), lights, shadow: width * 0.62 };
}

/** A city wall with battlements. */
export function wall(width: number, colour = stone): Prop {
  const half = width / 2;
  // Eight courses of 16 fill 128 of the wall's 130 units. Odd rows shift by 18, half a stone, so
  // that joints don't line up from one row to the next.
  const courses = times(
    8,
    (row) =>
      `M${-half} ${-16 * row}h${width}${times(Math.floor(width / 36), (i) => `M${-half + 9 + i * 36 + (row % 2) * 18} ${-16 * row}v-16`)}`,
  );
  return {
    svg: `${times(Math.round(width / 34), (_, t) => box(-half + t * (width - 22), -148, 22, 20, colour))}${box(-half, -130, width, 130, colour, "down")}${line(courses, ink, 1, 0.22)}${box(-half, -132, width, 6, lighter(colour))}`,
  };
}

/** A city gate with its tower. */
export function gate(name: string, colour = stone, roofs = tiles): Prop {
  const studs = times(5, (row) => times(3, (i) => dot(9 + i * 11, -14 - row * 16, 2, gold)));
  // The house stands at -158 because the wall's top edge, 132 * 1.2, comes to about that height.
  // The wall is painted after it, and its battlements hide the house's foot.
  return {
    lights: [-72, 72].map((x) => ({ x, y: -92, reach: 110, colour: fire })),
    svg: `${at(0, -158, house({ width: 210, floors: 2, roofs, wall: lacquer }).svg, 0.86)}${at(0, 0, wall(240, lighter(colour, 0.1)).svg, 1.2)}
      ${solid("M-54 0V-72a54 50 0 0 1 108 0V0Z", darker(colour))}${mirrored(solid("M0 0V-112a43 40 0 0 1 43 40V0Z", red, "down") + studs + at(76, -126, lantern(10).svg, 0.8))}${at(0, -140, plaque(name).svg, 0.72)}`,
  };
}

/** A gateway of pillars and roofs over a street. */
export const archway = (name: string, roofs = tiles): Prop => ({
  lights: [-88, 88].map((x) => ({ x, y: -96, reach: 100, colour: fire })),
  svg: `${mirrored(`${box(58, -134, 62, 14, jade)}${box(114, -140, 11, 140, red, "round")}${box(108, -18, 23, 18, stone)}${at(96, -146, roof(54, 26, roofs))}${at(88, -120, lantern(6).svg, 0.7)}${box(52, -190, 13, 190, red, "round")}${box(46, -22, 25, 22, stone)}`)}
    ${box(-52, -186, 104, 40, jade)}${at(0, -164, plaque(name).svg, 0.7)}${at(0, -194, roof(98, 40, roofs))}`,
});

/** A market stall under a striped awning. */
export function stall(awning = red, sign = "", fruit = "#f08a4a"): Prop {
  const stripe = (i: number) => {
    // Seven stripes, 16 wide at the top, run from -56 to 56, and flare to 22 each at the bottom,
    // from -77 to 77.
    const [top, low] = [-56 + i * 16, -77 + i * 22];
    const colour = i % 2 ? cloth : awning;
    return (
      solid(`M${top} -138h16L${low + 22} -106h-22Z`, colour) +
      solid(`M${low} -106h22v8q-11 12-22 0Z`, darker(colour, 0.14))
    );
  };
  const basket = (x: number, colour: string) =>
    at(
      x,
      -44,
      times(5, (i) => oval(i < 3 ? -9 + i * 9 : -32 + i * 9, i < 3 ? -11 : -18, 5.5, 5.5, colour)) +
        solid("M-17-10H17L13 0H-13Z", "#c9a05a", "down"),
    );
  return {
    shadow: 88,
    lights: [{ x: 0, y: -70, reach: 100, colour: fire }],
    svg: `${box(-60, -108, 120, 70, darker(darkWood))}${mirrored(pole("M64 0V-108", wood, 4))}${solid("M-60-52H60L68-40H-68Z", lighter(wood))}${box(-68, -40, 136, 40, wood, "down")}
      ${basket(-40, fruit)}${basket(-2, "#8fbf5a")}${at(30, -44, jar("", "#4f8a86").svg, 0.5)}${at(51, -43, jar("").svg, 0.38)}
      ${solid("M-26-40H26V-8L0-2-26-8Z", awning)}${writing(sign, 0, -23, 26, "#fff0c8")}${times(7, stripe)}${at(80, 6, sack("米").svg, 0.8)}`,
  };
}

/**
 * The gold bands sit at fixed heights of 34 and 200, so a pillar shorter than that would leave the
 * upper one in the air. The shaft stops 10 above the floor, behind the stone base.
 */
export const pillar = (high = 330, colour = red): Prop => ({
  shadow: 30,
  svg: `${box(-14, -high, 28, high - 10, colour, "round")}${box(-15, -34, 30, 6, gold, "round")}${box(-15, -200, 30, 5, gold, "round")}${solid("M-18-16Q-28-6-21 1Q0 7 21 1Q28-6 18-16Q0-12-18-16Z", stone, "round")}`,
});

/** A stone railing. */
export const railing = (width: number, colour = lighter(stone, 0.4)): Prop => ({
  svg: `${box(-width / 2, -20, width, 20, colour, "down")}${box(-width / 2, -34, width, 6, colour, "down")}${times(Math.round(width / 52) + 1, (_, t) => at((t - 0.5) * width, 0, box(-5, -40, 10, 40, colour, "round") + oval(0, -45, 6, 7, colour)))}`,
});
