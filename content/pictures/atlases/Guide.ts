// The tutorial.
import { thing } from "../icons.ts";
import { type Picture, svg } from "../style.ts";
import { arrow } from "../ui/small.ts";

/** The icon points to the lower right. Turned round, its fingertip is at the ring's middle while it presses. */
const hand = (x: number, y: number): string =>
  `<g transform="rotate(180 ${x + 32} ${y + 32})">${thing("pointing", x, y, 64, "ivory")}</g>`;

/** The two hands of a guide that point at something and press. */
const pointing = (name: string, low: number): Picture => ({
  name,
  svg: svg(
    90,
    90,
    `${low ? '<circle cx="24" cy="22" r="17" fill="none" stroke="#ffe08a" stroke-width="3" opacity="0.9"/><circle cx="24" cy="22" r="9" fill="#ffe08a" opacity="0.5"/>' : ""}${hand(24 - low * 4, 13 - low * 4)}`,
  ),
});

export default [pointing("hand_0", 0), pointing("hand_1", 1), arrow("arrow", 0)] satisfies Picture[];
