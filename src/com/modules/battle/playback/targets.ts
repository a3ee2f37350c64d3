// Which skills a hero has, and whom each may be aimed at.
import { DataManager } from "@com/data/DataManager.ts";
import { Direction, idsIn } from "../BattleConst.ts";
import type { Fighter } from "./Fighter.ts";
import type { SkillCell } from "./skillCell.ts";

/** What the rules read of a fighter. */
export type Candidate = Pick<Fighter, "hero" | "attr" | "direction" | "isAlive" | "hp" | "maxHp" | "buffs">;

const carries = ({ buffs }: Candidate, ...affects: string[]): boolean =>
  buffs.some((id) => affects.includes(DataManager.getJsonItem("JsonSkillBuff", id)?.affect_type ?? ""));

/** A stunned or confused hero takes no orders. */
export const takesNoOrders = (caster: Candidate): boolean => carries(caster, "3,1", "3,3");

/** The normal skills, then the rage skills. Unknown ones are left out. */
export const skillsOf = ({ attr }: Candidate) =>
  [...idsIn(attr.normalskillId), ...idsIn(attr.rageskillId)].flatMap(
    (id) => DataManager.getJsonItem("JsonSkill", id) ?? [],
  );

/** The living of one row, or of the other when that one is empty. */
function row<T extends Candidate>(living: readonly T[], isFront: boolean): T[] {
  const found = living.filter(({ hero }) => hero.upPos <= 3 === isFront);
  return found.length > 0 ? found : [...living];
}

/** Limit 1 is the highest, 2 the lowest; a tie goes to the later one. */
function extreme<T>(list: readonly T[], limit: number, measure: (it: T) => number): T[] {
  if ((limit !== 1 && limit !== 2) || list.length === 0) return [];
  const sign = limit === 1 ? 1 : -1;
  return [list.reduce((best, it) => (sign * measure(it) >= sign * measure(best) ? it : best))];
}

/** The heroes at whom one of the player's heroes may aim a skill. `all` has the player's side first. */
export function getTarget<T extends Candidate>(
  { direction, position, type, limit, range }: SkillCell["select"],
  caster: T,
  all: readonly T[],
  isAuto: boolean,
): T[] {
  const side = direction === 1 ? Direction.Enemy : direction === 2 ? Direction.Owner : null;
  const living = all.filter((it) => it.isAlive && (side === null || it.direction === side));
  const taunting = direction === 1 && living.find((it) => carries(it, "3,5"));
  if (taunting) return [taunting];
  const base = [living, row(living, true), row(living, false), living.filter((it) => it !== caster)][position] ?? [];
  switch (type) {
    case 1:
      if (range === 1 || range === 5) return row(living, true);
      return range === 2 || range === 3 ? row(living, position !== 2) : base;
    case 2:
      return direction === 2 && !isAuto ? base : extreme(base, limit, (it) => it.hp / it.maxHp);
    case 3:
      return extreme(base, limit, ({ attr }) => Number(attr.pattack ?? 0) + Number(attr.mattack ?? 0));
    case 4:
      return living;
    case 8:
      return [caster];
    default:
      return base;
  }
}
