// Lasting effects that a hero carries, drawn around a standing figure: its feet are at (60, 122).
import { dice, type Light, rgb } from "@tools/figures/light.ts";
import { at, darker, ink, shape, stroke } from "@tools/figures/svg.ts";
import { cyan, type EffectPicture, gold, green, list, turn, white } from "./effect.ts";
import { flames } from "./elements.ts";

/**
 * Spread into each aura. `loop` obliges every `paint` to give the same picture at time 1 as at
 * time 0, so speeds below are chosen to end on a matching position.
 */
const around = { width: 120, height: 130, loop: true, density: 1.5 } as const;

/**
 * Ten corners 36 degrees apart, the first at -90 degrees, which is the top because y grows
 * downwards. Even corners lie at 7.4 and odd ones at 3.2, so the shape repeats every 72 degrees,
 * and `stunned` relies on that.
 */
const star = (size: number) => {
  const points = list(10, (i) => turn(i * 36 - 90).map((value) => (value * (i % 2 ? 3.2 : 7.4) * size).toFixed(1)));
  return shape(`M${points.map((point) => point.join(" ")).join("L")}Z`, "#ffd84a", 1.3);
};

/** Signs that move up (or down) beside the body and come again. */
const drifting = (time: number, down: boolean, sign: (size: number) => string) =>
  list(7, (i) => {
    // Each sign is a seventh of the way ahead of the last and wraps at 1: sign 3 at time 0.7 gives
    // 1.129, so 0.129. A whole unit of time brings it back to where it began.
    const share = (i / 7 + time) % 1;
    const way = down ? 1 - share : share;
    const x = 60 + [-38, 34, -18, 42, -30, 20, 6][i]!;
    // The sine is zero at both ends of the way, which hides the jump when `share` wraps. `share`
    // stays in 0 to 1, so the sine is not negative and the fractional power cannot give NaN.
    return `<g opacity="${Math.sin(share * Math.PI) ** 0.7}">${at(x, 116 - way * 92, sign(0.8 + 0.4 * dice(i)))}</g>`;
  }).join("");

/**
 * Takes the colour first and returns a function of size, the form that `drifting` expects for its
 * `sign`.
 */
const arrow = (colour: string) => (size: number) =>
  at(0, 0, shape("M0 -10L9 0H4V9H-4V0H-9Z", colour, 1.5) + stroke("M0 -7L5 -1", "#fff", 1.4, 0.7), 0, size);

function shell(light: Light, time: number): void {
  const [rx, ry] = [46, 58];
  light.area(8, 4, 112, 126, gold, (x, y) => {
    // Distance measured in radii of the ellipse: 1 is exactly on it, less is inside.
    const far = Math.hypot((x - 60) / rx, (y - 66) / ry);
    if (far > 1.06) return 0;
    // The rim is brightest at 0.97 and dies out about 0.077 to either side, before the cut at
    // 1.06, so that cut leaves no visible edge.
    const rim = Math.max(0, 1 - Math.abs(far - 0.97) * 13);
    // Every second row of 12 units is shifted by about a quarter wave, so the cells sit staggered.
    const cell = Math.abs(Math.sin(x * 0.21 + (y % 24 > 12 ? 1.57 : 0)) * Math.cos(y * 0.262));
    // A diagonal band of light. Time moves it by exactly one period of 1.5, which closes the loop.
    // The added 1.5 keeps the left side of `%` positive, since a negative one would give a
    // negative remainder.
    const shine = Math.max(0, 1 - Math.abs(((x + y) / 190 - time * 1.5 + 1.5) % 1.5) * 9);
    return rim * 1.3 + (far < 1 ? 0.1 + 0.22 * (1 - cell) ** 4 * far + 0.5 * shine * far : 0);
  });
}

export const auras = {
  burning: {
    ...around,
    frames: 8,
    paint: (light, time) => {
      // Two fires that take turns, so that the end meets the beginning.
      const fade = Math.sin(time * Math.PI) ** 2;
      // This fire's clock jumps from 0.6 back to 0 when the loop restarts, just when `fade` is 0.
      // The second fire's clock wraps at time 0.5, when its own strength, `1 - fade`, is 0.
      // Neither jump shows.
      flames(light, 22, 98, 119, 64, time * 0.6, 0.95, fade);
      flames(light, 22, 98, 119, 64, 3 + ((time + 0.5) % 1) * 0.6, 0.95, 1 - fade);
      return undefined;
    },
  },
  stunned: {
    ...around,
    frames: 10,
    paint: (light, time) => {
      light.arc(60, 28, 31, 2.6, gold, 0.8, 0, 360, 0.3);
      const stars = list(4, (i) => {
        // A quarter turn in the whole loop carries each of the four stars to the place of the
        // next. The spin of 144 degrees is twice the star's 72-degree symmetry, so it closes too.
        const [dx, dy] = turn(i * 90 + time * 90);
        return { y: dy, body: at(60 + dx * 31, 28 + dy * 9.5, star(0.95 + 0.25 * dy), time * 144) };
      });
      return stars
        .sort((a, b) => a.y - b.y)
        .map((it) => it.body)
        .join("");
    },
  },
  confused: {
    ...around,
    frames: 10,
    paint: (light, time) => {
      light.glow(60, 28, 26, cyan, 0.6);
      // Each point is 22 degrees and 0.36 units further out than the last, so the 46 points make
      // 2.75 turns and end 16.2 units from the middle.
      const spiral = list(46, (i) => {
        const [dx, dy] = turn(i * 22);
        return `${i ? "L" : "M"}${(dx * i * 0.36).toFixed(1)} ${(dy * i * 0.36).toFixed(1)}`;
      }).join("");
      return at(60, 28, stroke(spiral, ink, 5) + stroke(spiral, "#c79bff", 2.6), time * 360, [1, 0.62]);
    },
  },
  shielded: {
    ...around,
    frames: 10,
    paint: (light, time) => {
      shell(light, time);
      return undefined;
    },
  },
  taunting: {
    ...around,
    frames: 8,
    paint: (_light, time) => {
      // The sine is positive in two stretches of the loop, 0 to 0.25 and 0.5 to 0.75, so the vein
      // swells twice to 1.2 and rests at 1 in between.
      const beat = 1 + 0.2 * Math.max(0, Math.sin(time * 4 * Math.PI));
      const vein = "M-3 -11Q-3 -3 -11 -3M3 -11Q3 -3 11 -3M-3 11Q-3 3 -11 3M3 11Q3 3 11 3";
      return at(88, 26, stroke(vein, ink, 7) + stroke(vein, "#ff3c28", 3.8), 8, beat);
    },
  },
  stronger: { ...around, frames: 12, paint: (_light, time) => drifting(time, false, arrow("#ff5434")) },
  weaker: {
    ...around,
    frames: 12,
    paint: (_light, time) => drifting(time, true, (size) => at(0, 0, arrow("#4a8cf0")(size), 180)),
  },
  healing: {
    ...around,
    frames: 12,
    paint: (light, time) => {
      light.glow(60, 118, 42, green, 0.7 + 0.2 * Math.sin(time * 2 * Math.PI), 0.25);
      return drifting(time, false, (size) =>
        at(0, 0, shape("M-3 -8H3V-3H8V3H3V8H-3V3H-8V-3H-3Z", "#5fe070", 1.4), 0, size),
      );
    },
  },
} satisfies Record<string, EffectPicture>;

const orb = (light: string, middle: string, edge: string) =>
  `<radialGradient id="orb" cx="36%" cy="30%" r="75%"><stop stop-color="${light}"/><stop offset=".45" stop-color="${middle}"/><stop offset="1" stop-color="${edge}"/></radialGradient><circle cx="50" cy="50" r="33" fill="url(#orb)" stroke="${darker(edge, 0.4)}" stroke-width="2"/>`;

/** A spirit in a turning orb, for the slots of halos. */
export const halo = (spirit: string, colour: string, shine: string): EffectPicture => ({
  width: 100,
  height: 100,
  frames: 10,
  loop: true,
  density: 1.5,
  paint: (light, time) => {
    const glint = rgb(shine);
    light.glow(50, 50, 48, glint, 0.35);
    for (const i of [0, 1, 2]) {
      // In one loop each arc moves 120 degrees, to the place of the next of the three, so the end
      // matches the beginning.
      const head = time * 120 + i * 120;
      light.arc(50, 50, 40, 4.4, glint, 1.5, head - 95, head).arc(50, 50, 40.6, 1.6, white, 2, head - 60, head);
    }
    for (const i of [0, 1, 2, 3, 4, 5]) {
      const rise = (i / 6 + time) % 1;
      light.glow(26 + dice(i) * 48, 78 - rise * 60, 2.6, white, 2 * Math.sin(rise * Math.PI));
    }
    // An empty `spirit` leaves the orb bare. The scale makes a drawing of 512 units 48 wide, and
    // the shift by 24 centres it on 50.
    const body = spirit && at(50 - 24, 50 - 24, spirit, 0, 48 / 512);
    return orb("#ffffff", colour, darker(colour, 0.5)) + body + stroke("M30 33Q38 22 52 21", "#fff", 3.4, 0.6);
  },
});
