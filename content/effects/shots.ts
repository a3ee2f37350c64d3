// What flies to its target, drawn on its way up.
import { clouds, dice } from "@tools/figures/light.ts";
import { at, shape, stroke } from "@tools/figures/svg.ts";
import { blue, cyan, type EffectPicture, gold, orange, pink, red, turn, white } from "./effect.ts";

/**
 * Shared by the shots below. They point up, towards smaller y, and what they trail lies beneath
 * them.
 */
const flight = { width: 60, height: 90, frames: 6, loop: true } as const;

export const shots = {
  arrow: {
    ...flight,
    paint: (light, time) => {
      light.ray(30, 44, 30, 88, 4 + Math.sin(time * 2 * Math.PI), cyan, 0.9, 0.1);
      return (
        stroke("M30 14V58", "#2a1611", 4) +
        stroke("M30 14V58", "#c99a5a", 2) +
        shape("M30 4L35 17L30 14L25 17Z", "#e4ecf2", 1.2) +
        shape("M30 46L36 52V62L30 56L24 62V52Z", "#d2382c", 1.1)
      );
    },
  },
  bladeWave: {
    ...flight,
    paint: (light, time) => {
      // The width of the two blue arcs swells and shrinks by 12 percent; the white edge stays as
      // it is.
      const breath = 1 + 0.12 * Math.sin(time * 2 * Math.PI);
      light
        .arc(30, 44, 19, 9 * breath, blue, 1.7, -180, 0)
        .arc(30, 44, 19, 9 * breath, blue, 1.2, -200, -20)
        .arc(30, 44, 21, 3.8, white, 3.6, -178, -2);
      for (let i = 0; i < 6; i++) {
        // Each spark starts at its own point of the fall. Its strength reaches 0 as `fall` nears
        // 1, so the jump back does not show, while its streak grows from 12 to 22 units.
        const fall = (dice(i) + time) % 1;
        const x = 10 + dice(i + 5) * 40;
        light.ray(x, 34 + fall * 30, x, 46 + fall * 40, 1.8, cyan, 2 * (1 - fall));
      }
      return undefined;
    },
  },
  fireball: {
    ...flight,
    paint: (light, time) => {
      light.area(4, 12, 56, 90, orange, (x, y) => {
        const tail = Math.max(0, (y - 26) / 62);
        // The flame narrows from 17 at the head to 2 at y 88. The added 2 keeps the width that is
        // divided by below away from 0 there.
        const width = 15 * (1 - tail) + 2;
        const flame = clouds(x * 0.16, y * 0.1 - time * 4, Math.round(time * 6) % 2) * 1.5;
        return Math.max(0, 1 - ((x - 30) / width) ** 2) * flame * 3.4 * (1 - tail);
      });
      light.glow(30, 26, 21, red, 1.2).glow(30, 26, 15, orange, 2.4).glow(30, 25, 9, white, 3.4);
      return undefined;
    },
  },
  talisman: {
    ...flight,
    paint: (light, time) => {
      light.glow(30, 34, 30, gold, 0.9 + 0.3 * Math.sin(time * 2 * Math.PI)).ray(30, 50, 30, 88, 7, gold, 1.1, 0.1);
      // One swing moves both the lower edge of the paper and its tilt, up to 5 degrees, so they
      // stay in step.
      const flap = Math.sin(time * 2 * Math.PI);
      return at(
        30,
        34,
        shape(`M-9 -20H9L${9 + flap} 18Q0 ${21 + flap * 2} ${-9 + flap} 18Z`, "#f3cf55", 1.4) +
          stroke("M0 -16V-10M-5 -9H5M-5 -9Q0 -3 5 -9M0 -4V4M-5 0H5M-4 5Q4 7 -3 11Q5 12 0 15", "#c4281c", 1.7),
        flap * 5,
      );
    },
  },
  note: {
    ...flight,
    paint: (light, time) => {
      for (const i of [0, 1]) {
        // The two sound rings are half a round apart. Each grows from 8 to 28 and has faded to
        // nothing when it starts again.
        const age = (time + i / 2) % 1;
        light.arc(30, 40, 8 + 20 * age, 3, pink, 1.6 * (1 - age));
      }
      // One part of the turning direction is enough for a swing: it goes between -1 and 1 and
      // tilts the note by up to 8 degrees.
      const [dx] = turn(time * 360);
      light.glow(30, 36, 26, pink, 0.9).ray(30, 50, 30, 88, 5, pink, 0.9, 0.1);
      const heads = [
        [-8, 14],
        [8, 10],
      ].map(
        ([x, y]) =>
          `<ellipse cx="${x}" cy="${y}" rx="5.4" ry="4.2" fill="#fff2f6" stroke="#5a1c34" stroke-width="1.5"/>`,
      );
      return at(
        30,
        34,
        stroke("M-3 13V-14L13 -18V9", "#5a1c34", 4.4) +
          stroke("M-3 13V-14L13 -18V9", "#fff2f6", 2) +
          stroke("M-3 -13L13 -17", "#fff2f6", 4) +
          heads.join(""),
        dx * 8,
      );
    },
  },
} satisfies Record<string, EffectPicture>;
