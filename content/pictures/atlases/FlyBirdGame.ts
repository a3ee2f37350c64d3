// The bird of the fly-bird game, and what it must not touch.
import { at, box, colours, dot, line, mirrored, oval, propDefs, solid, times } from "../props/paint.ts";
import { type Picture, svg } from "../style.ts";
import { edged } from "../ui/badge.ts";

/**
 * Draws the bird in two wing positions, a pillar and a strip of ground as vector pictures. The
 * parts are drawn around their own origin, joined as strings in painting order and moved into
 * place by at. For the bird that origin is the middle of a 50-unit square, so size 150 scales it
 * by 3.
 */
const { cloth, gold, ink, jade, red, stone } = colours;

/** `wing` is the wing's angle. The bird fills its square, which is what hits the pillars. */
function bird(name: string, wing: number, size = 50): Picture {
  const tail =
    solid("M-9 5Q-18-6-25-8-22-2-24 1-21 3-24 8-16 12-8 10Z", jade, "down") + line("M-11 6L-22-4M-11 7L-22 3", gold, 1);
  const crest = solid("M4-13Q-3-16-6-23 0-22 2-19 3-24 8-25 7-20 10-18 11-14 9-12Z", gold, "down");
  const feathers = line("M-4 1Q-11 0-18-4M-4 3Q-10 4-16 1M-3 5Q-8 7-13 5", "#8a3a12", 1, 0.8);
  // The feathers are joined to the wing so that both turn together around the wing's root, near
  // the origin.
  const flapping = solid("M2 1Q-3-9-22-8-18-4-20-1-15 1-16 4-11 5-11 8-1 10 2 1Z", gold, "down") + feathers;
  const body = `${tail}${crest}${solid("M-15 7Q-14-12 3-16 18-17 18-4 18 5 12 12 4 20-6 17-14 14-15 7Z", "#e0442a", "down")}
    ${solid("M17 2Q15 11 9 14 2 19-5 16 0 7 8 5 13 4 17 2Z", cloth, "down")}${dot(5, 2, 3, "#ffb08a", 0.6)}
    ${solid("M16-8Q22-7 25-3 21-1 16-2Z", gold, "down")}${line("M17-5H24", "#8a3a12", 0.8)}
    ${oval(10, -8, 4.4, 4.8, "#ffffff", "flat")}${dot(11.2, -7.6, 2.7, ink)}${dot(12.2, -8.8, 0.9, "#ffffff")}
    ${at(0, 3, flapping, 1, wing)}`;
  return { name, svg: svg(size, size, edged(at(size / 2, size / 2, body, size / 50)), propDefs) };
}

const cap =
  box(-24.5, 0, 49, 14, stone, "round") + box(-22, 14, 44, 8, gold, "round") + box(-21, 22, 42, 16, jade, "round");
const scrolls = times(8, (i) => at(0, 72 + i * 56, mirrored(line("M0 8Q14 8 12-3 9-10 4-5q-2 5 3 5", gold, 1.6, 0.8))));
/**
 * The cap at the foot is the same drawing turned by 180 around y 540, so its 38 units fill 502 to
 * 540 and both ends look finished.
 */
const pillar = `${box(-21, 0, 42, 540, red, "round")}${scrolls}${cap}${at(0, 540, cap, 1, 180)}`;
/**
 * Odd rows start 30 further left, half a stone. Three rows make 54 and twelve stones 720, a little
 * more than the 640 by 52 picture, so no gap shows at the edges.
 */
const ground = times(3, (row) => times(12, (i) => box(i * 60 - (row % 2) * 30, row * 18, 60, 18, stone, "down")));

export default [
  bird("bird", 25),
  bird("bird_beat", -45),
  bird("bird_large", 25, 150),
  { name: "pillar", svg: svg(50, 540, at(25, 0, pillar), propDefs) },
  { name: "ground", svg: svg(640, 52, ground, propDefs) },
] satisfies Picture[];
