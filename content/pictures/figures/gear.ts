// What some heroes carry besides their weapon.
import { at } from "@tools/figures/svg.ts";
import type { HeroLook } from "../heroes.ts";
import type { Brush } from "./brush.ts";
import type { Wind } from "./hair.ts";
import { beast } from "./headwear.ts";
import { oval, times } from "./shapes.ts";

/** A commander's pennants or an archer's quiver, in the coordinates of the trunk. */
export function onBack(b: Brush, look: HeroLook, { phase }: Wind): string {
  const { metal, plume, cloth } = look;
  // The bow is tested before the gear, so an archer gets a quiver even if his gear is "pennants".
  if (look.weapon === "bow") {
    const arrow = b.line("M0 0V-60", "#d8a860", 3) + b.part("M0 -44L-8 -54V-78L0 -68L8 -78V-54Z", plume, { depth: 0 });
    const quiver = b.part("M-15 -130H15L11 0H-11Z", "#6a3a28") + b.metal("M-17 -136H17V-124H-17Z", metal);
    // Three arrows stand at x -8, 0 and 8, turned by -9, 0 and 9 degrees. The quiver follows them
    // so that it hides the lower shafts.
    return at(-14, -20, times(3, (i) => at(i * 8 - 8, -110, arrow, i * 9 - 9)) + quiver, -34);
  }
  if (look.gear !== "pennants") return "";
  const pennant = (turn: number): string => {
    // The turn serves as an offset in the wave, so the flags do not flutter in step. The result
    // lies between -7 and 7, which moves the tip between y -143 and -129.
    const flutter = Math.round(Math.sin(phase + turn) * 7);
    const shape = `M0 -176Q26 -170 56 ${-136 + flutter}Q30 -132 0 -104Z`;
    const flag =
      b.part(shape, look.cape ?? cloth, { depth: 4, over: b.line(shape, metal, 8) }) + b.fill(oval(16, -142, 7), metal);
    const pole = b.metal("M-2.500 0V-178L-6 -184L0 -200L6 -184L2.500 -178V0Z", metal);
    // The sign mirrors flags that lean left so that they fly outwards. A turn of 0 would scale the
    // pennant to no width.
    return at(0, -70, flag + pole, turn, [Math.sign(turn), 1]);
  };
  // The outer pair comes first, so the inner pair overlaps it.
  return [-40, 40, -21, 23].map(pennant).join("");
}

/** A round shield, to go over the far hand. */
export const shield = (b: Brush, { plate, metal, jewel }: HeroLook): string =>
  b.metal(oval(4, 0, 42, 58), metal) +
  b.metal(oval(6, 0, 35, 51), plate, { depth: 9, pattern: "scales" }) +
  at(9, 0, beast(b, metal, jewel), 0, [1.1, 1.35]);

/** A spell gathering above an open hand. */
export const spell = (b: Brush, { glow }: HeroLook): string =>
  b.fill(oval(0, 0, 27), glow, 0.22) +
  b.fill("M0 17C-24 14 -20 -12 -6 -20Q-6 -10 0 -12Q-2 -28 8 -38C8 -20 30 10 0 17Z", glow, 0.85) +
  b.fill("M0 13C-13 10 -9 -3 3 -12C4 -2 14 10 0 13Z", "#fff", 0.9);
