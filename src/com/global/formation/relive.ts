import { readNumbers } from "@com/utils/lists.ts";

/** What the next relive level adds to hp, to both attacks together and to both defences together. */
export function reliveGains(
  basevalue: string | null,
  reliveLevel: number,
): [hp: number, attack: number, defence: number] {
  const [hp = 0, pattack = 0, mattack = 0, pdef = 0, mdef = 0] = readNumbers(basevalue);
  const next = reliveLevel + 1;
  const half = (value: number) => Math.floor((value / 2) * 10 * next * 0.2);
  return [Math.floor(hp * 30 * next * 0.2), half(pattack) + half(mattack), half(pdef) + half(mdef)];
}

/** Advance items that it takes; each costs silver besides. */
export const reliveItems = (basevalue: string | null, reliveLevel: number): number =>
  advanceItems(...reliveGains(basevalue, reliveLevel));

/** The same for gains that the server has named. The order of the operations matters: 100 hp cost 16 items. */
export function advanceItems(hp: number, attack: number, defence: number): number {
  return Math.ceil((hp / 6) * 0.9) + Math.ceil((attack / 2) * 0.9) + Math.ceil((defence / 2) * 0.9);
}

export const SILVER_AN_ITEM = 200;
