// Bitmap fonts for the numbers that fly over a battle: slanted, outlined, filled with a gradient.
import { Resvg } from "@resvg/resvg-js";
import type { Pixels } from "../pictures/pixels.ts";
import { fontFile } from "./text.ts";

export interface NumberStyle {
  name: string;
  /** Top, middle and foot of the fill. */
  fill: [string, string, string];
  outline: string;
}

const size = 64;
const outline = 9;
const base = 62;
const height = 84;
/** Room for one character in the sheet that is rendered, and for its outline and slant at the left. */
const cell = 112;
const left = 22;
const characters = "0123456789+-×x%.,:/kKwWvVMB万亿";
/** Rounded corners and outlines of neighbours may touch. */
const overlap = outline - 1;

function sheet({ fill, outline: colour }: NumberStyle): Pixels {
  const glyphs = [...characters]
    .map((character, i) => {
      const place = `transform="translate(${i * cell + left} ${base}) skewX(-9)"`;
      const text = character.replace("-", "−");
      return (
        `<text ${place} stroke="${colour}" stroke-width="${outline}" stroke-linejoin="round">${text}</text>` +
        `<text ${place} fill="url(#fill)">${text}</text>` +
        `<g ${place}><text fill="url(#shine)">${text}</text></g>`
      );
    })
    .join("");
  const stop = (offset: number, value: string, opacity = 1) =>
    `<stop offset="${offset}" stop-color="${value}" stop-opacity="${opacity}"/>`;
  const gradient = (id: string, stops: string) =>
    `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="-48" y2="2">${stops}</linearGradient>`;
  const width = characters.length * cell;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-size="${size}">
    <defs>${gradient("fill", stop(0.05, fill[0]) + stop(0.5, fill[1]) + stop(1, fill[2]))}${gradient(
      "shine",
      stop(0.1, "#fff", 0.65) + stop(0.42, "#fff", 0.12) + stop(0.44, "#fff", 0),
    )}</defs>${glyphs}</svg>`;
  const { pixels } = new Resvg(svg, {
    font: { loadSystemFonts: false, fontFiles: [fontFile("noto-sans-sc/900Black/NotoSansSC_900Black.ttf")] },
  }).render();
  return { width, height, pixels };
}

/** First and last column of the character in its cell that has a visible pixel. */
function inked({ width, pixels }: Pixels, index: number): [from: number, to: number] {
  let [from, to] = [cell, 0];
  for (let x = 0; x < cell; x++) {
    for (let y = 0; y < height; y++) {
      if (pixels[(y * width + index * cell + x) * 4 + 3]! < 8) continue;
      from = Math.min(from, x);
      to = Math.max(to, x + 1);
    }
  }
  return [from, to];
}

/** The font's description in the usual text form, and its one page. */
export function numberFont(style: NumberStyle): { fnt: string; page: Pixels } {
  const all = sheet(style);
  const boxes = [...characters].map((character, i) => ({ character, i, ink: inked(all, i) }));
  const perRow = 16;
  const widest = Math.max(...boxes.map(({ ink: [from, to] }) => to - from)) + 2;
  const page: Pixels = {
    width: widest * perRow,
    height: (height + 2) * Math.ceil(boxes.length / perRow),
    pixels: new Uint8Array(),
  };
  page.pixels = new Uint8Array(page.width * page.height * 4);
  const digit = Math.max(...boxes.slice(0, 10).map(({ ink: [from, to] }) => to - from));
  const lines = boxes.map(({ character, i, ink: [from, to] }) => {
    const width = to - from;
    const [x, y] = [(i % perRow) * widest, Math.floor(i / perRow) * (height + 2)];
    for (let row = 0; row < height; row++) {
      const start = (row * all.width + i * cell + from) * 4;
      page.pixels.set(all.pixels.subarray(start, start + width * 4), ((y + row) * page.width + x) * 4);
    }
    // Digits share one width, so that a counting number does not tremble.
    const step = /\d/.test(character) ? digit : width;
    const offset = Math.round((step - width) / 2);
    return `char id=${character.codePointAt(0)} x=${x} y=${y} width=${width} height=${height} xoffset=${offset} yoffset=0 xadvance=${step - overlap} page=0 chnl=15`;
  });
  const fnt = [
    `info face="${style.name}" size=${size} bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=1,1 outline=0`,
    `common lineHeight=${height} base=${base} scaleW=${page.width} scaleH=${page.height} pages=1 packed=0`,
    `page id=0 file="${style.name}.png"`,
    `chars count=${lines.length + 1}`,
    `char id=32 x=0 y=0 width=0 height=0 xoffset=0 yoffset=0 xadvance=${digit >> 1} page=0 chnl=15`,
    ...lines,
    "",
  ].join("\n");
  return { fnt, page };
}
