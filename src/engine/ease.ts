/** An easing function: the value at `time` of `duration`, going from `begin` to `begin + change`. */
export type Ease = (time: number, begin: number, change: number, duration: number) => number;

/** Makes an ease from a curve that runs from 0 to 1. */
const along =
  (curve: (share: number) => number): Ease =>
  (time, begin, change, duration) =>
    begin + change * curve(time / duration);

/** The same curve reversed: an ease-out becomes an ease-in. */
const mirrored = (curve: (share: number) => number) => (share: number) => 1 - curve(1 - share);

const strongOut = (share: number) => 1 - (1 - share) ** 5;

/** Swings with a period of 0.3 and dies out. */
const elasticOut = (share: number) =>
  share <= 0 || share >= 1 ? share : 1 + 2 ** (-10 * share) * Math.sin(((share - 0.075) * 2 * Math.PI) / 0.3);

function bounceOut(share: number): number {
  // Four parabolas: each starts where the last one touched the ground.
  if (share < 1 / 2.75) return 7.5625 * share ** 2;
  if (share < 2 / 2.75) return 7.5625 * (share - 1.5 / 2.75) ** 2 + 0.75;
  if (share < 2.5 / 2.75) return 7.5625 * (share - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (share - 2.625 / 2.75) ** 2 + 0.984375;
}

/** Overshoots by `s` before it settles: 1.70158 goes a tenth too far. */
export function backOut(time: number, begin: number, change: number, duration: number, s = 1.70158): number {
  const rest = time / duration - 1;
  return begin + change * (rest * rest * ((s + 1) * rest + s) + 1);
}

/** All eases by name, for tweens and for the timelines of scene files. */
export const ease = {
  linear: along((share) => share),
  quadOut: along((share) => share * (2 - share)),
  strongIn: along(mirrored(strongOut)),
  strongOut: along(strongOut),
  strongInOut: along((share) => (share < 0.5 ? 16 * share ** 5 : 1 - 16 * (1 - share) ** 5)),
  circOut: along((share) => Math.sqrt(1 - (share - 1) ** 2)),
  backIn: along(mirrored((share) => backOut(share, 0, 1, 1))),
  backOut: (time, begin, change, duration) => backOut(time, begin, change, duration),
  elasticIn: along(mirrored(elasticOut)),
  elasticOut: along(elasticOut),
  bounceInOut: along((share) =>
    share < 0.5 ? (1 - bounceOut(1 - 2 * share)) / 2 : (1 + bounceOut(2 * share - 1)) / 2,
  ),
} satisfies Record<string, Ease>;

export type EaseName = keyof typeof ease;
