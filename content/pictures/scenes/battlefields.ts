// Grounds to fight on.
import { linear, radial } from "../style.ts";
import { banner, cloudWash, dice, duskRoof, mist, n, palaceRoof, pine, ridge, ripples } from "./landscape.ts";
import { hall, page, sky, sun } from "./page.ts";

/**
 * What makes one battlefield differ from another. `field` supplies the layout, so an entry holds
 * colours, a seed and extra drawings.
 */
interface Field {
  /**
   * Handed to `sky` one by one in this order. The entries below give four colours each.
   */
  heaven: string[];
  /**
   * Handed to `sun` in this order. The ground starts near 380, so a light whose `y` comes close to
   * that sinks behind the hills.
   */
  light: [x: number, y: number, r: number, colour: string, halo: string];
  far: [colour: string, mist: string];
  near: [colour: string, mist: string];
  /**
   * The first two colour the earth from the far edge to the foot of the screen. The first also
   * returns as the calm patch in the middle.
   */
  ground: [far: string, near: string, speck: string, tuft: string];
  /**
   * Feeds the specks, the tufts, both ridges, the mists and the grain of the soil, so another
   * number changes the whole field and not one part.
   */
  seed: number;
  fog: string;
  /** What stands at the far edge of the field, and what frames it in front. */
  behind?: string;
  /**
   * Both are finished drawings. `behind` is painted before the specks and a band of mist, which
   * veils its feet; `front` is painted last, over everything.
   */
  front?: string;
}

/** A battlefield: the ground fills two thirds and stays quiet, because figures fight on it. */
function field({ heaven, light, far, near, ground, seed, fog, behind = "", front = "" }: Field): string {
  // Specks draw from this generator first and tufts after them, so another number of specks also
  // moves every tuft.
  const roll = dice(seed * 7);
  // Where the ground begins. The ridges, the first mist and the things in `behind` have heights of
  // their own that suit 380, so they must move along with it.
  const edge = 380;
  const specks = Array.from({ length: 170 }, () => {
    // 0 is the far edge and 1 the foot of the screen. The power crowds specks towards the
    // distance: a roll of 0.5 gives a depth of 0.35, a height of about 662 and a size of about 4.
    const depth = roll() ** 1.5;
    const size = 1.5 + depth * 7;
    return `<ellipse cx="${n(roll() * 640)}" cy="${n(edge + 20 + depth * 740)}" rx="${n(size * 1.7)}" ry="${n(size * 0.5)}" opacity="${(0.12 + roll() * 0.25).toFixed(2)}"/>`;
  }).join("");
  const tufts = Array.from({ length: 130 }, () => {
    const depth = roll() ** 1.3;
    // Position and size come from the same depth, so a tuft grows from 4 at the edge to 24 at the
    // bottom and looks nearer.
    const [x, y, size] = [roll() * 640, edge + 14 + depth * 740, 4 + depth * 20];
    // Five blades fan out from `k` 2, which stands upright. At size 20 their feet are 2.4 apart,
    // the outer tips lean 12 to the side, and the heights vary from 12 to 20.
    return Array.from(
      { length: 5 },
      (_, k) =>
        `M${n(x + (k - 2) * size * 0.12)} ${n(y)}q${n((k - 2) * size * 0.08)} ${n(-size * 0.5)} ${n((k - 2) * size * 0.3)} ${n(-size * (0.6 + roll() * 0.4))}`,
    ).join("");
  });
  // The order is the depth of the scene, from sky to `front`. The calm patch comes after specks
  // and tufts to fade them where the figures stand. The soil filter makes noise with streaks wider
  // than high, and its last matrix row turns noise alpha below about 0.43 fully clear, so the dark
  // grain shows only in places.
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

/**
 * `x` and `y` give the middle of the foot, and `s` is both the height and half the width. A tent
 * at 110, 410 with `s` 60 spans 50 to 170 and peaks at 350. The second shape darkens its right
 * side.
 */
const tent = (x: number, y: number, s: number, colour: string): string =>
  `<path d="M${x - s} ${y}L${x - s * 0.7} ${n(y - s * 0.45)}L${x} ${n(y - s)}L${x + s * 0.7} ${n(y - s * 0.45)}L${x + s} ${y}Z" fill="${colour}"/><path d="M${x} ${n(y - s)}L${x + s * 0.7} ${n(y - s * 0.45)}L${x + s} ${y}H${x + s * 0.2}Z" fill="#000" opacity="0.28"/><path d="M${x - s * 0.2} ${y}L${x} ${n(y - s * 0.55)}L${x + s * 0.2} ${y}Z" fill="#1a0e0a"/><path d="M${x - s * 0.72} ${n(y - s * 0.42)}H${x + s * 0.72}" stroke="#e0b45c" stroke-width="1.6"/>`;

/**
 * The flame rises 2.6 times `s` above `y`, so `s` 9 gives about 23. The glow needs the gradient in
 * `blaze`, which must be part of the same picture.
 */
const fire = (x: number, y: number, s: number): string =>
  `<circle cx="${x}" cy="${y - s}" r="${s * 4}" fill="url(#blaze)"/><path d="M${x - s} ${y}Q${x - s * 1.2} ${y - s} ${x - s * 0.2} ${n(y - s * 2.6)}Q${x + s * 0.1} ${n(y - s * 1.6)} ${x + s * 0.5} ${n(y - s * 1.9)}Q${x + s * 1.2} ${y - s} ${x + s} ${y}Z" fill="#ff9a2b"/><path d="M${x - s * 0.5} ${y}Q${x - s * 0.5} ${y - s} ${x} ${n(y - s * 1.5)}Q${x + s * 0.6} ${n(y - s * 0.7)} ${x + s * 0.5} ${y}Z" fill="#ffe9a0"/>`;

/**
 * Kept apart from `fire` so that several fires share one gradient and its id appears once. A
 * `Field` cannot add to the definitions `field` passes to `page`, so this goes into `behind`.
 */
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
    // Leaves start a quarter of the way up, which leaves the lower stem bare.
    const t = 0.25 + roll() * 0.75;
    // The square of `t` follows the bend of the stem drawn below, so leaves grow on it and not
    // beside it. With a `lean` of 20, a leaf halfway up sits 5 to the side. A change to the stem's
    // curve must be made here and in `joints` too.
    const [px, py, size] = [x + lean * t * t, 1136 - height * t, 24 + roll() * 26];
    const side = roll() > 0.5 ? 1 : -1;
    // The second curve goes back by exactly what the first went out, so each leaf closes at the
    // point where it grows.
    leaves += `M${n(px)} ${n(py)}q${n(side * size * 0.6)} ${n(size * 0.02)} ${n(side * size)} ${n(size * 0.5)}q${n(-side * size * 0.7)} ${n(-size * 0.1)} ${n(-side * size)} ${n(-size * 0.5)}Z`;
  }
  const joints = Array.from(
    { length: 12 },
    (_, i) => `M${n(x + lean * (i / 12) ** 2 - 6)} ${n(1136 - (height * i) / 12)}h12`,
  ).join("");
  // The stem starts at 1140, just below the picture. A height of 1180 puts its tip at -44, above
  // the upper edge, while 1000 ends at 136. The leaves come last and cover the joints.
  return `<path d="M${x} 1140Q${x} ${1136 - height / 2} ${n(x + lean)} ${1136 - height}" stroke="${dark}" stroke-width="9" fill="none"/><path d="M${x - 2} 1140Q${x - 2} ${1136 - height / 2} ${n(x + lean - 2)} ${1136 - height}" stroke="${light}" stroke-width="2.400" fill="none" opacity="0.6"/><path d="${joints}" stroke="#0d1a12" stroke-width="1.600"/><path d="${leaves}" fill="${dark}"/>`;
}

/**
 * The keys become the names in `battlefields`. Things in `behind` stand at about 400 to 440, just
 * below the edge of the ground.
 */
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

/** By file name. */
export const battlefields: Record<string, string> = Object.fromEntries(
  Object.entries(fields).map(([name, look]) => [name, field(look)]),
);
