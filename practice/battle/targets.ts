import { readNumbers } from "@com/utils/lists.ts";
import { Affect, type Unit } from "./Unit.ts";

const FRONT_ROW = 3;
const Direction = { Enemies: 1, Allies: 2 } as const;
const Pick = { ByHealth: 2, ByAttack: 3, All: 4, Self: 8 } as const;
const BACK_ROW = 2;
const HIGHEST = 1;
/** The ranges that cover a whole row. */
const wholeRow = [3, 5];

const health = (unit: Unit) => unit.hp / unit.maxHp;
const attack = ({ hero }: Unit) => Number(hero.pattack) + Number(hero.mattack);

/** One row of the living, or the other if it is empty. */
function rowOf(living: Unit[], isBack: boolean): Unit[] {
  const row = living.filter((it) => it.place > FRONT_ROW === isBack);
  return row.length > 0 ? row : living;
}

/**
 * Whom a rule of a skill cell ("direction,position,type,limit,range") reaches among the living. The player's choice
 * counts where the rule leaves one; otherwise a hero strikes whoever stands most nearly opposite.
 */
export function targetsOf(rule: string, actor: Unit, units: readonly Unit[], chosen?: Unit): Unit[] {
  const [direction, position, type, limit, range] = readNumbers(rule);
  if (type === Pick.Self) return [actor];
  const isHostile = direction === Direction.Enemies;
  const living = units.filter((it) => it.isAlive && (it.user !== actor.user) === isHostile);
  if (type === Pick.All || living.length === 0) return living;
  const row = rowOf(living, position === BACK_ROW);
  if (wholeRow.includes(range)) return row;

  const taunting = isHostile && living.find((it) => it.has(Affect.Taunt));
  if (taunting) return [taunting];
  if (type === Pick.ByHealth || type === Pick.ByAttack) {
    if (direction === Direction.Allies && chosen && living.includes(chosen)) return [chosen];
    const measure = type === Pick.ByHealth ? health : attack;
    const sign = limit === HIGHEST ? 1 : -1;
    return [living.reduce((best, it) => (sign * measure(it) >= sign * measure(best) ? it : best))];
  }
  if (chosen && row.includes(chosen)) return [chosen];
  const distance = ({ place }: Unit) => Math.abs(((place - 1) % FRONT_ROW) - ((actor.place - 1) % FRONT_ROW));
  return [row.reduce((best, it) => (distance(it) < distance(best) ? it : best))];
}
