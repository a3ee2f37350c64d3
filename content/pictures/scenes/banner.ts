// The picture at the head of an activity: a hero, a brush title and a prize.
import { aura } from "../figures/auras.ts";
import { figure } from "../figures/portraits.ts";
import { heroLooks } from "../heroes.ts";
import {
  at,
  darker,
  dot,
  fill,
  haze,
  lighter,
  line,
  type Prop,
  propDefs,
  sparkle,
  times,
  writing,
} from "../props/paint.ts";
import { corners, linear, plate, type Sprite, svg } from "../style.ts";
import { dice, ridge } from "./landscape.ts";
import { cloud, letterGold, lettering } from "./plates.ts";

const silks = { red: "#b02a1c", amber: "#c8701c", jade: "#1f7a64", blue: "#24589a", violet: "#64389c" };

export interface Banner {
  /** By name, as in "关羽". */
  hero: string;
  /** Two to six characters. */
  title: string;
  /** Up to twelve characters under the title. Dates and numbers belong in the scene, below y 185. */
  motto?: string;
  prize: Prop;
  /** A prize of about 80 x 80, such as a chest, needs none. */
  prizeSize?: number;
  silk?: keyof typeof silks;
}

const [width, height] = [600, 240];

/** Any square drawing, such as the picture of a thing, as a prize. */
export const asPrize = (drawing: string): Prop => ({
  svg: drawing.replace(/<svg ([^>]*?)width="[\d.]+" height="[\d.]+"/, '<svg $1x="-48" y="-90" width="96" height="96"'),
});

/** `sprites/Banner/<name>.png`, 600 x 240. The hero's head stands out above the frame. */
export function banner(name: string, { hero, title, motto = "", prize, prizeSize = 1, silk = "red" }: Banner): Sprite {
  const look = heroLooks.find((it) => it.name === hero);
  if (!look) throw new Error(`The banner "${name}" shows ${hero}, who is no hero`);
  const colour = silks[silk];
  const bright = lighter(colour, 0.55);
  const frame = plate(3, 26, width - 6, height - 29, 12);
  const roll = dice(look.id);
  const rays = at(
    516,
    170,
    times(14, (i) => at(0, 0, fill("M0 0L-34-420H34Z", bright, 0.11), 1, i * 25.7)),
  );
  const hills = [0.25, 0.55].map((shade, i) =>
    ridge({
      seed: look.id + i,
      foot: 240 + i * 14,
      height: 130 - i * 50,
      peaks: 5,
      spread: 0.11,
      colour: darker(colour, shade),
      mist: colour,
      fade: 0.3,
      strokes: 0,
      width,
    }),
  );
  const place = (drawing: string) => at(-50, -10, drawing, 0.7);
  // The frame would cut a dragon's head in two.
  const { back, front } = aura(look.aura === "dragon" ? { ...look, aura: "sun" } : look);
  const cloth = `${fill(frame, "url(#bannerSilk)")}${hills.join("")}${rays}${haze(110, 120, 190, 150, bright, 0.75)}${haze(516, 170, 120, 110, "#ffe9a0", 0.85)}
    <g opacity=".4">${cloud(236, 206, 0.7, bright)}${cloud(560, 56, 0.6, bright, -1)}</g>${times(26, () => dot(roll() * width, 30 + roll() * 200, 0.6 + roll() * 1.6, "#ffe9a0", 0.6))}${place(back + front)}`;
  const size = Math.min(68, 288 / title.length);
  const words = `${haze(350, 92, 190, 50, darker(colour, 0.8), 0.6)}${lettering(title, 350, 86 + size * 0.32, size)}
    ${motto && haze(354, 160, 150, 24, darker(colour, 0.85), 0.9) + writing(motto, 354, 160, Math.min(26, 222 / motto.length), "#fff3d6")}`;
  const body = `<g clip-path="url(#bannerFrame)">${cloth}</g>${line(frame, "#2b120a", 6)}${line(frame, "url(#gold)", 3.4)}
    ${at(12, 35, corners(width - 24, height - 47, line("M0 30V10H10V0H30", "#f3d489", 1.4, 0.8)))}
    <g clip-path="url(#bannerHero)">${place(figure(look))}</g>${words}
    ${haze(520, 220, 70, 12, "#140c14", 0.7)}${at(520, 218, prize.svg, 1.2 * prizeSize)}${sparkle(466, 190, 9)}${sparkle(574, 134, 12)}${sparkle(580, 196, 6)}`;
  const defs = `${propDefs}${letterGold}${linear("bannerSilk", [
    [0, darker(colour, 0.45)],
    [0.6, colour],
    [1, darker(colour, 0.2)],
  ])}<clipPath id="bannerFrame"><path d="${frame}"/></clipPath><clipPath id="bannerHero"><path d="M6 40H17V29H52V0H${width}V${height - 5}H16L6 ${height - 15}Z"/></clipPath>`;
  return { path: `sprites/Banner/${name}.png`, svg: svg(width, height, body, defs) };
}
