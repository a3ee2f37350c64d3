// Trees, rocks and grass.
import { dice, pine } from "../scenes/landscape.ts";
import { at, darker, dot, fill, lighter, line, mix, type Prop, pole, r, solid, times } from "./paint.ts";

/**
 * Six-digit hex is required here: `leaves` passes the colour to `mix`, which reads two digits for
 * each channel.
 */
export const foliage = { green: "#4f8a48", peach: "#f29ab0", maple: "#d9542c", ginkgo: "#e3b038", snow: "#dfeaf2" };

/** A mass of small leaves: dark below, lit from the upper left. */
function leaves(roll: () => number, x: number, y: number, size: number, colour: string): string {
  const tones = [mix(colour, "#241c3a", 0.5), mix(colour, "#241c3a", 0.24), colour, lighter(colour, 0.36)];
  // The darkest tone is painted first. Each later layer is smaller and lies further up and to the
  // left, so the dark stays visible at the lower right.
  return tones
    .map((tone, layer) => {
      // For size 40 the layers spread 40, 34, 28 and 22.
      const spread = size * (1 - layer * 0.15);
      const leaf = () => {
        // The square root spreads the leaves evenly over the area; without it they would crowd in
        // the middle.
        const [angle, far, big] = [
          roll() * 6.28,
          Math.sqrt(roll()) * spread,
          r(size * (0.2 - layer * 0.036) * (0.6 + roll() * 0.7)),
        ];
        const [px, py] = [
          x - layer * size * 0.07 + Math.cos(angle) * far,
          y - layer * size * 0.12 + Math.sin(angle) * far * 0.52,
        ];
        // SVG drops an arc that ends exactly where it began, so this one stops 0.1 short and `Z`
        // closes the ellipse.
        return `M${r(px - big)} ${r(py)}a${big} ${r(big * 0.75)} 0 1 0 0-.1Z`;
      };
      return fill(times(40, leaf), tone);
    })
    .join("");
}

export function tree(colour = foliage.green, seed = 1): Prop {
  const roll = dice(seed);
  // Listed from the highest to the lowest, so lower crowns overlap the ones above. One `roll`
  // serves all six, and an extra call would change every later crown.
  const crowns = [
    [6, -178],
    [-42, -152],
    [50, -148],
    [0, -138],
    [-68, -112],
    [70, -108],
  ];
  return {
    shadow: 78,
    svg: `${pole("M2-62Q-30-72-62-108M4-78Q40-80 66-106M2-84Q-20-110-38-148M4-90Q26-120 46-146", "#4f3626", 4.5)}
      ${solid("M-17 2Q-4-10-8-44T-2-140h7Q14-90 8-50T19 2Z", "#5d4030", "round")}${crowns.map(([x, y]) => leaves(roll, x! + roll() * 14 - 7, y!, 34 + roll() * 10, colour)).join("")}`,
  };
}

/**
 * The right-hand mass takes `seed + 1`, so bushes with seeds 1 and 2 share the dice of one mass.
 */
export const bush = (colour = foliage.green, seed = 1): Prop => ({
  shadow: 46,
  svg: leaves(dice(seed), -16, -16, 26, colour) + leaves(dice(seed + 1), 16, -12, 24, colour),
});

export const pineTree = (seed = 1, lean = 0.4, light = "#4f8058"): Prop => ({
  shadow: 56,
  svg: pine({ x: 0, y: 0, height: 220, seed, lean, dark: "#1f3a32", light }),
});

/** A clump of bamboo. */
export function bamboo(seed = 1, colour = "#5f9a4c"): Prop {
  const roll = dice(seed);
  const stem = (i: number) => {
    // Stems run from dark to full colour, by shares 0.4, 0.3, 0.2, 0.1 and 0, and the brightest is
    // painted last, in front.
    const tone = darker(colour, 0.4 - i * 0.1);
    // Four leaves fan out at -12, 10, 32 and 54 degrees; adding 130 swings a leaf over to the left
    // side.
    const spray = () =>
      at(
        0,
        -130 - roll() * 250,
        times(4, (k) =>
          at(
            0,
            0,
            fill("M6 0q16-6 38 1-22 5-38-1Z", k % 2 ? tone : lighter(tone, 0.2)),
            0.7 + roll() * 0.5,
            k * 22 - 12 + (roll() > 0.5 ? 130 : 0),
          ),
        ),
      );
    // The outer stems lean outwards: the first turns by -7 to -3 degrees, the last by 3 to 7.
    return at(
      (i - 2) * 13,
      roll() * 8,
      pole("M0 0V-380", tone, 5) +
        line(
          times(10, (k) => `M-3 ${-22 - k * 36 - i * 3}h6`),
          lighter(tone, 0.5),
          1.4,
        ) +
        times(8, spray),
      0.85 + roll() * 0.2,
      (i - 2) * 2.5 + roll() * 4 - 2,
    );
  };
  return { shadow: 50, svg: times(5, stem) };
}

/** Boulders; `cap` is what lies on them, moss or snow. */
export const rock = (colour = "#8d9088", cap = lighter(colour, 0.35)): Prop => ({
  shadow: 56,
  svg: `${solid("M-42 0L-38-28-20-50 8-56 30-38 38-2Q0 6-42 0Z", colour)}${fill("M8-56L30-38 38-2 8 2 12-32Z", darker(colour), 0.6)}${fill("M-38-28L-20-50 8-56 22-44 10-34-8-37-22-26Z", cap)}${line("M-22-26l4 14-4 10M10-34l-4 16", darker(colour, 0.55), 1, 0.7)}
    ${solid("M20 5L26-14 42-20 56-8 58 4Q40 9 20 5Z", colour)}${fill("M26-14L42-20 52-11 38-9Z", cap)}${solid("M-56 5l4-10 11-1 5 11Z", colour)}`,
});

/** Tall grass, with flowers if they have a colour. */
export function grass(colour: string, seed = 1, flowers = ""): Prop {
  const roll = dice(seed);
  const blade = (i: number, t: number) => {
    const [x, lean, high] = [r((t - 0.5) * 24), r((t - 0.4) * 30 + roll() * 8), r(14 + roll() * 20)];
    // The blade starts at x - 1.5, bends to its tip and returns to x + 1.5, so its foot is 3 wide.
    // Blades 1, 5 and 9 can carry a flower.
    return (
      fill(
        `M${x - 1.5} 0q0 ${r(-high * 0.6)} ${lean} ${-high}q${r(-lean * 0.7)} ${r(high * 0.45)} ${r(3 - lean)} ${high}Z`,
        i % 2 ? colour : lighter(colour, 0.22),
      ) + (flowers && i % 4 === 1 ? dot(x + lean, -high, 2.6, flowers) : "")
    );
  };
  return { svg: times(11, blade) };
}
