// The bird of the fly-bird game, and what it must not touch.
import { at, box, colours, dot, line, mirrored, oval, propDefs, solid, times } from "../props/paint.ts";
import { type Picture, svg } from "../style.ts";

const { cloth, gold, ink, jade, red, stone } = colours;

/** `wing` is the wing's angle. The bird fills its square, which is what hits the pillars. */
function bird(name: string, wing: number, size = 50): Picture {
  const body = `${solid("M-12-2L-24-12-21-1-25 7-12 9Z", jade)}${solid("M0-14Q-8-24 2-23 1-20 6-23 10-20 9-14Z", gold)}
    ${oval(0, 3, 19, 19, "#e8502c")}${solid("M-8 19Q-2 4 17 8 12 24-8 19Z", cloth)}${solid("M16-5L25 0 16 5Z", gold)}
    ${oval(8, -5, 5.5, 5.5, "#ffffff")}${dot(9.5, -5, 2.6, ink)}
    ${at(0, 4, solid("M2 0Q-4-10-21-6-17-2-19 1-14 3-14 7-2 9 2 0Z", gold), 1, wing)}`;
  return { name, svg: svg(size, size, at(size / 2, size / 2, body, size / 50), propDefs) };
}

const cap =
  box(-24.5, 0, 49, 14, stone, "round") + box(-22, 14, 44, 8, gold, "round") + box(-21, 22, 42, 16, jade, "round");
const scrolls = times(8, (i) => at(0, 72 + i * 56, mirrored(line("M0 8Q14 8 12-3 9-10 4-5q-2 5 3 5", gold, 1.6, 0.8))));
const pillar = `${box(-21, 0, 42, 540, red, "round")}${scrolls}${cap}${at(0, 540, cap, 1, 180)}`;
const ground = times(3, (row) => times(12, (i) => box(i * 60 - (row % 2) * 30, row * 18, 60, 18, stone, "down")));

export default [
  bird("bird", 25),
  bird("bird_beat", -45),
  bird("bird_large", 25, 150),
  { name: "pillar", svg: svg(50, 540, at(25, 0, pillar), propDefs) },
  { name: "ground", svg: svg(640, 52, ground, propDefs) },
] satisfies Picture[];
