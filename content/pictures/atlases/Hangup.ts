// The home screen, where the idle campaign is fought.
import { chest } from "../props/index.ts";
import { at, colours, dot, fill, line, oval, propDefs, times, writing } from "../props/paint.ts";
import * as tokens from "../props/tokens.ts";
import { linear, type Picture, plate, radial, svg } from "../style.ts";
import { badge, edged, small } from "../ui/badge.ts";

const { red, gold } = colours;

const drum = `${oval(0, 0, 72, 72, gold)}${oval(0, 0, 66, 66, red)}${times(24, (i) => at(0, 0, oval(0, -59.5, 2.8, 2.8, gold), 1, i * 15))}
  ${oval(0, 0, 53, 53, gold, "flat")}${dot(0, 0, 50, "url(#skin)")}<g stroke="#8f1d16" stroke-width="2">${writing("战", 0, -6, 78, "#a82214")}</g>`;

/** The main button: a war drum. As wide as the ribbon over it, so that the tutorial's frame holds both. */
const fight: Picture = {
  name: "fight",
  svg: svg(
    200,
    152,
    at(100, 75, edged(drum)),
    propDefs +
      radial(
        "skin",
        [
          [0, "#f8ecd0"],
          [0.7, "#e0c898"],
          [1, "#b88c50"],
        ],
        "42%,36%",
        "65%",
      ),
  ),
};

/** What the lists of emblems lie on: the landscape shows through. */
const rail: Picture = {
  name: "rail",
  slice: [24, 24, 24, 24],
  svg: svg(
    92,
    120,
    fill(plate(2, 2, 88, 116, 9), "url(#rail)") + line(plate(2, 2, 88, 116, 9), gold, 1.2, 0.55),
    linear("rail", [
      [0, "#160d0c", 0.74],
      [1, "#160d0c", 0.55],
    ]),
  ),
};

export default [
  badge("CollectStar", tokens.star, "blue"),
  badge("arrow_right", tokens.arrows, "jade"),
  badge("lineup", tokens.pennant("阵", red), "blue"),
  badge("passReward", tokens.goblet(), "red"),
  badge("chest", small(chest(true), 82), "jade"),
  fight,
  rail,
] satisfies Picture[];
