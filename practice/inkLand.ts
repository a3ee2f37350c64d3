// Invented land for the world map, painted in ink. Every zoom has a land of its own; its tiles fit together because
// everything is placed by its position in the whole picture.

export const TILE = 512;
export const PAPER = "#e9dcb9";
const INK = "#4a4234";
/** Each cell holds one hill, field, wood or village. */
const CELL = 112;

/** A number from 0 to 1 that depends only on these. */
function chance(...seeds: number[]): number {
  let hash = 2166136261;
  // The order of the seeds counts. XOR cuts each one to a 32-bit integer, so negative cell numbers
  // work, but fractions would be lost.
  for (const seed of seeds) {
    hash = Math.imul(hash ^ seed, 2654435761);
    // Multiplying passes differences on only to higher bits; this brings them back down before the
    // next seed comes in.
    hash ^= hash >>> 15;
  }
  // The shift makes the signed hash unsigned, so the result may be 0 but stays below 1. Picking a
  // crop by index relies on that.
  return (hash >>> 0) / 2 ** 32;
}

const times = (count: number, draw: (i: number) => string): string =>
  Array.from({ length: count }, (_, i) => draw(i)).join("");

/** Winding lines side by side. */
interface Ways {
  runsNorth: boolean;
  /**
   * Also a seed of each line's phase in `course`, so another spacing bends the lines differently,
   * too.
   */
  spacing: number;
  /**
   * The farthest that a line strays to either side: the weights of the two sines add up to 1.
   */
  sway: number;
  /** Half the width that stays free of everything else. */
  clearance: number;
  /** Width, colour and further attributes of each stroke. */
  strokes: [width: number, colour: string, more?: string][];
}

const road: Ways["strokes"] = [
  [13, "#a8895a", 'opacity=".7"'],
  [10, "#f3e9cd"],
];
/**
 * Painted in this order, so the roads cross over the first entry. Strokes go from wide to narrow,
 * which leaves the wider ones showing as edges.
 */
const allWays: Ways[] = [
  {
    runsNorth: false,
    spacing: 760,
    sway: 130,
    clearance: 56,
    strokes: [
      [54, "#b9c4a0", 'opacity=".5"'],
      [39, "#4f6f72"],
      [36, "#9dc0bb"],
      [16, "#b4d1c8"],
    ],
  },
  { runsNorth: true, spacing: 540, sway: 70, clearance: 36, strokes: road },
  { runsNorth: false, spacing: 1130, sway: 50, clearance: 26, strokes: road },
];

/** Where the line of this number is, so far along its way. */
function course({ spacing, sway }: Ways, line: number, along: number): number {
  const phase = 6.28 * chance(line, spacing);
  return line * spacing + sway * (Math.sin(along / 190 + phase) * 0.75 + Math.sin(along / 71 + 2 * phase) * 0.25);
}

function isOnWay(x: number, y: number): boolean {
  return allWays.some((ways) => {
    const [along, across] = ways.runsNorth ? [y, x] : [x, y];
    // Only the nearest line is tested. That is enough while sway and clearance together stay below
    // half the spacing, as 130 + 56 < 380.
    return Math.abs(course(ways, Math.round(across / ways.spacing), along) - across) < ways.clearance;
  });
}

function drawWays(ways: Ways, left: number, top: number): string {
  const [start, side] = ways.runsNorth ? [top, left] : [left, top];
  return times(3, (nearby) => {
    // The third line is needed where spacing is 540: it lies more than 540 past the tile's edge,
    // but a sway of 70 can bring it inside the 512.
    const line = Math.floor(side / ways.spacing) + nearby;
    // 41 points, from 64 before the tile to 64 past it, so no line ends in sight. As TILE is a
    // multiple of 16, neighbouring tiles compute the same points and their lines meet.
    const points = times(TILE / 16 + 9, (step) => {
      const along = (step - 4) * 16;
      const across = (course(ways, line, start + along) - side).toFixed(1);
      return ways.runsNorth ? `${across},${along} ` : `${along},${across} `;
    });
    const stroke = ([width, colour, more = ""]: Ways["strokes"][number]): string =>
      `<polyline points="${points}" fill="none" stroke="${colour}" stroke-width="${width}" ${more}/>`;
    return ways.strokes.map(stroke).join("");
  });
}

const at = (x: number, y: number, size: number, body: string): string =>
  `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${size.toFixed(2)})">${body}</g>`;

const outline = "M-44 14Q-30 4-22-16-17-24-12-22-6-44 2-42 10-40 16-18 22-20 27-8 34 8 46 14";
/**
 * The outline is filled first and then inked without being closed, so the foot of a hill has no
 * line. The gradient `hill` is defined in `paintTile`.
 */
const peak = `<path d="${outline}" fill="url(#hill)"/><path d="${outline}M2-40Q-3-22 3-10M-12-21Q-10-10-16 0M16-17Q14-6 20 3" fill="none" stroke="${INK}" stroke-width="1.700" stroke-linecap="round" opacity=".75"/>`;
const pine = `<path d="M0 10V0" stroke="${INK}" stroke-width="2"/><path d="M0-22L7-10H4L11 2H-11L-4-10H-7Z" fill="#5f8262" stroke="${INK}" stroke-opacity=".6"/>`;
const blossom = `<path d="M0 10V-2" stroke="${INK}" stroke-width="2"/><circle cy="-9" r="10" fill="#e2a39c"/><circle cx="-3" cy="-11" r="5" fill="#f2c9be"/>`;
const house = `<path d="M-11-2H11V10H-11Z" fill="#f6efdc" stroke="${INK}"/><path d="M-18-1Q-11-4-9-12H9Q11-4 18-1Z" fill="#5b6166"/><path d="M-3 3H3V10H-3Z" fill="#9c4a2a"/>`;
const plot = (colour: string): string =>
  `<path d="M-20-12H22L18 12H-24Z" fill="${colour}" stroke="#8f8350"/><path d="M-18-6H18M-19 0H17M-20 6H16" stroke="#7d7f45" stroke-dasharray="2 3" opacity=".7"/>`;
const tuft = `<path d="M-5 0L-8-7M0 0V-9M5 0L8-7" stroke="#8a9166" stroke-width="1.500"/>`;

/** `roll` gives the cell's own numbers. */
function drawCell(region: number, roll: (i: number) => number): string {
  // The region weighs more, so neighbouring cells look alike: at 0.9 the kind is at least 0.54,
  // which allows only hills and woods.
  const kind = 0.6 * region + 0.4 * roll(0);
  // Things are placed from top to bottom, so nearer ones cover those behind. Each use of `roll`
  // has its own range of numbers; a count above 10 would make them overlap.
  const scattered = (count: number, body: (i: number) => string): string =>
    times(count, (i) => at(56 * roll(i + 10) - 28, (44 * i) / count - 20, 0.8 + 0.3 * roll(i + 20), body(i)));
  if (kind > 0.62) return at(-20, -10, 0.9 + 0.4 * roll(1), peak) + at(18, 12, 0.7 + 0.4 * roll(2), peak);
  if (kind > 0.5) return scattered(5, (i) => (roll(i + 30) < 0.2 ? blossom : pine));
  if (kind > 0.42) return scattered(3, () => tuft);
  if (roll(3) < 0.3) return scattered(3, (i) => (i === 0 ? blossom : house));
  const crops = ["#d9c97c", "#bcc584", "#cfd39a"];
  const row = (i: number): number => Math.floor(i / 2);
  // Two rows of two. The lower row moves 4 to the left for its 24 down, which continues the slant
  // of `plot`.
  return times(4, (i) =>
    at((i % 2) * 40 - 18 - row(i) * 4, row(i) * 24 - 12, 0.9, plot(crops[Math.floor(3 * roll(i + 4))])),
  );
}

/** One tile as an SVG picture. */
export function paintTile(zoom: number, x: number, y: number): string {
  const [left, top] = [x * TILE, y * TILE];
  // 8 cells each way, beginning one before the tile. A wash reaches up to 120 from its middle, so
  // cells beyond the edge still colour this tile.
  const across = Math.ceil(TILE / CELL) + 3;
  const washes: string[] = [];
  const things = times(across * across, (i) => {
    // Counted over the whole picture, not the tile, so each tile that shows a cell rolls the same
    // numbers for it.
    const [column, row] = [
      Math.floor(left / CELL) - 1 + (i % across),
      Math.floor(top / CELL) - 1 + Math.floor(i / across),
    ];
    const roll = (n: number): number => chance(zoom, column, row, n);
    const [middleX, middleY] = [(column + 0.3 + 0.4 * roll(40)) * CELL, (row + 0.3 + 0.4 * roll(41)) * CELL];
    const region = chance(zoom, Math.floor(column / 3), Math.floor(row / 2));
    // Filled while `things` is being built, so the picture must be put together afterwards. Cells
    // on a way get their wash, too.
    washes.push(at(middleX - left, middleY - top, roll(42) * 0.6 + 0.6, '<circle r="100" fill="url(#wash)"/>'));
    return isOnWay(middleX, middleY) ? "" : at(middleX - left, middleY - top, 1, drawCell(region, roll));
  });
  // Washes lie under the ways, and the ways under the things, which may lean over a road's edge.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}">
    <linearGradient id="hill" x2="0" y2="1"><stop stop-color="#4f7c74"/><stop offset=".55" stop-color="#9db088"/><stop offset="1" stop-color="#d9d3a8" stop-opacity=".4"/></linearGradient>
    <radialGradient id="wash"><stop stop-color="#b3b884" stop-opacity=".3"/><stop offset="1" stop-color="#b3b884" stop-opacity="0"/></radialGradient>
    <rect width="${TILE}" height="${TILE}" fill="${PAPER}"/>${washes.join("")}${allWays.map((it) => drawWays(it, left, top)).join("")}${things}</svg>`;
}
