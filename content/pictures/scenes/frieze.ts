// A low view of a place, at the head of a window that is otherwise a list.
import { at, dot, fill, haze, lighter, line, mix, propDefs, times, verticalFade } from "../props/paint.ts";
import { corners, linear, plate, type Sprite, svg } from "../style.ts";
import { ridge } from "./landscape.ts";
import { type Outdoors, weathers } from "./outdoors.ts";
import { standing } from "./stage.ts";

const [width, height] = [544, 150];
const SCALE = width / 640;
/** In the coordinates of a whole place. */
const [TOP, HORIZON, FOOT] = [304, 408, 484];

interface View extends Required<Pick<Outdoors, "weather" | "seed" | "far" | "props">> {
  /** The colour of the ground. */
  earth: string;
}

/** `sprites/Frieze/<name>.png`, 544 x 150. Props are placed as in a whole place, and stand at about y 470. */
export function frieze(name: string, { weather, earth, seed, far, props }: View): Sprite {
  const { sky, mountains } = weathers[weather];
  const [, middle, low] = sky;
  const ranges = times(2, (i) => {
    const colour = mix(mountains, middle, 0.5 - i * 0.35);
    return ridge({ seed: seed + i, foot: HORIZON + 8, height: 96 - i * 34, peaks: 7, spread: 0.07, colour, mist: low });
  });
  const place = `${fill(`M0 ${TOP}H640V${HORIZON}H0Z`, "url(#friezeSky)")}${dot(130, 340, 20, "#fffbe8")}${ranges}
    ${fill(`M0 ${HORIZON}H640V${FOOT}H0Z`, earth)}${verticalFade(HORIZON, FOOT, low, 0.6, 0)}
    ${standing(far).svg}${haze(320, 400, 230, 100, low, 0.55)}${standing(props).svg}`;
  const frame = plate(2, 2, width - 4, height - 4, 9);
  const body = `<g clip-path="url(#friezeFrame)">${at(0, -TOP * SCALE, place, SCALE)}</g>
    ${line(frame, "#2b120a", 4)}${line(frame, "url(#gold)", 2.2)}
    ${at(8, 8, corners(width - 16, height - 16, line("M0 22V8H8V0H22", "#f3d489", 1.2, 0.8)))}`;
  const defs = `${propDefs}<clipPath id="friezeFrame"><path d="${frame}"/></clipPath>${linear("friezeSky", [
    [0, middle],
    [1, lighter(low, 0.1)],
  ])}`;
  return { path: `sprites/Frieze/${name}.png`, svg: svg(width, height, body, defs) };
}
