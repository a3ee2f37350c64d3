// Hero cards of 180 x 250. A hero's grade rises when he evolves, so the frame is a picture of its own that goes on top.
import { at, mix } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import { corners, linear, plate, qualityColours, radial, svg } from "../style.ts";
import { aura } from "./auras.ts";
import { ink, lightOf, paint } from "./brush.ts";
import { beast } from "./headwear.ts";
import { figure } from "./portraits.ts";
import { times } from "./shapes.ts";

/**
 * Several paths below have 180, 250 and positions derived from them written out, so changing these
 * two numbers alone would not resize a card.
 */
const [width, height] = [180, 250];

/** The hero down to the thighs, before hills in the colour of his aura. Common heroes get a dull sky without rays. */
export function cardPicture(look: HeroLook): string {
  // The share of grey mixed into the glow: none from quality 5, 0.35 at 4 and 0.7 below that.
  const light = mix(look.glow, "#8a8a90", look.quality > 4 ? 0 : look.quality > 3 ? 0.35 : 0.7);
  const dark = mix(light, "#140c24", 0.8);
  // Twelve wedges, 30 degrees apart, close the circle around (90, 90). Each is only about 12
  // degrees wide, so the sky shows between them.
  const rays = times(look.quality > 4 ? 12 : 0, (i) =>
    at(90, 90, '<path d="M0 0L-22 -200H22Z" fill="#fff" opacity=".09"/>', i * 30),
  );
  const hills = `<path d="M0 170Q14 120 30 150T64 160T110 150Q140 96 158 140L180 128V250H0Z" fill="${dark}" opacity=".55"/>`;
  const { back, front } = aura(look);
  // The portrait is scaled by 0.57 and moved by (-28, -16), so its middle at x 200 lands at 86.
  // The card ends at y 250, which is about 467 on the portrait: the feet and the ring of light at
  // 562 fall below the edge.
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="url(#sky)"/>${rays}${hills}${at(-28, -16, back + figure(look) + front, 0, 0.57)}`,
    radial(
      "sky",
      [
        [0, mix(light, dark, 0.1)],
        [1, dark],
      ],
      "50%,34%",
      "72%",
    ),
  );
}

/** The plate for the name lies between y 212 and 242. */
function frame(colour: string, grade: number): string {
  const trim = grade > 4 ? "#f0b840" : grade > 2 ? "#c8d0dc" : "#a8824c";
  const border = plate(5, 5, width - 10, height - 10, 7);
  // paint() runs this function twice, first with an outline brush and then in colour, so it must
  // give the same shapes both times and have no side effects.
  const ornaments = paint("full", colour, (b) => {
    const bracket = b.metal(
      grade > 4 ? "M3 3H40Q34 11 24 10Q28 20 17 17Q20 28 10 24Q11 34 3 40Z" : "M3 3H24L19 9H9V19L3 24Z",
      trim,
      { line: 1 },
    );
    const wing = b.metal("M0 4Q22 2 46 4Q38 11 30 10Q26 16 18 14Q10 20 0 18Z", trim, { line: 1 });
    // Ornaments build up with the grade: corners from 3, gems in them from 4, wings from 6. The
    // gem at the top middle appears at 5 and 6 and gives way to the beast from 7.
    return (
      (grade > 2 ? corners(width, height, bracket + (grade > 3 ? b.gem(10, 10, 3.6, colour) : "")) : "") +
      (grade > 5 ? at(90, 0, wing) + at(90, 0, wing, 0, [-1, 1]) : "") +
      (grade > 6 ? at(90, 15, beast(b, trim, colour), 0, 0.6) : grade > 4 ? b.gem(90, 10, 6.5, colour) : "")
    );
  });
  const stroke = (d: string, paint: string, line: number, opacity = 1): string =>
    `<path d="${d}" fill="none" stroke="${paint}" stroke-width="${line}" opacity="${opacity}"/>`;
  // Nothing fills the middle, so the picture below stays visible. The dark line is 16 wide but
  // centred on the card's edge, so only its inner 8 show. The ornaments come last to cover the
  // lines where they meet.
  return svg(
    width,
    height,
    `<rect y="180" width="${width}" height="70" fill="url(#foot)"/>${stroke("M8 212H172", trim, 1.4)}` +
      (grade > 3 ? stroke(border, colour, 22, 0.16) + stroke(border, colour, 15, 0.25) : "") +
      `${stroke("M0 0H180V250H0Z", ink, 16)}${stroke(border, "url(#edge)", 5.5)}${stroke(plate(9, 9, width - 18, height - 18, 7), trim, 1.2)}${ornaments}`,
    linear("foot", [
      [0, ink, 0],
      [0.45, mix(colour, ink, 0.7), 0.92],
      [1, ink],
    ]) +
      linear(
        "edge",
        [
          [0, lightOf(colour, 0.7)],
          [0.25, colour],
          [0.5, lightOf(colour, 0.5)],
          [0.75, colour],
          [1, mix(colour, ink, 0.5)],
        ],
        45,
      ),
  );
}

/**
 * The grade is the position in qualityColours, counted from 0, so reordering that list changes
 * which frame a key such as card_3 gets.
 */
export const cardFrames: Record<string, string> = Object.fromEntries(
  qualityColours.map((colour, grade) => [`card_${grade}`, frame(colour, grade)]),
);
