// The loading screen.
import { linear, type Picture, svg } from "../style.ts";
import { progress } from "../ui/marks.ts";
import { plain } from "../ui/small.ts";

/** The dark from which the texts of the first screen stand out. */
const shade: Picture = {
  name: "shade",
  svg: svg(
    16,
    210,
    `<rect width="16" height="210" fill="url(#s)"/>`,
    linear("s", [
      [0, "#0d0806", 0],
      [0.45, "#0d0806", 0.72],
      [1, "#0d0806", 0.94],
    ]),
  ),
};

/** A petal of peach blossom, which the wind carries past the title. */
const petal: Picture = {
  name: "petal",
  svg: svg(
    28,
    28,
    `<path d="M14 26C3 20 1 8 8 3C10 1.500 12.500 2.500 14 5.500C15.500 2.500 18 1.500 20 3C27 8 25 20 14 26Z" fill="url(#p)"/><path d="M14 25C13 18 13 12 14 8" stroke="#c8506a" stroke-width="1" fill="none" opacity="0.5"/>`,
    linear("p", [
      [0, "#ffe9ec"],
      [1, "#f08aa0"],
    ]),
  ),
};

export default [
  progress("progress", 18, "#fff0a8", "#f0a92a", "#a35a10"),
  plain("retry", "clockwise-rotation", "gold", 64),
  shade,
  petal,
] satisfies Picture[];
