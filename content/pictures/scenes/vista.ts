import { verticalFade } from "../props/paint.ts";
import { type Sprite, svg } from "../style.ts";

/**
 * A band of a place for the top of a window, `sprites/Vista/<name>.png`: as wide as the place, from `top` down to
 * `bottom`. Its foot fades into the window, so that a text can stand on it.
 */
export function vista(name: string, drawing: string, top = 320, bottom = 560): Sprite {
  const [width, height] = [480, (bottom - top) * 0.75];
  const solid = height - 35;
  const mask = `<rect width="${width}" height="${solid + 1}" fill="#fff"/><g transform="scale(.75 1)">${verticalFade(solid, height, "#ffffff", 1, 0.7, 0)}</g>`;
  return {
    path: `sprites/Vista/${name}.png`,
    svg: drawing,
    cut: [0, top, 640, bottom - top],
    size: [width, height],
    mask: svg(width, height, mask),
  };
}
