// Poses a figure: finds the pose of every frame of a motion and draws it.
import { arm, cape, chest, fist, leg, neck, pauldron, shoulder, skirt } from "@content/figures/bodies.ts";
import { type Face, head } from "@content/figures/heads.ts";
import type { Look } from "@content/figures/look.ts";
import { type Motion, type Pose, stances } from "@content/figures/motions.ts";
import { type Hold, type Weapon, weapons } from "@content/figures/weapons.ts";
import { at, ink, joint, type Point, stroke, turned } from "./svg.ts";

/** From where the figure is seen: ahead of it, behind it, or half from its side (it looks right). */
export type View = "front" | "back" | "side";

/**
 * Height of the hip joint above the ground. Body parts are drawn relative to it, and a squashed
 * pose lowers it: at squash 0.8 it lies at 16.8 instead of 21.
 */
const hips = 21;

/** A soft curve through the keys' values; loops close. */
function between(keys: [number, number][], frame: number, frames: number, loop: boolean): number {
  if (keys.length === 1) return keys[0]![1];
  // Keys must be sorted by frame, since the last one at or before the moment starts the stretch.
  let i = keys.findLastIndex(([at]) => at <= frame);
  if (i < 0) i = 0;
  const from = keys[i]!;
  // Past the last key, a loop heads back to the first key's value, placed at the frame after the
  // last one; a single play holds its last value.
  const next = keys[i + 1] ?? (loop ? ([frames, keys[0]![1]] as const) : from);
  // Two keys at the same frame, or a held last key, would otherwise divide by zero below.
  if (next[0] === from[0]) return from[1];
  const t = (frame - from[0]) / (next[0] - from[0]);
  // Eases in and out. From value 0 at frame 0 to 20 at frame 10, frame 2 gives t 0.2, eased to
  // 0.104, hence 2.08; frame 5 gives exactly 10.
  return from[1] + (next[1] - from[1]) * (t * t * (3 - 2 * t));
}

/** The pose at a moment, which may lie between frames. */
export function poseAt(motion: Motion, hold: Hold, frame: number): Pose {
  const stance = stances[hold];
  // A key names only what differs from the stance. A part it leaves out returns to the stance at
  // that key; it does not keep the previous key's value.
  const keys = motion.keys.map(([at, change]) => [at, { ...stance, ...change }] as const);
  const value = (pick: (pose: Pose) => number) =>
    between(
      keys.map(([at, pose]) => [at, pick(pose)]),
      frame,
      motion.frames,
      motion.loop ?? false,
    );
  const point = (pick: (pose: Pose) => Point): Point => [value((it) => pick(it)[0]), value((it) => pick(it)[1])];
  const pose = { ...stance };
  // The stance decides which parts are animated and how: numbers directly, everything else as a
  // point, x and y eased separately. A part that the stance lacks never reaches the pose.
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
  const steps = 6;
  const angles: number[] = [];
  let [angle, speed] = [0, 0];
  // A loop is run four times and only the last round is recorded, so the start from rest has faded
  // and the last frame leads into the first.
  const rounds = motion.loop ? 4 : 1;
  const place = (frame: number) => {
    // The first step looks slightly before frame 0. A loop wraps round to its end there, while a
    // single play stays at frame 0 and so starts without a push.
    const pose = poseAt(motion, hold, motion.loop ? (frame + motion.frames) % motion.frames : Math.max(0, frame));
    return pose.x + pose.lean * 0.55 + pose.roll * 0.3;
  };
  const wind = motion.wind ?? 5;
  for (let round = 0; round < rounds; round++) {
    for (let frame = 0; frame < motion.frames; frame++) {
      for (let step = 0; step < steps; step++) {
        const now = frame + step / steps;
        const push = (place(now) - place(now - 1 / steps)) * 2.6;
        // Makes one full wave per motion, so the gust also joins up when the motion loops.
        const gust = Math.sin(((now / motion.frames) * 2 + 0.1) * Math.PI) * 3;
        // The body's movement pushes, a spring pulls towards the wind's angle, and the last term
        // damps. Without the damping the swinging would not settle.
        speed += push + (wind + gust - angle) * 0.06 - speed * 0.2;
        angle += speed;
      }
      // Only the recorded angle is limited; the simulation itself goes on with the unlimited one.
      if (round === rounds - 1) angles.push(Math.max(-6, Math.min(58, angle)));
    }
  }
  return angles;
}

/** The crescent that a fast weapon leaves in the air. */
function trail(motion: Motion, hold: Hold, frame: number, weapon: Weapon): string {
  if (!motion.strikes?.includes(frame)) return "";
  if (motion.stab) {
    const pose = poseAt(motion, hold, frame);
    const [x, y] = turned(pose.hand, pose.lean);
    const streak = `M${weapon.reach[0] + 12} 0Q${weapon.reach[0] - 12} -9 ${weapon.reach[0] - 62} -3.4L${weapon.reach[0] - 48} 0L${weapon.reach[0] - 62} 3.4Q${weapon.reach[0] - 12} 9 ${weapon.reach[0] + 12} 0Z`;
    const body = `<path d="${streak}" fill="${weapon.trail ?? "#ffffff"}" opacity=".75"/>`;
    // The streak is drawn pointing right, but a weapon at angle 0 points up, hence the 90 degrees
    // less.
    return at(x + pose.x, y + pose.y - hips * pose.squash, body, pose.weapon - 90);
  }
  const samples = 14;
  const tips: Point[] = [];
  const edges: Point[] = [];
  for (let i = 0; i <= samples; i++) {
    // Samples run from 1.1 frames ago (i = 0) up to the present frame (i = 14), using poses
    // between frames to get a smooth curve.
    const pose = poseAt(motion, hold, frame - 1.1 + (i * 1.1) / samples);
    const spot = (length: number): Point => {
      const [x, y] = turned(pose.hand, pose.lean);
      // The weapon's angle is already absolute, so the lean turns only the hand's place.
      const [dx, dy] = turned([0, -length], pose.weapon);
      return [x + dx + pose.x, y + dy + pose.y - hips * pose.squash];
    };
    tips.push(spot(weapon.reach[0]));
    // The inner edge starts at the tip and moves inwards, so the crescent is pointed at its old
    // end. With reaches 40 and 10 it goes from 40 to 10.
    edges.push(spot(weapon.reach[0] - (weapon.reach[0] - weapon.reach[1]) * Math.sqrt(i / samples)));
  }
  const line = (points: Point[]) => points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join("L");
  const colour = weapon.trail ?? "#ffffff";
  const [first, last] = [tips[0]!, tips.at(-1)!];
  // The outline runs forward along the tips and back along the reversed edges. The white line
  // covers only the newer half of the path.
  return (
    `<linearGradient id="trail" gradientUnits="userSpaceOnUse" x1="${first[0]}" y1="${first[1]}" x2="${last[0]}" y2="${last[1]}"><stop stop-color="${colour}" stop-opacity="0"/><stop offset=".9" stop-color="${colour}" stop-opacity=".85"/></linearGradient>` +
    `<path d="M${line(tips)}L${line(edges.reverse())}Z" fill="url(#trail)"/>` +
    stroke(`M${line(tips.slice(7))}`, "#fff", 1.8, 0.9)
  );
}

const glowOf = (amount: number, colour: string, [x, y]: Point): string =>
  amount < 0.05
    ? ""
    : `<circle cx="${x}" cy="${y}" r="${10 + amount * 9}" fill="${colour}" opacity="${(amount * 0.28).toFixed(2)}"/><circle cx="${x}" cy="${y}" r="${5 + amount * 6}" fill="#fff" opacity="${(amount * 0.4).toFixed(2)}"/>`;

/** One frame of a figure, its feet at the origin. */
export function drawFigure(look: Look, motion: Motion, frame: number, view: View, swung: number): string {
  const weapon = weapons[look.weapon];
  const pose = poseAt(motion, weapon.hold, frame);
  // Who lies on the ground lies on his cape.
  const sway = swung * (1 - Math.min(1, Math.abs(pose.roll) / 80));
  const face: Face = motion.faces?.[frame] ?? "calm";
  const back = view === "back";
  const turn = view === "side" ? 1 : 0;
  const bulk = look.bulk;
  const hem = hips - 2;
  const hand = pose.hand;
  // Whatever goes through `body` is turned by the lean as well, so the lean is taken off here to
  // keep the weapon's angle absolute.
  const angle = pose.weapon - pose.lean;
  const grip = turned([0, -pose.grip], angle);
  // With a grip beyond 1 the second hand is fixed to the weapon, that far along it from the first,
  // and the pose's own place for it is ignored.
  const other: Point = Math.abs(pose.grip) > 1 ? [hand[0] + grip[0], hand[1] + grip[1]] : pose.other;
  const nearShoulder: Point = [shoulder.near[0] * bulk, shoulder.near[1]];
  const farShoulder: Point = [shoulder.far[0] * bulk, shoulder.far[1]];
  const nearElbow = joint(nearShoulder, hand, 9.5, 10, -1);
  const farElbow = joint(farShoulder, other, 9.5, 10, other[0] > farShoulder[0] + 8 ? 1 : -1);
  const body = (part: string) => (part ? at(pose.x, pose.y - hips * pose.squash, part, pose.lean) : "");

  // Legs are placed outside `body`, so leaning moves neither hips nor feet.
  const legOf = (side: "near" | "far") => {
    const from: Point = [(side === "near" ? -4.6 : 4.6) * bulk + pose.x, pose.y - (hips - 1) * pose.squash];
    const foot = side === "near" ? pose.foot : pose.otherFoot;
    // Seen from ahead or behind, strides shrink and the feet stand apart: a near foot at 10 lands
    // at -0.85 instead of 9, before the body's shift is added.
    const to: Point = [
      foot[0] * 0.9 * (view === "side" ? 1 : 0.35) + (view === "side" ? 0 : side === "near" ? -4 : 4) + pose.x * 0.75,
      foot[1],
    ];
    return leg(look, from, joint(from, [to[0], to[1] - 3], 8.4, 8.4, turn ? -1 : 0.2), to, side === "far", turn);
  };

  const held = at(hand[0], hand[1], weapon.draw(look), angle);
  const otherItem = weapon.other ? at(other[0], other[1], weapon.other(look), pose.otherAngle - pose.lean) : "";
  const bow = weapon.hold === "bow" ? bowString(pose, other, hand) : "";
  const nearArm =
    arm(look, nearShoulder, nearElbow, hand, false) + fist(look, hand, false) + pauldron(look, nearShoulder, false);
  const farArm = arm(look, farShoulder, farElbow, other, true) + pauldron(look, farShoulder, true);
  const tip = turned([0, -weapon.reach[0] * 0.75], angle);
  const light = glowOf(
    pose.glow,
    weapon.trail ?? "#ffe9a0",
    weapon.reach[0] ? [hand[0] + tip[0], hand[1] + tip[1]] : other,
  );
  const headPart = at(neck[0] + turn * 1.4, neck[1] - 13.8, head(look, { turn, back, face, sway }), pose.head, 0.95);
  const trunk = at(0, 0, skirt(look, sway, hem) + chest(look, back, turn), 0, [bulk, 1]);
  const mantle = cape(look, sway, 33, back);
  // A weapon that is shouldered or raised passes behind the head, so that the face stays free.
  const behind = hand[0] < -6 && Math.abs(pose.weapon) < 60;

  // Later layers cover earlier ones. From behind, arms and weapon therefore come first and the
  // cape lies over the trunk; otherwise the cape comes first.
  const layers = back
    ? [
        body(farArm + fist(look, other, true) + otherItem),
        body(held + nearArm),
        legOf("far"),
        legOf("near"),
        body(trunk),
        body(mantle),
        body(headPart),
      ]
    : [
        body(mantle + farArm),
        legOf("far"),
        legOf("near"),
        behind ? body(held) : "",
        body(trunk + headPart),
        behind ? "" : body(held),
        body(otherItem + bow + fist(look, other, true) + nearArm + light),
      ];
  const inner = trail(motion, weapon.hold, frame, weapon) + layers.join("");
  const size = look.size;
  // Squashing widens the figure to keep its bulk: squash 0.81 makes it about 1.11 times as wide.
  const wide = 1 / Math.sqrt(pose.squash);
  return at(0, 0, inner, pose.roll, [size * wide, size]);
}

function bowString(pose: Pose, [x, y]: Point, hand: Point): string {
  // The string's ends lie 26 to either side of the bow hand and turn with the bow, less the lean
  // that `body` adds.
  const ends = [-26, 26].map((end) => turned([-4, end], pose.otherAngle - pose.lean));
  // A drawn string bends to the drawing hand, which also holds the arrow's end.
  const pulled: Point = pose.draw > 0.05 ? hand : [x - 4, y];
  const string = `M${x + ends[0]![0]} ${y + ends[0]![1]}L${pulled[0]} ${pulled[1]}L${x + ends[1]![0]} ${y + ends[1]![1]}`;
  if (pose.draw < 0.05) return stroke(string, "#f6efd8", 0.9);
  const arrow = `M${hand[0]} ${hand[1]}L${x + 15} ${y}`;
  return (
    stroke(string, "#f6efd8", 0.9) +
    stroke(arrow, ink, 3) +
    stroke(arrow, "#c99a5a", 1.4) +
    `<path d="M${x + 12} ${y - 3}L${x + 20} ${y}L${x + 12} ${y + 3}Z" fill="#dfe7ec" stroke="${ink}" stroke-width="1.1"/>`
  );
}
