// Loose frames for things and heads, one for each grade.
import { qualityColours, radial, svg } from "../style.ts";

/** A disc in a metal ring; a head goes on top of it. */
function ring(colour: string, grade: number): string {
  const studs = grade > 3 ? [45, 135, 225, 315] : [];
  return svg(
    100,
    100,
    `<circle cx="50" cy="51.500" r="48" fill="#000" opacity="0.5" filter="url(#soft1)"/><circle cx="50" cy="50" r="48.500" fill="#140b08"/>
    <circle cx="50" cy="50" r="47" fill="${colour}"/><circle cx="50" cy="50" r="47" fill="url(#metal)"/><circle cx="50" cy="50" r="41.500" fill="#140b08"/>
    <circle cx="50" cy="50" r="40.500" fill="#2a3236"/><circle cx="50" cy="50" r="40.500" fill="url(#disc)"/><circle cx="50" cy="50" r="39.500" fill="none" stroke="${colour}" opacity="0.6"/>
    ${studs.map((turn) => `<path d="M50 0.500L55 5L50 9.500L45 5Z" fill="url(#gold)" stroke="#3a1d0c" stroke-width="0.800" transform="rotate(${turn} 50 50)"/>`).join("")}`,
    radial(
      "disc",
      [
        [0, colour, 0.75],
        [0.7, colour, 0.25],
        [1, "#000", 0.25],
      ],
      "50%,70%",
      "70%",
    ) +
      '<linearGradient id="metal" x2="1" y2="1"><stop offset="0" stop-color="#fff" stop-opacity="0.8"/><stop offset="0.4" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#000" stop-opacity="0.5"/></linearGradient>',
  );
}

/** `Ring_<grade>`; the square `item_frame_<grade>` is the cell of the shared atlas. */
export const rings: Record<string, string> = Object.fromEntries(
  qualityColours.map((colour, grade) => [`Ring_${grade}`, ring(colour, grade)]),
);
