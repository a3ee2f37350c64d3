// A whole head: face, hair, beard and what is worn on it.
import type { Headwear, HeroLook } from "../heroes.ts";
import type { Brush } from "./brush.ts";
import { type Expression, ear, face, mouth } from "./face.ts";
import { beard, fringe, moustache, scalp, sidelock, type Wind } from "./hair.ts";
import { headwear } from "./headwear.ts";

/**
 * These hide the hair: they rule out a sidelock, and from behind the nape takes the colour of the
 * plate.
 */
const helmets = new Set<Headwear>(["helmet", "winged", "horned", "lion"]);

const skull = (b: Brush, colour: string): string => b.part("M-50 -10C-58 -80 52 -80 45 -10Z", colour);

/** `back` goes behind the body, `front` over it. */
export function head(b: Brush, look: HeroLook, wind: Wind, expression: Expression, fromBehind = false) {
  // The default is needed because the bald entry returns no `back`.
  const { back = "", front } = headwear[look.head](b, look, wind);
  const bald = look.head === "bald";
  // From behind there is no face, and everything goes into `front`. The nape comes last, over the
  // lower part of the headwear.
  if (fromBehind)
    return {
      back: "",
      front:
        back +
        skull(b, bald ? look.skin : look.hair) +
        front +
        b.part(
          "M-50 -20Q0 -46 45 -22Q50 30 20 44Q-46 54 -50 -20Z",
          bald ? look.skin : helmets.has(look.head) ? look.plate : look.hair,
        ),
    };
  const longHair = look.fringe && (look.sex === "f" || look.bulk < 1) && !helmets.has(look.head);
  // The order matters: the mouth goes over the beard, the moustache over the mouth, and fringe and
  // headwear over all of them. The ear follows the scalp so that hair does not cover it.
  return {
    back,
    front:
      face(b, look, expression) +
      (bald ? "" : scalp(b, look)) +
      ear(b, look) +
      beard(b, look, wind) +
      mouth(b, look, expression) +
      moustache(b, look) +
      (longHair ? sidelock(b, look, wind) : "") +
      fringe(b, look) +
      front,
  };
}
