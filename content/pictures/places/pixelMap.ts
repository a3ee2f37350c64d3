// The country that the team of the older home screen walks through, seen from above, and the flag of a floor.
import { JsonPixelMap } from "../../tables/pixelMap.ts";
import * as props from "../props/index.ts";
import { at, box, colours, dot, haze, line, type Prop, propDefs, times } from "../props/paint.ts";
import { dice } from "../scenes/landscape.ts";
import { hanging, type Placed } from "../scenes/stage.ts";
import { type Sprite, svg } from "../style.ts";

/**
 * The map table decides where roads run, and everything else is fitted around them. Its rows are
 * parted by bars, and a 0 marks a road. River, bridges, fields and landmarks are placed by hand in
 * cell units, then plants are strewn over the cells left free. All of it is joined in painting
 * order into one large picture.
 */
const { width, height, data, picwidth, picheight } = JsonPixelMap[1];
const grid = data.split("|");
/**
 * Taken from the width but used for heights too, so the table's cells must be square.
 */
const cell = picwidth / width;
/**
 * Shared by meadow, ripples, pebbles, woods and verges in that order, so an extra roll in one
 * changes all that follow.
 */
const roll = dice(7);

const middle = (index: number): number => (index + 0.5) * cell;
/**
 * Cells outside the grid count as no road, so callers may ask about neighbours beyond the edge.
 */
const isRoad = (x: number, y: number): boolean => grid[y]?.[x] === "0";
const cells = grid.flatMap((row, y) => [...row].map((_, x) => [x, y] as const));
const roadCells = cells.filter(([x, y]) => isRoad(x, y));

const meadow = `<rect width="${picwidth}" height="${picheight}" fill="#7fa04c"/>${times(110, (i) =>
  haze(roll() * picwidth, roll() * picheight, 70 + roll() * 130, 40 + roll() * 70, i % 2 ? "#b0c468" : "#4f8038", 0.5),
)}${times(900, () => line(`M${roll() * picwidth} ${roll() * picheight}l-3-6m6 6v-8m3 8l3-6`, "#4a7434", 1.2, 0.6))}`;

/** The river's column in a row. It passes under the loop in columns 15 and 12. */
const riverAt = (y: number): number => 13.5 + 1.5 * Math.cos(((y - 10) * Math.PI) / 10) + Math.max(0, 10 - y) * 0.42;
/**
 * Half-row steps from row -1 to height + 1, so both ends lie outside the picture. The river column
 * is 15 in row 10 and 12 in row 20, where the bridges stand.
 */
const course = `M${times(2 * height + 5, (i) => `${middle(riverAt(i / 2 - 1))} ${middle(i / 2 - 1)} `)}`;
/**
 * A ripple is 18 wide and starts 26 left to 8 right of the middle, so it stays within 26 of it,
 * inside the 74 wide water.
 */
const ripple = (y: number): string =>
  line(`M${middle(riverAt(y)) - 26 + roll() * 34} ${middle(y)}q5-4 9 0t9 0`, "#e4f4f0", 1.4, 0.7);
/**
 * Widest first: each narrower stroke leaves a rim of the one below, 5 of grass, then 7 of sand.
 */
const river = `${line(course, "#55743c", 98)}${line(course, "#cbb882", 88)}${line(course, "#3f8496", 74)}
  ${line(course, "#62a8b4", 44, 0.8)}${times(80, () => ripple(roll() * height))}`;

/** From each cell of a road to its neighbours, and on beyond the edge of the picture. */
const ways = roadCells
  .map(([x, y]) => {
    const from = `M${middle(x)} ${middle(y)}`;
    // Links are drawn just to the right and down, so a shared link is not drawn twice. In the last
    // column the stroke runs half a cell past the edge.
    const right = isRoad(x + 1, y) || x === width - 1 ? `${from}h${cell}` : "";
    const down = isRoad(x, y + 1) || y === height - 1 ? `${from}v${cell}` : "";
    return right + down + (x === 0 ? `${from}h${-cell}` : "");
  })
  .join("");
const pebbles = roadCells.map(([x, y]) =>
  times(4, () => dot(middle(x) - 19 + roll() * 38, middle(y) - 19 + roll() * 38, 1 + roll() * 1.6, "#94784c", 0.55)),
);
/**
 * Each stroke covers the whole network before the next, so crossings merge without seams.
 */
const roads = `${line(ways, "#55743c", 60, 0.55)}${line(ways, "#b49864", 52)}${line(ways, "#d6bc84", 44)}
  ${line(ways, "#e6d2a0", 18, 0.6)}${pebbles.join("")}`;

/**
 * Eleven planks of 12 reach from -66 to 66, wider than the river with its banks, 98.
 */
const planks = times(11, (i) => box(-66 + i * 12, -27, 12, 54, colours.wood));
const rail = (y: number): string =>
  box(-68, y - 10, 136, 5, colours.red) + times(5, (i) => box(-70 + i * 33, y - 15, 8, 18, colours.lacquer));
const bridge = (x: number, y: number): string => at(middle(x), middle(y), planks + rail(-27) + rail(33));

/**
 * Counts from the cell's corner, whereas put and bridge count from its middle.
 */
const paddy = (x: number, y: number): string =>
  at(
    x * cell,
    y * cell,
    box(0, 0, 100, 76, "#c9b050") + times(6, (i) => line(`M8 ${10 + i * 11}h84`, "#6f8a34", 3, 0.8)),
  );

const put = (prop: Prop, x: number, y: number, size = 0.55): Placed => [prop, middle(x), middle(y), size];

/**
 * Positions are in cells and may be fractions; put adds half a cell, so 11 means 11.5 cells from
 * the left. Moving one also changes where isWild lets plants grow.
 */
const landmarks: Placed[] = [
  // The town
  put(props.wall(1000), 10.6, 4.95),
  put(props.gate("涿郡"), 11, 5.05, 0.6),
  put(props.house({ floors: 2, wall: colours.lacquer }), 7.6, 3.6),
  put(props.house({ width: 130, floors: 3, wall: colours.lacquer }), 14, 3.4),
  put(props.flag("汉"), 9, 6.1),
  put(props.flag("义"), 12.6, 6.1),
  put(props.stall(colours.red, "茶"), 7, 6.2),
  put(props.tree(props.foliage.peach, 2), 13, 8.9),
  put(props.tree(props.foliage.peach, 7), 9.4, 9.8),
  // The camp
  put(props.palisade(480), 9.2, 12.6),
  put(props.tent(), 9, 14.3, 0.65),
  put(props.tent(colours.blue), 11.4, 14.4, 0.45),
  put(props.standard("帅"), 7.2, 14.8),
  put(props.campfire(), 10.6, 16),
  put(props.rack(), 8, 18.6),
  put(props.target(), 9.6, 18.6),
  // The rebels' post
  put(props.watchtower(), 20.6, 12),
  put(props.flag("黄", "#e0b030", colours.red, colours.ink), 17.8, 12.8),
  put(props.tent("#e0b030"), 17.2, 14.9, 0.5),
  put(props.stakes(), 20.6, 14.6),
  // The village
  put(props.house({ roofs: "#b09858" }), 17.8, 19.2, 0.5),
  put(props.house({ roofs: "#b09858", name: "草庐" }), 3.4, 17.4, 0.5),
  put(props.house({ roofs: "#b09858", width: 160 }), 2, 9.9, 0.5),
];
const paddies = [
  [5.4, 8.6],
  [5.4, 10.2],
  [16.6, 20.4],
  [18.6, 20.4],
  [3.4, 18.6],
] as const;

/** Nothing that grows here covers a road, the river, a field or a building. */
const isWild = (x: number, y: number): boolean =>
  !roadCells.some(([column, row]) => Math.abs(column - x) <= 1 && y - row >= 0 && y - row <= 2) &&
  Math.abs(x - riverAt(y)) > 1.6 &&
  !(y > 2 && y < 7 && x > 4 && x < 17) &&
  !paddies.some(([left, top]) => Math.abs(x - left - 0.4) < 1.7 && y > top - 1 && y < top + 2.6) &&
  !landmarks.some(([, left, foot]) => Math.abs(left - middle(x)) < 100 && Math.abs(foot + 20 - middle(y)) < 90);

const plants = [
  props.tree(),
  props.tree(props.foliage.green, 5),
  props.tree(props.foliage.peach, 3),
  props.tree(props.foliage.ginkgo, 4),
  props.pineTree(3),
  props.pineTree(8, -0.3),
  props.bamboo(2),
  props.bush(),
  props.rock("#9a9a8c", "#8fae5c"),
];
/**
 * The roll happens just for wild cells, so a moved landmark or field reshuffles the woods and
 * verges as a whole.
 */
const woods = cells
  .filter(([x, y]) => isWild(x, y) && roll() < 0.5)
  .map(([x, y]) =>
    put(plants[Math.floor(roll() * plants.length)]!, x - 0.3 + roll() * 0.6, y - roll() * 0.4, 0.42 + roll() * 0.16),
  );
/**
 * These skip isWild, since fields, roads and buildings are painted over them later.
 */
const verges = cells
  .filter(([x, y]) => !isRoad(x, y) && Math.abs(x - riverAt(y)) > 1.4 && roll() < 0.16)
  .map(([x, y]) => put(props.grass("#4f8038", x + y, x % 2 ? "#fff0f0" : "#ffd84a"), x, y + 0.2, 0.7));

/**
 * Bridges need river and roads beneath them. Landmarks and woods are sorted together by their
 * foot, so whatever stands lower covers what is behind it; the spread leaves the landmarks list
 * itself in order.
 */
const country = [
  meadow,
  river,
  hanging(verges).svg,
  ...paddies.map(([x, y]) => paddy(x, y)),
  roads,
  bridge(15, 10),
  bridge(12, 20),
  hanging([...landmarks, ...woods].sort((one, other) => one[2] - other[2])).svg,
];

/**
 * The map is saved at three quarters of its drawn size.
 */
export default [
  {
    path: "sprites/Hangup/BigMap1.jpg",
    svg: svg(picwidth, picheight, country.join(""), propDefs),
    size: [picwidth * 0.75, picheight * 0.75],
  },
  { path: "sprites/Hangup/flag.png", svg: svg(64, 72, at(14, 70, props.flag().svg, 0.38), propDefs) },
] satisfies Sprite[];
