// The poses of portraits.
import type { Stance } from "./body.ts";
import type { Hold } from "./weapons.ts";

/**
 * Taken from `Stance` so that the table below is checked against the type that `body` accepts.
 * Each entry holds two points with y growing downwards, and their order matters: `figure` in
 * portraits.ts uses the y of the first to set the hero on the ground. For "firm" at size 1.03 the
 * origin lands at 566 - 202 * 1.03 = 357.94. In "leap" the first foot is at 197 and the second at
 * 122, so the second is in the air; swapped, the lower foot would end up below the ground.
 */
type Feet = Stance["feet"];

// biome-ignore format: one line each
const feet = {
  firm: [[-58, 202], [56, 199]],
  wide: [[-88, 193], [76, 189]],
  lunge: [[-126, 176], [84, 172]],
  close: [[-22, 200], [28, 197]],
  leap: [[-76, 197], [40, 122]],
} satisfies Record<string, Feet>;

// biome-ignore format: one line each
export const poses = {
  planted: { lean: -3, head: 2, hand: [-44, -22], weapon: 3, other: [112, -72], swapped: true, slide: -72, feet: feet.firm },
  stroking: { lean: -4, head: -3, hand: [-2, -72], weapon: 3, other: [116, -70], swapped: true, slide: -72, feet: feet.firm },
  guard: { lean: 5, head: -2, hand: [-6, 16], weapon: 40, other: [0, 0], grip: 112, slide: -22, elbows: [1, 1], feet: feet.wide },
  sweeping: { lean: 7, head: -5, hand: [-112, -34], weapon: -5, other: [96, -70], reversed: true, slide: -48, elbows: [-1, 1], feet: feet.lunge },
  trailing: { lean: 6, head: -3, hand: [-84, -8], weapon: -152, other: [104, -104], behind: true, slide: -115, feet: feet.wide },
  charging: { lean: 9, head: -7, hand: [-58, -62], weapon: 134, other: [0, 0], grip: 110, slide: -14, elbows: [1, -1], feet: feet.leap },
  shouldered: { lean: -5, head: 4, hand: [-92, -62], weapon: -4, other: [58, -26], elbows: [-1, -1], reversed: true, feet: feet.wide },
  raised: { lean: 6, head: -5, hand: [-112, -118], weapon: 2, slide: -8, reversed: true, other: [108, -66], elbows: [-1, 1], behind: true, open: true, feet: feet.lunge },
  lowered: { lean: 3, head: 3, hand: [-76, -8], weapon: -150, other: [74, -100], elbows: [1, 1], feet: feet.firm },
  commanding: { lean: -4, head: -3, hand: [-44, -22], weapon: 7, other: [112, -90], swapped: true, feet: feet.firm },
  crossing: { lean: 5, head: 2, hand: [-14, -26], weapon: 66, other: [92, -118], elbows: [1, 1], open: true, feet: feet.wide },
  paired: { lean: 4, head: -2, hand: [-88, -22], weapon: -157, other: [106, -96], otherAngle: 12, feet: feet.wide },
  roaring: { lean: -3, head: -4, hand: [-108, -112], weapon: -10, other: [110, -112], otherAngle: 8, elbows: [-1, 1], reversed: true, feet: feet.wide },
  aiming: { lean: -6, head: 4, hand: [-18, -74], weapon: 0, other: [122, -84], aiming: true, feet: feet.wide },
  leaping: { lean: 4, head: 3, hand: [-14, -80], weapon: 0, other: [114, -66], aiming: true, feet: feet.leap },
  musing: { lean: -2, head: 3, hand: [-42, -42], weapon: -32, other: [98, -56], open: true, feet: feet.close },
  conjuring: { lean: -4, head: -2, hand: [-6, -54], weapon: 10, other: [104, -92], swapped: true, open: true, feet: feet.firm },
  summoning: { lean: 3, head: -4, hand: [-106, -84], weapon: -6, other: [112, -96], open: true, elbows: [-1, 1], feet: feet.firm },
  dancing: { lean: -7, head: 11, hand: [-100, -124], weapon: -14, other: [104, -52], open: true, elbows: [-1, 1], feet: feet.close },
  playing: { lean: -3, head: 7, hand: [-22, -34], weapon: 0, other: [72, -48], otherAngle: -18, elbows: [1, 1], feet: feet.close },
} satisfies Record<string, Stance>;

/**
 * `satisfies` checks the entries but keeps their literal keys, so this is a union of the real pose
 * names. With a plain `Record<string, Stance>` annotation it would be `string`, and a misspelt
 * name in `posesOf` would compile. The reverse is not checked: "stroking" and "dancing" are in no
 * list there. Each entry also keeps its own narrow type without the optional fields it omits, so
 * code that reads such a field must first widen the pose to `Stance`, as `figure` does.
 */
export type PoseName = keyof typeof poses;

/** The poses that suit each way of holding a weapon. */
export const posesOf: Record<Hold, PoseName[]> = {
  oneHand: ["raised", "lowered", "crossing", "commanding", "shouldered"],
  heavy: ["shouldered", "raised", "commanding"],
  pole: ["planted", "guard", "sweeping", "charging"],
  sweep: ["planted", "guard", "sweeping", "trailing"],
  twin: ["paired", "roaring"],
  bow: ["aiming", "leaping"],
  fan: ["conjuring", "summoning", "musing"],
  play: ["playing"],
  fists: ["roaring"],
};
