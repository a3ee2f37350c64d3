// Cuts, stabs and blows.
import { dice, type Light, type Rgb } from "@tools/figures/light.ts";
import { at, patch, shape, stroke } from "@tools/figures/svg.ts";
import {
  blue,
  cyan,
  type EffectPicture,
  gold,
  green,
  orange,
  part,
  pulse,
  red,
  soon,
  turn,
  violet,
  white,
} from "./effect.ts";

/** Sparks that fly away from a point and fall. */
function sparks(
  light: Light,
  x: number,
  y: number,
  time: number,
  count: number,
  reach: number,
  colour: Rgb,
  seed = 0,
): void {
  // Callers pass a `part(...)`, which is held at 0 before its span and at 1 after it. Both ends
  // draw nothing, so no sparks hang at the start point while waiting.
  if (time <= 0 || time >= 1) return;
  for (let i = 0; i < count; i++) {
    // Direction and distance depend on the index and the seed, not on time, so a spark keeps its
    // course from frame to frame. Different seeds give different showers.
    const [dx, dy] = turn(dice(i + seed) * 360);
    const far = soon(time) * reach * (0.5 + 0.5 * dice(i + seed + 40));
    // The fall grows with the square of time: for a reach of 32 it is 2.8 units at half time and
    // 11.2 at the end. It is added to the straight flight only, so the tail drawn next ignores it.
    const [px, py] = [x + dx * far, y + dy * far + time * time * reach * 0.35];
    light.ray(px, py, px - dx * 7 * (1 - time), py - dy * 7 * (1 - time), 1.5, colour, 3.2 * (1 - time), 0.3);
  }
}

/**
 * Builds a `paint` for a square of 90 units with its centre at 45. The seed varies the rays and
 * the sparks, so blows of the same form need not look alike.
 */
const burst =
  (colour: Rgb, seed: number): EffectPicture["paint"] =>
  (light, time) => {
    const power = pulse(time, 0.18);
    light.glow(45, 45, 12 + 24 * soon(time), colour, 1.7 * power).glow(45, 45, 12 * power + 4, white, 3.4 * power);
    for (let i = 0; i < 11; i++) {
      const [dx, dy] = turn(i * 32.7 + dice(i + seed) * 24);
      const long = 12 + 24 * dice(i + seed + 5) ** 1.5;
      const far = 8 + long * soon(time);
      // The inner end runs after the outer one, from 0.15 to 0.9 of its distance, so a ray leaves
      // the centre and shortens. With `long` 24 at time 0.5, `far` is 29 and `near` about 15.2.
      const near = far * (0.15 + 0.75 * time);
      light.ray(
        45 + dx * near,
        45 + dy * near,
        45 + dx * far,
        45 + dy * far,
        4.6 * (1 - time) + 1,
        colour,
        2 * (1 - time),
        0.25,
      );
      // The same line again, thinner and stronger in white, gives each coloured ray a hot core.
      light.ray(
        45 + dx * near,
        45 + dy * near,
        45 + dx * far,
        45 + dy * far,
        2 * (1 - time) + 0.6,
        white,
        4 * (1 - time),
        0.25,
      );
    }
    sparks(light, 45, 45, time, 10, 32, colour, seed);
    return undefined;
  };

/** A cut that runs round a point. */
function sweep(
  light: Light,
  x: number,
  y: number,
  radius: number,
  head: number,
  length: number,
  power: number,
  colour: Rgb,
  flat = 1,
) {
  // Width follows the root of `power` and brightness follows `power` itself, so a cut dims faster
  // than it thins: at 0.25 the width is halved, the brightness quartered. Both arcs share the
  // head, and the white one has the shorter tail. `power` must not be negative, because of the
  // root.
  light
    .arc(x, y, radius, 15 * Math.sqrt(power), colour, 1.5 * power, head - length, head, flat)
    .arc(x, y, radius + 3, 6 * Math.sqrt(power), white, 3 * power, head - length * 0.8, head, flat);
}

const wound = (light: Light, x: number, y: number, angle: number, time: number, colour: Rgb) => {
  // As in `sparks`, nothing is drawn outside the open span, so `crossSlash` can hand in a clamped
  // time for a cut that has not begun.
  if (time <= 0 || time >= 1) return;
  const [dx, dy] = turn(angle);
  // Distances along the cut from its centre. The front runs from -46 to 46 in the first 0.35 while
  // the back waits at -46, then the back follows to -16. The line is thus at its longest, 92
  // units, at 0.35.
  const [from, to] = [-46 + 30 * part(time, 0.35, 1), -46 + 92 * soon(part(time, 0, 0.35))];
  const power = 1 - part(time, 0.3, 1);
  light
    .ray(x + dx * from, y + dy * from, x + dx * to, y + dy * to, 9 * power, colour, 1.8 * power, 0.6)
    .ray(x + dx * from, y + dy * from, x + dx * to, y + dy * to, 3.6 * power, white, 4 * power, 0.6);
};

const stone = (x: number, y: number, size: number, angle: number) =>
  at(
    x,
    y,
    shape("M-6 2L-4 -5L2 -6L6 -1L4 5L-2 6Z", "#8d7a66", 1.2) + patch("M2 -6L6 -1L3 0L0 -4Z", "#c9b69c"),
    angle,
    size,
  );

export const blades = {
  strike: { width: 90, height: 90, frames: 8, paint: burst(gold, 3) },
  burst: {
    width: 90,
    height: 90,
    frames: 9,
    paint: (light, time) => {
      // The two rings spread at different speeds, to radius 40 and 28, and thin out so that they
      // still fit the 90-unit picture at the end.
      light.arc(45, 45, 8 + 32 * soon(time), 7 * (1 - time) + 1, violet, 1.8 * (1 - time));
      light.arc(45, 45, 4 + 24 * soon(time), 4 * (1 - time) + 1, white, 1.6 * (1 - time));
      // `burst` only builds a painter, so it is called at once with this frame's light and time.
      return burst(violet, 11)(light, time);
    },
  },
  mend: {
    width: 90,
    height: 110,
    frames: 10,
    paint: (light, time) => {
      const power = pulse(time, 0.35);
      // The column's strength falls to 0 at x 18 and 72, which are the borders of the area, so no
      // hard edge shows. It also weakens upwards: at y 35 half is left.
      light.area(18, 0, 72, 100, green, (x, y) => power * 0.8 * (1 - ((x - 45) / 27) ** 2) ** 2 * part(y, 0, 70));
      light.arc(45, 96, 14 + 20 * soon(time), 5, green, 2 * power, 0, 360, 0.32);
      for (let i = 0; i < 12; i++) {
        // Motes wrap from top to bottom, and the sine in their strength is 0 at both ends to hide
        // it.
        const rise = (dice(i) + time * 0.9) % 1;
        light.glow(
          18 + dice(i + 30) * 54,
          98 - rise * 92,
          3 + 3 * dice(i + 7),
          i % 3 ? green : white,
          3 * power * Math.sin(rise * Math.PI),
        );
      }
      return undefined;
    },
  },
  slash: {
    width: 110,
    height: 100,
    frames: 8,
    paint: (light, time) => {
      const power = 1 - part(time, 0.3, 1);
      // The head swings from -150 to 40 degrees in the first 0.45. The length shrinks with `power`
      // from 185 to 20 degrees, so after the head stops the tail draws in behind it.
      sweep(light, 48, 54, 36, -150 + 190 * soon(part(time, 0, 0.45)), 165 * power + 20, power, cyan);
      sparks(light, 80, 62, part(time, 0.25, 1), 8, 30, cyan, 2);
      return undefined;
    },
  },
  crossSlash: {
    width: 110,
    height: 100,
    frames: 10,
    paint: (light, time) => {
      wound(light, 55, 50, 42, part(time, 0, 0.75), blue);
      // 138 degrees mirrors the first cut's 42. It starts at 0.22, while the first is still
      // running, and the flash at the crossing peaks at about 0.41, between the two starts and the
      // fading.
      wound(light, 55, 50, 138, part(time, 0.22, 1), blue);
      const flash = pulse(part(time, 0.25, 0.8), 0.3);
      light.glow(55, 50, 30, blue, 1.4 * flash).glow(55, 50, 13, white, 3.5 * flash);
      sparks(light, 55, 50, part(time, 0.3, 1), 14, 44, white, 8);
      return undefined;
    },
  },
  thrust: {
    width: 130,
    height: 70,
    frames: 7,
    paint: (light, time) => {
      const power = 1 - part(time, 0.35, 1);
      // The point reaches 114 at time 0.4. The back leaves 4 only at 0.3 and stops at 64, so the
      // thrust stretches first and then shortens from behind.
      const [from, to] = [4 + 60 * part(time, 0.3, 1), 20 + 94 * soon(part(time, 0, 0.4))];
      light
        .ray(from, 35, to, 35, 15 * power, gold, 1.5 * power, 0.75)
        .ray(from, 35, to, 35, 5.5 * power, white, 4.5 * power, 0.8);
      for (const i of [0, 1, 2]) {
        // The rings start one after another from the hand to the point: the last, at x 98, lives
        // from 0.34 to 0.94.
        const age = part(time, 0.1 + i * 0.12, 0.8 + i * 0.07);
        // Rings of pressed air around the shaft.
        if (age > 0) {
          light.area(20, 0, 130, 70, gold, (x, y) => {
            // Signed distance from a ring seen almost edge-on: dividing x by 0.36 narrows it. At
            // age 0.5 the ring is 18 high and about 6.5 wide, measured from its centre. Light
            // falls off to nothing 3.4 from the line.
            const ring = Math.hypot((x - 50 - i * 24) / 0.36, y - 35) - 9 - 18 * age;
            return Math.abs(ring) < 3.4 ? 1.5 * (1 - age) * (1 - Math.abs(ring) / 3.4) : 0;
          });
        }
      }
      sparks(light, 104, 33, part(time, 0.25, 1), 8, 24, gold, 5);
      return undefined;
    },
  },
  whirl: {
    width: 150,
    height: 100,
    frames: 12,
    paint: (light, time) => {
      const power = Math.min(1, time * 5) * (1 - part(time, 0.75, 1));
      const [radius, start] = [50 + 8 * time, time * 640];
      // Three arcs of 95 degrees, 120 apart, leave gaps of 25, so the turning can be seen.
      for (const i of [0, 1, 2]) sweep(light, 75, 56, radius, start + i * 120, 95, power, i === 1 ? cyan : blue, 0.5);
      light.glow(75, 60, 66, blue, 0.5 * power, 0.5);
      for (let i = 0; i < 10; i++) {
        // Motes start from the same `start` angle as the arcs and so are carried round with them.
        const [dx, dy] = turn(start + dice(i) * 360);
        light.glow(75 + dx * (44 + 22 * dice(i + 9)), 56 + dy * 28 - dice(i + 3) * 20, 2.6, white, 2.6 * power);
      }
      return undefined;
    },
  },
  smash: {
    width: 150,
    height: 110,
    frames: 11,
    paint: (light, time) => {
      const power = 1 - part(time, 0.2, 0.8);
      light
        .glow(75, 84, 56 * soon(time) + 10, orange, 1.6 * power, 0.4)
        .glow(75, 80, 26, white, 4 * (1 - part(time, 0, 0.4)), 0.7)
        .arc(75, 84, 18 + 46 * soon(time), 7 * (1 - time) + 1, gold, 2 * (1 - time), 0, 360, 0.36);
      // Each crack bends at a middle point moved aside by 3 and -2. Heights are multiplied by 0.4
      // so that the star of cracks lies flat on the ground, and all cracks are at full length by
      // time 0.4.
      const cracks = [-168, -140, -100, -60, -28, -8, 18, 60, 120, 160].map((angle, i) => {
        const [dx, dy] = turn(angle);
        const reach = (26 + 30 * dice(i)) * soon(part(time, 0, 0.4));
        const middle = 0.5 + 0.2 * dice(i + 4);
        return `M75 84L${75 + dx * reach * middle + 3} ${84 + dy * reach * middle * 0.4 - 2}L${75 + dx * reach} ${84 + dy * reach * 0.4}`;
      });
      const fade = 1 - part(time, 0.65, 1);
      const stones = Array.from({ length: 9 }, (_, i) => {
        const age = part(time, 0.04, 0.85);
        // Stones go left and right in turn, at least a quarter of 61 units away, so none falls
        // straight back on the point of impact.
        const away = ((i % 2 ? 1 : -1) * (0.25 + 0.75 * dice(i + 60)) * 122) / 2;
        // The height is a parabola in `age`: `age * (1 - age)` is 0 at both ends and 0.25 halfway,
        // so a factor of 190 lifts a stone at most 47.5 for a dice value of 1. The last term lands
        // it 6 units lower than it rose.
        return stone(
          75 + away * soon(age),
          82 - 190 * (0.55 + 0.45 * dice(i + 70)) * age * (1 - age) + 6 * age,
          0.6 + 0.8 * dice(i + 80),
          age * 300 * dice(i),
        );
      });
      const dust = Array.from({ length: 8 }, (_, i) => {
        const age = part(time, 0.05, 1);
        return `<circle cx="${75 + (dice(i + 90) - 0.5) * 130 * soon(age)}" cy="${86 - 14 * age * dice(i + 91)}" r="${6 + 12 * age}" fill="#cbb79a" opacity="${0.5 * (1 - age)}"/>`;
      });
      // Later strings cover earlier ones: cracks lie lowest, then dust, then stones. The group's
      // opacity takes all of them away together.
      return `<g opacity="${fade}">${stroke(cracks.join(""), "#2c1c14", 2.6)}${dust.join("")}${stones.join("")}</g>`;
    },
  },
  /** On the plates of armies. */
  plateHit: { width: 90, height: 90, frames: 8, paint: burst(red, 23) },
} satisfies Record<string, EffectPicture>;
