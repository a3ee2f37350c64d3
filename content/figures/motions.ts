// How figures move: key poses on a time line of frames. The rig fills in the frames between them.
import type { Point } from "@tools/figures/svg.ts";
import type { Expression } from "../pictures/figures/face.ts";
import type { Hold } from "../pictures/figures/weapons.ts";

/** Hands are told from the hips, feet from the ground below the figure; angles in degrees, clockwise. */
export interface Pose {
  x: number;
  /**
   * Counts downwards as in SVG, so negative lifts: a cast rises to -9 in its frame 4, and a
   * running figure sinks to 1.5 as the weight comes down and rises to -4 in the leap.
   */
  y: number;
  /** Of the upper body, to the front. */
  lean: number;
  /** Of the whole figure around its feet. */
  roll: number;
  /** Height of the body: below 1 it is pressed together and grows wider. */
  squash: number;
  head: number;
  /** The hand nearer to the viewer, which leads the weapon, and the weapon's angle: 0 is upright, 90 points ahead. */
  hand: Point;
  /**
   * Negative points back over the shoulder. The numbers go on past level instead of starting
   * again: oneHand winds up to -62, strikes at 96 and ends its swing at 128, so the way between
   * passes 0, over the top, and not under the feet.
   */
  weapon: number;
  /** The other hand and what it holds. With `grip` it holds the weapon itself, so far from the first hand. */
  other: Point;
  otherAngle: number;
  /**
   * 0 leaves the other hand free, as in the stances. The sign tells the direction along the
   * weapon: heavy uses -8, pole 20. As pole thrusts, the hands come closer, from 22 in frame 2 to
   * 11 in frame 4.
   */
  grip: number;
  foot: Point;
  /**
   * Takes the same way as foot, half a cycle later: in walk it has in frame 2 what foot has in
   * frame 0, in steps the gap is four frames. A change to one foot's path has to be made to the
   * other as well, or the figure limps.
   */
  otherFoot: Point;
  /** 0 to 1: light around the weapon. */
  glow: number;
  /** How far a bow is drawn, 0 to 1. */
  draw: number;
}

export type Key = [frame: number, change: Partial<Pose>];

/**
 * walk, hit, dead and the attacks are single objects that motionOf hands out again and again, so
 * whoever gets one must not write to it: the change would show in later figures too.
 */
export interface Motion {
  /**
   * Frames count from 0, so the last is frames - 1. walk, hit and dead fix their own number, and
   * the counts in figures.ts have to agree with it: 4, 3 and 5.
   */
  frames: number;
  /**
   * Set for stand, walk and steps. stand depends on it: with 8 frames its keys are at 0 and 4, so
   * frames 5 to 7 have no later key and lead back to the first.
   */
  loop?: boolean;
  /**
   * In rising order, starting at frame 0. The motions that do not loop also have a key on their
   * last frame, so no frame lies beyond the final key. Gaps are allowed: the attacks leave out
   * frame 6, between 5 and 7, and bow leaves out 2 as well.
   */
  keys: Key[];
  /**
   * Told by frame and not by key, because words cannot be blended as numbers can: an expression
   * that lasts is written out for each frame, as oneHand does with shout for 2, 3 and 4.
   */
  faces?: Partial<Record<number, Expression>>;
  /** Frames in which the weapon leaves a trail in the air. */
  strikes?: number[];
  /** How far capes and plumes are blown back, in degrees. */
  wind?: number;
  /** The trail goes straight ahead instead of around. */
  stab?: boolean;
}

/**
 * The base that the stances spread and then change. Where most numbers are neutral at 0, squash
 * needs 1. The copies are shallow: twin, bow, fan and play keep the foot arrays of this very
 * object, so a point must be replaced and never changed in place.
 */
const rest: Pose = {
  x: 0,
  y: 0,
  lean: 0,
  roll: 0,
  squash: 1,
  head: 0,
  hand: [-13, -4],
  weapon: 0,
  other: [11, -4],
  otherAngle: 0,
  grip: 0,
  foot: [-7, 0],
  otherFoot: [7, 0],
  glow: 0,
  draw: 0,
};

/** How a figure stands ready. */
export const stances: Record<Hold, Pose> = {
  oneHand: { ...rest, hand: [-15, -6], weapon: -24, other: [11, -6], foot: [-8, 0], otherFoot: [8, 0] },
  heavy: { ...rest, hand: [-14, -7], weapon: -26, other: [11, -6], foot: [-9, 0], otherFoot: [9, 0] },
  pole: { ...rest, hand: [-18, -9], weapon: -12, other: [13, -8], foot: [-9, 0], otherFoot: [9, 0] },
  sweep: { ...rest, hand: [-18, -9], weapon: -17, other: [13, -8], foot: [-9, 0], otherFoot: [9, 0] },
  twin: { ...rest, hand: [-15, -5], weapon: -30, other: [15, -5], otherAngle: 62 },
  bow: { ...rest, hand: [-11, -5], other: [17, -3], otherAngle: 32 },
  fan: { ...rest, hand: [-15, -6], weapon: -22, other: [10, -5] },
  play: { ...rest, hand: [-5, -8], other: [8, -5], otherAngle: -6 },
  fists: { ...rest, hand: [-6, -13], weapon: 20, other: [12, -14], otherAngle: 20, foot: [-9, 0], otherFoot: [9, 0] },
};

/**
 * The breath: the body sinks by 3.5 percent up to the middle and comes back by way of loop. The
 * middle follows the number of frames, 3 for the 6 of a popup and 4 for the 8 of a fight; an odd
 * number would put it between two frames.
 */
const stand = (frames: number): Motion => ({
  frames,
  loop: true,
  keys: [
    [0, {}],
    [frames / 2, { squash: 0.965, head: 1.5 }],
  ],
});

/** In four frames, as seen on maps: from the front, from behind and from the side. */
const walk: Motion = {
  frames: 4,
  loop: true,
  keys: [
    [0, { y: 1, squash: 0.97, foot: [9, 0], otherFoot: [-9, 0] }],
    [1, { y: -1.5, foot: [-1, 0], otherFoot: [0, -6], head: 2 }],
    [2, { y: 1, squash: 0.97, foot: [-9, 0], otherFoot: [9, 0] }],
    [3, { y: -1.5, foot: [0, -6], otherFoot: [-1, 0], head: -2 }],
  ],
};

/** What the hands do while the legs run. */
const carried: Partial<Record<Hold, Partial<Pose>>> = {
  pole: { hand: [-13, -7], weapon: 66, grip: 17 },
  sweep: { hand: [-14, -8], weapon: -58, grip: -12 },
  heavy: { hand: [-14, -12], weapon: -48 },
  oneHand: { hand: [-15, -8], weapon: -72 },
  twin: { hand: [-16, -7], weapon: -78, other: [14, -11], otherAngle: -60 },
};

/**
 * The second half is the first with the feet exchanged, so frame 5 answers frame 1. The body is
 * lowest at 1 and 5, pressed to 0.96 with one foot flat, and highest at 3 and 7, stretched to 1.03
 * in the leap. No key mentions hands or weapon: run adds those for the hold.
 */
const steps: Motion = {
  frames: 8,
  loop: true,
  wind: 34,
  keys: [
    [0, { lean: 9, y: 0, foot: [13, -1], otherFoot: [-12, -5], head: -4 }],
    [1, { lean: 10, y: 1.5, squash: 0.96, foot: [7, 0], otherFoot: [-9, -9] }],
    [2, { lean: 9, y: -2, foot: [-3, 0], otherFoot: [2, -7], head: -6 }],
    [3, { lean: 8, y: -4, squash: 1.03, foot: [-10, -1], otherFoot: [10, -5] }],
    [4, { lean: 9, y: 0, foot: [-12, -5], otherFoot: [13, -1], head: -4 }],
    [5, { lean: 10, y: 1.5, squash: 0.96, foot: [-9, -9], otherFoot: [7, 0] }],
    [6, { lean: 9, y: -2, foot: [2, -7], otherFoot: [-3, 0], head: -6 }],
    [7, { lean: 8, y: -4, squash: 1.03, foot: [10, -5], otherFoot: [-10, -1] }],
  ],
};

/**
 * Builds new keys and leaves steps as it is. The pose comes after carried, so legs and body would
 * win if both named a field. bow, fan, play and fists have no entry in carried; spreading
 * undefined adds nothing, and their keys say nothing about the hands. With pole, frame 1 becomes
 * lean 10, y 1.5 and the feet of steps, plus the hand at -13, -7, weapon 66 and grip 17.
 */
const run = (hold: Hold): Motion => ({
  ...steps,
  keys: steps.keys.map(([at, pose]) => [at, { ...carried[hold], ...pose }]),
});

/** Wind up, strike in one frame, hold, come back. */
const attacks: Record<Hold, Motion> = {
  oneHand: {
    frames: 8,
    strikes: [3],
    keys: [
      [0, {}],
      [1, { lean: -12, squash: 0.94, x: -3, hand: [-14, -24], weapon: -38, other: [13, -12], foot: [-10, 0] }],
      [2, { lean: -16, squash: 1.04, x: -4, hand: [-12, -31], weapon: -62, other: [15, -14], otherFoot: [9, -3] }],
      [
        3,
        {
          lean: 20,
          squash: 0.95,
          x: 9,
          hand: [20, -12],
          weapon: 96,
          other: [4, -8],
          foot: [-15, 0],
          otherFoot: [15, 0],
        },
      ],
      [
        4,
        {
          lean: 24,
          squash: 0.92,
          x: 10,
          hand: [15, -3],
          weapon: 128,
          other: [2, -8],
          foot: [-16, 0],
          otherFoot: [15, 0],
        },
      ],
      [
        5,
        {
          lean: 20,
          squash: 0.95,
          x: 9,
          hand: [14, -3],
          weapon: 124,
          other: [3, -8],
          foot: [-15, 0],
          otherFoot: [14, 0],
        },
      ],
      [7, { lean: 4, x: 2, hand: [-6, -6], weapon: 66 }],
    ],
    faces: { 2: "shout", 3: "shout", 4: "shout" },
  },
  heavy: {
    frames: 8,
    strikes: [3],
    keys: [
      [0, {}],
      [1, { lean: -12, squash: 0.9, x: -3, hand: [-12, -22], weapon: -48, grip: -8 }],
      [
        2,
        {
          lean: -20,
          squash: 1.07,
          x: -4,
          y: -3,
          hand: [-8, -31],
          weapon: -74,
          grip: -8,
          foot: [-11, 0],
          otherFoot: [9, -5],
        },
      ],
      [3, { lean: 26, squash: 0.9, x: 9, hand: [17, -6], weapon: 90, grip: -8, foot: [-15, 0], otherFoot: [15, 0] }],
      [4, { lean: 30, squash: 0.85, x: 10, hand: [15, 0], weapon: 95, grip: -8, foot: [-16, 0], otherFoot: [15, 0] }],
      [5, { lean: 27, squash: 0.9, x: 10, hand: [15, -1], weapon: 93, grip: -8, foot: [-16, 0], otherFoot: [15, 0] }],
      [7, { lean: 4, x: 2, hand: [-4, -8], weapon: 40, grip: -6 }],
    ],
    faces: { 2: "shout", 3: "shout", 4: "shout" },
  },
  pole: {
    frames: 8,
    strikes: [3],
    stab: true,
    keys: [
      [0, {}],
      [1, { lean: -6, squash: 0.94, x: -4, hand: [-17, -12], weapon: 74, grip: 20, foot: [-11, 0], otherFoot: [7, 0] }],
      [
        2,
        { lean: -14, squash: 0.95, x: -7, hand: [-21, -13], weapon: 86, grip: 22, foot: [-14, 0], otherFoot: [6, -3] },
      ],
      [3, { lean: 18, squash: 0.96, x: 13, hand: [6, -13], weapon: 90, grip: 13, foot: [-19, 0], otherFoot: [17, 0] }],
      [4, { lean: 21, squash: 0.93, x: 15, hand: [9, -13], weapon: 91, grip: 11, foot: [-20, 0], otherFoot: [17, 0] }],
      [5, { lean: 16, squash: 0.96, x: 11, hand: [2, -13], weapon: 90, grip: 15, foot: [-17, 0], otherFoot: [15, 0] }],
      [7, { lean: 2, x: 1, hand: [-13, -11], weapon: 42, grip: 18 }],
    ],
    faces: { 2: "shout", 3: "shout", 4: "shout" },
  },
  sweep: {
    frames: 8,
    strikes: [3],
    keys: [
      [0, {}],
      [1, { lean: -10, squash: 0.92, x: -3, hand: [-13, -17], weapon: -34, grip: 10, foot: [-11, 0] }],
      [
        2,
        { lean: -18, squash: 1.05, x: -5, hand: [-13, -26], weapon: -66, grip: 12, foot: [-12, 0], otherFoot: [9, -4] },
      ],
      [3, { lean: 16, squash: 0.94, x: 9, hand: [6, -14], weapon: 84, grip: 12, foot: [-16, 0], otherFoot: [16, 0] }],
      [4, { lean: 24, squash: 0.9, x: 11, hand: [9, -7], weapon: 118, grip: 12, foot: [-17, 0], otherFoot: [16, 0] }],
      [5, { lean: 20, squash: 0.94, x: 10, hand: [8, -8], weapon: 112, grip: 12, foot: [-16, 0], otherFoot: [15, 0] }],
      [7, { lean: 2, x: 2, hand: [-11, -11], weapon: 36, grip: 10 }],
    ],
    faces: { 2: "shout", 3: "shout", 4: "shout" },
  },
  twin: {
    frames: 8,
    strikes: [2, 4],
    keys: [
      [0, {}],
      [1, { lean: -10, squash: 0.93, x: -3, hand: [-14, -24], weapon: -40, other: [15, -20], otherAngle: -14 }],
      [
        2,
        {
          lean: 18,
          squash: 0.96,
          x: 8,
          hand: [18, -12],
          weapon: 100,
          other: [12, -24],
          otherAngle: -44,
          foot: [-14, 0],
          otherFoot: [14, 0],
        },
      ],
      [
        3,
        {
          lean: 10,
          squash: 1.02,
          x: 10,
          hand: [10, -5],
          weapon: 130,
          other: [16, -28],
          otherAngle: -54,
          foot: [-13, 0],
          otherFoot: [15, -3],
        },
      ],
      [
        4,
        {
          lean: 24,
          squash: 0.93,
          x: 13,
          hand: [4, -6],
          weapon: 128,
          other: [22, -8],
          otherAngle: 112,
          foot: [-17, 0],
          otherFoot: [17, 0],
        },
      ],
      [
        5,
        {
          lean: 22,
          squash: 0.93,
          x: 12,
          hand: [3, -6],
          weapon: 126,
          other: [20, -5],
          otherAngle: 128,
          foot: [-16, 0],
          otherFoot: [16, 0],
        },
      ],
      [7, { lean: 4, x: 2, hand: [-11, -6], weapon: 68, other: [13, -7], otherAngle: 60 }],
    ],
    faces: { 1: "shout", 2: "shout", 3: "shout", 4: "shout" },
  },
  bow: {
    frames: 8,
    keys: [
      [0, {}],
      [1, { lean: -3, hand: [8, -14], other: [20, -17], otherAngle: 2, draw: 0.1, foot: [-10, 0], otherFoot: [10, 0] }],
      [
        3,
        {
          lean: -9,
          squash: 0.97,
          x: -2,
          hand: [-9, -18],
          other: [22, -19],
          otherAngle: 0,
          draw: 1,
          foot: [-12, 0],
          otherFoot: [11, 0],
        },
      ],
      [
        4,
        {
          lean: -10,
          squash: 0.96,
          x: -2,
          hand: [-10, -18],
          other: [22, -19],
          draw: 1,
          foot: [-12, 0],
          otherFoot: [11, 0],
        },
      ],
      [
        5,
        {
          lean: -5,
          squash: 1.02,
          x: -4,
          hand: [-17, -20],
          other: [22, -18],
          otherAngle: 8,
          draw: 0,
          foot: [-12, 0],
          otherFoot: [11, 0],
        },
      ],
      [7, { lean: -1, hand: [-11, -10], other: [17, -12], otherAngle: 12 }],
    ],
    faces: { 5: "shout" },
  },
  fan: {
    frames: 8,
    strikes: [3],
    keys: [
      [0, {}],
      [1, { lean: -6, squash: 0.95, hand: [-14, -19], weapon: -30, other: [13, -10], glow: 0.3 }],
      [2, { lean: -10, squash: 1.04, hand: [-10, -28], weapon: -46, other: [15, -16], glow: 0.7 }],
      [3, { lean: 10, squash: 0.97, x: 4, hand: [19, -18], weapon: 62, other: [-4, -9], glow: 1, otherFoot: [11, 0] }],
      [4, { lean: 12, squash: 0.96, x: 5, hand: [19, -15], weapon: 78, other: [-5, -9], glow: 1, otherFoot: [11, 0] }],
      [5, { lean: 9, squash: 0.98, x: 4, hand: [18, -14], weapon: 74, other: [-4, -9], glow: 0.6, otherFoot: [10, 0] }],
      [7, { lean: 1, hand: [-15, -12], weapon: 4, glow: 0.1 }],
    ],
    faces: { 3: "shout", 4: "shout" },
  },
  play: {
    frames: 8,
    keys: [
      [0, {}],
      [1, { lean: -4, squash: 0.97, hand: [-2, -15], glow: 0.2 }],
      [2, { lean: 3, squash: 0.98, hand: [12, -9], glow: 0.6 }],
      [3, { lean: -4, squash: 1.02, hand: [-4, -16], glow: 0.8 }],
      [4, { lean: 5, squash: 0.96, hand: [13, -8], glow: 1 }],
      [5, { lean: 6, hand: [17, -20], other: [8, -6], glow: 1 }],
      [7, { lean: 1, hand: [-1, -9], glow: 0.2 }],
    ],
    faces: { 2: "blink", 4: "shout", 5: "shout" },
  },
  fists: {
    frames: 8,
    strikes: [3],
    stab: true,
    keys: [
      [0, {}],
      [
        1,
        {
          lean: -14,
          squash: 0.93,
          x: -5,
          hand: [-19, -13],
          weapon: 90,
          other: [10, -15],
          otherAngle: 40,
          foot: [-12, 0],
        },
      ],
      [
        2,
        {
          lean: -16,
          squash: 0.95,
          x: -6,
          hand: [-21, -14],
          weapon: 90,
          other: [9, -15],
          otherAngle: 40,
          otherFoot: [8, -3],
        },
      ],
      [
        3,
        {
          lean: 22,
          squash: 0.95,
          x: 12,
          hand: [26, -16],
          weapon: 90,
          other: [0, -12],
          otherAngle: 40,
          foot: [-18, 0],
          otherFoot: [16, 0],
        },
      ],
      [
        4,
        {
          lean: 24,
          squash: 0.93,
          x: 14,
          hand: [27, -15],
          weapon: 90,
          other: [-1, -12],
          otherAngle: 40,
          foot: [-18, 0],
          otherFoot: [16, 0],
        },
      ],
      [
        5,
        {
          lean: 18,
          squash: 0.96,
          x: 10,
          hand: [20, -15],
          weapon: 90,
          other: [2, -12],
          otherAngle: 40,
          foot: [-15, 0],
          otherFoot: [14, 0],
        },
      ],
      [7, { lean: 3, x: 2, hand: [-3, -13], weapon: 40 }],
    ],
    faces: { 2: "shout", 3: "shout", 4: "shout" },
  },
};

/**
 * Where the hands go at the height of a cast; y -33 is 33 above the hips. cast spreads the entry
 * into keys 3 to 6, so the arms stay up while the body rises, hangs and lands. Each hold needs an
 * entry. None sets grip, so heavy, pole and sweep, which attack with both hands, are raised with
 * one.
 */
const raised: Record<Hold, Partial<Pose>> = {
  oneHand: { hand: [-11, -33], weapon: 4, other: [14, -8] },
  heavy: { hand: [-11, -33], weapon: 0, other: [14, -8] },
  pole: { hand: [-12, -32], weapon: 6, other: [14, -8] },
  sweep: { hand: [-12, -32], weapon: 6, other: [14, -8] },
  twin: { hand: [-15, -31], weapon: -18, other: [16, -31], otherAngle: 18 },
  bow: { hand: [-13, -16], other: [15, -35], otherAngle: 78 },
  fan: { hand: [-12, -33], weapon: -8, other: [16, -22] },
  play: { hand: [-6, -18], other: [10, -11], otherAngle: -14 },
  fists: { hand: [-16, -31], weapon: -10, other: [17, -31], otherAngle: 10 },
};

/** Gathers strength, then rises with it: for the great skills. */
const cast = (hold: Hold): Motion => ({
  frames: 8,
  keys: [
    [0, {}],
    [1, { squash: 0.88, lean: 8, y: 1, glow: 0.2, foot: [-10, 0], otherFoot: [10, 0], head: 8 }],
    [2, { squash: 0.84, lean: 10, y: 1, glow: 0.5, foot: [-10, 0], otherFoot: [10, 0], head: 10 }],
    [3, { ...raised[hold], squash: 1.09, lean: -7, y: -7, glow: 0.9, foot: [-8, -6], otherFoot: [8, -5], head: -8 }],
    [4, { ...raised[hold], squash: 1.04, lean: -8, y: -9, glow: 1, foot: [-8, -8], otherFoot: [8, -7], head: -8 }],
    [5, { ...raised[hold], squash: 1, lean: -6, y: -4, glow: 1, foot: [-9, -3], otherFoot: [9, -2], head: -5 }],
    [6, { ...raised[hold], squash: 0.93, lean: -2, glow: 0.6, foot: [-10, 0], otherFoot: [10, 0] }],
    [7, { squash: 0.98, glow: 0.2 }],
  ],
  faces: { 1: "blink", 2: "blink", 3: "shout", 4: "shout", 5: "shout", 6: "shout" },
});

/**
 * The blow has already landed in frame 0: lean starts at its worst, -22, and eases to -16 and -6.
 * Hands and weapon are left out, since the motion serves for all holds. figures.ts shows hit1_0000
 * again for hit1_0001, so key 1 has no picture of its own in a fight.
 */
const hit: Motion = {
  frames: 3,
  keys: [
    [0, { lean: -22, x: -7, squash: 0.93, head: -12, foot: [-10, 0], otherFoot: [8, -4] }],
    [1, { lean: -16, x: -6, squash: 0.96, head: -8, foot: [-10, 0], otherFoot: [7, -1] }],
    [2, { lean: -6, x: -2, head: -2 }],
  ],
  faces: { 0: "hurt", 1: "hurt", 2: "hurt" },
};

/**
 * The figure falls backwards: roll goes over -30 and -64 to -92, a little too far, and settles at
 * -88. From frame 2 on weapon and hands are given outright, so all holds end alike. Without loop
 * it stays down. In figures.ts frame 0 borrows the picture of hit1_0000 and frame 3 that of frame
 * 4, so keys 0 and 3 have no pictures of their own.
 */
const dead: Motion = {
  frames: 5,
  keys: [
    [0, { lean: -24, x: -6, squash: 0.95, head: -14, otherFoot: [10, -6] }],
    [
      1,
      {
        lean: -18,
        roll: -30,
        x: -9,
        y: -9,
        head: -10,
        foot: [-3, -4],
        otherFoot: [14, -9],
        hand: [-10, -24],
        other: [16, -20],
      },
    ],
    [
      2,
      {
        lean: -8,
        roll: -64,
        weapon: 0,
        otherAngle: 10,
        x: -7,
        y: -5,
        foot: [-2, -2],
        otherFoot: [11, -3],
        hand: [-12, -26],
        other: [16, -24],
      },
    ],
    [
      3,
      {
        roll: -92,
        weapon: 8,
        otherAngle: 10,
        x: 14,
        y: -9,
        squash: 0.96,
        foot: [-5, -2],
        otherFoot: [8, 2],
        hand: [-14, -26],
        other: [15, -22],
      },
    ],
    [
      4,
      {
        roll: -88,
        weapon: 8,
        otherAngle: 10,
        x: 14,
        y: -8,
        foot: [-6, 0],
        otherFoot: [8, 0],
        hand: [-15, -24],
        other: [15, -20],
      },
    ],
  ],
  faces: { 0: "hurt", 1: "hurt", 2: "hurt", 3: "dead", 4: "dead" },
};

/**
 * These words go into the names of fighting frames in figures.ts, such as attack1_0003, so
 * renaming one renames the frames. walk is the gait for maps, although its frames are called move
 * there; move is the run of a fight.
 */
export type Action = "stand" | "walk" | "move" | "attack" | "cast" | "hit" | "dead";

/**
 * Builds the whole table at each call and picks one entry. frames reaches stand alone; the others
 * bring their own number, so asking for hit with 5 still gives a motion of 3. What comes back must
 * depend on these three arguments and nothing else, because figures.ts keeps the result of swing
 * under action, hold and frames: a motion that also varied with the hero would get the sway of
 * whoever came first.
 */
export const motionOf = (action: Action, hold: Hold, frames = 8): Motion =>
  ({ stand: stand(frames), walk, move: run(hold), attack: attacks[hold], cast: cast(hold), hit, dead })[action];
