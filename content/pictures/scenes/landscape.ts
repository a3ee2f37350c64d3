// Parts of ink-and-wash landscapes: ridges that sink into mist, pines, roofs, towers, water.
import { linear, moved } from "../style.ts";

/** Always the same numbers for the same seed, so that a picture never changes by itself. */
export function dice(seed: number): () => number {
  // The product of a large seed can pass 32 bits; the `| 0` in the first call wraps it, so seed 0
  // works as well. Results lie from 0 to just under 1, because an unsigned 32-bit number is
  // divided by 2 to the power of 32. Each call moves the state on, so the order and number of
  // calls decide a picture: one extra roll shifts every later one.
  let state = seed * 2654435761;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

/**
 * One decimal keeps the paths short and is fine enough for pictures of this size.
 */
const n = (value: number): string => value.toFixed(1);

export interface Ridge {
  /**
   * Also goes into the ids of the gradients and the clip path, so ridges that share a picture need
   * different seeds.
   */
  seed: number;
  /** Foot of the mountains, and the height of the highest peak above it. */
  foot: number;
  height: number;
  /**
   * At least 1: with 0 there is no hill that could be made the tallest, and raising it would
   * throw.
   */
  peaks: number;
  /** Peak width as a share of the picture's; small ones stand like needles. */
  spread: number;
  colour: string;
  /**
   * The gradient ends in this colour at opacity 0; with `opaque` it is also the flat backing of
   * the whole outline.
   */
  mist: string;
  /** How much of the foot drowns in mist. */
  fade?: number;
  /** Strength of the brush strokes that model the slopes. */
  strokes?: number;
  width?: number;
  /** Makes both ends meet, so that the strip can be repeated. */
  loop?: boolean;
  /** Hides what is behind it, such as the sun. */
  opaque?: boolean;
}

/** One chain of mountains. */
export function ridge({
  seed,
  foot,
  height,
  peaks,
  spread,
  colour,
  mist,
  fade = 0.75,
  strokes = 0.3,
  width = 640,
  loop = false,
  opaque = false,
}: Ridge): string {
  const roll = dice(seed);
  // Each hill stays in the middle 70 percent of its own slot, so hills keep their order and don't
  // pile up. With 6 peaks on a width of 640, the first one lands between x 16 and 91. Heights
  // start at 45 percent of `height`, and widths vary by 30 percent either way.
  const hills = Array.from({ length: peaks }, (_, i) => ({
    x: ((i + 0.15 + roll() * 0.7) / peaks) * width,
    high: height * (0.45 + roll() * 0.55),
    wide: width * spread * (0.7 + roll() * 0.6),
    lean: (roll() - 0.5) * 0.5,
  }));
  // The rolled heights stay below the full height, so one hill is raised to it. The index is in
  // range because a roll is always less than 1.
  const tallest = hills[Math.floor(roll() * peaks)]!;
  tallest.high = height;
  // Small waves that roughen the skyline, from 3 percent of the height down to 0.75. Together they
  // add less than 9 percent, so a summit can end slightly above `height`.
  const waves = Array.from({ length: 6 }, (_, i) => ({
    f: (i + 2) * 3,
    a: height * (0.03 / (i * 0.6 + 1)),
    p: roll() * 7,
  }));
  // Height of the skyline at x as a y coordinate, without the jitter of the outline. The brush
  // strokes use it too, so they follow the same slopes.
  const at = (x: number): number => {
    let up = 0;
    for (const hill of hills) {
      // For a loop every hill also counts one width to the left and to the right, so a slope cut
      // off at one end goes on at the other.
      for (const shift of loop ? [-width, 0, width] : [0]) {
        const far = (x - hill.x - shift) / hill.wide;
        // The lean makes one flank steeper: at 0.2 the right side falls off as if it were 1.2
        // times as far away, the left side as if 0.8 times.
        const side = far * (1 + hill.lean * Math.sign(far));
        // The highest hill wins instead of the sum, so overlapping hills don't grow beyond their
        // own height. `Math.abs` is needed because a negative number to the power of 1.7 is NaN.
        // One hill width from the summit, about 37 percent of the height is left.
        up = Math.max(up, hill.high * Math.exp(-(Math.abs(side) ** 1.7)));
      }
    }
    // The frequencies are whole numbers, so the waves have the same value at x 0 and at the full
    // width, which a loop relies on.
    for (const { f, a, p } of waves) up += a * Math.sin((x / width) * 2 * Math.PI * f + p);
    // y grows downwards, hence the subtraction. The floor of 5 percent keeps the skyline above the
    // foot, so the brush strokes below have a positive length.
    return foot - Math.max(up, height * 0.05);
  };
  const points: string[] = [];
  for (let x = 0; x <= width; x += 4) points.push(`${x} ${n(at(x) + (loop && x === width ? 0 : (roll() - 0.5) * 3))}`);
  const outline = `M0 ${foot + 60}L${points.join("L")}L${width} ${foot + 60}Z`;
  const brush: string[] = [];
  // Nothing rolls after this block, so switching the strokes off leaves the outline as it was.
  if (strokes > 0) {
    for (let i = 0; i < width / 5; i++) {
      const x = roll() * width;
      const top = at(x);
      // Slope measured over 12 units. Above 0 the ground falls to the right, and the stroke leans
      // right with it; otherwise it leans left.
      const slope = (at(x + 6) - at(x - 6)) / 12;
      // A stroke starts in the upper 35 percent of the slope and is at most 60 percent long, so it
      // ends above the foot.
      const length = (foot - top) * (0.2 + roll() * 0.4);
      const start = top + (foot - top) * roll() * 0.35;
      const lean = slope > 0 ? 0.35 : -0.35;
      brush.push(
        `M${n(x)} ${n(start)}q${n(lean * length * 0.2)} ${n(length * 0.5)} ${n(lean * length * (0.6 + roll() * 0.5))} ${n(length)}`,
      );
    }
  }
  const id = `r${seed}`;
  // The outline serves as fill and as clip path, which cuts off strokes that stick out over the
  // jittered edge. Odd strokes are drawn broad and even ones thin. With a `fade` of 0.75 the
  // colour holds at 0.92 or more for the first quarter of the gradient and then thins out to
  // nothing.
  return `<defs>${linear(id, [
    [0, colour, 1],
    [1 - fade, colour, 0.92],
    [1, mist, 0],
  ])}<clipPath id="c${id}"><path d="${outline}"/></clipPath>
    ${linear(`s${id}`, [
      [0, "#000", 0.55],
      [0.7, "#000", 0],
    ])}</defs>
    ${opaque ? `<path d="${outline}" fill="${mist}"/>` : ""}<path d="${outline}" fill="url(#${id})"/>
    <g clip-path="url(#c${id})" fill="none" stroke="url(#s${id})" stroke-linecap="round" opacity="${strokes}"><path d="${brush.filter((_, i) => i % 2).join("")}" stroke-width="3"/><path d="${brush.filter((_, i) => i % 2 === 0).join("")}" stroke-width="1.2"/></g>`;
}

/** Drifting mist: soft flat clouds around a height. */
export function mist(
  seed: number,
  y: number,
  spread: number,
  colour: string,
  opacity: number,
  count = 9,
  width = 640,
): string {
  const roll = dice(seed);
  // The height is part of the id, so one seed can serve several layers of mist at different
  // heights.
  const id = `fog${seed}-${Math.round(y)}`;
  // Only what is seen: a filter costs by its area.
  const [reach, high] = [70, spread + 110];
  // Beyond the spread there are 55 units above and below: enough for half a cloud, at most 24,
  // plus three times the vertical blur of 9.
  const region = `filterUnits="userSpaceOnUse" x="${-reach}" y="${n(y - high / 2)}" width="${width + 2 * reach}" height="${high}"`;
  return `<filter id="${id}" ${region}><feGaussianBlur stdDeviation="22 9"/></filter><g fill="${colour}" filter="url(#${id})">${Array.from(
    { length: count },
    () => {
      const wide = 90 + roll() * 170;
      return `<ellipse cx="${n(roll() * width)}" cy="${n(y + (roll() - 0.5) * spread)}" rx="${n(wide)}" ry="${n(8 + roll() * 16)}" opacity="${(opacity * (0.5 + roll() * 0.5)).toFixed(2)}"/>`;
    },
  ).join("")}</g>`;
}

/** A flat pad of pine needles: many small fans, dark below and lit above. */
function needles(roll: () => number, x: number, y: number, wide: number, dark: string, light: string): string {
  const fans: { y: number; d: string }[] = [];
  const count = Math.max(9, Math.round(wide / 1.6));
  for (let i = 0; i < count; i++) {
    // The sum of two rolls gives -1 to 1 with most values near 0, so the pad is dense in the
    // middle and thin at its ends.
    const u = roll() + roll() - 1;
    const px = x + u * wide;
    // Fans rise up to 30 percent of `wide` in the middle and not at all at the ends, which makes a
    // dome.
    const py = y - (1 - u * u) * wide * 0.3 * roll();
    const size = wide * 0.12 + 3;
    let d = "";
    for (let k = 0; k <= 8; k++) {
      // Nine needles from 1.04 to 1.96 times pi: the sine is negative there, so they all point
      // upwards, the outer ones almost flat.
      const angle = Math.PI * (1.04 + (k / 8) * 0.92);
      d += `M${n(px)} ${n(py)}l${n(Math.cos(angle) * size * 1.25)} ${n(Math.sin(angle) * size)}`;
    }
    fans.push({ y: py, d });
  }
  // Highest fans first, so that the cut at 55 percent parts the lit top from the dark underside.
  // Of 36 fans, 19 become light and 17 dark.
  fans.sort((one, other) => one.y - other.y);
  const middle = Math.floor(count * 0.55);
  const pad = `M${n(x - wide)} ${n(y)}Q${n(x - wide * 0.7)} ${n(y - wide * 0.3)} ${n(x)} ${n(y - wide * 0.34)}T${n(x + wide)} ${n(y)}Q${n(x)} ${n(y + wide * 0.12)} ${n(x - wide)} ${n(y)}Z`;
  // The light fans come last and lie over the dark ones. Stroke width and round ends are inherited
  // from the group that `pine` writes.
  return `<path d="${pad}" fill="${dark}"/><path d="${fans
    .slice(middle)
    .map((fan) => fan.d)
    .join("")}" stroke="${dark}"/><path d="${fans
    .slice(0, middle)
    .map((fan) => fan.d)
    .join("")}" stroke="${light}"/>`;
}

export interface Pine {
  x: number;
  y: number;
  height: number;
  seed: number;
  dark?: string;
  light?: string;
  /** 1 leans right, -1 left. */
  lean?: number;
}

/** An old pine: a bent trunk with needles in flat tiers. */
export function pine({ x, y, height, seed, dark = "#16231f", light = "#34503f", lean = 1 }: Pine): string {
  const roll = dice(seed);
  // Sideways position of the trunk, with t from 0 at the foot to 1 at the top. The sine adds the
  // bend; at the top the trunk stands about 26 percent of its height beside its foot.
  const bend = (t: number): number => x + lean * height * (0.34 * t + 0.11 * Math.sin(t * 5.5));
  const steps = Array.from({ length: 11 }, (_, i) => i / 10);
  const side = (sign: number): string[] =>
    steps.map((t) => `${n(bend(t) + sign * height * 0.032 * (1.25 - t))} ${n(y - height * t)}`);
  // Up the left side and down the right: without the `reverse` the outline would cross itself. The
  // trunk tapers from 4 percent of the height on each side of its middle to 0.8.
  const trunk = `M${side(-1).join("L")}L${side(1).reverse().join("L")}Z`;
  const tiers: string[] = [];
  const boughs: string[] = [];
  for (let i = 0; i < 8; i++) {
    const t = 0.44 + i * 0.076;
    // Boughs alternate between left and right and get shorter upwards, from 30 to 9 percent of the
    // height before the roll changes them by up to a fifth.
    const out = (i % 2 ? 1 : -1) * height * (0.3 - i * 0.03) * (0.8 + roll() * 0.4);
    const [fromX, fromY] = [bend(t), y - height * t];
    boughs.push(`M${n(fromX)} ${n(fromY)}q${n(out * 0.4)} ${n(height * 0.03)} ${n(out)} ${n(-height * 0.03)}`);
    tiers.push(needles(roll, fromX + out, fromY - height * 0.02, height * (0.19 - i * 0.011), dark, light));
  }
  tiers.push(needles(roll, bend(1.02), y - height * 1.02, height * 0.13, dark, light));
  return `<g stroke-linecap="round" stroke-width="${n(Math.max(0.8, height / 190))}" fill="none"><path d="${trunk}" fill="${dark}"/><path d="${boughs.join("")}" stroke="${dark}" stroke-width="${n(height / 50)}"/>${tiers.join("")}</g>`;
}

export interface Roof {
  tiles: string;
  shade: string;
  trim: string;
  wall: string;
  pillar: string;
}

export const palaceRoof: Roof = {
  tiles: "#3d5a58",
  shade: "#1b2c2e",
  trim: "#e0b45c",
  wall: "#6b2a1c",
  pillar: "#a33a26",
};
const duskRoof: Roof = {
  tiles: "#2c3c42",
  shade: "#141d22",
  trim: "#a98a52",
  wall: "#3d2420",
  pillar: "#6b2f24",
};

/** A roof with rising eaves. (x, y) is the middle of its lower edge. */
export function roof(x: number, y: number, w: number, h: number, look: Roof): string {
  const [e, t] = [w / 2, w * 0.3];
  const lift = h * 0.34;
  const shape = `M${n(x - e)} ${n(y - lift)}Q${n(x - e * 0.8)} ${n(y + h * 0.04)} ${n(x - e * 0.55)} ${n(y)}H${n(x + e * 0.55)}Q${n(x + e * 0.8)} ${n(y + h * 0.04)} ${n(x + e)} ${n(y - lift)}Q${n(x + t * 1.25)} ${n(y - h * 0.45)} ${n(x + t)} ${n(y - h)}H${n(x - t)}Q${n(x - t * 1.25)} ${n(y - h * 0.45)} ${n(x - e)} ${n(y - lift)}Z`;
  const rows = Math.max(5, Math.round(w / 9));
  const tiles = Array.from({ length: rows }, (_, i) => {
    const u = (i + 0.5) / rows - 0.5;
    // Tile lines fan out from the ridge to 85 percent of the eaves. Beyond 0.32 from the middle
    // their lower ends rise, to follow the lifted corners.
    return `M${n(x + u * t * 2)} ${n(y - h)}Q${n(x + u * t * 2.3)} ${n(y - h * 0.4)} ${n(x + u * e * 1.7)} ${n(y - Math.max(0, Math.abs(u) - 0.32) * lift * 4)}`;
  }).join("");
  const id = `t${Math.round(x)}${Math.round(y)}`;
  return `<defs>${linear(id, [
    [0, look.tiles],
    [1, look.shade],
  ])}</defs><path d="${shape}" fill="url(#${id})"/>
    <path d="${tiles}" fill="none" stroke="${look.shade}" stroke-width="${n(w / rows / 4)}" opacity="0.75"/>
    <path d="M${n(x - e)} ${n(y - lift)}Q${n(x - e * 0.8)} ${n(y + h * 0.04)} ${n(x - e * 0.55)} ${n(y)}H${n(x + e * 0.55)}Q${n(x + e * 0.8)} ${n(y + h * 0.04)} ${n(x + e)} ${n(y - lift)}" fill="none" stroke="${look.trim}" stroke-width="${n(Math.max(1, h / 18))}" stroke-linecap="round"/>
    <path d="M${n(x - t - h * 0.08)} ${n(y - h * 1.14)}Q${n(x - t * 0.9)} ${n(y - h * 0.98)} ${n(x)} ${n(y - h * 1.01)}Q${n(x + t * 0.9)} ${n(y - h * 0.98)} ${n(x + t + h * 0.08)} ${n(y - h * 1.14)}" fill="none" stroke="${look.trim}" stroke-width="${n(Math.max(1.4, h / 12))}" stroke-linecap="round"/>`;
}

/** A storey between roofs: red pillars before lit windows. */
export function storey(x: number, y: number, w: number, h: number, look: Roof, lit = 0.6): string {
  // `| 1` makes the number odd, so that a window and not a pillar stands in the middle: a width of
  // 140 gives 4, which becomes 5.
  const bays = Math.max(3, Math.round(w / 34) | 1);
  const step = w / bays;
  let body = `<rect x="${n(x - w / 2)}" y="${n(y - h)}" width="${n(w)}" height="${n(h)}" fill="${look.wall}"/><rect x="${n(x - w / 2)}" y="${n(y - h)}" width="${n(w)}" height="${n(h * 0.3)}" fill="#000" opacity="0.45"/>`;
  for (let i = 0; i < bays; i++) {
    const left = x - w / 2 + i * step;
    body += `<rect x="${n(left + step * 0.2)}" y="${n(y - h * 0.68)}" width="${n(step * 0.6)}" height="${n(h * 0.5)}" fill="#ffca6a" opacity="${lit}"/><path d="M${n(left + step * 0.4)} ${n(y - h * 0.68)}v${n(h * 0.5)}M${n(left + step * 0.6)} ${n(y - h * 0.68)}v${n(h * 0.5)}M${n(left + step * 0.2)} ${n(y - h * 0.43)}h${n(step * 0.6)}" stroke="${look.wall}" stroke-width="${n(Math.max(0.6, step / 22))}"/>`;
  }
  // One pillar more than there are bays, so both ends get one. They are drawn after the windows
  // and before the trim that covers their feet.
  for (let i = 0; i <= bays; i++) {
    body += `<rect x="${n(x - w / 2 + i * step - step * 0.06)}" y="${n(y - h)}" width="${n(step * 0.12)}" height="${n(h)}" fill="${look.pillar}"/>`;
  }
  return `${body}<rect x="${n(x - w / 2 - 3)}" y="${n(y - h * 0.12)}" width="${n(w + 6)}" height="${n(h * 0.12)}" fill="${look.trim}" opacity="0.8"/>`;
}

/** A tower of several roofs that get smaller towards the top. */
export function pagoda(x: number, y: number, w: number, tiers: number, look: Roof = duskRoof, lit = 0.5): string {
  const parts: string[] = [];
  let [wide, foot] = [w, y];
  for (let i = 0; i < tiers; i++) {
    // Everything scales with the current width. At 100 the storey is 34 high, the roof's edge
    // hangs 5 below its top, and the next storey starts 17 above it, 2 below the ridge, so no gap
    // shows.
    const high = wide * 0.34;
    parts.push(storey(x, foot, wide * 0.62, high, look, lit));
    foot -= high;
    parts.push(roof(x, foot + wide * 0.05, wide, wide * 0.24, look));
    foot -= wide * 0.17;
    wide *= 0.82;
  }
  // The spire is sized by the full width `w`, not by the shrunken top storey.
  parts.push(
    `<path d="M${n(x)} ${n(foot)}v${n(-w * 0.28)}" stroke="${look.trim}" stroke-width="${n(w / 40)}"/><circle cx="${n(x)}" cy="${n(foot - w * 0.16)}" r="${n(w / 26)}" fill="${look.trim}"/>`,
  );
  return parts.join("");
}

/** A long flag on a pole, with a character on it. */
export function banner(x: number, y: number, height: number, colour: string, character = "", wave = 1): string {
  // A negative `wave` makes the width negative and lets the flag blow to the left; that is why
  // stroke width and font size take `Math.abs(w)`.
  const [w, h] = [height * 0.2 * wave, height * 0.56];
  const top = y - height * 0.96;
  return `<path d="M${n(x)} ${n(y)}V${n(y - height)}" stroke="#2a1710" stroke-width="${n(height / 46)}"/><circle cx="${n(x)}" cy="${n(y - height)}" r="${n(height / 44)}" fill="#e0b45c"/>
    <path d="M${n(x)} ${n(top)}q${n(w * 0.5)} ${n(height * 0.035)} ${n(w)} 0v${n(h * 0.9)}l${n(-w * 0.2)} ${n(h * 0.14)}l${n(-w * 0.3)} ${n(-h * 0.1)}l${n(-w * 0.25)} ${n(h * 0.1)}l${n(-w * 0.25)} ${n(-h * 0.12)}Z" fill="${colour}"/>
    <path d="M${n(x + w * 0.1)} ${n(top + h * 0.07)}q${n(w * 0.4)} ${n(height * 0.03)} ${n(w * 0.8)} 0v${n(h * 0.78)}" fill="none" stroke="#ffd98a" stroke-width="${n(height / 160)}" opacity="0.7"/>
    <path d="M${n(x + w * 0.55)} ${n(top + h * 0.03)}v${n(h * 0.9)}" stroke="#000" stroke-width="${n(Math.abs(w) * 0.2)}" opacity="0.12"/>
    ${character ? `<text x="${n(x + w / 2)}" y="${n(top + h * 0.52)}" text-anchor="middle" font-family="Ma Shan Zheng" font-size="${n(Math.abs(w) * 0.82)}" fill="#ffe9b8">${character}</text>` : ""}`;
}

/** Birds far away. */
export function birds(seed: number, x: number, y: number, count: number, colour: string, size = 9): string {
  const roll = dice(seed);
  return `<path d="${Array.from({ length: count }, () => {
    const s = size * (0.6 + roll() * 0.6);
    return `M${n(x + roll() * 120)} ${n(y + roll() * 50)}q${n(s * 0.5)} ${n(-s * 0.5)} ${n(s)} 0q${n(s * 0.5)} ${n(-s * 0.5)} ${n(s)} 0`;
  }).join("")}" fill="none" stroke="${colour}" stroke-width="1.6" stroke-linecap="round"/>`;
}

/** Light that lies on water in broken lines. */
export function ripples(
  seed: number,
  top: number,
  bottom: number,
  colour: string,
  count: number,
  width = 640,
  middle = width / 2,
  narrow = 0.5,
): string {
  const roll = dice(seed);
  // The power of 1.4 gathers the lines towards `top`, the far side of the water. Nearer ones get
  // thicker, and can get longer: up to 80 units at the bottom against 10 at the top.
  return `<g fill="${colour}">${Array.from({ length: count }, () => {
    const depth = roll() ** 1.4;
    const y = top + (bottom - top) * depth;
    const wide = 10 + depth * 70 * roll();
    const x = middle + (roll() + roll() - 1) * width * narrow;
    return `<rect x="${n(x - wide / 2)}" y="${n(y)}" width="${n(wide)}" height="${n(0.8 + depth * 2)}" rx="1" opacity="${(0.15 + roll() * 0.5).toFixed(2)}"/>`;
  }).join("")}</g>`;
}

/** What landscapes need: clouds, and the tooth of the paper in tiles, since noise takes long to draw. */
export const landscapeDefs = `<filter id="grain" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.7 0.55" numOctaves="2" seed="3" stitchTiles="stitch"/><feColorMatrix values="0 0 0 0 0.25  0 0 0 0 0.17  0 0 0 0 0.1  0 0 0 0.5 -0.12"/></filter>
  <pattern id="tooth" patternUnits="userSpaceOnUse" width="160" height="142"><rect width="160" height="142" filter="url(#grain)"/></pattern>
  <filter id="wash" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.006 0.016" numOctaves="4" seed="8"/><feColorMatrix values="0 0 0 0 1  0 0 0 0 0.96  0 0 0 0 0.88  0 0 0 1.600 -0.62"/></filter>`;

/**
 * Paints with the pattern `tooth`, so the picture must contain `landscapeDefs`.
 */
export const paperTooth = (w = 640, h = 1136, opacity = 0.35): string =>
  `<rect width="${w}" height="${h}" fill="url(#tooth)" fill-opacity="${opacity}"/>`;
/**
 * Needs `landscapeDefs` as well. The filter makes its own noise and ignores the rectangle's
 * colour; the rectangle only sets the area.
 */
export const cloudWash = (y: number, h: number, opacity: number, w = 640): string =>
  moved(0, y, `<rect width="${w}" height="${h}" filter="url(#wash)" opacity="${opacity}"/>`);
