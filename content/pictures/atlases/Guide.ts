// The tutorial.
import { thing } from "../icons.ts";
import { type Picture, svg } from "../style.ts";
import { arrow } from "../ui/small.ts";

/** The two hands of a guide that point at something and press. */
const pointing = (name: string, low: number): Picture => ({
  name,
  svg: svg(
    90,
    90,
    `${low ? '<circle cx="24" cy="22" r="17" fill="none" stroke="#ffe08a" stroke-width="3" opacity="0.9"/><circle cx="24" cy="22" r="9" fill="#ffe08a" opacity="0.5"/>' : ""}${thing("pointing", 14 - low * 4, 14 - low * 4, 70, "ivory")}`,
  ),
});

export default [pointing("hand_0", 0), pointing("hand_1", 1), arrow("arrow", 0)] satisfies Picture[];
