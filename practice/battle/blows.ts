import { Affect, type Unit } from "./Unit.ts";

/** Shu beats Wei, Wei beats Wu, Wu beats Shu; the other two beat each other. */
const beats: Record<number, number> = { 1: 2, 2: 3, 3: 1, 4: 5, 5: 4 };
const RACE_BONUS = 1.25;
const CRIT = 1.5;
const BLOCKED = 0.6;
const FURY = 3;
/** Sets the length of a fight: equal teams need about five rounds. */
const PACE = 1.3;

export interface Blow {
  damage: number;
  isDodge?: boolean;
  isCrit?: boolean;
  isBlock?: boolean;
}

/** What a strike with `power` percent of the attack does. Rates are in tenths of a percent. */
export function rollBlow(actor: Unit, target: Unit, power: number, random: () => number): Blow {
  const happens = (rate: number) => random() * 1000 < rate;
  const { hitRate, critRate, resistblockRate } = actor.hero;
  const { dodgeRate, resistcritRate, blockRate, pdef, mdef } = target.hero;
  if (happens(Math.min(750, dodgeRate + 1000 - hitRate))) return { damage: 0, isDodge: true };
  // Resistance counts half, so that crits and blocks also occur between equals.
  const isBlock = happens(blockRate * 1.5 - resistblockRate / 2);
  const isCrit = !isBlock && happens(critRate * 1.5 - resistcritRate / 2);
  const fury = 1000 * actor.share("fury") * (1 - actor.hp / actor.maxHp);
  const { attack } = actor;
  const defence = Number(actor.isMagic ? mdef : pdef) * (1 - actor.share("enemyDefence"));
  const factors = [
    (PACE * power) / 100,
    attack / (attack + defence),
    1 + actor.share("harm") - target.share("resistHarm"),
    1 - target.buffShare(Affect.Defence),
    beats[actor.race] === target.race ? RACE_BONUS : 1,
    isCrit ? CRIT + actor.share("critHarm") : isBlock ? BLOCKED : 1,
    fury > 0 && happens(fury) ? FURY : 1,
    0.95 + random() / 10,
  ];
  return { damage: Math.max(1, Math.round(factors.reduce((a, b) => a * b, attack))), isCrit, isBlock };
}
