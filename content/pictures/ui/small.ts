// Small pictures that several atlases use.
import { type MaterialName, thing } from "../icons.ts";
import { type Picture, svg } from "../style.ts";

/** An icon of the set, alone. */
export const plain = (name: string, icon: string, material: MaterialName, size: number): Picture => ({
  name,
  svg: svg(size, size, thing(icon, size * 0.07, size * 0.06, size * 0.86, material)),
});

/**
 * At turn 0 the arrow points right, and 90 makes it point down. The dark path comes first, so that
 * the gold one covers the inner half of its stroke and 2.5 units of rim stay.
 */
export const arrow = (name: string, turn: number): Picture => ({
  name,
  svg: svg(
    40,
    40,
    `<g transform="rotate(${turn} 20 20)"><path d="M10 6L32 20L10 34L15 20Z" fill="#2b120a" stroke="#2b120a" stroke-width="5" stroke-linejoin="round"/><path d="M10 6L32 20L10 34L15 20Z" fill="url(#gold)"/></g>`,
  ),
});
