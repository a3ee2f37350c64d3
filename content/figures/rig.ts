// Poses a figure: finds the pose of every frame of a motion and draws it.
import { at, type Point, stroke, turned } from "@tools/figures/svg.ts";
import { body, type Stance } from "../pictures/figures/body.ts";
import { lightOf, paint } from "../pictures/figures/brush.ts";
import { type Hold, type Weapon, weapons } from "../pictures/figures/weapons.ts";
import type { HeroLook } from "../pictures/heroes.ts";
import { type Motion, type Pose, stances } from "./motions.ts";

/** From where the figure is seen: ahead of it, behind it, or half from its side (it looks right). */
export type View = "front" | "back" | "side";

/**
 * Height of the hips above the feet, in units of a motion. Upward is negative, so it is
 * subtracted, and `pose.squash` shrinks it when the figure crouches.
 */
const hips = 25;

/** Units of a portrait for one unit of a motion. */
const unit = 5;

/** A soft curve through the keys' values; loops close. */
function between(keys: [number, number][], frame: number, frames: number, loop: boolean): number {
  // One key means a constant, so neither a neighbour nor a loop matters.
  if (keys.length === 1) return keys[0]![1];
  // Keys must be sorted by frame, since the last one at or before the moment is taken as the start
  // of the segment.
  let i = keys.findLastIndex(([at]) => at <= frame);
  if (i < 0) i = 0;
  const from = keys[i]!;
  // Past the last key a loop heads back to the first value, reached at `frames`. With keys [0, 0]
  // and [6, 10] in 12 frames, frame 9 lies halfway and gives 5. Without a loop the last key
  // becomes its own successor.
  const next = keys[i + 1] ?? (loop ? ([frames, keys[0]![1]] as const) : from);
  // Holds the value after the last key of a motion that does not loop, and avoids dividing by
  // zero.
  if (next[0] === from[0]) return from[1];
  const t = (frame - from[0]) / (next[0] - from[0]);
  // The weight has no slope at either end, so movement eases out of one key and into the next: t =
  // 0.25 gives about 0.16, t = 0.5 gives 0.5.
  return from[1] + (next[1] - from[1]) * (t * t * (3 - 2 * t));
}

/** The pose at a moment, which may lie between frames. */
function poseAt(motion: Motion, hold: Hold, frame: number): Pose {
  const stance = stances[hold];
  // Each key is completed from the stance, not from the key before it. A part that a key leaves
  // out therefore returns to its stance value at that key.
  const keys = motion.keys.map(([at, change]) => [at, { ...stance, ...change }] as const);
  const value = (pick: (pose: Pose) => number) =>
    between(
      keys.map(([at, pose]) => [at, pick(pose)]),
      frame,
      motion.frames,
      motion.loop ?? false,
    );
  // The two coordinates are eased separately but with the same weight, so a point travels in a
  // straight line between two keys.
  const point = (pick: (pose: Pose) => Point): Point => [value((it) => pick(it)[0]), value((it) => pick(it)[1])];
  // A copy, because `stances` is shared by the figures and the loop below overwrites the parts one
  // by one.
  const pose = { ...stance };
  // The stance decides which parts exist, so a part must have a value there before a key can move
  // it.
  for (const name of Object.keys(stance) as (keyof Pose)[]) {
    const part = stance[name];
    if (typeof part === "number") Object.assign(pose, { [name]: value((it) => it[name] as number) });
    else Object.assign(pose, { [name]: point((it) => it[name] as Point) });
  }
  return pose;
}

/**
 * What hangs loose (capes, plumes, beards, hems) lags behind the body like a pendulum. Gives its angle for each frame;
 * positive is to the left.
 */
export function swing(motion: Motion, hold: Hold): number[] {
  // The factors below apply per step and are not scaled by this count, so changing it also changes
  // how stiff and how damped the swing is.
  const steps = 6;
  const angles: number[] = [];
  let [angle, speed] = [0, 0];
  // The pendulum starts at rest. A loop runs four rounds and keeps the last, so that the start has
  // mostly died away and the end meets the beginning; either way one angle per frame is returned.
  const rounds = motion.loop ? 4 : 1;
  const place = (frame: number) => {
    // The first step looks back before frame 0. A loop of 12 frames reads 11.83 there, its own
    // end; other motions stay at frame 0 and so begin without a push.
    const pose = poseAt(motion, hold, motion.loop ? (frame + motion.frames) % motion.frames : Math.max(0, frame));
    return pose.x + pose.lean * 0.55 + pose.roll * 0.3;
  };
  // The angle at which the pendulum would come to rest if neither the body nor the gust moved it.
  const wind = motion.wind ?? 5;
  for (let round = 0; round < rounds; round++) {
    for (let frame = 0; frame < motion.frames; frame++) {
      for (let step = 0; step < steps; step++) {
        const now = frame + step / steps;
        // How far the body moved during this step. Moving right gives a positive push, which
        // swings loose things to the left.
        const push = (place(now) - place(now - 1 / steps)) * 2.6;
        // Goes through exactly one sine wave per motion, so the gust joins up where a loop starts
        // again.
        const gust = Math.sin(((now / motion.frames) * 2 + 0.1) * Math.PI) * 3;
        // Spring and damping: 6% of the distance to the resting angle is added to the speed, and
        // 20% of the old speed is lost. Speed changes before the angle does.
        speed += push + (wind + gust - angle) * 0.06 - speed * 0.2;
        angle += speed;
      }
      // The limits apply to the stored angle alone; the simulation goes on with the unclamped one.
      if (round === rounds - 1) angles.push(Math.max(-6, Math.min(58, angle)));
    }
  }
  return angles;
}

/** The crescent that a fast weapon leaves in the air. */
function trail(motion: Motion, hold: Hold, frame: number, weapon: Weapon, colour: string): string {
  if (!motion.strikes?.includes(frame)) return "";
  // `reach` is in portrait units while poses are in motion units, so a glaive's 62 and 34 become
  // 12.4 and 6.8.
  const [tip, edge] = [weapon.reach[0] / unit, weapon.reach[1] / unit];
  // A thrust has no arc, so it gets a straight streak at the hand. The streak is drawn pointing
  // right while weapons are drawn upright, hence the turn by `pose.weapon - 90`.
  if (motion.stab) {
    const pose = poseAt(motion, hold, frame);
    const [x, y] = turned(pose.hand, pose.lean);
    const streak = `M${tip + 12} 0Q${tip - 12} -9 ${tip - 62} -3.4L${tip - 48} 0L${tip - 62} 3.4Q${tip - 12} 9 ${tip + 12} 0Z`;
    const body = `<path d="${streak}" fill="${colour}" opacity=".75"/>`;
    return at(x + pose.x, y + pose.y - hips * pose.squash, body, pose.weapon - 90);
  }
  const samples = 14;
  const tips: Point[] = [];
  const edges: Point[] = [];
  for (let i = 0; i <= samples; i++) {
    // Fifteen poses cover the last 1.1 frames, oldest first; the final one is the frame itself, so
    // the crescent ends at the drawn weapon.
    const pose = poseAt(motion, hold, frame - 1.1 + (i * 1.1) / samples);
    const spot = (length: number): Point => {
      const [x, y] = turned(pose.hand, pose.lean);
      const [dx, dy] = turned([0, -length], pose.weapon);
      // The hand leans with the body about the hips, whereas the weapon's angle counts from
      // upright. The sum is then moved from the hips to ground coordinates.
      return [x + dx + pose.x, y + dy + pose.y - hips * pose.squash];
    };
    tips.push(spot(tip));
    // The inner edge starts at the tip, giving no width at the oldest sample, and widens to the
    // full cutting part at the newest.
    edges.push(spot(tip - (tip - edge) * Math.sqrt(i / samples)));
  }
  const line = (points: Point[]) => points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join("L");
  const [first, last] = [tips[0]!, tips.at(-1)!];
  // The outline runs out along the tips and back along the reversed edges. The gradient fades
  // towards the oldest tip, and the white line follows just the later half.
  return (
    `<linearGradient id="trail" gradientUnits="userSpaceOnUse" x1="${first[0]}" y1="${first[1]}" x2="${last[0]}" y2="${last[1]}"><stop stop-color="${colour}" stop-opacity="0"/><stop offset=".9" stop-color="${colour}" stop-opacity=".85"/></linearGradient>` +
    `<path d="M${line(tips)}L${line(edges.reverse())}Z" fill="url(#trail)"/>` +
    stroke(`M${line(tips.slice(7))}`, "#fff", 1.8, 0.9)
  );
}

/**
 * Faint glows are dropped, which saves two circles nobody would see. At an amount of 1 the radii
 * are 19 for the colour and 11 for the white core.
 */
const glowOf = (amount: number, colour: string, [x, y]: Point): string =>
  amount < 0.05
    ? ""
    : `<circle cx="${x}" cy="${y}" r="${10 + amount * 9}" fill="${colour}" opacity="${(amount * 0.28).toFixed(2)}"/><circle cx="${x}" cy="${y}" r="${5 + amount * 6}" fill="#fff" opacity="${(amount * 0.4).toFixed(2)}"/>`;

/** One frame of a figure, its feet at the origin. */
export function drawFigure(look: HeroLook, motion: Motion, frame: number, view: View, swung: number): string {
  const weapon = weapons[look.weapon];
  const pose = poseAt(motion, weapon.hold, frame);
  const height = pose.y - hips * pose.squash;
  // Turns motion units into portrait units, a little stretched. To the left, broad figures reach
  // further: a bulk of 1.4 gives 1.26, while slim ones keep at least 1.05.
  const reach = ([x, y]: Point): Point => [x * unit * (x < 0 ? Math.max(1.05, look.bulk * 0.9) : 1.1), y * unit * 1.05];
  // Feet are given from the ground but the body hangs from its hips, so the height is taken off: a
  // foot at y 0 under hips at -25 lands 125 portrait units below them. Seen from front or back,
  // `side` sets the feet apart and stride counts for little.
  const foot = ([x, y]: Point, side: number): Point => [
    (view === "side" ? x * 0.95 - pose.x * 0.25 : x * 0.3 + side * 4) * unit,
    (y - height) * unit,
  ];
  const stance: Stance = {
    lean: pose.lean,
    head: pose.head,
    hand: reach(pose.hand),
    weapon: pose.weapon,
    other: reach(pose.other),
    otherAngle: pose.otherAngle,
    grip: Math.abs(pose.grip) > 1 ? pose.grip * unit : 0,
    // A weapon that is shouldered or raised passes behind the head, so that the face stays free.
    behind: pose.hand[0] < -6 && pose.hand[1] < -12 && Math.abs(pose.weapon) < 80,
    aiming: pose.draw > 0.05,
    elbows: [pose.hand[1] < -17 && pose.hand[0] < -8 ? -1 : 1, pose.other[0] > 13 ? 1 : -1],
    feet: [foot(pose.foot, -1), foot(pose.otherFoot, 1)],
  };
  // Who lies on the ground lies on his cape.
  const force = (0.35 + swung / 70) * (1 - Math.min(1, Math.abs(pose.roll) / 80));
  // Wind passes through one full phase per motion, so loose cloth also loops. Frames without a
  // face of their own are "calm".
  const figure = paint("quick", look.glow, (brush) =>
    body(brush, look, stance, {
      wind: { force, phase: (frame / motion.frames) * 2 * Math.PI },
      legs: hips * unit,
      headSize: 1.42,
      weaponSize: 0.98,
      expression: motion.faces?.[frame] ?? "calm",
      fromBehind: view === "back",
    }),
  );
  // A reach of 0 marks what the other hand holds, such as the bow and the zither; the glow then
  // sits at that hand.
  const [handX, handY] = turned(weapon.reach[0] ? pose.hand : pose.other, pose.lean);
  // The glow sits three quarters of the way to the tip: 6.3 units from the hand for a sword with a
  // reach of 42.
  const [tipX, tipY] = turned([0, (-weapon.reach[0] / unit) * 0.75], pose.weapon);
  const light = glowOf(pose.glow, look.glow, [handX + tipX, handY + tipY]);
  // The trail already carries the pose's offset and must stay outside the shift. The figure is in
  // portrait units and is scaled back by 1/5, while the light is in motion units and is not.
  const whole =
    trail(motion, weapon.hold, frame, weapon, lightOf(look.glow)) +
    at(pose.x, height, at(0, 0, figure, 0, 1 / unit) + light);
  const size = look.bulk > 1.25 ? 1.06 : 1;
  // Roll turns the whole figure about its feet. A squashed one grows wider to keep its mass: a
  // squash of 0.81 widens it by 1 / 0.9, about 1.11.
  return at(0, 0, whole, pose.roll, [size / Math.sqrt(pose.squash), size]);
}
