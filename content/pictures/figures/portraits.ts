// The still pictures of a hero: full body, dialogue bust and head.
import { at } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import { linear, radial, svg, type View } from "../style.ts";
import { aura } from "./auras.ts";
import { body, headCentre, type Stance } from "./body.ts";
import { lightOf, paint } from "./brush.ts";
import { poses } from "./poses.ts";

const headSize = 1.12;

function drawn(look: HeroLook, stance: Stance, bust = false): string {
  const wind = { force: bust ? 0.15 : 0.5 + (look.id % 4) * 0.07, phase: look.id % 6 };
  const staging = { wind, legs: 202, headSize, weaponSize: 1, bust };
  return paint("full", lightOf(look.glow, 0.35), (brush) => body(brush, look, stance, staging));
}

/** The hero alone, standing at y 566 of a picture of 400 x 600. */
export function figure(look: HeroLook): string {
  const stance: Stance = poses[look.pose];
  const size = look.bulk > 1.1 ? 1.06 : 1.03;
  return at(204, 566 - stance.feet[0][1] * size, drawn(look, stance), 0, size);
}

/** 400 x 600, with the aura of the hero's rarity and a shadow on the ground. */
export function fullBody(look: HeroLook): string {
  const { back, front } = aura(look);
  const shadow = '<ellipse cx="200" cy="564" rx="150" ry="20" fill="url(#ground)"/>';
  return svg(
    400,
    600,
    back + shadow + figure(look) + front,
    radial("ground", [
      [0.4, "#000", 0.45],
      [1, "#000", 0],
    ]),
  );
}

/** Upright and without a weapon, with the middle of the head at the origin. */
function atEase(look: HeroLook): string {
  const [x, y] = headCentre(headSize);
  const stance: Stance = {
    ...poses.planted,
    lean: 0,
    head: 2,
    hand: [-62 * look.bulk, 8],
    other: [60 * look.bulk, 8],
    swapped: false,
  };
  return at(-x, -y, drawn({ ...look, stole: "" }, stance, true));
}

const fade = (width: number, height: number, body: string, from: number): string =>
  svg(
    width,
    height,
    body,
    linear("fade", [
      [from, "#fff", 1],
      [1, "#fff", 0],
    ]),
  );

/** The speaker of a dialogue, 320 x 360: down to the belt, where the picture fades out. */
export const bust = (look: HeroLook): View & { svg: string } => ({
  svg: svg(
    320,
    360,
    look.head === "pheasant" ? at(162, 190, atEase(look), 0, 0.99) : at(180, 186, atEase(look), 0, 1.16),
  ),
  mask: fade(320, 360, '<rect width="320" height="360" fill="url(#fade)"/>', 0.84),
});

/** 100 x 100, cut round so that it fits a ring; hats and plumes stand out above it. */
export const headIcon = (look: HeroLook): View & { svg: string } => ({
  svg: svg(100, 100, look.head === "pheasant" ? at(50, 60, atEase(look), 0, 0.41) : at(50, 51, atEase(look), 0, 0.47)),
  mask: svg(100, 100, '<circle cx="50" cy="50" r="43"/><ellipse cx="50" cy="40" rx="42" ry="40"/>'),
});
