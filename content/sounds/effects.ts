// Short sounds by file name. Each is made when it is needed.
import {
  bell,
  block,
  cymbal,
  drum,
  fiddle,
  flute,
  gong,
  lute,
  pluck,
  strings,
  zither,
} from "@tools/sounds/instruments.ts";
import { echo } from "@tools/sounds/room.ts";
import { filter, finish, mix, noise, type Signal, saturate, shaped, swell, tone } from "@tools/sounds/signal.ts";
import { sounds } from "../tables/effects.ts";

/** With some of the room around it. */
function inRoom(signal: Signal, share: number, size = 0.5): Signal {
  // The zeros add length and no sound. Size 0.5 gives 15000 more samples, in which the echo can
  // die away after the dry signal has ended.
  const longer = mix([signal], [new Float32Array(Math.round(signal.length + size * 30000))]);
  return mix([longer], [echo(longer, { size }), 0, share]);
}

/** Air that something cuts: noise whose pitch rises and falls. */
const whoosh = (seconds: number, low: number, high: number, seed = 1): Signal =>
  shaped(
    filter(
      noise(seconds, seed),
      "band",
      (time) => low + (high - low) * Math.sin(Math.PI * Math.min(1, time / seconds)) ** 2,
      1.4,
    ),
    (time) => Math.sin(Math.PI * Math.min(1, time / seconds)) ** 1.5,
  );

/** Iron on iron. */
const clang = (pitch: number, decay = 0.35): Signal =>
  mix([bell(pitch, 0.8, decay)], [bell(pitch * 1.37, 0.5, decay * 0.7)], [cymbal(0.4, 0.3, 0.03)]);

/**
 * The level goes to the drum alone. The noise below 700 stays at 0.6, so a weak thud has more
 * noise in proportion.
 */
const thud = (level = 1): Signal =>
  mix([drum(82, level, 0.35)], [swell(filter(noise(0.2, 4), "low", 700), 0.001, 0.03), 0, 0.6]);

/** The sharp part of a blow, which also small speakers give. */
const crack = (pitch: number, decay: number): Signal =>
  swell(filter(noise(decay * 5, 22), "band", pitch, 0.8), 0.0005, decay);

/** Many small bells or coins, one after another. */
const shower = (count: number, seconds: number, pitch: number, decay: number): Signal =>
  mix(
    ...Array.from({ length: count }, (_, i): [Signal, number, number] => {
      // 5 and 7 share no factor, so seven bells in a row take each step once: 0, 16, 9, 4, 19, 12,
      // 7. A table of another length needs both the 7 and perhaps the 5 changed.
      const step = [0, 4, 7, 9, 12, 16, 19][(i * 5) % 7]!;
      return [
        bell(pitch * 2 ** (step / 12), 0.6, decay),
        (i / count) ** 0.85 * seconds,
        0.5 + 0.5 * Math.sin(i * 2.3) ** 2,
      ];
    }),
  );

/**
 * Steps are semitones above the pitch, so 12 doubles it. The gap parts only the starts, and longer
 * notes ring into each other. Levels climb from 0.7 but stay below 1: four notes get 0.7, 0.775,
 * 0.85 and 0.925.
 */
const run = (
  pitch: number,
  steps: number[],
  gap: number,
  plays: (pitch: number, seconds: number) => Signal,
  length = 0.4,
): Signal =>
  mix(
    ...steps.map((step, i): [Signal, number, number] => [
      plays(pitch * 2 ** (step / 12), length),
      i * gap,
      0.7 + (0.3 * i) / steps.length,
    ]),
  );

/**
 * About 34 grains a second: 0.4 seconds gives 14. The sine moves each start to between 80 and 100
 * percent of its even place, so later grains stray further. Seeds, pitches and levels all follow
 * from i, not from chance.
 */
const crackle = (seconds: number): Signal =>
  mix(
    ...Array.from({ length: Math.round(seconds * 34) }, (_, i): [Signal, number, number] => [
      swell(filter(noise(0.03, i + 50), "band", 900 + ((i * 733) % 2600), 1), 0.0005, 0.004),
      (i / 34) * (0.9 + 0.1 * Math.sin(i * 12.9)),
      0.3 + 0.7 * Math.sin(i * 78.2) ** 2,
    ]),
  );

/**
 * The corner wanders between 0.2 and 1 times the given value: 1100 moves within 220 and 1100.
 * There is no attack or fall in here, so callers shape the result themselves.
 */
const roar = (seconds: number, corner: number, seed: number): Signal =>
  filter(noise(seconds, seed), "low", (time) => corner * (0.6 + 0.4 * Math.sin(time * 17) * Math.sin(time * 7.3)), 0.6);

interface Effect {
  /**
   * Nothing is kept between calls: each call builds the whole signal again.
   */
  make: () => Signal;
  /** The highest peak, so that quiet things stay quiet. */
  peak: number;
}

/**
 * These keys become file names letter for letter, so a new spelling here renames the sound. In the
 * lists given to mix, a part is a signal, its start in seconds and its level.
 */
const named: Record<string, Effect> = {
  // A jade seal put down on wood.
  normal_button: {
    peak: 0.42,
    // The bell stands an octave above the first block, 2960 over 1480, and enters 4 milliseconds
    // later.
    make: () => mix([block(1480, 0.8)], [bell(2960, 0.35, 0.05), 0.004], [block(620, 0.5)]),
  },
  levelup: {
    peak: 0.7,
    // The last zither note starts at 6 * 0.075 = 0.45 seconds, two octaves up at about 1174.6. The
    // flute takes over that pitch at 0.5, together with drum and cymbal.
    make: () =>
      inRoom(
        mix(
          [run(293.66, [0, 4, 7, 12, 16, 19, 24], 0.075, (pitch) => zither(pitch, 0.9), 0.9), 0, 1.2],
          [shower(12, 0.7, 1174.7, 0.35), 0.42, 0.4],
          [flute(1174.7, 0.7, 0.5), 0.5, 0.4],
          [drum(70, 0.8, 0.7), 0.5, 0.8],
          [cymbal(0.5, 1.4, 0.35), 0.5, 0.4],
        ),
        0.9,
        0.7,
      ),
  },
  get_award: {
    peak: 0.6,
    make: () =>
      inRoom(
        mix(
          [shower(14, 0.42, 1975, 0.09), 0, 0.8],
          [run(880, [0, 7, 12], 0.07, (pitch) => bell(pitch, 0.8, 0.3)), 0.08, 0.8],
        ),
        0.5,
      ),
  },
  // A smith's hammer, then the finished blade rings.
  qianghua: {
    peak: 0.62,
    make: () =>
      inRoom(
        mix(
          [clang(1240, 0.18), 0, 0.7],
          [thud(0.6), 0, 0.5],
          [clang(1480, 0.5), 0.17],
          [thud(0.7), 0.17, 0.6],
          [whoosh(0.5, 1500, 7000), 0.22, 0.25],
        ),
        0.6,
      ),
  },
  evolution: {
    peak: 0.7,
    // The strings grow with time itself and the eleventh bell starts at 0.15 + 10 * 0.085 = 1
    // second. Both lead to the gong and drum at 1.12, so a change of gap or length moves the
    // climax away from them.
    make: () =>
      inRoom(
        mix(
          [shaped(strings(293.66, 1.2), (time) => time), 0, 0.7],
          [shaped(strings(440, 1.2), (time) => time), 0, 0.6],
          [whoosh(1.3, 300, 5200, 3), 0, 0.6],
          [run(587.33, [0, 2, 4, 7, 9, 12, 14, 16, 19, 21, 24], 0.085, (pitch) => bell(pitch, 0.7, 0.35)), 0.15, 0.45],
          [gong(131, 0.8, 2), 1.12, 0.8],
          [shower(14, 0.6, 1568, 0.4), 1.15, 0.45],
          [drum(56, 1, 0.9), 1.12],
        ),
        0.8,
        0.8,
      ),
  },
  // The drums call to battle.
  battle_buttom: {
    peak: 0.75,
    // The three drum starts stand again in the list of cracks below. Change both together, or the
    // cracks leave their drums.
    make: () =>
      inRoom(
        mix(
          [drum(72, 0.8, 0.5), 0, 0.7],
          [drum(72, 0.8, 0.5), 0.13, 0.75],
          [drum(56, 1, 1), 0.27, 1.1],
          // A phone's speaker gives little of the drums.
          ...[0, 0.13, 0.27].map((at): [Signal, number, number] => [crack(1300, 0.05), at, 2.2]),
          [cymbal(0.6, 1.2, 0.25), 0.27, 1],
          [clang(990, 0.3), 0.27, 0.7],
        ),
        0.6,
        0.6,
      ),
  },
  rage: {
    peak: 0.78,
    // The tone falls from 138 towards 48 and has reached about 81 after 0.12 seconds. It is
    // saturated before the mix, so the gong and the clang stay undistorted.
    make: () =>
      inRoom(
        mix(
          [whoosh(0.5, 200, 3800), 0, 0.9],
          [
            saturate(
              swell(
                tone(1, (time) => 48 + 90 * Math.exp(-time / 0.12)),
                0.01,
                0.4,
              ),
              2,
            ),
            0.32,
            0.7,
          ],
          [gong(110, 0.7, 1.6), 0.32, 0.7],
          [clang(740, 0.4), 0.34, 0.4],
          [drum(52, 1, 1), 0.33],
        ),
        0.6,
        0.7,
      ),
  },
  // Something appears out of light.
  build_up: {
    peak: 0.55,
    // The run climbs to 784 * 2 = 1568, and the long bell repeats that pitch at 0.55, just as the
    // whoosh ends.
    make: () =>
      inRoom(
        mix(
          [whoosh(0.55, 500, 6000, 8), 0, 0.5],
          [run(784, [0, 4, 7, 12], 0.09, (pitch) => bell(pitch, 0.7, 0.25)), 0.18, 0.6],
          [bell(1568, 0.8, 0.5), 0.55, 0.8],
          [block(700, 0.7), 0.55, 0.5],
        ),
        0.7,
        0.6,
      ),
  },
  // Pickaxes in a gallery.
  orehole: {
    peak: 0.6,
    make: () =>
      inRoom(
        mix(
          [clang(1900, 0.08), 0, 0.8],
          [thud(0.6), 0, 0.6],
          [crackle(0.25), 0.03, 0.8],
          [clang(1720, 0.09), 0.3, 0.9],
          [thud(0.7), 0.3, 0.7],
          [crackle(0.4), 0.33],
        ),
        0.9,
        0.8,
      ),
  },
};

/**
 * The key type asks for one effect for each entry of the sounds table, so a skill added there
 * fails the type check until it has one here.
 */
const skills: Record<keyof typeof sounds, Effect> = {
  blade: {
    peak: 0.6,
    // A whoosh is loudest at half its length, here 0.1 seconds. The contact follows at 0.13, while
    // the air is already fading.
    make: () =>
      inRoom(
        mix(
          [whoosh(0.2, 900, 5200), 0, 1.1],
          [clang(2100, 0.12), 0.13, 0.45],
          [swell(filter(noise(0.2, 6), "high", 3000), 0.002, 0.03), 0.13, 0.5],
        ),
        0.3,
      ),
  },
  spear: {
    peak: 0.6,
    make: () =>
      inRoom(mix([whoosh(0.16, 1800, 7000, 2), 0, 1], [thud(0.7), 0.1, 0.7], [clang(2600, 0.06), 0.1, 0.3]), 0.25),
  },
  blunt: {
    peak: 0.75,
    make: () =>
      inRoom(
        mix(
          [whoosh(0.22, 250, 1400, 3), 0, 0.9],
          [thud(1), 0.17, 1.2],
          [drum(52, 1, 0.6), 0.17],
          [crack(1000, 0.06), 0.17, 5],
          [crackle(0.3), 0.2, 1.2],
        ),
        0.4,
      ),
  },
  bow: {
    peak: 0.5,
    // The swell cuts the plucked string short with a decay of 0.06, and the whoosh of the arrow
    // starts 0.03 seconds after it.
    make: () =>
      mix(
        [swell(pluck(196, 0.3, { bright: 0.9, sustain: 0.12 }), 0.0005, 0.06), 0, 1.2],
        [whoosh(0.3, 2200, 6500, 5), 0.03, 0.5],
      ),
  },
  magic: {
    peak: 0.55,
    // The pitch climbs from 500 to about 1130 in 0.7 seconds and wavers by 60 each way, some nine
    // to ten times a second.
    make: () =>
      inRoom(
        mix(
          [tone(0.7, (time) => 500 + 900 * time + 60 * Math.sin(time * 60)), 0, 0.15],
          [whoosh(0.7, 700, 4200, 9), 0, 0.6],
          [shower(10, 0.5, 1318, 0.22), 0.1, 0.5],
        ),
        0.8,
        0.6,
      ),
  },
  fire: {
    peak: 0.62,
    // One envelope holds all three layers together: it starts at 0, is near 0.89 after 0.06
    // seconds and near 0.14 after one second.
    make: () =>
      shaped(
        mix([roar(1, 1100, 12), 0, 1.4], [crackle(0.9), 0.05, 0.9], [whoosh(0.5, 200, 1500, 13), 0, 0.9]),
        (time) => Math.min(1, time / 0.06) * Math.exp(-time / 0.5),
      ),
  },
  thunder: {
    peak: 0.8,
    make: () =>
      inRoom(
        mix(
          [swell(noise(0.3, 14), 0.0005, 0.035), 0, 1.1],
          [shaped(roar(1.5, 240, 15), (time) => Math.exp(-time / 0.45)), 0.02, 3],
          [drum(44, 1, 1.2), 0.03, 0.9],
        ),
        0.5,
        0.8,
      ),
  },
  ice: {
    peak: 0.55,
    make: () =>
      inRoom(
        mix([shower(16, 0.3, 2637, 0.12), 0.05, 0.8], [crackle(0.3), 0, 0.8], [whoosh(0.4, 3000, 8000, 16), 0, 0.4]),
        0.7,
        0.6,
      ),
  },
  wind: { peak: 0.5, make: () => mix([whoosh(1, 300, 1500, 17), 0, 1], [whoosh(0.8, 700, 2400, 18), 0.15, 0.6]) },
  water: {
    peak: 0.58,
    // The 1.1 in the envelope must match the length of the roar, so that the half sine ends with
    // it. The nine drops start from 0.2 to 0.76 seconds, each 70 higher than the last and rising
    // by 300 within its 0.1 seconds.
    make: () =>
      inRoom(
        mix(
          [shaped(roar(1.1, 900, 19), (time) => Math.sin(Math.min(1, time / 1.1) * Math.PI)), 0, 1.6],
          [whoosh(0.9, 800, 3600, 20), 0.15, 0.8],
          ...Array.from({ length: 9 }, (_, i): [Signal, number, number] => [
            swell(
              tone(0.1, (time) => 500 + i * 70 + 3000 * time),
              0.004,
              0.02,
            ),
            0.2 + i * 0.07,
            0.16,
          ]),
        ),
        0.4,
      ),
  },
  music: {
    peak: 0.55,
    make: () =>
      inRoom(
        run(587.33, [0, 4, 7, 9, 12, 16], 0.055, (pitch) => zither(pitch, 0.8), 0.8),
        0.8,
        0.7,
      ),
  },
  heal: {
    peak: 0.5,
    make: () =>
      inRoom(
        mix(
          [flute(880, 0.35, 0.5), 0, 0.5],
          [flute(1318.5, 0.5, 0.5, 880), 0.25, 0.5],
          [shower(12, 0.7, 1760, 0.3), 0.05, 0.4],
        ),
        1,
        0.8,
      ),
  },
  horn: {
    peak: 0.65,
    // Each fiddle note is saturated alone. They overlap from 0.32 to 0.35 seconds, and distorting
    // their sum would add tones that belong to neither.
    make: () =>
      inRoom(
        mix(
          [saturate(fiddle(146.83, 0.35), 2.5), 0, 0.8],
          [saturate(fiddle(220, 0.75, 1, 146.83), 2.5), 0.32],
          [drum(60, 1, 0.7), 0, 0.6],
          [drum(60, 1, 0.7), 0.32, 0.8],
        ),
        0.8,
        0.8,
      ),
  },
  hit: {
    peak: 0.6,
    make: () => mix([thud(0.9)], [crack(1600, 0.04), 0, 5], [lute(110, 0.1, 0.4), 0, 0.3]),
  },
};

/**
 * Skills get their file names from the sounds table here. They are spread last, so a skill whose
 * file name is also a key above would replace that effect.
 */
const all = {
  ...named,
  ...Object.fromEntries(Object.entries(skills).map(([name, effect]) => [sounds[name as keyof typeof sounds], effect])),
};

export const soundNames = Object.keys(all);

export const makeSound = (name: string): Signal => {
  // The name must be one of soundNames. For another one the lookup gives undefined and this line
  // throws, as the exclamation mark only quiets the type checker.
  const { make, peak } = all[name]!;
  // Trimming comes first, so that finish works on the end that is really kept.
  return finish(trimmed(make()), peak, 0.06);
};

/** Without the silence at the end. */
function trimmed(signal: Signal): Signal {
  // A reduce, as spreading so many samples into Math.max could exceed the limit on arguments.
  const highest = signal.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  let end = signal.length;
  // The limit is relative: with a peak of 0.5, samples below 0.0045 go. In a silent signal 0 is
  // not below 0, so nothing is cut, and an empty one stays empty.
  while (end > 1 && Math.abs(signal[end - 1]!) < highest * 0.009) end--;
  return signal.slice(0, end);
}
