// Light and wonder of the screens: growth, awards, chests.
import { cloud, clouds, dice, type Light, type Rgb, rgb } from "@tools/figures/light.ts";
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
  pink,
  pulse,
  red,
  soon,
  turn,
  violet,
  white,
} from "./effect.ts";

/** Rays that turn slowly around a point. */
function rays(
  light: Light,
  x: number,
  y: number,
  reach: number,
  time: number,
  count: number,
  colour: Rgb,
  power: number,
): void {
  for (const i of list(count, (n) => n)) {
    // While time goes from 0 to 1 each ray moves on by one step of 360 / count, which is 22.5
    // degrees for 16 rays.
    const [dx, dy] = turn((i + time) * (360 / count));
    // Odd rays are shorter: with a reach of 108 they end at about 80. All begin at 0.12 of the
    // reach, which leaves the middle open.
    const length = reach * (i % 2 ? 0.74 : 1);
    light.ray(
      x + dx * reach * 0.12,
      y + dy * reach * 0.12,
      x + dx * length,
      y + dy * length,
      reach * 0.11,
      colour,
      power,
      0.12,
    );
  }
}

/**
 * Scatters small crosses of light over a box. The index alone seeds dice, and the offsets 50 and
 * 90 keep a spark's place apart from the moment at which it shines.
 */
const glitter = (
  light: Light,
  left: number,
  top: number,
  width: number,
  height: number,
  count: number,
  time: number,
  colour: Rgb,
) => {
  for (const i of list(count, (n) => n)) {
    // The negative half of the sine is cut off, so a spark is dark for half of its round. One unit
    // of time is a full round, which lets it close in a loop.
    const twinkle = Math.max(0, Math.sin((time + dice(i)) * 2 * Math.PI));
    const [x, y] = [left + dice(i + 50) * width, top + dice(i + 90) * height];
    const size = 3 + 4 * twinkle;
    light
      .ray(x - size, y, x + size, y, 1.1, white, 3 * twinkle, 0.5)
      .ray(x, y - size, x, y + size, 1.1, white, 3 * twinkle, 0.5);
    light.glow(x, y, size, colour, 1.4 * twinkle);
  }
};

/** A point on the way around a square with round corners, from 0 to 1. */
function around(share: number, x: number, y: number, half: number): [number, number] {
  const angle = share * 2 * Math.PI;
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  // The exponent 7 lies between a circle (2) and a true square (endless). At share 0 the point is
  // exactly `half` to the right; at share 0.125, the corner, it is about 0.91 of `half` away on
  // both axes, where a circle would give 0.71.
  const far = 1 / (Math.abs(c) ** 7 + Math.abs(s) ** 7) ** (1 / 7);
  return [x + c * far * half, y + s * far * half];
}

/**
 * Draws a running head with a fading tail. `length` is the tail's share of the whole way, and
 * shares below 0 are fine because sine and cosine repeat.
 */
const comet = (light: Light, share: number, x: number, y: number, half: number, colour: Rgb, length: number) => {
  for (const i of list(22, (n) => n)) {
    const [px, py] = around(share - (i / 22) * length, x, y, half);
    // Falls from 1 at the head to about 0.01 at the last of the 22 glows, and sets both the size
    // and the strength of each.
    const power = (1 - i / 22) ** 1.4;
    light.glow(px, py, 8 * power + 2, colour, 0.85 * power);
    // The first nine glows get a white core, so the head looks hotter than the tail.
    if (i < 9) light.glow(px, py, 4 * power, white, 1.1 * power);
  }
};

/** Light that climbs around somebody who has grown stronger. */
const ascent = (colour: Rgb, second: Rgb) => (light: Light, time: number) => {
  const power = pulse(time, 0.28);
  const [x, foot] = [70, 218];
  light.area(14, 0, 126, foot, colour, (px, py) => {
    const beam = 0.6 + 0.4 * Math.sin(px * 0.32 + time * 3);
    // The light is widest at the middle and ends 50 units to each side, at 20 and 120. The cut at
    // 0 must come before the power of 1.5, since a negative number raised to it gives NaN.
    return power * 1.1 * beam * Math.max(0, 1 - ((px - x) / 50) ** 2) ** 1.5 * part(py, 0, 130);
  });
  for (const i of [0, 1, 2]) {
    // The three rings start at 0, 0.13 and 0.26 and each takes 0.6, so the last one is done at
    // 0.86.
    const rise = part(time, i * 0.13, i * 0.13 + 0.6);
    // A ring that has not started would otherwise stand at the foot with its full strength,
    // because 1 - rise is greatest there.
    if (rise > 0)
      light
        .arc(x, foot - rise * 190, 54 - 10 * rise, 5, second, 2.2 * (1 - rise), 0, 360, 0.3)
        .arc(x, foot - rise * 190, 54 - 10 * rise, 2, white, 2.4 * (1 - rise), 0, 360, 0.3);
  }
  light.glow(x, foot, 62, colour, 1.6 * power, 0.32);
  for (const i of list(26, (n) => n)) {
    // The remainder sends a spark back to the foot after it reaches the top. Its strength falls
    // with 1 - rise, so it has faded out before it jumps.
    const rise = (dice(i) + time * 1.3) % 1;
    const px = 18 + dice(i + 30) * 104;
    light.ray(
      px,
      foot - rise * 205,
      px,
      foot - rise * 205 + 16,
      2,
      i % 2 ? white : second,
      2.8 * power * (1 - rise),
      0.2,
    );
  }
  // A picture made of light alone gives back no markup; those with drawn shapes return SVG here.
  return undefined;
};

const heart = (colour: string) =>
  shape("M0 7Q-11 -1 -8 -7Q-4 -11 0 -5Q4 -11 8 -7Q11 -1 0 7Z", colour, 1.4) +
  stroke("M-5.4 -5.4Q-4 -7.4 -2.4 -6", "#fff", 1.4, 0.8);

/**
 * The three low bits of the index choose the lines: a set bit gives a broken line, a clear one a
 * whole line. Index 5 has bits 0 and 2 set, so the lines at -5 and 5 are broken and the one at 0
 * is whole. The numbers 0 to 7 thus give eight different signs.
 */
const trigram = (index: number) =>
  [0, 1, 2]
    .map((line) => ((index >> line) & 1 ? `M-7 ${line * 5 - 5}H-1.6M1.6 ${line * 5 - 5}H7` : `M-7 ${line * 5 - 5}H7`))
    .join("");

/** The glow of heroes who have risen above mankind. */
const aura = (width: number, height: number, colour: Rgb, second: Rgb, wings: boolean): EffectPicture => ({
  width,
  height,
  frames: 12,
  loop: true,
  density: 0.6,
  paint: (light, time) => {
    const x = width / 2;
    // Strength of the mist at one point. `phase` moves the clouds along, and a phase above 5 picks
    // the other pattern, so the two layers blended below differ.
    const flow = (px: number, py: number, phase: number) => {
      const away = Math.abs(px - x) / (width * 0.44);
      const up = 1 - py / height;
      // A hollow oval: strongest at 0.62 of the way out and gone at about 0.24 and 1.0, which
      // keeps the middle clear for the figure. The next factor fades the last 40 units above the
      // lower edge.
      const body = Math.max(0, 1 - (Math.hypot(away, (py - height * 0.55) / (height * 0.5)) - 0.62) ** 2 * 7);
      return (
        body *
        Math.min(1, (height - py) / 40) *
        Math.max(0, clouds(px * 0.02, py * 0.014 + phase * 1.6, phase > 5 ? 4 : 1) - 0.34) *
        (1.2 - up * 0.5) *
        2.2
      );
    };
    // Hides the seam of the loop. The first layer jumps back when time wraps, where its weight is
    // 0; the second runs half a round later and jumps at 0.5, where its own weight, 1 - fade, is
    // 0.
    const fade = Math.sin(time * Math.PI) ** 2;
    light.area(
      0,
      0,
      width,
      height,
      colour,
      (px, py) => flow(px, py, time * 0.5) * fade + flow(px, py, 6 + ((time + 0.5) % 1) * 0.5) * (1 - fade),
    );
    light.arc(x, height * 0.9, width * 0.3, 7, second, 1.2, 0, 360, 0.24);
    if (wings) {
      for (const side of [-1, 1]) {
        for (const i of list(5, (n) => n)) {
          // Five feathers spread in steps of 17 degrees from -28 to -96. Each swings by up to 4
          // degrees, a little out of step with its neighbour, and `side` mirrors it to the other
          // wing.
          const [dx, dy] = turn(-28 - i * 17 + 4 * Math.sin(time * 2 * Math.PI + i * 0.5));
          light.ray(
            x + side * 34,
            height * 0.48,
            x + side * (34 + dx * (140 - i * 14)),
            height * 0.48 + dy * (150 - i * 6),
            13,
            second,
            0.75,
            0.6,
          );
        }
      }
    }
    for (const i of list(20, (n) => n)) {
      // The 20 sparks are spread evenly over the climb. The sine makes them dark at both ends, so
      // the jump from top to foot does not show.
      const rise = (i / 20 + time) % 1;
      light.glow(
        width * (0.14 + 0.72 * dice(i + 3)),
        height * (0.95 - rise * 0.85),
        4.4,
        i % 2 ? white : second,
        2.2 * Math.sin(rise * Math.PI),
      );
    }
    return undefined;
  },
});

/**
 * Outline of a brush stroke that has run `grown` of its width, from 0 to 1, as an SVG path.
 */
const splash = (grown: number, width: number, height: number) => {
  const edge = (side: 1 | -1) =>
    list(33, (i) => {
      const x = (i / 32) * width * grown;
      // The left end starts blunt, at about 0.48 of full thickness, and the right end runs into a
      // thin tip. The limit of 1 keeps the sine from turning negative, whose power of 0.35 would
      // be NaN.
      const belly = Math.sin(Math.min(1, (i / 32) * 1.08 + 0.04) * Math.PI) ** 0.35;
      // Slow waves from cloud and small jags from dice make the edge ragged. `side` goes into
      // both, so the two edges do not mirror each other.
      const rough = (cloud(i * 0.6, side * 5, 3) - 0.5) * 46 + (dice(i + side * 50) - 0.5) * 20;
      return `${x.toFixed(0)} ${(height / 2 + side * (height * 0.36 * belly * Math.min(1, grown * 1.3) + rough * belly)).toFixed(0)}`;
    });
  // The lower edge is walked backwards, from right to left; without the reversal the outline would
  // cross itself.
  return `M${edge(-1).join("L")}L${edge(1).reverse().join("L")}Z`;
};

/**
 * Each paint puts its light into `light` and may also return markup. `satisfies` checks the
 * entries and still keeps their own keys known to the type.
 */
export const screens = {
  /** Turns behind chests and icons that have something to give. */
  DungeonBoxLightEffects: {
    width: 150,
    height: 140,
    frames: 12,
    loop: true,
    density: 1.2,
    paint: (light, time) => {
      // What shines lies under it and must stay visible.
      light.area(0, 0, 150, 140, orange, (x, y) => {
        // The ring is brightest 44 units from the middle and gone at 23 and 65. At 54.5 it has a
        // quarter of its strength, because the falloff is squared.
        const far = Math.hypot(x - 75, y - 70);
        return far < 66 ? 1.1 * Math.max(0, 1 - Math.abs(far - 44) / 21) ** 2 : 0;
      });
      for (const i of [0, 1, 2]) {
        // The heads stand 120 degrees apart and move 120 degrees while time goes from 0 to 1, so
        // each ends where the next began. The gold tail of 110 leaves a gap of 10 between them.
        const head = (time + i) * 120;
        light.arc(75, 70, 47, 8, gold, 1.5, head - 110, head).arc(75, 70, 48, 2.6, white, 2.4, head - 60, head);
      }
      glitter(light, 20, 16, 110, 108, 9, time, gold);
      return undefined;
    },
  },
  goldlight: {
    width: 220,
    height: 220,
    frames: 12,
    loop: true,
    density: 1,
    paint: (light, time) => {
      light.glow(110, 110, 96, orange, 0.8).glow(110, 110, 40, gold, 1);
      rays(light, 110, 110, 108, time, 16, gold, 0.9);
      glitter(light, 30, 30, 160, 160, 12, time, gold);
      return undefined;
    },
  },
  /** Light that runs around a button or a slot. */
  ubo_evolution: {
    width: 130,
    height: 130,
    frames: 12,
    loop: true,
    density: 1.2,
    paint: (light, time) => {
      // The two comets stay opposite each other, half a way apart, and each covers half the way
      // while time goes from 0 to 1.
      for (const i of [0, 1]) comet(light, time / 2 + i / 2, 65, 65, 48, i ? gold : orange, 0.3);
      glitter(light, 22, 22, 86, 86, 6, time, gold);
      return undefined;
    },
  },
  equip_tx: {
    width: 140,
    height: 140,
    frames: 12,
    loop: true,
    density: 1.2,
    paint: (light, time) => {
      for (const i of [0, 1]) comet(light, time / 2 + i / 2, 70, 70, 47, i ? cyan : violet, 0.32);
      return undefined;
    },
  },
  ubo_upgrade: { width: 140, height: 240, frames: 14, density: 1.5, paint: ascent(orange, gold) },
  ubo_growing_up: {
    width: 280,
    height: 280,
    frames: 14,
    density: 1,
    paint: (light, time) => {
      const power = pulse(time, 0.3);
      light.glow(140, 200, 110, green, 1 * power, 0.4);
      for (const i of list(40, (n) => n)) {
        // Both calls to dice must give the same number, so that each spark has a window of 0.65.
        // The latest start is 0.35, which still ends at 1.
        const rise = part(time, dice(i) * 0.35, dice(i) * 0.35 + 0.65);
        const [dx, dy] = turn(i * 41 + rise * 420);
        // The circle narrows from 96 to about 38 as the spark climbs; taking 0.3 of dy below
        // flattens it, so the path looks like a spiral seen from the side.
        const radius = 96 * (1 - rise * 0.6);
        light.glow(
          140 + dx * radius,
          232 - rise * 190 + dy * radius * 0.3,
          7 * (1 - rise) + 2,
          i % 3 ? green : gold,
          3 * Math.sin(rise * Math.PI),
        );
      }
      const bloom = pulse(part(time, 0.45, 1), 0.25);
      light.glow(140, 140, 76, green, 1.3 * bloom).glow(140, 140, 30, white, 3 * bloom ** 2);
      // Leaves follow the same kind of spiral, but as markup. The sine in their opacity hides them
      // before they start and after they arrive.
      const leaves = list(14, (i) => {
        const rise = part(time, dice(i + 7) * 0.4, 1);
        const [dx, dy] = turn(i * 67 + rise * 460);
        const radius = 104 * (1 - rise * 0.5);
        return `<g opacity="${Math.sin(rise * Math.PI)}">${at(140 + dx * radius, 236 - rise * 200 + dy * radius * 0.3, shape("M-8 0Q0 -7 8 0Q0 7 -8 0Z", i % 2 ? "#7fd05a" : "#b8e86a", 1.1) + stroke("M-6 0H6", "#3f7a2c", 0.9), rise * 600 + i * 50)}</g>`;
      });
      return leaves.join("");
    },
  },
  favorability: {
    width: 160,
    height: 170,
    frames: 14,
    density: 1.5,
    paint: (light, time) => {
      light.glow(80, 96, 66 * soon(time), pink, 1.3 * pulse(time, 0.25));
      glitter(light, 20, 16, 120, 130, 10, time * 1.5, pink);
      const hearts = list(13, (i) => {
        // The 13 hearts leave one after another. The last has index 12 and runs from 0.42 to 0.97,
        // so it is done before the end.
        const rise = part(time, i * 0.035, 0.55 + i * 0.035);
        if (rise <= 0) return "";
        const x = 80 + (dice(i) - 0.5) * 124 * soon(rise) + Math.sin(rise * 8 + i) * 4;
        // A heart swells to its full size in the first fifth of its climb; its opacity falls in
        // the last three tenths.
        const size = (0.8 + dice(i + 5)) * Math.min(1, rise * 5);
        return `<g opacity="${1 - part(rise, 0.7, 1)}">${at(x, 130 - rise * (64 + 44 * dice(i + 9)), heart(i % 3 ? "#ff5a86" : "#ff9ab4"), (dice(i + 2) - 0.5) * 40, size)}</g>`;
      });
      return hearts.join("");
    },
  },
  /** The eight trigrams decide anew what somebody is like. */
  ubo_cha: {
    width: 220,
    height: 200,
    frames: 14,
    density: 1,
    paint: (light, time) => {
      const power = pulse(time, 0.35);
      light
        .glow(110, 100, 96, violet, 0.9 * power)
        .arc(110, 100, 84 * soon(Math.min(1, time * 2.5)), 4, gold, 2.2 * power)
        .arc(110, 100, 48, 3, gold, 1.8 * power);
      const flash = pulse(part(time, 0.62, 1), 0.2);
      light.glow(110, 100, 92, gold, 1.5 * flash).glow(110, 100, 40, white, 4 * flash ** 2);
      const signs = list(8, (i) => {
        // The same angle places a sign on the circle and tilts it, with 90 degrees added, so each
        // sign keeps its side to the middle while the ring turns.
        const [dx, dy] = turn(i * 45 + 260 * soon(time));
        return at(
          110 + dx * 66,
          100 + dy * 66,
          stroke(trigram(i), "#5a2a08", 5.4) + stroke(trigram(i), "#ffe08a", 3),
          i * 45 + 260 * soon(time) + 90,
          1.1,
        );
      });
      // The disc turns against the ring of signs and further than it, 420 against 260.
      const yin = at(
        110,
        100,
        `<circle r="26" fill="#f8f2e2" stroke="${ink}" stroke-width="2"/>` +
          patch("M0 -26A26 26 0 0 1 0 26A13 13 0 0 1 0 0A13 13 0 0 0 0 -26Z", ink) +
          `<circle cy="-13" r="3.6" fill="${ink}"/><circle cy="13" r="3.6" fill="#f8f2e2"/>`,
        -420 * soon(time),
      );
      return `<g opacity="${power}">${signs.join("")}${yin}</g>`;
    },
  },
  BlueBallEffects: {
    width: 174,
    height: 200,
    frames: 15,
    density: 1.2,
    paint: (light, time) => {
      const gather = part(time, 0, 0.5);
      const release = part(time, 0.5, 1);
      for (const i of list(26, (n) => n)) {
        const [dx, dy] = turn(i * 83);
        // While the ball gathers, each streak runs inwards from 70 units and wraps to the outside
        // again, at a distance of its own through dice.
        const far = 70 * (1 - ((gather + dice(i) * 0.5) % 1));
        if (release === 0)
          light.ray(
            87 + dx * far,
            100 + dy * far,
            87 + dx * (far + 14),
            100 + dy * (far + 14),
            2.2,
            i % 3 ? blue : cyan,
            2.8 * gather,
          );
        else
          light.ray(
            87 + dx * 82 * soon(release),
            100 + dy * 82 * soon(release),
            87 + dx * 62 * soon(release),
            100 + dy * 62 * soon(release),
            3,
            cyan,
            3 * (1 - release),
          );
      }
      // Both halves meet at the switch: the ball has grown from 8 to 34 when the release starts
      // from 34, and the power is 1 on both sides, so nothing jumps.
      const ball = release === 0 ? 8 + 26 * gather : 34 + 40 * soon(release);
      const power = release === 0 ? gather : (1 - release) ** 1.5;
      light
        .glow(87, 100, ball * 1.7, blue, 1.6 * power)
        .glow(87, 100, ball, cyan, 1.8 * power)
        .glow(87, 100, ball * 0.55, white, 3.4 * power ** 1.6);
      if (release > 0)
        light
          .arc(87, 100, 76 * soon(release), 8 * (1 - release) + 1, blue, 2.4 * (1 - release))
          .arc(87, 100, 60 * soon(release), 4, cyan, 2 * (1 - release));
      return undefined;
    },
  },
  sg_jinjietow: aura(340, 360, violet, rgb("#d8a8ff"), false),
  sg_jinjiethree: aura(400, 360, orange, gold, true),
  /** A scuffle in a cloud of dust. */
  fight: {
    width: 110,
    height: 90,
    frames: 6,
    loop: true,
    density: 1.5,
    paint: (light, time) => {
      const puff = list(11, (i) => {
        const [dx, dy] = turn(i * 33);
        const r = 15 + 6 * Math.sin(time * 2 * Math.PI + i * 1.7);
        return `<circle cx="${55 + dx * 28}" cy="${48 + dy * 17}" r="${r}" fill="${i % 2 ? "#efe2c8" : "#d9c7a4"}" stroke="#7a6244" stroke-width="1.6"/>`;
      });
      const middle = `<ellipse cx="55" cy="52" rx="30" ry="20" fill="#f3e8d2"/>`;
      const stars = list(3, (i) => {
        // The step number holds still for a sixth of the time, so the stars hop by 47 degrees
        // instead of gliding.
        const [dx, dy] = turn(i * 120 + Math.floor(time * 6) * 47);
        return at(
          55 + dx * 34,
          46 + dy * 26,
          shape("M0 -9L2.6 -2.6L9 0L2.6 2.6L0 9L-2.6 2.6L-9 0L-2.6 -2.6Z", "#ffd23a", 1.3),
          time * 90,
        );
      });
      const blades = at(
        55,
        46,
        stroke("M-20 14L20 -16M20 14L-20 -16", ink, 5.6) + stroke("M-20 14L20 -16M20 14L-20 -16", "#e4ecf2", 3),
        14 * Math.sin(time * 4 * Math.PI),
      );
      // Flashes twice in a round, at 0.125 and 0.625, just when the blades reach their full tilt
      // of 14 degrees to one side.
      light.glow(55, 44, 17, white, 1.8 * Math.max(0, Math.sin(time * 4 * Math.PI)));
      // Later parts cover earlier ones: the oval closes the gap between the puffs, and blades and
      // stars lie on top.
      return puff.join("") + middle + blades + stars.join("");
    },
  },
  /** A stroke of ink across the screen, for the names of great skills. */
  ink: {
    width: 640,
    height: 300,
    frames: 22,
    density: 0.6,
    paint: (light, time) => {
      const grown = soon(part(time, 0, 0.24));
      const fade = 1 - part(time, 0.86, 1);
      const drops = list(26, (i) => {
        const x = 20 + dice(i) * 600;
        const y = 150 + (dice(i + 40) - 0.5) * 280;
        // A drop shows once the front of the stroke has passed it. The cube keeps most drops
        // small: a throw of 0.5 gives a radius of about 3.1, though the largest comes near 11.
        return x < 640 * grown ? `<circle cx="${x}" cy="${y}" r="${2 + 9 * dice(i + 80) ** 3}" fill="#120c0a"/>` : "";
      });
      light.ray(0, 262 - 4 * time, 640 * grown, 236, 5, red, 1.1 * fade, 0.7);
      return `<g opacity="${fade}">${patch(splash(grown, 660, 300), "#120c0a", 0.93)}${drops.join("")}${stroke(
        `M20 118Q${200 * grown} 92 ${600 * grown} 104M30 196Q${240 * grown} 214 ${560 * grown} 190`,
        "#3f3430",
        3,
        0.6,
      )}</g>`;
    },
  },
} satisfies Record<string, EffectPicture>;
