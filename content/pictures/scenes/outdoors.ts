// The recipe of a place under the open sky.
import { at, dot, fill, haze, lighter, mix, r, times, verticalFade } from "../props/paint.ts";
import { linear } from "../style.ts";
import type { Ground } from "./grounds.ts";
import { birds, dice, ridge, ripples } from "./landscape.ts";
import { hanging, type Lighting, lit, type Placed, standing } from "./stage.ts";

interface Weather extends Lighting {
  /**
   * `low` also colours the mist at the foot of the mountains, the haze over the ground and the
   * sunbeams.
   */
  sky: [high: string, middle: string, low: string];
  sun: [x: number, y: number, radius: number];
  mountains: string;
}

/**
 * `satisfies` checks every entry but keeps the names as literal keys, from which
 * `Outdoors.weather` takes its choices.
 */
export const weathers = {
  morning: {
    sky: ["#3a7fa8", "#93c6d0", "#fdf0c8"],
    sun: [170, 215, 26],
    mountains: "#2f6f72",
    ambient: "#fff8ec",
    glow: 0.15,
  },
  dusty: {
    sky: ["#a85f44", "#eaa660", "#ffe6a8"],
    sun: [170, 200, 44],
    mountains: "#8f4f3a",
    ambient: "#ffe8cc",
    glow: 0.3,
  },
  sunset: {
    sky: ["#3a2c58", "#c4585a", "#ffc878"],
    sun: [230, 215, 46],
    mountains: "#54304f",
    ambient: "#ecc8bc",
    glow: 0.8,
  },
  winter: {
    sky: ["#456a92", "#9dbcd4", "#f4f2ec"],
    sun: [150, 220, 24],
    mountains: "#587a9c",
    ambient: "#e8f0ff",
    glow: 0.6,
    motes: "#ffffff",
  },
  night: {
    sky: ["#101a44", "#2c4a88", "#8fb0d0"],
    sun: [190, 215, 34],
    mountains: "#1f3560",
    ambient: "#7484bc",
    glow: 1,
    motes: "#ffd88a",
  },
  misty: {
    sky: ["#3f7a68", "#a4cba0", "#f6f6cc"],
    sun: [210, 200, 28],
    mountains: "#3f7a62",
    ambient: "#f0fae4",
    glow: 0.4,
  },
} satisfies Record<string, Weather>;

export interface Outdoors {
  weather: keyof typeof weathers;
  ground: Ground;
  /** Other numbers give other mountains and clouds. */
  seed?: number;
  /** A river before the mountains; its bank is at y 470. */
  water?: string;
  /** Props in the haze at the far edge, y 400 to 470. */
  far?: Placed[];
  props?: Placed[];
  /** In front of everything, at their own size. */
  hung?: Placed[];
  /**
   * Takes precedence over the motes of the weather.
   */
  motes?: string;
}

/** The ground begins here. */
const edge = 396;

function clouds(seed: number, colour: string): string {
  // A sequence of its own, so a change to the clouds leaves the stars as they are.
  const roll = dice(seed);
  const bank = () => {
    const puffs = times(
      7,
      (_, t) =>
        `M${r(t * 150 - 100)} 0a${r(24 + roll() * 20)} ${r(6 + Math.sin(t * 3) * 20 * roll())} 0 0 1 ${r(50 + roll() * 30)} 0Z`,
    );
    return at(
      roll() * 640,
      70 + roll() * 190,
      haze(0, 0, 170, 18, colour, 0.5) + fill(puffs, colour, 0.3),
      0.7 + roll() * 0.7,
    );
  };
  return times(8, bank);
}

export function outdoors({
  weather,
  ground,
  seed = 1,
  water,
  far = [],
  props = [],
  hung = [],
  motes,
}: Outdoors): string {
  // Widened to `Weather`, because entries such as `morning` have no `motes` that could be read
  // below.
  const look: Weather = weathers[weather];
  const [high, middle, low] = look.sky;
  const [x, y, radius] = look.sun;
  const roll = dice(seed);
  // The sky reaches 4 units below the edge, so no seam opens to the ground. Only the stars use
  // `roll`; birds and clouds start their own sequences from the same seed.
  const heaven = `${linear("sky", [
    [0, high],
    [0.5, middle],
    [0.9, low],
  ])}<rect width="640" height="${edge + 4}" fill="url(#sky)"/>
    ${weather === "night" ? times(70, () => dot(roll() * 640, roll() * 260, 0.5 + roll(), "#ffffff")) : birds(seed, 380, 150, 6, look.mountains, 7)}
    ${haze(x, y, radius * 6, radius * 5, lighter(low, 0.4), 0.8)}${dot(x, y, radius, "#fffbe8")}${clouds(seed, lighter(low, 0.4))}`;
  // From the farthest chain to the nearest: heights 205, 151 and 97, feet at 366, 384 and 402,
  // with less sky mixed into the colour and stronger strokes each time.
  const ranges = times(3, (i) => {
    const colour = mix(look.mountains, mix(middle, low, 0.4), 0.62 - i * 0.27);
    const foot = edge - 30 + i * 18;
    // Seed 1 gives 10, 11 and 12, so the chains differ in shape and in their ids. Being opaque,
    // each hides the sun and the chains behind it.
    return ridge({
      seed: seed * 10 + i,
      foot,
      height: 205 - i * 54,
      peaks: 6 - i,
      spread: 0.095 + i * 0.03,
      colour,
      mist: low,
      strokes: 0.15 + i * 0.08,
      fade: 0.6,
      opaque: true,
    });
  });
  // The glitter is centred on the x of the sun, so it lies beneath it.
  const river = water
    ? `${fill(`M0 ${edge}H640V470Q480 484 330 470T0 478Z`, water)}${haze(x, edge + 24, 130, 60, low, 0.8)}${ripples(seed, edge + 4, 466, lighter(low), 120, 640, x, 0.7)}`
    : "";
  // Four beams spread from the sun to y 860. From x 170 they land at 210, 400, 590 and 780, by
  // turns 60 and 110 wide.
  const beams = times(4, (i) => `M${x} ${y}L${x + 40 + i * 190} 860h${60 + (i % 2) * 50}Z`);
  const sunlight = `${linear("beams", [
    [0, low, 0.15],
    [1, low, 0],
  ])}<path d="${beams}" fill="url(#beams)"/>`;
  // Painted from back to front: the second haze lies over the far props but behind the near ones,
  // while the beams fall over both. The river has to follow the ground, which it covers.
  return lit(
    [
      { svg: heaven, lights: weather === "night" ? [{ x, y, reach: radius * 3, colour: low }] : [] },
      ranges + ground(edge) + river + verticalFade(edge - 50, edge + 40, low, 0, 0.8, 0),
      standing(far),
      verticalFade(edge - 200, edge + 130, low, 0, 0.04, 0.12, 0.18, 0),
      standing(props),
      sunlight,
      hanging(hung),
    ],
    { ...look, motes: motes ?? look.motes },
  );
}
