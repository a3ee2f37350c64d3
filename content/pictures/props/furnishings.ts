// Props of halls, shops and taverns.
import { dice, pine, ridge } from "../scenes/landscape.ts";
import {
  at,
  box,
  colours,
  darker,
  dot,
  fill,
  flame,
  haze,
  lighter,
  line,
  mirrored,
  oval,
  type Prop,
  pole,
  r,
  solid,
  sparkle,
  times,
  writing,
} from "./paint.ts";

/**
 * Draws the furnishings of the scenes, from lanterns and jars to a throne, as functions that
 * return props: SVG text with, where it applies, lights and a shadow. Standing pieces have their
 * origin at the middle of the foot, with y negative upwards, while lanterns and curtains hang down
 * from it. Pieces are built from one another, as shelves hold jars and chests; using only the svg
 * of the inner one leaves out its lights.
 */
const { red, lacquer, gold, wood, darkWood, cloth, bronze, jade, fire, ink, blue } = colours;

/** Hangs from (0, 0) on a cord of the given length. */
export const lantern = (cord = 20, character = ""): Prop => ({
  lights: [{ x: 0, y: cord + 20, reach: 120, colour: fire }],
  svg: `${line(`M0 0V${cord}`, ink, 1.2)}${at(
    0,
    cord + 20,
    `${oval(0, 0, 21, 18, "#e8442a")}${haze(0, 1, 19, 16, "#ffe490", 0.95)}${mirrored(line("M4-17Q10 0 4 17M8-16Q23 0 8 16", "#a8241a", 0.8, 0.6))}${writing(character, 0, 0, 20, "#5a140c")}
    ${box(-9, -21, 18, 5, gold, "round")}${box(-9, 16, 18, 4, gold, "round")}${line("M0 20v6", gold)}${solid("M-2 26h4l2 17h-8Z", red)}`,
  )}`,
});

/** Lanterns on a rope that sags between two points, with (0, 0) halfway between them. */
export function lanternString(width: number, count: number): Prop {
  const spots = Array.from({ length: count }, (_, i) => {
    // The half step centres each lantern in its share of the rope and keeps it off the ends: four
    // lanterns sit at 0.125, 0.375, 0.625 and 0.875.
    const t = (i + 0.5) / count;
    // This is the exact curve of the rope below. Its control point hangs at 0.2 of the width, and
    // a quadratic curve gives 2 * t * (1 - t) times that, hence 0.4. Change one alone and the
    // lanterns leave the rope. A width of 640 sags 64 in the middle.
    return { x: (t - 0.5) * width, y: t * (1 - t) * width * 0.4 };
  });
  // The lights are set here, 18 below the rope, close to the middle of a scaled lantern at (6 +
  // 20) * 0.62, about 16.
  return {
    lights: spots.map(({ x, y }) => ({ x, y: y + 18, reach: 60, colour: fire })),
    svg:
      line(`M${-width / 2} 0Q0 ${width * 0.2} ${width / 2} 0`, ink, 1.2) +
      spots.map(({ x, y }) => at(x, y, lantern(6).svg, 0.62)).join(""),
  };
}

/** A bronze tree of candles. */
export const lampStand = (): Prop => ({
  shadow: 20,
  lights: [{ x: 0, y: -100, reach: 160, colour: fire }],
  svg: `${mirrored(pole("M0-58Q26-56 26-80M0-80Q14-80 14-98", bronze, 2))}${pole("M0-6V-112", bronze, 3)}${solid("M-17 0Q-4-6-3-18h6Q4-6 17 0Z", bronze, "round")}
    ${[
      [0, -112],
      [14, -98],
      [-14, -98],
      [26, -80],
      [-26, -80],
    ]
      .map(([x, y]) => at(x!, y!, box(-2, -9, 4, 9, cloth) + oval(0, 0, 6, 2, gold) + flame(0, -9, 12)))
      .join("")}`,
});

/** A wine jar with a red seal. */
export const jar = (character = "酒", glaze = "#6b4028"): Prop => ({
  shadow: 26,
  svg: `${solid("M-13 0Q-27-18-25-33Q-23-45-10-48H10Q23-45 25-33Q27-18 13 0Q0 4-13 0Z", glaze, "ball")}${solid("M-15-44l5-6q-4-9 10-9t10 9l5 6-9-2-6 3-6-3Z", red)}${line("M-10-50H10", gold, 1.6)}
    ${character && solid("M0-39l15 15L0-9l-15-15Z", red) + writing(character, 0, -24, 17, "#ffe9b8")}`,
});

/**
 * Plain SVG text rather than a prop, standing on the origin so that stacks, hoards and chests can
 * place it with at. A stack of three rows holds 3, 2 and 1 of them, at x -26, 0, 26, then -13, 13,
 * then 0.
 */
const ingot = (metal = gold): string =>
  oval(0, -11, 7, 6, lighter(metal)) +
  solid("M-15-14Q0-5 15-14Q12 0 0 0T-15-14Z", metal, "down") +
  line("M-11-10Q0-5 11-10", "#fffbe0", 0.8, 0.8);

/** A stack of gold ingots, or of another metal. */
export const ingots = (rows = 3, metal = gold): Prop => ({
  shadow: rows * 15,
  svg:
    times(rows, (row) => times(rows - row, (i) => at((i - (rows - row - 1) / 2) * 26, -row * 12, ingot(metal)))) +
    sparkle(8, -rows * 12 - 2, 7),
});

/** A heap of coins. */
export function hoard(width = 120): Prop {
  // The width feeds the dice. A coin takes two rolls, and a third when it is lightened, so one
  // roll more or fewer shifts the look of the coins after it.
  const roll = dice(width);
  const [half, high] = [width / 2, width * 0.36];
  const coin = (_: number, t: number) => {
    // As t grows, the coins move down from the peak and spread out. In a heap of 120, t = 0 puts a
    // coin within 7.2 of the middle at y -40.2, and t = 1 within 58.8 at y 3.
    const [x, y] = [(roll() * 2 - 1) * half * (0.12 + t * 0.86), -high * (1 - t) + 3];
    return `<ellipse cx="${r(x)}" cy="${r(y)}" rx="5" ry="3" fill="${roll() > 0.5 ? lighter(gold, roll() * 0.6) : gold}" stroke="#8f5518" stroke-width=".6"/><rect x="${r(x - 1)}" y="${r(y - 0.7)}" width="2" height="1.400" fill="#8f5518"/>`;
  };
  // The number of coins grows with the square of the width, as the heap's area does, which keeps
  // it evenly covered: 131 for a width of 120, 524 for 240.
  return {
    shadow: half * 1.1,
    lights: [{ x: 0, y: -high / 2, reach: width * 0.7, colour: "#8a6420" }],
    svg: `${solid(`M${-half} 0Q${-half * 0.4} ${-high * 0.7} 0 ${-high}Q${half * 0.4} ${-high * 0.7} ${half} 0Q0 12 ${-half} 0Z`, "#d89c34")}${times(Math.round(width ** 2 / 110), coin)}
      ${at(-half * 0.3, -high * 0.2, ingot(), 0.8, -12)}${oval(half * 0.35, -high * 0.25, 4, 4, jade)}${oval(0, -high * 0.55, 3.5, 3.5, red)}${sparkle(-half * 0.2, -high * 0.7, 7)}${sparkle(half * 0.5, -high * 0.2, 5)}`,
  };
}

/** A lacquered chest; an open one is full of gold. */
export function chest(open = false, colour = red): Prop {
  // The gold belongs to the same string as the lid because the chest's front is painted afterwards
  // and has to hide its lower part.
  const lid = open
    ? `${solid("M-35-42L-40-80Q0-90 40-80L35-42Z", colour)}${solid("M-30-44L-34-75Q0-83 34-75L30-44Z", darker(colour, 0.5))}${line("M-40-80Q0-90 40-80", gold, 3)}${haze(0, -50, 48, 34, "#ffc850", 0.6)}
      ${at(0, -35, hoard(76).svg, 0.95)}${at(-17, -38, ingot(), 1, -14)}${at(17, -38, ingot(), 1, 12)}${at(0, -50, ingot(), 1.1)}`
    : `${solid("M-40-36Q-40-60-28-61H28Q40-60 40-36Z", colour, "down")}${mirrored(solid("M22-36q0-18-4-25h7q5 7 5 25Z", gold))}`;
  // Spreading false adds nothing, so a closed chest has no lights at all. An open one brings a
  // single glow in place of the light of the hoard inside.
  return {
    shadow: 50,
    ...(open && { lights: [{ x: 0, y: -50, reach: 110, colour: "#a87828" }] }),
    svg: `${lid}${box(-39, -36, 78, 34, colour, "down")}${mirrored(box(22, -36, 8, 34, gold) + solid("M41 1V-12q-4 9-14 9v4Z", gold))}${box(-41, -38, 82, 5, gold, "down")}
      ${oval(0, -28, 10, 10, gold)}${dot(0, -30, 2, ink)}${line("M0-30v6", ink, 1.6)}${line("M-5-20a5 5 0 0 0 10 0", darker(gold), 1.6)}`,
  };
}

const bowl = (x: number, y: number, food: string): string =>
  at(x, y, oval(0, -6, 8, 3.5, food) + solid("M-9-6Q0-3 9-6Q7 1 0 1T-9-6Z", "#e4ecec", "round"));

/**
 * The keys are the values that table accepts for laid, so a new setting needs just an entry here.
 * Draw it around the origin: table places it at y -46, between the edges of its top at -56 and
 * -38.
 */
const onTables = {
  nothing: "",
  feast: `${at(-30, -2, jar().svg, 0.48)}${oval(6, -2, 16, 4, jade)}${oval(0, -7, 6, 5, "#fff6e4")}${oval(12, -7, 6, 5, "#fff6e4")}${oval(6, -13, 6, 5, "#fff6e4")}${bowl(36, 2, "#c8682a")}${bowl(-12, 5, "#e8c870")}`,
  map: `${solid("M-36-8H32L40 5H-44Z", cloth)}${line("M-32 2q12-9 26-3t34-4", blue, 1.4)}${[-22, 2, 20].map((x, i) => line(`M${x} -1v-15`, ink) + fill(`M${x} -16l10 3-10 4Z`, [red, blue, jade][i]!)).join("")}${box(42, -10, 10, 9, jade)}`,
};

export const table = (laid: keyof typeof onTables = "nothing", colour = wood): Prop => ({
  shadow: 68,
  svg: `${mirrored(box(40, -36, 6, 28, darker(colour, 0.5)) + solid("M46-34h10q-4 18 2 36h-9q2-20-3-26Z", darker(colour)) + solid("M46-34H24q10 3 12 8h10Z", darker(colour)))}
    ${solid("M-52-56H52L64-38H-64Z", lighter(colour, 0.12))}${box(-64, -38, 128, 6, darker(colour, 0.15), "down")}${at(0, -46, onTables[laid])}`,
});

export const stool = (): Prop => ({
  shadow: 18,
  svg: `${solid("M-11-25Q-19-12-11 0Q0 4 11 0Q19-12 11-25Z", wood, "round")}${oval(0, -25, 12, 4, red, "flat")}${line("M-14-6Q0-1 14-6", gold)}`,
});

export const crate = (): Prop => ({
  shadow: 30,
  svg: `${solid("M-22-36l5-10h34l5 10Z", lighter(wood))}${box(-22, -36, 44, 36, wood)}${line("M-22-24h44M-22-12h44", darkWood, 0.8)}${pole("M-19-3L19-33M-20-2V-34H20V-2Z", darker(wood, 0.15), 3)}`,
});

export const sack = (character = "粮"): Prop => ({
  shadow: 24,
  svg: `${solid("M-17 0Q-27-18-7-36l-6-10q13 4 26 0l-6 10Q27-18 17 0Q0 4-17 0Z", "#cfb27c", "ball")}${line("M-8-36H8", red, 2.2)}${writing(character, 0, -16, 17, darkWood)}`,
});

/**
 * Each entry fills one space on a shelf from its number. The shelves pass the column plus five
 * times the row, so each row starts one treasure further on: 0 1 2, then 1 2 3, then 2 3 0, then 3
 * 0 1.
 */
const wares = {
  jars: (i: number) => at(0, 0, jar(i % 2 ? "" : "酒", ["#6b4028", "#4f7a70", "#3a3038"][i % 3]).svg, 0.56),
  // A pile holds 5, 4 or 3 scrolls. The bottom three come first in the list and slice cuts from
  // the end, so the upper ones go and none is left floating.
  scrolls: (i: number) =>
    [
      [-8, -5],
      [2, -5],
      [11, -5],
      [-3, -14],
      [7, -14],
    ]
      .slice(0, 5 - (i % 3))
      .map(([x, y]) => oval(x!, y!, 5, 5, i % 2 ? cloth : "#cfa860") + dot(x!, y!, 1.6, lacquer))
      .join(""),
  treasures: (i: number) =>
    [
      at(0, 0, ingots(2).svg, 0.58),
      solid("M-5 0Q-15-16-3-23l-3-9H6l-3 9Q15-16 5 0Z", "#dfe9ee", "ball") + line("M-9-13H9", blue, 3),
      box(-8, -4, 16, 4, darkWood) + oval(0, -17, 13, 13, "#6fc89c") + dot(0, -17, 4, ink),
      at(0, 0, chest(false, blue).svg, 0.34),
    ][i % 4]!,
};

/** Shelves with four boards. */
export const shelves = (holding: keyof typeof wares): Prop => ({
  shadow: 66,
  svg: `${box(-58, -170, 116, 170, darker(darkWood))}${times(4, (row) => fill(`M-56 ${-168 + row * 40}h112v9h-112Z`, ink, 0.5) + times(3, (i) => at(-34 + i * 34, -130 + row * 40, wares[holding](i + row * 5))) + box(-58, -130 + row * 40, 116, 5, wood, "down"))}
    ${mirrored(box(54, -172, 6, 172, wood, "round"))}${solid("M-68-180q8 4 14 3H54q6 1 14-3l-5 11H-63Z", lacquer)}`,
});

/** A bronze cauldron with incense. */
export const cauldron = (): Prop => ({
  shadow: 40,
  svg: `${line("M0-60q-12-16 0-30t-4-34", "#fff", 4, 0.25)}${box(-4, -22, 8, 18, darker(bronze))}${mirrored(solid("M12-24h14q0 14 4 24H18q2-12-6-24Z", bronze) + pole("M22-56v-13h10v14", bronze, 3))}
    ${solid("M-32-55Q-38-18 0-18T32-55Z", bronze, "ball")}${line(
      times(6, (i) => `M${-27 + i * 9.4} -39v-8h7v5h-4`),
      darker(bronze, 0.6),
    )}${oval(0, -56, 35, 6, bronze)}${oval(0, -56, 28, 3.5, ink)}`,
});

/** A folding screen with a painted landscape. */
export const screen = (): Prop => ({
  shadow: 130,
  svg: `${box(-124, -168, 248, 162, lacquer)}<svg x="-116" y="-160" width="232" height="132" viewBox="0 0 640 364"><rect width="640" height="364" fill="#ecd08c"/>${dot(460, 90, 44, red, 0.85)}
    ${ridge({ seed: 61, foot: 290, height: 230, peaks: 5, spread: 0.1, colour: "#4f8a8a", mist: "#ecd08c" })}${ridge({ seed: 67, foot: 380, height: 170, peaks: 4, spread: 0.15, colour: "#24585c", mist: "#c9b878" })}${pine({ x: 60, y: 370, height: 220, seed: 33, lean: 0.4 })}</svg>
    ${pole("M-58-164V-8M0-164V-8M58-164V-8", lacquer, 3)}${line("M-116-160H116V-28H-116ZM-116-18H116", gold, 1.4)}${mirrored(box(106, -8, 22, 8, darkWood))}`,
});

/** A lord's seat on three steps. */
export const throne = (): Prop => ({
  shadow: 135,
  svg: `${times(3, (i) => box(-130 + i * 16, -11 - i * 11, 260 - i * 32, 11, darker(colours.stone, 0.2 - i * 0.08), "down") + box(-44 + i * 3, -11 - i * 11, 88 - i * 6, 11, red, "down"))}
    ${solid("M-46-60V-102q-12-12 6-16 14 0 20-10Q0-146 20-128q6 10 20 10 18 4 6 16v42Z", gold)}${solid("M-37-60v-46q16 0 23-13 14-11 28 0 7 13 23 13v46Z", lacquer)}${oval(0, -98, 15, 15, gold)}${writing("令", 0, -98, 21, lacquer)}
    ${box(-52, -56, 104, 23, lacquer, "down")}${line("M-46-50H46v11H-46Z", gold, 1.2)}${solid("M-44-68H44l6 12H-50Z", "#e0a83c")}${mirrored(box(46, -80, 11, 47, gold, "round") + oval(51.5, -82, 8, 7, gold))}`,
});

/** A board with a name, hung by its middle. */
export function plaque(text: string): Prop {
  // A character adds 30 to the board, its size in the writing, and the margins add 16 at either
  // side: three characters give a half of 61. The length counts UTF-16 units, so a rare character
  // outside the basic plane counts as two.
  const half = text.length * 15 + 16;
  return {
    svg: `${box(-half - 5, -24, half * 2 + 10, 48, gold, "down")}${box(-half, -19, half * 2, 38, "#1c2c38", "down")}${writing(text, 0, 0, 30, "#ffe2a0")}${mirrored(dot(half - 6, 0, 2, gold))}`,
  };
}

/** Drapes across the picture, gathered at both sides. (0, 0) is the middle of their upper edge. */
export function curtains(colour = red, drop = 360): Prop {
  // This is the right drape, and mirrored adds the left. The tie sits at 0.56 of the drop, 201.6
  // for the default 360; outline, folds and cord share that factor and must change together.
  const side = `${solid(`M226 0H324V${drop}H286Q292 ${drop * 0.7} 304 ${drop * 0.56}Q240 ${drop * 0.36} 226 0Z`, colour, "round")}
    ${line(
      times(
        3,
        (i) => `M${250 + i * 22} 0Q${256 + i * 19} ${drop * 0.36} ${308 + i * 4} ${drop * 0.56}L${297 + i * 9} ${drop}`,
      ),
      darker(colour, 0.5),
      2,
      0.6,
    )}${pole(`M302 ${drop * 0.56}h22`, gold, 5)}`;
  // A swag is 164 wide but they hang 160 apart, so neighbours overlap by 4 and leave no gap,
  // covering -322 to 322.
  const swag =
    solid("M-82 0H82V14Q0 74-82 14Z", colour, "down") +
    line("M-80 16Q0 72 80 16", gold, 3) +
    line("M-70 6Q0 50 70 6M-50 2Q0 26 50 2", darker(colour, 0.5), 1.6, 0.6);
  // The swags hide the tops of the drapes, and the tassels come last, over the joins at -160, 0
  // and 160.
  return {
    svg:
      mirrored(side) +
      times(4, (i) => at(-240 + i * 160, 0, swag)) +
      times(3, (i) =>
        at(-160 + i * 160, 14, line("M0 0v20", gold, 2) + solid("M-3 20h6l3 24h-12Z", gold) + oval(0, 0, 6, 6, gold)),
      ),
  };
}
