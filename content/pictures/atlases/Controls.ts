// Small marks of shared widgets.
import { type Picture, svg } from "../style.ts";
import { goodMark, pedestal } from "../ui/marks.ts";
import { arrow, plain } from "../ui/small.ts";

/** A bubble of speech. */
function bubble(name: string, tail: boolean): Picture {
  const d = tail
    ? "M14 4H146Q156 4 156 14V66Q156 76 146 76H52L34 94L36 76H14Q4 76 4 66V14Q4 4 14 4Z"
    : "M14 4H146Q156 4 156 14V80Q156 90 146 90H14Q4 90 4 80V14Q4 4 14 4Z";
  return {
    name,
    slice: tail ? [18, 20, 32, 62] : [18, 20, 20, 20],
    svg: svg(
      160,
      98,
      `<path d="${d}" fill="#000" opacity="0.4" transform="translate(1 2)" filter="url(#soft1)"/><path d="${d}" fill="url(#paper)" stroke="#6b3a1c" stroke-width="2.400"/><path d="M14 8H146" stroke="#fff" stroke-width="1.600" opacity="0.8"/>`,
    ),
  };
}

export default [
  pedestal,
  bubble("qipao", true),
  bubble("qipao2", false),
  arrow("arrow", 0),
  arrow("arrow1", 180),
  arrow("arrow2", 0),
  plain("add", "health-normal", "bronze", 40),
  plain("mail_n", "envelope", "ivory", 64),
  goodMark("daoju_libao2", "gift-box_red", 72),
  plain("btnPreview_2", "tied-scroll", "ivory", 64),
  goodMark("diamond", "ingot_gold"),
  plain("hp", "hearts", "red", 40),
  goodMark("atk", "sword_red"),
  goodMark("def", "shield_blue"),
  plain("sex_1", "male", "blue", 32),
  plain("sex_2", "female", "pink", 32),
  plain("change", "cycle", "gold", 48),
  plain("equal", "plain-arrow", "gold", 40),
] satisfies Picture[];
