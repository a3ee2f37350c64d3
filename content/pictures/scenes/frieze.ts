// A low view of a place, at the head of a window that is otherwise a list.
import { at, line, propDefs } from "../props/paint.ts";
import { corners, plate, type Sprite, svg } from "../style.ts";
import { type Outdoors, outdoors } from "./outdoors.ts";

const [width, height] = [544, 150];
const SCALE = width / 640;
const TOP = 304;

/** `sprites/Frieze/<name>.png`, 544 x 150. It shows the place from y 304 to 480, so props stand at about y 465. */
export function frieze(name: string, place: Outdoors): Sprite {
  const frame = plate(2, 2, width - 4, height - 4, 9);
  const body = `<g clip-path="url(#friezeFrame)">${at(0, -TOP * SCALE, outdoors(place), SCALE)}</g>
    ${line(frame, "#2b120a", 4)}${line(frame, "url(#gold)", 2.2)}
    ${at(8, 8, corners(width - 16, height - 16, line("M0 22V8H8V0H22", "#f3d489", 1.2, 0.8)))}`;
  const defs = `${propDefs}<clipPath id="friezeFrame"><path d="${frame}"/></clipPath>`;
  return { path: `sprites/Frieze/${name}.png`, svg: svg(width, height, body, defs) };
}
