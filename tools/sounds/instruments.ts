// Instruments of an old Chinese orchestra, each a function that gives one note.
import {
  dying,
  filter,
  mix,
  noise,
  noiseSource,
  rate,
  type Signal,
  saturate,
  saw,
  shaped,
  silence,
  swell,
  tone,
  wave,
} from "./signal.ts";

/**
 * A plucked string: noise that runs round a loop as long as the string and loses its brightness on the way.
 * `bright` 0 to 1; `sustain` is the time after which a third of the low notes is left.
 */
export function pluck(
  pitch: number,
  seconds: number,
  { bright = 0.5, sustain = 1.6, place = 0.16, seed = 1 } = {},
): Signal {
  // Short strings run the loop more often, so each round must take less from them.
  const damping = (0.5 - bright * 0.28) * Math.min(1, (380 / pitch) ** 0.8);
  // The damping holds the wave back as well.
  const period = rate / pitch - damping;
  const whole = Math.floor(period);
  const share = period - whole;
  const loop = new Float32Array(whole + 2);
  const random = noiseSource(seed + Math.round(pitch));
  let soft = 0;
  for (let i = 0; i < loop.length; i++) {
    soft += (random() - soft) * (0.25 + bright * 0.7);
    loop[i] = soft;
  }
  // The finger's place on the string weakens some overtones.
  const gap = Math.max(1, Math.round(whole * place));
  const start = loop.map((value, i) => value - loop[(i + gap) % loop.length]! * 0.85);
  loop.set(start);
  const keep = 0.001 ** (1 / ((sustain * 6.9 * (220 / (pitch + 110)) ** 0.5 + 0.25) * pitch));
  let [at, before, shift] = [0, 0, 0];
  const out = silence(seconds);
  const wrap = loop.length;
  for (let i = 0; i < out.length; i++) {
    const read = (at - whole + wrap) % wrap;
    const older = (read - 1 + wrap) % wrap;
    const value = loop[read]! * (1 - share) + loop[older]! * share;
    const damped = (value * (1 - damping) + before * damping) * keep;
    before = value;
    loop[at] = damped;
    at = (at + 1) % wrap;
    // Takes out what stands still.
    shift += (damped - shift) * 0.002;
    out[i] = damped - shift;
  }
  return dying(out);
}

/** Long silk strings over a wooden body; great intervals are reached by bending the string. */
export function zither(pitch: number, seconds: number, level = 1): Signal {
  const string = pluck(pitch, Math.max(seconds, 1.6) + 0.8, { bright: 0.35 + level * 0.2, sustain: 1.5, seed: 3 });
  const body = filter(string, "band", 340, 0.8);
  return mix([string, 0, 0.8 * level], [body, 0, 0.35 * level]);
}

/** A short-necked lute: hard and quickly gone. */
export function lute(pitch: number, seconds: number, level = 1): Signal {
  const string = pluck(pitch, Math.max(0.35, seconds * 1.2) + 0.2, {
    bright: 0.85,
    sustain: 0.5,
    place: 0.08,
    seed: 7,
  });
  return mix([string, 0, 0.9 * level], [filter(string, "band", 1400, 1.2), 0, 0.3 * level]);
}

/** Comes in after a while, as players do it. */
const vibrato = (time: number, depth: number, hertz = 5.2) =>
  1 + depth * Math.min(1, Math.max(0, (time - 0.22) / 0.35)) * Math.sin(2 * Math.PI * hertz * time);

const bamboo = wave([1, 0.34, 0.13, 0.05]);

/** Bamboo: few overtones, breath, a small slide into the note. `from` is the pitch of the note before. */
export function flute(pitch: number, seconds: number, level = 1, from = pitch): Signal {
  const length = seconds + 0.12;
  const glide = (time: number) =>
    pitch * (from / pitch) ** Math.exp(-time / 0.028) * (1 - 0.018 * Math.exp(-time / 0.04));
  const at = (time: number) => glide(time) * vibrato(time, 0.0065);
  const breath = filter(noise(length, Math.round(pitch)), "band", Math.min(pitch * 2, 5200), 1.6);
  const air = shaped(breath, (time) => 0.05 + 0.35 * Math.exp(-time / 0.05));
  const body = mix([tone(length, at, bamboo), 0, 0.62], [air, 0, 0.4]);
  return shaped(body, (time) => {
    const rise = 1 - Math.exp(-time / 0.035);
    const fall = Math.min(1, Math.max(0, (length - time) / 0.11));
    const wobble = 1 + 0.07 * Math.sin(2 * Math.PI * 5.2 * time) * Math.min(1, time / 0.5);
    return level * rise * fall * wobble * (0.86 + 0.14 * Math.exp(-time / 0.3));
  });
}

/** Two strings and a bow: singing, always sliding. */
export function fiddle(pitch: number, seconds: number, level = 1, from = pitch): Signal {
  const length = seconds + 0.1;
  const at = (time: number) => pitch * (from / pitch) ** Math.exp(-time / 0.045) * vibrato(time, 0.011, 5.8);
  const bowed = filter(tone(length, at, saw), "low", Math.min(pitch * 5, 4200), 0.6);
  const nose = filter(bowed, "band", 1150, 1.5);
  const scratch = filter(noise(length, 11), "band", 3000, 1);
  const body = mix([bowed, 0, 0.5], [nose, 0, 0.4], [scratch, 0, 0.025]);
  return shaped(body, (time) => level * (1 - Math.exp(-time / 0.05)) * Math.min(1, Math.max(0, (length - time) / 0.1)));
}

/** A choir of soft strings that stays in the background. */
export function strings(pitch: number, seconds: number, level = 1): Signal {
  const length = seconds + 1.1;
  const voices = [0.9965, 1, 1.0042].map((detune, i) =>
    tone(length, (time) => pitch * detune * (1 + 0.002 * Math.sin(time * (3.1 + i))), saw),
  );
  const soft = filter(
    mix(...voices.map((voice) => [voice, 0, 0.3] as [Signal, number, number])),
    "low",
    Math.min(pitch * 3.2, 1500),
    0.5,
  );
  return shaped(soft, (time) => level * Math.min(1, time / 0.8) * Math.min(1, Math.max(0, (length - time) / 1.1)));
}

/** A drum as big as a man: the skin's pitch falls, the stick clacks. */
export function drum(pitch = 62, level = 1, seconds = 0.9): Signal {
  const skin = swell(
    tone(seconds, (time) => pitch * (1 + 1.1 * Math.exp(-time / 0.028))),
    0.001,
    seconds * 0.24,
  );
  const second = swell(
    tone(seconds, (time) => pitch * 1.59 * (1 + 0.5 * Math.exp(-time / 0.02))),
    0.001,
    seconds * 0.1,
  );
  const stick = swell(filter(noise(0.08, 5), "band", 900 + pitch * 6, 0.7), 0.0005, 0.012);
  return saturate(mix([skin, 0, 1.1 * level], [second, 0, 0.4 * level], [stick, 0, 0.8 * level]), 1.1);
}

/** The rim of a drum, or a hollow block of wood. */
export const block = (pitch = 1100, level = 1): Signal =>
  mix(
    [swell(tone(0.16, pitch), 0.0005, 0.022), 0, 0.7 * level],
    [swell(tone(0.16, pitch * 1.52), 0.0005, 0.012), 0, 0.35 * level],
    [swell(filter(noise(0.03, 9), "band", pitch * 2, 1), 0.0003, 0.004), 0, 0.5 * level],
  );

/** Many partials that fit no scale, as metal plates have. */
function metal(
  seconds: number,
  pitch: number,
  ratios: number[],
  decay: (ratio: number) => number,
  attack = 0.001,
): Signal {
  const random = noiseSource(Math.round(pitch));
  const plate = silence(seconds);
  for (const ratio of ratios) {
    // Each partial is a resonator that was struck once.
    const angle = (2 * Math.PI * pitch * ratio) / rate;
    const loss = Math.exp(-1 / (decay(ratio) * rate));
    const [near, far] = [2 * Math.cos(angle) * loss, loss * loss];
    const phase = random() * Math.PI;
    let [one, two] = [Math.sin(phase), Math.sin(phase - angle) / loss];
    const level = 1 / ratio ** 0.55 / ratios.length;
    const rise = 1 / (attack * ratio * rate);
    for (let i = 0; i < plate.length; i++) {
      plate[i]! += one * level * Math.min(1, i * rise);
      [one, two] = [near * one - far * two, one];
    }
  }
  return dying(plate);
}

export const gong = (pitch = 98, level = 1, seconds = 4): Signal => {
  const ratios = [1, 1.48, 2.06, 2.71, 3.13, 3.88, 4.57, 5.21, 6.4, 7.3, 8.9, 10.6];
  const plate = metal(seconds, pitch, ratios, (ratio) => 1.5 / ratio ** 0.45, 0.035);
  const wash = swell(filter(noise(seconds, 21), "band", 1900, 0.6), 0.12, 0.5);
  return mix([plate, 0, 2.6 * level], [wash, 0, 0.12 * level]);
};

export const cymbal = (level = 1, seconds = 1.2, decay = 0.28): Signal => {
  const ratios = [1, 1.34, 1.79, 2.17, 2.63, 3.08, 3.61, 4.2, 5.03, 5.9];
  const plate = metal(seconds, 1370, ratios, () => decay);
  const hiss = swell(filter(noise(seconds, 31), "high", 5200, 0.7), 0.001, decay * 0.8);
  return mix([plate, 0, 0.9 * level], [hiss, 0, 0.5 * level]);
};

/** A small bronze bell, or struck jade when it is high and short. */
export const bell = (pitch: number, level = 1, decay = 0.7): Signal =>
  mix([metal(decay * 4, pitch, [1, 2.01, 2.76, 4.07, 5.42], (ratio) => decay / ratio ** 0.9), 0, 2.2 * level]);
