// Sets props on a ground in perspective and lights them. Outdoor and indoor places are both made this way.
import { at, dot, haze, type Light, type Prop, propDefs, verticalFade } from "../props/paint.ts";
import { type Sprite, svg } from "../style.ts";
import { dice } from "./landscape.ts";

/** A prop and where it stands on the screen. `size` multiplies the size that it has at that depth. */
export type Placed = [prop: Prop, x: number, y: number, size?: number];

/** The same prop on both sides of the middle, `out` away from it. */
export const pair = (prop: Prop, out: number, y: number, size = 1): Placed[] => [
  [prop, 320 - out, y, size],
  [prop, 320 + out, y, size],
];

/** Lines on the ground meet at this height. */
const vanishing = 270;

/** How large things are that stand at this height of the screen. */
export const depthScale = (y: number): number => (y - vanishing) / 300;

/** Drawn props and the lights that they carry, in screen coordinates. */
export interface Layer {
  svg: string;
  lights: Light[];
}

function draw(props: Placed[], scaleAt: (y: number) => number): Layer {
  const scaled = props.map(([prop, x, y, size = 1]) => ({ prop, x, y, scale: size * scaleAt(y) }));
  const shadows = scaled.map(({ prop: { shadow }, x, y, scale }) =>
    shadow
      ? haze(x + shadow * scale * 0.2, y + 2 * scale, shadow * scale * 1.45, shadow * scale * 0.34, "#140c14", 0.62)
      : "",
  );
  return {
    svg: shadows.join("") + scaled.map(({ prop, x, y, scale }) => at(x, y, prop.svg, scale)).join(""),
    lights: scaled.flatMap(({ prop, x, y, scale }) =>
      (prop.lights ?? []).map((light) => ({
        ...light,
        x: x + light.x * scale,
        y: y + light.y * scale,
        reach: light.reach * scale,
      })),
    ),
  };
}

/** Props on the ground: the lower on the screen, the larger and the further in front. */
export const standing = (props: Placed[]): Layer =>
  draw(
    [...props].sort((one, other) => one[2] - other[2]),
    depthScale,
  );

/** Props that keep their size and their order. */
export const hanging = (props: Placed[]): Layer => draw(props, () => 1);

export interface Lighting {
  /** Multiplies everything that no light reaches: white is broad daylight. */
  ambient: string;
  /** How strongly lamps and fires glow, from 0 to 1. */
  glow: number;
  /** Colour of what drifts in the air: sparks, petals, snow. */
  motes?: string | undefined;
}

/** The finished picture. It darkens towards its foot, where lists and buttons lie. */
export function lit(layers: (Layer | string)[], { ambient, glow, motes }: Lighting): string {
  const body = layers.map((layer) => (typeof layer === "string" ? layer : layer.svg)).join("");
  const lights = layers.flatMap((layer) => (typeof layer === "string" ? [] : layer.lights));
  const reached = lights.map(({ x, y, reach }) => haze(x, y, reach * 1.3, reach * 1.2, "#fff0d0", 0.9)).join("");
  const glowing = lights
    .map(({ x, y, reach, colour }) => haze(x, y, reach * 0.6, reach * 0.6, colour, glow * 0.42))
    .join("");
  const roll = dice(body.length);
  const drifting = motes
    ? Array.from({ length: 60 }, () =>
        dot(roll() * 640, 120 + roll() ** 1.5 * 760, 0.8 + roll() ** 3 * 2.6, motes, 0.35 + roll() * 0.5),
      )
    : [];
  return svg(
    640,
    1136,
    `${body}<g style="mix-blend-mode:multiply"><rect width="640" height="1136" fill="${ambient}"/>${reached}</g>
    <g style="mix-blend-mode:screen">${glowing}</g>${drifting.join("")}${verticalFade(720, 1136, "#140c10", 0, 0.3, 0.68)}${verticalFade(0, 200, "#140c10", 0.4, 0)}`,
    propDefs,
  );
}

/** A full background, `sprites/<folder>/<name>.jpg`. At three quarters of the usual pixels it takes 6.5 MB, not 11.6. */
export const background = (name: string, drawing: string, folder = "Place"): Sprite => ({
  path: `sprites/${folder}/${name}.jpg`,
  svg: drawing,
  size: [480, 852],
});

/** Props in a glow, `sprites/Centrepiece/<name>.png`, 320 x 240. They stand around (0, 0), the middle of its floor. */
export function centrepiece(name: string, props: Placed[]): Sprite {
  const group = hanging([...props].sort((one, other) => one[2] - other[2]));
  const body = haze(160, 130, 158, 108, "#ffd88a", 0.6) + at(160, 214, group.svg);
  return { path: `sprites/Centrepiece/${name}.png`, svg: svg(320, 240, body, propDefs) };
}
