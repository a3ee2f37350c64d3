// Small marks of shared widgets.
import type { Picture } from "../style.ts";
import { goodMark, pedestal } from "../ui/marks.ts";
import { arrow, plain } from "../ui/small.ts";

/**
 * The first argument is the picture's name, followed by an icon or good and, for plain, a material
 * and a size. arrow and arrow2 share the angle 0, so one drawing goes by two names; arrow1 gets
 * 180.
 */
export default [
  pedestal,
  arrow("arrow", 0),
  arrow("arrow1", 180),
  arrow("arrow2", 0),
  plain("add", "health-normal", "bronze", 40),
  plain("mail_n", "envelope", "ivory", 64),
  goodMark("diamond", "ingot_gold"),
  plain("hp", "hearts", "red", 40),
  goodMark("atk", "sword_red"),
  goodMark("def", "shield_blue"),
  plain("sex_1", "male", "blue", 32),
  plain("sex_2", "female", "pink", 32),
  plain("change", "cycle", "gold", 48),
  plain("equal", "plain-arrow", "gold", 40),
] satisfies Picture[];
