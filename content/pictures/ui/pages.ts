// What the screens of features are laid out with: title bar, cards, section headings, tags, meters.
import { corners, linear, type Picture, plate, radial, spiral, svg } from "../style.ts";
import { progress } from "./marks.ts";

/** The title bar of a full-screen page; a red plaque hangs in its middle. */
const pageBar: Picture = {
  name: "page_bar",
  slice: [8, 8, 16, 8],
  svg: svg(
    40,
    72,
    `<rect y="60" width="40" height="12" fill="url(#drop)"/><rect width="40" height="62" fill="url(#wood)"/>
    <rect width="40" height="62" fill="#0c0504" opacity="0.35"/><rect y="3" width="40" height="1" fill="#a9643f" opacity="0.6"/>
    <rect y="56" width="40" height="1" fill="#a9643f"/><rect y="60" width="40" height="2.5" fill="url(#goldFlat)"/>`,
    linear("drop", [
      [0, "#000", 0.55],
      [1, "#000", 0],
    ]),
  ),
};

/** Under a place that is still being loaded, so that the screen below never shows through. */
const pageGround: Picture = { name: "page_ground", svg: svg(8, 8, `<rect width="8" height="8" fill="#1f1410"/>`) };

/** Darkens a background towards the foot, so that lists can be read on it while its top stays a picture. */
const pageShade: Picture = {
  name: "page_shade",
  slice: [1, 2, 1, 2],
  svg: svg(
    8,
    128,
    `<rect width="8" height="128" fill="url(#s)"/>`,
    linear("s", [
      [0, "#0d0807", 0.05],
      [0.22, "#0d0807", 0.1],
      [0.45, "#0d0807", 0.62],
      [1, "#0d0807", 0.85],
    ]),
  ),
};

/** Under the texts at the foot of a tile, where they lie on its picture. */
const tileShade: Picture = {
  name: "tile_shade",
  svg: svg(
    16,
    32,
    `<rect width="16" height="32" fill="url(#s)"/>`,
    linear("s", [
      [0, "#0a0605", 0],
      [0.4, "#0a0605", 0.6],
      [1, "#0a0605", 0.8],
    ]),
  ),
};

/** An upright card with a light behind what it offers. */
function card(name: string, top: string, bottom: string, light: string, line: string): Picture {
  const defs =
    linear("face", [
      [0, top],
      [1, bottom],
    ]) +
    radial(
      "light",
      [
        [0, light, 0.5],
        [1, light, 0],
      ],
      "50%,38%",
      "52%",
    );
  const face = plate(3, 3, 114, 152, 8);
  const hook = `<path d="M9 26V17A8 8 0 0 0 17 9H26M13 21H21V13" fill="none" stroke="${line}" stroke-width="1.3"/>`;
  const body = `<path d="${plate(3, 5, 114, 153, 8)}" fill="#000" opacity="0.5" filter="url(#soft1)"/>
    <path d="${face}" fill="url(#face)" stroke="#1a0906" stroke-width="4"/><path d="${face}" fill="url(#light)" stroke="${line}" stroke-width="1.8"/>
    ${corners(120, 158, hook)}`;
  return { name, slice: [30, 30, 32, 30], svg: svg(120, 160, body, defs) };
}

/** Carries the heading of a section at its left end and fades out to the right. */
function section(name: string, colour: string, opacity: number, line: string): Picture {
  const fade = (id: string, tint: string, from: number): string =>
    linear(
      id,
      [
        [0, tint, from],
        [1, tint, 0],
      ],
      0,
    );
  const body = `<rect y="2" width="200" height="36" fill="url(#band)"/><rect y="37" width="200" height="1.5" fill="url(#line)"/>
    <path d="M16 10L26 20L16 30L6 20Z" fill="url(#gold)" stroke="#3a1d0c"/><path d="M16 15.5L20.5 20L16 24.5L11.5 20Z" fill="#b52c1f"/>`;
  return { name, slice: [4, 4, 4, 30], svg: svg(200, 40, body, fade("band", colour, opacity) + fade("line", line, 1)) };
}

/** A small flag with a swallow tail for one word: "new", "hot", a discount. */
function tag(name: string, light: string, dark: string): Picture {
  const flag = "M2 2H74L66 15L74 28H2Z";
  const body = `<path d="${flag}" fill="#000" opacity="0.45" transform="translate(0 2)" filter="url(#soft1)"/>
    <path d="${flag}" fill="url(#t)" stroke="#1f0a06" stroke-width="1.4" stroke-linejoin="round"/>
    <path d="M6 5H69M6 25H69" stroke="#ffe9a8" stroke-width="0.9" opacity="0.75"/><rect x="2" y="2" width="4" height="26" fill="url(#gold)"/>`;
  const defs = linear("t", [
    [0, light],
    [1, dark],
  ]);
  return { name, slice: [8, 16, 10, 10], svg: svg(76, 32, body, defs) };
}

/** For a list without entries: a blank scroll, drawn faintly. */
const empty: Picture = {
  name: "empty",
  svg: svg(
    160,
    110,
    `<ellipse cx="80" cy="100" rx="66" ry="7" fill="#000" opacity="0.25"/><g stroke="#4a3620" stroke-width="2" stroke-linejoin="round" opacity="0.9">
    <path d="M30 22Q80 30 130 22V84Q80 92 30 84Z" fill="#cdb88c"/><path d="M41 32Q80 37 119 32V76Q80 82 41 76Z" fill="#e9dab4" stroke-width="1"/>
    ${[18, 128].map((x) => `<rect x="${x + 3}" y="8" width="8" height="90" rx="3" fill="#7a5429"/><rect x="${x}" y="17" width="14" height="72" rx="3" fill="#b59c6c"/>`).join("")}</g>
    <path d="${spiral(74, 55, 9, 1.5)}M83 55q4 10 20 8M52 66q12 3 22 0" fill="none" stroke="#a08a5e" stroke-width="2.2" stroke-linecap="round"/>`,
  ),
};

export const pages: Picture[] = [
  pageBar,
  pageShade,
  pageGround,
  tileShade,
  card("card", "#33484e", "#142126", "#8fc4c8", "#c9973f"),
  card("card_select", "#8f2c1c", "#3a1510", "#ffb84a", "#ffd98a"),
  section("section", "#7d1f14", 0.9, "#e9bd62"),
  tag("tag_red", "#e8543a", "#961a10"),
  tag("tag_gold", "#e09a26", "#94520e"),
  tag("tag_green", "#4ea556", "#1c5432"),
  tag("tag_blue", "#4596d0", "#164468"),
  empty,
  // Tall enough for a number, and dark enough for white digits.
  progress("meter_gold", 28, "#f5c451", "#cf8419", "#84460c"),
  progress("meter_green", 28, "#86d46c", "#35912f", "#184e1e"),
  progress("meter_red", 28, "#f07a5a", "#c42a18", "#6e0e08"),
  progress("meter_blue", 28, "#7cc4f0", "#2f7cc4", "#143f70"),
];
