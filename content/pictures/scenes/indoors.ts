// The recipe of a room.
import { lattice } from "../props/buildings.ts";
import { at, box, colours, darker, fill, haze, line, times, verticalFade } from "../props/paint.ts";
import { linear } from "../style.ts";
import type { Ground } from "./grounds.ts";
import { hanging, lit, type Placed, standing } from "./stage.ts";

export interface Indoors {
  wall: string;
  /** Colour of the light in the windows. A room without them has walls of stone. */
  windows?: string;
  ground: Ground;
  /** What the room is multiplied with where no lamp shines. */
  ambient?: string;
  /** On the back wall, at their own size. */
  onWall?: Placed[];
  /** On the floor, which begins at y 520. */
  props?: Placed[];
  /** In front of everything, at their own size. */
  hung?: Placed[];
  motes?: string;
}

/** The floor begins here. */
const edge = 520;
const { darkWood, gold, jade, ink } = colours;

const masonry = (wall: string): string =>
  times(12, (row) =>
    times(9, (i) => box(i * 80 - (row % 2) * 40, 160 + row * 30, 80, 30, darker(wall, ((i * 7 + row * 5) % 4) * 0.06))),
  );

const panelling = (light: string): string =>
  times(5, (i) =>
    at(
      i * 128,
      0,
      `${lattice(20, 262, 88, 150, light)}${lattice(20, 206, 88, 36, darker(light, 0.25))}${box(0, 436, 128, 84, darkWood, "down")}${line("M18 452h92v50H18Z", gold, 1.2, 0.4)}`,
    ),
  );

/** Rafters that run towards the viewer, over a painted beam. */
const ceiling = `${fill("M0 0H640V160H0Z", darker(darkWood, 0.5))}${times(13, (i) => fill(`M${(i - 6) * 52 + 312} 150h16L${(i - 6) * 116 + 338} 0h-36Z`, darkWood))}${box(-2, 52, 644, 26, darkWood, "down")}
  ${box(-2, 140, 644, 40, darker(jade), "down")}${line("M0 144H640M0 176H640", gold, 2)}${line(
    times(22, (i) => `M${i * 30} 169v-18h22v12h-14v-6h7M${i * 30} 169h30`),
    gold,
    1.6,
    0.7,
  )}`;

export function indoors({
  wall,
  windows,
  ground,
  ambient = "#9c8490",
  onWall = [],
  props = [],
  hung = [],
  motes,
}: Indoors): string {
  const room = `${fill(`M0 0H640V${edge}H0Z`, wall)}${windows ? panelling(windows) : masonry(wall)}${times(6, (i) => box(i * 128 - 7, 170, 14, edge - 170, darkWood, "round"))}
    ${verticalFade(176, 300, ink, 0.6, 0)}${ceiling}${ground(edge)}${verticalFade(edge, edge + 70, ink, 0.55, 0)}${haze(320, 660, 300, 110, "#ffdca0", 0.3)}`;
  const shafts = windows
    ? `${linear("shaft", [
        [0, windows, 0.24],
        [1, windows, 0],
      ])}<path d="M20 262h88L330 800H130ZM532 262h88L800 800H620Z" fill="url(#shaft)"/>`
    : "";
  // The middle of the floor is lit too, since a hero or a prize stands there.
  const middle = { x: 320, y: 560, reach: 250, colour: "#402810" };
  return lit([{ svg: room, lights: [middle] }, shafts, hanging(onWall), standing(props), hanging(hung)], {
    ambient,
    glow: 0.9,
    motes,
  });
}
