// What surrounds a rare hero on a portrait of 400 x 600. Gradients only: blur would be slow to render.
import { at, mix } from "@tools/figures/svg.ts";
import type { Aura, HeroLook } from "../heroes.ts";
import { linear, radial } from "../style.ts";
import { band, oval, points, stream, times } from "./shapes.ts";

const fill = (d: string, paint: string, opacity = 1): string =>
  `<path d="${d}" fill="${paint}" fill-opacity="${opacity}"/>`;
const line = (d: string, paint: string, width: number, opacity = 1): string =>
  `<path d="${d}" fill="none" stroke="${paint}" stroke-width="${width}" stroke-opacity="${opacity}" stroke-linejoin="round" stroke-linecap="round"/>`;

/** Evenly scattered between 0 and 1, and the same every time. */
const scatter = (seed: number): number => Math.abs(Math.sin(seed * 12.9898) * 43758.5453) % 1;

const spark = "M0 -9Q1 -1 7 0Q1 1 0 9Q-1 1 -7 0Q-1 -1 0 -9Z";
const petal = "M0 -9Q9 -2 0 9Q-8 2 -3 -8L-1 -5Z";

/**
 * Two ribbons that cross behind the hero. The widths begin and end at 0, so both ends run out to a
 * point, and a thinner white band on the same path gives each ribbon a bright core. No colour is
 * passed in: it comes from the gradient auraBody, so this drawing works only beside the
 * definitions that aura() puts into `back`.
 */
const swirls = (): string =>
  [
    points(60, 520, 26, 440, 90, 360, 260, 300, 366, 220, 340, 130),
    points(330, 550, 378, 470, 320, 400, 120, 300, 34, 200, 76, 104),
  ]
    .map(
      (path) => fill(band(path, [0, 26, 40, 22, 0]), "url(#auraBody)") + fill(band(path, [0, 4, 8, 4, 0]), "#fff", 0.7),
    )
    .join("");

/**
 * Painted from back to front: fins, body, a pale stripe moved by (8, -4) to look like a lit flank,
 * the outline, and the head last so that it hides the blunt end of the neck.
 */
function dragon(colour: string, pale: string): string {
  // Runs from tail to neck, in step with the widths used below, which grow from 2 at the tail to
  // 34 at the neck. Reversing one without the other would put the thick end at the tail.
  const spine = points(300, 560, 368, 480, 320, 400, 150, 370, 50, 300, 42, 200, 62, 110);
  // Each entry is x, y and a turn in degrees, set by hand along the outer side of the spine. They
  // aren't derived from it, so a changed spine needs new fins.
  const fins = [
    [352, 520, 150],
    [380, 470, 100],
    [358, 412, 50],
    [36, 320, -130],
    [20, 262, -100],
    [24, 200, -75],
    [44, 150, -60],
  ]
    .map(([x, y, turn]) => at(x!, y!, fill("M-22 6Q-8 -4 -14 -18Q8 -14 20 6Z", pale, 0.7), turn))
    .join("");
  const skull = "M-22 16Q-30 -14 -6 -22L14 -24L24 -16L50 -16L58 -24L62 -8L50 -2L20 2L46 16L40 24L10 22L-2 34Z";
  const mane = "M-6 -20L-34 -58L-28 -36L-52 -44L-24 -14L-52 -12L-28 2L-46 20L-20 16ZM8 -24L-4 -62L16 -24Z";
  return (
    fins +
    fill(band(spine, [2, 36, 46, 42, 34]), colour, 0.75) +
    fill(
      band(
        spine.map(([x, y]) => [x + 8, y - 4]),
        [0, 9, 14, 12, 8],
      ),
      pale,
      0.7,
    ) +
    line(band(spine, [2, 36, 46, 42, 34]), pale, 1.6, 0.9) +
    at(
      72,
      84,
      fill(mane, pale, 0.85) +
        fill(skull, colour, 0.95) +
        line(skull, pale, 2) +
        fill("M6 -14L22 -10L10 -6ZM28 1L32 10L36 0ZM42 -1L45 7L48 -2Z", "#fff") +
        line("M54 -8Q78 -4 72 22", pale, 2),
      -8,
      1.15,
    )
  );
}

/**
 * The record type demands a drawing for each Aura, so a new aura won't compile until it has one
 * here. Entries get the hero's glow and its paler mix, and may ignore either.
 */
const elements: Record<Aura, (colour: string, pale: string) => string> = {
  fire: (colour) =>
    times(9, (i) => {
      // Runs from -4 to 4, which places the nine flames from x 104 to x 296. The length falls from
      // 500 in the middle to 340 at the sides, so together they form a peak.
      const side = i - 4;
      const path = stream([200 + side * 24, 550], side * 5.5, -side * 2, 500 - Math.abs(side) * 40, 26, i * 2.1);
      // The inner flame leaves out the last point of the path, so its yellowish core ends before
      // the tip of the outer one.
      return (
        fill(band(path, [0, 56, 54, 30, 0]), "url(#auraBody)") +
        fill(band(path.slice(0, -1), [0, 22, 16, 0]), mix(colour, "#fff0a0", 0.6), 0.5)
      );
    }),
  wind: swirls,
  petals: swirls,
  dragon,
  thunder: (colour, pale) => {
    const bolt =
      "M128 44L62 138L84 146L30 250L52 254L20 350L44 356L26 470L66 342L44 334L78 236L56 230L112 134L88 126ZM62 138L18 112L66 130Z";
    // Two wide, faint strokes below the solid bolt imitate a glow without a blur filter.
    const lit = line(bolt, colour, 18, 0.16) + line(bolt, colour, 7, 0.6) + fill(bolt, pale);
    return lit + at(404, 50, lit, 0, [-1, 1]);
  },
  // The three low bits of i choose the bars: a set bit gives a whole bar of 44, a clear one two
  // pieces of 16 with a gap of 12, also 44 wide. For i = 5, binary 101, bars 0 and 2 are whole and
  // bar 1 is broken. The bars sit at 141, 152 and 163 from the centre, between the rings of 128
  // and 176.
  trigrams: (colour, pale) =>
    at(
      200,
      220,
      line(oval(0, 0, 176) + oval(0, 0, 128), colour, 9, 0.3) +
        line(oval(0, 0, 176) + oval(0, 0, 128), pale, 2.2) +
        times(8, (i) =>
          at(
            0,
            0,
            times(3, (bar) =>
              line((i >> bar) & 1 ? `M-22 ${-141 - bar * 11}h44` : `M-22 ${-141 - bar * 11}h16m12 0h16`, pale, 5, 0.9),
            ),
            i * 45 + 22,
          ),
        ),
    ),
  moon: (_, pale) => fill(oval(200, 200, 150), "url(#auraBody)") + line(oval(200, 200, 150), pale, 2.4, 0.9) + swirls(),
  // Long and short rays alternate every 15 degrees. Their feet lie at 120, just inside the disc of
  // 122 that is painted afterwards, so no gap opens between them.
  sun: (colour, pale) =>
    at(
      200,
      210,
      times(24, (i) =>
        at(0, 0, fill(`M-11 -120L0 ${i % 2 ? -160 : -192}L11 -120Z`, i % 2 ? pale : colour, 0.75), i * 15),
      ) +
        fill(oval(0, 0, 122), "url(#auraBody)") +
        line(oval(0, 0, 120), pale, 4, 0.9),
    ),
};

/** Epic heroes glow, legendary ones have their element around them, and the rarest stand in a ring of light. */
export function aura({ quality, aura: element, glow, id }: HeroLook): { back: string; front: string } {
  // Empty strings let callers join the result without a check. Quality 4 gets only a weak glow, 5
  // adds the element and 7 motes, and 6 adds the ring and has 14 motes.
  if (quality < 4) return { back: "", front: "" };
  const pale = mix(glow, "#ffffff", 0.6);
  const defs =
    radial("auraGlow", [
      [0, glow, 0.6],
      [0.55, glow, 0.28],
      [1, glow, 0],
    ]) +
    linear("auraBody", [
      [0, mix(glow, pale, 0.5), 0.9],
      [0.45, glow, 0.7],
      [1, glow, 0.08],
    ]);
  const ring =
    quality > 5 ? line(oval(200, 562, 160, 24), glow, 9, 0.35) + line(oval(200, 562, 160, 24), pale, 2.2) : "";
  const soft = element === "petals" || element === "moon";
  // Seeded with the hero's id, so a portrait comes out the same each time it is drawn. Odd motes
  // fall between x 20 and 100, even ones between 300 and 380, which keeps the middle free for the
  // figure.
  const motes = times((quality - 4) * 7, (i) => {
    const x = i % 2 ? 20 + scatter(id + i) * 80 : 380 - scatter(id + i) * 80;
    return at(
      x,
      70 + scatter(id * 2 + i) * 460,
      fill(soft ? petal : spark, pale, 0.95),
      soft ? i * 67 : 0,
      0.5 + scatter(i + 1) * 0.8,
    );
  });
  // The figure belongs between `back` and `front`. The definitions travel with `back`, so it can't
  // be left out where the element is wanted.
  return {
    back: `<defs>${defs}</defs>${fill(oval(200, 300, 198, 280), "url(#auraGlow)", quality > 4 ? 1 : 0.6)}${ring}${quality > 4 ? `<g opacity="${quality > 5 ? 1 : 0.85}">${elements[element](glow, pale)}</g>` : ""}`,
    front: motes,
  };
}
