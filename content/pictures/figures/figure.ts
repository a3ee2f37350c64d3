// Puts a hero together from head, clothes and weapon, and cuts the pictures out that the game shows.
import type { HeroLook } from "../heroes.ts";
import { linear, spiral, svg, type View } from "../style.ts";
import { hands } from "./body.ts";
import { Brush } from "./brush.ts";
import { build, dress } from "./clothes.ts";
import { headwear } from "./hair.ts";
import { face } from "./head.ts";
import { arm } from "./weapons.ts";

/** Soft light from the upper left that gives the flat parts one common body; and the laced plates of armour. */
const defs = `<filter id="round" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="11" result="height"/>
  <feDiffuseLighting in="height" surfaceScale="15" diffuseConstant="1.22" lighting-color="#fff4e0" result="light"><feDistantLight azimuth="232" elevation="58"/></feDiffuseLighting>
  <feComposite in="SourceGraphic" in2="light" operator="arithmetic" k1="0.82" k2="0.24" result="lit"/><feComposite in="lit" in2="SourceAlpha" operator="in"/></filter>
  <pattern id="plates" width="13" height="11" patternUnits="userSpaceOnUse"><path d="M0 0H13V8Q6.500 13 0 8Z" fill="#fff" opacity="0.16"/><path d="M0 8Q6.500 13 13 8M0 0V8M13 0V8" fill="none" stroke="#140c10" stroke-width="1.600" opacity="0.75"/></pattern>
  <pattern id="clouds" width="46" height="40" patternUnits="userSpaceOnUse"><g fill="none" stroke="#fff4d0" stroke-width="1.500" stroke-linecap="round" opacity="0.5"><path d="${spiral(12, 12, 6, 1.4)}M18 12Q26 20 32 12M12 18H26"/><path d="${spiral(35, 32, 6, 1.4, -1, Math.PI)}M29 32Q21 40 15 32"/></g></pattern>`;

/** The whole hero, standing on 400 x 600. */
function figure(look: HeroLook): string {
  const brush = new Brush();
  const weapon = arm(brush, look);
  const clothes = dress(brush, look, weapon.pose);
  const [leftHand, rightHand] = hands(brush, look, weapon.pose);
  const worn = headwear(brush, look);
  // A head that is not quite upright looks alive.
  const tilt = ((look.id % 7) - 3) * 1.1;
  const broad = build(look) > 1 ? 1.42 : 1.34;
  const head = (body: string): string =>
    `<g transform="translate(200 129) rotate(${tilt}) scale(${broad} 1.34)">${body}</g>`;
  return `<g filter="url(#round)"><g transform="scale(0.9) translate(22 58)">${clothes.behind}${head(worn.back)}${clothes.body}${clothes.arms[0]}${weapon.left}${leftHand}${clothes.arms[1]}${weapon.right}${rightHand}${head(face(brush, look) + worn.front)}</g></g>`;
}

/** 400 x 600, with a shadow on the ground. */
export const fullBody = (look: HeroLook): string =>
  svg(
    400,
    600,
    `<ellipse cx="204" cy="567" rx="108" ry="14" fill="#000" opacity="0.35" filter="url(#soft4)"/>${figure(look)}`,
    defs,
  );

/** The speaker of a dialogue: down to the belt, where he fades out. */
export const bust: View = {
  cut: [62, 36, 276, 310],
  size: [320, 360],
  mask: svg(
    320,
    360,
    '<rect width="320" height="360" fill="url(#fade)"/>',
    linear("fade", [
      [0.84, "#fff", 1],
      [1, "#fff", 0],
    ]),
  ),
};

/** The head, cut round below so that it fits a ring, free above so that crowns and plumes stand out. */
export const headIcon: View = {
  cut: [97, 54, 206, 206],
  size: [100, 100],
  mask: svg(100, 100, '<path d="M4 50Q4 38 10 32V22Q10 0 30 0H70Q90 0 90 22V32Q96 38 96 50A46 46 0 0 1 4 50Z"/>'),
};
