// Props of the army.
import {
  at,
  box,
  colours,
  darker,
  dot,
  fill,
  flame,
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

const { red, gold, wood, darkWood, steel, cloth, bronze, iron, fire, ink } = colours;

/** A flag with a toothed border that flies to the right. */
export function flag(character = "", colour = red, border = gold, letters = lighter(gold, 0.6)): Prop {
  // This outline lies wholly behind the coloured cloth, so just its teeth and a thin edge remain
  // visible. A change to the cloth's shape has to be made here as well.
  const teeth =
    "M2-176Q28-186 50-177T88-176l-9 10 13 7-12 8 13 8-12 8 12 9-12 7 10 11-13 0-3 11-9-9-7 9-7-11-9 7-5-11-10 7-5-10-9 8-5-9-9 8Z";
  // The cloth spans 2 to 76 across and about -176 to -116 down, which puts the character at its
  // middle, (39, -146). The dark fold is painted before the writing so as not to dim it, and the
  // pole last, over the edge of the cloth.
  return {
    shadow: 14,
    svg: `${solid(teeth, border)}${solid("M2-171Q28-181 50-172T76-169Q80-142 76-116Q60-114 46-120T2-121Z", colour)}
      ${fill("M30-176q10 0 18 4q-5 26 0 53q-9-4-19-4q-4-26 1-53Z", ink, 0.16)}${writing(character, 39, -146, 42, letters)}
      ${line("M0-184q20-12 38-6t34-6", colour, 2.4)}${pole("M0 0V-188", darkWood, 3.4)}
      ${solid("M0-208l4 14-4 6-4-6Z", steel)}${solid("M0-189q8 5 6 16l-6-4-6 4q-2-11 6-16Z", red)}${solid("M-10 0l3-9h14l3 9Z", colours.stone)}`,
  };
}

/** A long banner on a crossbar, written from top to bottom. */
export function standard(text: string, colour = red, letters = lighter(gold, 0.5)): Prop {
  // Letters share a column of at most 92 and are never more than 32 apart: two letters stand 32
  // apart, four stand 92 / 4 = 23. A text of length 0 also gives 32, and then no letter is drawn.
  const step = Math.min(32, 92 / text.length);
  // The column is centred on -130, so four letters stand at -164.5, -141.5, -118.5 and -95.5. With
  // the full 92 it ends at -84, just above the notch in the cloth at -78. The letters are a little
  // smaller than the step, which keeps them apart.
  return {
    shadow: 16,
    svg: `${pole("M0 0V-196", darkWood, 3.6)}${solid("M-22-180h44q3 56 0 116l-22-14-22 14q3-60 0-116Z", colour, "round")}
      ${line("M-17-174h34q3 50 0 100l-17-11-17 11q3-50 0-100", gold, 1.2)}
      ${times(text.length, (i) => writing(text[i]!, 1, -130 + (i - (text.length - 1) / 2) * step, step * 0.96, letters))}
      ${pole("M-28-181H28", gold, 3)}${mirrored(line("M27-180v20", gold) + solid("M27-162l3 16h-6Z", red))}${solid("M0-212l5 12-5 6-5-6Z", gold)}${solid("M-12 0l3-10h18l3 10Z", colours.stone)}`,
  };
}

/**
 * Painted from back to front: ropes, wall, doorway, door flaps, roof, then the trim along its
 * edge. The roof has to follow the wall and the flaps because it hides their upper ends.
 */
export function tent(trim = red, canvas = cloth): Prop {
  // Ten scallops of 20 each go 200 to the left. The trim below starts them at x = 100 and closes
  // from x = -100, so the count times the width must remain 200.
  const hem = times(10, () => "q-10 13-20 0");
  // The light sits in the doorway, where the orange patch is painted. The shadow reaches 125, past
  // the wall at 100, towards the pegs of the ropes.
  return {
    shadow: 125,
    lights: [{ x: 0, y: -25, reach: 80, colour: fire }],
    svg: `${mirrored(line("M96-72L132 4", darkWood, 1.2) + pole("M133 6l-2-10", wood, 3))}
      ${solid("M-92-74H92L100 0Q0 12-100 0Z", canvas, "round")}${mirrored(line("M48-70l3 74M72-70l6 72", darker(canvas), 1, 0.6))}
      ${line("M-98-7Q0 5 98-7", trim, 5)}${solid("M-32 6V-72H32V6Z", "#3a1c10")}${fill("M-20 6V-60H20V6Z", "#f0a040", 0.75)}
      ${mirrored(solid("M0-70Q8-36 30-26L27 6H40V-70Z", trim) + line("M28-26h12", gold, 2.5))}
      ${solid("M0-150Q36-100 102-78Q0-66-102-78Q-36-100 0-150Z", canvas, "round")}
      ${mirrored(line("M0-148Q12-104 30-73M0-148Q26-100 68-75", darker(canvas), 1, 0.7))}
      ${solid(`M-101-79Q0-68 101-79l-1 15${hem}Z`, trim, "round")}${line("M-101-78Q0-67 101-78", gold, 2)}
      ${solid("M0-152Q10-136 24-124Q0-116-24-124Q-10-136 0-152Z", trim, "round")}${pole("M0-150v-30", darkWood, 2)}${solid("M1-180q14 0 30 7-16 2-30 8Z", trim)}${oval(0, -152, 4, 4, gold)}`,
  };
}

/**
 * Each head is drawn around (0, 0), the point where `rack` starts the shaft, so it needs no
 * placing of its own. `rack` takes them by index, one for each of its five shafts; a shaft without
 * an entry would add the word "undefined" to the markup.
 */
const blades = [
  solid("M0-26l5 17-5 9-5-9Z", steel) + solid("M0 0q8 5 6 15l-6-4-6 4q-2-10 6-15Z", red),
  solid("M-2 2V-22Q2-34 12-40Q16-16 7 2Z", steel) + oval(1, 4, 6, 3.5, gold),
  solid("M0-28l4 14-4 12-4-12Z", steel) + solid("M2-4h7q0-8 7-14-4 18 0 34-7-6-7-14H2Z", steel),
  solid("M0-18l3 10h-6Z", steel) + solid("M1-6q9 0 15-8 7 14 0 28-6-9-15-9Z", steel),
  solid("M0-32q5 5 1 10t2 10q2 6-3 12-6-6-3-11t-1-10 4-11Z", steel) + oval(0, 2, 4, 3, gold),
];

/** A rack of pole weapons. */
export const rack = (): Prop => ({
  shadow: 62,
  svg: `${box(-52, -16, 104, 7, darkWood)}${times(5, (i) => at(-38 + i * 19, -102 - (i % 2) * 6, pole("M0 0V94", i % 2 ? red : wood, 2.4) + blades[i]))}
    ${mirrored(box(48, -80, 7, 78, colours.lacquer, "round") + solid("M41 0l4-8h13l4 8Z", darkWood) + oval(51.5, -82, 5, 4, gold))}${box(-58, -68, 116, 7, colours.lacquer, "down")}`,
});

/** A war drum on its stand. */
export const drum = (): Prop => ({
  shadow: 48,
  svg: `${mirrored(pole("M34 0L16-52", darkWood, 6) + box(24, -5, 20, 6, darkWood))}${pole("M-28-18H28", darkWood, 4)}
    ${oval(7, -72, 41, 39, red)}${oval(-2, -70, 35, 36, darker(red))}${times(20, (i) => dot(-2 + 32 * Math.cos(i * 0.314), -70 + 33 * Math.sin(i * 0.314), 1.5, gold))}
    ${oval(-2, -70, 28, 29, cloth)}${at(
      -2,
      -70,
      times(3, (i) => at(0, 0, fill("M0-2a7 7 0 1 1 9-9q6 12 0 22 9-17-9-13Z", red), 1, i * 120)),
      1.05,
    )}
    ${solid("M4-110q-18-16-22-2 8 6 22 2q18-16 22-2-8 6-22 2Z", red)}${pole("M46 0L36-40", wood, 2.4)}${oval(35, -43, 4, 5, red)}`,
});

/** A bronze bowl of fire on three legs. */
export const brazier = (): Prop => ({
  shadow: 22,
  lights: [{ x: 0, y: -62, reach: 170, colour: fire }],
  svg: `${pole("M0-40V-3", darker(bronze), 3)}${mirrored(pole("M9-40Q20-26 12-14T17 0", bronze, 3.2))}${oval(0, -54, 21, 5, "#5a1c0c")}${flame(0, -52, 46)}
    ${solid("M-22-54Q0-47 22-54Q20-36 0-36T-22-54Z", bronze, "round")}${line("M-18-47Q0-41 18-47", gold, 1.2)}`,
});

/**
 * The stones follow the front half of an oval: t = 0 gives (-30, -2), t = 0.5 gives (0, 6) and t =
 * 1 gives (30, -2). They come after the flame so that they lie before it. `flame` is drawn 34 high
 * and scaled by size / 34, so this one rises 54.
 */
export const campfire = (): Prop => ({
  shadow: 34,
  lights: [{ x: 0, y: -18, reach: 230, colour: fire }],
  svg: `${oval(0, -3, 27, 8, "#3a1c10")}${pole("M-20 0L10-18M20 0L-8-18", darkWood, 6)}${flame(0, -3, 54)}
    ${times(7, (_, t) => oval(-30 * Math.cos(t * Math.PI), -2 + 8 * Math.sin(t * Math.PI), 7, 5, colours.stone))}`,
});

/** A fence of sharpened logs. */
export function palisade(width: number): Prop {
  // About one log for every 13 of width, the width of a log: 130 gives 10. From 7 to 19 there is a
  // single log, which `times` puts in the middle with t = 0.5.
  const count = Math.round(width / 13);
  const log = (i: number, t: number) => {
    // An uneven top without dice, so equal widths give equal fences. The heights run 78, 84, 90,
    // 81, 87 and then repeat; the point adds 15.
    const high = 78 + ((i * 7) % 5) * 3;
    // The outer logs are centred on the ends, so the fence sticks out by half a log on each side:
    // a width of 130 reaches from -71.5 to 71.5.
    const x = r((t - 0.5) * width);
    // Logs 0, 3, 6 and so on are darker, which keeps neighbours apart to the eye.
    return solid(`M${x - 6.5} 0v${-high}l6.500-15 6.500 15V0Z`, i % 3 ? wood : darker(wood, 0.15), "round");
  };
  // The two rails are painted last, in front of the logs, and run from the middle of the first log
  // to the middle of the last.
  return { svg: times(count, log) + pole(`M${-width / 2} -24h${width}M${-width / 2} -60h${width}`, darkWood, 4) };
}

/** Crossed stakes against cavalry. */
export const stakes = (): Prop => ({
  shadow: 62,
  svg: `${times(4, (i) => pole(`M${-30 + i * 28} -3l-26-46`, darker(wood), 4.5))}${pole("M-60-23H60", wood, 7)}
    ${times(4, (i) => pole(`M${-56 + i * 28} 2l26-48`, wood, 4.5) + solid(`M${-33 + i * 28} -47l9-11-3 14Z`, cloth))}`,
});

/**
 * The fire is painted before the parapet, which hides its foot, and the light sits halfway up the
 * flame at -190. The roof comes last to cover the tops of the posts. Legs and posts are written
 * for the right side and mirrored.
 */
export const watchtower = (roof = red): Prop => ({
  shadow: 52,
  lights: [{ x: 0, y: -190, reach: 70, colour: fire }],
  svg: `${pole("M-36-14L31-82L-27-150M36-14L-31-82L27-150M-32-82H32", darkWood, 3.5)}${mirrored(pole("M38 0L26-156", wood, 6) + pole("M33-156v-58", wood, 3.5))}
    ${flame(0, -180, 20)}${box(-38, -182, 76, 28, wood, "down")}${line(
      times(6, (i) => `M${-27 + i * 11} -181v26`),
      darkWood,
    )}${box(-43, -156, 86, 6, darkWood)}
    ${solid("M0-248Q22-218 56-214Q48-204 36-205H-36Q-48-204-56-214Q-22-218 0-248Z", roof, "round")}${oval(0, -249, 4, 4, gold)}`,
});

/** A straw target with an arrow in it. */
export const target = (): Prop => ({
  shadow: 30,
  svg: `${mirrored(pole("M22 0L4-84", wood, 3.5))}${oval(0, -56, 27, 28, "#d9b866")}${oval(0, -56, 19, 20, cloth)}${line("M-13-56a13 13 0 1 0 0-.1", red, 3)}${dot(0, -56, 6, red)}
    ${line("M2-57l24-10", ink, 1.5)}${fill("M22-65l6-8 5 2-4 3 4 4Z", red)}`,
});

/**
 * The sparks leave at angles from 3.5 to 5.9 radians. The sine is negative there, and since y
 * grows downwards they all fly up. `i % 3` starts them at three distances: the first begins at
 * (-19.1, -68.2). The hot bar is a wide orange stroke under a narrow pale one, and the light has
 * the same height, -62.
 */
export const anvil = (): Prop => ({
  shadow: 46,
  lights: [{ x: 0, y: -62, reach: 110, colour: fire }],
  svg: `${solid("M-28-28L-32 0Q0 10 32 0L28-28Z", wood, "round")}${line("M-30-10Q0-1 30-10", iron, 3)}${oval(0, -28, 28, 7, lighter(wood), "flat")}
    ${solid("M-20-27q10-8 8-16Q-36-44-48-57H34v11q-20 0-20 6t8 13Z", iron, "down")}${solid("M-48-57l20-6h58l4 6Z", lighter(iron, 0.45))}
    ${line("M-24-62H20", "#ff6a2a", 5)}${line("M-22-62H12", "#fff0b0", 2.2)}${pole("M20-62l20-2", darkWood, 3)}
    ${line(
      times(
        9,
        (i) =>
          `M${r(-6 + 14 * Math.cos(3.5 + i * 0.3))} ${r(-64 + (12 + (i % 3) * 7) * Math.sin(3.5 + i * 0.3))}l${r(9 * Math.cos(3.5 + i * 0.3))} ${r(9 * Math.sin(3.5 + i * 0.3))}`,
      ),
      "#ffd878",
    )}
    ${pole("M46 4L34-30", wood, 3)}${at(47, 2, box(-10, -6, 20, 11, iron), 1, -18)}`,
});

/** A furnace of brick with its chimney. */
export function furnace(): Prop {
  const brick = "#8c6450";
  // Eight rows of 16 reach up to -128, just under the bronze band that covers the top of the wall.
  const courses = times(8, (row) => {
    // The wall narrows upwards, so the rows do too: half the width is 84 at the bottom and 84 - 7
    // * 2.2 = 68.6 in the top row, which keeps the horizontal lines within the sloping sides.
    const [y, half] = [-16 * row, 84 - row * 2.2];
    // Odd rows shift their upright joints by 12, about half of the 25 between joints, so that the
    // bricks overlap as in a real wall.
    return `M${-half} ${y}H${half}${times(6, (i) => `M${-68 + i * 25 + (row % 2) * 12} ${y}v-16`)}`;
  });
  // The brick lines are drawn across the whole wall and the arch is painted over them, so they
  // need no gap for it. The middle flame is the largest and comes after the other two. The sill is
  // last, because it hides the feet of all three at -18.
  return {
    shadow: 105,
    lights: [{ x: 0, y: -48, reach: 290, colour: "#ff9a44" }],
    svg: `${box(-34, -330, 68, 170, brick, "round")}${line(
      times(10, (i) => `M-34 ${-180 - i * 16}h68M${i % 2 ? -10 : 12} ${-180 - i * 16}v-16`),
      ink,
      1,
      0.35,
    )}
      ${solid("M-86 0L-68-130H68L86 0Z", brick, "round")}${line(courses, ink, 1, 0.35)}${solid("M-78-128L-38-182H38L78-128Z", iron, "round")}${box(-82, -134, 164, 11, bronze, "down")}
      ${times(9, (_, t) => dot(-72 + t * 144, -128.5, 2, gold))}${oval(0, -157, 15, 15, bronze)}${writing("炼", 0, -157, 21, ink)}
      ${solid("M-52-18V-58a52 50 0 0 1 104 0v40Z", colours.stone)}${solid("M-40-18V-58a40 39 0 0 1 80 0v40Z", "#8f2a10")}
      ${flame(-19, -18, 50)}${flame(19, -18, 54)}${flame(0, -18, 76)}${box(-62, -20, 124, 20, darker(colours.stone), "down")}`,
  };
}

/** A war junk with a ribbed sail; (0, 0) is on its waterline. */
export const ship = (sail = red): Prop => ({
  lights: [{ x: 70, y: -50, reach: 90, colour: fire }],
  svg: `${pole("M-10-30V-220M-84-30V-150", darkWood, 4)}${solid("M-58-62Q-40-130-52-196L30-214Q62-140 44-62Z", sail, "round")}${solid("M-112-56Q-102-100-108-136L-66-146Q-52-100-60-56Z", sail, "round")}
    ${line(
      times(5, (i) => `M${-50 + (i % 4 ? 2 : -2)} ${-84 - i * 23}L${50 - i * i * 0.6} ${-86 - i * 26}`),
      ink,
      1.6,
      0.6,
    )}${solid("M-10-222q16 0 34 6-18 2-34 8Z", gold)}
    ${box(52, -68, 56, 36, colours.lacquer)}${times(3, (i) => box(58 + i * 16, -60, 11, 14, "#ffd27a"))}${solid("M40-70q14 0 20-16h40q6 16 20 16-40 8-80 0Z", colours.tiles)}
    ${solid("M-140-52Q-60-26 40-34T128-50L104 0H-100Z", darkWood, "down")}${line("M-130-42Q-60-18 40-25T122-40", red, 4)}${times(8, (i) => line(`M${-70 + i * 21} -16l-12 20`, wood, 2))}`,
});
