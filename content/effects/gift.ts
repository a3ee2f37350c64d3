// A gift for a wild hero: the box flies in and opens; he accepts it, or he does not.
import { dice, type Light } from "@tools/figures/light.ts";
import { at, ink, patch, shape, stroke } from "@tools/figures/svg.ts";
import { type EffectPicture, gold, orange, part, pulse, red, soon, turn, white } from "./effect.ts";

/**
 * The middle of the box's base when at rest; the scenes place their light and motion from here.
 */
const [middle, floor] = [120, 200];

/**
 * The origin is the upper left corner of the box, so the lid swings about that edge, 74 degrees to
 * the left when `open` is 1. `tilt` is added for shaking or flying.
 */
const lid = (open: number, x = middle, y = floor, tilt = 0) =>
  at(
    x - 34,
    y - 44,
    shape("M-4 0L4 -18H64L72 0Z", "#c8281c", 2) +
      patch("M36 0V-18H64L72 0Z", "#9a1c14") +
      stroke("M-2 -1H70M5 -17H63", "#f0c050", 2.6) +
      shape("M28 -18Q34 -30 40 -18Z", "#f0c050", 1.5),
    -open * 74 + tilt,
  );

const box = (x = middle, y = floor) =>
  at(
    x,
    y,
    shape("M-36 0L-34 -44H34L36 0Z", "#b8241a", 2) +
      patch("M6 0V-44H34L36 0Z", "#8f1a12") +
      stroke("M-34 -40H34M-35 -4H35", "#f0c050", 3) +
      `<circle cy="-22" r="9" fill="#f0c050" stroke="${ink}" stroke-width="1.6"/>` +
      stroke("M-4 -26H4M0 -28V-16M-5 -19H5", "#8f1a12", 2),
  );

const scene = { width: 240, height: 240, density: 1 } as const;

const beams = (light: Light, power: number, time: number) => {
  for (let i = 0; i < 9; i++) {
    // Nine beams from -160 to -20 degrees, a fan that points upwards, each swaying by 3 degrees
    // out of step with the others.
    const [dx, dy] = turn(-160 + i * 17.5 + 3 * Math.sin(time * 20 + i));
    light.ray(
      middle + dx * 8,
      floor - 46 + dy * 8,
      middle + dx * 112,
      floor - 46 + dy * 140,
      15,
      i % 2 ? gold : orange,
      0.9 * power,
      0.2,
    );
  }
  light.glow(middle, floor - 50, 46, gold, 1.7 * power).glow(middle, floor - 48, 20, white, 3 * power);
};

/** By the number in their frames' names. */
export const giftScenes: Record<1 | 2 | 3, EffectPicture> = {
  1: {
    ...scene,
    frames: 21,
    paint: (light, time) => {
      const flight = part(time, 0, 0.4);
      const settled = part(time, 0.4, 0.62);
      const opened = soon(part(time, 0.7, 0.84));
      // The box starts at x -30, outside the picture, and follows an arc: halfway it is at x 45, y
      // 89.5.
      const [x, y] = [middle - 150 * (1 - flight), floor - 130 * Math.sin(flight * Math.PI) * (1 - flight * 0.3)];
      beams(light, opened * (0.85 + 0.15 * Math.sin(time * 40)), time);
      // Landing presses the box to 0.84 of its height, and it trembles three times just before and
      // as it opens. The width is `2 - squash`, so it bulges as it flattens.
      const squash = 1 - 0.16 * Math.sin(settled * Math.PI) + 0.04 * Math.sin(part(time, 0.6, 0.74) * Math.PI * 6);
      // An open lid is drawn first, behind the box; a closed one last, over its rim.
      const body = opened > 0 ? lid(opened) + box() : box() + lid(0);
      // The inner shift puts the middle of the base at the origin, so the turning and squashing
      // happen about the base. The turn of -200 degrees is used up on landing.
      return at(x, y, at(-middle, -floor, body), (1 - flight) * -200, [2 - squash, squash]);
    },
  },
  2: {
    ...scene,
    frames: 21,
    paint: (light, time) => {
      const shut = part(time, 0.36, 0.5);
      // Begins with the lid wide open and full light, as scene 1 ends.
      beams(light, 1 - shut, time);
      // The hero's spirit comes down into the light.
      for (let i = 0; i < 34; i++) {
        const fall = part(time, dice(i) * 0.2, dice(i) * 0.2 + 0.32);
        const [dx, dy] = turn(i * 47 + fall * 520);
        // The circle narrows from 96 to 4 while its centre sinks from 40 to 152, just above the
        // open box, so the motes spiral in.
        const radius = 92 * (1 - fall) + 4;
        if (fall > 0 && fall < 1)
          light.glow(middle + dx * radius, 40 + 112 * fall + dy * radius * 0.3, 6, i % 2 ? gold : white, 3);
      }
      const seal = part(time, 0.6, 0.72);
      // The flash starts at 0.68, shortly before the seal comes to rest at 0.72.
      const stamped = pulse(part(time, 0.68, 1), 0.2);
      light
        .glow(middle, floor - 40, 76, gold, 1.4 * stamped)
        .arc(middle, floor - 40, 70 * soon(part(time, 0.68, 1)), 6, gold, 2.2 * stamped);
      for (let i = 0; i < 16; i++) {
        const [dx, dy] = turn(i * 22.5);
        const far = 72 * soon(part(time, 0.68, 1));
        light.glow(middle + dx * far, floor - 40 + dy * far, 5, i % 2 ? gold : red, 3 * stamped);
      }
      // The seal drops 60 units and shrinks from 1.8 to its true size, as if pressed on from in
      // front. It starts at 0.6, after the lid has shut at 0.5, so it is never needed in the open
      // picture.
      const mark =
        seal > 0
          ? at(
              middle,
              floor - 24 - 60 * (1 - seal),
              shape("M-19 -19H19V19H-19Z", "#d8281c", 2) +
                stroke("M-11 -10H11M0 -10V12M-11 1H11M-11 12H11", "#fff2d8", 3.4),
              -8,
              1 + 0.8 * (1 - seal),
            )
          : "";
      return shut < 1 ? lid(1 - shut) + box() : box() + lid(0) + mark;
    },
  },
  3: {
    ...scene,
    frames: 14,
    paint: (light, time) => {
      const shake = time < 0.5 ? Math.sin(time * 60) * 5 : 0;
      const broken = part(time, 0.5, 1);
      beams(light, 0.7 * (1 - part(time, 0, 0.3)), time);
      light
        .glow(middle, floor - 30, 66, orange, 1.1 * pulse(broken, 0.15))
        .glow(middle, floor - 34, 24, white, 2.4 * pulse(broken, 0.1) ** 2);
      const smoke = Array.from({ length: 15 }, (_, i) => {
        const [dx, dy] = turn(i * 24);
        const far = 86 * soon(broken) * (0.5 + 0.5 * dice(i));
        return broken > 0
          ? `<circle cx="${middle + dx * far}" cy="${floor - 34 + dy * far * 0.7 - 20 * broken}" r="${12 + 18 * broken}" fill="${i % 2 ? "#8a7f78" : "#5f5652"}" opacity="${0.6 * (1 - broken)}"/>`
          : "";
      });
      // `part` holds `broken` at exactly 0 through the first half, so the comparison is sound.
      // Until then box and lid shake as one.
      if (broken === 0) return at(shake, 0, box() + lid(0, middle, floor, shake * 0.6));
      const fade = 1 - part(broken, 0.6, 1);
      // The lid flies 70 to the right over an arc 60 high while turning by 240 degrees. The smoke
      // stays outside the group because it fades by its own opacity.
      return `<g opacity="${fade}">${at(0, 0, box())}${lid(0.3, middle + 70 * soon(broken), floor - 60 * Math.sin(broken * Math.PI), 240 * broken)}</g>${smoke.join("")}`;
    },
  },
};
