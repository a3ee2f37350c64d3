// Paints with light: whatever overlaps becomes brighter, up to white. For sparks, flames, auras and rays.
import type { Pixels } from "../pictures/pixels.ts";

export type Rgb = readonly [red: number, green: number, blue: number];

export const rgb = (colour: string): Rgb =>
  [1, 3, 5].map((i) => (Number.parseInt(colour.slice(i, i + 2), 16) / 255) ** 1.6) as unknown as Rgb;

const ease = (share: number): number => share * share * (3 - 2 * share);

export class Light {
  readonly width: number;
  readonly height: number;
  readonly #density: number;
  readonly #columns: number;
  readonly #rows: number;
  readonly #light: Float32Array;

  constructor(width: number, height: number, density: number) {
    this.width = width;
    this.height = height;
    this.#density = density;
    this.#columns = Math.round(width * density);
    this.#rows = Math.round(height * density);
    this.#light = new Float32Array(this.#columns * this.#rows * 3);
  }

  /** Adds light to every point of a box; `strength` is asked with the point's place. */
  area(
    left: number,
    top: number,
    right: number,
    bottom: number,
    colour: Rgb,
    strength: (x: number, y: number) => number,
  ): this {
    const density = this.#density;
    const [from, to] = [Math.max(0, Math.floor(left * density)), Math.min(this.#columns, Math.ceil(right * density))];
    const end = Math.min(this.#rows, Math.ceil(bottom * density));
    for (let row = Math.max(0, Math.floor(top * density)); row < end; row++) {
      for (let column = from; column < to; column++) {
        const value = strength((column + 0.5) / density, (row + 0.5) / density);
        if (value <= 0) continue;
        const at = (row * this.#columns + column) * 3;
        this.#light[at]! += colour[0] * value;
        this.#light[at + 1]! += colour[1] * value;
        this.#light[at + 2]! += colour[2] * value;
      }
    }
    return this;
  }

  /** The same with a strength for each of several colours. */
  blend(
    left: number,
    top: number,
    right: number,
    bottom: number,
    colours: Rgb[],
    strengths: (x: number, y: number) => number[] | null,
  ): this {
    // The points come in the same order for each colour, so they are asked for only once.
    const known: (number[] | null)[] = [];
    this.area(left, top, right, bottom, colours[0]!, (x, y) => {
      const here = strengths(x, y);
      known.push(here);
      return here?.[0] ?? 0;
    });
    for (let i = 1; i < colours.length; i++) {
      let at = 0;
      this.area(left, top, right, bottom, colours[i]!, () => known[at++]?.[i] ?? 0);
    }
    return this;
  }

  /** A soft ball; `flat` below 1 makes it lie. */
  glow(x: number, y: number, radius: number, colour: Rgb, strength = 1, flat = 1): this {
    if (radius <= 0 || strength <= 0) return this;
    const high = radius * flat;
    return this.area(x - radius, y - high, x + radius, y + high, colour, (px, py) => {
      const far = ((px - x) / radius) ** 2 + ((py - y) / high) ** 2;
      return far < 1 ? strength * (1 - far) ** 2 : 0;
    });
  }

  /** A line of light that is thickest at `belly` (0 to 1 of its length) and pointed at both ends. */
  ray(x1: number, y1: number, x2: number, y2: number, width: number, colour: Rgb, strength = 1, belly = 0.35): this {
    const [dx, dy] = [x2 - x1, y2 - y1];
    const length = dx * dx + dy * dy;
    if (length === 0 || strength <= 0) return this;
    const box = [
      Math.min(x1, x2) - width,
      Math.min(y1, y2) - width,
      Math.max(x1, x2) + width,
      Math.max(y1, y2) + width,
    ];
    return this.area(box[0]!, box[1]!, box[2]!, box[3]!, colour, (px, py) => {
      const along = ((px - x1) * dx + (py - y1) * dy) / length;
      if (along <= 0 || along >= 1) return 0;
      const half = width * (along < belly ? Math.sqrt(along / belly) : Math.sqrt((1 - along) / (1 - belly)));
      const far = Math.abs((px - x1) * dy - (py - y1) * dx) / Math.sqrt(length);
      return far < half ? strength * (1 - (far / half) ** 2) ** 1.5 : 0;
    });
  }

  /** Part of a ring, from one angle to another (degrees, 0 is right, 90 is down). It fades towards its beginning. */
  arc(
    x: number,
    y: number,
    radius: number,
    width: number,
    colour: Rgb,
    strength = 1,
    from = 0,
    to = 360,
    flat = 1,
  ): this {
    if (strength <= 0 || radius <= 0) return this;
    const whole = to - from >= 360;
    const reach = radius + width;
    return this.area(x - reach, y - reach * flat, x + reach, y + reach * flat, colour, (px, py) => {
      const [dx, dy] = [px - x, (py - y) / flat];
      let share = 1;
      if (!whole) {
        const angle = ((((Math.atan2(dy, dx) * 180) / Math.PI - from) % 360) + 360) % 360;
        if (angle > to - from) return 0;
        share = angle / (to - from);
      }
      // A blade's trail is broad where the blade is and thin where it was.
      const half =
        width * (whole ? 1 : Math.sin(Math.min(1, share * 1.12) * Math.PI * 0.5) * Math.min(1, (1 - share) * 9 + 0.25));
      const far = Math.abs(Math.hypot(dx, dy) - radius);
      return far < half ? strength * ease(1 - far / half) * (whole ? 1 : 0.25 + 0.75 * share) : 0;
    });
  }

  /** As the pixels of a picture; `under` is something solid that the light lies on. */
  pixels(under?: Pixels): Pixels {
    const pixels = new Uint8Array(this.#columns * this.#rows * 4);
    for (let i = 0; i < pixels.length; i += 4) {
      const at = (i / 4) * 3;
      const red = 1 - Math.exp(-this.#light[at]!);
      const green = 1 - Math.exp(-this.#light[at + 1]!);
      const blue = 1 - Math.exp(-this.#light[at + 2]!);
      const alpha = Math.max(red, green, blue);
      if (alpha < 0.012 && !under) continue;
      const behind = 1 - alpha;
      pixels[i] = 255 * red + (under?.pixels[i] ?? 0) * behind;
      pixels[i + 1] = 255 * green + (under?.pixels[i + 1] ?? 0) * behind;
      pixels[i + 2] = 255 * blue + (under?.pixels[i + 2] ?? 0) * behind;
      pixels[i + 3] = 255 * alpha + (under?.pixels[i + 3] ?? 0) * behind;
    }
    return { width: this.#columns, height: this.#rows, pixels };
  }
}

/** Numbers from 0 to 1 that are the same for the same seed. */
export const dice = (seed: number): number => {
  const value = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return value - Math.floor(value);
};

const grain = Float32Array.from({ length: 4096 }, (_, i) => dice(i));

/** Smooth noise from 0 to 1, as clouds and flames have it. */
export function cloud(x: number, y: number, seed = 0): number {
  const cx = Math.floor(x);
  const cy = Math.floor(y);
  const fx = ease(x - cx);
  const fy = ease(y - cy);
  const at = cx * 29 + cy * 151 + Math.floor(seed) * 13;
  const top = grain[at & 4095]! * (1 - fx) + grain[(at + 29) & 4095]! * fx;
  const bottom = grain[(at + 151) & 4095]! * (1 - fx) + grain[(at + 180) & 4095]! * fx;
  return top * (1 - fy) + bottom * fy;
}

export const clouds = (x: number, y: number, seed = 0): number =>
  cloud(x, y, seed) * 0.55 + cloud(x * 2.1, y * 2.1, seed + 9) * 0.3 + cloud(x * 4.3, y * 4.3, seed + 21) * 0.15;
