// Mono signals and what can be done to them. Times are in seconds, pitches in hertz.

export const rate = 44100;

export type Signal = Float32Array<ArrayBuffer>;

export const silence = (seconds: number): Signal => new Float32Array(Math.ceil(seconds * rate));

/** Random numbers from -1 to 1 that are the same at every build. */
export function noiseSource(seed: number): () => number {
  let state = (seed * 2654435761 + 1) >>> 0;
  return () => {
    state ^= state << 13;
    state >>>= 0;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 2147483648 - 1;
  };
}

/** Draws a signal from a function of time. */
export function draw(seconds: number, sample: (time: number, index: number) => number): Signal {
  const signal = silence(seconds);
  for (let i = 0; i < signal.length; i++) signal[i] = sample(i / rate, i);
  return signal;
}

export const noise = (seconds: number, seed = 1): Signal => draw(seconds, noiseSource(seed));

/** One period of a sound: strengths of its overtones, the deepest first. */
export type Wave = Float32Array;

const steps = 4096;

export function wave(overtones: number[]): Wave {
  const table = new Float32Array(steps);
  for (let i = 0; i < steps; i++) {
    overtones.forEach((level, n) => {
      table[i]! += level * Math.sin((2 * Math.PI * (n + 1) * i) / steps + n * 0.5);
    });
  }
  return table;
}

const sine = wave([1]);
/** Bright and full, like a bowed string. */
export const saw: Wave = Float32Array.from({ length: steps }, (_, i) => 1 - (2 * i) / steps);

/** A tone whose pitch may change. */
export function tone(seconds: number, pitch: number | ((time: number) => number), form: Wave = sine): Signal {
  const out = silence(seconds);
  let phase = 0;
  let step = 0;
  for (let i = 0; i < out.length; i++) {
    if (i % 32 === 0) step = ((typeof pitch === "number" ? pitch : pitch(i / rate)) * steps) / rate;
    phase = (phase + step) % steps;
    out[i] = form[Math.floor(phase)]!;
  }
  return out;
}

/** Rises in `attack`, then falls so that after `decay` a third is left. */
export const swell = (signal: Signal, attack: number, decay: number): Signal =>
  signal.map((value, i) => {
    const time = i / rate;
    return value * Math.min(1, time / Math.max(attack, 1e-4)) * Math.exp(-Math.max(0, time - attack) / decay);
  });

export const shaped = (signal: Signal, level: (time: number) => number): Signal =>
  signal.map((value, i) => value * level(i / rate));

/** Lets the last third die away, so that a long note does not break off. */
export const dying = (signal: Signal): Signal =>
  signal.map((value, i) => value * Math.min(1, (3 * (signal.length - i)) / signal.length) ** 1.5);

type Kind = "low" | "high" | "band";

/** A filter of twelve decibels an octave; its corner may move. */
export function filter(
  signal: Signal,
  kind: Kind,
  corner: number | ((time: number) => number),
  sharpness = 0.7,
): Signal {
  const steepness = (hertz: number) => Math.tan((Math.PI * Math.min(hertz, rate * 0.45)) / rate);
  const k = 1 / sharpness;
  const out = new Float32Array(signal.length);
  let [low, band] = [0, 0];
  let g = typeof corner === "number" ? steepness(corner) : 0;
  for (let i = 0; i < out.length; i++) {
    // A moving corner is followed a thousand times a second.
    if (typeof corner !== "number" && i % 44 === 0) g = steepness(corner(i / rate));
    const high = (signal[i]! - (g + k) * band - low) / (1 + g * (g + k));
    const middle = g * high + band;
    band = g * high + middle;
    const bottom = g * middle + low;
    low = g * middle + bottom;
    out[i] = kind === "low" ? bottom : kind === "high" ? high : middle * k;
  }
  return out;
}

/** Adds `part` to `whole`; what goes beyond its ends is lost. */
export function add(whole: Signal, part: Signal, at = 0, level = 1): Signal {
  const start = Math.round(at * rate);
  const end = Math.min(part.length, whole.length - start);
  for (let i = Math.max(0, -start); i < end; i++) whole[start + i]! += part[i]! * level;
  return whole;
}

/** Several signals at once: [signal, start, level]. */
export function mix(...parts: [signal: Signal, at?: number, level?: number][]): Signal {
  const length = Math.max(...parts.map(([signal, at = 0]) => signal.length / rate + at));
  const whole = silence(length);
  for (const [signal, at, level] of parts) add(whole, signal, at, level);
  return whole;
}

/** Soft clipping: warms, and never goes beyond 1. */
export const saturate = (signal: Signal, drive = 1): Signal => signal.map((value) => Math.tanh(value * drive));

/** Brings the highest peak to a level, and takes clicks off the ends. */
export function finish(signal: Signal, peak: number, fadeOut = 0.01): Signal {
  const highest = signal.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-9);
  const last = signal.length - 1;
  return signal.map((value, i) => {
    const edge = Math.min(1, i / (rate * 0.001), (last - i) / (rate * fadeOut));
    return (value * edge * peak) / highest;
  });
}
