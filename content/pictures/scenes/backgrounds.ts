// The large pictures behind everything: 640 x 1136, opaque.
import { linear, radial, svg } from "../style.ts";
import {
  banner,
  birds,
  cloudWash,
  dice,
  duskRoof,
  landscapeDefs,
  mist,
  n,
  pagoda,
  palaceRoof,
  paperTooth,
  pine,
  type Roof,
  ridge,
  ripples,
  roof,
  storey,
} from "./landscape.ts";

const page = (body: string, defs = "", edge = 0.5): string =>
  svg(
    640,
    1136,
    `${body}${paperTooth()}<rect width="640" height="1136" fill="url(#edge)"/>`,
    `${landscapeDefs}${defs}${radial(
      "edge",
      [
        [0.6, "#1a1210", 0],
        [1, "#1a1210", edge],
      ],
      "50%,45%",
      "75%",
    )}`,
  );

const sky = (...colours: string[]): string =>
  `<rect width="640" height="1136" fill="url(#sky)"/>`.concat(
    `<defs>${linear(
      "sky",
      colours.map((colour, i) => [i / (colours.length - 1), colour]),
    )}</defs>`,
  );

const sun = (x: number, y: number, r: number, colour = "#ffe6a8", halo = "#ffdf9a"): string =>
  `<defs>${radial("halo", [
    [0, halo, 0.95],
    [0.3, halo, 0.5],
    [1, halo, 0],
  ])}${radial("sun", [
    [0, "#fffbe8"],
    [0.8, colour],
    [1, halo],
  ])}</defs><circle cx="${x}" cy="${y}" r="${r * 4}" fill="url(#halo)"/><circle cx="${x}" cy="${y}" r="${r}" fill="url(#sun)"/>`;

/** A hall with one or two roofs. */
function hall(x: number, y: number, wide: number, look: Roof, floors = 1, lit = 0.75): string {
  let [body, foot, w] = ["", y, wide];
  for (let i = 0; i < floors; i++) {
    body += storey(x, foot, w * 0.7, w * 0.17, look, lit) + roof(x, foot - w * 0.15, w, w * 0.18, look);
    foot -= w * 0.3;
    w *= 0.76;
  }
  return body;
}

/** A city gate: a wall of brick with battlements, and a tower of two roofs. */
function cityGate(x: number, y: number, name: string): string {
  const top = y - 190;
  const merlons = Array.from({ length: 40 }, (_, i) => `M${i * 17 - 10} ${top}v-13h10v13Z`).join("");
  const bricks = Array.from({ length: 12 }, (_, i) => {
    const row = top + 16 + i * 15;
    return `M0 ${row}H640${Array.from({ length: 20 }, (_, k) => `M${k * 33 + (i % 2) * 16} ${row}v15`).join("")}`;
  }).join("");
  const arch = (r: number, fill: string, more = ""): string =>
    `<path d="M${x - r} ${y}V${y - 84}A${r} ${r} 0 0 1 ${x + r} ${y - 84}V${y}Z" fill="${fill}" ${more}/>`;
  const studs = [0, 1, 2, 3, 4].flatMap((row) =>
    [-34, -22, -10, 10, 22, 34].map((column) => `<circle cx="${x + column}" cy="${y - 20 - row * 17}" r="2.4"/>`),
  );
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
  const roll = dice(31);
  const rows = [
    { y: 560, size: 74, count: 7, fog: 0.5 },
    { y: 640, size: 98, count: 6, fog: 0.55 },
    { y: 735, size: 130, count: 5, fog: 0.6 },
    { y: 850, size: 176, count: 4, fog: 0.65 },
  ];
  const houses = rows
    .map(({ y, size, count, fog }, row) => {
      const halls = Array.from({ length: count }, (_, i) => ({
        x: ((i + 0.5) / count) * 680 - 20 + (roll() - 0.5) * size * 0.5,
        y: y + (roll() - 0.5) * size * 0.35,
        w: size * (0.85 + roll() * 0.4),
      })).sort((one, other) => one.y - other.y);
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
      return `${halls.map((h) => hall(h.x, h.y, h.w, palaceRoof, roll() > 0.62 ? 2 : 1)).join("")}${trees.join("")}${mist(row + 60, y + size * 0.18, 26, "#f4f1e2", fog, 7)}`;
    })
    .join("");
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

interface Field {
  heaven: string[];
  light: [x: number, y: number, r: number, colour: string, halo: string];
  far: [colour: string, mist: string];
  near: [colour: string, mist: string];
  ground: [far: string, near: string, speck: string, tuft: string];
  seed: number;
  fog: string;
  /** What stands at the far edge of the field, and what frames it in front. */
  behind?: string;
  front?: string;
}

/** A battlefield: the ground fills two thirds and stays quiet, because figures fight on it. */
function field({ heaven, light, far, near, ground, seed, fog, behind = "", front = "" }: Field): string {
  const roll = dice(seed * 7);
  const edge = 380;
  const specks = Array.from({ length: 170 }, () => {
    const depth = roll() ** 1.5;
    const size = 1.5 + depth * 7;
    return `<ellipse cx="${n(roll() * 640)}" cy="${n(edge + 20 + depth * 740)}" rx="${n(size * 1.7)}" ry="${n(size * 0.5)}" opacity="${(0.12 + roll() * 0.25).toFixed(2)}"/>`;
  }).join("");
  const tufts = Array.from({ length: 130 }, () => {
    const depth = roll() ** 1.3;
    const [x, y, size] = [roll() * 640, edge + 14 + depth * 740, 4 + depth * 20];
    return Array.from(
      { length: 5 },
      (_, k) =>
        `M${n(x + (k - 2) * size * 0.12)} ${n(y)}q${n((k - 2) * size * 0.08)} ${n(-size * 0.5)} ${n((k - 2) * size * 0.3)} ${n(-size * (0.6 + roll() * 0.4))}`,
    ).join("");
  });
  return page(
    `${sky(...heaven)}${cloudWash(0, 380, 0.5)}${sun(...light)}
    ${ridge({ seed, foot: 370, height: 220, peaks: 5, spread: 0.12, colour: far[0], mist: far[1], strokes: 0.15 })}${mist(seed, 335, 40, fog, 0.6)}
    ${ridge({ seed: seed + 50, foot: 420, height: 120, peaks: 4, spread: 0.2, colour: near[0], mist: near[1], strokes: 0.3, fade: 0.6 })}
    <path d="M0 ${edge + 8}Q180 ${edge - 14} 340 ${edge + 4}T640 ${edge}V1136H0Z" fill="url(#earth)"/>
    <g transform="translate(0 ${edge})"><rect width="640" height="760" filter="url(#soil)" opacity="0.5"/></g>
    ${behind}${mist(seed + 3, edge + 6, 24, fog, 0.6, 10)}
    <g fill="${ground[2]}">${specks}</g><path d="${tufts.join("")}" fill="none" stroke="${ground[3]}" stroke-width="1.6" stroke-linecap="round" opacity="0.55"/>
    <ellipse cx="320" cy="700" rx="330" ry="240" fill="url(#calm)"/>${front}`,
    linear("earth", [
      [0, ground[0]],
      [1, ground[1]],
    ]) +
      radial("calm", [
        [0, ground[0], 0.45],
        [1, ground[0], 0],
      ]) +
      `<filter id="soil" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.008 0.035" numOctaves="4" seed="${seed}"/><feColorMatrix values="0 0 0 0 0.08  0 0 0 0 0.05  0 0 0 0 0.03  0 0 0 1.8 -0.78"/></filter>`,
  );
}

const tent = (x: number, y: number, s: number, colour: string): string =>
  `<path d="M${x - s} ${y}L${x - s * 0.7} ${n(y - s * 0.45)}L${x} ${n(y - s)}L${x + s * 0.7} ${n(y - s * 0.45)}L${x + s} ${y}Z" fill="${colour}"/><path d="M${x} ${n(y - s)}L${x + s * 0.7} ${n(y - s * 0.45)}L${x + s} ${y}H${x + s * 0.2}Z" fill="#000" opacity="0.28"/><path d="M${x - s * 0.2} ${y}L${x} ${n(y - s * 0.55)}L${x + s * 0.2} ${y}Z" fill="#1a0e0a"/><path d="M${x - s * 0.72} ${n(y - s * 0.42)}H${x + s * 0.72}" stroke="#e0b45c" stroke-width="1.6"/>`;

const fire = (x: number, y: number, s: number): string =>
  `<circle cx="${x}" cy="${y - s}" r="${s * 4}" fill="url(#blaze)"/><path d="M${x - s} ${y}Q${x - s * 1.2} ${y - s} ${x - s * 0.2} ${n(y - s * 2.6)}Q${x + s * 0.1} ${n(y - s * 1.6)} ${x + s * 0.5} ${n(y - s * 1.9)}Q${x + s * 1.2} ${y - s} ${x + s} ${y}Z" fill="#ff9a2b"/><path d="M${x - s * 0.5} ${y}Q${x - s * 0.5} ${y - s} ${x} ${n(y - s * 1.5)}Q${x + s * 0.6} ${n(y - s * 0.7)} ${x + s * 0.5} ${y}Z" fill="#ffe9a0"/>`;

const blaze = `<defs>${radial("blaze", [
  [0, "#ffb04a", 0.7],
  [1, "#ff7a1a", 0],
])}</defs>`;

/** A war junk with a ribbed sail. */
const ship = (x: number, y: number, s: number, sail: string): string =>
  `<path d="M${x - s} ${n(y - s * 0.2)}Q${x} ${n(y + s * 0.1)} ${x + s} ${n(y - s * 0.28)}L${x + s * 0.75} ${n(y + s * 0.08)}H${x - s * 0.75}Z" fill="#2d1a13"/><path d="M${x} ${y}V${n(y - s * 1.5)}" stroke="#2d1a13" stroke-width="${n(s / 22)}"/>
  <path d="M${n(x - s * 0.55)} ${n(y - s * 0.3)}Q${x - s * 0.2} ${n(y - s * 0.9)} ${n(x - s * 0.42)} ${n(y - s * 1.4)}Q${x + s * 0.1} ${n(y - s * 1.5)} ${n(x + s * 0.5)} ${n(y - s * 1.3)}Q${x + s * 0.68} ${n(y - s * 0.8)} ${n(x + s * 0.5)} ${n(y - s * 0.3)}Z" fill="${sail}"/>
  <path d="${[0.5, 0.72, 0.94, 1.16].map((t) => `M${n(x - s * 0.46)} ${n(y - s * t)}H${n(x + s * 0.56)}`).join("")}" stroke="#3a1d12" stroke-width="${n(s / 40)}" opacity="0.6"/>`;

/** Bamboo stems with their leaves. */
function bamboo(x: number, height: number, seed: number, dark: string, light: string): string {
  const roll = dice(seed);
  const lean = (roll() - 0.5) * 60;
  let leaves = "";
  for (let i = 0; i < 26; i++) {
    const t = 0.25 + roll() * 0.75;
    const [px, py, size] = [x + lean * t * t, 1136 - height * t, 24 + roll() * 26];
    const side = roll() > 0.5 ? 1 : -1;
    leaves += `M${n(px)} ${n(py)}q${n(side * size * 0.6)} ${n(size * 0.02)} ${n(side * size)} ${n(size * 0.5)}q${n(-side * size * 0.7)} ${n(-size * 0.1)} ${n(-side * size)} ${n(-size * 0.5)}Z`;
  }
  const joints = Array.from(
    { length: 12 },
    (_, i) => `M${n(x + lean * (i / 12) ** 2 - 6)} ${n(1136 - (height * i) / 12)}h12`,
  ).join("");
  return `<path d="M${x} 1140Q${x} ${1136 - height / 2} ${n(x + lean)} ${1136 - height}" stroke="${dark}" stroke-width="9" fill="none"/><path d="M${x - 2} 1140Q${x - 2} ${1136 - height / 2} ${n(x + lean - 2)} ${1136 - height}" stroke="${light}" stroke-width="2.400" fill="none" opacity="0.6"/><path d="${joints}" stroke="#0d1a12" stroke-width="1.600"/><path d="${leaves}" fill="${dark}"/>`;
}

const fields: Record<string, Field> = {
  // Green hills in the morning.
  battle1: {
    heaven: ["#4d8391", "#a9c9bd", "#f2e2b8", "#dfe0b8"],
    light: [500, 120, 34, "#fff1c8", "#ffefc4"],
    far: ["#7ba39a", "#f0e6c4"],
    near: ["#4d7a5e", "#cdd0a0"],
    ground: ["#a9b077", "#4f6238", "#3a4a2a", "#3d5a2e"],
    seed: 3,
    fog: "#f8f2da",
    front: pine({ x: 630, y: 1150, height: 260, seed: 21, lean: -0.5 }),
  },
  // Yellow earth before a border fort.
  battle2: {
    heaven: ["#b3744a", "#e3a868", "#f7d796", "#f0cc90"],
    light: [150, 150, 46, "#fff1c8", "#ffdf9a"],
    far: ["#b98457", "#f5d8a0"],
    near: ["#8f5a38", "#e3b67a"],
    ground: ["#dcb27a", "#8a5a34", "#6b4226", "#8a6a3a"],
    seed: 5,
    fog: "#ffe6b8",
    behind: hall(470, 402, 150, duskRoof, 2, 0.4) + banner(380, 412, 90, "#8f1d16") + banner(560, 412, 90, "#8f1d16"),
  },
  // The bank of the great river, with the fleet behind.
  battle3: {
    heaven: ["#3a2a3f", "#8a4a44", "#e88a4a", "#f7b866"],
    light: [330, 260, 50, "#ffdf9a", "#ffb04a"],
    far: ["#6b4a58", "#f0a866"],
    near: ["#4a3340", "#d98a54"],
    ground: ["#9a7a62", "#3f2f2a", "#2a1d1a", "#4a4030"],
    seed: 9,
    fog: "#ffcf9a",
    behind: `<path d="M0 372H640V440Q420 452 300 436T0 446Z" fill="#7a4a48"/>${ripples(6, 376, 436, "#ffcf8a", 50, 640, 330, 0.4)}${ship(120, 412, 54, "#a3402c")}${ship(300, 398, 36, "#8a3a2c")}${ship(520, 416, 62, "#b0492f")}`,
  },
  // A frozen pass in the north.
  battle4: {
    heaven: ["#49637a", "#8fa9ba", "#dde6ea", "#e9eef0"],
    light: [470, 140, 30, "#ffffff", "#eaf4fa"],
    far: ["#8aa3b4", "#f2f6f8"],
    near: ["#5a7488", "#dfe8ee"],
    ground: ["#e9eff2", "#93a9b8", "#7a92a3", "#8a9aa2"],
    seed: 12,
    fog: "#ffffff",
    front: pine({ x: 20, y: 1150, height: 270, seed: 27, lean: 0.5, dark: "#2b3f48", light: "#c9d8e0" }),
  },
  // The drill ground of the palace, for contests.
  battle5: {
    heaven: ["#31495a", "#7d8f92", "#e0bd8a", "#f0d2a0"],
    light: [320, 200, 44, "#ffe6a8", "#ffdf9a"],
    far: ["#6f8a90", "#f0d2a0"],
    near: ["#4a6266", "#c9ab82"],
    ground: ["#b9a584", "#5d4c3c", "#4a3a2e", "#8a7658"],
    seed: 17,
    fog: "#f7e6c4",
    behind: `${hall(320, 412, 330, palaceRoof, 2, 0.9)}${banner(60, 440, 170, "#a32a1c", "武")}${banner(548, 440, 170, "#a32a1c", "武")}`,
  },
  // A camp at night.
  battle6: {
    heaven: ["#0f1a2a", "#1d3044", "#38505c", "#4a5a58"],
    light: [480, 120, 30, "#f4f4e0", "#b9cfd8"],
    far: ["#2b4252", "#4a6468"],
    near: ["#1c2f3a", "#38484a"],
    ground: ["#4f5648", "#191d1c", "#0f1211", "#2c382e"],
    seed: 22,
    fog: "#8aa0a4",
    behind: `${blaze}${tent(110, 410, 60, "#7a4a36")}${tent(250, 398, 44, "#6b4232")}${tent(520, 414, 66, "#84503a")}${fire(190, 428, 9)}${fire(410, 424, 8)}${banner(330, 414, 120, "#7a1d16", "将")}`,
  },
  // A grove of bamboo.
  battle7: {
    heaven: ["#2f5a4a", "#7aa583", "#dbe6b4", "#cfdca0"],
    light: [220, 140, 40, "#ffffe0", "#f4f7c4"],
    far: ["#6b9a7a", "#e0ebb8"],
    near: ["#3d6e50", "#b3c98a"],
    ground: ["#9db077", "#39502f", "#2a3d22", "#3a5a2e"],
    seed: 26,
    fog: "#eef5d0",
    front: [12, 46, 78, 560, 598, 630]
      .map((x, i) => bamboo(x, 1180 - (i % 3) * 90, i + 5, "#24482f", "#9ac27a"))
      .join(""),
  },
};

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
  const lamp = (x: number, y: number): string =>
    `<circle cx="${x}" cy="${y + 34}" r="110" fill="url(#glow)"/><path d="M${x} 0V${y}" stroke="#1a0e0a" stroke-width="3"/><ellipse cx="${x}" cy="${y + 34}" rx="30" ry="32" fill="url(#lamp)" stroke="#5c120c" stroke-width="2"/><path d="M${x - 16} ${y + 8}Q${x - 26} ${y + 34} ${x - 16} ${y + 60}M${x} ${y + 2}V${y + 66}M${x + 16} ${y + 8}Q${x + 26} ${y + 34} ${x + 16} ${y + 60}" fill="none" stroke="#8f1d16" stroke-width="1.600" opacity="0.7"/><rect x="${x - 15}" y="${y - 4}" width="30" height="9" rx="2" fill="#e0b45c"/><rect x="${x - 15}" y="${y + 63}" width="30" height="8" rx="2" fill="#e0b45c"/><path d="M${x} ${y + 71}v34" stroke="#d9a441" stroke-width="5"/>`;
  const joints = Array.from({ length: 13 }, (_, i) => `M${320 + (i - 6) * 52} 700L${320 + (i - 6) * 150} 1136`).join(
    "",
  );
  const rows = [724, 760, 812, 884, 984, 1110].map((y) => `M0 ${y}H640`).join("");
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

/** By file name; they become JPEG files. */
export const backgrounds: Record<string, string> = {
  background: dawn,
  home: city(),
  create: dusk,
  backgroundAnim1: dusk,
  background3: palace(),
  ...Object.fromEntries(Object.entries(fields).map(([name, look]) => [name, field(look)])),
};
