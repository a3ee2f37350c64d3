// The large pictures behind everything: 640 x 1136, opaque.
import { linear, radial } from "../style.ts";
import {
  banner,
  birds,
  cloudWash,
  dice,
  mist,
  pagoda,
  palaceRoof,
  pine,
  ridge,
  ripples,
  roof,
  storey,
} from "./landscape.ts";
import { hall, page, sky, sun } from "./page.ts";

/** A city gate: a wall of brick with battlements, and a tower of two roofs. */
function cityGate(x: number, y: number, name: string): string {
  // `y` is the foot of the wall. Its height of 190 is written again in the rect below, so the two
  // must change together. For the capital's gate, `y` 1010 gives a `top` of 820.
  const top = y - 190;
  // Battlements 10 wide stand 17 apart, which leaves gaps of 7. They run from -10 to 663, past
  // both edges of the picture.
  const merlons = Array.from({ length: 40 }, (_, i) => `M${i * 17 - 10} ${top}v-13h10v13Z`).join("");
  // The last of the twelve courses starts at `top` + 181 and its joints run 15 down, 6 below the
  // foot of the wall. The scene covers that end, because it paints its ground after the gate.
  const bricks = Array.from({ length: 12 }, (_, i) => {
    const row = top + 16 + i * 15;
    return `M0 ${row}H640${Array.from({ length: 20 }, (_, k) => `M${k * 33 + (i % 2) * 16} ${row}v15`).join("")}`;
  }).join("");
  // The sides rise 84 and a half circle closes them, so the crown lies at `y` - 84 - `r`. For the
  // door, with `r` 44, that is `y` - 128, where the seam between its leaves starts. A new radius
  // needs a new seam.
  const arch = (r: number, fill: string, more = ""): string =>
    `<path d="M${x - r} ${y}V${y - 84}A${r} ${r} 0 0 1 ${x + r} ${y - 84}V${y}Z" fill="${fill}" ${more}/>`;
  // The columns leave the middle free for the seam, and the outer ones, at 34, stay inside the
  // door's half width of 44.
  const studs = [0, 1, 2, 3, 4].flatMap((row) =>
    [-34, -22, -10, 10, 22, 34].map((column) => `<circle cx="${x + column}" cy="${y - 20 - row * 17}" r="2.4"/>`),
  );
  // These gradients travel with the drawing instead of going through `page`. Ids hold for the
  // whole picture, so a scene must not use `wall` or `door` for anything else.
  return `<defs>${linear("wall", [
    [0, "#7c6a5c"],
    [0.5, "#54453c"],
    [1, "#332822"],
  ])}${linear("door", [
    [0, "#4a150d"],
    [1, "#8f2a1a"],
  ])}</defs>
    <path d="${merlons}" fill="#5a4a42"/><rect y="${top}" width="640" height="190" fill="url(#wall)"/>
    <path d="${bricks}" stroke="#1f1613" stroke-width="1" opacity="0.22"/><rect y="${top}" width="640" height="6" fill="#a98a6a" opacity="0.5"/>
    ${arch(52, "#1a0e0a", 'stroke="#b58a5a" stroke-width="5"')}${arch(44, "url(#door)")}<path d="M${x} ${y - 128}V${y}" stroke="#2b0c07" stroke-width="3"/>
    <g fill="#e0b45c">${studs.join("")}</g>
    <rect x="${x - 40}" y="${y - 180}" width="80" height="32" fill="#14202a" stroke="#e0b45c" stroke-width="2.400"/><text x="${x}" y="${y - 155}" text-anchor="middle" font-family="Ma Shan Zheng" font-size="25" fill="#ffe2a0">${name}</text>
    ${storey(x, top, 250, 62, palaceRoof, 0.85)}${roof(x, top - 54, 360, 62, palaceRoof)}
    ${storey(x, top - 104, 176, 40, palaceRoof, 0.85)}${roof(x, top - 138, 280, 66, palaceRoof)}`;
}

/** Sunrise over the mountains, before the gates of the capital. */
const dawn = page(
  `${sky("#2f5560", "#6a9096", "#e8c595", "#ffdba0", "#f6cf96", "#f0c890")}${cloudWash(0, 620, 0.55)}${sun(438, 398, 62)}
  ${birds(4, 170, 250, 7, "#33474f")}
  ${ridge({ seed: 11, foot: 640, height: 300, peaks: 6, spread: 0.11, colour: "#7fa0a4", mist: "#ffe2b8", strokes: 0.12 })}
  ${mist(2, 590, 60, "#fff1d6", 0.7)}
  ${ridge({ seed: 25, foot: 720, height: 330, peaks: 4, spread: 0.12, colour: "#52777c", mist: "#f8d8ac", strokes: 0.25 })}
  ${mist(3, 668, 60, "#fff0d2", 0.8)}
  ${ridge({ seed: 8, foot: 830, height: 250, peaks: 5, spread: 0.13, colour: "#31545a", mist: "#f2d0a2", strokes: 0.35 })}
  ${pagoda(104, 690, 74, 5)}${mist(5, 765, 70, "#ffefd0", 0.85, 12)}
  ${cityGate(320, 1010, "洛阳")}${mist(15, 850, 30, "#ffefd0", 0.35, 6)}
  ${banner(70, 880, 190, "#a32a1c", "汉")}${banner(540, 880, 190, "#a32a1c", "汉")}
  <path d="M0 1010H640V1136H0Z" fill="url(#ground)"/><path d="M262 1010H378L520 1136H120Z" fill="#b89a74" opacity="0.55"/>
  <path d="M290 1010L210 1136M350 1010L430 1136" stroke="#5a4434" stroke-width="2" opacity="0.4"/>
  ${mist(7, 1030, 30, "#f7dfb6", 0.5, 8)}
  ${pine({ x: 20, y: 1140, height: 330, seed: 5, lean: 0.5 })}${pine({ x: 640, y: 1150, height: 250, seed: 9, lean: -0.6 })}`,
  linear("ground", [
    [0, "#8a755c"],
    [1, "#3a2d24"],
  ]),
);

/** The home city: roofs that climb a hill out of the morning mist, above a lake. */
function city(): string {
  // One generator serves all four rows in the order the code asks. An extra house or tree
  // therefore changes whatever is drawn after it.
  const roll = dice(31);
  // From far to near: lower rows have larger and fewer houses and thicker mist. The order matters,
  // since each row is painted over the ones before it.
  const rows = [
    { y: 560, size: 74, count: 7, fog: 0.5 },
    { y: 640, size: 98, count: 6, fog: 0.55 },
    { y: 735, size: 130, count: 5, fog: 0.6 },
    { y: 850, size: 176, count: 4, fog: 0.65 },
  ];
  const houses = rows
    .map(({ y, size, count, fog }, row) => {
      // The centres divide a width of 680 that starts at -20. Seven houses stand about 97 apart,
      // from 29 to 611, and then shift by up to a quarter of `size`, here 18.5. Sorting by `y`
      // paints the lower, nearer houses last.
      const halls = Array.from({ length: count }, (_, i) => ({
        x: ((i + 0.5) / count) * 680 - 20 + (roll() - 0.5) * size * 0.5,
        y: y + (roll() - 0.5) * size * 0.35,
        w: size * (0.85 + roll() * 0.4),
      })).sort((one, other) => one.y - other.y);
      // The feet lie 0.2 of `size` below the row, while a house drops at most 0.175 of it, so the
      // trees stand in front of all the houses in their row.
      const trees = Array.from({ length: 3 }, (_, i) =>
        pine({
          x: roll() * 640,
          y: y + size * 0.2,
          height: size * 0.8,
          seed: row * 7 + i + 40,
          dark: "#2b4a44",
          light: "#5a8566",
          lean: roll() - 0.5,
        }),
      );
      // About 38 in 100 houses get a second storey. The mist comes last in its row and veils the
      // feet of houses and trees, and the next row then covers part of it.
      return `${halls.map((h) => hall(h.x, h.y, h.w, palaceRoof, roll() > 0.62 ? 2 : 1)).join("")}${trees.join("")}${mist(row + 60, y + size * 0.18, 26, "#f4f1e2", fog, 7)}`;
    })
    .join("");
  // The great hall is painted before the rows, so it stands behind them. The lake starts with a
  // straight edge at 905, which the curved bank painted over it breaks up. The two pines have
  // their feet below the picture, at 1150 and 1160, and need no ground.
  return page(
    `${sky("#4f8391", "#8fb6b4", "#e9dcb8", "#d9e0cc", "#7ea6a4", "#3c666c")}${cloudWash(0, 480, 0.6)}${sun(150, 210, 44, "#fff1c8", "#ffefc4")}${birds(8, 330, 170, 8, "#3c5a60")}
    ${ridge({ seed: 14, foot: 450, height: 270, peaks: 5, spread: 0.13, colour: "#7da3a2", mist: "#eee6c8", strokes: 0.14 })}${mist(1, 400, 60, "#faf4e0", 0.75)}
    ${ridge({ seed: 33, foot: 540, height: 190, peaks: 4, spread: 0.2, colour: "#4f7f78", mist: "#e9e4c8", strokes: 0.3 })}
    ${hall(330, 470, 230, palaceRoof, 3, 0.9)}${mist(4, 480, 34, "#faf4e0", 0.7)}${houses}
    <rect y="905" width="640" height="231" fill="url(#lake)"/>${ripples(3, 915, 1130, "#eaf3e6", 90)}
    <path d="M0 915Q160 890 330 912T640 905V925Q430 930 320 922T0 932Z" fill="#4a5c50"/>
    ${pine({ x: 600, y: 1150, height: 300, seed: 12, lean: -0.5 })}${pine({ x: 10, y: 1160, height: 220, seed: 19, lean: 0.6 })}`,
    linear("lake", [
      [0, "#9cc0b8"],
      [0.3, "#5d9193"],
      [1, "#26505a"],
    ]),
    0.4,
  );
}

/** Night over the mountains, where a new player's story begins. */
const dusk = page(
  `${sky("#101a2b", "#1f3350", "#4a5f74", "#8f8a86", "#5a6670", "#2a3844")}${cloudWash(0, 640, 0.4)}${sun(320, 250, 78, "#fff8e0", "#c4d4dc")}${birds(12, 210, 330, 6, "#1a2430")}
  ${ridge({ seed: 41, foot: 660, height: 300, peaks: 5, spread: 0.11, colour: "#3f566a", mist: "#94a0a4", strokes: 0.2 })}${mist(21, 610, 60, "#c9d2d2", 0.5)}
  ${ridge({ seed: 44, foot: 800, height: 260, peaks: 4, spread: 0.14, colour: "#27394a", mist: "#7a8a90", strokes: 0.3 })}${mist(22, 745, 60, "#b4c0c2", 0.5)}
  ${ridge({ seed: 47, foot: 980, height: 240, peaks: 4, spread: 0.2, colour: "#15222e", mist: "#45555e", strokes: 0.4 })}${mist(23, 930, 60, "#8fa0a6", 0.4)}
  <rect y="930" width="640" height="206" fill="url(#shore)"/>${mist(24, 985, 40, "#6a7c84", 0.45)}
  ${pine({ x: 20, y: 1140, height: 420, seed: 15, lean: 0.45, dark: "#0b1418", light: "#22343a" })}${pine({ x: 640, y: 1150, height: 300, seed: 29, lean: -0.55, dark: "#0b1418", light: "#22343a" })}`,
  linear("shore", [
    [0, "#0f1920", 0],
    [0.4, "#0f1920"],
    [1, "#0b1216"],
  ]),
  0.6,
);

/** A hall with red pillars, where heroes are looked at and lined up. */
function palace(): string {
  const pillar = (x: number, w: number): string =>
    `<rect x="${x}" width="${w}" height="700" fill="url(#pillar)"/><rect x="${x - 5}" y="676" width="${w + 10}" height="26" rx="4" fill="#5a5148"/><rect x="${x - 5}" y="676" width="${w + 10}" height="6" rx="3" fill="#8d8172"/><path d="M${x} 128h${w}M${x} 138h${w}" stroke="#e0b45c" stroke-width="3"/>`;
  // `y` is where the cord ends. The body hangs with its middle at `y` + 34 and the tassel reaches
  // `y` + 105, so a lamp at 120 ends at 225. The glow goes first, to lie behind the lamp.
  const lamp = (x: number, y: number): string =>
    `<circle cx="${x}" cy="${y + 34}" r="110" fill="url(#glow)"/><path d="M${x} 0V${y}" stroke="#1a0e0a" stroke-width="3"/><ellipse cx="${x}" cy="${y + 34}" rx="30" ry="32" fill="url(#lamp)" stroke="#5c120c" stroke-width="2"/><path d="M${x - 16} ${y + 8}Q${x - 26} ${y + 34} ${x - 16} ${y + 60}M${x} ${y + 2}V${y + 66}M${x + 16} ${y + 8}Q${x + 26} ${y + 34} ${x + 16} ${y + 60}" fill="none" stroke="#8f1d16" stroke-width="1.600" opacity="0.7"/><rect x="${x - 15}" y="${y - 4}" width="30" height="9" rx="2" fill="#e0b45c"/><rect x="${x - 15}" y="${y + 63}" width="30" height="8" rx="2" fill="#e0b45c"/><path d="M${x} ${y + 71}v34" stroke="#d9a441" stroke-width="5"/>`;
  // Joints in perspective, 52 apart at the wall and 150 apart at the foot of the picture. The
  // middle one, `i` 6, runs straight down at 320.
  const joints = Array.from({ length: 13 }, (_, i) => `M${320 + (i - 6) * 52} 700L${320 + (i - 6) * 150} 1136`).join(
    "",
  );
  // The gaps grow from 24 to 126 towards the viewer, so that the slabs seem to lie flat.
  const rows = [724, 760, 812, 884, 984, 1110].map((y) => `M0 ${y}H640`).join("");
  // The view in the window is a nested drawing 640 wide, so `ridge` and `pine` keep their usual
  // coordinates and are shrunk to about 0.71. It also cuts off what sticks out, such as the pine's
  // foot at 600, below its height of 590. The ids in the second argument must match the names the
  // shapes ask for.
  return page(
    `<rect width="640" height="1136" fill="#2b1712"/><g><rect x="92" y="150" width="456" height="420" fill="#d9c79c"/>
    <svg x="92" y="150" width="456" height="420" viewBox="0 0 640 590"><rect width="640" height="590" fill="url(#silkSky)"/><circle cx="450" cy="150" r="46" fill="#c8503a" opacity="0.75"/>
    ${ridge({ seed: 61, foot: 420, height: 290, peaks: 5, spread: 0.11, colour: "#6f8a86", mist: "#e6d8b0", strokes: 0.2 })}${mist(31, 400, 40, "#f3ead0", 0.7)}
    ${ridge({ seed: 67, foot: 560, height: 220, peaks: 4, spread: 0.16, colour: "#3f5f5e", mist: "#dccfa8", strokes: 0.35 })}${pine({ x: 130, y: 600, height: 250, seed: 33, lean: 0.4 })}</svg>
    <path d="M244 150V570M396 150V570" stroke="#3a1d12" stroke-width="8"/><rect x="92" y="150" width="456" height="420" fill="none" stroke="#3a1d12" stroke-width="14"/><rect x="99" y="157" width="442" height="406" fill="none" stroke="#d9a441" stroke-width="2"/></g>
    <rect y="570" width="640" height="130" fill="url(#dado)"/><rect y="570" width="640" height="5" fill="#d9a441" opacity="0.7"/>
    <rect width="640" height="120" fill="url(#beam)"/><path d="M0 120H640M0 92H640" stroke="#d9a441" stroke-width="3"/>${Array.from({ length: 14 }, (_, i) => `<path d="M${i * 48 - 6} 106q12 -16 24 0t24 0" fill="none" stroke="#e0b45c" stroke-width="2.400" opacity="0.7"/>`).join("")}
    ${pillar(28, 46)}${pillar(566, 46)}
    <rect y="700" width="640" height="436" fill="url(#floor)"/><path d="${joints}${rows}" stroke="#0e0a09" stroke-width="2" opacity="0.45"/><path d="M216 700H424L560 1136H80Z" fill="url(#carpet)"/><path d="M224 700L96 1136M416 700L544 1136" stroke="#e0b45c" stroke-width="4" opacity="0.8"/>
    <ellipse cx="320" cy="860" rx="330" ry="120" fill="url(#pool)"/>${lamp(130, 120)}${lamp(510, 120)}`,
    linear(
      "pillar",
      [
        [0, "#4a120c"],
        [0.3, "#b53a26"],
        [0.6, "#8f2416"],
        [1, "#38100a"],
      ],
      0,
    ) +
      linear("beam", [
        [0, "#16262b"],
        [1, "#2f5550"],
      ]) +
      linear("dado", [
        [0, "#4a2418"],
        [1, "#24110c"],
      ]) +
      linear("floor", [
        [0, "#6a5a4e"],
        [1, "#241d1b"],
      ]) +
      linear("carpet", [
        [0, "#7a1d14"],
        [1, "#a8301f"],
      ]) +
      linear("silkSky", [
        [0, "#cdbd90"],
        [1, "#efe3c0"],
      ]) +
      radial("lamp", [
        [0, "#fff0b0"],
        [0.5, "#f0703a"],
        [1, "#b52c1f"],
      ]) +
      radial("glow", [
        [0, "#ffb060", 0.55],
        [1, "#ff9040", 0],
      ]) +
      radial("pool", [
        [0, "#ffdca0", 0.35],
        [1, "#ffdca0", 0],
      ]),
    0.55,
  );
}

/**
 * Drawn once and shared by two file names, so a change to `city` shows in both.
 */
const hometown = city();

/** By file name; they become JPEG files. */
export const backgrounds: Record<string, string> = {
  background: dawn,
  login_v: hometown,
  chengbaowai_1: hometown,
  create: dusk,
  backgroundAnim1: dusk,
  background3: palace(),
};
