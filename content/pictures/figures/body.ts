// Puts a hero together in a stance. Portraits and animated figures both come from here, so they always match.
import { at, joint, type Point, turned } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import type { Brush } from "./brush.ts";
import { belt, cape, gown, stole, tassets, trunk } from "./clothes.ts";
import type { Expression } from "./face.ts";
import { onBack, shield, spell } from "./gear.ts";
import type { Wind } from "./hair.ts";
import { head } from "./head.ts";
import { arm, hand, type Limb, leg, pauldron, robed } from "./limbs.ts";
import { distance, hang, plus } from "./shapes.ts";
import { bowstring, weapons } from "./weapons.ts";

/** Points are measured from the hips; the hands lean with the upper body, angles do not. */
export interface Stance {
  lean: number;
  /** Tilt of the head. */
  head: number;
  /** The hand nearer to the viewer, and the angle of its weapon: 0 is upright, 90 points ahead. */
  hand: Point;
  weapon: number;
  /** The far hand, and the angle of what it holds. */
  other: Point;
  otherAngle?: number;
  /** The far hand holds the weapon too, this far from the near one. */
  grip?: number;
  /** The weapon is in the far hand instead. */
  swapped?: boolean;
  /** Moves the weapon through the hand, towards its tip. */
  slide?: number;
  /** The weapon passes behind the body. */
  behind?: boolean;
  /** Turns the edge of the weapon to the other side. */
  reversed?: boolean;
  /** An empty hand is open instead of a fist. */
  open?: boolean;
  /** A bow is drawn. */
  aiming?: boolean;
  /** The sides to which the near and the far elbow point. */
  elbows?: [number, number];
  /** The soles, near and far. */
  feet: [Point, Point];
}

export interface Staging {
  wind: Wind;
  /** Length of the legs, and sizes of head and weapon: animated figures are shorter and have larger heads. */
  legs: number;
  headSize: number;
  weaponSize: number;
  expression?: Expression;
  fromBehind?: boolean;
  /** Without weapon and legs. The renderer aborts on clipped parts that lie far outside a picture. */
  bust?: boolean;
}

/** Where the middle of the head is, before the body leans. */
export const headCentre = (size: number): Point => [3, -116 - 42 * size];

export function body(b: Brush, look: HeroLook, stance: Stance, staging: Staging): string {
  const { wind, legs, headSize, weaponSize, expression = "calm", fromBehind = false } = staging;
  const { bulk } = look;
  const { lean, grip, swapped, feet, otherAngle = 0 } = stance;
  const weapon = weapons[look.weapon];
  const angle = stance.weapon - lean;
  const upper = (drawing: string): string => at(0, 0, drawing, lean);
  const wide = (drawing: string): string => at(0, 0, drawing, 0, [bulk, 1]);

  const other = grip ? plus(stance.hand, turned([0, -grip], angle)) : stance.other;
  const [nearBend, farBend] = stance.elbows ?? [1, other[0] > 70 ? 1 : -1];
  const armOf = (x: number, wrist: Point, bend: number): Limb => {
    const shoulder: Point = [x * bulk, -95];
    return [shoulder, joint(shoulder, wrist, 56, 54, bend), wrist];
  };
  const [near, far] = [armOf(-41, stance.hand, nearBend), armOf(38, other, farBend)];
  const cover = ([shoulder, elbow]: Limb, side: number): string => {
    const lift = Math.max(-10, Math.min(32, (hang(shoulder, elbow) * side - 20) * 0.4));
    const size = (bulk + 1) / 2 - (look.sex === "f" ? 0.12 : 0);
    return at(shoulder[0], shoulder[1], pauldron(b, look), lift * side, [size * (side < 0 ? -0.8 : 1), size]);
  };

  const legOf = (x: number, [footX, footY]: Point, bend: number): Limb => {
    const hip: Point = [x * bulk, 0];
    const ankle: Point = [footX, footY - 20];
    return [hip, joint(hip, ankle, (legs - 20) * 0.52, (legs - 20) * 0.5, bend), ankle];
  };
  const outwards = b.finish !== "quick" && feet[0][0] < -30;
  const [nearLeg, farLeg] = [legOf(-17, feet[0], outwards ? 1 : -1), legOf(18, feet[1], -1)];
  const thighs: [number, number] = [hang(nearLeg[0], nearLeg[1]), hang(farLeg[0], farLeg[1])];
  const floor = Math.max(feet[0][1], feet[1][1]);
  const skirt = robed(look)
    ? gown(b, look, Math.min(feet[0][0], feet[1][0]), Math.max(feet[0][0], feet[1][0]), floor - 8, wind)
    : at(0, 0, tassets(b, look, thighs, wind), 0, [bulk, legs / 200]);
  const lower = staging.bust ? "" : leg(b, look, farLeg, 1) + leg(b, look, nearLeg, outwards ? -1 : 1) + skirt;

  const armed = !staging.bust;
  const [x, y] = swapped ? other : stance.hand;
  const size: Point = [stance.reversed ? -weaponSize : weaponSize, weaponSize];
  const held = armed && weapon.draw ? at(x, y, at(0, -(stance.slide ?? 0), weapon.draw(b, look)), angle, size) : "";
  const string =
    weapon.hold === "bow" ? bowstring(b, stance.aiming ? distance(stance.hand, other) / weaponSize : undefined) : "";
  const aim = stance.aiming ? hang(stance.hand, other) + 90 : otherAngle - lean;
  const second = armed && weapon.other ? at(other[0], other[1], string + weapon.other(b, look), aim, weaponSize) : "";
  const empty = (limb: Limb): number | undefined =>
    stance.open || weapon.hold === "play" ? undefined : hang(limb[1], limb[2]) + 90;
  const nearHand = hand(b, look, near, held && !swapped ? angle : empty(near));
  const farHand = hand(b, look, far, grip || swapped ? angle : second && weapon.hold !== "play" ? aim : empty(far));

  const free = armed && !grip && !swapped && !second;
  const conjures = free && stance.open && robed(look) && look.sex === "m" && look.quality > 3;
  const extra =
    (free && look.gear === "shield" ? at(other[0], other[1], shield(b, look), -4) : "") +
    (conjures ? at(other[0] + 14, other[1] - 42, spell(b, look)) : "");

  const { back, front } = head(b, look, wind, expression, fromBehind);
  const onNeck = (drawing: string): string => at(3, -116, at(0, -42, drawing), stance.head, headSize);
  const mantle = look.cape ? cape(b, look.cape, legs * 0.8, wind) : "";
  const silk = look.stole ? stole(b, look.stole, wind) : "";
  const farArm = arm(b, look, far, wind) + cover(far, -1);
  const nearArm = arm(b, look, near, wind) + cover(near, 1);
  const chest = wide(trunk(b, look) + belt(b, look, wind));
  if (fromBehind) {
    const plain = wide(b.part("M-32 -10L-46 -100Q0 -128 44 -100L34 -10Z", look.cloth));
    return upper(held + second + farArm + nearArm + farHand + nearHand) + lower + upper(plain + mantle + onNeck(front));
  }
  return (
    upper(silk) +
    mantle +
    upper(armed ? onBack(b, look, wind) : "") +
    upper(onNeck(back) + (stance.behind ? held : "") + farArm) +
    lower +
    upper(chest + nearArm + onNeck(front) + (stance.behind ? "" : held) + second + farHand + extra + nearHand)
  );
}
