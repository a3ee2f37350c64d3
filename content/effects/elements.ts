// Fire and water, wind and stone: skills that strike a whole side.
import { clouds, dice, type Light, rgb } from "@tools/figures/light.ts";
import { at, ink, patch, shape, stroke } from "@tools/figures/svg.ts";
import {
  blue,
  cyan,
  type EffectPicture,
  gold,
  green,
  list,
  orange,
  part,
  pulse,
  red,
  soon,
  turn,
  violet,
  white,
} from "./effect.ts";

/**
 * The stage shared by the skills that spread it in. Its density is below the default of 2, so
 * these wide pictures take fewer pixels.
 */
const field = { width: 170, height: 140, density: 1.6 } as const;
/**
 * The y of the ground line. `bolt`, `crystal` and the painters on `field` measure from it, with 22
 * units of picture left below.
 */
const ground = 118;

/** Tongues of flame over a base line. `heat` 0 to 1. */
export function flames(
  light: Light,
  left: number,
  right: number,
  bottom: number,
  high: number,
  time: number,
  heat: number,
  power = 1,
): void {
  // `right` must be greater than `left`, and `high` above 0, because half the width and the height
  // are divisors below.
  const middle = (left + right) / 2;
  const half = (right - left) / 2;
  // The callback gives one strength for each of the three colours, in the same order, or null for
  // no light. The area goes 9 units below the base so that the fire can fade out there.
  light.blend(left, bottom - high, right, bottom + 9, [red, orange, gold], (x, y) => {
    const up = (bottom - y) / high;
    // The cube keeps the fire full over most of its width: halfway to the side 0.875 is left, at
    // the side 0.
    const edge = 1 - Math.abs((x - middle) / half) ** 3;
    if (edge <= 0) return null;
    // Coarse noise makes the tongues and finer noise frays them. As y grows downwards, adding time
    // to it makes the pattern climb.
    const tongue = clouds(x * 0.075, y * 0.045 + time * 7, 3) * 1.25 + clouds(x * 0.16, y * 0.09 + time * 11, 8) * 0.5;
    // `heat` multiplies the noise before the height is taken off, so less heat gives lower flames,
    // not just dimmer ones; at 0 nothing burns. `power`, used below, only changes brightness.
    const burn = (tongue * edge * heat - Math.abs(up) * 0.95 - 0.12) * (y > bottom ? 1 - (y - bottom) / 9 : 1);
    // Orange and gold need a stronger burn than red, so they stay in the heart: 0.2 gives 0.8 red,
    // 0.48 orange and no gold, while 0.5 gives 2, 2.28 and 1.28.
    return burn <= 0
      ? null
      : [burn * 4 * power, Math.max(0, burn - 0.12) * 6 * power, Math.max(0, burn - 0.34) * 8 * power];
  });
}

function bolt(light: Light, x: number, power: number, seed: number): void {
  let [px, py] = [x + (dice(seed) - 0.5) * 40, 0];
  for (let i = 1; i <= 9; i++) {
    // The sideways scatter shrinks with each step and is 0 at the ninth, so however the bolt
    // wanders, it ends exactly at `x` on the ground, where the glow is placed.
    const [nx, ny] = [x + (dice(seed + i) - 0.5) * 30 * (1 - i / 9), (ground * i) / 9];
    // A wide violet ray with a thin white core. Each piece runs 3 units past its joint, so no gap
    // opens at the bends.
    light.ray(px, py, nx, ny + 3, 11, violet, 0.9 * power, 0.5).ray(px, py - 1, nx, ny + 3, 2.6, white, 5 * power, 0.5);
    // Side branches take their dice from other multiples of `i`, so whether and where one springs
    // off is drawn apart from the bend itself.
    if (dice(seed + i * 3) > 0.62) {
      const side = dice(seed + i * 5) > 0.5 ? 1 : -1;
      light.ray(nx, ny, nx + side * 18, ny + 16, 1.7, cyan, 3 * power, 0.2);
    }
    // The end of this piece is the start of the next, which keeps the bolt in one line.
    [px, py] = [nx, ny];
  }
  light.glow(x, ground, 44, violet, 1.7 * power, 0.42).glow(x, ground - 2, 15, white, 4 * power, 0.6);
}

/**
 * Drawn upwards from its foot at the origin, so `lean` tips it about the foot, which stands 6
 * units below the ground line. The two patches reuse corners of the outline as factors of `width`
 * and `high`; change them together.
 */
const crystal = (x: number, width: number, high: number, lean: number) =>
  at(
    x,
    ground + 6,
    shape(
      `M${-width} 0L${-width * 0.8} ${-high * 0.68}L0 ${-high}L${width * 0.8} ${-high * 0.72}L${width} 0Z`,
      "#9fdcf6",
      1.4,
    ) +
      patch(
        `M${-width * 0.2} 0L${-width * 0.1} ${-high * 0.62}L0 ${-high}L${width * 0.8} ${-high * 0.72}L${width} 0Z`,
        "#5fb0e4",
      ) +
      patch(
        `M${-width * 0.7} -3L${-width * 0.55} ${-high * 0.62}L${-width * 0.2} ${-high * 0.7}L${-width * 0.34} -3Z`,
        "#f2fdff",
        0.9,
      ),
    lean,
  );

/**
 * A puff that has faded out adds no element to the SVG, so callers need not test for it.
 */
const smoke = (x: number, y: number, r: number, colour: string, opacity: number) =>
  opacity <= 0
    ? ""
    : `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${colour}" opacity="${opacity.toFixed(2)}"/>`;

/**
 * Drawn around its own middle, so that `angle` makes it tumble in place while `rocks` moves it.
 */
const boulder = (x: number, y: number, size: number, angle: number) =>
  at(
    x,
    y,
    shape("M-14 3L-11 -9L-2 -14L9 -11L14 -1L10 10L-2 13L-11 10Z", "#8f7d6b", 1.8) +
      patch("M-2 -14L9 -11L14 -1L6 -2L-1 -8Z", "#c4b29a") +
      stroke("M-8 2L-2 5L1 12M4 2L9 4", ink, 1.2, 0.6),
    angle,
    size,
  );

export const elements = {
  fire: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      // Full heat is reached at about 0.22 and leaves from 0.62 on. Passed to `flames` as `heat`,
      // it makes the fire grow out of the ground and sink back.
      const heat = Math.min(1, time * 4.5) * (1 - part(time, 0.62, 1));
      light.glow(85, ground, 84, red, 0.9 * heat, 0.24);
      flames(light, 4, 166, ground + 4, 118, time, 1.05 * heat);
      for (const i of list(16, (n) => n)) {
        // Embers climb and wrap round. Their strength is `1 - rise`, so each has gone dark by the
        // time it jumps down from the top.
        const rise = (dice(i) + time * 1.4) % 1;
        light.glow(
          14 + dice(i + 20) * 142 + Math.sin(rise * 9 + i) * 5,
          ground - rise * 110,
          2.2,
          gold,
          3.4 * heat * (1 - rise),
        );
      }
      return undefined;
    },
  },
  thunder: {
    ...field,
    frames: 11,
    paint: (light, time) => {
      // Start time and x of each bolt. Each lasts 0.5, so they overlap, and the last is over at
      // 0.9.
      const strokes = [
        [0, 85],
        [0.25, 44],
        [0.4, 126],
      ] as const;
      strokes.forEach(([start, x], i) => {
        const age = part(time, start, start + 0.5);
        // `part` gives 0 both before the start and at it, so the first test is needed: without it
        // a waiting bolt would already stand at full strength. For the flicker, steps 1, 4 and 7
        // of eight are dimmed to 0.45. The seed changes with quarters of the age, so the bolt
        // jumps to a new shape as it dies, and `i * 50` keeps the three different.
        if (time >= start && age < 1)
          bolt(light, x, (1 - age) ** 1.4 * (Math.round(age * 8) % 3 === 1 ? 0.45 : 1), i * 50 + Math.round(age * 4));
      });
      return undefined;
    },
  },
  ice: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      const fade = 1 - part(time, 0.75, 1);
      light.glow(85, ground, 78 * soon(time), cyan, 0.8 * fade, 0.25);
      // Place, width, height and lean. The order matters twice: later spikes are drawn over
      // earlier ones, and they also grow later.
      const spikes = [
        [34, 9, 52, -14],
        [138, 9, 48, 15],
        [56, 12, 84, -7],
        [116, 12, 78, 8],
        [86, 14, 104, 0],
        [22, 6, 28, -20],
        [152, 6, 26, 22],
        [72, 8, 44, -4],
        [102, 8, 40, 6],
      ] as const;
      for (const i of list(12, (n) => n)) {
        // Three cycles a run, each mote with its own offset. The negative half is cut to 0 below,
        // so a mote is dark half the time.
        const twinkle = Math.sin((time * 3 + dice(i)) * Math.PI * 2);
        light.glow(
          22 + dice(i + 4) * 126,
          24 + dice(i + 9) * 86,
          3.4,
          white,
          Math.max(0, twinkle) * 3 * fade * part(time, 0.15, 0.35),
        );
      }
      const body = spikes.map(([x, width, high, lean], i) => {
        // Each spike starts 0.03 after the one before and takes 0.18: the first is full at 0.18,
        // the ninth at 0.42.
        const grown = part(time, i * 0.03, i * 0.03 + 0.18);
        // Over the mark, then back.
        const size = grown * (1 + 0.16 * Math.sin(grown * Math.PI));
        // Width runs 0.2 ahead of height, up to its full value, so a young spike is stout, not a
        // thin needle: half grown, `size` is 0.58 and the width factor 0.78. A spike whose turn
        // has not come adds nothing.
        return size > 0 ? crystal(x, width * Math.min(1, size + 0.2), high * size, lean) : "";
      });
      return `<g opacity="${fade}">${body.join("")}</g>`;
    },
  },
  wind: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      const power = Math.min(1, time * 5) * (1 - part(time, 0.72, 1));
      for (const i of list(11, (n) => n)) {
        const up = i / 10;
        // From the lowest ring to the highest, y goes from 118 to 26 and the radius from 12 to 56,
        // which makes the funnel.
        const [y, radius] = [ground - up * 92, 12 + 44 * up ** 1.3];
        // The sway is multiplied by `up`, so the foot stays at 85 while the top swings up to 7
        // units. `up * 4` delays it along the height, which bends the funnel.
        const x = 85 + Math.sin(time * 9 + up * 4) * 7 * up;
        // Each ring is 67 degrees ahead of the one below, so the open parts of the arcs do not
        // line up.
        const head = time * 900 + i * 67;
        light
          .arc(x, y, radius, 5, rgb("#8fe6c8"), 1.2 * power, head - 190, head, 0.3)
          .arc(x, y, radius + 1, 2, white, 1.7 * power, head - 120, head, 0.3);
      }
      const leaves = list(12, (i) => {
        const up = (dice(i) + time * 0.8) % 1;
        // Leaves circle a little slower than the arcs, on a ring flattened by the same 0.3, so
        // they seem to ride on the wind.
        const [dx, dy] = turn(time * 860 + i * 70);
        const radius = 16 + 46 * up;
        return at(
          85 + dx * radius,
          ground - up * 100 + dy * radius * 0.3,
          shape("M-5 0Q0 -4 5 0Q0 4 -5 0Z", i % 2 ? "#7fb04a" : "#c9a040", 0.9),
          time * 700 + i * 50,
        );
      });
      // Light and solid shapes are separate layers: the arcs carry `power` in their strength, so
      // the leaves need it as opacity to vanish with them.
      return `<g opacity="${power}">${leaves.join("")}</g>`;
    },
  },
  flood: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      const power = Math.min(1, time * 6) * (1 - part(time, 0.75, 1));
      // The front travels from x 24 to 142 and arrives at time 0.85.
      const head = 24 + 118 * soon(part(time, 0, 0.85)) ** 1.2;
      // The wave is highest, 86 units, at time 1/3 and sinks to 32 by 0.75. The `Math.min` stops
      // the angle at half a turn; past it the sine would be negative and its fractional power NaN.
      const high = 32 + 54 * Math.sin(Math.min(1, time * 1.2 + 0.1) * Math.PI) ** 0.7;
      const top = ground - high;
      for (const i of list(22, (n) => n)) {
        const spray = (dice(i) + time * 2) % 1;
        // Drops rise about 4 units in the first third of their way and then fall to 14 below where
        // they began, dimming as they go.
        light.glow(
          head - 26 + dice(i + 8) * 52,
          top + 10 - 26 * spray + 40 * spray * spray,
          3,
          white,
          2.6 * power * (1 - spray),
        );
      }
      const tail = Math.max(4, head - 150);
      // The outline climbs the long back to the crest, curls over to the lip in front of `head`,
      // turns back underneath it and runs down to the ground.
      const wave = `M${tail} ${ground + 8}Q${head - 84} ${ground - high * 0.24} ${head - 34} ${top + 4}Q${head - 6} ${top - 9} ${head + 12} ${top + 13}Q${head + 22} ${top + 30} ${head + 6} ${top + 30}Q${head + 6} ${top + 20} ${head - 6} ${top + 23}Q${head - 18} ${top + 40} ${head + 8} ${ground + 8}Z`;
      const inner = `M${tail + 26} ${ground + 8}Q${head - 66} ${ground - high * 0.12} ${head - 30} ${top + 28}Q${head - 26} ${ground - 16} ${head - 2} ${ground + 8}Z`;
      // Repeats the crest and lip of `wave` point for point, so that the white line lies on its
      // edge. A change to one path needs the same change in the other.
      const foam = `M${head - 34} ${top + 4}Q${head - 6} ${top - 9} ${head + 12} ${top + 13}Q${head + 22} ${top + 30} ${head + 6} ${top + 30}`;
      return `<g opacity="${power}">${shape(wave, "#3f9fd8", 1.8)}${patch(inner, "#2672b4", 0.8)}${stroke(foam, "#f4fcff", 7)}${stroke(
        `M${tail + 40} ${ground - 2}Q${head - 76} ${ground - high * 0.2} ${head - 36} ${top + 16}`,
        "#bfe9fb",
        3,
        0.8,
      )}</g>`;
    },
  },
  rocks: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      // The multiplication and remainder scatter the places without chance: x is 24, 77, 130, 59,
      // 112 and 41, so neighbours in time do not land side by side.
      const falls = list(6, (i) => ({ x: 24 + ((i * 53) % 124), start: i * 0.075, size: 0.8 + 0.7 * dice(i + 2) }));
      let [dust, body] = ["", ""];
      for (const [i, { x, start, size }] of falls.entries()) {
        // The two spans join: `landed` leaves 0 only when `fall` has reached 1. The last rock
        // starts at 0.375 and lands at 0.635.
        const fall = part(time, start, start + 0.26);
        const landed = part(time, start + 0.26, start + 0.7);
        if (fall <= 0) continue;
        if (landed > 0) {
          light.glow(x, ground, 26, gold, 1.8 * (1 - landed) ** 3, 0.4);
          for (const n of list(5, (k) => k))
            dust += smoke(
              x + (dice(i * 7 + n) - 0.5) * 62 * soon(landed),
              ground - 14 * landed,
              5 + 12 * landed,
              "#cdb99c",
              0.55 * (1 - landed),
            );
        }
        const fade = 1 - part(time, 0.8, 1);
        // `fall` squared speeds the rock up: y is -20 at first, 12.5 at half time and 110 on
        // landing. It drifts 26 units to the left meanwhile, then hops up 7 once, by the sine of
        // `landed`.
        body += `<g opacity="${fade}">${boulder(x + (1 - fall) * 26, -20 + (ground + 12) * fall ** 2 - 14 * Math.sin(landed * Math.PI) * 0.5, size, fall * 190 + i * 40)}</g>`;
      }
      // Dust is gathered apart from the rocks so that the dust of every rock lies over all of
      // them.
      return body + dust;
    },
  },
  arrowRain: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      const fade = 1 - part(time, 0.82, 1);
      const arrows = list(20, (i) => {
        const start = dice(i + 11) * 0.5;
        const fall = part(time, start, start + 0.2);
        if (fall <= 0) return "";
        // Landing places are scattered along the width by the remainder and in depth by the dice,
        // so the arrows do not stand in one row.
        const [tx, ty] = [12 + ((i * 61) % 148), ground - 8 + dice(i) * 16];
        // The arrow comes down on a straight line, 44 across for 140 down. That is about 17
        // degrees from upright, the angle it is turned by below, so it flies along its own shaft.
        const [x, y] = [tx - 44 * (1 - fall), ty - 140 * (1 - fall)];
        // In flight it draws a streak behind it; once landed, a flash that is gone after another
        // 0.16. The steel tip is also drawn only in flight, so a landed arrow looks stuck in the
        // ground.
        if (fall < 1) light.ray(x - 16, y - 50, x, y, 2.4, cyan, 1.3, 0.9);
        else light.glow(tx, ty, 9, white, 2 * (1 - part(time, start + 0.2, start + 0.36)));
        const feathers = shape("M-2.6 -27L0 -23L2.6 -27V-33L0 -29L-2.6 -33Z", "#d2382c", 0.8);
        return at(
          x,
          y,
          stroke("M0 0V-28", ink, 2.6) +
            stroke("M0 0V-28", "#c99a5a", 1.2) +
            feathers +
            (fall < 1 ? shape("M0 5L2.6 -2H-2.6Z", "#e4ecf2", 0.9) : ""),
          -17,
        );
      });
      return `<g opacity="${fade}">${arrows.join("")}</g>`;
    },
  },
  venom: {
    ...field,
    frames: 12,
    paint: (light, time) => {
      const power = Math.min(1, time * 4) * (1 - part(time, 0.65, 1));
      const spread = 30 + 54 * soon(time);
      light.area(0, 20, 170, 134, rgb("#7cff4a"), (x, y) => {
        // 1 is the border of the cloud. Counting heights one and a half times makes it wider than
        // it is high, and `spread` lets it grow from 30 to 84.
        const far = Math.hypot(x - 85, (y - 92) * 1.5) / spread;
        // Taking 0.28 off the noise opens holes in the haze, and `1 - far * far` brings it to 0 at
        // the border.
        return far < 1
          ? Math.max(0, clouds(x * 0.045 + time, y * 0.06 + time * 2, 5) - 0.28) * 2.2 * power * (1 - far * far)
          : 0;
      });
      // The fog is solid and so lies beneath the glowing haze. It spreads with the same `spread`;
      // at a `power` of 0 `smoke` returns nothing.
      const fog = list(14, (i) =>
        smoke(
          85 + (dice(i) - 0.5) * 1.5 * spread,
          96 - dice(i + 5) * 42 - 10 * time,
          12 + 14 * dice(i + 9),
          i % 3 ? "#3f7a2c" : "#6a3f86",
          0.4 * power,
        ),
      );
      const bubbles = list(9, (i) => {
        const rise = (dice(i + 30) + time * 1.3) % 1;
        const r = 2 + 4 * dice(i + 31);
        return `<circle cx="${26 + dice(i + 32) * 118}" cy="${ground - rise * 74}" r="${r}" fill="#b8ff7a" stroke="#2c5a1c" stroke-width="1" opacity="${power * (1 - rise)}"/>`;
      });
      return fog.join("") + bubbles.join("");
    },
  },
  heal: {
    ...field,
    frames: 13,
    paint: (light, time) => {
      const power = pulse(time, 0.3);
      // The side falloff reaches 0 at x 21 and 149, just inside the area, so its borders stay
      // unseen.
      light.area(20, 0, 150, ground + 8, green, (x, y) => {
        // Two waves of different length multiplied together give uneven stripes. The factor stays
        // between 0.1 and 1, so there is some light between the beams.
        const beam = 0.55 + 0.45 * Math.sin(x * 0.23 + time * 5) * Math.sin(x * 0.11);
        return power * 0.75 * beam * Math.max(0, 1 - ((x - 85) / 64) ** 2) * part(y, 0, 90);
      });
      light
        .arc(85, ground, 30 + 36 * soon(time), 6, green, 1.9 * power, 0, 360, 0.27)
        .arc(85, ground, 20 + 26 * soon(time), 3, white, 1.6 * power, 0, 360, 0.27);
      for (const i of list(18, (n) => n)) {
        const rise = (dice(i) + time) % 1;
        light.glow(
          24 + dice(i + 40) * 122,
          ground - rise * 108,
          3.4,
          i % 2 ? green : white,
          3 * power * Math.sin(rise * Math.PI),
        );
      }
      const petals = list(11, (i) => {
        const rise = (dice(i + 50) + time * 0.8) % 1;
        // The offset `i` sets the petals swaying out of step.
        const x = 26 + dice(i + 51) * 118 + Math.sin(rise * 7 + i) * 8;
        return `<g opacity="${power * Math.sin(rise * Math.PI)}">${at(x, ground - rise * 100, shape("M0 -6Q5 -2 0 6Q-5 -2 0 -6Z", i % 2 ? "#ffb7cf" : "#c8f59a", 0.9), rise * 360 + i * 40)}</g>`;
      });
      return petals.join("");
    },
  },
  /** A circle of signs that turns on the ground. */
  spell: {
    width: 130,
    height: 110,
    frames: 12,
    paint: (light, time) => {
      const power = pulse(time, 0.35);
      const [x, y] = [65, 82];
      for (const [radius, width, strength] of [
        [54, 3, 2.4],
        [46, 1.8, 1.6],
        [24, 2.2, 1.8],
      ] as const) {
        // The rings open from the centre and are full-sized at about 0.42.
        light.arc(x, y, radius * soon(Math.min(1, time * 2.4)), width, violet, strength * power, 0, 360, 0.36);
      }
      for (const i of list(8, (n) => n)) {
        // The eight trigrams: whole and broken lines.
        const [dx, dy] = turn(i * 45 + time * 110);
        // A quarter turn on from the spoke: the direction along the ring, in which the lines of a
        // sign are laid.
        const [sx, sy] = turn(i * 45 + time * 110 + 90);
        for (const line of [0, 1, 2]) {
          // The three lines lie at 30, 35.4 and 40.8, between the rings of 24 and 46. All heights
          // are multiplied by 0.36, as for the rings, so the signs lie on the same ground.
          const r = 30 + line * 5.4;
          const [cx, cy] = [x + dx * r, y + dy * r * 0.36];
          // The bits of `i` choose the lines, so the numbers 0 to 7 give each combination once.
          // Sign 5 is 101 in binary: its inner and outer lines are broken, the middle one whole.
          const broken = (i >> line) & 1;
          for (const half of broken ? [-1, 1] : [0]) {
            // A broken line is two pieces from 1.4 to 6 on either side, with a gap of 2.8; a whole
            // one runs from -6 to 6.
            const [from, to] = broken ? [half * 1.4, half * 6] : [-6, 6];
            light.ray(
              cx + sx * from,
              cy + sy * from * 0.36,
              cx + sx * to,
              cy + sy * to * 0.36,
              1.4,
              cyan,
              3.6 * power,
              0.5,
            );
          }
        }
      }
      light.glow(x, y, 50, violet, 0.8 * power, 0.4);
      for (const i of list(12, (n) => n)) {
        const rise = (dice(i) + time * 1.2) % 1;
        const [dx, dy] = turn(i * 30);
        // Upright streaks 14 units long that climb 66 from a flattened circle just inside the
        // outer ring, fading on the way.
        light.ray(
          x + dx * 44,
          y + dy * 16 - rise * 66,
          x + dx * 44,
          y + dy * 16 - rise * 66 + 14,
          1.8,
          i % 2 ? violet : blue,
          2.6 * power * (1 - rise),
        );
      }
      return undefined;
    },
  },
  /** A banner that gives courage. */
  rally: {
    width: 130,
    height: 130,
    frames: 13,
    paint: (light, time) => {
      const power = Math.min(1, time * 5) * (1 - part(time, 0.75, 1));
      for (const i of list(12, (n) => n)) {
        const [dx, dy] = turn(i * 30 + time * 40);
        light.ray(65 + dx * 24, 52 + dy * 24, 65 + dx * 50, 52 + dy * 50, i % 2 ? 8 : 5, gold, 0.75 * power, 0.15);
      }
      light
        .glow(65, 52, 46, gold, 0.8 * power)
        .arc(65, 113, 12 + 40 * soon(time), 5, orange, 1.8 * (1 - time), 0, 360, 0.28);
      // The banner is fully up at about 0.29.
      const rise = soon(Math.min(1, time * 3.4));
      // A greater `n` lags behind, so the ripple runs from the pole to the free end. Points on the
      // pole do not use it and stay fixed.
      const w = (n: number) => Math.sin(time * 13 - n) * 3.4;
      const flag = `M0 -58Q14 ${-62 + w(0)} 28 ${-57 + w(1)}T56 ${-58 + w(2.4)}L48 ${-42 + w(2.2)}L55 ${-25 + w(2.4)}Q40 ${-29 + w(1.6)} 28 ${-25 + w(1)}T0 -25Z`;
      // The foot of the pole is near the origin, so the height factor, from 0.35 to 1, makes the
      // banner shoot up from the ground. The emblem moves by `w(1)`, as does the cloth near it.
      return `<g opacity="${power}">${at(
        42,
        118 - 6 * rise,
        stroke("M0 4V-64", ink, 5.4) +
          stroke("M0 4V-64", "#8a4a26", 3) +
          shape(flag, "#c8281c", 1.8) +
          stroke(`M4 ${-54}Q16 ${-57 + w(0)} 28 ${-53 + w(1)}T50 ${-54 + w(2.3)}`, "#f4c84a", 2) +
          `<circle cx="24" cy="${-41 + w(1)}" r="9" fill="#f4c84a" stroke="${ink}" stroke-width="1.2"/>` +
          stroke(`M20 ${-44 + w(1)}H28M24 ${-47 + w(1)}V${-35 + w(1)}M19 ${-39 + w(1)}H29`, "#a01c14", 2) +
          shape("M0 -76L4 -65H-4Z", "#f4d070", 1.3),
        0,
        [1, 0.35 + 0.65 * rise],
      )}</g>`;
    },
  },
} satisfies Record<string, EffectPicture>;
